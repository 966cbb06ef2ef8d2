using System.Globalization;

namespace Engine;

/// <summary>A text with a caret and a selection. It moves and deletes by whole characters.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    public bool KeepsLineFeeds { get; set; }

    public int Caret { get; private set; }

    /// <summary>The other end of the selection; at the caret while nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    /// <summary>Every index at which the caret may stand.</summary>
    public int[] Stops => [.. StringInfo.ParseCombiningCharacters(Text), Text.Length];

    private int Before => Stops.LastOrDefault(stop => stop < Caret, 0);

    private int After => Stops.FirstOrDefault(stop => stop > Caret, Text.Length);

    public void Select(int anchor, int caret) => (Anchor, Caret) = (anchor, caret);

    /// <summary>Replaces the selection by as many whole characters as there is room for. Control characters are left out.</summary>
    /// <param name="limit">The longest text in UTF-16 units; 0 for any.</param>
    public void Insert(string typed, int limit)
    {
        typed = string.Concat(typed.Where(character => !char.IsControl(character) || (KeepsLineFeeds && character == '\n')));
        var room = limit > 0 ? limit - Text.Length + End - Start : int.MaxValue;
        if (typed.Length > room) typed = typed[..StringInfo.ParseCombiningCharacters(typed).LastOrDefault(stop => stop <= room)];
        Text = Text[..Start] + typed + Text[End..];
        MoveTo(Start + typed.Length);
    }

    public void Apply(Keystroke stroke, int limit, IDevice device)
    {
        var hasSelection = Caret != Anchor;
        switch (stroke.Key)
        {
            case Key.None: Insert(stroke.Text, limit); break;
            case Key.Enter when KeepsLineFeeds: Insert("\n", limit); break;
            case Key.Paste: Insert(device.Clipboard, limit); break;
            case Key.Left: MoveTo(hasSelection ? Start : Before); break;
            case Key.Right: MoveTo(hasSelection ? End : After); break;
            case Key.Home or Key.Up: MoveTo(0); break;
            case Key.End or Key.Down: MoveTo(Text.Length); break;
            case Key.SelectAll: Select(0, Text.Length); break;
            case Key.Backspace or Key.Delete:
                if (!hasSelection) Anchor = stroke.Key == Key.Backspace ? Before : After;
                Insert("", limit);
                break;
            case Key.Copy or Key.Cut when hasSelection:
                device.Clipboard = Text[Start..End];
                if (stroke.Key == Key.Cut) Insert("", limit);
                break;
        }
    }

    private void MoveTo(int index) => Select(index, index);
}
