/*
 * Gives its subclasses their templates, the partner's figure and a filter that lets only pointer
 * clicks through to OnClick. LoadEntry must run first, because tagManager is built on first use
 * from the loaded first template. The static helpers place the figure and clear stamps in whatever
 * layout they are given.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A screen of "my room", where only the developers' menu leads: sample content, with the partner behind it.</summary>
public abstract class MyRoomScene(params string[] templates) : WardrobeScene
{
    /// <summary>Over the first template.</summary>
    protected TagManager tagManager => field ??= new(uiObjTable[templates[0]]);

    protected override void LoadEntry()
    {
        foreach (var template in templates) LoadUI(template, main: true);
        LoadCharacter(ModelCostume.CreateModel(wardrobe.Partner, wardrobe.Costumes).GetSetupInfo());
    }

    protected override void InitFinish() => PlacePartner(x: 0);

    /// <summary>
    /// Other events return false without reaching OnClick, so subclasses need not check the type.
    /// </summary>
    protected override bool OnGUIEvent(EventInfo info) => info.type == EventTrigger.Type.PointerClick && OnClick(info);

    protected abstract bool OnClick(EventInfo info);

    protected static void PlacePartner(float x, float? fieldOfView = null)
    {
        // Without a field of view the 3D camera keeps the one it has.
        if (fieldOfView is { } degrees) LayerManager.Instance.SetCameraPers(VeskDefine.CAMERA_TYPE.WORLD3D, degrees);
        ViewCharacterManager.Instance.SetCharaPosOne(x, vertical: true);
        ViewCharacterManager.Instance.RaiseMain();
    }

    protected static void HideStamps(TagManager layout)
    {
        // The templates number their places from 1: StampIcon1 to StampIcon4, each with its
        // StampMask.
        for (var slot = 1; slot <= 4; slot++)
        {
            layout.SetActive("Icon", $"StampIcon{slot}", false);
            layout.SetActive("Icon", $"StampMask{slot}", false);
        }
    }

    protected void HideMarks(params string[] buttons)
    {
        foreach (var button in buttons) tagManager.CreateParamBt<UIStatusBTSpL001>(button).SetParam(UIStatusBTSpL001.IconType.NONE);
    }
}
