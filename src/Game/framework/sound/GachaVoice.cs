/// <summary>What the shopkeeper says at the capsule machine.</summary>
public static class GachaVoice
{
    public const int VOICE_CHARA = 4;
    public const int VOICE_CATEGORY = 6;

    private static readonly VOICE_TYPE[] Welcomes = [VOICE_TYPE.WELCOME_0, VOICE_TYPE.WELCOME_1, VOICE_TYPE.WELCOME_2];

    public enum VOICE_TYPE
    {
        WELCOME_0 = 110,
        WELCOME_1 = 120,
        WELCOME_2 = 130,
        GACHA_SHORT = 140,
        GACHA_LONG = 150,
        RESULT = 160,
    }

    public static void PlayWelcomVoice() => PlayVoice(Welcomes[Chance.Below(0, Welcomes.Length)]);

    public static void PlayVoice(VOICE_TYPE type) =>
        SoundManager.Instance.playSystemVoice(VOICE_CHARA, VOICE_CATEGORY, (int)type, volume: 1);
}
