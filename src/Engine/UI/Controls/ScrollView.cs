namespace Engine;

/// <summary>Moves its content behind a viewport: by drag, with a glide after it, by the wheel and by scroll bars.</summary>
/// <remarks>Scrolling right takes the content's anchored x below 0, scrolling down takes its y above 0.</remarks>
public class ScrollView : Component, IDragHandler, IWheelHandler
{
    private const float SpeedLeftAfterASecond = 0.08f;
    private const float RestingSpeed = 10;
    private const float SpringRate = 16;
    private const float UnitsPerNotch = 96;
    private const float WheelRate = 18;

    /// <summary>How much the latest frame of a drag counts in its speed. A flick is only three or four frames long.</summary>
    private const float WeightOfLatestFrame = 0.6f;

    private Vector2 wheelAhead;
    private long advancedInFrame = -1;

    /// <summary>A child of the viewport.</summary>
    [Stored] public GameObject? Content { get; set; }

    /// <summary>None for this object itself.</summary>
    [Stored] public GameObject? Viewport { get; set; }

    [Stored] public bool Horizontal { get; set; } = true;

    [Stored] public bool Vertical { get; set; } = true;

    [Stored] public bool Inertia { get; set; } = true;

    /// <summary>The content can be pulled past its ends and springs back. Otherwise it stops there.</summary>
    [Stored] public bool Elastic { get; set; } = true;

    [Stored] public Scrollbar? HorizontalBar { get; set; }

    [Stored] public Scrollbar? VerticalBar { get; set; }

    /// <summary>Of the content, in units a second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragged { get; private set; }

    public GameObject View => Viewport ?? GameObject;

    /// <summary>From (0, 0) with the content's lower left in view to (1, 1) with its upper right: the top of a list is y = 1.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (Content == null) return Vector2.UnitY;
            var range = Range(Content);
            var share = Vector2.Clamp((range.Max - Content.AnchoredPosition) / range.Size, Vector2.Zero, Vector2.One);
            return new Vector2(range.Width > 0 ? share.X : 0, range.Height > 0 ? share.Y : 1);
        }
        set
        {
            if (Content == null) return;
            var range = Range(Content);
            Move(Content, range.Max - range.Size * Vector2.Clamp(value, Vector2.Zero, Vector2.One) - Content.AnchoredPosition);
            StopMovement();
        }
    }

    private Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    public void StopMovement() => (Velocity, wheelAhead) = (Vector2.Zero, Vector2.Zero);

    public virtual void OnDragPossible(PointerEvent pointer) => StopMovement();

    public virtual void OnBeginDrag(PointerEvent pointer) => IsDragged = true;

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (Content == null) return;
        var (range, position, pull) = (Range(Content), Content.AnchoredPosition, pointer.DeltaIn(View) * Axes);
        var held = range.Clamp(position);
        var free = range.Clamp(position + pull) - held;

        // Past an end it follows at half the pace, and ever less the further it is out.
        var room = Vector2.Max(Vector2.Zero, Vector2.One - Vector2.Abs(position - held) / Vector2.Max(View.Size, Vector2.One));
        var step = Elastic ? free + (pull - free) * room / 2 : free;
        Move(Content, step);
        if (Time.Delta > 0) Velocity = Vector2.Lerp(Velocity, step / Time.Delta, WeightOfLatestFrame);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        IsDragged = false;
        if (!Inertia) StopMovement();
    }

    public virtual void OnWheel(PointerEvent pointer)
    {
        // Most mice have one wheel: a strip that only moves sideways takes that one.
        var notches = Vertical ? pointer.Delta : new Vector2(pointer.Delta.X - pointer.Delta.Y, 0);
        Velocity = Vector2.Zero;
        wheelAhead -= notches * Axes * UnitsPerNotch;
    }

    protected override void OnDisabled()
    {
        IsDragged = false;
        StopMovement();
    }

    /// <summary>Makes this frame's own movement. It comes by itself in the late update; call it earlier to see where it leads.</summary>
    protected void Advance()
    {
        if (Content == null || IsDragged || advancedInFrame == Time.Frame) return;
        advancedInFrame = Time.Frame;
        var range = Range(Content);
        FollowWheel(Content, range);
        Glide(Content, range);
    }

    protected internal override void LateUpdate()
    {
        if (Content == null) return;
        Advance();
        var range = Range(Content);
        HorizontalBar?.Show(this, axis: 0, range.Width);
        VerticalBar?.Show(this, axis: 1, range.Height);
    }

    /// <summary>The anchored positions at which the content covers the view. Content that is smaller rests where its pivot says.</summary>
    private Rect Range(GameObject content)
    {
        var scale = content.LocalScale.AsVector2();
        var corner = content.LocalPosition.AsVector2() - content.AnchoredPosition + content.Rect.Min * scale;
        var spare = View.Size - content.Size * scale;
        var slack = Vector2.Max(-spare, Vector2.Zero);
        var highest = View.Rect.Min - corner + Vector2.Max(spare, Vector2.Zero) * content.Pivot;
        return new Rect(highest - slack, slack);
    }

    private void Move(GameObject content, Vector2 step) => content.AnchoredPosition += step * Axes;

    private void FollowWheel(GameObject content, Rect range)
    {
        if (wheelAhead == Vector2.Zero) return;
        var position = content.AnchoredPosition;
        wheelAhead = (range.Clamp(position + wheelAhead) - position) * Axes;
        var step = wheelAhead.Length() < 1 ? wheelAhead : wheelAhead * (1 - MathF.Exp(-WheelRate * Time.Delta));
        Move(content, step);
        wheelAhead -= step;
    }

    private void Glide(GameObject content, Rect range)
    {
        var (position, velocity) = (content.AnchoredPosition, Velocity * Axes);
        var held = range.Clamp(position);
        if (Horizontal) (position.X, velocity.X) = Glide(position.X, velocity.X, held.X);
        if (Vertical) (position.Y, velocity.Y) = Glide(position.Y, velocity.Y, held.Y);
        if (!Elastic)
        {
            held = range.Clamp(position);
            (position, velocity) = (held, Vector2.ConditionalSelect(Vector2.Equals(position, held), velocity, Vector2.Zero));
        }

        Move(content, position - content.AnchoredPosition);
        Velocity = velocity;
    }

    private (float Position, float Speed) Glide(float position, float speed, float nearestAllowed)
    {
        var (seconds, beyond) = (Time.Delta, position - nearestAllowed);
        if (beyond == 0 || !Elastic)
        {
            speed *= MathF.Pow(SpeedLeftAfterASecond, seconds);
            return MathF.Abs(speed) < RestingSpeed ? (position, 0) : (position + speed * seconds, speed);
        }

        // A critically damped spring, solved exactly: stepped at 30 frames a second it would swing.
        var (push, decay) = (speed + SpringRate * beyond, MathF.Exp(-SpringRate * seconds));
        (beyond, speed) = ((beyond + push * seconds) * decay, (speed - SpringRate * push * seconds) * decay);
        return MathF.Abs(beyond) < 0.5f && MathF.Abs(speed) < RestingSpeed ? (nearestAllowed, 0) : (nearestAllowed + beyond, speed);
    }
}
