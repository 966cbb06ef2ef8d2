using Vesk;

namespace GameEvent;

/// <summary>What an event's board shows: orders that ask for items and give others, under tabs.</summary>
public static class Pack
{
    /// <summary>Something to deliver or to get. Its picture is built in.</summary>
    public sealed class Item
    {
        public int id;
        public string name = "";
        public string iconName = "";
        public string iconPath = "";
    }

    /// <summary>So many of one item.</summary>
    public class ItemCount
    {
        public int itemID;
        public int count;
    }

    /// <summary>What an order asks for.</summary>
    public sealed class DeliveryItem : ItemCount;

    /// <summary>What an order gives.</summary>
    public sealed class RewardItem : ItemCount;

    /// <summary>One row of the board.</summary>
    public sealed class Order
    {
        public int id;
        public string name = "";
        public int count;
        public DeliveryItem deliveryItem = new();
        public RewardItem rewardItem = new();
        public string[] conditions = [];
    }

    /// <summary>The orders that are listed together.</summary>
    public sealed class Tab
    {
        public string name = "";
        public int[] orderIDs = [];
    }

    /// <summary>All that there is. Ids are unique within each array.</summary>
    public sealed class Info
    {
        public Item[] deliveryItems = [];
        public Item[] rewardItems = [];
        public Order[] orders = [];
    }

    /// <summary>What the player holds, and the tabs that they see.</summary>
    public sealed class View
    {
        public DeliveryItem[] deliveryItems = [];
        public Tab[] tabs = [];
    }

    /// <summary>Finds items and orders by their ids, and holds the items' pictures.</summary>
    public sealed class Manager(Info info)
    {
        private const float TimeoutSeconds = 60;

        private readonly Dictionary<int, Item> deliveryItems = info.deliveryItems.ToDictionary(item => item.id);
        private readonly Dictionary<int, Item> rewardItems = info.rewardItems.ToDictionary(item => item.id);
        private readonly Dictionary<int, Order> orders = info.orders.ToDictionary(order => order.id);
        private readonly AssetBundleLoader<Sprite> spriteLoader = new(isLocal: true);

        public Item? GetDeliveryItem(int id) => deliveryItems.GetValueOrDefault(id);

        public Item? GetRewardItem(int id) => rewardItems.GetValueOrDefault(id);

        public Order? GetOrder(int id) => orders.GetValueOrDefault(id);

        public Sprite? GetItemSprite(string? iconName) => iconName == null ? null : spriteLoader.Get(iconName);

        public Sprite? GetDeliveryItemSprite(int id) => GetItemSprite(GetDeliveryItem(id)?.iconName);

        public Sprite? GetRewardItemSprite(int id) => GetItemSprite(GetRewardItem(id)?.iconName);

        /// <param name="screen">Tells the player if the pictures take too long.</param>
        public IEnumerator LoadIcons(VeskSceneBase screen)
        {
            foreach (var items in (Item[][])[info.deliveryItems, info.rewardItems])
            {
                var loads = items.Select(item => spriteLoader.ObservableLoad(item.iconName, item.iconPath + item.iconName));
                var group = Pending.All([.. loads]);
                yield return group.Within(TimeoutSeconds, screen);
                if (group.Error != null) Log.Error(group.Error.Message);
                if (group.Error is TimeoutException) screen.OnConnectionErrror();
            }
        }
    }
}
