using VeskNetwork.Api.Instance;

/// <summary>The profiles of those whom a newcomer can choose, and the turn of their three voices.</summary>
public sealed class ModelS107_TutorialProfile(List<MasterData.Characters> characterTable)
{
    private int voiceIndex;

    public static ModelS107_TutorialProfile CreateModel(ResponseTutorialCharaSelectInfo response) => new(response.character_masters);

    public string GetModelName(int id) => Find(id)?.name ?? "";

    /// <summary>An empty one for an unknown id.</summary>
    public ViewS107_TutorialProfile.ParamInfo CreateProfile(int id) => new(Find(id) ?? new());

    public void ResetVoiceCount() => voiceIndex = 0;

    /// <summary>Each call gives the next of the three; null for an unknown id.</summary>
    public string? VoiceID(int id)
    {
        if (Find(id) is not { } person) return null;
        string[] voices = [person.voice_1, person.voice_2, person.voice_3];
        var voice = voices[voiceIndex];
        voiceIndex = (voiceIndex + 1) % voices.Length;
        return voice;
    }

    private MasterData.Characters? Find(int id) => characterTable.Find(person => person.id == id);
}
