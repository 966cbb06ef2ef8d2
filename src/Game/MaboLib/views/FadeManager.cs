/// <summary>The library's curtain, with a box that can block the pointer while it moves. Screens fade by other means.</summary>
public sealed class FadeManager : MasterChildBase, IOperations
{
    /// <summary>Carries the curtain's <see cref="EzActionColor"/>, or holds the object that does.</summary>
    public GameObject fade = null!;

    public GameObject hitbox = null!;

    private EzActionColor Curtain => fade.GetComponentBelow<EzActionColor>()!;

    private float FadeSeconds => Curtain.delayTime + Curtain.tweenTime;

    public override void InitializeMasterChild()
    {
        Init();
        OnEndOfInitializeMasterChild();
    }

    public void Init()
    {
        EzActionController.SendMessageOutNow(Curtain.GameObject);
        DisableHitbox();
    }

    public void FadeIn() => EzActionController.SendMessageOutToIn(Curtain.GameObject);

    public void FadeOut() => EzActionController.SendMessageOut(Curtain.GameObject);

    public void FadeInWithBlock()
    {
        FadeIn();
        EnableHitboxAutotimeout(FadeSeconds);
    }

    public void FadeOutWithBlock()
    {
        FadeOut();
        EnableHitboxAutotimeout(FadeSeconds);
    }

    public void EnableHitbox() => hitbox.SetActive(true);

    public void DisableHitbox() => hitbox.SetActive(false);

    /// <summary>Of two that overlap, the first to end hides the box.</summary>
    public void EnableHitboxAutotimeout(float seconds) => StartTask(Timeout(seconds));

    /// <summary>Ends at once if the curtain is in already.</summary>
    public IEnumerator FadeInCoroutine()
    {
        Log.Info("Fade In Coroutine");
        if (Curtain.isIn) yield break;
        FadeIn();
        yield return Timeout(FadeSeconds);
    }

    /// <summary>Ends at once if the curtain is out already.</summary>
    public IEnumerator FadeOutCoroutine()
    {
        if (!Curtain.isIn) yield break;
        FadeOut();
        yield return Timeout(FadeSeconds);
    }

    public bool Perform(string operation)
    {
        switch (operation)
        {
            case nameof(Init): Init(); return true;
            case nameof(FadeIn): FadeIn(); return true;
            case nameof(FadeOut): FadeOut(); return true;
            case nameof(FadeInWithBlock): FadeInWithBlock(); return true;
            case nameof(FadeOutWithBlock): FadeOutWithBlock(); return true;
            case nameof(EnableHitbox): EnableHitbox(); return true;
            case nameof(DisableHitbox): DisableHitbox(); return true;
            default: return false;
        }
    }

    private IEnumerator Timeout(float seconds)
    {
        EnableHitbox();
        yield return Wait.Seconds(seconds);
        DisableHitbox();
    }
}
