/*
 * Turns what one camera sees into batches of quads and the passes that draw them. Record sets the
 * fields that the other methods read, then Walk descends each canvas depth first, handing down
 * alpha and clip. Graphics become quads through Write, masks divert drawing to a sheet in WalkCut,
 * and model groups note where the batches must be split. After the walk, Record puts the mask
 * passes first and cuts the camera's own range at those notes. The fields hold one camera at a
 * time, so calls to Record must not overlap.
 */
namespace Engine;

/// <summary>Walks the canvases of a camera in tree order and writes their graphics into a draw list.</summary>
internal sealed class Recorder(TextureStore textures, MaskSheets masks)
{
    private readonly List<Canvas> canvases = [];
    private readonly ModelRecorder models = new(textures);
    /// <summary>
    /// For each group of models seen, the index of the first batch that belongs above it.
    /// </summary>
    private readonly List<(int NextBatch, ModelPass Models)> groups = [];
    private Camera camera = null!;
    private DrawList list = null!;
    private Page target = null!;
    private Matrix4x4 viewProjection;
    /// <summary>
    /// Pixels per unit of the view, which is two units wide: a target 1920 pixels wide gives 960.
    /// </summary>
    private Vector2 halfTarget;

    public void Record(Camera viewer, Page page, DrawList into)
    {
        (camera, list, target, viewProjection) = (viewer, into, page, viewer.ViewProjection);
        halfTarget = new Vector2(page.Width, page.Height) / 2;
        var first = list.Batches.Count;
        masks.Clear();
        // The camera's viewport runs from 0 to 1 and clips from −1 to 1, so 0.5 becomes 0.
        var viewport = Clip.None.Within(camera.Viewport.Min * 2 - Vector2.One, camera.Viewport.Max * 2 - Vector2.One);
        list.Aim(target, viewport);
        Host.Current.World.CanvasesOf(camera, canvases);
        foreach (var canvas in canvases) Walk(canvas.GameObject, canvas, alpha: 1, viewport);
        canvases.Clear();
        // Closes the batch still open; without this the end index taken next would miss it.
        list.EndPass();

        var end = list.Batches.Count;
        var background = camera.Clear == ClearMode.Color ? camera.Background : (Color?)null;
        var blur = camera.GetComponent<Blur>() is { IsActive: true } effect ? Math.Clamp(effect.Strength, 0, 1) : 0;
        // Sheets are filled before the target reads them, and in index order, because a nested
        // mask's sheet is drawn through an earlier one. All passes share the range, as each draws
        // only the batches that name its target.
        for (var i = 0; i < masks.Count; i++) list.Passes.Add(new Pass(masks[i], Color.Clear, first, end));
        var pass = new Pass(target, background, first, end, Models: models.Record(camera, target, list.Models, group: null, Light.Tint));
        // With batches 0 to 8 and groups noted at 3 and 5, the passes cover 0–3, 3–5 and 5–8. Only
        // the first has the background, since clearing again would wipe what lies below, and only
        // the last has the blur, so that it comes after everything.
        foreach (var (nextBatch, grouped) in groups)
        {
            list.Passes.Add(pass with { EndBatch = nextBatch });
            pass = new Pass(target, Background: null, nextBatch, end, Models: grouped);
        }

        groups.Clear();
        list.Passes.Add(pass with { Blur = blur });
        if (blur > 0) list.Counters.BlurDraws += Platform.BlurPainter.Draws;
    }

    /// <summary>
    /// Draws a node before its children, so children lie on top. Alpha is passed by value, so a
    /// group fades its own subtree and not its siblings.
    /// </summary>
    private void Walk(GameObject node, Canvas canvas, float alpha, in Clip clip)
    {
        Graphic? graphic = null;
        Mask? mask = null;
        ModelGroup? modelGroup = null;
        var clips = false;
        // All components are read before anything is drawn, so a CanvasGroup counts even if it
        // comes after the graphic.
        foreach (var component in node.ComponentArray)
        {
            if (!component.IsActive) continue;
            switch (component)
            {
                case CanvasGroup group: alpha *= group.Alpha; break;
                case RectClip: clips = true; break;
                case Mask found: mask = found; break;
                case ModelGroup found: modelGroup = found; break;
                case Canvas when !ReferenceEquals(component, canvas): return;     // it has its own turn
                case Graphic found: graphic = found; break;
            }
        }

        if (alpha <= 0) return;
        if (graphic is not null && mask is not { ShowsGraphic: false }) Write(graphic, alpha * graphic.Alpha, clip);
        if (modelGroup is not null) Write(modelGroup, alpha);
        if (node.ChildList.Count == 0) return;
        // A mask without a graphic, like a RectClip, cuts to the rectangle only.
        if (clips || mask is not null) WalkCut(node, canvas, alpha, clip, shape: mask is null ? null : graphic);
        else WalkChildren(node, canvas, alpha, clip);
    }

