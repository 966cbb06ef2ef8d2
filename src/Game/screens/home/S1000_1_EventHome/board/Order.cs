namespace GameEvent;

/// <summary>One row of the board: an order, what it asks for and what it gives.</summary>
public sealed class Order : Component
{
    public OrderData orderData = new();
    public DeliveryData deliveryData = new();
    public RewardData rewardData = new();

    private static Pack.Manager? Data => EventTest.Instance?.DataManager;

    public void Init(int id)
    {
        if (Data?.GetOrder(id) is { } order) Init(order);
    }

    public void Init(Pack.Order order)
    {
        var (asked, given) = (order.deliveryItem, order.rewardItem);
        orderData.Set(order.name, order.count);
        deliveryData.Set(Data?.GetDeliveryItem(asked.itemID)?.name, asked.count, Data?.GetDeliveryItemSprite(asked.itemID));
        rewardData.Set(Data?.GetRewardItem(given.itemID)?.name, given.count, Data?.GetRewardItemSprite(given.itemID));
    }

    /// <summary>An image without a picture would be a white square.</summary>
    internal static void ShowIcon(Image icon, Sprite? picture) => (icon.Sprite, icon.Enabled) = (picture, picture != null);

    /// <summary>The order itself.</summary>
    public sealed class OrderData
    {
        public Text name = null!;
        public ImageText count = null!;

        public void Set(string text, int number) => (name.Value, count.Text) = (text, $"{number}");
    }

    /// <summary>What it asks for.</summary>
    public class DeliveryData
    {
        public Text name = null!;
        public Text count = null!;
        public Image icon = null!;

        public void Set(string? text, int number, Sprite? picture)
        {
            (name.Value, count.Value) = (text, $"{number}");
            ShowIcon(icon, picture);
        }
    }

    /// <summary>What it gives, on a plate.</summary>
    public sealed class RewardData : DeliveryData
    {
        public Image iconBG = null!;

        public void Set(string? text, int number, Sprite? picture, Sprite? plate)
        {
            Set(text, number, picture);
            ShowIcon(iconBG, plate);
        }
    }
}

/// <summary>The rows of the board. Each call adds to those that are there.</summary>
public sealed class OrderList : Component
{
    /// <summary>The row that is copied.</summary>
    public GameObject order = null!;

    public ScrollView scrollView = null!;

    public void Init(Pack.Order[] orders) => Array.ForEach(orders, each => AddRow()?.Init(each));

    public void Init(int[] ids) => Array.ForEach(ids, id => AddRow()?.Init(id));

    private Order? AddRow()
    {
        if (scrollView.Content is not { } content) return null;
        var above = content.Children.Count * order.Size.Y;
        var row = order.Copy(content);
        row.AnchoredPosition = new Vector2(0, -above);
        row.SetLayerOfTree(content.Layer);
        content.Size = content.Size with { Y = above + order.Size.Y };
        return row.GetComponent<Order>();
    }
}
