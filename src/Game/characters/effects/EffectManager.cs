/// <summary>A sparkle and a click wherever the player lets go of the screen.</summary>
public sealed class EffectManager : Immortal<EffectManager>
{
    private GameObject? touchEffect;

    public void Setup()
    {
        if (Host.Current.BuiltIn.Load<GameObject>("Effect/eff_menu_tap_01") is not { } template) return;
        touchEffect = LayerManager.Instance.SetGameObject(VeskDefine.Layer.POPUP, template, copy: true);
        touchEffect.SetActive(false);
    }

    protected override void Update()
    {
        var input = Host.Current.Input;
        if (touchEffect == null || !input.PointerReleased || VrModeManager.Instance.IsOn) return;
        touchEffect.AnchoredPosition = Canvas.ToUnits(input.PointerPosition);
        touchEffect.SiblingIndex = int.MaxValue;    // above dialogs, which came to this layer later
        touchEffect.SetActive(false);
        touchEffect.SetActive(true);
        SoundManager.Instance.playSEResident(ResidentSound.Tap);
    }
}
