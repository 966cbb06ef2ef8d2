/// <summary>The built-in names that the way from the start to home cannot do without. The builder and the boot both check them.</summary>
public static class FixedNames
{
    private static readonly string[] All =
    [
        "Effect/eff_menu_mist_03",
        "Effect/eff_menu_tap_01",
        Caution.Template,
        DialogManager.PartTemplate(1),
        DialogManager.PartTemplate(6),
        DialogManager.WindowTemplate,
        LeftLowerInformation.Template,
        Maintenance.Template,
        MiniTutorialView.Template,
        PageSheet.Template,
        S100_Home.Template,
        SideMenuManager.Template,
        Title.SCENE_NAME,
        UIConnectionManager.Template,
        UITextImputView.Template,
        WebViewCloseButton.Template,
    ];

    /// <returns>A line that lists them; null if all are there.</returns>
    public static string? MissingOn(Shelf builtIn) => Array.FindAll(All, name => !builtIn.Has(name)) is [_, ..] missing
        ? $"The built-in content lacks {string.Join(", ", missing)}."
        : null;
}
