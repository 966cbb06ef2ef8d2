using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

// Where everybody stands follows from the whole stage, so people make way when somebody comes, and close up when somebody goes.
internal sealed partial class Stage
{
    private const float OffStage = 2;

    /// <summary>From the middle of the picture to where nobody stands any more. Left is positive.</summary>
    private const float HalfWidth = 0.8f;

    /// <summary>The same on the side where a small still lies.</summary>
    private const float HalfWidthBesideStill = 0.28f;

    /// <summary>Below this, three people with a still beside them would touch at full size.</summary>
    private const float ElbowRoom = 0.45f;

    private const float BodyTurn = 26;
    private const float EyesBelowTop = 0.2f;

    /// <summary>A way that slows down is over after two fifths of its time.</summary>
    private const float WaySeconds = 1;

    /// <summary>From left to right.</summary>
    private static readonly List<string> Spots = ["left", "centre", "right"];

    /// <summary>Where each puppet has been sent, unless branches have joined since.</summary>
    private readonly Dictionary<int, Standing> places = [];

    /// <summary>By how much people are larger than usual.</summary>
    private float Nearness => (now.Closer, now.People.Count) switch
    {
        ([_, ..], _) or ("", 1) => 0.35f,
        ("", 2) => 0.22f,
        ("", _) => 0.1f,
        (_, > 1) when Share < ElbowRoom => -0.2f,
        _ => 0,
    };

    /// <summary>The part of the picture that each has.</summary>
    private float Share => (HalfWidth + (now.Still == NodeStill.STILL_TYPE.MINI_STILL ? HalfWidthBesideStill : HalfWidth)) / now.People.Count;

    /// <summary>Sends everybody to their places who does not stand there yet.</summary>
    /// <param name="makesRoom">For somebody who comes: arms go down too.</param>
    public List<TreeLine> Arrange(TreeLine line, bool isHidden = false, bool makesRoom = false)
    {
        List<TreeLine> ways = [];
        foreach (var person in now.People)
        {
            var place = PlaceOf(person);
            if (places.TryGetValue(person.Puppet, out var old) && old == place) continue;
            places[person.Puppet] = place;
            var way = line.Node<NodePuppetMove>(
                ("targetpuppetID", person.Puppet), ("toPos", place.At), ("isKeepAngle", false), ("rotate", new Vector3(0, place.Turn, 0)));
            if (makesRoom && bearings.TryGetValue(person.Puppet, out var bearing) && !bearing.IsQuiet)
            {
                (way["playMotion"], way["motionName"]) = (true, repertoire.StageMotionOf(line, "stand"));
                bearings[person.Puppet] = bearing with { IsQuiet = true };
            }

            if (isHidden) way["hairAction"] = false;
            else (way["Mtype"], way["fadeTime"]) = (nameof(NodePuppetMove.moveType.lerpAnim), WaySeconds);
            ways.Add(way);
        }

        return ways;
    }

    /// <param name="waits">Off stage, so that nobody sees it being built.</param>
    private TreeLine Create(TreeLine line, Person person, bool waits)
    {
        var place = places[person.Puppet] = PlaceOf(person);
        return line.Node<NodePuppetCreater>(
            ("puppetID", person.Puppet), ("modelID", repertoire.CharacterOf(line, person.Name)), ("uniqueName", person.Name),
            ("position", waits ? place.At with { X = OffStage } : place.At), ("rotate", new Vector3(0, place.Turn, 0)),
            ("motionName", repertoire.StageMotionOf(line, "stand")));
    }

    /// <summary>Hair that swings would be left behind.</summary>
    private TreeLine Appear(TreeLine line, Person person) =>
        line.Node<NodePuppetMove>(("targetpuppetID", person.Puppet), ("toPos", PlaceOf(person).At), ("hairAction", false));

    private Standing PlaceOf(Person person)
    {
        var (x, z) = (Across(person), Nearness);

        // In a view of one alone, the others are beside the picture.
        if (now.Closer is [_, ..] name && Find(name) is { } seen) x = 0.12f * Math.Sign(Across(seen)) + 2.4f * (x - Across(seen));

        // Whoever comes nearer grows about the eyes, not about the feet.
        var y = person.Lift - z * (person.Height - EyesBelowTop - 1);
        return new Standing(new Vector3(x, y, z), TurnOf(person));
    }

    /// <summary>Whoever stands between two others follows their talk with the head alone, or the body would swing at every line.</summary>
    private float TurnOf(Person person)
    {
        // The middle one of three stands a rounding error beside the middle.
        var turn = BodyTurn * Math.Sign(MathF.Round(Across(FacedBy(person)) - Across(person), 3));
        var isBetween = now.People.IndexOf(person) > 0 && now.People[^1] != person;
        return !isBetween || IsInTalk(person) || !places.TryGetValue(person.Puppet, out var before) || before.Turn == turn ? turn : 0;
    }

    /// <summary>The middle of somebody's part, or of the picture for nobody.</summary>
    private float Across(Person? person) =>
        person is null ? 0 : Share * (now.People.Count - now.People.IndexOf(person) - 0.5f) - HalfWidth;

    private readonly record struct Standing(Vector3 At, float Turn);
}
