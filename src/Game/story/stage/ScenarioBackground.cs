namespace CutSceneMaker;

/// <summary>A picture that a story's own template may hold. The place itself is shown by <see cref="BackgroundManager"/>.</summary>
public sealed class ScenarioBackground : Component
{
    public GameObject? backgroundObject;
    public CanvasGroup? fadeImage;
    public GameObject? image;

    public Sprite? backgroundImage
    {
        get => backgroundObject?.GetComponent<Image>()?.Sprite;
        set => backgroundObject?.GetComponent<Image>()?.Sprite = value;
    }
}
