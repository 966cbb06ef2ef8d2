namespace Vesk;

/// <summary>Gives a copied button its own picture, label and actions. What is not set stays as in the template.</summary>
public sealed class BtnCustomizer : Customizer
{
    public Sprite? btnImage;
    public string? btnText;
    public List<BoundAction> btnEvent = [];

    public override void DoCustomize(GameObject target)
    {
        if (target.GetComponent<Button>() is not { } button) return;
        if (btnEvent is not []) button.OnClick = btnEvent;
        if (btnImage != null) (button.Face as Image ?? target.GetComponent<Image>())?.Sprite = btnImage;
        if (btnText != null) target.GetComponentBelow<Text>()?.Value = btnText;
    }
}
