using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>OpenGL on macOS without a window, which that system opens on the main thread only. Tests run on others.</summary>
internal sealed class WindowlessContext : IDisposable
{
    private const string Library = "/System/Library/Frameworks/OpenGL.framework/OpenGL";

    // As CGLTypes.h numbers them.
    private const int Profile = 99;
    private const int Core = 0x3200;

    private readonly nint handle;

    /// <exception cref="NoWindowException"/>
    public WindowlessContext(int width, int height)
    {
        CGLChoosePixelFormat([Profile, Core, 0], out var format, out _);
        var error = CGLCreateContext(format, shared: 0, out handle);
        CGLDestroyPixelFormat(format);
        if (error != 0) throw new NoWindowException($"CGL makes no context, but error {error}");

        CGLSetCurrentContext(handle);
        var library = NativeLibrary.Load(Library);
        Gl = GL.GetApi(name => NativeLibrary.TryGetExport(library, name, out var function) ? function : 0);

        Framebuffer = Gl.GenFramebuffer();
        Gl.BindFramebuffer(GLEnum.Framebuffer, Framebuffer);
        var colors = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(GLEnum.Renderbuffer, colors);
        Gl.RenderbufferStorage(GLEnum.Renderbuffer, GLEnum.Rgba8, (uint)width, (uint)height);
        Gl.FramebufferRenderbuffer(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Renderbuffer, colors);
    }

    public GL Gl { get; }

    /// <summary>It stands for the window.</summary>
    public uint Framebuffer { get; }

    public void Dispose()
    {
        CGLSetCurrentContext(0);
        CGLDestroyContext(handle);
    }

    [DllImport(Library)]
    private static extern int CGLChoosePixelFormat(int[] attributes, out nint format, out int count);

    [DllImport(Library)]
    private static extern int CGLDestroyPixelFormat(nint format);

    [DllImport(Library)]
    private static extern int CGLCreateContext(nint format, nint shared, out nint context);

    [DllImport(Library)]
    private static extern int CGLSetCurrentContext(nint context);

    [DllImport(Library)]
    private static extern int CGLDestroyContext(nint context);
}
