using ZevLib;

// A screen's help pages.
public abstract partial class VeskSceneBase
{
    private (string Name, string? Button, bool OpensAtStart)? help;

    private MiniTutorialData? HelpData => GetResourceComponent<MiniTutorialData>(help?.Name);

    /// <summary>In <see cref="LoadEntry"/>: the pages open by themselves at the first visit, and at every press of the button.</summary>
    /// <param name="set">As in <c>content/help/pages.tsv</c>, such as "104_1".</param>
    /// <param name="opensAtStart">False for a screen that calls <see cref="OpenHelpOnFirstVisit"/> at a moment of its own.</param>
    protected void LoadHelp(string set, string? button = null, bool opensAtStart = true)
    {
        help = (MiniTutorialData.NameOf(set), button, opensAtStart);
        Load(help.Value.Name, isBundle: true);
    }

    protected void OpenHelp() => MiniTutorialView.Instance.Open(HelpData);

    protected void OpenHelpOnFirstVisit()
    {
        if (help is { Name: var name }) MiniTutorialView.Instance.OpenOnFirstVisit(name, HelpData);
    }

    private protected sealed override bool Hear(EventInfo info)
    {
        if (OnGUIEvent(info)) return true;
        if (info.type != EventTrigger.Type.PointerClick || help?.Button is not { } button || info.buttonName != button) return false;
        OpenHelp();
        return true;
    }
}
