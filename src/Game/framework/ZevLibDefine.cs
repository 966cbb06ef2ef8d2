/// <summary>Where the game begins.</summary>
public static class ZevLibDefine
{
    public const string BOOT_SCENE = "Boot";
    public const int FIRST_SCENE = (int)VeskSceneDefine.eSCENE.CAUTION;

    /// <returns>-1 for a name that is no id.</returns>
    public static int GetSceneID(string name) => Array.IndexOf(Enum.GetNames<VeskSceneDefine.eSCENE>(), name);
}
