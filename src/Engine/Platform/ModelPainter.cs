using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>Draws the models of a camera. What fades does so as a whole: nobody sees the teeth through the cheek.</summary>
internal sealed unsafe class ModelPainter(GL gl, GlPages pages)
{
    /// <summary>The samplers of the shader, each on the texture unit of its place here.</summary>
    private static readonly string[] Samplers = ["picture", "mask", "patternR", "patternG", "patternB", "shifts"];

    private static readonly (string Color, string Place, string Repeats)[] DyeUniforms =
        [.. Enumerable.Range(0, 3).Select(channel => ($"dyes[{channel}]", $"patternPlaces[{channel}]", $"repeats[{channel}]"))];

    private readonly Dictionary<(Finish Finish, bool IsMasked, bool IsOutline), GlProgram> programs = [];
    private readonly ModelSheet sheet = new(gl, pages);
    private readonly GlMeshes meshes = new(gl);
    private ModelList list = null!;
    private Matrix4x4 projection;
    private float pixelSize;

    public void Paint(in ModelPass pass, ModelList models, Page target)
    {
        (list, projection, pixelSize) = (models, pass.Projection, 2 / (pass.Projection.M22 * target.Height));
        var draws = CollectionsMarshal.AsSpan(list.Draws)[pass.FirstDraw..pass.EndDraw];
        var isInScenery = DrawScenery(draws, pass.Viewport);
        if (pass.Area == default) return;

        // Such a camera goes close, and a sheet that grew on the way would stall it at every step.
        sheet.Begin(target, pass.Area, roomFor: isInScenery ? pass.Viewport.Size : pass.Area.Size);
        gl.Disable(GLEnum.Blend);
        gl.Enable(GLEnum.DepthTest);
        gl.DepthFunc(GLEnum.Lequal);
        gl.Enable(GLEnum.CullFace);
        gl.FrontFace(GLEnum.CW);

        // On an empty sheet the nearest surface simply wins. Over solid models it must be found first, and then blended.
        if (Draw(draws, fading: false))
        {
            gl.ColorMask(false, false, false, false);
            Draw(draws, fading: true);
            gl.ColorMask(true, true, true, true);
            gl.Enable(GLEnum.Blend);
            gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        }

        Draw(draws, fading: true);
        gl.Disable(GLEnum.CullFace);
        gl.Disable(GLEnum.DepthTest);
        sheet.LayOver(target, pass.Area, pass.Tint);
    }

    /// <summary>Lets go of what the frame did not need.</summary>
    public void EndFrame(ModelList models)
    {
        meshes.DropUnused();
        if (models.Draws is []) sheet.Shrink();
    }

    /// <summary>Straight into the target: on the sheet it would cost four times as much, and its edges lie in its pictures.</summary>
    /// <returns>Whether there was any.</returns>
    private bool DrawScenery(ReadOnlySpan<ModelDraw> draws, Rect viewport)
    {
        var any = false;
        gl.Enable(GLEnum.ScissorTest);
        gl.Scissor((int)viewport.X, (int)viewport.Y, (uint)viewport.Width, (uint)viewport.Height);
        gl.Enable(GLEnum.Blend);
        gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        foreach (ref readonly var draw in draws)
        {
            if (draw.Surface.Finish != Finish.Scenery) continue;
            Draw(draw, isOutline: false);
            any = true;
        }

        gl.Disable(GLEnum.ScissorTest);
        return any;
    }

    /// <returns>Whether there was any of that kind.</returns>
    private bool Draw(ReadOnlySpan<ModelDraw> draws, bool fading)
    {
        // Outlines come last, when the depth test spares nearly all of their pixels.
        var any = false;
        foreach (var isOutline in (ReadOnlySpan<bool>)[false, true])
        {
            gl.CullFace(isOutline ? GLEnum.Front : GLEnum.Back);
            foreach (ref readonly var draw in draws)
            {
                var finish = draw.Surface.Finish;
                if (draw.Surface.Fade < 1 != fading || finish == Finish.Scenery || (isOutline && finish == Finish.Unlit)) continue;
                Draw(draw, isOutline);
                any = true;
            }
        }

        return any;
    }

    private void Draw(in ModelDraw draw, bool isOutline)
    {
        var program = Use(draw.Surface, isOutline);
        SetPose(program, draw.Model);
        SetSurface(program, draw.Surface);
        gl.DrawElements(GLEnum.Triangles, (uint)draw.Part.IndexCount, GLEnum.UnsignedShort, (void*)(draw.Part.FirstIndex * 2));
    }

    private GlProgram Use(in Surface surface, bool isOutline)
    {
        var kind = (surface.Finish, IsMasked: surface.Mask != null, isOutline);
        if (programs.TryGetValue(kind, out var program))
        {
            program.Use();
            return program;
        }

        program = new GlProgram(gl, ToonShader.Vertex, ToonShader.Fragment, ToonShader.Defines(kind.Finish, kind.IsMasked, isOutline));
        program.Use();
        foreach (var (unit, sampler) in Samplers.Index()) gl.Uniform1(program[sampler], unit);
        return programs[kind] = program;
    }

    private void SetPose(GlProgram program, in PosedMesh model)
    {
        gl.Uniform1(program["shapedVertices"], meshes.Bind(model.Mesh, unitOfShapes: Samplers.Length - 1));
        gl.Uniform1(program["shapes"], Math.Min(model.Mesh.BlendShapes.Length, ModelList.MostShapes));
        gl.Uniform4(program["shapeWeights"], list.WeightsOf(model));
        gl.Uniform4(program["bones"], list.BonesOf(model));
        gl.UniformMatrix4(program["projection"], 1, transpose: false, in projection.M11);
        gl.Uniform1(program["scale"], model.Scale);
        gl.Uniform1(program["pixelSize"], pixelSize);
    }

    private void SetSurface(GlProgram program, in Surface surface)
    {
        gl.Uniform1(program["fade"], surface.Fade);
        Bind(surface.Picture, unit: 0, program["picturePlace"]);
        if (surface.Mask is not { } mask) return;

        Bind(mask, unit: 1, program["maskPlace"]);
        ReadOnlySpan<Dye> dyes = [surface.Red, surface.Green, surface.Blue];
        for (var i = 0; i < dyes.Length; i++)
        {
            gl.Uniform4(program[DyeUniforms[i].Color], dyes[i].Color.ToVector());
            gl.Uniform2(program[DyeUniforms[i].Repeats], dyes[i].Repeats);
            Bind(dyes[i].Pattern ?? mask, unit: 2 + i, program[DyeUniforms[i].Place]);
        }
    }

    private void Bind(Sampled picture, int unit, int placeUniform)
    {
        pages.Bind(picture.Page, unit);
        gl.Uniform4(placeUniform, picture.Place);
    }
}
