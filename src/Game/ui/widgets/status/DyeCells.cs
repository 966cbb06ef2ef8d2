using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Shows one dye or pattern, with a mark for its kind on the left or on the right.</summary>
public abstract class UISensyokuzai : TagManager
{
    public enum TOPIC { NONE, SELECT, PT, QUESTION }

    public static TOPIC GetTopicType(string? type) => type switch
    {
        MasterData.Material.TYPE_FIX => TOPIC.SELECT,
        MasterData.Material.TYPE_PATTERN => TOPIC.PT,
        MasterData.Material.TYPE_RANDOM => TOPIC.QUESTION,
        _ => TOPIC.NONE,
    };

    /// <summary>As a card or a slot shows it, with the icon that the screen has loaded. Null is an empty slot.</summary>
    public abstract void Show(MasterData.Material? dye);

    protected void SetTopics(TOPIC left, TOPIC right)
    {
        SetTopic("R", right);
        SetTopic("L", left);
    }

    private void SetTopic(string side, TOPIC topic)
    {
        SetActive("Icon", $"Icon_Select_{side}", topic == TOPIC.SELECT);
        SetActive("Icon", $"Icon_PT_{side}", topic == TOPIC.PT);
        SetActive("Icon", $"Icon_Question_{side}", topic == TOPIC.QUESTION);
    }
}

/// <summary>A dye in the editor and in its question. Its template parts are dye_card and dye_slot.</summary>
public class UISensyokuzai001 : UISensyokuzai
{
    public const string BUTTON_ON = "BT_SENSYOKU_ICON";

    public override string ParamTagName => "SENSYOKUZAI001";

    public void SetEnable(bool on)
    {
        SetActive("IMAGE", "ICON", on);
        SetActive("Text", "Name", on);
        SetActive("Icon", "TopicR", on);
        SetActive("Icon", "TopicL", on);
        SetActive("Text", "NONE", !on);
    }

    public void SetParamOff() => SetEnable(false);

    public void SetParamOn(string text, Sprite? image, TOPIC left, TOPIC right)
    {
        SetEnable(true);
        SetActive("IMAGE", "ICON", image != null);
        SetImage("IMAGE", "ICON", image);
        SetText("Text", "Name", text);
        SetTopics(left, right);
    }

    public override void Show(MasterData.Material? dye) =>
        SetParamOn(dye?.name ?? "", dye == null ? null : GetResourceSprite(dye.asset_id_icon), GetTopicType(dye?.type), TOPIC.NONE);
}

/// <summary>The slot for one part of a costume.</summary>
public sealed class UISensyokuzai002 : UISensyokuzai001
{
    public override string ParamTagName => "SENSYOKUZAI002";

    public void SetParam(string? text) => SetText("Text", "PartsName", text);

    public override void Show(MasterData.Material? dye)
    {
        base.Show(dye);
        SetActive("Text", "SlotAdvice", dye == null);
    }
}

/// <summary>A dye in the shop, the list and the trade-in. Its template part is dye_cell.</summary>
public sealed class UISensyokuzai004 : UISensyokuzai
{
    public const string BUTTON_ON = "BT_Item_On";

    private const string Icon = "Icon_Item";

    public enum ICOM { NONE, NEW, SALE }

    public override string ParamTagName => "SENSYOKUZAI004";

    public void SetEnable(bool on)
    {
        SetActive("Icon", "Icon_Item_ON", on);
        SetActive("Icon", "Icon_Item_OFF", !on);
    }

    public void SetParamOff(string text)
    {
        Reveal(image: null);
        SetEnable(false);
        SetText("Text", "Off_Txt", text);
    }

    public void SetParamOn(string text, Sprite? image, ICOM icon, TOPIC left, TOPIC right, bool soldout)
    {
        Reveal(image);
        SetEnable(true);
        SetText("Text", "On_Txt", text);
        SetActive("Icon", "Icon_New", icon == ICOM.NEW);
        SetActive("Icon", "Icon_Sale", icon == ICOM.SALE);
        SetTopics(left, right);
        SetActive("Icon", "IconSoldout", soldout);
    }

    /// <summary>The cell is hidden until its icon has come or failed. Whatever it is told meanwhile wins.</summary>
    public void SetParamOnNoSync(string text, string iconAssetID, ICOM icon, TOPIC left, TOPIC right, bool soldout)
    {
        SetParamOn(text, image: null, icon, left, right, soldout);
        SetActive(false);
        LoadImage("Icon", Icon, iconAssetID, onShown: _ => SetActive(true), onFailed: () => SetActive(true));
    }

    /// <summary>Until it is filled again. An icon that is still on its way does not bring it back.</summary>
    public void Hide()
    {
        SetImage("Icon", Icon, null);
        SetActive(false);
    }

    public override void Show(MasterData.Material? dye)
    {
        if (dye == null) SetParamOff("");
        else SetParamOn(dye.name, GetResourceSprite(dye.asset_id_icon), ICOM.NONE, TOPIC.NONE, GetTopicType(dye.type), soldout: false);
    }

    private void Reveal(Sprite? image)
    {
        SetImage("Icon", Icon, image);
        SetActive(true);
    }
}
