using System.Diagnostics;
using System.Text.Json;

namespace Engine.Tests;

public sealed class StorageTests : HostTest
{
    private string PreferenceFile => Host.Files.PathOf(Preferences.FileName);

    [Test]
    public void The_last_of_many_flushes_is_found_again_in_a_file_that_only_the_user_can_read()
    {
        Host.Preferences.SetString("two\nlines", "はい");
        for (var i = 1; i <= 50; i++)
        {
            Host.Preferences.SetInt("count", i);
            Host.Preferences.Flush();
        }

        Step();
        var again = Reopen();
        Assert.That((again.GetString("two\nlines"), again.GetInt("count"), again.Has("other")), Is.EqualTo(("はい", 50, false)));
        if (OperatingSystem.IsWindows()) return;
        Assert.That(File.GetUnixFileMode(PreferenceFile), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite));
    }

    [TestCase(".new", 2)]   // killed while writing beside
    [TestCase("", 1)]       // damaged on the disk
    public void A_file_that_is_cut_off_costs_at_most_the_last_save(string suffix, int found)
    {
        SaveCount(1);
        SaveCount(2);
        File.WriteAllText(PreferenceFile + suffix, "{\"count\":\"3");

        var again = Reopen();
        Assert.That(again.GetInt("count"), Is.EqualTo(found));
        Assert.That(File.Exists(PreferenceFile + ".broken"), Is.EqualTo(suffix == ""));

        again.SetInt("count", 4);
        again.Flush();
        Step();
        Assert.That(Reopen().GetInt("count"), Is.EqualTo(4));
    }

    [Test]
    public void A_program_that_is_killed_while_it_saves_keeps_all_it_was_told_is_saved_and_frees_its_folder()
    {
        var folder = Host.Options.DataFolder;
        var start = new ProcessStartInfo("dotnet", [typeof(EndlessSaver).Assembly.Location, folder]) { RedirectStandardOutput = true };
        for (var kill = 1; kill <= 8; kill++)
        {
            using var saver = Process.Start(start)!;
            var told = string.Join('\n', Enumerable.Range(0, kill).Select(_ => saver.StandardOutput.ReadLine()));
            var isClaimed = IsClaimed(folder);
            saver.Kill();
            told += "\n" + saver.StandardOutput.ReadToEnd();
            saver.WaitForExit();

            var last = int.Parse(told.Trim().Split('\n')[^1]);
            Assert.That(Reopen().GetInt("count"), Is.InRange(last, last + 1));
            Assert.That(Directory.GetFiles(folder, "*.broken"), Is.Empty);
            Assert.That((isClaimed, IsClaimed(folder)), Is.EqualTo((true, false)));
        }
    }

    [Test]
    public void A_save_that_fails_says_so()
    {
        Directory.CreateDirectory(PreferenceFile + ".new");
        var saved = Host.Preferences.Flush();
        Step();
        Assert.That((saved.IsDone, saved.Value), Is.EqualTo((true, false)));
        Assert.That(Logged, Has.One.Contains("preferences.json was not saved"));
    }

    [Test]
    public void Json_holds_fields_only_and_those_of_the_base_first() =>
        Assert.That(Json.Write(new Row { name = null, ids = null }), Is.EqualTo("""{"id":7,"name":"","ids":[],"next":null}"""));

    [Test]
    public void Json_reading_forgives_what_servers_vary()
    {
        var row = Json.Read<Row>("""{"id":"12","Name":"x","ids":null,"at":"never","Twice":1,"next":{"name":"晴"}}""");
        Assert.That((row.id, row.name, row.ids?.Count, row.next?.id, row.next?.name), Is.EqualTo((12, "a", 0, 7, "晴")));
        Assert.Catch<JsonException>(() => Json.Read<Row>("null"));
    }

    private static bool IsClaimed(string folder)
    {
        try
        {
            PlayerFiles.Claim(folder).Dispose();
            return false;
        }
        catch (IOException)
        {
            return true;
        }
    }

    private void SaveCount(int count)
    {
        Host.Preferences.SetInt("count", count);
        Host.Preferences.Flush();
        Step();
    }

    private Preferences Reopen() => new(new PlayerFiles(Host.Options.DataFolder, Host.Workers));

    private class RowBase
    {
        public int id = 7;
    }

    private sealed class Row : RowBase
    {
        public string? name = "a";
        public List<int>? ids = [];
        public DateTime at = DateTime.UnixEpoch;
        public Row? next = null;

        public int Twice => id * 2;
    }
}
