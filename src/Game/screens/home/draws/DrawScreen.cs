using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

/// <summary>What the screens of the paid draw and of the friend draw share: pictures, line-up, and the way to the presentation.</summary>
public abstract class DrawScreen : VeskSceneBase
{
    protected const int Multi = 9;

    private static readonly string Shopkeeper = Portrait.Large(GachaVoice.VOICE_CHARA);

    protected ModelS350_2_GachaInfo model = null!;
    protected ViweS350_2_GachaInfo view = null!;

    protected abstract string? DrawCode { get; }

    protected override IEnumerator PrepareAlone(string name)
    {
        yield return Fetch(Calls.API_GachaList);
        StatusManager.Instance.SceneData.Gacha._m_gachaID = "jewel_gacha";
    }

    protected override void RequestNetworkAPI()
    {
        if (CachedOrHome(ModelS350_2_GachaInfo.CreateFromLocalCache(DrawCode)) is { } found) (model, APIRequestComplete) = (found, true);
    }

    protected override void LoadEntry()
    {
        LoadUI(ViweS350_2_GachaInfo.Template, main: true);
        Load(model.gachaPack.banner_url, isBundle: true);
        Load(Shopkeeper, isBundle: true);
    }

    protected override void EventUpdate() => view.ButtonAnimChange_OnGUIEvent();

    /// <summary>A missing picture is told of, and leads back to the list.</summary>
    protected void MakeView(ViweS350_2_GachaInfo.eTYPE type, Sprite? ticket)
    {
        view = new ViweS350_2_GachaInfo(uiObjTable[ViweS350_2_GachaInfo.Template], type, ticket);
        var (banner, shopkeeper) = (GetResourceSprite(model.gachaPack.banner_url), GetResourceSprite(Shopkeeper));
        view.SetBanner(banner);
        view.SetBannerActive(banner != null);
        view.SetCharacter(shopkeeper);
        view.SetCharacterActive(shopkeeper != null);
        if (banner != null && shopkeeper != null) return;
        OnAssetBundleDownloadError(() =>
        {
            Pop();
            return true;
        });
    }

    protected void ShowLineUp(List<Packdata.Badge> badges) => view.SetList(badges.ConvertAll(ViweS350_2_GachaInfo.TListInfo.AtHighestLevel));

    protected void CbGachaSuccess(ResponseGacha response)
    {
        UnseenDraw.Keep(response);
        // A new friend brings clothes and poses, of which only home's call tells.
        if (response.receive_event.new_character is []) Present();
        else Refresh(Present);

        // The reply goes along, since midnight may take it out of the cache.
        void Present() => Push(eSCENE.S350_3_GachaDirect, root => ((S350_3_GachaDirect)root).Result = response);
    }
}
