namespace Engine;

/// <summary>Small pictures that are thrown out of its object's rectangle, drift and fade. Switching it on starts it afresh.</summary>
/// <remarks>Pairs of numbers are ranges from which each particle draws. Lengths are in the object's own units.</remarks>
public sealed class ParticleSystem : Graphic
{
    private readonly List<Particle> particles = [];
    private float age;
    private float owed;

    public ParticleSystem() => TakesHits = false;

    [Stored] public Sprite? Sprite { get; set; }

    /// <summary>For particles made from now on. While it is fully transparent, none are made.</summary>
    [Stored] public Color StartColor { get; set; } = Color.White;

    /// <summary>How many come at the start, spread evenly over all directions.</summary>
    [Stored] public int Burst { get; set; }

    [Stored] public float PerSecond { get; set; }

    /// <summary>Seconds after which no more come, unless it loops.</summary>
    [Stored] public float Duration { get; set; } = 5;

    [Stored] public bool Loops { get; set; }

    [Stored] public Vector2 Life { get; set; } = Vector2.One;

    [Stored] public Vector2 Speed { get; set; }

    [Stored] public Vector2 StartSize { get; set; } = new(16);

    /// <summary>The size at the end of a life, as a multiple of the first.</summary>
    [Stored] public float Growth { get; set; } = 1;

    /// <summary>Degrees a second.</summary>
    [Stored] public Vector2 Spin { get; set; }

    [Stored] public Vector2 Gravity { get; set; }

    /// <summary>How fast the air takes the speed: at 1, about two thirds of it in a second.</summary>
    [Stored] public float Drag { get; set; }

    /// <summary>The shares of a life at which a particle has fully appeared, and at which it begins to fade.</summary>
    [Stored] public Vector2 Visible { get; set; } = new(0, 0.5f);

    public int Count => particles.Count;

    protected override void OnEnabled()
    {
        particles.Clear();
        (age, owed) = (0, 0);
        var turn = Chance.Between(0, 1);
        for (var i = 0; i < Burst; i++) Emit(turn + i / (float)Burst);
        MarkStale();
    }

    protected internal override void LateUpdate()
    {
        if (particles.Count > 0) Move(Time.Delta);
        age += Time.Delta;
        if (!Loops && age > Duration) return;
        for (owed += PerSecond * Time.Delta; owed >= 1; owed--) Emit(Chance.Between(0, 1));
    }

    protected override void Build(Rect area, List<Quad> quads)
    {
        foreach (var particle in particles)
        {
            var share = particle.Age / particle.Life;
            var half = particle.Size / 2 * float.Lerp(1, Growth, 1 - (1 - share) * (1 - share));
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(particle.Spin * particle.Age));
            var (right, up) = (new Vector2(cos, sin) * half, new Vector2(-sin, cos) * half);
            var color = particle.Color * new Color(Color.R, Color.G, Color.B, Opacity(share));

            var quad = new Quad(area, Sprite?.Texture, Sprite?.Source ?? Rect.Unit, color);
            quad.LowerLeft = quad.LowerLeft with { Position = particle.Position - right - up };
            quad.UpperLeft = quad.UpperLeft with { Position = particle.Position - right + up };
            quad.UpperRight = quad.UpperRight with { Position = particle.Position + right + up };
            quad.LowerRight = quad.LowerRight with { Position = particle.Position + right - up };
            quads.Add(quad);
        }
    }

    private static float Draw(Vector2 range) => Chance.Between(range.X, range.Y);

    private float Opacity(float share) => share < Visible.X ? share / Visible.X : share > Visible.Y ? (1 - share) / (1 - Visible.Y) : 1;

    /// <param name="direction">In whole turns.</param>
    private void Emit(float direction)
    {
        if (StartColor.A <= 0) return;
        var area = GameObject.Rect;
        var position = area.Min + area.Size * new Vector2(Chance.Between(0, 1), Chance.Between(0, 1));
        var (sin, cos) = MathF.SinCos(direction * MathF.Tau);
        particles.Add(new Particle(position, new Vector2(cos, sin) * Draw(Speed), Draw(StartSize), Draw(Spin), StartColor, Draw(Life)));
        MarkStale();
    }

    private void Move(float seconds)
    {
        var keptSpeed = MathF.Exp(-Drag * seconds);
        foreach (ref var particle in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(particles))
        {
            particle.Position += particle.Velocity * seconds;
            particle.Velocity = particle.Velocity * keptSpeed + Gravity * seconds;
            particle.Age += seconds;
        }

        particles.RemoveAll(static particle => particle.Age >= particle.Life);
        MarkStale();
    }

    private record struct Particle(Vector2 Position, Vector2 Velocity, float Size, float Spin, Color Color, float Life, float Age = 0);
}
