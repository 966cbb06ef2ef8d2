/// <summary>The login card alone, on the fifth of six made-up days. Nothing leads here: players see the card at home.</summary>
public sealed class S105_1_LoginBonus : VeskSceneBase
{
    /// <summary>
    /// Four paths, from item_0001 to item_0004.
    /// </summary>
    private static readonly string[] Items = [.. Enumerable.Range(1, 4).Select(number => $"Icon/Item/item_{number:0000}")];

    private ViewS105_1_LoginBonus view = null!;

    protected override void LoadEntry()
    {
        LoadUI(ViewS105_1_LoginBonus.Template, main: true);
        SideMenuManager.Instance.Active = false;
        // Loaded here because LoadFinish fetches the sprites by the same paths.
        foreach (var item in Items) Load(item, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new ViewS105_1_LoginBonus(uiObjTable[ViewS105_1_LoginBonus.Template]);
        // Cells 0 to 3 count as received, which leaves index 4, the fifth day, for the stamp.
        view.Setup(completeNum: 4, max: 6);
        // Covers all ten cells, though only six are shown. The four pictures repeat: index 5 gets
        // Items[1].
        for (var day = 0; day < ViewS105_1_LoginBonus.MAX_BONUS; day++)
            view.SetItemImage(day, GetResourceSprite(Items[day % Items.Length]));
    }

    protected override void InitFinish()
    {
        ViewCharacterManager.Instance.SetCharaPosOne(0.7f, vertical: true);
        StartTask(Stamp());
    }

    private IEnumerator Stamp()
    {
        yield return Wait.Seconds(1);
        view.PlayAnimeGetItem();
    }
}
