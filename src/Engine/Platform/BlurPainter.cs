using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>Blurs a target by way of small copies of a fixed size, so that it looks the same and costs little in any window.</summary>
internal sealed class BlurPainter(GL gl, GlPages pages)
{
    /// <summary>How often <see cref="Paint"/> draws.</summary>
    public const int Draws = 5;

    private const string VertexShader = """
        out vec2 point;

        void main() {
            point = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
            gl_Position = vec4(point * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    // Nine texels of a bell curve in five reads: the filter mixes each outer pair.
    private const string FragmentShader = """
        uniform sampler2D page;
        uniform vec2 stride;
        in vec2 point;
        out vec4 result;

        vec4 pair(float away) { return texture(page, point + stride * away) + texture(page, point - stride * away); }

        void main() {
            #ifdef COPY
            result = texture(page, point);
            #else
            result = texture(page, point) * 0.2270 + pair(1.3846) * 0.3162 + pair(3.2308) * 0.0703;
            #endif
        }
        """;

    private readonly GlProgram copy = new(gl, VertexShader, FragmentShader, "#define COPY");
    private readonly GlProgram smear = new(gl, VertexShader, FragmentShader);
    private readonly uint noVertices = gl.GenVertexArray();
    private readonly Page half = new(568, 320);
    private readonly Page quarter = new(284, 160);
    private readonly Page spare = new(284, 160);

    public void Paint(Page target, float strength)
    {
        gl.BindVertexArray(noVertices);
        gl.Disable(GLEnum.Blend);
        copy.Use();
        Draw(target, half);
        Draw(half, quarter);

        smear.Use();
        gl.Uniform2(smear["stride"], new Vector2(strength / quarter.Width, 0));
        Draw(quarter, spare);
        gl.Uniform2(smear["stride"], new Vector2(0, strength / quarter.Height));
        Draw(spare, quarter);

        // The small copy alone is blurred already, so a weak blur lets the sharp picture show through.
        gl.Enable(GLEnum.Blend);
        gl.BlendColor(0, 0, 0, Math.Min(1, strength * 3));
        gl.BlendFunc(GLEnum.ConstantAlpha, GLEnum.OneMinusConstantAlpha);
        copy.Use();
        Draw(quarter, target);
    }

    private void Draw(Page from, Page to)
    {
        pages.DrawInto(to);
        pages.Bind(from);
        gl.DrawArrays(GLEnum.Triangles, 0, 3);
    }
}
