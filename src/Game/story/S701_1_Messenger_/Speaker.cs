namespace Messenger;

public enum SpeakerType { None, Player, Choice, Branch, Merge, Character }

/// <summary>Who writes an entry of a chat, or what the entry does to the chat's course.</summary>
/// <param name="ID">A character's id, or the number of an answer or of its branch; otherwise -1.</param>
public readonly record struct Speaker(SpeakerType Type, int ID = -1)
{
    private const int Pause = -10;
    private const int MergeCode = -20;

    public static int DropdownValueToChoiceID(int value) => value + 1;

    /// <summary>Null for a code that means nothing.</summary>
    public static Speaker? FromCode(int code) => code switch
    {
        > 0 => new(SpeakerType.Character, code),
        -1 => new(SpeakerType.Player),
        Pause => new(SpeakerType.None),
        < Pause and > MergeCode => new(SpeakerType.Choice, Pause - code),
        MergeCode => new(SpeakerType.Merge),
        < MergeCode and > -30 => new(SpeakerType.Branch, MergeCode - code),
        _ => null,
    };

    public override string ToString() => $"ID: {ID}, Type: {Type}";
}
