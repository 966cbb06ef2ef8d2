using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>Draws batches of quads out of the frame's one vertex buffer.</summary>
internal sealed unsafe class QuadPainter
{
    private const string VertexShader = """
        layout(location = 0) in vec4 position;
        layout(location = 1) in vec2 texturePoint;
        layout(location = 2) in vec4 vertexColor;
        layout(location = 3) in vec4 offsetAndMode;
        out vec2 point;
        out vec4 color;
        flat out vec3 offset;
        flat out int mode;
        #ifdef MASKED
        noperspective out vec2 maskPoint;
        #endif

        void main() {
            gl_Position = position;
            point = texturePoint;
            color = vertexColor;
            mode = int(offsetAndMode.a * 255.0 + 0.5);
            offset = (mode & SUBTRACT) != 0 ? -offsetAndMode.rgb : offsetAndMode.rgb;
            #ifdef MASKED
            maskPoint = position.xy / position.w * 0.5 + 0.5;
            #endif
        }
        """;

    // Pictures and targets are premultiplied, so light is added by leaving alpha at 0 and one blend function serves all.
    private const string FragmentShader = """
        uniform sampler2D page;
        in vec2 point;
        in vec4 color;
        flat in vec3 offset;
        flat in int mode;
        out vec4 result;
        #ifdef MASKED
        uniform sampler2D mask;
        noperspective in vec2 maskPoint;
        #endif

        const float WipeEdge = 0.1;
        const float LargerLevel = -0.5;     // of a page with smaller levels, never one that would have to be enlarged

        void main() {
            vec4 picture = (mode & PLAIN) != 0 ? vec4(1.0) : texture(page, point, LargerLevel);
            float cover = abs(offset.g - clamp((offset.r * (1.0 + WipeEdge) - picture.r) / WipeEdge, 0.0, 1.0));
            vec3 tinted = clamp(picture.rgb * color.rgb + offset * picture.a, 0.0, picture.a);
            result = (mode & WIPE) != 0 ? vec4(color.rgb, 1.0) * cover : vec4(tinted, (mode & GLOW) != 0 ? 0.0 : picture.a);
            result *= color.a;
            #ifdef MASKED
            result *= textureLod(mask, maskPoint, 0.0).a;
            #endif
        }
        """;

    private static readonly string Modes =
        string.Concat(Enum.GetValues<QuadMode>().Select(mode => $"#define {mode.ToString().ToUpperInvariant()} {(int)mode}\n"));

    private readonly GL gl;
    private readonly GlPages pages;
    private readonly GlProgram open;
    private readonly uint layout;
    private readonly uint vertexBuffer;
    private int indexedQuads;

    public QuadPainter(GL gl, GlPages pages)
    {
        (this.gl, this.pages) = (gl, pages);
        open = new GlProgram(gl, VertexShader, FragmentShader, Modes);
        gl.BindVertexArray(layout = gl.GenVertexArray());
        gl.BindBuffer(GLEnum.ArrayBuffer, vertexBuffer = gl.GenBuffer());
        gl.BindBuffer(GLEnum.ElementArrayBuffer, gl.GenBuffer());
        Attribute(0, size: 4, GLEnum.Float, offset: 0);
        Attribute(1, size: 2, GLEnum.Float, offset: 16);
        Attribute(2, size: 4, GLEnum.UnsignedByte, offset: 24);
        Attribute(3, size: 4, GLEnum.UnsignedByte, offset: 28);
    }

    private GlProgram Masked => field ??= new GlProgram(gl, VertexShader, FragmentShader, Modes + "#define MASKED");

    public void Send(ReadOnlySpan<DrawVertex> vertices)
    {
        gl.BindVertexArray(layout);
        gl.BindBuffer(GLEnum.ArrayBuffer, vertexBuffer);
        gl.BufferData(GLEnum.ArrayBuffer, vertices, GLEnum.StreamDraw);
        if (vertices.Length / 4 > indexedQuads) SendIndices(vertices.Length / 2);
    }

    /// <summary>Into the present target, which is that of the pass.</summary>
    public void Paint(in Pass pass, List<Batch> batches)
    {
        gl.BindVertexArray(layout);
        gl.Enable(GLEnum.Blend);
        gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        gl.Enable(GLEnum.ScissorTest);
        for (var i = pass.FirstBatch; i < pass.EndBatch; i++)
        {
            if (batches[i].Target == pass.Target) Paint(batches[i]);
        }

        gl.Disable(GLEnum.ScissorTest);
    }

    private void Paint(in Batch batch)
    {
        if (batch.Page == batch.Target) return;     // a camera cannot show the picture that it is drawing

        var half = new Vector2(batch.Target.Width, batch.Target.Height) / 2;
        var min = Vector2.Round((batch.Clip.Min + Vector2.One) * half);
        var size = Vector2.Round((batch.Clip.Max + Vector2.One) * half) - min;
        gl.Scissor((int)min.X, (int)min.Y, (uint)size.X, (uint)size.Y);

        if (batch.Clip.Mask is { } mask)
        {
            Masked.Use();
            gl.Uniform1(Masked["mask"], 1);
            pages.Bind(mask, unit: 1);
        }
        else
        {
            open.Use();
        }

        if (batch.Page != null) pages.Bind(batch.Page);
        gl.DrawElements(GLEnum.Triangles, (uint)batch.QuadCount * 6, GLEnum.UnsignedInt, (void*)(batch.FirstQuad * 6 * sizeof(int)));
    }

    private void SendIndices(int quads)
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 2, 3, 0];
        var indices = new int[quads * 6];
        for (var i = 0; i < indices.Length; i++) indices[i] = i / 6 * 4 + corners[i % 6];
        gl.BufferData<int>(GLEnum.ElementArrayBuffer, indices, GLEnum.StaticDraw);
        indexedQuads = quads;
    }

    private void Attribute(uint location, int size, GLEnum type, int offset)
    {
        gl.EnableVertexAttribArray(location);
        gl.VertexAttribPointer(location, size, type, normalized: true, (uint)sizeof(DrawVertex), (void*)offset);
    }
}
