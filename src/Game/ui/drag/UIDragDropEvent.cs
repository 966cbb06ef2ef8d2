using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Things that the player pulls out of a list and drops onto named places. A variant says what the things are.</summary>
/// <remarks>A screen hands it every event by <see cref="OnGUIEvent"/>, and calls <see cref="DestroyDragObj"/> when it ends.</remarks>
public abstract partial class UIDragDropEvent(int emptyIndex)
{
    public readonly int EMPTY_INDEX = emptyIndex;

    /// <summary>The copy under the pointer, while there is a drag.</summary>
    public GameObject? dragObj { get; private set; }

    public DropSourceBase? DragData { get; private set; }

    public List<SetLocationBase> SetLocationList { get; set; } = [];

    /// <summary>In the order of the list. A card's button id is its index here.</summary>
    public List<DropSourceBase> SortDataList { get; set; } = [];

    public int _m_SelectIndex { get; set; }

    /// <summary>The place that holds what is being dragged: where it came from, and after a drop where it went.</summary>
    public SetLocationBase? DragLocation => DragData == null ? null : LocationOf(DragData);

    public bool IsDrag_DropObject => DragLocation != null;

    /// <summary>The last step of a variant's constructor.</summary>
    public virtual void Init() { }

    public DropSourceBase GetSelectSource() => SortDataList[_m_SelectIndex];

    public void SetSelectIndex(int index) => _m_SelectIndex = index;

    public SetLocationBase? FindLocation(string name) => SetLocationList.Find(location => location.locationName == name);

    public void SetDragObject(GameObject? obj, int index, DropSourceBase source)
    {
        (dragObj, DragData) = (obj, source);
        (source.sourceIndex, source.locationName) = (index, LocationOf(source)?.locationName ?? "");
        foreach (var graphic in obj?.GetComponentsBelow<Graphic>() ?? []) graphic.TakesHits = false;
    }

    public void DestroyDragObj()
    {
        if (dragObj != null) dragObj.DestroyNow();
        if (heldList != null) heldList.Enabled = true;
        (dragObj, DragData, heldList) = (null, null, null);
    }

    /// <summary>Puts what is being dragged into a place. What lay there goes where that came from: another place, or the list.</summary>
    /// <returns>What lay there.</returns>
    protected DropSourceBase? PutDragData(SetLocationBase target)
    {
        var before = target.setData;
        DragLocation?.SetSource(before);
        target.SetSource(DragData);
        return before;
    }

    /// <summary>A variant whose list makes new sources for the same things compares what they stand for.</summary>
    protected virtual SetLocationBase? LocationOf(DropSourceBase source) => SetLocationList.Find(location => location.setData == source);

    /// <summary>One thing that can be dragged.</summary>
    public class DropSourceBase
    {
        /// <summary>Empty while it is in no place.</summary>
        public string locationName = "";

        public int sourceIndex = -1;

        /// <summary>Its card in the list, once that has been filled.</summary>
        public TagManager? manager;
    }

    /// <summary>One place. The buttons of its widget take presses and drops for it.</summary>
    public class SetLocationBase
    {
        public readonly string locationName;
        public readonly TagManager manager;

        /// <summary>It can neither be dragged from nor dropped on.</summary>
        public bool isLock;

        /// <summary>A button behind the widget, which takes the drops while that is hidden.</summary>
        public string? frameName;

        public SetLocationBase(string name, TagManager manager)
        {
            (locationName, this.manager) = (name, manager);
            manager.GetRootObject()?.GetOrAddComponent<DRAG_STATE>();
        }

        public DropSourceBase? setData { get; private set; }

        /// <param name="source">Null empties the place.</param>
        public void SetSource(DropSourceBase? source)
        {
            if (setData?.locationName == locationName) setData.locationName = "";
            setData = source;
            source?.locationName = locationName;
        }

        public void RemoveSource() => SetSource(null);
    }
}
