/// <summary>A screen at なお's badge counter. Each begins by asking for the player's badges.</summary>
public abstract class BadgeScene<TModel> : VeskSceneBase where TModel : BadgeModel, new()
{
    public const int VOICE_CHARA = 2;
    public const int VOICE_CATEGORY = 6;

    protected TModel model { get; private set; } = null!;

    protected static void Say<TVoice>(params ReadOnlySpan<TVoice> oneOf) where TVoice : Enum
    {
        var voice = oneOf[Chance.Below(0, oneOf.Length)];
        SoundManager.Instance.playSystemVoice(VOICE_CHARA, VOICE_CATEGORY, Convert.ToInt32(voice), volume: 1);
    }

    protected override void RequestNetworkAPI() => Send(Calls.API_MemberList, response =>
    {
        response.Dump();
        model = new TModel { response = response, localData = LocalDataUtilty.LoadDataSet(0) };
        APIRequestComplete = true;
    });
}
