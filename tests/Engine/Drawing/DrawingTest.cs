/*
 * Builds what drawing tests share: a renderer chosen by the subclass, then a canvas with its
 * camera. NUnit runs the base class's set-up first, so Host exists when MakeCanvas stores the
 * renderer there. Tests then hang components below Root with Put and fill them from Picture.
 */
namespace Engine.Tests;

/// <summary>A camera and its canvas to put graphics on. One unit is one pixel.</summary>
public abstract class DrawingTest : HostTest
{
    protected static readonly Color32 Black = new(0, 0, 0);
    protected static readonly Color32 White = new(255, 255, 255);
    protected static readonly Color32 Red = new(255, 0, 0);
    protected static readonly Color32 Blue = new(0, 0, 255);

    protected Camera Camera { get; private set; } = null!;

    protected GameObject Root { get; private set; } = null!;

    protected Renderer Renderer => Host.Renderer!;

    [SetUp]
    public void MakeCanvas()
    {
        Host.Renderer = NewRenderer();
        Root = NewCanvas(cameraOrder: 0);
        Camera = Root.GetComponent<Canvas>()!.Camera!;
    }

    /// <param name="pixel">By column, and row from the top.</param>
    protected static Texture Picture(int width, int height, Func<int, int, Color32> pixel, TextureUse use = TextureUse.Flat)
    {
        // Index i runs row by row from the top: in a picture 40 wide, 85 is column 5 of row 2.
        var colors = Enumerable.Range(0, width * height).Select(i => pixel(i % width, i / width));
        byte[] bytes = [.. colors.SelectMany(color => new[] { color.R, color.G, color.B, color.A })];
        return new Texture(width, height, bytes, new PictureInfo(Scale: 1, Use: use));
    }

    protected static Texture Blank(int side) => new(side, side, new byte[side * side * 4], new PictureInfo(Scale: 1));

    protected abstract Renderer NewRenderer();

    /// <summary>
    /// The part hangs from Root unless below is given, and x and y then count from that parent.
    /// </summary>
    protected T Put<T>(T component, float x = 0, float y = 0, float side = 100, Component? below = null) where T : Component =>
        new GameObject("Part", below?.GameObject ?? Root) { Size = new(side), AnchoredPosition = new(x, y) }.AddComponent(component);
}
