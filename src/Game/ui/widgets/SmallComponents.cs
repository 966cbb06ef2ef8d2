/// <summary>A button that lets every press through to what lies behind it.</summary>
public sealed class IgnoreTouch : Button
{
    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? camera) => false;

    protected override void OnCreated() => GameObject.GetOrAddComponent<CanvasGroup>().BlocksHits = false;
}

/// <summary>Starts the scroll view on its object at a position of its own.</summary>
public sealed class ScrollDefaultPos : Component
{
    public float verticalDefaultPos;
    public float horizontalDefaultPos;

    public void ResetRectPos() => GetComponent<ScrollView>()?.NormalizedPosition = new Vector2(horizontalDefaultPos, verticalDefaultPos);

    protected override void OnCreated() => StartTask(ResetOnceFilled());

    private IEnumerator ResetOnceFilled()
    {
        yield return null;
        ResetRectPos();
    }
}

/// <summary>Keeps another object as large as its own.</summary>
public sealed class UICtrlSizeCopy : Component
{
    public GameObject? _m_dest_obj;

    protected override void Update()
    {
        if (GameObject.IsRect && _m_dest_obj != null) _m_dest_obj.SizeDelta = GameObject.SizeDelta;
    }
}

/// <summary>Takes the drags that begin on its object, so that a list around it does not scroll.</summary>
public sealed class DRAG_STATE : Component, IDragHandler
{
    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer) { }
}

/// <summary>Plays one of the effects that are always loaded, once, as its object comes into view.</summary>
public sealed class SoundWhenShown : Component
{
    public int number;

    protected override void Start() => SoundManager.Instance.playSEResident(number);
}

/// <summary>Lets the picture of the raw image on its object run across it, in picture widths a second.</summary>
public sealed class uGUIUVScroller : Component
{
    public float SpeedU;
    public float SpeedV;

    private RawImage? raw;

    protected override void Start() => raw = GetComponent<RawImage>();

    protected override void Update() => raw?.Source = new Rect(raw.Source.Min + new Vector2(SpeedU, SpeedV) * Time.Delta, Vector2.One);
}
