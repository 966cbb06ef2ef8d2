using System.Diagnostics;
using Desktop;

namespace Game.Tests;

public sealed class ScriptTests
{
    [Test]
    public void A_script_presses_drags_and_reads()
    {
        var printed = Play("""
            # a comment
            wait DRAWING
            press BT_Blur 0
            text Text/Pressed
            drag 0 0 -120 50
            pause 0.5
            expect Text/Pressed -120, 50
            """);

        Assert.That(printed.Trim(), Is.EqualTo("ぼかしあり"));
    }

    [Test]
    public void A_standard_button_is_pressed_by_the_name_of_its_object()
    {
        using var game = TestGame.Start();
        var (plain, presses) = (new GameObject("Plain") { Size = new Vector2(80) }, 0);
        plain.AddComponent<Image>();
        plain.AddComponent<Button>().Clicked += () => presses++;
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, plain, copy: false);

        new Script("test", "press Plain", TextWriter.Null).Play(game);
        Assert.That(presses, Is.EqualTo(1));
    }

    [TestCase("wait Nowhere", "the screen is Drawing")]
    [TestCase("press BT_Blur 7", "BT_Blur 7 to be ready")]
    [TestCase("expect Text/Pressed 違う", "shows \"どこかを押してください\"")]
    [TestCase("text Text/Nothing", "No part Text/Nothing")]
    [TestCase("shot /", "needs the name of a file")]
    public void A_line_that_fails_is_named_with_the_reason(string line, string reason) =>
        Assert.That(() => Play($"pause 0\n{line}"),
            Throws.TypeOf<PlayException>().With.Message.StartsWith($"test:2: {line}").And.Message.Contains(reason));

    [TestCase("jump")]
    [TestCase("click 1")]
    [TestCase("click 1 NaN")]
    [TestCase("key 3")]
    public void A_slip_is_found_before_anything_is_played(string line) =>
        Assert.That(() => new Script("test", line, TextWriter.Null), Throws.TypeOf<FormatException>().With.Message.StartsWith("test:1:"));

    [TestCase("--fast")]
    [TestCase("--size")]
    [TestCase("--size 0x600")]
    [TestCase("--seconds -1")]
    [TestCase("--screenshot --headless")]
    [TestCase("--server file:///tmp")]
    [TestCase("--day 2026-05-13")]      // without --headless
    [TestCase("--headless --day 13.5.")]
    public void A_wrong_switch_is_refused(string line) =>
        Assert.That(() => Options.Parse(line.Split(' ')), Throws.TypeOf<FormatException>());

    [TestCase("--server http://127.0.0.1:8080", true)]
    [TestCase("--seconds 3", false)]
    [TestCase("--fast --script road.txt", false)]       // also where the switches are wrong
    public void Message_boxes_are_for_players_only(string line, bool opens) =>
        Assert.That(Options.AreOfPlayer(line.Split(' ')), Is.EqualTo(opens));

    [Test]
    public void Whoever_sees_no_terminal_is_told_in_japanese_what_to_do()
    {
        Assert.That(Trouble.Of(new FolderInUseException("saves")).ForPlayer, Does.Contain("もう起動しています"));
        Assert.That(Trouble.Of(new IOException("held", hresult: 11)).ForPlayer, Does.Contain("ほかのソフト").And.Not.Contain("最初から"));
        Assert.That(Trouble.Of(new IOException("disk full")).ForPlayer, Does.Contain("ディスクの空き").And.EndsWith("disk full"));
        Assert.That(Trouble.Of(new TypeInitializationException("SDL", new DllNotFoundException())), Is.SameAs(Trouble.FilesMissing));
        Assert.That(Trouble.Of(Assert.Catch(() => File.ReadAllText(Path.Combine(Folders.GameData, "lost.tsv")))!).ForPlayer, Does.Contain("まるごと展開"));
        Assert.That(Trouble.Of(new DllNotFoundException("libc.so.6: version `GLIBC_2.33' not found")).ForPlayer, Does.Contain("このLinuxは古い"));
        Assert.That(Trouble.Of(new InvalidOperationException("?")).ForPlayer, Does.Contain("続きから遊べます"));
    }

    [Test]
    public void Neither_saves_nor_pictures_depend_on_what_the_environment_says()
    {
        if (!OperatingSystem.IsLinux()) return;
        var home = Directory.CreateTempSubdirectory("solumea-test-");
        var start = new ProcessStartInfo("dotnet", [typeof(Options).Assembly.Location, "--headless", "--screenshot", "first.png"])
        {
            WorkingDirectory = home.FullName,
            Environment = { ["HOME"] = home.FullName, ["XDG_DATA_HOME"] = "relative", ["SDL_VIDEO_DRIVER"] = "x11" },
        };
        using var program = Process.Start(start)!;
        program.WaitForExit();

        Assert.That(Path.Combine(home.FullName, ".local/share/Solumea/server.db"), Does.Exist);
        Assert.That(Path.Combine(home.FullName, "first.png"), Does.Exist);
        home.Delete(recursive: true);
    }

    [TestCase("kill {0}")]
    // A terminal that is closed sends more than one. Under nohup not even a shell hears them.
    [TestCase("if sh -c 'kill -HUP $$'; then kill {0}; else while kill -HUP {0}; do sleep 0.01; done; fi")]
    public void The_first_signal_to_end_lets_the_program_save_and_close_its_files(string command)
    {
        if (OperatingSystem.IsWindows()) return;
        var folder = Directory.CreateTempSubdirectory("solumea-test-");
        string[] arguments = [typeof(Options).Assembly.Location, "--headless", "--log", "info", "--data", folder.FullName];
        using var program = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardError = true })!;
        while (program.StandardError.ReadLine() is { } line && !line.Contains("The first frame is done.")) { }
        // The system keeps Ctrl+C itself from programs that run in the background.
        using var shell = Process.Start("sh", ["-c", string.Format(command, program.Id)]);
        program.StandardError.ReadToEnd();
        program.WaitForExit();

        Assert.That((program.ExitCode, folder.GetFiles("server.db-wal").Length), Is.EqualTo((0, 0)));
        folder.Delete(recursive: true);
    }

    [Test]
    public void A_terminal_that_takes_no_more_lines_ends_nothing()
    {
        if (!OperatingSystem.IsLinux()) return;
        const string Command = "dotnet \"$0\" --headless --scene Drawing --log info --seconds 1 2>/dev/full";
        using var program = Process.Start("sh", ["-c", Command, typeof(Options).Assembly.Location]);
        program.WaitForExit();

        Assert.That(program.ExitCode, Is.Zero);
    }

    private static string Play(string script)
    {
        using var game = TestGame.Start("Drawing");
        var printed = new StringWriter();
        new Script("test", script, printed).Play(game);
        return printed.ToString();
    }
}
