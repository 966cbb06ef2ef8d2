using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>The keys of one part in one animation.</summary>
public sealed class AttrKeyData
{
    public List<IntKey> _cellList = [];
    public List<FloatKey> _posXList = [];
    public List<FloatKey> _posYList = [];
    public List<FloatKey> _posZList = [];
    public List<FloatKey> _rotXList = [];
    public List<FloatKey> _rotYList = [];
    public List<FloatKey> _rotZList = [];
    public List<FloatKey> _scaleXList = [];
    public List<FloatKey> _scaleYList = [];
    public List<FloatKey> _opacityList = [];
    public List<BoolKey> _hideList = [];
    public List<BlendKey> _colorBlendList = [];
    public List<FloatKey> _sizeXList = [];
    public List<FloatKey> _sizeYList = [];
    public List<UserdataKey> _userDataList = [];
    public List<EventUserKey> _eventDataList = [];

    /// <summary>Taken when the keys are first played; the lists must stay as they are from then on.</summary>
    [NotStored] public CountCache? countCache;

    internal List<FloatKey>[] FloatLists =>
        [_posXList, _posYList, _posZList, _rotXList, _rotYList, _rotZList, _scaleXList, _scaleYList, _sizeXList, _sizeYList, _opacityList];

    /// <summary>By whole frames. User data and events keep their order.</summary>
    public void Sort()
    {
        _cellList.Sort(ByWholeFrame);
        foreach (var keys in FloatLists) keys.Sort(ByWholeFrame);
        _colorBlendList.Sort(ByWholeFrame);
        _hideList.Sort(ByWholeFrame);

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

    private static List<T> Copies<T>(List<T> keys) where T : BaseKey => keys.ConvertAll(key => (T)key.Clone());

    private void Take(AttrKeyData source, ATTR mask, bool replace)
    {
        Fill(ATTR.CELL, _cellList, source._cellList);
        Fill(ATTR.POS, _posXList, source._posXList);
        Fill(ATTR.POS, _posYList, source._posYList);
        Fill(ATTR.POS, _posZList, source._posZList);
        Fill(ATTR.ROT, _rotXList, source._rotXList);
        Fill(ATTR.ROT, _rotYList, source._rotYList);
        Fill(ATTR.ROT, _rotZList, source._rotZList);
        Fill(ATTR.SCALE, _scaleXList, source._scaleXList);
        Fill(ATTR.SCALE, _scaleYList, source._scaleYList);
        Fill(ATTR.SIZE, _sizeXList, source._sizeXList);
        Fill(ATTR.SIZE, _sizeYList, source._sizeYList);
        Fill(ATTR.OPACITY, _opacityList, source._opacityList);
        Fill(ATTR.BLEND, _colorBlendList, source._colorBlendList);
        Fill(needed: 0, _hideList, source._hideList);
        Sort();
        countCache = null;

        void Fill<T>(ATTR needed, List<T> keys, List<T> from)
        {
            if (!mask.HasFlag(needed)) return;
            if (replace) keys.Clear();
            keys.AddRange(from);
        }
    }

    /// <summary>The lengths of the lists side by side, so that playing never visits the empty ones.</summary>
    public sealed class CountCache(AttrKeyData keys)
    {
        public readonly int cell = keys._cellList.Count;
        public readonly int posX = keys._posXList.Count;
        public readonly int posY = keys._posYList.Count;
        public readonly int posZ = keys._posZList.Count;
        public readonly int rotX = keys._rotXList.Count;
        public readonly int rotY = keys._rotYList.Count;
        public readonly int rotZ = keys._rotZList.Count;
        public readonly int scaleX = keys._scaleXList.Count;
        public readonly int scaleY = keys._scaleYList.Count;
        public readonly int opacity = keys._opacityList.Count;
        public readonly int hide = keys._hideList.Count;
        public readonly int colorBlend = keys._colorBlendList.Count;
        public readonly int sizeX = keys._sizeXList.Count;
        public readonly int sizeY = keys._sizeYList.Count;
        public readonly int userData = keys._userDataList.Count;
        public readonly int eventData = keys._eventDataList.Count;

        /// <summary>Worked out once, for all copies of the template.</summary>
        internal readonly Pose[]? Poses = Pose.AllOf(keys);
    }
}
