/// <summary>A resident manager with a template of its own, which the boot loads and sets up once.</summary>
public interface IResidentOverlay
{
    void LoadSetup();

    /// <summary>Also true when the template turned out to be missing.</summary>
    bool IsLoadComplete();

    void Setup();
}
