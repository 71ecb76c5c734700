namespace Engine;

/// <summary>How a value moves from its start to its end. In begins slowly, Out ends slowly, InOut does both.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Eases
{
    /// <summary>
    /// Returns how much of the change is done after a share of the time. Back and Elastic leave the range from 0 to 1 on the way.
    /// </summary>
    public static float At(this Ease ease, float time)
    {
        time = Math.Clamp(time, 0, 1);
        if (ease == Ease.Linear || time is 0 or 1)
            return time;
        // The enum lists every kind in the order In, Out, InOut.
        int family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, time),
            1 => 1 - In(family, 1 - time),
            _ => time < .5f ? In(family, time * 2) / 2 : 1 - In(family, 2 - time * 2) / 2,
        };
    }

    static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => MathF.Pow(2, 10 * t - 10),
        5 => 1 - MathF.Sqrt(1 - t * t),
        6 => t * t * (2.70158f * t - 1.70158f),
        7 => -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * MathF.Tau / 3),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        const float Steep = 7.5625f, Part = 2.75f;
        return t switch
        {
            < 1 / Part => Steep * t * t,
            < 2 / Part => Steep * (t -= 1.5f / Part) * t + .75f,
            < 2.5f / Part => Steep * (t -= 2.25f / Part) * t + .9375f,
            _ => Steep * (t -= 2.625f / Part) * t + .984375f,
        };
    }
}
