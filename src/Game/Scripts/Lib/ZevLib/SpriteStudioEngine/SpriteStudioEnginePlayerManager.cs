using ZevLib.SpriteStudioEngine.KeyFormat;

namespace ZevLib.SpriteStudioEngine;

/// <summary>The root of an animated object: plays one of its named animations on all of its parts.</summary>
/// <remarks>
/// An animation that the object lacks is logged and ends at the next late update, so nobody waits for it in vain;
/// what was playing goes on meanwhile.
/// </remarks>
public sealed class SpriteStudioEnginePlayerManager : Component
{
    private const int None = -1;

    /// <summary>Part i is animated by entry i of every animation.</summary>
    public SpriteStudioEnginePlayer?[] _m_objectTable = [];

    public List<AnimData> _m_animTable = [];

    // A template that stores these three plays without being told to.
    [Stored] private int _m_animeIndex = None;
    [Stored] private eSTATUS _status;
    [Stored] private bool _loop;

    [Stored] private bool _m_is_autoAnim = true;

    private float _playFrame;
    private float _playFrameOld;
    private int _m_entryAnimIndex = None;
    private CbEventAnimEnd? _m_cb_animEnd;

    /// <summary>Apart from <see cref="PlayEnd"/>, which a missing animation sets too while this one still runs.</summary>
    private bool atLastFrame;

    private MissingAnimation? missing;

    public delegate void CbEventAnimEnd();

    public enum eSTATUS { eNONE, ePLAY }

    /// <summary>The animation that was asked for last has ended.</summary>
    public bool PlayEnd { get; set; }

    /// <summary>The loop that was asked for last has come round at least once.</summary>
    public bool PlayLoop { get; set; }

    /// <summary>Hides all parts while the animation goes on.</summary>
    public bool Invisible { get; set; }

    /// <summary>Whether it follows what an ancestor passes on to its children.</summary>
    public bool IsAutoAnim { get => _m_is_autoAnim; set => _m_is_autoAnim = value; }

    public int PlayAnimIndex => _m_animeIndex;

    /// <summary>Empty while there is no current animation.</summary>
    public string PlayAnimName => _activeAnim?.animName ?? "";

    public float PlayFrame { get => _playFrame; set => _playFrame = Math.Clamp(value, 0, MaxFrame); }

    public float MaxFrame => _activeAnim?.frameMax ?? 0;

    /// <summary>Gives every part this size in every animation.</summary>
    public Vector2 ResizeForce
    {
        set
        {
            UnshareAnimations();
            foreach (var keys in _m_animTable.SelectMany(animation => animation.attrs))
            {
                keys?._sizeXList = [new FloatKey { value = value.X }];
                keys?._sizeYList = [new FloatKey { value = value.Y }];
            }
        }
    }

    protected override int LateUpdateOrder => LateOrder.UiAnimations;

    private AnimData? _activeAnim => Has(_m_animeIndex) ? _m_animTable[_m_animeIndex] : null;

    /// <summary>Starts from frame 0. The callback of the animation before is dropped without being called.</summary>
    /// <returns>Whether the animation exists.</returns>
    public bool PlayAnimation(int animID, bool loop, CbEventAnimEnd? func = null) =>
        Begin(animID, loop, func) || Miss($"number {animID}", loop, func);

    /// <summary>With <paramref name="child"/>, the active animated objects below play it too, as far as they have it.</summary>
    public bool PlayAnimation(string animName, bool loop, CbEventAnimEnd? func, bool child = false)
    {
        var started = Begin(GetAnimIndex(animName), loop, func) || Miss(animName, loop, func);
        if (child) PassOn(animName, loop);
        return started;
    }

    public bool PlayAnimation(string animName, bool loop, bool child = false) => PlayAnimation(animName, loop, func: null, child);

    /// <summary>Plays one animation once and then loops the next.</summary>
    public bool PlayAnimation(int animID, int next)
    {
        var started = PlayAnimation(animID, loop: false);
        _m_entryAnimIndex = next;
        return started;
    }

    /// <inheritdoc cref="PlayAnimation(int, int)"/>
    public bool PlayAnimation(string animID, string next, bool child = false)
    {
        var started = PlayAnimation(animID, loop: false, child);
        _m_entryAnimIndex = GetAnimIndex(next);
        return started;
    }

    /// <summary>Holds the present frame.</summary>
    public void StopAnimation() => _status = eSTATUS.eNONE;

    /// <summary>Loops this once the running animation has ended, in place of its callback. Too late after the end.</summary>
    public void SetNextAnimation(string next)
    {
        if (!PlayEnd) _m_entryAnimIndex = GetAnimIndex(next);
    }

    /// <summary>−1 if there is none. "default" and "defalt" stand for each other.</summary>
    public int GetAnimIndex(string animName) => (IndexOf(animName), animName) switch
    {
        (None, "default") => IndexOf(Define.BUTTON_ANIMATION_DEFAULT),
        (None, Define.BUTTON_ANIMATION_DEFAULT) => IndexOf("default"),
        var (index, _) => index,
    };

