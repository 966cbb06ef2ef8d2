/*
 * Runs the bulk download from the title and checks its counter, its requests and the ways it can
 * end: finished, failed or timed out. Begin starts it with a shortened list and returns once the
 * loading screen runs; the tests then interfere through wire or the device and wait for the title.
 * Begin also clears the record of requests, so Asked starts empty.
 */
namespace Game.Tests;

public class DownloadTests : HomeTest
{
    private const string Screen = nameof(S109_1_Load);

    /// <summary>Since the download began.</summary>
    private IEnumerable<string> Asked => wire.Sent.Select(request => request.Url.Segments[^1]).Where(file => file.EndsWith(".bundle"));

    [SetUp]
    public void OpenTitle() => Start("TITLE");

    /// <summary>
    /// With nothing to fetch the share is 100% from the start, where a plain division by the count
    /// would fail.
    /// </summary>
    [TestCase(0, "100%")]
    [TestCase(7, "0%")]
    public void It_fetches_every_listed_archive_and_returns(int count, string percentAtFirst)
    {
        var listed = Begin(count);
        Assert.That((game.Read("ImageText/NumDLTxt"), game.Read("ImageText/PercentDLTxt")), Is.EqualTo(($"0/{count}", percentAtFirst)));
        // The final numbers are read while no scene is running, before the title replaces them.
        game.WaitUntil(() => VeskGame.RunningScene == null);
        Assert.That((game.Read("ImageText/NumDLTxt"), game.Read("Slider/Download")), Is.EqualTo(($"{count}/{count}", "1")));
        Assert.That(Asked, Is.EquivalentTo(listed));
        game.WaitForScene("TITLE");
    }

    [TestCase(false, "通信エラー")]
    [TestCase(true, "容量エラー")]
    public void An_error_or_a_full_disk_stops_all_three_and_leads_to_the_title(bool isDiskFull, string title)
    {
        var listed = Begin(90);
        game.Step();
        // One byte under the limit is enough to stop. With 90 archives listed, a download that
        // went on would send more during the two seconds below.
        if (isDiskFull) game.Device.FreeBytes = S109_1_Load.LeastFreeBytes - 1;
        else wire.Disturb(listed[10], Wire.Refuse);
        game.Expect("Text/Title", title);
        var sent = wire.Sent.Count;
        game.Pause(2);
        Assert.That(wire.Sent, Has.Count.EqualTo(sent));
        Go("BtQs_C", "TITLE");
    }

    [Test]
    public void After_two_minutes_without_an_archive_it_returns_without_a_word()
    {
        Begin(7);
        Assert.That(VeskStringDefine.GetDownloadTips(), Has.Member(game.Read("Text/TipsImgTxt")), "something to read meanwhile");
        wire.Intercept = Wire.Silence;
        game.Pause(119);
        Assert.That(VeskGame.RunningScene, Is.EqualTo(Screen));
        wire.Intercept = null;
        game.WaitForScene("TITLE");
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    /// <summary>Cuts the server's list down to some voices that the title never plays.</summary>
    private List<string> Begin(int count)
    {
        game.Press("BT_LeftLower");
        game.Press("BtSP_R");
        game.WaitUntil(() => game.Scene<S109_1_Load>() is { APIRequestComplete: true });
        // The screen's own response is cut in place, after it arrives and before the download
        // runs. RemoveRange throws if fewer than count names are left.
        var listed = game.Scene<S109_1_Load>().response.asset_bundles;
        listed.RemoveAll(name => !name.StartsWith("s0") || name.Contains("_003_"));
        listed.RemoveRange(count, listed.Count - count);
        game.WaitUntil(() => game.Read("ImageText/NumDLTxt") != null);
        wire.Sent.Clear();
        game.WaitUntil(() => VeskGame.RunningScene == Screen);
        return listed;
    }
}
