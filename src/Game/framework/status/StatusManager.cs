/// <summary>Keeps what one screen leaves for the next.</summary>
public sealed class StatusManager : Immortal<StatusManager>
{
    public SceneStatusData SceneData { get; } = new();

    public UserStatusData statusData { get; } = new();

    public SpriteStudioSetStateManager SS_SetStateManager { get; } = new();

    /// <summary>Nothing sets it.</summary>
    public DateTime debugtime { get; set; }
}
