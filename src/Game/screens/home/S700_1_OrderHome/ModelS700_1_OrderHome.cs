using VeskNetwork.Api.Instance;

/// <summary>The orders, by how often they come back.</summary>
public sealed class ModelS700_1_OrderHome(List<Packdata.Order> orders)
{
    public static ModelS700_1_OrderHome CreateFromResponse(ResponseOrderList reply) => new(reply.orders);

    public static ModelS700_1_OrderHome CreateFromResponse(ResponseOrderReceive reply) => new(reply.orders);

    public List<Packdata.Order> GetStandingList() => OfType(4);

    public List<Packdata.Order> GetDailyList() => OfType(1);

    public List<Packdata.Order> GetWeeklyList() => OfType(2);

    public List<Packdata.Order> GetLimitList() => OfType(3);

    private List<Packdata.Order> OfType(int type) => orders.FindAll(order => order.master_order.type == type);
}
