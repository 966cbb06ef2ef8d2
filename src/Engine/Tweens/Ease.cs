namespace Engine;

/// <summary>The curves along which a tween moves. Stored data may give them by number.</summary>
public enum Ease
{
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    Linear,
    Spring,
    InBounce, OutBounce, InOutBounce,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,

    /// <summary>Swings towards the goal and comes to rest where it began.</summary>
    Punch,
}

/// <summary>The shapes of the eases.</summary>
public static class EaseCurves
{
    /// <summary>The share of the way after a share of the time. Some curves overshoot; all begin and end exactly.</summary>
    public static float At(this Ease ease, float time) => ease switch
    {
        _ when time <= 0 => 0,
        Ease.Punch => time >= 1 ? 0 : float.SinPi(6 * time) * MathF.Pow(1 - time, 3),
        _ when time >= 1 => 1,
        Ease.Spring => 1 - float.CosPi(4.5f * time) * MathF.Exp(-5 * time),
        >= Ease.InQuad and <= Ease.InOutCirc => OfFamily(Ease.InQuad, ease, time),
        >= Ease.InBounce and <= Ease.InOutElastic => OfFamily(Ease.InBounce, ease, time),
        _ => time,
    };

    /// <summary>The families stand in threes. "Out" is "in" turned round, and "in-out" one after the other.</summary>
    private static float OfFamily(Ease first, Ease ease, float time)
    {
        var place = (ease - first) % 3;
        var family = ease - place;
        return place switch
        {
            0 => In(family, time),
            1 => 1 - In(family, 1 - time),
            _ => time < 0.5f ? In(family, 2 * time) / 2 : 1 - In(family, 2 - 2 * time) / 2,
        };
    }

    private static float In(Ease family, float t) => family switch
    {
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => MathF.Pow(t, 4),
        Ease.InQuint => MathF.Pow(t, 5),
        Ease.InSine => 1 - float.CosPi(t / 2),
        Ease.InExpo => float.Exp2(10 * (t - 1)),
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.InBounce => 1 - Bounce(1 - t),
        Ease.InBack => t * t * (2.70158f * t - 1.70158f),       // draws back by a tenth of the way
        _ => float.Exp2(10 * (t - 1)) * float.CosPi((t - 1) / 0.15f),
    };

    /// <summary>A ball that falls and leaps three times, each time a quarter as high.</summary>
    private static float Bounce(float t)
    {
        var time = t * 2.75f;
        var (top, height) = time switch
        {
            < 1 => (0f, 1f),
            < 2 => (1.5f, 1 / 4f),
            < 2.5f => (2.25f, 1 / 16f),
            _ => (2.625f, 1 / 64f),
        };
        return 1 - height + (time - top) * (time - top);
    }
}
