using static Engine.Joint;

namespace Engine;

/// <summary>
/// A handful of joint angles in degrees: x nods forward (negative lifts an arm), y turns, z leans sideways.
/// Movements run from 0 to 1 through one step or one blow.
/// </summary>
public sealed class Pose
{
    readonly Vector3[] _turns = new Vector3[Skeleton.Joints];

    /// <summary>How far the hips rise, in units.</summary>
    public float Lift;

    public ref Vector3 this[Joint joint] => ref _turns[(int)joint];

    public static Pose For(Model model, string act, float time)
    {
        var pose = new Pose();
        float swing = MathF.Sin(time * MathF.Tau), step = MathF.Cos(time * MathF.Tau);
        switch (model.Skeleton.Frame)
        {
            case "biped" or "ghost":
                pose.Upright(act, time, swing, step);
                if (model.Has("guard") && act is "walk" or "idle" or "ready" or "strike")
                    pose.Set(ArmL, -26, 0, 22).Set(ForeL, -64, 0, 0);
                break;
            case "beast":
                pose.OnFourFeet(act, time, swing, step);
                break;
            case "spider":
                pose.OnEightFeet(act, time, swing);
                break;
            case "box":
                pose.Lurking(act, swing, step);
                break;
        }
        return pose;
    }

    public Pose Set(Joint joint, float x, float y, float z)
    {
        _turns[(int)joint] = new(x, y, z);
        return this;
    }

    /// <summary>Sets the left joint and its mirror image.</summary>
    Pose Both(Joint left, float x, float y, float z) => Set(left, x, y, z).Set(left - 1, x, -y, -z);

    void Upright(string act, float time, float swing, float step)
    {
        Both(ArmL, -8, 0, 14).Both(ForeL, -28, 0, 0).Set(Head, -4, 0, 0).Set(Tail, act == "walk" ? 16 : 6, 0, 0);
        switch (act)
        {
            case "walk":
                Set(LegL, 30 * swing, 0, 0).Set(LegR, -30 * swing, 0, 0);
                Set(ShinL, MathF.Max(0, 34 * step), 0, 0).Set(ShinR, MathF.Max(0, -34 * step), 0, 0);
                this[ArmL].X -= 26 * swing;
                this[ArmR].X += 26 * swing;
                Set(Chest, 0, 7 * swing, 0);
                this[Head].Y = -5 * swing;
                Lift = -.025f * MathF.Abs(swing);
                break;
            case "idle":
                Set(Chest, 2 + 2 * swing, 0, 0).Set(LegL, -6, 0, 7).Set(LegR, -4, 0, -7).Set(ShinL, 8, 0, 0).Set(ShinR, 10, 0, 0);
                this[Head].Y = 6 * swing;
                Lift = -.015f;
                break;
            case "ready":
                Set(LegL, -22, 0, 9).Set(LegR, 16, 0, -9).Set(ShinL, 20, 0, 0).Set(ShinR, 14, 0, 0);
                Set(Chest, 0, -14, 0).Set(ArmR, -34, 0, -24).Set(ForeR, -64, 0, 0).Set(ArmL, -34, 0, 18).Set(ForeL, -58, 0, 0);
                this[Head].Y = 12;
                Lift = -.03f;
                break;
            case "strike":
                Set(LegL, -36, 0, 6).Set(LegR, 26, 0, -8).Set(ShinL, 30, 0, 0).Set(ShinR, 8, 0, 0);
                Set(Chest, -6 + 10 * time, 26 - 40 * time, 0);
                Set(ArmR, -100 + 80 * time, 0, -30).Set(ForeR, -42 + 34 * time, 0, 0).Set(ArmL, 20, 0, 30).Set(ForeL, -40, 0, 0);
                this[Head].Y = -16 + 26 * time;
                Lift = -.04f;
                break;
            case "reach":
                Set(LegL, 24 * swing, 0, 0).Set(LegR, -24 * swing, 0, 0).Set(ShinR, 12, 0, 0);
                Set(Chest, 10, 5 * swing, 4).Set(Head, 6, -8, 14);
                Set(ArmL, -84, 8, 4).Set(ArmR, -70, -6, -6).Set(ForeL, -12, 0, 0).Set(ForeR, -20, 0, 0);
                break;
            case "cast":
                Set(LegL, -14, 0, 10).Set(LegR, 14, 0, -10).Set(ShinL, 16, 0, 0).Set(ShinR, 10, 0, 0).Set(Chest, -4, 10, 0);
                Set(ArmR, -96, 0, -24).Set(ForeR, -12, 0, 0).Set(ArmL, -70, 0, 26).Set(ForeL, -20, 0, 0);
                break;
            case "roar":
                Both(LegL, -10, 0, 14).Both(ShinL, 14, 0, 0).Set(Chest, -10, 0, 0).Set(Head, -16, 0, 0).Set(Jaw, 24, 0, 0);
                Both(ArmL, -30, 0, 62).Both(ForeL, -70, 0, 0);
                break;
            case "sit":
                Both(LegL, -84, 12, 0).Both(ShinL, 82, 0, 0).Set(Chest, 8, 0, 0).Set(Tail, -8, 0, 0);
                Both(ArmL, -30, 0, 8).Both(ForeL, -52, 0, 0);
                Lift = -.12f;
                break;
        }
    }

