/*
 * Offers two separate things behind one column of buttons. The three draws go through Draw, which
 * fills a request and sends it, and the reply ends in a dialog by OnSuccessGacha or
 * CbRequestFatalError. StartGacha sends nothing: it builds a presenter and runs Present, a timed
 * sequence of pots, falling badges, camera moves and fog. That sequence is offered once, and Reset
 * enters the scene anew to get it back.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>
/// The values serve as indices into Pots and Tops and are compared by Max, so they must start at 0
/// and rise with the rarity.
/// </summary>
public enum GachaRarityDefinition { N, R, UR }

/// <summary>The screen of <see cref="GachaController"/>.</summary>
public sealed class TestGacha : ToolScreen
{
    public GachaController gachaCtrl = null!;

    protected override bool OnGUIEvent(EventInfo info)
    {
        base.OnGUIEvent(info);
        // The base has already acted on its return button, but the event is passed on as unhandled
        // in either case.
        return false;
    }
}

/// <summary>Sends real draws and tells their outcome in words. It also holds a presentation with a pot, which needs no draw.</summary>
public sealed class GachaController : Component
{
    private const int Drops = 5;

    public GuiArea buttons = null!;
    public GameObject currentTop = null!;
    public GameObject GachaCamera = null!;
    public GameObject CameraRotator = null!;
    public List<GameObject> Tops = [];
    public List<GameObject> Pots = [];
    public List<GameObject> materialBadge = [];
    public List<GameObject> Fogs = [];
    public GameObject btReturn = null!;

    private List<GachaRarityDefinition> rarity = [GachaRarityDefinition.N, GachaRarityDefinition.R, GachaRarityDefinition.UR];
    private bool isStarted;

    public bool isCostume { get; private set; }

    public GameObject? presenter { get; private set; }

    private static VeskSceneBase? Screen => SceneManager.Instance.GetActiveScene<TestGacha>();

    public void StartJewelGacha() => Draw("jewel gacha", ApiFactory.getInstance().API_GachaJewel, "jewel_gacha");

    public void StartPickupGacha() => Draw("jewel gacha", ApiFactory.getInstance().API_GachaJewel, "pickup_gacha");

    public void StartFpGacha() => Draw("fp gacha", ApiFactory.getInstance().API_GachaFp, code: "");

    public void OnSuccessGacha(ResponseGacha reply)
    {
        Log.Info("Gacha Success");
        // A currency gets its own line only if the reply says that some of it was spent; at 0 the
        // line is left out altogether.
        var points = reply.fp_use > 0 ? $"follow point use => {reply.fp_use}\n" : "";
        var jewels = reply.jewel_use > 0 ? $"jewel use => {reply.jewel_use}\n" : "";
        var names = string.Concat(reply.receive_event.success.Select(present => present.Name + ","));
        DialogManager.Instance.OpenText("gacha success!", $"{points}{jewels}GET!!\n{names}", null);
    }

    public void CbRequestFatalError(ApiException error) =>
        DialogManager.Instance.OpenText(IApiErrorScreen.Title, VeskErrorCode.SearchCode(error.game_errorcode)._m_text, null);

    /// <summary>
    /// Setting isStarted takes the button away in Update. The character's build and the
    /// presentation then run side by side, and neither waits for the other.
    /// </summary>
    public void StartGacha(List<GachaRarityDefinition> rarities, bool costume)
    {
        (rarity, isCostume, isStarted) = (rarities, costume, true);
        VeskCharacterManager.Instance.BuildCharacter(4, 1, i_AccessoryIDs: null, 4, CharacterSetupEnd, isCostumeChange: true);
        StartTask(Present());
    }

    public void CharacterSetupEnd(GameObject? built)
    {
        if (IsDestroyed) built?.DestroyNow();
        if (built == null) return;

        // The controller owns one presenter at most: the former goes before the new one takes its
        // place, and OnDestroyed removes the last.
        presenter?.DestroyNow();
        (presenter, built.Position, built.Angles) = (built, new Vector3(0.96f, 0, 1.08f), new Vector3(0, 180, 0));
        var figure = built.GetComponent<VeskCharacterController>()!;
        figure.SetCameraMode(isPers: true);
        figure.SetMotion("motion_pos_00300", 0);
    }

    /// <summary>
    /// Does nothing if the active scene is not TestGacha, because Screen is null then.
    /// </summary>
    public void Reset() => Screen?.Next(VeskSceneDefine.eSCENE.TestGacha);

    protected override void Start() => btReturn.SetActive(false);

    protected override void Update()
    {
        if (buttons.Button(GameSettings.PaidCurrencyName)) StartJewelGacha();
        if (buttons.Button("ピックアップ")) StartPickupGacha();
        if (buttons.Button("フォローポイント")) StartFpGacha();
        if (buttons.Button("リセット")) Reset();
        if (!isStarted && buttons.Button("演出")) StartGacha(rarity, costume: false);
    }

    protected override void OnDestroyed() => presenter?.DestroyNow();

    /// <summary>
    /// The angles run from zero and are written as absolute local values, so a rotation that the
    /// object had before is lost at the first step.
    /// </summary>
    private static void TurnLocally(GameObject turned, Vector3 degrees, float seconds) =>
        Tween.Value(turned, Vector3.Zero, degrees, new TweenTime(seconds, Ease.InOutQuad), angles => turned.LocalAngles = angles);

    private void Draw(string note, ApiGacha api, string code)
    {
        Log.Info(note);
        (api.Request.count, api.Request.gacha_code) = (1, code);
        api.SetupDefaultHandler();
        // Assigned after the defaults, so that these two handlers are the ones that stand when the
        // call is sent.
        api.OnSuccess = OnSuccessGacha;
        api.OnFatalError = CbRequestFatalError;
        ApiCaller.Instance.ExecAPI(api);
    }

    /// <summary>
    /// With its waits added up the sequence takes 10.75 seconds, and the return button, hidden by
    /// Start, appears at the end.
    /// </summary>
    private IEnumerator Present()
    {
        yield return Wait.Seconds(1);
        // Max would throw on an empty list, so the presentation ends here with no pot shown.
        if (rarity is []) yield break;
        // The best rarity alone decides: N, R and UR together give 2, hence the third pot and the
        // third top.
        var best = (int)rarity.Max();
        Pots[best].SetActive(true);
        Tops[best].SetActive(true);
        yield return Wait.Seconds(1);

        TurnLocally(currentTop, new Vector3(0, 0, -90), seconds: 1);
        // Delay and duration make one second together, so the approach ends with the turn of the
        // top and with the wait below.
        var approach = new TweenTime(0.9f, Ease.InOutQuad, Delay: 0.1f);
        var near = new Vector3(0, 0, -4.7334f);
        Tween.Value(GachaCamera, GachaCamera.LocalPosition, near, approach, place => GachaCamera.LocalPosition = place);
        yield return Wait.Seconds(1);

        // The lots are independent, so one badge may fall several times. With no badges to choose
        // from the loop is skipped.
        for (var i = 0; i < Drops && materialBadge is not []; i++) Drop(materialBadge[Chance.Below(0, materialBadge.Count)]);
        yield return Wait.Seconds(3);

        TurnLocally(CameraRotator, new Vector3(90, 0, 0), seconds: 0.25f);
        yield return Wait.Seconds(0.75f);
        Fogs[0].SetActive(true);
        yield return Wait.Seconds(4);
        btReturn.SetActive(true);
    }

    private static void Drop(GameObject material)
    {
        var dropped = material.Copy();
        // Each copy starts at a height between 2 and 2.5 and falls straight down to 1.2, as only Y
        // changes in the tween.
        dropped.Position = new Vector3(Chance.Between(-0.2f, 0.2f), Chance.Between(2, 2.5f), Chance.Between(1.3f, 1.4f));
        dropped.Angles = new Vector3(0, 0, Chance.Below(0, 360));
        Tween.Move(dropped, dropped.Position with { Y = 1.2f }, new TweenTime(2, Ease.InQuad, Delay: Chance.Between(0, 0.5f)));
        // The latest start is at 0.5 and the fall takes 2 seconds, so no copy vanishes before it
        // has landed. The caller waits 3 seconds, by which time they are gone and the camera can
        // turn.
        dropped.Destroy(2.5f);
    }
}
