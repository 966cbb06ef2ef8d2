using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>Carries out draw lists with OpenGL. Its objects end with the window's context.</summary>
internal sealed class Painter
{
    private readonly GL gl;
    private readonly uint screen;
    private readonly QuadPainter quads;
    private ModelPainter? models;
    private Page? stage;

    /// <param name="screen">The framebuffer that the window shows.</param>
    public Painter(GL gl, uint screen = 0)
    {
        (this.gl, this.screen) = (gl, screen);
        Pages = new GlPages(gl);
        quads = new QuadPainter(gl, Pages);
    }

    public GlPages Pages { get; }

    /// <summary>The stage has been painted since the window last showed it.</summary>
    public bool HasNewPicture { get; private set; }

    private BlurPainter Blur => field ??= new BlurPainter(gl, Pages);

    public void Send(ReadOnlySpan<DrawVertex> vertices) => quads.Send(vertices);

    public void Paint(DrawList list, Page newStage)
    {
        foreach (var pass in list.Passes)
        {
            Pages.DrawInto(pass.Target);
            if (pass.Background is { } color) Pages.Clear(color);
            if (pass.Models is { } seen) (models ??= new ModelPainter(gl, Pages)).Paint(seen, list.Models, pass.Target);
            quads.Paint(pass, list.Batches);
            if (pass.Blur > 0) Blur.Paint(pass.Target, pass.Blur);
            Pages.Shrink(pass.Target);
        }

        models?.EndFrame(list.Models);
        (stage, HasNewPicture) = (newStage, true);
    }

    /// <summary>Copies the stage into the window, between black bars.</summary>
    public void Show(Rect area)
    {
        if (stage == null) return;
        Pages.DrawInto(stage);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, screen);
        Pages.Clear(Color.Black);
        gl.BlitFramebuffer(
            0, 0, stage.Width, stage.Height,
            (int)area.X, (int)area.Y, (int)area.Max.X, (int)area.Max.Y,
            ClearBufferMask.ColorBufferBit, GLEnum.Nearest);
        HasNewPicture = false;
    }

    /// <summary>The pixels of a target, the top row first.</summary>
    public byte[] Read(Page page)
    {
        Pages.DrawInto(page);
        return ReadBound(page.Width, page.Height);
    }

    /// <summary>The pixels that <see cref="Show"/> has put into the window.</summary>
    public byte[] ReadWindow(int width, int height)
    {
        gl.BindFramebuffer(GLEnum.Framebuffer, screen);
        return ReadBound(width, height);
    }

    private byte[] ReadBound(int width, int height)
    {
        var rowBytes = width * 4;
        var pixels = GC.AllocateUninitializedArray<byte>(rowBytes * height);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, GLEnum.Rgba, GLEnum.UnsignedByte, pixels.AsSpan());

        // They come upside down, and are turned in place: a second photo's worth of bytes would wake the garbage collector.
        var spare = new byte[rowBytes];
        for (int top = 0, bottom = pixels.Length - rowBytes; top < bottom; top += rowBytes, bottom -= rowBytes)
        {
            Array.Copy(pixels, top, spare, 0, rowBytes);
            Array.Copy(pixels, bottom, pixels, top, rowBytes);
            spare.CopyTo(pixels, bottom);
        }

        return pixels;
    }
}
