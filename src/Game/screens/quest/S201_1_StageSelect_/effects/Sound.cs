namespace StageSelect.Sound;

/// <summary>The sound effects of the map, by number.</summary>
public static class SE
{
    public const int Goal = 18;
    public const int Retire = 19;
    public const int Step = 21;
    public const int Find = 22;
    public const int Talk = 23;
    public const int Battle = 25;

    private static readonly Dictionary<int, string> Names =
        new[] { 17, Goal, Retire, 20, Step, Find, Talk, 24, Battle, 29, 30 }.ToDictionary(number => number, number => $"se_{number:0000}");

    public static void Play(int number) => SoundManager.Instance.playSE(Names[number], loop: false, volume: 1);
}

/// <summary>What the quest's character says on the map, by key.</summary>
public static class SystemVoice
{
    public const string Present = "003_0200";
    public const string Branch = "003_0210";
    public const string Retire = "003_0220";

    private static readonly Dictionary<string, (int Category, int ID)> Voices =
        new[] { 140, 150, 160, 170, 180, 190, 200, 210, 220 }.ToDictionary(id => $"003_{id:0000}", id => (3, id));

    /// <summary>In a quest that is nobody's, whoever walks it speaks.</summary>
    public static void Play(string key) =>
        Play(Manager.Status._m_character_id is var owner and not 0 ? owner : Manager.Instance!.CharacterID, key);

    public static void Play(int characterID, string key) =>
        SoundManager.Instance.playSystemVoice(characterID, Voices[key].Category, Voices[key].ID, volume: 1);
}
