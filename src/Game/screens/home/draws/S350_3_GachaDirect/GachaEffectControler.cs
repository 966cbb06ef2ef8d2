/*
 * Plays a draw as an animation: first the capsules, then the badges one after the other in large.
 * StartGachaAnimation runs Present as a frame task, which waits for LoadAll, calls Reveal and then
 * SetShowBadgeByRarity for each badge, and ends in Skip. The screen's skip button calls Skip too,
 * so both ways out set the same last picture and report to the screen through OnEndAnimation.
 * Loading is tracked by two counters, which IsLoaded compares for the screen and for LoadAll
 * alike.
 */
using ZevLib;
using static GachaVoice;

namespace Gacha;

/// <summary>The presentation of a draw: a capsule for each badge, silver or gold, and then each badge large. It serves one draw.</summary>
public sealed class GachaEffectControler : Component
{
    private const string SE_MakeBadge = "se_0033";
    private const string SE_GetBadge = "se_0031";

    /// <summary>
    /// A slow reveal waits about 1.1 seconds (0.1 + 0.4 + 0.6) and a brisk one 0.5. FlashIn has to
    /// stay shorter than Open, or the light would start to fade while it is still rising.
    /// </summary>
    private static readonly Pace Slowly = new(CapsuleMachine.Normal, Drop: 0.4f, FlashIn: 0.4f, Open: 0.6f, FlashOut: 0.2f);
    private static readonly Pace Briskly = new(CapsuleMachine.Fast, Drop: 0.1f, FlashIn: 0.2f, Open: 0.3f, FlashOut: 0.1f);

    public GameObject GachaGO = null!;

    /// <summary>All that the final background covers, which then need not be painted.</summary>
    public GameObject shop = null!;

    public GameObject presenter = null!;
    public CapsuleMachine animator = null!;
    public GameObject NormalEffect = null!, RareEffect = null!, NormalBadgeEffect = null!, RareBadgeEffect = null!;
    public GameObject still = null!;
    public Image badge = null!;

    /// <summary>By <see cref="PlateColor"/>.</summary>
    public GameObject[] plate = [];

    public GameObject fullInitBg = null!, fullEffect = null!;
    public Image CartainBg = null!, firstBg = null!, presenterBg = null!, finalBg = null!;

    /// <summary>The confetti.</summary>
    public GameObject Kamifubuki = null!;

    public GameObject SkipButton = null!;

    /// <summary>From this rarity on a badge is gold.</summary>
    public uint borderRarity = 4;

    /// <summary>It starts by itself, with samples.</summary>
    public bool isDebugMode;

    public Sprite? silverFirstBg, goldFirstBg, silverCartainBg, goldCartainBg;
    public Sprite? silverFinalBg, goldFinalBg, silverPresenterBg, goldPresenterBg;

    private List<Packdata.Badge> badgeList = [];
    private bool downloadError;
    /// <summary>
    /// Pictures asked for. currentAbQue counts those answered, whether they came or failed.
    /// </summary>
    private int abQue;
    private int currentAbQue;
    private FrameTask? GachaAnimation;
    /// <summary>
    /// Set by Skip and not cleared again, so a second StartGachaAnimation on the same object could
    /// not report its end.
    /// </summary>
    private bool hasEnded;

    public enum PlateColor { SILVER, GOLD }

    /// <summary>Pictures and presenter have come, or failed to.</summary>
    public bool IsLoaded => hasEnded || (currentAbQue >= abQue && animator.IsSettled);

    /// <summary>
    /// Looked up by name at each use. Where no such screen exists the result is null, and the calls
    /// on it are left out.
    /// </summary>
    private static S350_3_GachaDirect? Screen => GameObject.Find("_root")?.GetComponent<S350_3_GachaDirect>();

    /// <summary>
    /// Without badges this is 0, which counts as silver under the default border of 4.
    /// </summary>
    private uint HighestRarity => badgeList.Select(RarityOf).DefaultIfEmpty().Max();

    /// <summary>Without badges it ends inside this call.</summary>
    public void StartGachaAnimation(List<Packdata.Badge> badges)
    {
        badgeList = badges;
        GachaAnimation?.Stop();
        if (badges is []) Skip();
        else GachaAnimation = StartTask(Present());
    }

