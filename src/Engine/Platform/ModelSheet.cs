using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>The sheet that models are drawn on before it is laid over their target. It has depth, and several samples a pixel.</summary>
/// <remarks>It is little larger than the models: without a graphics card, every pixel of it counts.</remarks>
internal sealed class ModelSheet(GL gl, GlPages pages)
{
    private const int Samples = 4;

    /// <summary>It grows in steps, so that a waving arm does not make a new one in every frame.</summary>
    private const int SizeStep = 64;

    private const string VertexShader = """
        void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0.0, 1.0); }
        """;

    private const string FragmentShader = """
        uniform sampler2DMS sheet;
        uniform vec2 corner;
        out vec4 result;

        void main() {
            ivec2 pixel = ivec2(gl_FragCoord.xy - corner);
            vec4 sum = vec4(0.0);
            for (int i = 0; i < SAMPLES; i++) sum += texelFetch(sheet, pixel, i);
            result = sum / float(SAMPLES);
        }
        """;

    private readonly GlProgram resolve = new(gl, VertexShader, FragmentShader, $"#define SAMPLES {Samples}");
    private readonly uint noVertices = gl.GenVertexArray();
    private readonly uint framebuffer = gl.GenFramebuffer();
    private readonly uint colors = gl.GenTexture();
    private readonly uint depths = gl.GenRenderbuffer();
    private Vector2 size;

    /// <summary>What is drawn next as if into the target goes to the cleared sheet, which stands for an area of it.</summary>
    public void Begin(Page target, Rect area)
    {
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        if (area.Width > size.X || area.Height > size.Y) Resize(Vector2.Max(size, area.Size));
        gl.Viewport(-(int)area.X, -(int)area.Y, (uint)target.Width, (uint)target.Height);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void LayOver(Page target, Rect area)
    {
        pages.DrawInto(target);
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Enable(GLEnum.Blend);
        gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        BindColors();
        resolve.Use();
        gl.Uniform2(resolve["corner"], area.Min);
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

    private void Resize(Vector2 least)
    {
        size = Vector2.Round(least / SizeStep, MidpointRounding.ToPositiveInfinity) * SizeStep;
        var (width, height) = ((uint)size.X, (uint)size.Y);
        BindColors();
        gl.TexImage2DMultisample(GLEnum.Texture2DMultisample, Samples, GLEnum.Rgba8, width, height, fixedsamplelocations: true);
        gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2DMultisample, colors, 0);
        gl.BindRenderbuffer(GLEnum.Renderbuffer, depths);
        gl.RenderbufferStorageMultisample(GLEnum.Renderbuffer, Samples, GLEnum.DepthComponent24, width, height);
        gl.FramebufferRenderbuffer(GLEnum.Framebuffer, GLEnum.DepthAttachment, GLEnum.Renderbuffer, depths);
    }

    private void BindColors()
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(GLEnum.Texture2DMultisample, colors);
    }
}
