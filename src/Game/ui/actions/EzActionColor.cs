/// <summary>Fades images between two colours.</summary>
public sealed class EzActionColor : EzActionBase<Color>
{
    /// <summary>If none are given, the active images on and below the object.</summary>
    public Image[] graphics = [];

    /// <summary>The colour of its state, not the one that is shown half-way.</summary>
    public override Color GetCurrentValue() => isIn ? inValue : outValue;

    protected override Tween Action(Color from, Color to, TweenTime time) =>
        Tween.Value(GameObject, from, to, time, OnUpdateColorAction, OnCompleteAction);

    private void OnUpdateColorAction(Color color)
    {
        if (graphics is []) graphics = [.. GameObject.GetComponentsBelow<Image>()];
        foreach (var image in graphics) image.Color = color;
    }
}
