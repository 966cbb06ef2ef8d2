using System.Collections.Immutable;
using CutSceneMaker;
using Engine;
using static ImageEffectFade;

namespace ContentBuilder.Stories;

/// <summary>Follows one story along its branches, knows who stands where, and writes the nodes that bring each change about.</summary>
internal sealed partial class Stage(Repertoire repertoire)
{
    private const string Rain = "env_rain";
    private const float CoverSeconds = 0.3f;
    private const float OffStage = 2;

    private static readonly Dictionary<string, float> Spots = new() { ["left"] = 0.4f, ["centre"] = 0, ["right"] = -0.4f };

    /// <summary>How things stand at each branch and each named choice, as the first way there has found them.</summary>
    private readonly Dictionary<string, State> arrivals = [];

    private State now = new([], Rains: false, Still: null);

    /// <summary>The last step was a choice, a jump or an end, so the next is not reached from it.</summary>
    private bool isCutOff;

    private int puppets;

    /// <summary>The story has started: changes can no longer be made while the screen loads.</summary>
    public bool IsSeen { get; set; }

    public static TreeLine[] EmptyBalloon(TreeLine line) =>
    [
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeOut_Default_))),
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeIn_Default_))),
    ];

    /// <returns>0 for a voice from off stage.</returns>
    public int PuppetOf(string name) => Find(name)?.Puppet ?? 0;

    /// <summary>The step behind a line. A gesture is made from standing, so that it ends there and not in an earlier pose.</summary>
    public IEnumerable<TreeLine> Act(TreeLine line, string name, string face, string movement)
    {
        if (Find(name) is { } acting) movement = WithFreeArm(movement, acting);
        var (preset, motion) = (repertoire.Face(line, face), repertoire.MotionOf(line, movement));
        if (Find(name) is not { } person) return [];
        var seconds = repertoire.SecondsOf(movement);
        return [seconds == 0 ? line.Step(Move(motion, 0)) : line.Step(Move(repertoire.MotionOf(line, "stand"), 0), Move(motion, seconds))];

        TreeLine Move(string played, float timer) => line.Node<NodePuppetMotion>(
            ("targetpuppetIDs", new TreeValue.List([person.Puppet])),
            ("motionName", played), ("motionTimer", timer), ("faceanimid", preset));
    }

    /// <summary>The steps for a run of <c>leave</c>, <c>place</c> and <c>enter</c>: fades out, the change itself, fades in.</summary>
    public List<TreeLine> Change(List<TreeLine> run)
    {
        if (run is not [var first, ..]) return [];
        var place = run.Find(line => line.Word == "place");
        var isHidden = place != null || !IsSeen;
        List<TreeLine> before = place is null ? [] : [.. EmptyBalloon(place), Cover(place, FadeType.FadeOut_Default_)];
        List<TreeLine> change = [];
        List<TreeLine> after = place is null ? [] : [Cover(place, FadeType.FadeIn_Default_)];
        var earlier = now;
        foreach (var line in run)
        {
            switch (line.Word, line.Words)
            {
                case ("place", [var picture]):
                    change.AddRange(Place(line, picture));
                    break;
                case ("leave", [var name]):
                    var leaving = earlier.People.Intersect(now.People).FirstOrDefault(person => person.Name == name)
                        ?? throw line.Mistake($"{name} is not on stage");
                    now = now with { People = now.People.Remove(leaving) };
                    if (!isHidden) before.Add(Fade(line, leaving, visible: false));
                    change.Add(line.Node<NodePuppetDeleter>(("targetpuppetID", leaving.Puppet)));
                    break;
                case ("enter", [var name, var spot]) when Spots.ContainsKey(spot):
                    var entering = Enter(line, name, spot);
                    change.Add(Create(line, entering, isHidden ? entering.X : OffStage));
                    if (!isHidden) after.AddRange([Move(line, entering), Fade(line, entering, visible: true)]);
                    break;
                default: throw line.Unknown();
            }
        }

        if (!IsSeen) return [first.Step(change)];
        var beats = new[] { before, change, after }.Where(nodes => nodes is not []);
        return [.. beats.SelectMany(nodes => new[] { first.Key(), first.Step(nodes) })];
    }

    /// <summary>Notes how things stand for each place that a choice or a jump leads to.</summary>
    public void LeaveBy(TreeLine stop)
    {
        var targets = stop.Children.Prepend(stop).SelectMany(line => line.Settings.Values).OfType<TreeValue.Word>();
        foreach (var target in targets.Where(word => word.Text.StartsWith('@'))) Arrive(target.Text[1..], stop);
        isCutOff = true;
    }

    /// <summary>At a step that choices and jumps can lead to.</summary>
    public void GoOnAt(TreeLine step)
    {
        if (!isCutOff || !arrivals.ContainsKey(step.Name)) Arrive(step.Name, step);
        (now, isCutOff) = (arrivals[step.Name], false);
    }

    private static TreeLine Cover(TreeLine line, FadeType type) =>
        line.Node<NodeFade>(("fadetype", $"{type}"), ("fadetime", CoverSeconds), ("fadeColor", "#283457"));

    private static TreeLine Fade(TreeLine line, Person person, bool visible) =>
        line.Node<NodePuppetVisible>(("targetpuppetID", person.Puppet), ("visible", visible), ("isFade", true));

    /// <summary>Hair that swings would be left behind.</summary>
    private static TreeLine Move(TreeLine line, Person person) =>
        line.Node<NodePuppetMove>(("targetpuppetID", person.Puppet), ("toPos", new Vector3(person.X, person.Y, 0)), ("hairAction", false));

    /// <summary>Those at the sides turn a little towards the middle.</summary>
    private TreeLine Create(TreeLine line, Person person, float x) => line.Node<NodePuppetCreater>(
        ("puppetID", person.Puppet), ("modelID", repertoire.CharacterOf(line, person.Name)), ("uniqueName", person.Name),
        ("position", new Vector3(x, person.Y, 0)), ("rotate", new Vector3(0, -10 * Math.Sign(person.X), 0)));

    /// <summary>An arm goes out where nobody stands, by the left hand if need be: it would lie across a face.</summary>
    private string WithFreeArm(string movement, Person person)
    {
        if (movement is not ("point" or "wave") || IsFree("left")) return movement;
        return IsFree("right") ? movement + "_left" : movement == "point" ? "raise_finger" : movement;

        bool IsFree(string side) => now.People.TrueForAll(other => other.X != person.X + Spots[side]);
    }

    private Person? Find(string name) => now.People.Find(person => person.Name == name);

    private Person Enter(TreeLine line, string name, string spot)
    {
        if (now.People.Find(person => person.Name == name || person.Spot == spot) is { } there)
            throw line.Mistake($"{there.Name} stands {there.Spot} already");
        var entering = new Person(name, spot, repertoire.StatureOf(line, name).Lift, ++puppets);
        now = now with { People = now.People.Add(entering) };
        return entering;
    }

    private List<TreeLine> Place(TreeLine line, string picture)
    {
        List<TreeLine> nodes = [line.Node<NodeBackGround>(("imageID", picture))];
        var rains = repertoire.RainsAt(line, picture);
        if (rains && !now.Rains)
            nodes.Add(line.Node<NodeSoundEffect>(("clipName", Rain), ("tag", Rain), ("setType", "ENV"), ("isLoop", true)));
        if (!rains && now.Rains) nodes.Add(line.Node<NodeEnvOperate>(("tagName", Rain)));
        now = now with { Rains = rains };
        return nodes;
    }

    private void Arrive(string target, TreeLine line)
    {
        if (!arrivals.TryAdd(target, now) && $"{arrivals[target]}" != $"{now}")
            throw line.Mistake($"the ways to {target} join with different stages: [{now}] here, and [{arrivals[target]}] before");
    }

    private sealed record Person(string Name, string Spot, float Y, int Puppet)
    {
        public float X => Spots[Spot];
    }

    /// <param name="Still">The kind of the one that is shown.</param>
    private sealed record State(ImmutableList<Person> People, bool Rains, NodeStill.STILL_TYPE? Still)
    {
        public override string ToString() => string.Join(", ", People
            .Select(person => $"{person.Name} {person.Spot} as puppet {person.Puppet}")
            .Concat(Rains ? ["rain"] : [])
            .Concat(Still is null ? [] : ["a still"]));
    }
}
