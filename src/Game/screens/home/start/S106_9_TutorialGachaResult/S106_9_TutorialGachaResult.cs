/// <summary>Shows badges of the first draw in the dialog of all draws, and goes on with the first run when that is closed.</summary>
public abstract class TutorialResultScene : VeskSceneBase
{
    protected static SceneStatusTutorial Status => StatusManager.Instance.SceneData.Tutorial;

    protected abstract List<MasterData.Badge> Badges { get; }

    public bool CbEventClose()
    {
        if (!ContinueFirstRun()) Next(VeskSceneDefine.eSCENE.S100_Home);
        return true;
    }

    protected override IEnumerator PrepareAlone(string name)
    {
        yield return Fetch(Calls.API_MemberList, members =>
        {
            var owned = members.badges.ConvertAll(badge => badge.master_badge);
            (Status._m_characterBadge, Status._m_schoolBadgeList) = (owned.FirstOrDefault(), [.. owned.Skip(1).Take(3)]);
        });
    }

    protected override void LoadEntry()
    {
        foreach (var badge in Badges) Load(badge.asset_id, isBundle: true);
        SideMenuManager.Instance.Active = false;
    }

    protected override void InitFinish() => DialogManager.Instance.OpenDialog350_3(
        Badges.ConvertAll(badge =>
            new UIStatusAllParamBadge.TInfo { _m_image = GetResourceSprite(badge.asset_id), _m_rarity = (int)badge.rarity }),
        CbEventClose);
}

/// <summary>The first friend's badge.</summary>
public sealed class S106_9_TutorialGachaResult : TutorialResultScene
{
    protected override List<MasterData.Badge> Badges => Status._m_characterBadge is { } badge ? [badge] : [];
}

/// <summary>The badges of the three who come along.</summary>
public sealed class S106_9_TutorialGachaResult2 : TutorialResultScene
{
    protected override List<MasterData.Badge> Badges => Status._m_schoolBadgeList;
}
