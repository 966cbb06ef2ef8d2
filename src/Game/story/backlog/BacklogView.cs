using MaboLib;

namespace CutSceneMaker;

/// <summary>What a <see cref="BacklogView"/> shows.</summary>
public sealed record BacklogContent(string speaker, string content, NodePuppetVoice? node, int voiceID = 0)
{
    public static BacklogContent Create(string speaker, string content, NodePuppetVoice? node) => new(speaker, content, node);
}

/// <summary>One entry of the log, for a list that is made of plain controls.</summary>
public sealed class BacklogView : UIView<BacklogContent>
{
    public Text? title;
    public Text? content;
    public Button? button;

    public override void Setup(BacklogContent value)
    {
        base.Setup(value);
        Repaint();
        button?.GameObject.SetActive(value.node != null);
    }

    public override void Repaint()
    {
        title?.Value = data.speaker;
        content?.Value = data.content;
    }

    public void clickAct() => SoundManager.Instance.playVoice(data.node?.clip, data.node?.volume ?? 0);

    protected override void OnCreated() => button?.Clicked += clickAct;
}
