/// <summary>A gauge on its way from one level and fill to another. It starts anew at each level that it passes.</summary>
public readonly record struct LevelClimb(int FromLevel, float FromFill, int ToLevel, float ToFill)
{
    /// <summary>How full a gauge is. One that needs nothing is empty.</summary>
    public static float FillOf(int exp, int needed) => needed > 0 ? Math.Clamp((float)exp / needed, 0, 1) : 0;

    /// <summary>Never above the last level, so the gauge of the top level ends full.</summary>
    /// <param name="rate">From 0 at the start to 1 at the end.</param>
    public (int Level, float Fill) At(float rate)
    {
        var gained = Math.Max(0, ToLevel - FromLevel);
        var climbed = float.Lerp(FromFill, gained + ToFill, Math.Clamp(rate, 0, 1));
        var passed = Math.Clamp((int)climbed, 0, gained);
        return (ToLevel - gained + passed, Math.Clamp(climbed - passed, 0, 1));
    }
}
