namespace ZevLib.SpriteStudioEngine;

/// <summary>One particle of an effect. It moves, grows and fades frame by frame, and then goes back to its emitter's pool.</summary>
public sealed class SpriteStudioEngineEffectParticleObject : Image
{
    private float frame;

    public SpriteStudioEngineEffectParticle? Parent { get; set; }

    /// <summary>At 0 it does nothing.</summary>
    public float LifeFrame { get; set; }

    public Vector2 Gravity { get; set; }

    public Vector2 SpeedVec { get; set; }

    public Vector2 ScaleBegin { get; set; }

    public Vector2 ScaleEnd { get; set; }

    public float Disprange { get; set; }

    /// <summary>The shares of its life at which it has fully appeared, and at which it begins to fade.</summary>
    public Vector2 AlphaFade { get; set; }

    public string Shader { get; set; } = UiShaders.ParticleMix;

    public Color ColorBegin { get; set; }

    public Color ColorEnd { get; set; }

    public void Init()
    {
        Material = new Material { Shader = Shader };
        Material.SetColor("_Color", ColorBegin);
        (frame, Color, ScaleBegin, ScaleEnd) = (0, Color.Clear, Vector2.One, Vector2.One);
    }

    protected override void Update()
    {
        if (LifeFrame == 0 || Parent == null) return;
        SpeedVec += Gravity;
        GameObject.LocalPosition += new Vector3(SpeedVec, 0);
        var share = Math.Clamp(frame / LifeFrame, 0, 1);
        GameObject.LocalScale = new Vector3(Vector2.Lerp(ScaleBegin, ScaleEnd, share), 0);
        Alpha = AlphaAt(share) * Parent.GetAlpha();
        if (frame >= LifeFrame) Parent.FreeParticle(this);
        frame++;
    }

    private float AlphaAt(float share)
    {
        var (appeared, fading) = (AlphaFade.X, AlphaFade.Y);
        if (share < appeared) return share / appeared;
        if (share < fading) return 1;
        return fading >= 1 ? 0 : (1 - share) / (1 - fading);
    }
}
