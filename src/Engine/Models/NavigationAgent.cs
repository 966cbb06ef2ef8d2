namespace Engine;

/// <summary>Walks its object over an open, level floor: straight to its destination, and round other agents.</summary>
public sealed class NavigationAgent : Component
{
    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Degrees a second.</summary>
    public float AngularSpeed { get; set; } = 360;

    public float Radius { get; set; } = 0.5f;

    /// <summary>Whether the object faces the way it goes.</summary>
    public bool Turns { get; set; } = true;

    /// <summary>None to stand still. If somebody stands there, it waits beside them.</summary>
    public Vector3? Destination { get; set; }

    protected internal override void Update()
    {
        if (Destination is not { } goal) return;
        var way = (goal - GameObject.Position) with { Y = 0 };
        if (way.Length() < 0.001f) return;

        var step = AroundOthers(Vector3.Normalize(way) * Math.Min(way.Length(), Speed * Time.Delta), goal);
        GameObject.Position += step;
        if (!Turns || step == Vector3.Zero) return;

        var (heading, most) = (GameObject.Angles.Y, AngularSpeed * Time.Delta);
        var left = Angles.Wrap(Angles.Facing(step).Y - heading + 180) - 180;
        GameObject.Angles = new Vector3(0, heading + Math.Clamp(left, -most, most), 0);
    }

    protected override void OnEnabled() => Host.Current.World.Agents.Add(this);

    protected override void OnDisabled() => Host.Current.World.Agents.Remove(this);

    private Vector3 AroundOthers(Vector3 step, Vector3 goal)
    {
        foreach (var other in Host.Current.World.Agents)
        {
            var (toOther, room) = ((other.GameObject.Position - GameObject.Position) with { Y = 0 }, Radius + other.Radius);
            if (Vector3.Dot(step, toOther) <= 0 || Vector3.Distance(step, toOther) >= room) continue;
            if (Vector3.Distance(goal, other.GameObject.Position) < room) return Vector3.Zero;

            var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, toOther)) * step.Length();
            return Vector3.Dot(aside, step) < 0 ? -aside : aside;
        }

        return step;
    }
}
