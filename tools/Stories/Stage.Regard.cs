using System.Text.RegularExpressions;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

// With each line, whoever speaks turns to the one who is meant, and the others look at the speaker and show that they have heard.
internal sealed partial class Stage
{
    private const string NoTurn = "blendOff";
    private const string None = "None";

    /// <summary>A gesture that may still be held when the next line begins.</summary>
    private const float LongSeconds = 3;

    /// <summary>Clear of a neighbour's head: the reach of an arm and half a head.</summary>
    private const float ArmsLength = 0.7f;

    /// <summary>The branches that begin with the answer to a choice.</summary>
    private readonly HashSet<string> answers = [];

    /// <summary>How the lines before have left each puppet, unless branches have joined since.</summary>
    private readonly Dictionary<int, Bearing> bearings = [];

    /// <summary>The names of all who have spoken, the last one at the end.</summary>
    private readonly List<string> spoken = [];

    /// <summary>What each name did with their last line.</summary>
    private readonly Dictionary<string, string> gestures = [];

    /// <summary>The cues of this line have told these what to do.</summary>
    private readonly HashSet<int> directed = [];

    /// <summary>Null for the reader.</summary>
    private Person? addressee;

    private bool isAnswer;

    /// <summary>The step behind a line.</summary>
    /// <param name="line">May set the faces of listeners, as in <c>なお=130</c>.</param>
    public IEnumerable<TreeLine> Act(TreeLine line, string name, string face, string movement, string text)
    {
        var preset = repertoire.Face(line, face);
        var speakers = now.People.FindAll(person => name == Everybody || person.Name == name);
        spoken.Remove(name);
        spoken.Add(name);
        addressee = speakers is not [_] || isAnswer || MeansReader(text) ? null : ListenerOf(name, text);
        isAnswer = false;
        if (line.Settings.Keys.FirstOrDefault(key => key == name || Find(key) is null) is { } absent)
            throw line.Mistake($"{absent} does not listen here");

        var nodes = Arrange(line);
        foreach (var person in now.People.Where(person => !speakers.Contains(person) && !directed.Contains(person.Puppet)))
        {
            var answer = line.Field(person.Name) is [_, ..] asked ? repertoire.Face(line, asked) : AnswerTo(face, movement, person);
            if (Listen(line, person, speakers.FirstOrDefault(), answer) is { } listening) nodes.Add(listening);
        }

        directed.Clear();
        foreach (var speaker in speakers)
            nodes.AddRange(Gesture(line, speaker, preset, WithFreeArm(Vary(movement, speaker.Name, text), speaker, text)));
        signs.Clear();
        if (speakers is []) repertoire.MotionOf(line, movement);
        return nodes is [] ? [] : [line.Step(nodes)];
    }

    /// <summary>Moves the lips of all on stage with one line.</summary>
    public TreeLine SpeakTogether(TreeLine line, string face)
    {
        var (preset, motion) = (repertoire.Face(line, face), repertoire.StageMotionOf(line, "stand"));
        return line.Node<NodeMultipleAction>(
            ("targetpuppetIDs", ForAll(person => person.Puppet)), ("faicalIDs", ForAll(_ => preset)),
            ("motionIDs", ForAll(_ => motion)), ("lipcync", ForAll(_ => true)));

        TreeValue.List ForAll(Func<Person, TreeValue> value) => new([.. now.People.Select(value)]);
    }

    /// <summary>Everybody waits for the reader's answer.</summary>
    public IEnumerable<TreeLine> LookAtReader(TreeLine line)
    {
        if (now.People is []) return [];
        foreach (var person in now.People) bearings[person.Puppet] = bearings.GetValueOrDefault(person.Puppet) with { Gaze = "reader" };
        return
        [
            .. Arrange(line),
            line.Node<NodePuppetMotion>(
                ("targetpuppetIDs", new TreeValue.List([.. now.People.Select(person => (TreeValue)person.Puppet)])),
                ("motionNameHead", NoTurn), ("isHeadTargetCamera", true), ("isMaintainFace", true)),
        ];
    }

    private void ForgetBearings(bool isAnswer)
    {
        this.isAnswer = isAnswer;
        bearings.Clear();
        places.Clear();
    }

    [GeneratedRegex(@"ニックネーム|主人公|(?<!\p{L})先輩")]
    private static partial Regex WordsForReader();

    /// <summary>Something that is there to be seen.</summary>
    [GeneratedRegex("[こそあ](れ|こ|の|っち|ちら|いつ)|ほら|指|見|右|左|角|席")]
    private static partial Regex WordsForThings();

    [GeneratedRegex("ありがとうございました|お願いします|失礼しました|すみません|ごめんなさい")]
    private static partial Regex WordsOfBow();

    private static bool MeansReader(string text) => WordsForReader().IsMatch(text);

    /// <summary>Whoever is called by name, or else was the last to speak.</summary>
    private Person? ListenerOf(string speaker, string text)
    {
        var others = now.People.FindAll(person => person.Name != speaker);
        return others.Find(person => Regex.IsMatch(text, $@"(?<!\p{{L}}){person.Name}(さん|先輩|くん|ちゃん|\P{{L}}|$)"))
            ?? others.MaxBy(person => spoken.IndexOf(person.Name));
    }

