using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>A vertex and a fragment shader, compiled and linked.</summary>
internal sealed class GlProgram
{
    private readonly GL gl;
    private readonly uint handle;
    private readonly Dictionary<string, int> uniforms = [];

    /// <param name="defines">Put before both sources.</param>
    public GlProgram(GL gl, string vertex, string fragment, string defines = "")
    {
        (this.gl, handle) = (gl, gl.CreateProgram());
        Attach(ShaderType.VertexShader, $"{defines}\n{vertex}");
        Attach(ShaderType.FragmentShader, $"{defines}\n{fragment}");
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, GLEnum.LinkStatus) == 0) throw new InvalidOperationException(gl.GetProgramInfoLog(handle));
    }

    /// <summary>The location of a uniform.</summary>
    public int this[string name] =>
        uniforms.TryGetValue(name, out var known) ? known : uniforms[name] = gl.GetUniformLocation(handle, name);

    public void Use() => gl.UseProgram(handle);

    private void Attach(ShaderType type, string source)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, $"#version 330 core\n{source}");
        gl.CompileShader(shader);
        if (gl.GetShader(shader, GLEnum.CompileStatus) == 0) throw new InvalidOperationException(gl.GetShaderInfoLog(shader));
        gl.AttachShader(handle, shader);
        gl.DeleteShader(shader);
    }
}
