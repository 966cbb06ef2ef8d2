using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A text that the player types, with the system's input method. A long line is set smaller to stay in sight.</summary>
public class InputField : Control, ISelectHandler, IDragHandler
{
    /// <summary>Follows the field's name in the name of the child that holds the caret.</summary>
    public const string CaretSuffix = " Input Caret";

    private const double BlinkSeconds = 0.5;
    private const float CaretWidth = 2;
    private const float MarkMargin = 3;

    private readonly TextEditor editor = new();
    private string composition = "";
    private double blinksSince;
    private Image? caret;
    private Image? band;

    /// <summary>The player has changed the text.</summary>
    public event Action<string>? Changed;

    /// <summary>By Enter, but not by the one that accepts what is being composed.</summary>
    public event Action? Submitted;

    /// <summary>Shows the text. The field takes over its settings for tags, wrapping and shrinking.</summary>
    [Stored] public Text? Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    [Stored] public Text? Placeholder { get; set; }

    /// <summary>Shown while the field takes the keys. May be none.</summary>
    [Stored] public GameObject? FocusMark { get; set; }

    /// <summary>The longest text in UTF-16 units; 0 for any.</summary>
    [Stored] public int Limit { get; set; }

    /// <summary>The text wraps, and Enter begins a new line. Set it before the field is switched on.</summary>
    public bool IsMultiline { get => editor.KeepsLineFeeds; set => editor.KeepsLineFeeds = value; }

    /// <summary>It shows stars, and lets nothing be copied.</summary>
    public bool IsMasked { get; set; }

    [Stored, AllowNull]
    public string Value
    {
        get => editor.Text;
        set
        {
            editor.Select(0, editor.Text.Length);
            editor.Insert(value ?? "", Limit);
            if (IsActive) Show();
        }
    }

    public bool HasFocus { get; private set; }

    float IDragHandler.DragThreshold => 0;

    /// <summary>Takes the keys with all of its text selected, so that typing replaces it.</summary>
    public void Focus()
    {
        editor.Select(0, editor.Text.Length);
        Host.Current.Pointer.Select(GameObject);
    }

    public virtual void OnSelect(PointerEvent pointer)
    {
        HasFocus = true;
        FocusMark?.SetActive(true);
        if (caret == null)
        {
            var holder = new GameObject(GameObject.Name + CaretSuffix, GameObject);
            (band, caret) = (NewMark("Band", holder), NewMark("Bar", holder));
        }

        Show();
    }

    public void OnDeselect()
    {
        if (!HasFocus) return;
        // What the player sees in the field is what they mean, also if they press a button without accepting it first.
        if (composition != "") Edit(new Keystroke(Key.None, composition));
        (HasFocus, composition, Host.Current.Input.TextArea) = (false, "", null);
        FocusMark?.SetActive(false);
        Host.Current.Input.DropComposition();
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        var index = IndexAt(pointer);
        Select(index, index);
    }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Select(editor.Anchor, IndexAt(pointer));

