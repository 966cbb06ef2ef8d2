using Engine.Platform;

namespace Desktop;

/// <summary>Why the game did not start, or ended early.</summary>
/// <param name="ForTerminal">In English, as all that the terminal shows.</param>
/// <param name="ForPlayer">For the box of whoever started the game by a double click.</param>
public sealed record Trouble(string ForTerminal, string ForPlayer)
{
    /// <summary>Players forget to unpack the folder, or take the program out of it.</summary>
    public static Trouble FilesMissing { get; } = new(
        "Some of the game's files are missing. Unpack its whole folder, then start it from there. In the repository, ./play builds them.",
        $"ゲームのファイルが足りません。\nフォルダーをまるごと展開してから、その中の「{Folders.Program}」を起動してください。");

    /// <summary>SDL and SQLite are built for glibc 2.34.</summary>
    private static Trouble SystemTooOld { get; } = new(
        "This Linux is too old for the game, which needs glibc 2.34: Ubuntu 22.04, Debian 12, RHEL 9 or newer.",
        "このLinuxは古いため、ゲームを始められません。\nUbuntu 22.04、Debian 12、RHEL 9か、それより新しいものが必要です（glibc 2.34）。");

    public static Trouble Of(Exception error, bool isHeadless = false) => error switch
    {
        _ when error.GetBaseException() is DllNotFoundException { Message: var reason } => reason.Contains("GLIBC_") ? SystemTooOld : FilesMissing,
        FileNotFoundException or DirectoryNotFoundException when error.Message.Contains(Path.Combine(Folders.Root, "content")) =>
            FilesMissing with { ForTerminal = error.Message },
        NoWindowException => new(
            isHeadless
                ? $"Pictures need OpenGL 3.3, even without a window: {error.Message}"
                : $"There is no screen with OpenGL 3.3, which a newer graphics driver may bring: {error.Message}",
            "ゲームの画面を開けませんでした（OpenGL 3.3が必要です）。\nグラフィックドライバーを新しくすると、直ることがあります。\n"
                + $"リモートデスクトップでは、開けないことがあります。\n\n詳細：{error.Message}"),
        FolderInUseException => new(
            error.Message,
            "ゲームは、もう起動しています。\nほかのウィンドウのうしろに隠れていないか、ご確認ください。"),
        IOException when PlayerFiles.IsInUse(error) => new(
            $"{error.Message} Close that program, or wait until it is done. Then start again.",
            "ほかのソフトがセーブデータを使っているため、ゲームを始められません。\n"
                + "バックアップなどが終わるのを待つか、そのソフトを閉じてから、もう一度起動してください。\n"
                + $"データはそのまま残してあります。移したり、消したりしないでください。\n\n詳細：{error.Message}"),
        IOException or UnauthorizedAccessException => new(
            error.Message,
            "セーブデータを開けないため、ゲームを始められません。\n"
                + "データはそのまま残してあります。ディスクの空きと、フォルダーに書き込めるかをご確認ください。\n"
                + $"ファイルが壊れているときは、バックアップを戻すか、別の場所へ移すと始められます。移すと、最初からになります。\n\n詳細：{error.Message}"),
        PlayException or FormatException or InvalidDataException => new(
            error.Message,
            $"ゲームを始められませんでした。\n\n詳細：{error.Message}"),
        _ => new(
            $"{error}\nThe game has crashed. All that you have earned is saved: start it again to go on.",
            $"ゲームが途中で止まってしまいました。申しわけありません。\n進行状況は保存されています。もう一度起動すると、続きから遊べます。\n\n詳細：{error.GetType().Name}: {error.Message}"),
    };
}