    private void WalkChildren(GameObject node, Canvas canvas, float alpha, in Clip clip)
    {
        foreach (var child in node.ChildList)
        {
            if (child.IsActive) Walk(child, canvas, alpha, clip);
        }
    }

    private void WalkCut(GameObject node, Canvas canvas, float alpha, in Clip outer, Graphic? shape)
    {
        var inner = CutToRect(node, outer);
        if (inner.IsEmpty) return;
        if (shape is not null && !IsBox(shape))
        {
            // The shape is drawn while inner still carries the outer mask, so the new sheet
            // already contains that mask's effect and can replace it. Alpha is 1 because the
            // children bring the groups' fading themselves.
            var sheet = masks.Take(inner);
            list.Aim(sheet, inner);
            Write(shape, alpha: 1, inner);
            inner = inner with { Mask = sheet };
        }

        list.Aim(target, inner);
        WalkChildren(node, canvas, alpha, inner);
        // Restores the outer clip for the siblings that follow.
        list.Aim(target, outer);
    }

    /// <summary>An upright plain rectangle masks just as its box clips, which costs no sheet.</summary>
    private static bool IsBox(Graphic shape) =>
        shape is Image { Sprite: null, Material: null, GameObject.LocalToWorld: { M12: 0, M21: 0 } };

    /// <summary>
    /// Takes the upright box around the four projected corners, so a square turned by 45 degrees
    /// clips to a box of twice its area.
    /// </summary>
    private Clip CutToRect(GameObject node, in Clip clip)
    {
        var (toView, rect) = (node.LocalToWorld * viewProjection, node.Rect);
        var (min, max) = (Vector2.PositiveInfinity, Vector2.NegativeInfinity);
        foreach (var corner in (ReadOnlySpan<Vector2>)[rect.Min, new(rect.X, rect.Max.Y), rect.Max, new(rect.Max.X, rect.Y)])
        {
            var seen = Vector4.Transform(corner, toView);
            (min, max) = (Vector2.Min(min, seen.AsVector2() / seen.W), Vector2.Max(max, seen.AsVector2() / seen.W));
        }

        return clip.Within(min, max);
    }

    private void Write(ModelGroup group, float alpha)
    {
        if (models.Record(camera, target, list.Models, group, new Color(alpha, alpha, alpha, alpha)) is not { } seen) return;
        // The open batch must be closed before the count is read, or quads below the models would
        // land above them.
        list.EndPass();
        groups.Add((list.Batches.Count, seen));
    }

