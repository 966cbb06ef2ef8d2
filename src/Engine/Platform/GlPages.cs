using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>The OpenGL objects behind pages. They are made when a page is first used.</summary>
internal sealed unsafe class GlPages(GL gl)
{
    private readonly Dictionary<Page, uint> textures = [];
    private readonly Dictionary<Page, uint> framebuffers = [];

    public int Count => textures.Count;

    public void Update(TextureStore store)
    {
        foreach (var (page, x, y, width, height, pixels) in store.Uploads)
        {
            Bind(page);
            gl.TexSubImage2D(GLEnum.Texture2D, 0, x, y, (uint)width, (uint)height, GLEnum.Rgba, GLEnum.UnsignedByte, pixels.Span);
            if (y + height == page.Height) Shrink(page);
        }

        foreach (var page in store.Released)
        {
            if (framebuffers.Remove(page, out var framebuffer)) gl.DeleteFramebuffer(framebuffer);
            if (textures.Remove(page, out var texture)) gl.DeleteTexture(texture);
        }
    }

    /// <summary>Lets shaders read a page.</summary>
    public void Bind(Page page, int unit = 0)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (textures.TryGetValue(page, out var known)) gl.BindTexture(GLEnum.Texture2D, known);
        else Create(page);
    }

    /// <summary>Renews the smaller versions of a page, if it has any.</summary>
    public void Shrink(Page page)
    {
        if (!page.HasLevels) return;
        Bind(page);
        gl.GenerateMipmap(GLEnum.Texture2D);
    }

    /// <summary>Sends what is drawn next to the whole of a page.</summary>
    public void DrawInto(Page page)
    {
        gl.Viewport(0, 0, (uint)page.Width, (uint)page.Height);
        if (framebuffers.TryGetValue(page, out var known))
        {
            gl.BindFramebuffer(GLEnum.Framebuffer, known);
            return;
        }

        Bind(page);
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffers[page] = gl.GenFramebuffer());
        gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2D, textures[page], 0);
        Clear(Color.Clear);
    }

    /// <summary>Fills the present target.</summary>
    public void Clear(Color color)
    {
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    private void Create(Page page)
    {
        gl.BindTexture(GLEnum.Texture2D, textures[page] = gl.GenTexture());
        var (width, height) = ((uint)page.Width, (uint)page.Height);
        gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, null);
        var wrap = page.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge;
        Set(GLEnum.TextureWrapS, wrap);
        Set(GLEnum.TextureWrapT, wrap);
        Set(GLEnum.TextureMinFilter, page.HasLevels ? GLEnum.LinearMipmapNearest : GLEnum.Linear);
    }

    private void Set(GLEnum parameter, GLEnum value) => gl.TexParameter(GLEnum.Texture2D, parameter, (int)value);
}
