/// <summary>Replaces the cast of a talk by all main characters, who stand in a circle round the viewer as they arrive.</summary>
public sealed class VRTalkDebugManager : Component
{
    public VRTalkManager? talkManager;
    public float m_fDistance = 2.5f;

    /// <summary>Everybody who was asked for; without a figure until it has come.</summary>
    private readonly Dictionary<int, GameObject?> m_dobjChara = [];

    private int m_nCurrentAbCharaQue;

    public void SetCharacter()
    {
        talkManager?.DestroyChara();
        for (var id = 1; id <= VeskDefine.CHARACTER_MAX; id++)
        {
            if (m_dobjChara.TryAdd(id, null))
                VeskCharacterManager.Instance.BuildCharacter(id, id, i_AccessoryIDs: null, id, OnBuildCharacterEnd, isCostumeChange: true);
        }
    }

    public void OnBuildCharacterEnd(GameObject? character)
    {
        var angle = MathF.Tau * m_nCurrentAbCharaQue++ / VeskDefine.CHARACTER_MAX;
        if (IsDestroyed) character?.DestroyNow();
        if (character == null) return;

        var figure = character.GetComponent<VeskCharacterController>()!;
        m_dobjChara[figure.characterID] = character;
        var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
        character.Position = VrModeManager.Instance.GetCamera().GameObject.Position with { Y = 0 } + outwards * m_fDistance;
        character.Angles = Angles.Facing(-outwards);
        character.SetActive(true);
        figure.SetCameraMode(isPers: true);
    }

    protected override void OnDestroyed()
    {
        foreach (var character in m_dobjChara.Values) character?.DestroyNow();
    }
}
