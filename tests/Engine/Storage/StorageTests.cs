/*
 * Tries the saving of preferences against damage, locked files, failing writes and a killed
 * process, and the reading and writing of JSON. A save leaves two files, the main one and a ".bak"
 * copy, each written beside its place as ".new" first. Tests bring these files into some state by
 * hand, then open the folder afresh with Reopen and look at the values, the files and the log.
 * Step must follow a Flush or a Reopen before the files are looked at, as writing and mending are
 * finished only then.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text.Json;

namespace Engine.Tests;

public sealed class StorageTests : HostTest
{
    private string PreferenceFile => Host.Files.PathOf(Preferences.FileName);

    /// <summary>
    /// All fifty flushes are asked for before a frame passes, so an earlier one must not land on
    /// top of the last. The key with a line break and the Japanese value must survive the file
    /// format too.
    /// </summary>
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

    /// <summary>
    /// The copy already holds the value after a single save, so either file can mend the other. A
    /// half-written ".new" is simply replaced, while a damaged main file or copy is set aside as
    /// ".broken" with its text unchanged.
    /// </summary>
    [TestCase(".new", "cut")]       // killed while writing beside
    [TestCase("", "cut")]
    [TestCase("", "digit")]
    [TestCase("", "{}")]
    [TestCase("", "")]
    [TestCase("", null)]
    [TestCase(".bak", "digit")]
    [TestCase(".bak", null)]
    public void Damage_to_one_file_costs_not_even_the_first_save_and_is_mended(string suffix, string? damage)
    {
        SaveCount(1234);
        var sound = File.ReadAllText(PreferenceFile);
        // "digit" leaves perfectly good JSON with a wrong number, which only the checksum can
        // tell.
        var damaged = damage switch { "cut" => sound[..^5], "digit" => sound.Replace("1234", "1235"), _ => damage };
        if (damaged == null) File.Delete(PreferenceFile + suffix);
        else File.WriteAllText(PreferenceFile + suffix, damaged);

        var files = new PlayerFiles(Host.Options.DataFolder, Host.Workers);
        // Load is not called here: the first read has to load the file by itself.
        Assert.That(new Preferences(files).GetInt("count"), Is.EqualTo(1234));
        Assert.That(files.Restored, suffix == "" ? Is.EqualTo([Preferences.FileName]) : Is.Empty);
        Step();
        Assert.That((File.ReadAllText(PreferenceFile), File.ReadAllText(PreferenceFile + ".bak")), Is.EqualTo((sound, sound)));
        Assert.That(Texts("*.broken"), suffix == ".new" || damaged == null ? Is.Empty : Is.EqualTo([damaged]));
    }

    [Test]
    public void Preferences_without_a_sound_copy_are_named_and_left_alone()
    {
        // Neither file can be used now. Starting with empty preferences would overwrite what might
        // still be rescued by hand, so loading must throw and leave both texts as they are.
        File.WriteAllText(PreferenceFile, "{\"cou");
        File.WriteAllText(PreferenceFile + ".bak", "");
        Assert.That(Reopen, Throws.TypeOf<IOException>().With.Message.Contains(PreferenceFile));
        Step();
        Assert.That(Texts("*"), Is.EquivalentTo(["{\"cou", ""]));
    }

    /// <summary>
    /// A main file that is held cannot be judged, so the copy is not used in its place. A held copy
    /// does not matter while the main file is sound, but it does once that is damaged, since the
    /// copy then has the only good value.
    /// </summary>
    [TestCase("", null, false)]
    [TestCase(".bak", null, true)]
    [TestCase(".bak", "{}", false)]     // the held copy is the better one
    public void Preferences_that_another_program_has_open_are_named_and_left_alone(string held, string? damage, bool opens)
    {
        SaveCount(7);
        if (damage != null) File.WriteAllText(PreferenceFile, damage);
        using (File.Open(PreferenceFile + held, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            // The closing quote in the expected message tells the main file from its ".bak", whose
            // path begins the same way.
            if (opens) Assert.That(Reopen().GetInt("count"), Is.EqualTo(7));
            else Assert.That(Reopen, Throws.TypeOf<IOException>().With.Message.Contains($"'{PreferenceFile + held}'"));
        }

        Assert.That(Directory.GetFiles(Host.Options.DataFolder), Has.Exactly(2).Items);
        Assert.That(Reopen().GetInt("count"), Is.EqualTo(7));
    }

    [Test]
    public void Files_of_an_older_version_are_read_and_get_a_checksum_and_nothing_set_aside_is_overwritten()
    {
        File.WriteAllText(PreferenceFile, """{"count":"2"}""");
        File.WriteAllText(PreferenceFile + ".bak", """{"count":"1"}""");
        // Neither file has a checksum yet, so the main one is believed, and the differing copy is
        // kept as ".old".
        Assert.That(Reopen().GetInt("count"), Is.EqualTo(2));
        Assert.That(Texts("*.old"), Is.EqualTo(["""{"count":"1"}"""]));

        // The second text has the very form that was read above, but now that the files carry a
        // checksum, one without it counts as damage. Both texts must remain, so the second may not
        // take the name of the first.
        string[] damages = ["{}", """{"count":"3"}"""];
        foreach (var damage in damages)
        {
            File.WriteAllText(PreferenceFile, damage);
            Assert.That(Reopen().GetInt("count"), Is.EqualTo(2));
        }

        Assert.That(Texts("*.broken*"), Is.EquivalentTo(damages));
    }

    /// <summary>
    /// Each round waits for one more number than the last before it kills, so that the kills fall
    /// at different moments. The folder stays the same, and the count goes on from round to round.
    /// </summary>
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
            // Numbers printed between the last ReadLine and the kill are still in the pipe, and
            // they too were promised as saved.
            told += "\n" + saver.StandardOutput.ReadToEnd();
            saver.WaitForExit();

            var last = int.Parse(told.Trim().Split('\n')[^1]);
            // The saver prints only after a save, so a kill between the two leaves the file one
            // ahead of what was told.
            Assert.That(Reopen().GetInt("count"), Is.InRange(last, last + 1));
            Assert.That(Directory.GetFiles(folder, "*.broken"), Is.Empty);
            Assert.That((isClaimed, IsClaimed(folder)), Is.EqualTo((true, false)));
        }
    }

    [TestCase("", false, "preferences.json was not saved")]
    [TestCase(".bak", true, "preferences.json was saved, but not its copy")]
    public void A_save_that_fails_says_so_but_for_want_of_its_copy_none_fails(string blocked, bool succeeds, string logged)
    {
        // A folder under the name of the ".new" file makes writing it fail. Blocking the main
        // file's fails the save, while blocking the copy's is only logged.
        Directory.CreateDirectory(PreferenceFile + blocked + ".new");
        var saved = Host.Preferences.Flush();
        Step();
        Assert.That((saved.IsDone, saved.Value), Is.EqualTo((true, succeeds)));
        Assert.That(Logged, Has.One.Contains(logged));
    }

    /// <summary>
    /// TypeOf accepts no derived type, so a FolderInUseException, which IsClaimed takes for a yes,
    /// would fail this test.
    /// </summary>
    [Test]
    public void A_folder_that_takes_no_writes_is_not_taken_for_one_in_use()
    {
        // Like a file on a drive that can only be read, a socket is there but cannot be opened.
        using var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(new UnixDomainSocketEndPoint(Host.Files.PathOf("running.lock")));
        Assert.That(() => PlayerFiles.Claim(Host.Options.DataFolder), Throws.TypeOf<IOException>().With.Message.Contains("running.lock"));
    }

    /// <summary>
    /// Null text and null lists are written as empty ones, but a null object stays null. The date
    /// field and the property Twice do not appear at all.
    /// </summary>
    [Test]
    public void Json_holds_fields_only_and_those_of_the_base_first() =>
        Assert.That(Json.Write(new Row { name = null, ids = null }), Is.EqualTo("""{"id":7,"name":"","ids":[],"next":null}"""));

    /// <summary>
    /// A number in quotes is read as a number, and a null list as an empty one. "Name" does not
    /// match "name", so the default "a" stays, and neither the unreadable date nor the property
    /// makes it fail. The nested row keeps its default id of 7.
    /// </summary>
    [Test]
    public void Json_reading_forgives_what_servers_vary()
    {
        var row = Json.Read<Row>("""{"id":"12","Name":"x","ids":null,"at":"never","Twice":1,"next":{"name":"晴"}}""");
        Assert.That((row.id, row.name, row.ids?.Count, row.next?.id, row.next?.name), Is.EqualTo((12, "a", 0, 7, "晴")));
        Assert.Catch<JsonException>(() => Json.Read<Row>("null"));
    }

    /// <summary>
    /// Finds out by claiming the folder itself and letting go at once. Failures other than a folder
    /// in use go on to the caller.
    /// </summary>
    private static bool IsClaimed(string folder)
    {
        try
        {
            PlayerFiles.Claim(folder).Dispose();
            return false;
        }
        catch (FolderInUseException)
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

    private IEnumerable<string> Texts(string pattern) => Directory.GetFiles(Host.Options.DataFolder, pattern).Select(File.ReadAllText);

    /// <summary>
    /// Reads the folder as a new start of the program would, past the values Host holds in memory.
    /// Load is called outright so that its exception reaches the caller, and Step lets the mending
    /// finish.
    /// </summary>
    private Preferences Reopen()
    {
        var preferences = new Preferences(new PlayerFiles(Host.Options.DataFolder, Host.Workers));
        preferences.Load();
        Step();
        return preferences;
    }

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
