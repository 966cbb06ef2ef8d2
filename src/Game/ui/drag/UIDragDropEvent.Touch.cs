using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

// The phases of one touch: press, pull out, follow, drop, release. What a drop may do and what follows is the screen's to say.
public abstract partial class UIDragDropEvent
{
    /// <summary>What is let go further than this from where it was pressed, and on no place, leaves its own.</summary>
    public const float DRAG_RANGE = 80;

    private Touch? touch;
    private ScrollView? heldList;

    public enum EventType { none, pointerDown, pointerExit, pointerDrop, pointerUp }

    public EventType eventType { get; private set; }

    /// <summary>The highlight of the card or place that was touched last.</summary>
    public ANIME_STATE anime_state { get; } = new();

    /// <summary>Buttons whose names begin with this take drops for no place in particular.</summary>
    public string? TrayName { get; set; }

    /// <summary>A card or a filled place has been pressed.</summary>
    public Action<DropSourceBase>? OnPress { get; set; }

    /// <summary>
    /// <see cref="DragData"/> was dropped on a place, or on the tray (null). Nothing has moved yet. To refuse, do nothing: it stays
    /// where it was.
    /// </summary>
    public Action<SetLocationBase?>? OnDrop { get; set; }

    /// <summary>What lies in this place was pulled away from it. Nothing has moved yet.</summary>
    public Action<SetLocationBase>? OnTakeOut { get; set; }

    /// <summary>Any touch has ended at this point. If it was a drag, <see cref="DragData"/> is still there.</summary>
    public Action<Vector2>? OnRelease { get; set; }

    /// <summary>The name of the button in each card.</summary>
    protected abstract string CardButton { get; }

    /// <returns>True only for a press that it takes: a consumed drop would hide the release that comes in the same frame.</returns>
    public bool OnGUIEvent(EventInfo info)
    {
        anime_state.UpdateAnim();
        var isScreen = info.buttonName == EventInfo.Screen;
        switch (info.type)
        {
            case EventTrigger.Type.PointerDown: return PointerDown(info);
            case EventTrigger.Type.PointerExit: touch?.HasLeft = true; break;
            case EventTrigger.Type.PointerEnter when isScreen: Follow(info.pos); break;
            case EventTrigger.Type.Drop: PointerDrop(info); break;
            case EventTrigger.Type.PointerUp when isScreen: PointerUp(info.pos); break;
        }

        return false;
    }

    /// <param name="widget">A card or a place; null only ends the present highlight.</param>
    public void Highlight(TagManager? widget) => Highlight(widget, CardButton);

    /// <summary>Gives the new copy what a copy does not bring along: the pictures and numbers that code has set.</summary>
    protected abstract void FillCopy(GameObject copy, DropSourceBase source);

    /// <summary>The widget of which a copy follows the pointer.</summary>
    protected virtual TagManager? WidgetToCopy(DropSourceBase source) => LocationOf(source)?.manager ?? source.manager;

    // Rounded, so that exactly 80 units stay 80 after the way through pixels.
    private static float Rounded(float units) => MathF.Round(units, 2);

    private void Highlight(TagManager? widget, string buttonName)
    {
        anime_state.Init(widget, buttonName, "select_on");
        if (widget?.HasButton(buttonName) is true) widget.SetStatusOn(buttonName);
    }

    private SetLocationBase? LocationAt(EventInfo info) => info.gameObj is not { } hit ? null : SetLocationList.Find(location =>
        (location.manager.GetRootObject() is { } root && hit.IsBelow(root)) || (info.buttonName is { } name && name == location.frameName));

    private bool PointerDown(EventInfo info)
    {
        // The release before may never have been heard, as when input was off.
        if (info.gameObj != null || touch?.HasLeft is true) EndTouch();

        var location = LocationAt(info);
        var isCard = location == null && info.buttonName == CardButton;
        if ((isCard ? SortDataList.ElementAtOrDefault(info.buttonID) : location?.setData) is not { } source) return false;

        SetSelectIndex(isCard ? info.buttonID : EMPTY_INDEX);
        var pull = LocationOf(source) == null ? (source.manager?.GetRootObject()?.Size.Y ?? 0) / 3 : 0;
        (touch, eventType) = (new Touch(source, info.pos, pull, info.gameObj?.GetComponentAbove<ScrollView>()), EventType.pointerDown);
        Highlight(location?.manager ?? source.manager, info.buttonName ?? "");
        OnPress?.Invoke(source);
        return true;
    }

    /// <summary>A card that is pressed near its edge is left before it has been pulled far enough, so each frame asks again.</summary>
    private void Follow(Vector2 position)
    {
        if (eventType == EventType.pointerDown && touch is { HasLeft: true }
            && Rounded(MathF.Abs(position.Y - touch.Start.Y)) >= Rounded(touch.Pull))
            StartDrag(touch);
        if (dragObj != null) dragObj.LocalPosition = new Vector3(position, 0);
    }

    private void StartDrag(Touch pressed)
    {
        var source = pressed.Source;
        if (LocationOf(source) is { isLock: true } || WidgetToCopy(source) is not { } widget || widget.CopyDrag() is not { } copy) return;
        copy.GetComponent<SpriteStudioEnginePlayer>()?.attarFlag = 0;
        copy.LocalScale = widget.GetRootObject()!.LocalScale with { Z = 1 };
        SetDragObject(copy, source.sourceIndex, source);
        FillCopy(copy, source);

        // What it was made from may look chosen or disabled.
        foreach (var player in copy.GetComponentsBelow<SpriteStudioEnginePlayerManager>()) player.PlayAnimation("default", loop: false);
        (eventType, heldList) = (EventType.pointerExit, pressed.List);
        if (heldList != null) heldList.Enabled = false;
    }

    private void PointerDrop(EventInfo info)
    {
        if (eventType != EventType.pointerExit || dragObj == null) return;
        var target = LocationAt(info);
        var isTray = TrayName != null && info.buttonName?.StartsWith(TrayName) is true;
        if (target?.isLock ?? !isTray) return;

        eventType = EventType.pointerDrop;
        OnDrop?.Invoke(target);
        if (DragLocation is { } now) Highlight(now.manager);
    }

    private void PointerUp(Vector2 position)
    {
        var isFar = touch != null && Rounded(Vector2.Distance(touch.Start, position)) > DRAG_RANGE;
        if (eventType == EventType.pointerExit && isFar && DragLocation is { } origin && OnTakeOut != null)
        {
            Highlight(null);
            OnTakeOut(origin);
        }

        OnRelease?.Invoke(position);
        EndTouch();
    }

    private void EndTouch()
    {
        DestroyDragObj();
        (touch, eventType) = (null, EventType.none);
    }

    /// <param name="Pull">How far up or down it takes to start the drag. Until then the list may scroll.</param>
    private sealed record Touch(DropSourceBase Source, Vector2 Start, float Pull, ScrollView? List)
    {
        public bool HasLeft { get; set; }
    }
}
