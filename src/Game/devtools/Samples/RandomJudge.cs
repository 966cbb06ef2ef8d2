namespace MaboJump;

/// <summary>Draws lots, and counts how often it was asked.</summary>
public sealed class RandomJudge : MasterChildBase
{
    public int TotalJudgeCount { get; private set; }

    /// <summary>Only kept: the lots come from the engine's own dice.</summary>
    public int seed { get; private set; }

    public override void InitializeMasterChild()
    {
        TotalJudgeCount = 0;
        OnEndOfInitializeMasterChild();
    }

    /// <returns>True in <paramref name="hardle"/> of <paramref name="max"/> cases.</returns>
    public bool Judge(int hardle, int max)
    {
        TotalJudgeCount++;
        return Chance.Below(0, max) < hardle;
    }

    public void SetSeed(int value) => seed = value;
}
