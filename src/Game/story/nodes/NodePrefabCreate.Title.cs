using ZevLib.SpriteStudioEngine.Utility;

namespace CutSceneMaker;

public sealed partial class NodePrefabCreate
{
    /// <summary>Time enough for any way of going out.</summary>
    private const float CardLingers = 5;

    /// <summary>The title card, until it goes out.</summary>
    private TagManager? manager;

    private IEnumerator PlayTitle()
    {
        fixedTime = destroyTime;
        ShowTitle();
        var staysUntil = Player.type == PlayType.Auto ? Time.SinceStart + fixedTime : 0;
        Player.state = PlayState.WaitForInput;
        while (manager != null && Player.state != PlayState.SkipThisNode && Stays()) yield return null;
        CloseTitle();

        bool Stays() => Player.type != PlayType.Skip && (staysUntil > 0 ? Time.SinceStart < staysUntil : Player.type == PlayType.Manual);
    }

    private void ShowTitle()
    {
        if (Player.TitlePrefab is not { } template) return;
        var card = Player.TitleObject = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, template, copy: true);
        card.SiblingIndex = Player.Fade.obj.SiblingIndex + 1;       // below the options and the log

        var root = FindNodeRoot()!;
        manager = new TagManager(card, force: true);
        manager.SetActive("Scenario", "SelectMark", !Player.isScenarioFirst);
        manager.SetText("Text", "TitleText", root.titleText);
        manager.SetText("Text", "TitleNum", root.ChapterLabel);
        manager.PlayAnim("in", next: "default");
    }

    private void CloseTitle()
    {
        manager?.PlayAnim("out", loop: false);
        manager?.GetRootObject()?.Destroy(Player.playRoot is { isJump: true } ? 0 : CardLingers);
        manager = null;
    }
}
