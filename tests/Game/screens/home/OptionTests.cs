/*
 * Sets options as a player would and checks that they take effect at once, survive a restart and
 * are left by the right way out. The pages are reached through the menu or started directly, and
 * results are read from the sound manager, the saved data, the device's notices and the wire.
 */
using VeskNetwork.Api;

namespace Game.Tests;

public sealed class OptionTests : HomeTest
{
    private const string Options = nameof(S120_Option);

    /// <summary>
    /// In the order BGM, SE, environment, voice.
    /// </summary>
    private static (float, float, float, float) Volumes =>
        SoundManager.Instance is var sound ? (sound.BGMVolume, sound.SEVolume, sound.EnvSEVolume, sound.VoiceVolume) : default;

    [Test]
    public void What_is_set_is_heard_at_once_and_outlasts_a_window_that_is_closed_here()
    {
        Start();
        ChooseInMenu("Option", Options);
        foreach (var step in (string[])["BGM_5", "SE_0", "Voice_1"]) game.Press($"Button/BT_{step}");
        // The steps run from 0 to 5, so step 5 is 1.0 and step 1 is 0.2. The one SE button sets
        // the environment's volume too.
        Assert.That(Volumes, Is.EqualTo((1f, 0f, 0f, 0.2f)));
        game.Press("BT_PUSH_OFF");
        game.Press("BT_CharaChange");
        game.Press("BT_Left", id: 1);

        // The game ends with the pages still open, so what the next start finds must have been
        // saved at each press.
        game.Dispose();
        Start(nameof(Title));
        Assert.That(Volumes, Is.EqualTo((1f, 0f, 0f, 0.2f)));
        Assert.That(LocalDataUtilty.LoadDataSet(0).option.Push, Is.False);
        Assert.That(Enumerable.Range(1, 16).Where(id => !LocalDataUtilty.CheckPlayVoice(id)), Is.EqualTo([6]));
    }

    [Test]
    public void Switching_notices_off_takes_back_the_one_that_waits()
    {
        Start(Options);
        LocalPushObject.Instance.SetLocalNotificationInterval(0, seconds: 3);
        game.Press("BT_PUSH_OFF");
        // One second longer than the notice was due in, so one that had not been taken back would
        // have shown up.
        game.Pause(4);
        Assert.That(game.Device.Notices, Is.Empty);
    }

    [Test]
    public void Back_leaves_one_page_at_a_time_and_the_title_asks_first()
    {
        Start();
        ChooseInMenu("Option", Options);
        game.Press("BT_CharaChange");
        // The first OK only closes the character page, the second leaves the options for home.
        game.Press("BT_OK");
        game.Expect("Text/Txt_Title", "オプション");
        Go("BT_OK", Home);
        Assert.That(ZevLib.SceneManager.Instance.sceneName, Has.None.EqualTo(Home));

        ChooseInMenu("Option", Options);
        // The left answer stays on the page, which is why the button can be pressed again; the
        // right one goes to the title.
        foreach (var answer in (string[])["BtSP_L", "BtSP_R"])
        {
            game.Press("BT_BackTitle");
            game.Press(answer);
        }

        game.WaitForScene(nameof(Title));
    }

    [Test]
    public void The_backup_page_gets_the_accounts_id_only_after_a_yes()
    {
        Start(Options);
        var path = new Uri(Config.GetDravikRegisterURL()).AbsolutePath;
        foreach (var answer in (string[])["BtSP_L", "BtSP_R"])
        {
            game.Press("BT_Backup");
            game.Press(answer);
        }

        game.Press("BT_WebViewClose");
        // Two questions but a single request: the left answer has sent nothing.
        Assert.That(wire.SentTo(path).Select(request => request.Status), Is.EqualTo([200]));
        Go("BT_OK", Home);
    }
}
