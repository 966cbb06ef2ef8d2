namespace Messenger;

// The course of a chat: one entry a step, the answers to a question all at once, and only the branch of the one that was sent.
public sealed partial class Manager
{
    public const string Typing = "相手が入力しています…";

    private const float RowHeight = 150;

    /// <summary>Seconds before the first step.</summary>
    public float dueTime;

    /// <summary>Seconds between the later ones.</summary>
    public float period;

    private float timer;
    private float time;

    /// <summary>Null while the pace stands still.</summary>
    private Action? action;

    /// <summary>The next entry.</summary>
    private int index;

    /// <summary>It neither waits for an answer, nor has it ended.</summary>
    public bool IsRunning => action != null;

    private SpeakerType? NextType => contentData.ElementAtOrDefault(index)?.Speaker.Type;

    public void MessageTimer()
    {
        if ((timer += Time.Delta) < time) return;
        (timer, time) = (timer - time, period);
        NextMessage();
    }

    public void NextMessage()
    {
        do
        {
            // The chosen branch is over where another begins.
            if (NextType == SpeakerType.Branch) index = After(speaker => speaker.Type == SpeakerType.Merge) ?? contentData.Count;
            if (NextType == null)
            {
                End();
                return;
            }

            if (NextType == SpeakerType.Choice) Offer(contentData[index].Data);
            else NextMessage(index);
            index++;
        }
        while (NextType == SpeakerType.Choice);
    }

    /// <summary>Shows an entry's message below the others. A player who has scrolled back keeps their place.</summary>
    public void NextMessage(int entry)
    {
        if (contentData[entry].Message is not { } message) return;
        var shown = content.Children.Where(row => row.ActiveSelf).ToList();
        foreach (var row in shown) row.LocalPosition += Vector3.UnitY * RowHeight;
        message.SetActive();
        content.Size = content.Size with { Y = RowHeight * (shown.Count + 1) };
        if (content.AnchoredPosition.Y < -1) content.AnchoredPosition -= Vector2.UnitY * RowHeight;
    }

    public void SendButtonClick() => Choice(Speaker.DropdownValueToChoiceID(choiceDropdown.Value));

    public void Choice(int number)
    {
        var answer = contentData.FindLastIndex(
            Math.Min(index, contentData.Count - 1), entry => entry.Speaker == new Speaker(SpeakerType.Choice, number));
        if (answer >= 0) NextMessage(answer);
        if (After(speaker => speaker.Type == SpeakerType.Merge || speaker == new Speaker(SpeakerType.Branch, number)) is { } next)
            (index, action) = (next, MessageTimer);
        ChoiceDropdownClear();
        ChoiceDropdownSetCaptionText();
    }

    public void End()
    {
        ChoiceDropdownClear();
        (action, index) = (null, contentData.Count);
        OnCompleted?.Invoke();
        OnCompleted = null;
    }

    public void ChoiceDropdownClear()
    {
        choiceDropdown.SetOptions([]);
        choiceDropdown.Interactable = sendButton.Active = false;
    }

    public void ChoiceDropdownAdd(string text)
    {
        choiceDropdown.SetOptions([.. choiceDropdown.Options, text]);
        choiceDropdown.Interactable = sendButton.Active = true;
    }

    public void ChoiceDropdownSetCaptionText() => choiceDropdown.Caption?.Value = index == 0 && NextType == SpeakerType.None ? "" : Typing;

    private void Offer(MessageData answer)
    {
        ChoiceDropdownAdd(answer.Lines?.ReplaceLineEndings("") ?? "");
        action = null;
    }

    /// <summary>The index behind the first such entry that is still to come.</summary>
    private int? After(Predicate<Speaker> isWanted) =>
        contentData.FindIndex(index, entry => isWanted(entry.Speaker)) is >= 0 and var found ? found + 1 : null;
}
