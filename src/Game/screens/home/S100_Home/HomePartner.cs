using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewCharacterInstance;

/// <summary>The partner at home, who greets the player and has an answer to every touch.</summary>
public sealed class HomePartner
{
    private const int FaceAtRest = 0;
    private const string Stand = "motion_pos_00010";
    private const string Nod = "motion_pos_00140";
    private const float FadeSeconds = 0.4f;
    private const float SecondsPerLetter = 0.05f;

    /// <summary>The balloon stays for this long after the face has come to rest.</summary>
    private const float SecondsToRead = 3;

    /// <summary>As high as it goes: the tallest of the cast just stay below the status bar.</summary>
    private static readonly Vector2 Place = new(-0.3f, -1.01f);

    private readonly ViewCharacterInstance figure = new();
    private readonly List<Packdata.Communication> lines = [];
    private readonly string name = "";
    private readonly int unansweredBefore = AssetBundleManager.Instance.UnansweredCount;
    private ViewS100_Home? view;
    private Packdata.Communication? lastLine;
    private FrameTask? speech;

    /// <summary>Begins to build the partner in the clothes that the player has chosen.</summary>
    public HomePartner(ResponseHome home)
    {
        var partner = ViewCharacterManager.GetPartnerPack(home.characters, home.player_pack.db_player);
        IsSettled = partner == null;
        if (partner == null) return;
        name = partner.master_character.name;
        lines = home.communication.FindAll(line => line.character_id == partner.master_character.id);
        figure.Setup(ModelCostume.CreateModel(partner, home.costumes).GetSetupInfo(), _ => IsSettled = true, Answer);
    }

    /// <summary>The build has ended. If it failed, the place stays empty.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>It failed for want of a server, so that coming again may help.</summary>
    public bool IsDownloadError => IsSettled && figure.Controller == null && AssetBundleManager.Instance.UnansweredCount > unansweredBefore;

    public void Appear(ViewS100_Home frame)
    {
        view = frame;
        figure.Position2 = Place;
        figure.SetFade(true, FadeSeconds);
        figure.Lookat = ViewCharacterManager.DEFAULT_POS with { Y = figure.GetBonePos(eBONE.Head).Y };
        figure.Controller?.SetIK(headWeight: 0.6f, bodyWeight: 0.3f);
        figure.Controller?.SetFacial(FaceAtRest);
    }

    public void Greet() => SayOneOf(Time.LocalNow.Hour switch
    {
        < 6 or >= 22 => "greet_midnight_normal",
        < 10 => "greet_morning_normal",
        < 14 => "greet_day_normal",
        < 18 => "greet_evening_normal",
        _ => "greet_night_normal",
    });

    /// <summary>The screen hears of every release, also of one on a dialog that covers the partner.</summary>
    public bool OnEvent(EventInfo info) =>
        info.type == EventTrigger.Type.PointerUp && HitTest.At(EventManager.Instance.ScreenOriginalPos) == null && figure.OnEvent(info);

    public void Leave()
    {
        speech?.Stop();
        figure.SetFade(false, FadeSeconds);
    }

    public void Release() => figure.Release();

    private bool Answer(ViewCharacterInstance touched, eBONE bone)
    {
        SayOneOf(bone == eBONE.Head ? ["chat"] : ["tap_begin", "tap_more"]);
        return true;
    }

    /// <summary>Never the same twice in a row, if there is another.</summary>
    private void SayOneOf(params string[] tags)
    {
        var fitting = lines.FindAll(line => tags.Contains(line.tag));
        if (fitting is [] || figure.Controller is not { } controller) return;
        if (fitting.Count > 1) fitting.Remove(lastLine!);
        lastLine = fitting[Chance.Below(0, fitting.Count)];
        speech?.Stop();
        speech = controller.StartTask(Say(lastLine, controller));
    }

    private IEnumerator Say(Packdata.Communication line, VeskCharacterController controller)
    {
        view?.ShowSpeech(name, line.line, SecondsPerLetter);

        // Whoever has just been touched should be seen to notice it.
        var motion = line.motion_id == Stand ? Nod : line.motion_id;
        controller.SetMotion(motion, controller.autoMotionAdapter!.LengthOf(motion));
        controller.SetFacial(line.facial_id);

        // The lips go by the text until the voice has come, and for a player who has switched it off.
        var seconds = line.line.Length * SecondsPerLetter * 2;
        controller.SetTalk(seconds);
        SoundManager.Instance.playSystemVoice(line.character_id, line.voice_id, FollowVoice, userdata: null, volume: 1);
        for (var start = Time.SinceStart; Time.SinceStart < start + seconds;) yield return null;

        yield return Wait.Seconds(1);
        controller.SetFacial(FaceAtRest);
        yield return Wait.Seconds(SecondsToRead);
        view?.SetSpeechActive(false);

        void FollowVoice(ResourceItem voice, object? userdata)
        {
            if (line != lastLine || voice.GetResource<AudioClip>() is not { } clip) return;
            seconds = clip.Length;
            figure.PlayLipsync(clip);
        }
    }
}
