/// <summary>A screen that works on what the cache knows of the player's clothes. When midnight has emptied that, it leads home.</summary>
public abstract class WardrobeScene : VeskSceneBase
{
    /// <summary>From <see cref="VeskSceneBase.LoadEntry"/> on.</summary>
    protected WardrobeData wardrobe { get; set; } = null!;

    protected override void RequestNetworkAPI()
    {
        if (CachedOrHome(WardrobeData.Of(Cache)) is not { } cached) return;
        (wardrobe, APIRequestComplete) = (cached, true);
    }
}
