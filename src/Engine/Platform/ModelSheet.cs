using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>The sheet that models are drawn on before it is laid over their target. It has depth, and is twice as fine.</summary>
/// <remarks>
/// Without a graphics card every pixel counts: the sheet is little larger than the models, and it is a plain picture because
/// multisampling takes longer there than drawing twice as large.
/// </remarks>
internal sealed unsafe class ModelSheet(GL gl, GlPages pages)
{
    /// <summary>The pixels of a higher target are too small to be seen, and need no smoothing.</summary>
    private const int HighestToSmooth = 1600;

    /// <summary>It grows in steps, so that a waving arm does not make a new one in every frame.</summary>
    private const int SizeStep = 64;

    private const string VertexShader = """
        uniform vec2 used;
        out vec2 point;

        void main() {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
            point = corner * used;
            gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    // One read between four pixels gives their mean.
    private const string FragmentShader = """
        uniform sampler2D sheet;
        uniform vec4 tint;
        in vec2 point;
        out vec4 result;

        void main() { result = texture(sheet, point) * tint; }
        """;

    private readonly GlProgram copy = new(gl, VertexShader, FragmentShader);
    private readonly uint noVertices = gl.GenVertexArray();
    private readonly uint framebuffer = gl.GenFramebuffer();
    private readonly uint colors = gl.GenTexture();
    private readonly uint depths = gl.GenRenderbuffer();
    private Vector2 size;

    /// <summary>What is drawn next as if into the target goes to the cleared sheet, which stands for an area of it.</summary>
    /// <param name="roomFor">The size of the largest area to expect; at least that of this one.</param>
    public void Begin(Page target, Rect area, Vector2 roomFor)
    {
        var scale = ScaleFor(target);
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        if (Vector2.GreaterThanAny(roomFor * scale, size)) Resize(Vector2.Max(size, roomFor * scale));
        gl.Viewport(-(int)area.X * scale, -(int)area.Y * scale, (uint)(target.Width * scale), (uint)(target.Height * scale));
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void LayOver(Page target, Rect area, Color tint)
    {
        pages.DrawInto(target);
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Enable(GLEnum.Blend);
        gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        BindColors();
        copy.Use();
        gl.Uniform2(copy["used"], area.Size * ScaleFor(target) / size);
        gl.Uniform4(copy["tint"], tint.ToVector());
        gl.BindVertexArray(noVertices);
        gl.DrawArrays(GLEnum.Triangles, 0, 3);
        pages.DrawInto(target);
    }

    /// <summary>Gives its memory back, so that the next screen begins with one of the size that it needs.</summary>
    public void Shrink()
    {
        if (size.X <= SizeStep && size.Y <= SizeStep) return;
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        Resize(Vector2.One);
    }

    private static int ScaleFor(Page target) => target.Height <= HighestToSmooth ? 2 : 1;

    private void Resize(Vector2 least)
    {
        size = Vector2.Round(least / SizeStep, MidpointRounding.ToPositiveInfinity) * SizeStep;
        var (width, height) = ((uint)size.X, (uint)size.Y);
        BindColors();
        gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, null);
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMinFilter, (int)GLEnum.Linear);
        gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2D, colors, 0);
        gl.BindRenderbuffer(GLEnum.Renderbuffer, depths);
        gl.RenderbufferStorage(GLEnum.Renderbuffer, GLEnum.DepthComponent24, width, height);
        gl.FramebufferRenderbuffer(GLEnum.Framebuffer, GLEnum.DepthAttachment, GLEnum.Renderbuffer, depths);
    }

    private void BindColors()
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(GLEnum.Texture2D, colors);
    }
}
