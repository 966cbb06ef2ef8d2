using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>The keys of one part in one animation. Nearly all are empty, and the empty ones share one array.</summary>
public sealed class AttrKeyData
{
    public IntKey[] _cellList = [];
    public FloatKey[] _posXList = [];
    public FloatKey[] _posYList = [];
    public FloatKey[] _posZList = [];
    public FloatKey[] _rotXList = [];
    public FloatKey[] _rotYList = [];
    public FloatKey[] _rotZList = [];
    public FloatKey[] _scaleXList = [];
    public FloatKey[] _scaleYList = [];
    public FloatKey[] _opacityList = [];
    public BoolKey[] _hideList = [];
    public BlendKey[] _colorBlendList = [];
    public FloatKey[] _sizeXList = [];
    public FloatKey[] _sizeYList = [];
    public UserdataKey[] _userDataList = [];
    public EventUserKey[] _eventDataList = [];

    /// <summary>Taken when the keys are first played; the keys must stay as they are from then on.</summary>
    [NotStored] public CountCache? countCache;

    internal FloatKey[][] FloatLists =>
        [_posXList, _posYList, _posZList, _rotXList, _rotYList, _rotZList, _scaleXList, _scaleYList, _sizeXList, _sizeYList, _opacityList];

    /// <summary>By whole frames. User data and events keep their order.</summary>
    public void Sort()
    {
        Array.Sort(_cellList, ByWholeFrame);
        foreach (var keys in FloatLists) Array.Sort(keys, ByWholeFrame);
        Array.Sort(_colorBlendList, ByWholeFrame);
        Array.Sort(_hideList, ByWholeFrame);

        static int ByWholeFrame(BaseKey a, BaseKey b) => (int)a.frame - (int)b.frame;
    }

    /// <summary>Adds the source's keys for the attributes of the mask, and its hide keys in any case.</summary>
    public void Marge(AttrKeyData? source, ATTR mask)
    {
        if (source != null) Take(source, mask, replace: false);
    }

    /// <summary>As <see cref="Marge"/>, in place of the keys that were there.</summary>
    public void Override(AttrKeyData? source, ATTR mask) => Take(source ?? new AttrKeyData(), mask, replace: true);

    /// <summary>With copies of all keys but the events.</summary>
    public AttrKeyData Clone() => new()
    {
        _cellList = Copies(_cellList),
        _posXList = Copies(_posXList),
        _posYList = Copies(_posYList),
        _posZList = Copies(_posZList),
        _rotXList = Copies(_rotXList),
        _rotYList = Copies(_rotYList),
        _rotZList = Copies(_rotZList),
        _scaleXList = Copies(_scaleXList),
        _scaleYList = Copies(_scaleYList),
        _opacityList = Copies(_opacityList),
        _hideList = Copies(_hideList),
        _colorBlendList = Copies(_colorBlendList),
        _sizeXList = Copies(_sizeXList),
        _sizeYList = Copies(_sizeYList),
        _userDataList = Copies(_userDataList),
    };

    private static T[] Copies<T>(T[] keys) where T : BaseKey => Array.ConvertAll(keys, key => (T)key.Clone());

    private void Take(AttrKeyData source, ATTR mask, bool replace)
    {
        Fill(ATTR.CELL, ref _cellList, source._cellList);
        Fill(ATTR.POS, ref _posXList, source._posXList);
        Fill(ATTR.POS, ref _posYList, source._posYList);
        Fill(ATTR.POS, ref _posZList, source._posZList);
        Fill(ATTR.ROT, ref _rotXList, source._rotXList);
        Fill(ATTR.ROT, ref _rotYList, source._rotYList);
        Fill(ATTR.ROT, ref _rotZList, source._rotZList);
        Fill(ATTR.SCALE, ref _scaleXList, source._scaleXList);
        Fill(ATTR.SCALE, ref _scaleYList, source._scaleYList);
        Fill(ATTR.SIZE, ref _sizeXList, source._sizeXList);
        Fill(ATTR.SIZE, ref _sizeYList, source._sizeYList);
        Fill(ATTR.OPACITY, ref _opacityList, source._opacityList);
        Fill(ATTR.BLEND, ref _colorBlendList, source._colorBlendList);
        Fill(needed: 0, ref _hideList, source._hideList);
        Sort();
        countCache = null;

        void Fill<T>(ATTR needed, ref T[] keys, T[] from)
        {
            if (mask.HasFlag(needed)) keys = replace ? [.. from] : [.. keys, .. from];
        }
    }

    /// <summary>The lengths of the lists side by side, so that playing never visits the empty ones.</summary>
    public sealed class CountCache(AttrKeyData keys)
    {
        public readonly int cell = keys._cellList.Length;
        public readonly int posX = keys._posXList.Length;
        public readonly int posY = keys._posYList.Length;
        public readonly int posZ = keys._posZList.Length;
        public readonly int rotX = keys._rotXList.Length;
        public readonly int rotY = keys._rotYList.Length;
        public readonly int rotZ = keys._rotZList.Length;
        public readonly int scaleX = keys._scaleXList.Length;
        public readonly int scaleY = keys._scaleYList.Length;
        public readonly int opacity = keys._opacityList.Length;
        public readonly int hide = keys._hideList.Length;
        public readonly int colorBlend = keys._colorBlendList.Length;
        public readonly int sizeX = keys._sizeXList.Length;
        public readonly int sizeY = keys._sizeYList.Length;
        public readonly int userData = keys._userDataList.Length;
        public readonly int eventData = keys._eventDataList.Length;

        /// <summary>Worked out once, for all copies of the template.</summary>
        internal readonly Pose[]? Poses = Pose.AllOf(keys);
    }
}
