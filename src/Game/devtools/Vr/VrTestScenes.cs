using static VeskSceneDefine;

/// <summary>The VR roof with its talk director, outside the way from the VR menu.</summary>
public abstract class VrTestScene : VrScene
{
    public VRTalkManager? talkManager;
    public GazeDecideButton? homeButton;

    protected override IEnumerator PrepareAlone(string name)
    {
        yield return Fetch(Calls.API_HomeVrTalk);
    }

    protected override void LoadEntry()
    {
        base.LoadEntry();
        talkManager?.LoadEntry();
    }

    protected override bool LoadWait() => talkManager?.IsLoading() != true;

    protected override void LoadFinish()
    {
        base.LoadFinish();
        talkManager?.LoadFinish();
    }

    protected override void EventUpdate()
    {
        if (Host.Current.Gui.Button(Gui.ToPixels(new Rect(1008, 588, 124, 48)), "もどる")) Pop();
        if (TakeDecision(homeButton)) Push(eSCENE.S100_Home);
    }

    protected static bool TakeDecision(GazeDecideButton? button)
    {
        if (button is not { m_bDecide: true }) return false;
        button.m_bDecide = false;
        return true;
    }
}

/// <summary>The talks begin at once.</summary>
public sealed class TestNavigation : VrTestScene
{
    protected override void LoadFinish()
    {
        base.LoadFinish();
        talkManager?.StartTalk();
    }
}

/// <summary>The talks begin at a sign, and another puts everybody in a circle round the viewer. No sign is there during a talk.</summary>
public sealed class TestVR : VrTestScene
{
    public GazeDecideButton startEventButton = null!;
    public GazeDecideButton allCharaDebugButton = null!;
    public VRTalkDebugManager debugManager = null!;

    protected override void EventUpdate()
    {
        var isIdle = talkManager?.isPlaying() != true;
        homeButton?.GameObject.SetActive(isIdle);
        startEventButton.GameObject.SetActive(isIdle);
        allCharaDebugButton.GameObject.SetActive(isIdle);

        base.EventUpdate();
        if (TakeDecision(startEventButton)) talkManager?.StartTalk();
        if (TakeDecision(allCharaDebugButton)) debugManager.SetCharacter();
    }
}