    void OnFourFeet(string act, float time, float swing, float step)
    {
        Set(Tail, 4 * swing, 14 * swing, 0).Set(Jaw, 6, 0, 0);
        switch (act)
        {
            case "walk" or "run":
                float reach = act == "run" ? 38 : 24;
                Set(ArmL, reach * swing, 0, 0).Set(ArmR, -reach * swing, 0, 0).Set(LegL, -reach * swing, 0, 0).Set(LegR, reach * swing, 0, 0);
                Set(ForeL, MathF.Max(0, reach * step), 0, 0).Set(ForeR, MathF.Max(0, -reach * step), 0, 0);
                Set(ShinL, -MathF.Max(0, reach * .7f * step), 0, 0).Set(ShinR, -MathF.Max(0, -reach * .7f * step), 0, 0);
                Lift = .02f * MathF.Abs(swing);
                break;
            case "strike":
                Set(Hips, -16 + 10 * time, 0, 0).Set(Head, 8, 0, 0).Set(Jaw, 34, 0, 0);
                Set(ArmL, -46, 0, 0).Set(ArmR, -20, 0, 0).Set(ForeL, 30, 0, 0);
                Set(LegL, 26, 0, 0).Set(LegR, 34, 0, 0).Set(ShinL, -14, 0, 0).Set(ShinR, -20, 0, 0);
                Lift = .1f;
                break;
            case "ready":
                Set(Chest, 4, 0, 0).Set(Head, 4, 0, 0).Set(Jaw, 18, 0, 0);
                Set(ArmL, -12, 0, 0).Set(ArmR, 8, 0, 0).Set(LegL, 10, 0, 0).Set(LegR, -4, 0, 0);
                break;
        }
    }

    void OnEightFeet(string act, float time, float swing)
    {
        ReadOnlySpan<float> spread = [-52, -16, 18, 50];
        for (var leg = ArmR; leg <= ShinL; leg++)
        {
            int side = leg is ArmL or ForeL or LegL or ShinL ? 1 : -1;
            float stride = MathF.Sin(time * MathF.Tau + (int)leg * 2.4f);
            Set(leg, 0, side * spread[(leg - ArmR) / 2] + 6 * stride, side * MathF.Max(0, stride) * 8);
        }
        Set(Jaw, 8 * swing, 0, 0);
        if (act != "strike")
            return;
        this[Hips].X = -18;
        this[ArmL].Z = 34;
        this[ArmR].Z = -34;
        Lift = .1f;
    }

    /// <summary>A chest with teeth: the lid is its head, the tongue its tail.</summary>
    void Lurking(string act, float swing, float step)
    {
        Set(Head, -74 + 8 * swing, 0, 0).Set(Hips, act == "strike" ? 16 : -4, 0, 4 * step).Set(Tail, 6 * step, 10 * swing, 0);
        Set(ArmL, 24 * swing, 0, 0).Set(LegR, 24 * swing, 0, 0).Set(ArmR, -24 * swing, 0, 0).Set(LegL, -24 * swing, 0, 0);
        Lift = act == "walk" ? .12f * MathF.Abs(swing) : 0;
    }
}
