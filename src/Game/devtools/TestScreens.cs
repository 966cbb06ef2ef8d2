/// <summary>Our own screens for looking at things, which <c>--scene NAME</c> opens.</summary>
public static class TestScreens
{
    public static IReadOnlyList<(string Name, Type Class)> All { get; } =
    [
        ("Dialogs", typeof(DialogsScreen)),
        ("Drawing", typeof(DrawingScreen)),
        ("Figures", typeof(FiguresScreen)),
        ("TextSamples", typeof(TextSamplesScreen)),
        ("Help", typeof(HelpScreen)),
        ("Lists", typeof(ListsScreen)),
        ("Partners", typeof(PartnersScreen)),
        ("Parts", typeof(PartsScreen)),
        ("CipherTest", typeof(WideToolScreen)),
        ("SampleTest", typeof(SampleTestScreen)),
        (nameof(WebViewTest), typeof(WideToolScreen)),
    ];

    /// <summary>For the others the boot makes no account and no login.</summary>
    public static bool NeedsAccount(string name) =>
        !new[] { nameof(_3DViewer), nameof(WebViewTest) }.Contains(name, StringComparer.OrdinalIgnoreCase);
}
