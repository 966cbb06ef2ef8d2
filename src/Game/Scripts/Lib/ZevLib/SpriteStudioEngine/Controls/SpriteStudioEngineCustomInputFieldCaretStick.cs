/// <summary>Shifts the caret of the input field on its object, once, when the field is first selected.</summary>
public sealed class SpriteStudioEngineCustomInputFieldCaretStick : Component, ISelectHandler
{
    public float upFix = 9;
    public float rightFix;

    /// <summary>Called at every selection.</summary>
    public List<BoundAction> onSelectEvent = [];

    private bool alreadyFixed;

    public void OnSelect(PointerEvent pointer)
    {
        BoundAction.InvokeAll(onSelectEvent);
        if (!alreadyFixed) StartTask(FixCaret());
    }

    private IEnumerator FixCaret()
    {
        alreadyFixed = true;
        var name = GameObject.Name + InputField.CaretSuffix;
        GameObject? caret;
        // The field makes its caret when it is selected, which it may hear of after this component.
        while ((caret = GameObject.FindChild(name)) == null) yield return null;
        caret.AnchoredPosition += new Vector2(rightFix, upFix);
    }
}
