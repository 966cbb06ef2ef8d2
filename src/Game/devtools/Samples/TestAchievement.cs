/*
 * Connects four buttons of the canvas to the achievement adapter and the way home. StartScene
 * binds them by path, and a login writes its outcome into the result text.
 */
using static VeskSceneDefine;

/// <summary>Tries the adapter for achievements.</summary>
public sealed class TestAchievement : ToolScreen
{
    public void Login() => AchievementUtil.Instance.Login(() => Report("Login : Success"), () => Report("Login : Faild"));

    public void ShowAchievement() => AchievementUtil.Instance.ShowAchievement();

    public void GetAchievement() => AchievementUtil.Instance.GetAchievement(0);

    public void BackHome() => Push(eSCENE.S100_Home);

    protected override void StartScene()
    {
        Bind("Canvas/Login", Login);
        Bind("Canvas/Show", ShowAchievement);
        Bind("Canvas/Achievement", GetAchievement);
        Bind("Canvas/Home", BackHome);
    }

    /// <summary>
    /// A path without an object or a button is skipped silently, so after a rename the press simply
    /// does nothing.
    /// </summary>
    private static void Bind(string path, Action onClick) => GameObject.Find(path)?.GetComponent<Button>()?.Clicked += onClick;

    private static void Report(string text) => GameObject.Find("Canvas/Result")?.GetComponentBelow<Text>()?.Value = text;
}
