namespace Game;

/// <summary>Moves the camp up in the view when the quest summary gets taller, so that the summary doesn't cover the party.</summary>
public sealed class PartyInSight : Component
{
    /// <summary>Largest height of the quest summary, in units, that doesn't reach the heroes' feet.</summary>
    const float HeightBelowFeet = 58;

    Framing _camp;

    public static void Keep(QuestPanel summary, MenuCameraController cameras) =>
        summary.Object.Add<PartyInSight>(lift => lift._camp = cameras.groupCamera.Get<VirtualCamera>()!.Framing!);

    protected override void LateFrame()
    {
        float wanted = .5f + MathF.Max(0, Object.Rect.Height - HeightBelowFeet) / PhoneFrame.Size.Y;
        _camp.screenY = float.Lerp(wanted, _camp.screenY, MathF.Exp(-8 * Clock.RealDelta));
    }
}