    private void Write(Graphic graphic, float alpha, in Clip clip)
    {
        if (alpha <= 0) return;
        var brush = Brush.Of(graphic, alpha);
        if (brush.Factor.A == 0) return;

        ref readonly var toWorld = ref graphic.GameObject.LocalToWorld;
        // Rows X and Y are directions and row W is the position, so three transforms serve every
        // corner as origin + right * x + up * y.
        var right = Vector4.Transform(toWorld.X, viewProjection);
        var up = Vector4.Transform(toWorld.Y, viewProjection);
        var origin = Vector4.Transform(toWorld.W, viewProjection);

        // What faces the camera squarely has no perspective in it, and can be as sharp as on a flat canvas.
        var isFlat = MathF.Abs(right.W) + MathF.Abs(up.W) < origin.W * 1e-8f;
        // Dividing once here leaves W at 1, which lets the steps below compare and shift X and Y
        // directly in view units.
        if (isFlat) (right, up, origin) = (right / origin.W, up / origin.W, origin / origin.W);
        foreach (ref readonly var quad in QuadsOf(graphic))
        {
            var a = origin + right * quad.LowerLeft.Position.X + up * quad.LowerLeft.Position.Y;
            var b = origin + right * quad.UpperLeft.Position.X + up * quad.UpperLeft.Position.Y;
            var c = origin + right * quad.UpperRight.Position.X + up * quad.UpperRight.Position.Y;
            var d = origin + right * quad.LowerRight.Position.X + up * quad.LowerRight.Position.Y;
            if (isFlat && IsOutside(clip, a, b, c, d)) continue;

            var texture = brush.Rule ?? quad.Texture;
            if (isFlat && texture != null && ShiftOntoPixels(texture, a, b, d) is { } shift)
                (a, b, c, d) = (a + shift, b + shift, c + shift, d + shift);

            var place = texture == null ? null : textures.Place(texture);
            var (start, scale) = place == null ? default : (place.Origin, place.Scale);
            // The mode bit is added to those the brush has set. Without a page the quad fits into
            // any open batch.
            var offset = place == null ? brush.Offset with { A = (byte)(brush.Offset.A | (byte)QuadMode.Plain) } : brush.Offset;
            // All four corners are filled at once, since the next AddQuad may move the vertices to
            // a larger array.
            var corners = list.AddQuad(place?.Page);
            corners[0] = new DrawVertex(a, start + quad.LowerLeft.TexturePoint * scale, brush.Shade(quad.LowerLeft.Color), offset);
            corners[1] = new DrawVertex(b, start + quad.UpperLeft.TexturePoint * scale, brush.Shade(quad.UpperLeft.Color), offset);
            corners[2] = new DrawVertex(c, start + quad.UpperRight.TexturePoint * scale, brush.Shade(quad.UpperRight.Color), offset);
            corners[3] = new DrawVertex(d, start + quad.LowerRight.TexturePoint * scale, brush.Shade(quad.LowerRight.Color), offset);
        }
    }

    /// <summary>
    /// A graphic that throws while building its quads is logged and skipped, and the rest of the
    /// frame is still recorded.
    /// </summary>
    private static ReadOnlySpan<Quad> QuadsOf(Graphic graphic)
    {
        try
        {
            return graphic.Quads;
        }
        catch (Exception error)
        {
            Log.Exception(error);
            return [];
        }
    }

    /// <summary>
    /// Compares the box around the quad, so a turned quad may be kept though none of it shows.
    /// Merely touching the clip's edge counts as outside.
    /// </summary>
    private static bool IsOutside(in Clip clip, Vector4 a, Vector4 b, Vector4 c, Vector4 d)
    {
        var min = Vector4.MinNative(Vector4.MinNative(a, b), Vector4.MinNative(c, d));
        var max = Vector4.MaxNative(Vector4.MaxNative(a, b), Vector4.MaxNative(c, d));
        return min.X >= clip.Max.X || min.Y >= clip.Max.Y || max.X <= clip.Min.X || max.Y <= clip.Min.Y;
    }

    /// <summary>An upright picture that is shown pixel for pixel, as glyphs are, is only sharp if it starts on a whole pixel.</summary>
    private Vector4? ShiftOntoPixels(Texture texture, Vector4 lowerLeft, Vector4 upperLeft, Vector4 lowerRight)
    {
        // X and Y hold the lower edge in pixels, Z and W the left edge. They must be within 0.2 of
        // (width, 0, 0, height), which rules out scaled, turned and mirrored pictures; the width
        // alone is tested first as a quick way out.
        var sides = new Vector4((lowerRight - lowerLeft).AsVector2() * halfTarget, 0, 0);
        if (MathF.Abs(sides.X - texture.Width) > 0.2f) return null;
        (sides.Z, sides.W) = ((upperLeft.X - lowerLeft.X) * halfTarget.X, (upperLeft.Y - lowerLeft.Y) * halfTarget.Y);
        if (Vector4.Distance(sides, new Vector4(texture.Width, 0, 0, texture.Height)) > 0.2f) return null;

        // Centred texts often lie on half pixels. Rounding there would let the glyphs of one line fall either way.
        var pixel = (lowerLeft.AsVector2() + Vector2.One) * halfTarget;
        // Rounds up only from about 0.57, so 10.48 and 10.52 both become 10.
        var whole = new Vector2(MathF.Floor(pixel.X + 0.43f), MathF.Floor(pixel.Y + 0.43f));
        return new Vector4((whole - pixel) / halfTarget, 0, 0);
    }
}
