/// <summary>What the shopkeeper says in her shops.</summary>
public static class ShopVoice
{
    public const int VOICE_CHARA = 4;
    public const int VOICE_CATEGORY = 6;

    private static readonly VOICE_TYPE[] Welcomes = [VOICE_TYPE.WELCOME_0, VOICE_TYPE.WELCOME_1, VOICE_TYPE.WELCOME_2];

    public enum VOICE_TYPE
    {
        WELCOME_0 = 10,
        WELCOME_1 = 20,
        WELCOME_2 = 30,
        EVENT = 40,
        SALE = 50,
        SELECT = 60,
        BUY = 70,
        OUT_STOCK = 80,
        SOLD_OUT = 90,
        ADD_STOCK = 100,
    }

    public static void PlayWelcomVoice(bool isEvent) => PlayVoice(isEvent ? VOICE_TYPE.EVENT : Welcomes[Chance.Below(0, Welcomes.Length)]);

    public static void PlayVoice(VOICE_TYPE type) =>
        SoundManager.Instance.playSystemVoice(VOICE_CHARA, VOICE_CATEGORY, (int)type, volume: 1);
}
