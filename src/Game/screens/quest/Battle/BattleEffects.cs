using ZevLib.SpriteStudioEngine;

/// <summary>Pictures in the room that face the camera. Each time it is switched on it plays once, and then switches itself off.</summary>
public sealed class BattleEffect : Component
{
    public float seconds = 1;
    public string sound = "";

    private GameObject? camera;
    private double endsAt;

    protected override void OnEnabled()
    {
        endsAt = Time.SinceStart + seconds;
        camera = Host.Current.World.FindComponents<Camera>().Find(found => found.IsActive && found.Draws(GameObject.Layer))?.GameObject;
        GameObject.GetComponentBelow<SpriteStudioEnginePlayerManager>()?.PlayAnimation("in", loop: false);
        if (sound != "") SoundManager.Instance.playSE(sound, loop: false, volume: 1);
        LateUpdate();
    }

    protected override void LateUpdate()
    {
        if (camera != null) GameObject.Rotation = camera.Rotation;
        if (Time.SinceStart > endsAt) GameObject.SetActive(false);
    }
}

/// <summary>The effects that a fighter's motions start by their number.</summary>
public sealed class BattleEffectMgr : Component
{
    public GameObject[] hitEffectTable = [];

    /// <summary>From its start, also while it is still playing.</summary>
    public void StartHitEffect(int index)
    {
        hitEffectTable.ElementAtOrDefault(index)?.SetActive(false);
        hitEffectTable.ElementAtOrDefault(index)?.SetActive(true);
    }

    protected override void Start()
    {
        foreach (var effect in hitEffectTable) effect.SetActive(false);
    }
}

/// <summary>Stands beside an animator, and passes the events of its motions on to the effects.</summary>
public sealed class BattleAnimation : Component, IAnimationListener
{
    public BattleEffectMgr? effectMgr;

    public void EventHitEffect(int value) => effectMgr?.StartHitEffect(value);

    void IAnimationListener.OnAnimationEvent(int value) => EventHitEffect(value);
}
