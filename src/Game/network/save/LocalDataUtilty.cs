using Localdata;
using VeskNetwork.Manager;

/// <summary>The screens' way to the local save data.</summary>
public static class LocalDataUtilty
{
    /// <summary>
    /// The live set, which the next save writes; a screen that may discard its changes edits a <see cref="LocalDataSet.Copy"/>.
    /// An id without a set gives an empty one that is never saved.
    /// </summary>
    public static LocalDataSet LoadDataSet(int id)
    {
        if (id < ApiCaller.DataSetCount) return ApiCaller.Instance.GetDataSet(id);
        Log.Warning("指定したIDがメンバーの最大数を上回っています。");
        return LocalDataSet.CreateEmpty();
    }

    public static LocalDataSet CreateDataSetDummy() => new() { party = { character_ids = [5, 6, 7, 8] } };

    public static bool CheckPlayVoice(int characterId) => LoadDataSet(0).option.IsVoiceOn(characterId);
}
