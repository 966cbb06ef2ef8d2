using ZevLib;

/// <summary>The panel in the lower left corner, through which the screen's hints pass one after the other.</summary>
public sealed class LeftLowerInformation : Immortal<LeftLowerInformation>, IResidentOverlay
{
    public const string Template = "UI/Information/Information";
    public const float OUT_TIME = 0.5f;
    public const float WAIT_TIME = 1;

    private const float StartGap = 5;

    private ResourceItem? _m_resourceItem;
    private GameObject? infoObj;
    private Text? infoText;
    private List<string> infoTextList = [];
    private int viewTextNum;

    /// <summary>Never reset: only the very first hint waits.</summary>
    private float waitTime;

    /// <summary>Canvas units a second.</summary>
    public float MoveSpeed { get; set; } = 50;

    public void LoadSetup() => _m_resourceItem = ResourceManager.Instance.Load(Template, isBundle: false);

    public bool IsLoadComplete() => _m_resourceItem is { IsComplete: true };

    public void Setup()
    {
        if (_m_resourceItem?.GetResource<GameObject>() is not { } template) return;
        infoObj = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI_INFO, template, copy: true);
        infoObj.AnchoredPosition = infoObj.Size;
        infoText = infoObj.GetComponentBelow<Text>();
        infoObj.SetActive(false);
    }

    /// <summary>Lets go of the list without emptying it, since it is the screen's own.</summary>
    public void ClaerList() => infoTextList = [];

    /// <summary>An empty list changes nothing.</summary>
    public void SetText(List<string>? texts)
    {
        if (texts is [_, ..]) infoTextList = texts;
    }

    /// <summary>Begins with the first hint; without any the panel is hidden.</summary>
    public void StartText()
    {
        StopAllTasks();
        viewTextNum = 0;
        if (infoTextList is [var first, ..]) SetText(first);
        infoObj?.SetActive(infoTextList.Count > 0);
    }

    /// <summary>Puts a text just beyond the right edge. The label hangs by its right end.</summary>
    public void SetText(string? text)
    {
        if (string.IsNullOrEmpty(text) || infoText == null) return;
        var label = infoText.GameObject;
        infoText.Value = text;
        label.Size = label.Size with { X = infoText.PreferredWidth };
        label.AnchoredPosition = new Vector2(label.Parent!.Size.X + label.Size.X + StartGap, 0);
        SetAlpha(1);
    }

    public void SetAlpha(float alpha) => infoText?.Alpha = alpha;

    public void OutAnim() => StartTask(FadeOut());

    protected override void Update()
    {
        if (infoText is not { IsActive: true, GameObject: var label } || infoTextList.Count == 0) return;
        if (label.AnchoredPosition.X < 0) ShowNext();
        else if (waitTime < WAIT_TIME) waitTime += Time.Delta;
        else label.AnchoredPosition -= new Vector2(MoveSpeed * Time.Delta, 0);
    }

    private void ShowNext()
    {
        viewTextNum = (viewTextNum + 1) % infoTextList.Count;
        SetText(infoTextList[viewTextNum]);
    }

    private IEnumerator FadeOut()
    {
        for (var time = 0f; time < OUT_TIME; time += Time.Delta)
        {
            SetAlpha(1 - time / OUT_TIME);
            yield return null;
        }

        SetAlpha(0);
    }
}
