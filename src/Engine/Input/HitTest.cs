namespace Engine;

/// <summary>An object with a graphic under the pointer, and the camera through which it is seen.</summary>
public readonly record struct Hit(GameObject Target, Camera Camera);

/// <summary>Finds the topmost graphic that takes hits: by camera, then by canvas, then in tree order.</summary>
public static class HitTest
{
    /// <param name="pixel">From the lower left of the drawing area. Nothing is hit over the bars.</param>
    public static Hit? At(Vector2 pixel)
    {
        var host = Host.Current;
        if (!new Rect(Vector2.Zero, host.ScreenSize).Contains(pixel)) return null;

        Hit? top = null;
        var topRank = (float.MinValue, int.MinValue);
        foreach (var camera in host.World.Cameras)
        {
            if (camera.Target is not null || !camera.Covers(pixel)) continue;
            var ray = camera.ScreenToRay(pixel);
            foreach (var canvas in host.World.Canvases)
            {
                var rank = (camera.Order, canvas.Order);
                if (rank.CompareTo(topRank) < 0 || !canvas.IsDrawnBy(camera)) continue;
                if (Topmost(canvas.GameObject, ray) is { } target) (top, topRank) = (new Hit(target, camera), rank);
            }
        }

        return top;
    }

    /// <summary>What a camera looks straight at, on the canvases that stand in the world. The camera may be switched off.</summary>
    public static GameObject? Ahead(Camera camera)
    {
        var ray = new Ray(camera.GameObject.Position, camera.GameObject.Forward);
        var (top, topOrder) = (default(GameObject), int.MinValue);
        foreach (var canvas in Host.Current.World.Canvases)
        {
            if (canvas.Mode != CanvasMode.World || canvas.Order < topOrder || !canvas.IsDrawnBy(camera)) continue;
            if (Topmost(canvas.GameObject, ray) is not { } target) continue;
            if (Vector3.Dot(target.Position - ray.Origin, ray.Direction) > 0) (top, topOrder) = (target, canvas.Order);
        }

        return top;
    }

    /// <summary>A pixel at which a press reaches the object or something below it. None while it is hidden or covered.</summary>
    public static Vector2? PixelOf(GameObject target)
    {
        if (!target.IsActive || target.GetComponentAbove<Canvas>() is not { } canvas) return null;
        var pixels =
            from camera in Host.Current.World.Cameras
            where canvas.IsDrawnBy(camera)
            from graphic in target.GetComponentsBelow<Graphic>()
            from point in Probes(graphic.GameObject.Rect)
            select camera.WorldToScreen(graphic.GameObject.ToWorld(new Vector3(point, 0)));

        // A button inside the target would take the press for itself.
        var own = PointerRouter.Nearest<IPointerHandler>(target);
        foreach (var pixel in pixels)
        {
            if (At(pixel)?.Target is not { } hit || !hit.IsBelow(target)) continue;
            if (own != target || PointerRouter.Nearest<IPointerHandler>(hit) == target) return pixel;
        }

        return null;
    }

    /// <summary>The centre first, then points towards the edges and corners.</summary>
    private static IEnumerable<Vector2> Probes(Rect area)
    {
        float[] shares = [0.5f, 0.15f, 0.85f];
        return shares.SelectMany(_ => shares, (x, y) => area.Min + area.Size * new Vector2(x, y));
    }

    private static GameObject? Topmost(GameObject node, Ray ray)
    {
        var takesHits = false;
        foreach (var component in node.ComponentArray)
        {
            if (!component.IsActive) continue;
            if (component is CanvasGroup { BlocksHits: false }) return null;
            if (component is RectClip or Mask && !Meets(node, ray)) return null;
            takesHits |= component is Graphic { TakesHits: true } and not FadeImage { Range: <= 0 };
        }

        for (var i = node.ChildList.Count - 1; i >= 0; i--)
        {
            var child = node.ChildList[i];
            if (!child.IsActive || child.GetComponent<Canvas>() is { IsActive: true }) continue;
            if (Topmost(child, ray) is { } target) return target;
        }

        // The rotation says which side is seen, so a picture mirrored by its scale still faces the player.
        return takesHits && Meets(node, ray) && Vector3.Dot(node.Forward, ray.Direction) > 0 ? node : null;
    }

    private static bool Meets(GameObject node, Ray ray) => node.TryMeet(ray, out var point) && node.Rect.Contains(point);
}
