namespace ZevLib;

/// <summary>One pointer event, as listeners get it. Positions are canvas units from the centre of the screen.</summary>
public record struct EventInfo
{
    /// <summary>The button name of a press as such, wherever it lands.</summary>
    public const string Screen = "Screen";

    public EventTrigger.Type type;

    /// <summary>The name of the standard control that the event's object is part of, if any.</summary>
    public string? name;

    /// <summary>Of the object's path.</summary>
    public int hash;

    public Vector2 pos;
    public GameObject? gameObj;
    public string? buttonName;
    public int buttonID;

    /// <summary>Where the press began, minus where the pointer is.</summary>
    public Vector2 dragPos;

    /// <summary>Only on the screen's own up.</summary>
    public Flick flickType;

    public enum Flick { NONE, UP, DOWN, LEFT, RIGHT }
}
