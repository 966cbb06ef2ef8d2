namespace Localdata;

/// <summary>The volumes in steps from 0, whether notifications are allowed, and whose voice is switched off.</summary>
public sealed class OptionData
{
    public const int MAX_VOLUME = 5;

    public int BGMVolme = 3;
    public int SEVolume = 3;
    public int VoiceVlome = MAX_VOLUME;
    public bool Push = true;
    public List<OptionCharaData> charaData = [];

    public void CopyTo(OptionData target)
    {
        (target.BGMVolme, target.SEVolume, target.VoiceVlome, target.Push) = (BGMVolme, SEVolume, VoiceVlome, Push);
        target.charaData = [.. charaData];
    }

    /// <summary>A character without an entry gets one, with the voice on.</summary>
    public OptionCharaData GetCharaData(int characterId)
    {
        if (IndexOf(characterId) is >= 0 and var index) return charaData[index];
        charaData.Add(new OptionCharaData { charaID = characterId, VoiceON = true });
        return charaData[^1];
    }

    /// <summary>Changes only an entry that exists, under exactly that id.</summary>
    public void SetCharaData(int characterId, bool voiceOn)
    {
        var index = charaData.FindIndex(entry => entry.charaID == characterId);
        if (index >= 0) charaData[index] = new OptionCharaData { charaID = characterId, VoiceON = voiceOn };
    }

    public bool IsVoiceOn(int characterId) => IndexOf(characterId) is not (>= 0 and var index) || charaData[index].VoiceON;

    // 17 is the second shape of 16.
    private int IndexOf(int id) => charaData.FindIndex(entry => entry.charaID == id || (id == 17 && entry.charaID == 16));
}

/// <summary>Whether one character's voice is played.</summary>
public struct OptionCharaData
{
    public int charaID;
    public bool VoiceON;
}
