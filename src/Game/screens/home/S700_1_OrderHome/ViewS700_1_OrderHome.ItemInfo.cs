/// <summary>The list of orders.</summary>
public sealed partial class ViewS700_1_OrderHome
{
    /// <summary>One order, as its row shows it.</summary>
    public sealed class ItemInfo : UIStatusAllParamList002.ListInfo
    {
        public string itemName = "";

        /// <summary>Of the order's master row.</summary>
        public int id;

        public bool isAchive => orderComp >= orderCompMax;

        public bool isComplete => isAchive && received;
    }
}
