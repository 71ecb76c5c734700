namespace Game;

/// <summary>The quest summary grows upwards with every line. This lifts the camp by as much, so that it never covers the party.</summary>
public sealed class PartyInSight : Component
{
    /// <summary>So high a summary ends below their feet.</summary>
    const float Harmless = 58;

    Framing _camp;

    public static void Keep(QuestPanel summary, MenuCameraController cameras) =>
        summary.Object.Add<PartyInSight>(lift => lift._camp = cameras.groupCamera.Get<VirtualCamera>()!.Framing!);

    protected override void LateFrame()
    {
        float wanted = .5f + MathF.Max(0, Object.Rect.Height - Harmless) / PhoneFrame.Size.Y;
        _camp.screenY = float.Lerp(wanted, _camp.screenY, MathF.Exp(-8 * Clock.RealDelta));
    }
}
