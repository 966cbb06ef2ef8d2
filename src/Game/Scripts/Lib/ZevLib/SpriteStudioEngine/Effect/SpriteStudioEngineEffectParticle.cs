/*
 * Prepares the particles of one effect and counts down between emissions. EditorSetup stores the
 * settings, and OnCreated then builds the switched-off particles from them and finds the player
 * whose opacity GetAlpha passes on. FreeParticle puts a particle into the pool, and Update only
 * runs the countdown.
 */
using ZevLib.SpriteStudioEngine.Effect;

namespace ZevLib.SpriteStudioEngine;

/// <summary>An effect inside a UI template. It keeps a pool of particles and the beat of emission, but sends none out by itself.</summary>
/// <remarks>Effects that are to be seen use the engine's <see cref="ParticleSystem"/>.</remarks>
public sealed class SpriteStudioEngineEffectParticle : Component
{
    public AttrData? _m_attrTable;
    public Sprite? _m_image;
    public BLEND_TYPE _m_effectType;

    private readonly Stack<GameObject> _freeParticle = new();
    private SpriteStudioEnginePlayer? _m_player;

    /// <summary>Frames until the next emission.</summary>
    public float _m_interval { get; private set; }

    public static float RandomValue(float min, float max) => Chance.Between(min, max);

    public static float RandomValue(RangeFloat range) => RandomValue(range.min, range.max);

    /// <summary>
    /// Each channel is drawn on its own, so a range from black to white can give a hue, not just
    /// greys.
    /// </summary>
    public static Color RandomColor(RangeColor range) => new(
        RandomValue(range.min.R, range.max.R), RandomValue(range.min.G, range.max.G),
        RandomValue(range.min.B, range.max.B), RandomValue(range.min.A, range.max.A));

    /// <summary>
    /// Has to run before OnCreated, which reads the particle count and the blend type only once.
    /// </summary>
    public void EditorSetup(IReadOnlyList<IAttrData?> table, Sprite? image, BLEND_TYPE blend) =>
        (_m_attrTable, _m_image, _m_effectType) = (new AttrData(table), image, blend);

    public float GetAlpha() => _m_player == null ? 1 : _m_player.Opacity;

    /// <summary>
    /// Call it once per particle put back; a second call would put the same object into the pool
    /// twice.
    /// </summary>
    public void FreeParticle(SpriteStudioEngineEffectParticleObject particle)
    {
        particle.GameObject.SetActive(false);
        _freeParticle.Push(particle.GameObject);
    }

    protected override void OnCreated()
    {
        _m_player = GameObject.GetComponentAbove<SpriteStudioEnginePlayer>();
        var shader = _m_effectType == BLEND_TYPE.Add ? UiShaders.ParticleAdd : UiShaders.ParticleMix;
        // Without settings the limit is null, the comparison is false and no particle is made.
        for (var i = 0; i < _m_attrTable?.AttrBasic?.maximumParticle; i++)
        {
            var holder = new GameObject("Particle", GameObject) { Layer = VeskDefine.LAYER_UI };
            var particle = holder.AddComponent(new SpriteStudioEngineEffectParticleObject { Parent = this, Shader = shader });
            particle.Init();
            FreeParticle(particle);
        }
    }

    /// <summary>
    /// The step at 0 reloads the interval and takes an update itself: with 3 it runs 3, 2, 1, 0, 3,
    /// a cycle of four updates.
    /// </summary>
    protected override void Update() =>
        _m_interval = _m_interval != 0 ? MathF.Max(_m_interval - 1, 0) : _m_attrTable?.AttrBasic?.interval ?? 0;
}
