/*
 * Loads the favourite character's picture, clears the marks on the three buttons, and sends the
 * player on. The badge book opens directly. Stories and chats both pass through the choice of a
 * friend, with the goal left in the shared status.
 */
using ZevLib;
using static VeskSceneDefine;
using static ViewS116_1_CollectionHome;

/// <summary>The collection's entrance: the partner shows the ways to the badge book, the stories and the chats.</summary>
public sealed class S116_1_CollectionHome : CollectionScene
{
    private string? partnerPicture;

    // A quest may have opened another story since the list was asked for.
    protected override bool TakesCachedStories => false;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        // Without a favourite the name stays null, and LoadFinish looks the picture up with that
        // same null.
        if (Cache.TryGetFavoriteCharacter() is { } partner) partnerPicture = ViewCharacterManager.GetCharacterLSpriteName(partner);
        Load(partnerPicture, isBundle: true);
    }

    protected override void LoadFinish()
    {
        var view = new ViewS116_1_CollectionHome(uiObjTable[Template]);
        foreach (var button in Buttons) view.SetButtonIcon(button, UIStatusBTSpL001.IconType.NONE);
        view.SetCharaImage(GetResourceSprite(partnerPicture));
        view.SetButtonActive("BT_Help", false);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_BADGE: Push(eSCENE.S116_2_CollectionBadge); return true;
            case BT_ADVENTURE: ChooseFriendFor(eSCENE.S116_3_CollectionEvent); return true;
            case BT_MESSENGER: ChooseFriendFor(eSCENE.S701_1_Messenger); return true;
            default: return false;
        }
    }

    private void ChooseFriendFor(eSCENE goal)
    {
        Push(eSCENE.S116_4_CollectionCharaSelect);
        // S116_4 reads this goal to choose its schools and its next screen, and IsForChats
        // compares it with S701_1_Messenger.
        Status._m_sceneEntry = goal;
    }
}