    /// <summary>Goes to the last picture and hands over to the screen, once.</summary>
    public void Skip()
    {
        // A press on the skip button and the regular end can both arrive here. A second pass would
        // call OnEndAnimation again and open the result twice.
        if (hasEnded) return;
        hasEnded = true;
        // Stopped before the objects are switched, so that Present cannot go on and change the
        // last picture.
        GachaAnimation?.Stop();
        SetActive(false, SkipButton, GachaGO);
        SetActive(true, finalBg.GameObject, fullEffect, Kamifubuki);
        // Present leaves the background in the colour of the last badge shown. The final picture
        // takes that of the best one: rarities 4, 1, 2 end in gold.
        SetFinalBgColorByRarity(HighestRarity);
        Screen?.OnEndAnimation();
    }

    public void SetCameraMode(bool isPers) => presenter.GetComponentBelow<VeskCharacterController>()?.SetCameraMode(isPers);

    protected override void OnCreated()
    {
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI);
        // The canvases in this tree are given the UI camera at run time.
        foreach (var canvas in GameObject.GetComponentsBelow<Canvas>()) canvas.Camera = camera;
    }

    protected override void Start()
    {
        if (!isDebugMode) return;
        uint[] rarities = [1, 2, 4, 4, 1, 2];
        StartGachaAnimation([.. rarities.Select((rarity, i) =>
            new Packdata.Badge { master_badge = new() { asset_id = $"Badge/badge_{i + 1:00000}.bundle", rarity = rarity } })]);
    }

    private static uint RarityOf(Packdata.Badge drawn) => drawn.master_badge.rarity;

    /// <summary>
    /// Badge/badge_00001.bundle becomes Badge/b_badge_00001.bundle. The folder name stays, as the
    /// search is case-sensitive and includes the underscore.
    /// </summary>
    private static string LargePictureOf(Packdata.Badge drawn) => drawn.master_badge.asset_id.Replace("badge_", "b_badge_");

    private static void SetActive(bool active, params ReadOnlySpan<GameObject> objects)
    {
        foreach (var part in objects) part.SetActive(active);
    }

    private IEnumerator Present()
    {
        yield return LoadAll();
        // One missing picture is enough to drop the animation. The task ends here, and the
        // callback given to the screen leads on to the result.
        if (downloadError)
        {
            // The draw is paid for, so its result is shown all the same.
            Screen?.OnAssetBundleDownloadError(() =>
            {
                Skip();
                return true;
            });
            yield break;
        }

        PlayVoice(VOICE_TYPE.GACHA_SHORT);
        SetActive(true, SkipButton, fullInitBg, fullEffect, presenter);
        // The best badge sets the colour, so the opening already hints at gold before any capsule
        // has dropped.
        SetFirstBgColorByRarity(HighestRarity);
        // Has to come before SetCameraMode, which searches below the presenter for the figure that
        // Appear places there.
        animator.Appear();
        SetCameraMode(true);
        yield return Wait.Seconds(1);

        still.SetActive(false);
        presenterBg.GameObject.SetActive(true);
        // The first and the last capsule are slow and those between are brisk. Nine badges take
        // about 5.7 seconds: 2 × 1.1 + 7 × 0.5.
        foreach (var (i, drawn) in badgeList.Index())
            yield return Reveal(RarityOf(drawn), i == 0 || i == badgeList.Count - 1 ? Slowly : Briskly);

        PlayVoice(VOICE_TYPE.RESULT);
        SetActive(false, shop, presenter, presenterBg.GameObject);
        SetActive(true, badge.GameObject, finalBg.GameObject, Kamifubuki);
        foreach (var drawn in badgeList)
        {
            SetFinalBgColorByRarity(RarityOf(drawn));
            yield return SetShowBadgeByRarity(LargePictureOf(drawn), RarityOf(drawn));
        }

        // The regular end takes the same path as a skip, which switches off the skip button and
        // tells the screen.
        Skip();
    }

    private IEnumerator LoadAll()
    {
        // Raised before the figure and the pictures are requested. If the figure settled while
        // this was still 0, IsLoaded would be true too early. Nine badges ask for 18 pictures.
        abQue += 2 * badgeList.Count;
        animator.BuildFigure();
        // The large picture is shown by this class; the one under the plain asset_id is named in
        // the screen's result dialog.
        foreach (var name in badgeList.SelectMany(drawn => new[] { LargePictureOf(drawn), drawn.master_badge.asset_id }))
            ResourceManager.Instance.Load(name, isBundle: true, OnAssetBundleLoad, tag: VeskSceneBase.RESOURCE_HASH_TAG);
        do yield return Wait.Seconds(0.1f);
        while (!IsLoaded);
        yield return Wait.Seconds(0.5f);
    }

    private void OnAssetBundleLoad(ResourceItem item, object? userdata)
    {
        // Counted before the failure is checked. A failed picture must count as answered too, or
        // IsLoaded would stay false and the wait in LoadAll would not end.
        currentAbQue++;
        if (item.resource != null) return;
        downloadError = true;
        Log.Error("Download error");
    }

    private IEnumerator Reveal(uint rarity, Pace pace)
    {
        animator.SetTrigger(pace.Trigger);
        yield return Wait.Seconds(0.1f);
        SetPlateColorByRarity(rarity);
        yield return Wait.Seconds(pace.Drop);
        // The tween runs beside this task and does not hold it up; the waits alone set the rhythm.
        FlashPresenterBg(1, pace.FlashIn);
        SetEffectByRarity(rarity);
        if (IsRare(rarity)) animator.Rejoice();
        SoundManager.Instance.playSE(SE_MakeBadge, loop: false, volume: 1);
        yield return Wait.Seconds(pace.Open);
        // Not waited for, so the light of one capsule fades while the next is already being
        // triggered.
        FlashPresenterBg(0, pace.FlashOut);
    }

    private IEnumerator SetShowBadgeByRarity(string picture, uint rarity)
    {
        SoundManager.Instance.playSE(SE_GetBadge, loop: false, volume: 1);
        var large = badge.GameObject;
        (badge.Sprite, large.LocalScale) = (ResourceManager.Instance.GetItem(picture)?.GetResourceSprite(), Vector3.Zero);
        // The scale was set to zero just before, so the new picture is not seen at full size ahead
        // of the tween. It grows for 0.5 seconds and stands for the rest of the one-second wait.
        Tween.Value(large, Vector3.Zero, Vector3.One, new TweenTime(0.5f, Ease.OutBack), scale => large.LocalScale = scale);
        SetBadgeEffectByRarity(rarity);
        yield return Wait.Seconds(1);
    }

    /// <summary>
    /// The border itself is included: with the default of 4, rarity 3 is silver and 4 is gold.
    /// </summary>
    private bool IsRare(uint rarity) => rarity >= borderRarity;

    private PlateColor ColorOf(uint rarity) => IsRare(rarity) ? PlateColor.GOLD : PlateColor.SILVER;

    private void SetFirstBgColorByRarity(uint rarity) => SetFirstBgMaterial(ColorOf(rarity));

    private void SetFirstBgMaterial(PlateColor color) =>
        (firstBg.Sprite, CartainBg.Sprite) = color == PlateColor.GOLD ? (goldFirstBg, goldCartainBg) : (silverFirstBg, silverCartainBg);

    private void SetPlateColorByRarity(uint rarity)
    {
        Log.Info($"rarity {rarity}");
        SetPlateMaterial(ColorOf(rarity));
    }

    private void SetPlateMaterial(PlateColor color)
    {
        // The array has to hold the silver plate first and the gold one second, to match the
        // values of PlateColor.
        for (var i = 0; i < plate.Length; i++) plate[i].SetActive(i == (int)color);
        presenterBg.Sprite = color == PlateColor.GOLD ? goldPresenterBg : silverPresenterBg;
    }

    private void SetFinalBgColorByRarity(uint rarity) => finalBg.Sprite = IsRare(rarity) ? goldFinalBg : silverFinalBg;

    private void SetEffectByRarity(uint rarity) => Restart(NormalEffect, RareEffect, rarity);

    private void SetBadgeEffectByRarity(uint rarity) => Restart(NormalBadgeEffect, RareBadgeEffect, rarity);

    private void Restart(GameObject normal, GameObject rare, uint rarity)
    {
        // Both go off first, so that the same effect starts anew when two badges of one colour
        // follow each other.
        SetActive(false, normal, rare);
        (IsRare(rarity) ? rare : normal).SetActive(true);
    }

    /// <summary>
    /// Starts from the present opacity, so a flash that begins during another does not jump.
    /// </summary>
    private void FlashPresenterBg(float opacity, float seconds) =>
        Tween.Value(presenterBg.GameObject, presenterBg.Alpha, opacity, new TweenTime(seconds), alpha => presenterBg.Alpha = alpha);

    /// <summary>The seconds of one reveal: until the capsule opens, how long it is open, and the two flanks of its light.</summary>
    private sealed record Pace(string Trigger, float Drop, float FlashIn, float Open, float FlashOut);
}
