/*
 * Turns each talk or pair source into template lines and collects the murmurs that its texts need.
 * A .talk is read line by line into two lists, what is said and who stands where, and goes into an
 * archive of its own. A .pair keeps its entries as written, gains a voice clip for each text, and
 * becomes built in together with its murmurs. Both ask a fresh Voices for sounds while the lines
 * are built, so the murmurs must be fetched only afterwards.
 */
using ContentBuilder.Templates;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>What is said in VR: an archive for each talk on the roof, and a built-in template for each event for two.</summary>
internal sealed class TalkRecipe : IRecipe
{
    public const string Folder = "content/world/talks";

    /// <summary>
    /// Two game sources are listed because their content ends up in the output: gestures are stored
    /// as positions in MotionID_Full, and VrBalloon decides how long a voice must last.
    /// </summary>
    private static readonly string[] Inputs =
    [
        "tools/Stories", "tools/Templates/LineReading.cs", "src/Game/story/authoring/VisualEditorData.Motions.cs",
        "src/Game/vr/VrBalloon.cs", .. Voices.Inputs, .. Repertoire.Inputs,
    ];

    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files(Folder, "*.talk").Concat(sources.Files(Folder, "*.pair"))
        let name = Path.GetFileNameWithoutExtension(path)
        select new Job(name, [path, .. Inputs], output =>
        {
            var (voices, source) = (new Voices(sources), TreeText.Parse(sources.Text(path), path)[0]);
            if (path.EndsWith(".talk", StringComparison.Ordinal))
            {
                // This has to come before Murmurs, which lists only what Talk has asked for.
                var talk = TreeText.ToFile(name, Talk(source, new Repertoire(sources), voices));
                output.Packed(talk, [.. voices.Murmurs(sources.BuiltBefore(name))]);
                return;
            }

            output.BuiltIn(TreeText.ToFile(name, Pair(source, voices)));
            foreach (var murmur in voices.Murmurs(reusing: [])) output.BuiltIn(murmur);
        });

    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public static TreeLine Talk(TreeLine source, Repertoire repertoire, Voices voices)
    {
        var root = source.Derive("object", source.Name);
        var (lines, cast) = (Holder<VRClusterDataTalk>(root, "Talk"), Holder<VRClusterDataCharacter>(root, "Character"));
        Dictionary<string, int> places = [];
        // Waits add up until somebody speaks: "wait 1" and "wait 0.5" give the next line an
        // m_fWait of 1.5.
        var wait = 0f;
        foreach (var line in source.Children)
        {
            switch (line.Word, line.Words)
            {
                case ("stand", [var name, var word]):
                    if (!int.TryParse(word, out var place) || place is < 1 or > VRTalkManager.mc_nCharaMax)
                        throw line.Mistake($"there is no place {word}");
                    // With A on place 1, "stand B 1" fails because the place is taken, and "stand
                    // A 2" because A already stands.
                    if (places.ContainsValue(place) || !places.TryAdd(name, place)) throw line.Mistake("one place for each, and one on each");
                    cast.Add(line.Derive("-", "data", ("m_nCharacterID", repertoire.CharacterOf(line, name)), ("m_nPositionID", place)));
                    break;
                case ("wait", [var seconds]):
                    wait += line.Number(seconds);
                    break;
                case ("say", [var name, var face, var gesture, var text]):
                    // Lines are read in order, so a speaker's "stand" must come before the first
                    // "say".
                    if (!places.ContainsKey(name)) throw line.Mistake($"{name} does not stand here");
                    var (speaker, look) = (repertoire.CharacterOf(line, name), repertoire.Face(line, face));
                    lines.Add(line.Derive("-", "contents",
                        ("m_fWait", wait), ("m_nSpeakCharacter", speaker), ("m_nMotionID", MotionID(line, gesture)), ("m_nFaceID", look),
                        ("m_cAudioClip", Voice(line, name, text, voices)), ("text", new TreeValue.Quoted(text))));
                    // The pause belongs to the line just written; the next one starts counting
                    // afresh.
                    wait = 0;
                    // A gesture that takes no time needs no second entry. Any other gets one
                    // below, without text or clip, that returns the speaker to "stand" with the
                    // same face.
                    if (repertoire.SecondsOf(gesture) == 0) break;

                    // A motion stays until the speaker's next line. One without words passes in a frame, and takes the arm down.
                    lines.Add(line.Derive("-", "contents",
                        ("m_fWait", 0), ("m_nSpeakCharacter", speaker), ("m_nMotionID", MotionID(line, "stand")), ("m_nFaceID", look)));
                    break;
                default:
                    throw line.Unknown();
            }
        }

        return root;

        // The number is the motion's position in MotionID_Full, so reordering that list changes
        // the meaning of talks already built. A motion that is not in it gives -1 and is refused.
        int MotionID(TreeLine line, string gesture) =>
            VisualEditorData.MotionID_Full.ToList().IndexOf(repertoire.MotionOf(line, gesture)) is >= 0 and var id
                ? id
                : throw line.Mistake($"a talk cannot name the gesture {gesture}");
    }

    /// <summary>The entries are written out; each that has a text gets its voice.</summary>
    private static TreeLine Pair(TreeLine source, Voices voices)
    {
        var (root, data) = (source.Derive("object", source.Name), source.Derive("+", nameof(VRPairEventData)));
        root.Children.Add(data);
        // The entries are the source's own lines, not copies, so the clips set below are written
        // into the source as well.
        data.Children.AddRange(source.Children);
        // An entry without a text stays as it is. All voices come from the one speaker named on
        // the source.
        foreach (var entry in data.Children.Where(entry => entry["text"] != null))
            entry["clipVoice"] = Voice(entry, source.Field("speaker"), entry.Field("text"), voices);
        return root;
    }

    /// <summary>A line stays for as long as its voice plays, and a murmur alone is over before the line has been read.</summary>
    private static string Voice(TreeLine line, string name, string text, Voices voices) =>
        "$" + voices.Ask(voices.Find(name) ?? throw line.Mistake($"nobody in the cast is called {name}"), text, VrBalloon.SecondsToRead(text));

    /// <returns>The list of the lines below the new child's component.</returns>
    private static List<TreeLine> Holder<T>(TreeLine root, string name) where T : Component =>
        Figures.Archive.Add(Figures.Archive.Add(root, "object", name), "+", typeof(T).Name).Children;
}
