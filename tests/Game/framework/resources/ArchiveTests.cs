using System.Text;
using ZevLib;

namespace Game.Tests;

public sealed class ArchiveTests
{
    private const string Success = "success";

    private ArchiveServer server = null!;
    private TestGame game = null!;

    private static bool IsLoaded => AssetBundleManager.GetAllAssetBundleName().Contains("note");

    [SetUp]
    public void Start()
    {
        server = new ArchiveServer();
        foreach (var name in new[] { "note", "second", "third" }) PutText(name, "hello");
        game = server.StartGame();
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Two_loads_make_one_request_and_the_archive_goes_with_the_last_user()
    {
        Assert.That(Load("Texts/note", "Other/NOTE.bundle"), Is.EqualTo(new[] { Success, Success }));
        Assert.That(server.Asked, Is.EqualTo(new[] { "note.bundle.manifest", "note.bundle" }));

        AssetBundleManager.Unload("note");
        Assert.That(AssetBundleManager.GetAsset<TextAsset>("Texts/note")?.Text, Is.EqualTo("hello"));
        AssetBundleManager.Unload("note");
        Assert.That(IsLoaded, Is.False);
    }

    [TestCase("nothing", 1, "hello")]
    [TestCase("damaged", 2, "hello")]
    [TestCase("cut off", 2, "hello")]
    [TestCase("outdated", 2, "new")]
    public void The_cache_serves_only_a_copy_that_is_whole_and_current(string happened, int downloads, string text)
    {
        var before = CachedFiles();
        Assert.That(Download("note"), Is.EqualTo(new[] { "0: ", "1: complete" }));
        Assert.That(IsLoaded, Is.False);

        var path = CachedFiles().Except(before).Single();
        var bytes = File.ReadAllBytes(path);
        if (happened == "damaged") File.WriteAllBytes(path, [.. bytes[..^10], (byte)'?', .. bytes[^9..]]);
        if (happened == "cut off") File.WriteAllBytes(path, bytes[..5]);
        if (happened == "outdated") PutText("note", "new");

        Load("note");
        Assert.That(AssetBundleManager.GetAsset<TextAsset>("note")?.Text, Is.EqualTo(text));
        Assert.That(server.Asked.Count(name => name == "note.bundle"), Is.EqualTo(downloads));
    }

    [TestCase("wrong bytes", "CRC Mismatch")]
    [TestCase("half the bytes", "bytes came in place of")]
    [TestCase("no manifest", "CRC Mismatch")]
    [TestCase("no archive", "HTTP 404")]
    public void A_bad_answer_fails_all_who_wait_for_it_and_is_not_kept(string answer, string error)
    {
        var before = CachedFiles();
        var good = server.Files["note.bundle"]!;
        if (answer == "wrong bytes") good[^1]++;
        if (answer == "half the bytes") server.Files["note.bundle"] = good[..10];
        if (answer == "no manifest") server.Files["note.bundle.manifest"] = null;
        if (answer == "no archive") server.Files["note.bundle"] = null;

        Assert.That(Load("note", "note"), Is.All.Contains(error));
        Assert.That(CachedFiles(), Is.EquivalentTo(before));
        PutText("note", "hello");
        Assert.That(Load("note"), Is.EqualTo(new[] { Success }));
    }

    [TestCase(".manifest", false, 120)]
    [TestCase(".bundle", false, 120)]
    [TestCase(".bundle", true, 60)]
    public void A_server_that_stalls_is_given_up_in_time(string stallsAt, bool offline, int seconds)
    {
        game.Pause(5);
        (server.HoldsBack, server.IsOffline) = (stallsAt, offline);
        string? failure = null;
        AssetBundleManager.LoadAssetBundle("note", (_, error) => failure = error);
        game.Pause(seconds - 1);
        Assert.That(failure, Is.Null);
        game.Pause(2);
        Assert.That(failure, Is.EqualTo("network error"));
    }

    [Test]
    public void A_disk_that_takes_nothing_fails_a_download_but_not_a_load()
    {
        var folder = game.Host.Archives.Folder;
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "a file stands where the folder belongs");

        Assert.That(Download("note")[0], Does.StartWith("0: ").And.Contains(folder));
        Assert.That(Load("note"), Is.EqualTo(new[] { Success }));
    }

