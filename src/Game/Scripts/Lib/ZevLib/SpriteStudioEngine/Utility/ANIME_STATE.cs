using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Keeps one button of a screen highlighted: the slot or item that the player chose last.</summary>
public sealed class ANIME_STATE
{
    /// <summary>A highlight waits for <see cref="UpdateAnim"/>.</summary>
    public bool setting { get; set; }

    public TagManager? manager { get; set; }

    public string buttonName { get; set; } = "";

    public string animName { get; set; } = "";

    private SpriteStudioEngineCustomButton? Button => manager?.HasButton(buttonName) is true ? manager.GetButtonObject(buttonName) : null;

    /// <summary>Ends the present highlight and asks for a new one.</summary>
    public void Init(TagManager? manager, string buttonName, string animName)
    {
        Button?.DefaultAct();
        (setting, this.manager, this.buttonName, this.animName) = (true, manager, buttonName, animName);
    }

    /// <summary>Call it at the next pointer event: the press animation has begun by then, and the highlight follows it.</summary>
    public void UpdateAnim()
    {
        if (setting) Button?.GetPlayerManager()?.SetNextAnimation(animName);
        setting = false;
    }

    public void SetManager(TagManager? manager) => this.manager = manager;
}