    private Person? FacedBy(Person person) =>
        spoken is not [.., var last] ? null : person.Name == last ? addressee : Find(last);

    private bool IsInTalk(Person person) => person == addressee || spoken is [.., var last] && person.Name == last;

    /// <summary>A face settles once somebody else speaks, unless they say something strong.</summary>
    private string AnswerTo(string face, string movement, Person person) => (face, movement) switch
    {
        ("120", _) or ("130", "sad") => "130",
        ("140", "cheer" or "clap" or "laugh") => "110",
        _ => bearings.GetValueOrDefault(person.Puppet).Face is "110" or "140" or "150" ? "150" : "0",
    };

    /// <returns>Null if they do so already.</returns>
    private TreeLine? Listen(TreeLine line, Person person, Person? speaker, string face)
    {
        var gaze = speaker is null ? "look_ahead" : Across(speaker) > Across(person) ? "glance_right" : "glance_left";
        var (before, after) = (bearings.GetValueOrDefault(person.Puppet), new Bearing(face, gaze, IsQuiet: true));
        if (before == after) return null;
        bearings[person.Puppet] = after;
        return line.Node<NodePuppetMotion>(
            ("targetpuppetIDs", new TreeValue.List([person.Puppet])),
            ("motionName", before.IsQuiet ? None : repertoire.StageMotionOf(line, "stand")),
            ("motionNameHead", before.Gaze == gaze ? None : repertoire.MotionOf(line, gaze)), FaceOf(face, isNew: face != before.Face));
    }

    /// <summary>A gesture is made from standing, so that it ends there and not in an earlier pose.</summary>
    private IEnumerable<TreeLine> Gesture(TreeLine line, Person person, string face, string movement)
    {
        var (motion, seconds) = (repertoire.StageMotionOf(line, movement), repertoire.SecondsOf(movement));

        // Out of a bow, a look at the reader would be a stare. A drawn tool stays out until its owner does something else.
        var (seesReader, before) = (addressee is null && movement != "bow", bearings.GetValueOrDefault(person.Puppet));
        var isQuiet = movement is "stand" or "draw" || seconds is > 0 and < LongSeconds;
        bearings[person.Puppet] = new Bearing(face, seesReader ? "reader" : "", isQuiet);
        var (isNewFace, isDraw) = (face != before.Face, movement == "draw");
        if (seconds == 0 && !isDraw) return [Move(motion, 0, isNewFace)];
        var standing = Move(repertoire.StageMotionOf(line, "stand"), 0, isNewFace);
        if (isDraw) standing["isWeaponVisible"] = true;
        return [standing, Move(motion, seconds, isNewFace: false)];

        TreeLine Move(string played, float timer, bool isNewFace) => line.Node<NodePuppetMotion>(
            ("targetpuppetIDs", new TreeValue.List([person.Puppet])), ("motionName", played), ("motionTimer", timer),
            ("motionNameHead", timer == 0 ? NoTurn : None), ("isHeadTargetCamera", seesReader), FaceOf(face, isNewFace));
    }

    /// <summary>A face is an archive of its own, so one that stays is not asked for again.</summary>
    private static (string Key, TreeValue? Value) FaceOf(string face, bool isNew) =>
        isNew ? ("faceanimid", face) : ("isMaintainFace", true);

    /// <summary>Whoever greets with a nod bows, and nobody makes the same gesture with two lines running where another says as much.</summary>
    private string Vary(string movement, string name, string text)
    {
        var isAgain = gestures.GetValueOrDefault(name) == movement;
        return gestures[name] = movement switch
        {
            "nod" when WordsOfBow().IsMatch(text) => "bow",
            "think" when isAgain => "hold_elbow",
            "cheer" when isAgain => "fist_pump",
            "point" when isAgain && text.Any(char.IsLetter) && !WordsForThings().IsMatch(text) => "raise_finger",
            _ => movement,
        };
    }

    /// <summary>An arm goes out where nobody stands, by the left hand if need be: it would lie across a face.</summary>
    /// <remarks>Whoever points at nothing in particular means the one they talk to, and not the edge of the picture.</remarks>
    private string WithFreeArm(string movement, Person person, string text = "")
    {
        // The other hand would give across the own chest, or go up into the sign.
        if (movement == "offer") return TurnOf(person) < 0 ? "offer_left" : movement;
        if (movement == "cheer") return signs.Contains(person.Puppet) ? "cheer_right" : movement;
        if (movement is not ("point" or "wave")) return movement;
        var meansLeft = movement == "point" && Across(addressee ?? person) < Across(person) && !WordsForThings().IsMatch(text);
        if (IsFree(1) && !(meansLeft && IsFree(-1))) return movement;
        return IsFree(-1) ? movement + "_left" : movement == "point" ? "raise_finger" : "nod";

        bool IsFree(int side) => now.People.TrueForAll(other => (Across(other) - Across(person)) * side is <= 0 or > ArmsLength);
    }

    /// <param name="Face">Null for one that nobody knows.</param>
    /// <param name="Gaze">A movement of the head, or "reader"; empty for none.</param>
    private readonly record struct Bearing(string? Face, string Gaze, bool IsQuiet);
}
