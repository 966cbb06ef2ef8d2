namespace Game.Tests;

public sealed class AdapterTests : NetworkTest
{
    [TestCase(true, false, 1)]
    [TestCase(true, true, 0)]
    [TestCase(false, false, 0)]
    public void A_notice_comes_once_unless_it_is_cancelled_or_switched_off(bool allowed, bool cancelled, int notices)
    {
        Session.GetDataSet(0).option.Push = allowed;
        LocalPushObject.Instance.SetLocalNotificationInterval(0, seconds: 1);
        LocalPushObject.Instance.SetLocalNotificationInterval(0, seconds: 2);
        LocalPushObject.Instance.SetLocalNotificationInterval(1, seconds: 1);
        if (cancelled) LocalPushObject.Instance.CancelLocalNotification(0);
        Game.Pause(3);
        Assert.That(Game.Device.Notices, Is.EqualTo(Enumerable.Repeat("ソリュメア: APが最大まで回復しました！", notices)));
    }

    [Test]
    public void The_wait_overlay_covers_the_screen_while_it_is_open_even_if_it_was_just_closing()
    {
        var overlay = UIConnectionManager.Instance;
        overlay.LoadSetup();
        Game.WaitUntil(overlay.IsLoadComplete);
        overlay.Setup();
        overlay.Open();
        overlay.Close();
        overlay.Open();
        Game.Pause(2);
        var cover = GameObject.Find("filter")!;
        Assert.That((overlay.IsOpen(), cover.Size, cover.GetComponent<Image>()!.TakesHits), Is.EqualTo((true, Canvas.Size, true)));

        overlay.Close();
        Game.WaitUntil(() => !cover.IsActive);
    }

    [Test]
    public void A_second_adapter_removes_itself()
    {
        var (tracking, push) = (AttributionHelper.Instance, PushObject.Instance);
        Component[] seconds = [new GameObject("a").AddComponent<AttributionHelper>(), new GameObject("b").AddComponent<PushObject>()];
        Game.Step();
        Assert.That(seconds.Concat([tracking, push]).Select(adapter => adapter.IsDestroyed), Is.EqualTo([true, true, false, false]));
    }

    [Test]
    public void A_query_repeats_list_keys_and_escapes_only_values() => Assert.That(
        NetworkManager.GetConnectURL("u", new Dictionary<string, string> { ["ids[]"] = "1,2", ["mode"] = "a&b=c" }),
        Is.EqualTo("u?ids[]=1&ids[]=2&mode=a%26b%3Dc&"));

    [TestCase(200, "got, got, got")]
    [TestCase(404, "failed, failed, failed")]
    public void The_request_queue_fetches_an_archive_once_for_all_who_ask(int status, string ends)
    {
        var master = new GameObject("Master");
        master.AddComponent<MasterManager>();
        master.AddComponent<NetworkManager>();
        Wire.Intercept = Wire.Silence;
        Ask();
        Ask();
        Game.Step(3);
        Wire.Sent.Single().Answer(status, ArchiveFile.Write([new AssetFile("other.txt", [1])]));
        Game.Step(5);
        Ask();
        Assert.That((TakeEnds(), Wire.Sent.Count, MasterManager.GetInstance()!.IsInitialized()), Is.EqualTo((ends, 1, true)));

        NetworkManager.UnloadBundles();
        Ask();
        Game.Step();
        Assert.That(Wire.Sent, Has.Count.EqualTo(status == 200 ? 2 : 1), "what was unloaded is fetched again");

        void Ask() => NetworkManager.GetAssetBundle(
            "https://game.example/a.bundle",
            () => Ends.Add("failed"),
            request => Ends.Add(request.Archive!.Shelf.Has("other") ? "got" : "?"));
    }

    [TestCase("text", 12)]
    [TestCase("word", 0)]
    [TestCase("none", 0)]
    [TestCase("missing", 0)]
    public void A_loose_value_that_does_not_fit_is_logged_and_read_as_zero(string key, int number)
    {
        var values = Json.Read<Dictionary<string, object?>>("""{"text":"12","word":"x","none":null}""");
        Assert.That(JsonUtil.GetInt(key, values), Is.EqualTo(number));
        Assert.That(Game.Logged, Has.Exactly(number == 0 ? 1 : 0).Contains($"Invalid Data:key:{key}"));
    }
}
