namespace GameEvent;

/// <summary>How many the player holds of an item that orders ask for.</summary>
public sealed class ItemCount : Component
{
    public Image icon = null!;
    public ImageText number = null!;

    public void Init(Pack.DeliveryItem item)
    {
        Order.ShowIcon(icon, EventTest.Instance?.DataManager?.GetDeliveryItemSprite(item.itemID));
        number.Text = FormattableString.Invariant($"{item.count,11:N0}");
    }
}

/// <summary>Those counts side by side.</summary>
public sealed class ItemCountList : Component
{
    public ItemCount[] items = [];

    public void Init(Pack.DeliveryItem[] held)
    {
        foreach (var (slot, item) in items.Zip(held)) slot.Init(item);
    }
}