    [Test]
    public void The_last_room_on_the_disk_is_left_to_the_saves()
    {
        var before = CachedFiles();
        game.Device.FreeBytes = ArchiveCache.RoomForSaves;
        Assert.That(Load("note"), Is.EqualTo(new[] { Success }));
        Assert.That(CachedFiles(), Is.EquivalentTo(before));
    }

    [Test]
    public void A_name_that_leads_elsewhere_is_never_asked_for(
        [Values("../note", "/note", "a/../../note", @"a\b/note", "C:/note")] string name)
    {
        Assert.That(Load(name), Is.All.Contains("not the name of an archive"));
        Assert.That(server.Asked, Is.Empty);
    }

    [Test]
    public void A_download_passes_over_what_is_loaded()
    {
        Load("second");
        Assert.That(Download("note", "second", "third"), Is.EqualTo(new[] { "0: ", "2: ", "3: complete" }));
    }

    [Test]
    public void A_worker_goes_on_after_a_wrong_CRC_and_stops_at_any_other_error()
    {
        server.Files["note.bundle"]![^1]++;
        server.Files["second.bundle"] = null;
        var worker = new AssetBundleDownloadInstance(["note", "second", "third"]);
        var task = GameManager.Instance.StartTask(worker.Download());
        game.WaitUntil(() => task.IsDone);
        Assert.That((worker.m_loadIndex, worker.m_error), Is.EqualTo((1, true)));
    }

    [Test]
    public void A_resource_given_back_while_it_loads_leaves_no_archive_behind()
    {
        server.HoldsBack = ".bundle";
        var item = ResourceManager.Instance.Load("Texts/note", isBundle: true);
        game.WaitUntil(() => server.Asked.Contains("note.bundle"));
        ResourceManager.Instance.Unload(item);
        server.Answer();
        game.WaitUntil(() => item.IsComplete);
        Assert.That(IsLoaded, Is.False);
    }

    [Test]
    public void What_one_shelf_lacks_is_found_on_the_other()
    {
        var builtIn = ResourceManager.Instance.Load("Icon/icon_home", isBundle: true);
        Load("second");
        var packed = ResourceManager.Instance.Load("Texts/note", isBundle: false);
        game.WaitUntil(() => builtIn.IsComplete && packed.IsComplete);
        Assert.That(builtIn.resource, Is.TypeOf<Texture>());
        Assert.That(packed.resource, Is.TypeOf<TextAsset>());
    }

    [Test]
    public void A_loader_remembers_what_it_has_delivered_and_reports_failures()
    {
        server.Files["second.bundle"] = null;
        var loader = new Vesk.AssetBundleLoader<TextAsset>();
        var (good, bad) = (loader.ObservableLoad("Texts/note"), loader.ObservableLoad("Texts/second"));
        game.WaitUntil(() => good.IsDone && bad.IsDone);
        AssetBundleManager.Unload();
        Assert.That((loader.ObservableLoad("Texts/note").Value?.Text, bad.Error?.Message), Is.EqualTo(("hello", "HTTP 404")));
    }

    private void PutText(string name, string text) => server.Put(new AssetFile(name + ".txt", Encoding.UTF8.GetBytes(text)));

    private string[] CachedFiles() => Directory.Exists(game.Host.Archives.Folder) ? Directory.GetFiles(game.Host.Archives.Folder) : [];

    /// <summary>Each by a call of its own, all in one frame.</summary>
    private List<string?> Load(params string[] names)
    {
        List<string?> results = [];
        foreach (var name in names)
            AssetBundleManager.LoadAssetBundle(name, (isSuccess, error) => results.Add(isSuccess ? Success : error));
        game.WaitUntil(() => results.Count == names.Length);
        return results;
    }

    private List<string> Download(params string[] names)
    {
        List<string> reports = [];
        AssetBundleManager.DownloadAssetBundle(names, (index, _, isComplete, error) =>
            reports.Add($"{index}: {(isComplete ? "complete" : error)}"));
        game.WaitUntil(() => reports.Contains($"{names.Length}: complete"));
        return reports;
    }
}