    public void OnEndDrag(PointerEvent pointer) { }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Label != null) (Label.RichText, Label.Wraps, Label.ShrinksToFit, Label.MinFontSize) = (false, IsMultiline, !IsMultiline, 1);
        Show();
    }

    protected override void OnDisabled() => GiveUpFocus();

    protected internal override void Update()
    {
        if (HasFocus && !AcceptsInput) GiveUpFocus();
        if (!HasFocus) return;
        var input = Host.Current.Input;
        if (composition != input.Composition)
        {
            composition = input.Composition;
            Show();
        }

        for (var i = 0; i < input.Keystrokes.Count && HasFocus; i++) Take(input.Keystrokes[i]);
        if (!HasFocus) return;
        caret?.Enabled = (Time.SinceStart - blinksSince) % (2 * BlinkSeconds) < BlinkSeconds;
        input.TextArea = AreaOnScreen();
    }

    private static Image NewMark(string name, GameObject holder) =>
        new GameObject(name, holder) { Pivot = Vector2.Zero }.AddComponent(new Image { TakesHits = false });

    private void GiveUpFocus()
    {
        if (HasFocus) Host.Current.Pointer.Select(null);
    }

    private void Take(Keystroke stroke)
    {
        switch (stroke.Key)
        {
            case Key.Enter when !IsMultiline:
                var submits = composition == "";
                GiveUpFocus();
                if (submits) Submitted?.Invoke();
                break;
            case Key.Escape or Key.Tab: GiveUpFocus(); break;
            case Key.Up or Key.Down when IsMultiline: MoveByLine(stroke.Key == Key.Up ? 1 : -1); break;
            case Key.Copy or Key.Cut when IsMasked: break;
            default: Edit(stroke); break;
        }
    }

    private void MoveByLine(int upwards)
    {
        if (Label?.CaretAt(editor.Caret) is not { } from) return;
        var index = IndexAt(Label, from.Center + new Vector2(0, upwards * from.Height));
        Select(index, index);
    }

    private void Edit(Keystroke stroke)
    {
        var before = Value;
        editor.Apply(stroke, Limit, Host.Current.Options.Device);
        Show();
        if (Value != before) Changed?.Invoke(Value);
    }

    private void Select(int anchor, int index)
    {
        if (composition != "" || (anchor, index) == (editor.Anchor, editor.Caret)) return;
        editor.Select(anchor, index);
        Show();
    }

    private int IndexAt(PointerEvent pointer) => Label is { } label ? IndexAt(label, pointer.In(label.GameObject)) : Value.Length;

    /// <summary>The nearest place in the nearest line.</summary>
    private int IndexAt(Text label, Vector2 point) => editor.Stops.MinBy(stop =>
    {
        var distance = Vector2.Abs(label.CaretAt(stop).Center - point);
        return (distance.Y, distance.X);
    });

    private void Show()
    {
        var isComposing = composition != "";
        var shown = isComposing ? Value[..editor.Start] + composition + Value[editor.End..] : Value;
        Placeholder?.Enabled = shown == "";
        if (Label == null) return;
        Label.Value = IsMasked ? new string('*', shown.Length) : shown;
        if (caret == null || band == null) return;

        (caret.Enabled, band.Enabled, blinksSince) = (HasFocus, HasFocus, Time.SinceStart);
        var end = isComposing ? editor.Start + composition.Length : editor.End;
        var (from, to) = (Label.CaretAt(editor.Start), Label.CaretAt(end));
        var (bottom, height) = (from.Y - MarkMargin, from.Height + 2 * MarkMargin);
        var at = isComposing || editor.Caret == end ? to : from;
        Place(caret, new Rect(at.X - CaretWidth / 2, at.Y - MarkMargin, CaretWidth, height), Label);

        // The band is a line under what is being composed, or a veil over what is selected: over whole lines, if that is several.
        var row = Label.GameObject.Rect;
        var lines = new Rect(row.X, to.Y - MarkMargin, row.Width, height + from.Y - to.Y);
        Place(band, from.Y == to.Y ? new Rect(from.X, bottom, to.X - from.X, isComposing ? CaretWidth : height) : lines, Label);
        if (!isComposing) band.Alpha = 0.2f;
    }

    private void Place(Image mark, Rect area, Text label)
    {
        mark.GameObject.LocalPosition = GameObject.ToLocal(label.GameObject.ToWorld(new Vector3(area.Min, 0)));
        mark.GameObject.Size = area.Size;
        mark.Color = label.Color with { A = 1 };
    }

    private Rect AreaOnScreen()
    {
        if (GameObject.GetComponentAbove<Canvas>()?.Camera is not { } camera) return default;
        var min = camera.WorldToScreen(GameObject.ToWorld(new Vector3(GameObject.Rect.Min, 0)));
        return new Rect(min, camera.WorldToScreen(GameObject.ToWorld(new Vector3(GameObject.Rect.Max, 0))) - min);
    }
}
