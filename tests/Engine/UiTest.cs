namespace Engine.Tests;

/// <summary>A canvas and a pointer that moves in canvas units. Without font files a kanji is as wide as its size.</summary>
public abstract class UiTest : HostTest
{
    protected GameObject Screen { get; private set; } = null!;

    [SetUp]
    public void MakeScreen() => Screen = NewCanvas(cameraOrder: 0);

    protected GameObject Box(string name, float x = 0, float width = 100, float height = 100, GameObject? parent = null) =>
        new GameObject(name, parent ?? Screen) { Size = new Vector2(width, height), AnchoredPosition = new Vector2(x, 0) }
            .AddComponent<Image>().GameObject;

    protected void Press(float x, float y = 0) => Feed(Host.Input.Press, x, y);

    protected void Move(float x, float y = 0) => Feed(Host.Input.Move, x, y);

    protected void Release(float x, float y = 0) => Feed(Host.Input.Release, x, y);

    protected void Click(float x, float y = 0)
    {
        Press(x, y);
        Release(x, y);
    }

    private void Feed(Action<Vector2> signal, float x, float y)
    {
        signal(Canvas.ToPixels(new Vector2(x, y)));
        Step();
    }
}