    public int GetPlayerIndex(SpriteStudioEnginePlayer player) => Array.IndexOf(_m_objectTable, player);

    public bool IsExistPlayer(SpriteStudioEnginePlayer player) => GetPlayerIndex(player) != None;

    public List<AnimData> GetAnimData() => _m_animTable;

    public string[] GetAnimNameTable() => [.. _m_animTable.Select(animation => animation.animName)];

    public void ImportObject(List<GameObject> objects) =>
        _m_objectTable = [.. objects.Select(part => part.GetComponent<SpriteStudioEnginePlayer>())];

    public void ImportAnimation(AnimData animation) => _m_animTable.Add(animation);

    /// <summary>Applies the present frame at once.</summary>
    public void ImportForceAnimation() => AnimationUpdate();

    /// <summary>Loops the current animation from its start, if there is one.</summary>
    internal void RestartAsLoop() => Begin(_m_animeIndex, loop: true, func: null);

    /// <summary>Before keys are changed: the other copies of the template keep theirs.</summary>
    internal void UnshareAnimations() => _m_animTable = _m_animTable.ConvertAll(animation => animation.Unshare());

    protected override void LateUpdate()
    {
        if (missing is not null) EndMissing(missing);
        else if (atLastFrame) End();
        AnimationUpdate();
        TimeUpdate();
    }

    private bool Has(int animID) => (uint)animID < (uint)_m_animTable.Count;

    private int IndexOf(string animName)
    {
        for (var i = 0; i < _m_animTable.Count; i++)
        {
            if (_m_animTable[i].animName == animName) return i;
        }

        return None;
    }

    private bool Begin(int animID, bool loop, CbEventAnimEnd? func)
    {
        _m_entryAnimIndex = None;
        if (!Has(animID)) return false;

        var animation = _m_animTable[animID];
        (_m_animeIndex, _status, _loop) = (animID, eSTATUS.ePLAY, loop);
        _playFrame = _playFrameOld = 0;
        PlayEnd = PlayLoop = atLastFrame = false;
        _m_cb_animEnd = func;
        missing = null;
        GameObject.Size = animation.canvasSize;
        for (var i = 0; i < _m_objectTable.Length; i++)
        {
            if (animation.attrs[i] is not null && animation.sprites[i] is not null) _m_objectTable[i]?.StartAnimation();
        }

        return true;
    }

    private bool Miss(string animName, bool loop, CbEventAnimEnd? func)
    {
        Log.Warning($"{GameObject.Path} has no animation {animName}");
        missing = new MissingAnimation(loop, missing?.Callback + func);
        PlayEnd = false;
        return false;
    }

    private void PassOn(string animName, bool loop)
    {
        foreach (var nested in GameObject.GetComponentsBelow<SpriteStudioEnginePlayerManager>())
        {
            if (nested != this && nested.IsAutoAnim) nested.Begin(nested.GetAnimIndex(animName), loop, func: null);
        }
    }

    private void End()
    {
        BeginFollowUp();
        // Taken out first, because the callback may start an animation with a callback of its own.
        var callback = _m_cb_animEnd;
        _m_cb_animEnd = null;
        callback?.Invoke();
    }

    private void EndMissing(MissingAnimation ended)
    {
        missing = null;
        PlayEnd = true;
        PlayLoop |= ended.Loops;
        var next = _m_entryAnimIndex;
        ended.Callback?.Invoke();
        if (next != None) Begin(next, loop: true, func: null);
        else if (atLastFrame) End();
    }

    private void BeginFollowUp()
    {
        if (_m_entryAnimIndex != None) Begin(_m_entryAnimIndex, loop: true, func: null);
    }

    private void AnimationUpdate()
    {
        if (_activeAnim is not { attrs.Length: > 0 } animation) return;
        for (var i = 0; i < _m_objectTable.Length; i++)
        {
            if (_m_objectTable[i] is { IsDestroyed: false } part && animation.attrs[i] is { } keys && animation.sprites[i] is { } sprites)
                part.UpdateAnimation(_playFrame, _playFrameOld, keys, sprites.table, this);
        }
    }

    private void TimeUpdate()
    {
        if (_status != eSTATUS.ePLAY || _activeAnim is not { } animation) return;
        _playFrameOld = _playFrame;
        _playFrame += Time.Delta * animation.frameRate;
        if (_playFrame < animation.frameMax) return;

        if (_loop)
        {
            _playFrame -= animation.frameMax;
            PlayLoop = true;
        }
        else
        {
            _playFrame = animation.frameMax;
            PlayEnd = atLastFrame = true;
        }
    }

    private sealed record MissingAnimation(bool Loops, CbEventAnimEnd? Callback);
}
