using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static ModelMaterial;

/// <summary>
/// A row of dyes, one card for each unit, and the slots that they go to. It draws both. A unit in a slot is selected, and its card
/// takes no press.
/// </summary>
public sealed class MaterialDragDropEvent : UIDragDropEvent
{
    private readonly Func<GameObject, UISensyokuzai> bindCell;

    /// <param name="bindCell">Makes the widget of a card, or of the copy that follows the pointer.</param>
    public MaterialDragDropEvent(string cardButton, Func<GameObject, UISensyokuzai> bindCell) : base(emptyIndex: -1)
    {
        (CardButton, this.bindCell) = (cardButton, bindCell);
        (OnDrop, OnTakeOut) = (Place, Empty);
    }

    /// <summary>What the slots hold has changed.</summary>
    public Action? OnChange { get; set; }

    public List<MaterialLocation> materialLocations => [.. SetLocationList.Cast<MaterialLocation>()];

    protected override string CardButton { get; }

    /// <summary>Adds an empty slot.</summary>
    /// <param name="number">What the screen knows it by.</param>
    public void AddMaterialLocation(int number, UISensyokuzai cell)
    {
        SetLocationList.Add(new MaterialLocation(number, cell));
        cell.Show(null);
    }

    /// <summary>Makes the cards anew, in this order. The slots keep what they hold.</summary>
    public void SetSortList(SpriteStudioEngineCustomScrollRect? list, List<ModelMaterialData> units)
    {
        Highlight(null);
        SortDataList = [.. units.Select((unit, index) => new MaterialSource(unit) { sourceIndex = index })];
        list?.CreateList(units.Count, (happened, index, row) =>
        {
            if (happened != SpriteStudioEngineCustomScrollRect.ItemEvent.Create) return;
            var card = bindCell(row);
            card.Show(units[index].pack.master_material);
            card.SetButtonID(CardButton, index);
            card.SetButtonEnable(CardButton, !units[index].select);
            SortDataList[index].manager = card;
        });
    }

    public void RemoveAllLocation() => Change(() => SetLocationList.ForEach(slot => slot.RemoveSource()));

    protected override void FillCopy(GameObject copy, DropSourceBase source) =>
        bindCell(copy).Show(((MaterialSource)source).model.pack.master_material);

    /// <summary>Of a slot that also names a part, only the dye comes along.</summary>
    protected override TagManager? WidgetToCopy(DropSourceBase source) =>
        LocationOf(source)?.manager is UISensyokuzai002 slot ? slot.CreateParamTag<UISensyokuzai001>() : base.WidgetToCopy(source);

    private void Place(SetLocationBase? target) => Change(() => PutDragData(target!));

    private void Empty(SetLocationBase slot) => Change(slot.RemoveSource);

    private void Change(Action move)
    {
        foreach (var slot in materialLocations) slot.Model?.select = false;
        move();
        foreach (var slot in materialLocations)
        {
            slot.Model?.select = true;
            ((UISensyokuzai)slot.manager).Show(slot.Dye);
        }

        Highlight(null);
        foreach (var card in SortDataList.Cast<MaterialSource>()) card.manager?.SetButtonEnable(CardButton, !card.model.select);
        OnChange?.Invoke();
    }

    /// <summary>One unit of a dye.</summary>
    public sealed class MaterialSource(ModelMaterialData model) : DropSourceBase
    {
        public readonly ModelMaterialData model = model;
    }

    /// <summary>A slot for one unit.</summary>
    public sealed class MaterialLocation(int number, UISensyokuzai cell) : SetLocationBase($"{number}", cell)
    {
        public int Number => number;

        public ModelMaterialData? Model => (setData as MaterialSource)?.model;

        /// <summary>Null while it is empty.</summary>
        public MasterData.Material? Dye => Model?.pack.master_material;
    }
}
