using System.Collections.Immutable;
using CutSceneMaker;
using Engine;
using static ImageEffectFade;

namespace ContentBuilder.Stories;

/// <summary>Follows one story along its branches, knows who stands where, and writes the nodes that bring each change about.</summary>
internal sealed partial class Stage(Repertoire repertoire)
{
    private const float CoverSeconds = 0.3f;
    private const float WipeSeconds = 0.7f;

    /// <summary>How things stand at each branch and each named choice, as the first way there has found them.</summary>
    private readonly Dictionary<string, State> arrivals = [];

    private State now = new([], Around: null, Still: null, Closer: null, IsBlurred: false, IsMemory: false);

    /// <summary>The last step was a choice, a jump or an end, so the next is not reached from it.</summary>
    private bool isCutOff;

    private int puppets;

    /// <summary>The name of the story.</summary>
    public string Story { get; set; } = "";

    /// <summary>The story has started: changes can no longer be made while the screen loads.</summary>
    public bool IsSeen { get; set; }

    public static TreeLine[] EmptyBalloon(TreeLine line) =>
    [
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeOut_Default_))),
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeIn_Default_))),
    ];

    /// <returns>0 for a voice from off stage.</returns>
    public int PuppetOf(string name) => Find(name)?.Puppet ?? 0;

    /// <summary>The steps for a run of <c>leave</c>, <c>place</c> and <c>enter</c>: fades out, the change itself, fades in.</summary>
    public List<TreeLine> Change(List<TreeLine> run)
    {
        if (run is not [var first, ..]) return [];
        var place = run.Find(line => line.Word == "place");
        var isWipe = place is { Arguments: [_, TreeValue.Word { Text: "wipe" }] };
        var isHidden = place != null || !IsSeen;
        List<TreeLine> before = place is null ? [] : [.. EmptyBalloon(place)];
        List<TreeLine> change = [];
        List<TreeLine> after = [];
        if (isWipe)
        {
            change.Add(place!.Node<NodeTransition>(("transTime", WipeSeconds), ("ruleTexture", "$rule_left_to_right")));
        }
        else if (place != null)
        {
            before.Add(Cover(place, FadeType.FadeOut_Default_));
            after.Add(Cover(place, FadeType.FadeIn_Default_));
        }

        List<(TreeLine Line, Person Person)> entering = [];
        var earlier = now;
        foreach (var line in run)
        {
            switch (line.Word, line.Words)
            {
                case ("place", [var picture, .. [] or ["wipe"]]):
                    change.AddRange(Place(line, picture));
                    break;
                case ("leave", [var name]):
                    var leaving = earlier.People.Intersect(now.People).FirstOrDefault(person => person.Name == name)
                        ?? throw line.Mistake($"{name} is not on stage");
                    now = now with { People = now.People.Remove(leaving) };
                    if (!isHidden) before.Add(Fade(line, leaving, visible: false));
                    change.Add(line.Node<NodePuppetDeleter>(("targetpuppetID", leaving.Puppet)));
                    break;
                case ("enter", [var name, var spot]) when Spots.Contains(spot):
                    entering.Add((line, Enter(line, name, spot)));
                    break;
                case ("closer" or "blur" or "memory", _) when Cue(line) is { } view:
                    change.Add(view);
                    break;
                default: throw line.Unknown();
            }
        }

        // Only now is it known how many share the picture.
        foreach (var (line, person) in entering)
        {
            (isWipe ? before : change).Add(Create(line, person, waits: isWipe || !isHidden));
            if (isWipe) change.Add(Appear(line, person));
            else if (!isHidden) after.AddRange([Appear(line, person), Fade(line, person, visible: true)]);
        }

        (isHidden ? change : before is [] ? after : before).AddRange(Arrange(first, isHidden, makesRoom: true));
        if (!IsSeen) return [first.Step(change)];
        return [.. from nodes in new[] { before, change, after }
                   where nodes is not []
                   from step in new[] { isHidden || nodes == change ? first.Key() : first.Key(NodePuppetVisible.FadeSeconds), first.Step(nodes) }
                   select step];
    }

    /// <summary>Notes how things stand for each place that a choice or a jump leads to.</summary>
    public void LeaveBy(TreeLine stop)
    {
        var targets = stop.Children.Prepend(stop).SelectMany(line => line.Settings.Values).OfType<TreeValue.Word>();
        foreach (var target in targets.Where(word => word.Text.StartsWith('@')))
        {
            Arrive(target.Text[1..], stop);
            if (stop.Is<NodeSelection>()) answers.Add(target.Text[1..]);
        }

        isCutOff = true;
    }

    /// <summary>At a step that choices and jumps can lead to.</summary>
    public void GoOnAt(TreeLine step)
    {
        if (!isCutOff || !arrivals.ContainsKey(step.Name)) Arrive(step.Name, step);
        (now, isCutOff) = (arrivals[step.Name], false);
        ForgetBearings(isAnswer: answers.Contains(step.Name));
    }

    private static TreeLine Cover(TreeLine line, FadeType type) =>
        line.Node<NodeFade>(("fadetype", $"{type}"), ("fadetime", CoverSeconds), ("fadeColor", "#283457"));

    private static TreeLine Fade(TreeLine line, Person person, bool visible) =>
        line.Node<NodePuppetVisible>(("targetpuppetID", person.Puppet), ("visible", visible), ("isFade", true));

    private Person? Find(string name) => now.People.Find(person => person.Name == name);

    private Person Enter(TreeLine line, string name, string spot)
    {
        if (now.People.Find(person => person.Name == name || person.Spot == spot) is { } there)
            throw line.Mistake($"{there.Name} stands {there.Spot} already");
        var (height, lift) = repertoire.StatureOf(line, name);
        var entering = new Person(name, spot, ++puppets, height, lift);
        now = now with { People = now.People.Add(entering).Sort((one, other) => Spots.IndexOf(one.Spot) - Spots.IndexOf(other.Spot)) };
        return entering;
    }

    private List<TreeLine> Place(TreeLine line, string picture)
    {
        List<TreeLine> nodes = [line.Node<NodeBackGround>(("imageID", picture))];
        nodes.AddRange(Surround(line, repertoire.SoundAround(line, picture, Story)));
        hushed = null;
        if (now.Closer != null) nodes.Add(Look(line, null));
        if (now.IsBlurred) nodes.Add(Blur(line, false));
        if (now.IsMemory) nodes.Add(Tint(line, false));
        return nodes;
    }

    private List<TreeLine> Surround(TreeLine line, string? around)
    {
        List<TreeLine> nodes = [];
        if (around == now.Around) return nodes;
        if (now.Around != null) nodes.Add(line.Node<NodeEnvOperate>(("tagName", now.Around)));
        if (around != null) nodes.Add(line.Node<NodeSoundEffect>(("clipName", around), ("tag", around), ("setType", "ENV"), ("isLoop", true)));
        now = now with { Around = around };
        return nodes;
    }

    private void Arrive(string target, TreeLine line)
    {
        if (!arrivals.TryAdd(target, now) && $"{arrivals[target]}" != $"{now}")
            throw line.Mistake($"the ways to {target} join with different stages: [{now}] here, and [{arrivals[target]}] before");
    }

    private sealed record Person(string Name, string Spot, int Puppet, float Height, float Lift);

    /// <summary>All that stays until it is taken back, and so must be alike wherever branches join.</summary>
    /// <param name="Around">The loop that sounds.</param>
    /// <param name="Still">The kind of the one that is shown.</param>
    /// <param name="Closer">Who is seen from nearer; empty for everybody.</param>
    private sealed record State(
        ImmutableList<Person> People, string? Around, NodeStill.STILL_TYPE? Still, string? Closer, bool IsBlurred, bool IsMemory)
    {
        public override string ToString() => string.Join(", ", People
            .Select(person => $"{person.Name} {person.Spot} as puppet {person.Puppet}")
            .Concat(Around is null ? [] : [Around])
            .Concat(Still is null ? [] : ["a still"])
            .Concat(Closer is null ? [] : [$"closer {Closer}".TrimEnd()])
            .Concat(IsBlurred ? ["blur"] : [])
            .Concat(IsMemory ? ["memory"] : []));
    }
}
