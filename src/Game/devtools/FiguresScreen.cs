/*
 * Shows one dressed character whose looks are changed by pairs of next and previous buttons, and
 * can swap it for the whole cast in rows. LoadFinish registers each setting with Offer as a
 * Choice: its labels, its current index and the method that applies it. A button goes through
 * OnGUIEvent to Turn, which moves the index and calls that method. Who and Dye reload the figure
 * and end in Present, while the others act on the figure or the camera directly. LineUp hides the
 * single figure and the panel until a press on the screen calls EndLineUp.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using EyeMode = VeskCharacterFaceAnimator.EyeModeEnum;

/// <summary>Steps through the cast with its faces, motions and dyes, or lines everybody up for a group picture.</summary>
public sealed class FiguresScreen : VeskSceneBase
{
    private const string Template = "Figures";

    /// <summary>
    /// Makes 7 + 8 + 7 = 22 places. LineUp pairs them with the ids in order and leaves out whoever
    /// has no place, so a larger cast needs larger rows.
    /// </summary>
    private static readonly int[] Rows = [7, 8, 7];
    private static readonly int[] Faces = [0, 110, 120, 130, 140, 150];

    /// <summary>For the six dye targets: red, green, blue and alpha from the top byte down.</summary>
    private static readonly (string Name, uint[] Colors)[] Dyes =
    [
        ("なし", [0, 0, 0, 0, 0, 0]),
        ("空", [0x5B9BD0FF, 0xFFF6E0FF, 0xF0C04AFF, 0x2F4A78FF, 0xDDE8F4FF, 0x39456AFF]),
        ("上だけ", [0x6F9B57FF, 0, 0, 0, 0, 0]),
        ("夜", [0x2A2733FF, 0xC4473AFF, 0xC4473AFF, 0xC4473AFF, 0x2A2733FF, 0x2A2733FF]),
    ];

    /// <summary>Where the camera stands and half of what it sees, and how far the figure turns away from it.</summary>
    private static readonly (string Name, float Height, float HalfHeight, float Turn)[] Views =
    [
        ("半身", 0.15f, 0.5f, 0), ("顔", 0.38f, 0.24f, 0), ("全身", -0.22f, 0.96f, 0),
        ("ななめ", -0.22f, 0.96f, 40), ("うしろ", -0.22f, 0.96f, 160),
    ];

    /// <summary>
    /// Also serves as the mode: as long as it has members, a press on the screen ends the group
    /// picture.
    /// </summary>
    private readonly List<ViewCharacterInstance> lineUp = [];
    /// <summary>
    /// The key is at once the tag of the setting's text and the end of its button names, so the
    /// three must agree.
    /// </summary>
    private readonly Dictionary<string, Choice> choices = [];
    private TagManager view = null!;
    /// <summary>
    /// Runs parallel to the labels of the Motion choice, which show the clip while this holds the
    /// motion to play.
    /// </summary>
    private string[] motions = [];
    private bool showsWeapon;

    private static ViewCharacterManager Characters => ViewCharacterManager.Instance;

    private static VeskCharacterController? Figure => Characters.GetCharaMain.Controller;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadBG(3);
        // Matches index 0 of Who and Dye, where both choices start, so that labels and figure
        // agree from the beginning.
        LoadCharacter(Dressed(CharacterTables.Ids[0], Dyes[0].Colors));
    }

    protected override void LoadFinish()
    {
        view = new TagManager(uiObjTable[Template]);

        // Many motions share a clip, and one of each is enough.
        var states = Figure?.autoMotionAdapter?.animator?.Controller?.Layers[0].States ?? [];
        // The default entry keeps the list from being empty when the figure or its animator is
        // missing. Offer reads the first label and Turn divides by their number, so both need at
        // least one.
        var samples = states.DistinctBy(state => state.Clip).DefaultIfEmpty(new AnimatorState()).ToList();
        motions = [.. samples.Select(state => state.Motion)];

        Offer("Who", CharacterTables.Ids.Select(id => $"{id}"), Rebuild);
        Offer("Dye", Dyes.Select(dye => dye.Name), Rebuild);
        Offer("Face", Faces.Select(face => $"{face}"), ShowFace);
        Offer("Eyes", Enum.GetNames<EyeMode>(), ShowFace);
        Offer("Motion", samples.Select(state => $"{state.Clip}"), Move);
        Offer("View", Views.Select(each => each.Name), Frame);
        // Only after all the offers, because ShowFace and Frame look up Face, Eyes and View in
        // choices.
        Present();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // A press is not a click, so after ending the line-up the event leaves through the next
        // line with false.
        if (lineUp is not [] && info is { type: EventTrigger.Type.PointerDown, buttonName: EventInfo.Screen }) EndLineUp();
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_Talk": Figure?.SetTalk(3); return true;
            case "BT_Weapon": Figure?.SetWeaponFade(showsWeapon = !showsWeapon); return true;
            case "BT_Cast": LineUp(); return true;
            // What follows the prefix is the key: BT_NextFace turns Face one step on. A name that
            // was never offered makes the lookup in Turn throw.
            case { } name when name.StartsWith("BT_Next"): return Turn(name["BT_Next".Length..], 1);
            case { } name when name.StartsWith("BT_Previous"): return Turn(name["BT_Previous".Length..], -1);
            default: return false;
        }
    }

    protected override void Term() => lineUp.ForEach(member => member.Release());

    /// <summary>
    /// The colours are cast from uint to int. In C#'s default unchecked context this keeps the 32
    /// bits, so 0xFFF6E0FF becomes a negative number with the same bytes.
    /// </summary>
    private static ViewCharacterManager.TSetupInfo Dressed(int id, uint[] dye) => new()
    {
        _m_charaID = id,
        _m_costumeID = new Packdata.Costume
        {
            master = new()
            {
                asset_id_model = CharacterTables.BodyPath(id),
                part1 = 1, part2 = 2, part3 = 3, part4 = 4, part5 = 5, part6 = 6,
            },
            db = new()
            {
                color_1 = (int)dye[0], color_2 = (int)dye[1], color_3 = (int)dye[2],
                color_4 = (int)dye[3], color_5 = (int)dye[4], color_6 = (int)dye[5],
            },
        },
    };

    private static void Aim(float x, float y, float halfHeight)
    {
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);
        (camera.GameObject.Position, camera.HalfHeight) = (new Vector3(x, y, -2), halfHeight);
    }

    private void Offer(string name, IEnumerable<string> labels, Action show)
    {
        choices[name] = new Choice([.. labels], show);
        view.SetText("Text", name, choices[name].Labels[0]);
    }

    private bool Turn(string name, int by)
    {
        var choice = choices[name];
        // Adding the length first keeps the remainder from going negative: with 4 labels, stepping
        // back from 0 gives (0 - 1 + 4) % 4 = 3, where -1 % 4 would be -1.
        choice.Index = (choice.Index + by + choice.Labels.Length) % choice.Labels.Length;
        view.SetText("Text", name, choice.Labels[choice.Index]);
        choice.Show();
        return true;
    }

    /// <summary>
    /// The reload answers through a callback, and Present applies weapon, face and view only then,
    /// since the new figure does not have them yet.
    /// </summary>
    private void Rebuild() =>
        Characters.ReloadChara(Dressed(CharacterTables.Ids[choices["Who"].Index], Dyes[choices["Dye"].Index].Colors), _ => Present());

    private void Present()
    {
        view.SetText("Text", "Name", Figure?.GameObject.Name ?? "読みこめませんでした");
        Figure?.SetWeaponFade(showsWeapon);
        ShowFace();
        Frame();
    }

    private void ShowFace()
    {
        Figure?.SetFacial(Faces[choices["Face"].Index]);
        // Casts the position among the enum's names to its value, which holds only while the
        // values of EyeMode run from 0 without gaps.
        Figure?.SetEyeMode((EyeMode)choices["Eyes"].Index);
    }

    private void Move() => Figure?.SetMotion(motions[choices["Motion"].Index], 0);

    private void Frame()
    {
        var (_, height, halfHeight, turn) = Views[choices["View"].Index];
        // The sideways shift grows with the visible height, 0.35 for a half height of 0.5 and
        // 0.672 for 0.96, so the figure stands equally far off centre in each view.
        Aim(0.7f * halfHeight, height, halfHeight);
        Characters.GetCharaMain.Euler = new Vector3(0, 180 + turn, 0);
    }

    /// <summary>Three rows, each in front of the one above, as for a school photograph.</summary>
    private void LineUp()
    {
        view.SetActive("GROUP", "Panel", false);
        Characters.GetCharaMain.Active = false;
        Aim(0, 0, halfHeight: 1);
        // Centres each row around x -0.04 with steps of 0.42: seven figures reach from -1.30 to
        // 1.22, eight from -1.51 to 1.43. Each further row stands 0.6 lower and one unit nearer to
        // the camera.
        var places = Rows.SelectMany((count, row) => Enumerable.Range(0, count)
            .Select(column => new Vector3((column - (count - 1) / 2f) * 0.42f - 0.04f, -0.76f - row * 0.6f, -row)));
        foreach (var (id, place) in CharacterTables.Ids.Zip(places))
        {
            // Joins the list before its setup ends, so that EndLineUp and Term also release
            // members that are still loading.
            lineUp.Add(new ViewCharacterInstance());
            lineUp[^1].Setup(new() { _m_charaID = id }, member => Stand(member, place));
        }
    }

    private void Stand(ViewCharacterInstance? member, Vector3 place)
    {
        if (member == null) return;
        member.Position = place;
        member.SetFade(true, 0.3f);
        member.Controller!.SetFacial(Faces[choices["Face"].Index]);
        member.Controller.SetMotion(motions[choices["Motion"].Index], 0);
    }

    private void EndLineUp()
    {
        lineUp.ForEach(member => member.Release());
        lineUp.Clear();
        view.SetActive("GROUP", "Panel", true);
        Characters.GetCharaMain.Active = true;
        // LineUp moved the camera to take in everybody, so the chosen view has to be set again.
        Frame();
    }

    private sealed record Choice(string[] Labels, Action Show)
    {
        public int Index { get; set; }
    }
}
