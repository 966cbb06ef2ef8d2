using CutSceneMaker;
using Engine;
using static ImageEffectFade;

namespace ContentBuilder.Stories;

// Changes that stand together are played together, on beats of their own.
internal sealed partial class Stage
{
    private const float CoverSeconds = 0.3f;
    private const float WipeSeconds = 0.7f;

    public static TreeLine[] EmptyBalloon(TreeLine line) =>
    [
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeOut_Default_))),
        line.Node<NodeFade>(("messageOn", true), ("fadetype", nameof(FadeType.FadeIn_Default_))),
    ];

    /// <summary>The steps for a run of <c>leave</c>, <c>place</c> and <c>enter</c>, and of views that belong to the place.</summary>
    public List<TreeLine> Change(List<TreeLine> run)
    {
        if (run is not [var first, ..]) return [];
        var place = run.Find(line => line.Word == "place");
        var (isSeen, isWipe) = (place is null && IsSeen, place?.Words is [_, "wipe"]);
        var (before, change, after) = Curtain(place, isWipe);
        var earlier = now;
        foreach (var line in run)
        {
            switch (line.Word, line.Words)
            {
                case ("place", [var picture, .. [] or ["wipe"]]):
                    change.AddRange(Place(line, picture));
                    break;
                case ("leave", [var name]):
                    var leaving = Leave(line, name, earlier);
                    if (isSeen) before.Add(Fade(line, leaving, visible: false));
                    change.Add(line.Node<NodePuppetDeleter>(("targetpuppetID", leaving.Puppet)));
                    break;
                case ("enter", [var name, var spot]) when Spots.Contains(spot):
                    Enter(line, name, spot);
                    break;
                case ("closer" or "blur" or "memory", _) when Cue(line) is { } view:
                    change.Add(view);
                    break;
                default: throw line.Unknown();
            }
        }

        // Only now is it known how many share the picture.
        foreach (var person in now.People.Except(earlier.People))
        {
            var line = run.Find(line => line.Word == "enter" && line.Name == person.Name)!;
            (isWipe ? before : change).Add(Create(line, person, waits: isSeen || isWipe));
            if (isWipe) change.Add(Appear(line, person));
            if (isSeen) after.AddRange([Appear(line, person), Fade(line, person, visible: true)]);
        }

        (!isSeen ? change : before is [] ? after : before).AddRange(Arrange(first, isHidden: !isSeen, makesRoom: true));

        // What is heard at the place comes last: the picture waits for the figures, but not for it.
        if (place != null) change.AddRange(Surround(place, repertoire.SoundAround(place, place.Words[0], Story)));
        if (!IsSeen) return [first.Step(change)];
        return [.. Beat(before, isSeen), .. Beat(change), .. Beat(after, isSeen)];

        // While people are seen, a beat is over with their fades, though the last bit of a way may be left.
        IEnumerable<TreeLine> Beat(List<TreeLine> nodes, bool isSeen = false) =>
            nodes is [] ? [] : [isSeen ? first.Key(NodePuppetVisible.FadeSeconds) : first.Key(), first.Step(nodes)];
    }

    /// <summary>What hides the change of a place: a cover before and after it, or a wipe with which it begins.</summary>
    private static (List<TreeLine> Before, List<TreeLine> Change, List<TreeLine> After) Curtain(TreeLine? place, bool isWipe)
    {
        if (place is null) return ([], [], []);
        if (!isWipe) return ([.. EmptyBalloon(place), Cover(FadeType.FadeOut_Default_)], [], [Cover(FadeType.FadeIn_Default_)]);
        var wipe = place.Node<NodeTransition>(("transTime", WipeSeconds), ("ruleTexture", "$rule_left_to_right"));
        return ([.. EmptyBalloon(place)], [wipe], []);

        TreeLine Cover(FadeType type) =>
            place.Node<NodeFade>(("fadetype", $"{type}"), ("fadetime", CoverSeconds), ("fadeColor", "#283457"));
    }

    private static TreeLine Fade(TreeLine line, Person person, bool visible) =>
        line.Node<NodePuppetVisible>(("targetpuppetID", person.Puppet), ("visible", visible), ("isFade", true));

    private List<TreeLine> Place(TreeLine line, string picture)
    {
        List<TreeLine> nodes = [line.Node<NodeBackGround>(("imageID", picture))];
        if (now.Closer != null) nodes.Add(Look(line, null));
        if (now.IsBlurred) nodes.Add(Blur(line, false));
        if (now.IsMemory) nodes.Add(Tint(line, false));
        return nodes;
    }

    private List<TreeLine> Surround(TreeLine line, string? around)
    {
        List<TreeLine> nodes = [];
        hushed = null;
        if (around == now.Around) return nodes;
        if (now.Around != null) nodes.Add(line.Node<NodeEnvOperate>(("tagName", now.Around)));
        if (around != null) nodes.Add(line.Node<NodeSoundEffect>(("clipName", around), ("tag", around), ("setType", "ENV"), ("isLoop", true)));
        now = now with { Around = around };
        return nodes;
    }

    private void Enter(TreeLine line, string name, string spot)
    {
        if (now.People.Find(person => person.Name == name || person.Spot == spot) is { } there)
            throw line.Mistake($"{there.Name} stands {there.Spot} already");
        var (height, lift) = repertoire.StatureOf(line, name);
        var people = now.People.Add(new Person(name, spot, ++puppets, height, lift));
        now = now with { People = people.Sort((one, other) => Spots.IndexOf(one.Spot) - Spots.IndexOf(other.Spot)) };
    }

    private Person Leave(TreeLine line, string name, State earlier)
    {
        if (now.Closer == name) throw line.Mistake($"{name} is seen from near: \"wider\" comes first");
        var leaving = earlier.People.Intersect(now.People).FirstOrDefault(person => person.Name == name)
            ?? throw line.Mistake($"{name} is not on stage");
        now = now with { People = now.People.Remove(leaving) };
        return leaving;
    }
}
