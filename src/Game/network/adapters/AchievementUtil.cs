/// <summary>Achievements. A desktop has no service for them, so they go to the log.</summary>
public sealed class AchievementUtil : Immortal<AchievementUtil>
{
    private static readonly string[] strAchievementID = ["first_visit"];

    private bool isSignedIn;

    /// <summary>The user of this machine needs no password, so it never fails.</summary>
    public void Login(Action onSuccess, Action onError)
    {
        isSignedIn = true;
        Log.Info($"{isSignedIn}");
        UIDebugTextManager.Instance.SetLog($"{isSignedIn}");
        onSuccess();
    }

    public void ShowAchievement() => Log.Info($"Achievements: {string.Join(", ", strAchievementID)}");

    /// <summary>Reports the achievement as reached, which fails before a login.</summary>
    public void GetAchievement(int index)
    {
        if (index < 0 || index >= strAchievementID.Length) Log.Info($"The Achievement ID is invalid. ID : {index}");
        else Log.Info($"Get Achievement {(isSignedIn ? "Success" : "Failed")}. ID : {index}");
    }

    /// <summary>No achievement has a condition.</summary>
    public bool CheckAchievement(int index) => false;

    /// <inheritdoc cref="CheckAchievement"/>
    public void CheckAllAchievement() { }
}
