/// <summary>A screen of the shop, beside whose goods the player's partner stands.</summary>
public abstract class ShopScreen : VeskSceneBase
{
    private string? _m_charaName;

    protected Sprite? PartnerPicture => GetResourceSprite(_m_charaName);

    /// <summary>In <see cref="VeskSceneBase.LoadEntry"/>. Without a player or a partner, the place stays empty.</summary>
    protected void LoadPartner(Packdata.Player? player, List<Packdata.Character>? characters)
    {
        if (player == null || ViewCharacterManager.GetPartnerPack(characters ?? [], player.db_player) is not { } partner) return;
        _m_charaName = ViewCharacterManager.GetCharacterLSpriteName(partner);
        Load(_m_charaName, isBundle: true);
    }

    protected override void InitFinish() => ViewCharacterManager.Instance.SetCharaPosOne(0.7f, vertical: true);
}
