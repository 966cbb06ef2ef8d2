/*
 * Saves a PNG of each sample dialog and of each player scene that stays open, driving the game
 * through a Driver. Save waits for the dialog viewer, takes the dialogs there, and only then walks
 * through the screens, which leaves the viewer behind. Each picture is taken after a pause for
 * things to settle.
 */
using ZevLib;

namespace Desktop;

/// <summary>Pictures of everything that a player can come to see.</summary>
internal static class Gallery
{
    /// <summary>Long enough for opening animations and for figures to have come.</summary>
    private const float SecondsToSettle = 2;

    /// <summary>Always the same, so that two galleries differ only in what has been changed.</summary>
    public static DateOnly Day { get; } = new(2026, 5, 13);

    public static void Save(Driver driver, string folder)
    {
        driver.WaitForScene(nameof(DialogViewer));
        SaveDialogs(driver, Path.Combine(folder, "dialogs"));
        SaveScreens(driver, Path.Combine(folder, "screens"));
    }

    /// <summary>
    /// Goes from scene to scene, each started alone.
    /// </summary>
    private static void SaveScreens(Driver driver, string folder)
    {
        foreach (var scene in VeskSceneManager.Instance.PlayerScenes)
        {
            var before = SceneManager.Instance.GetActiveScene<VeskSceneBase>()!;
            before.Next(scene, VeskSceneBase.Alone($"{scene}"));
            // Right after Next the old scene may still be running, so the active scene must also
            // be another object.
            driver.WaitUntil(() => VeskGame.RunningScene != null && SceneManager.Instance.GetActiveScene<VeskSceneBase>() != before);
            driver.Pause(SecondsToSettle);
            if (VeskGame.RunningScene == $"{scene}") driver.Shot(Path.Combine(folder, $"{scene}.png"));    // some only lead on
            // A dialog that the screen opened must not cover the next picture.
            DialogManager.Instance.Close();
        }
    }

    private static void SaveDialogs(Driver driver, string folder)
    {
        // The usual samples come first, because later kinds are compared with their files.
        Save(new DialogSamples(DialogSampleData.Usual, heard: _ => { }).All, "");
        Save(new DialogSamples(DialogSampleData.Longest, heard: _ => { }).Builders, " longest");
        Save(new DialogSamples(DialogSampleData.Empty, heard: _ => { }).Builders, " empty");
        Save(new DialogSamples(DialogSampleData.Short, heard: _ => { }).Builders, " short");
        DialogManager.Instance.Close();

        void Save((string Name, Action Open)[] samples, string kind)
        {
            foreach (var (name, open) in samples)
            {
                open();
                driver.Pause(SecondsToSettle);
                var file = Path.Combine(folder, $"{name}{kind}.png");
                driver.Shot(file);
                // A variant that looks like the usual one is dropped. This needs a usual picture
                // of the same name.
                if (kind != "" && IsSame(file, Path.Combine(folder, $"{name}.png"))) File.Delete(file);
            }
        }
    }

    /// <summary>
    /// Compares the encoded files byte by byte.
    /// </summary>
    private static bool IsSame(string file, string other) => File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(other));
}
