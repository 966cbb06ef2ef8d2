namespace VeskNetwork.Api.Instance.Debug;

/// <summary>Asks a server with development paths to put an item into the present box.</summary>
public sealed class DebugRequestPresent : RequestBase
{
    public int category;
    public int item_id;
    public int amount;
    public string msg = "";
}
