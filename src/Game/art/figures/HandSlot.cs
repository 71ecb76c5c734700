namespace Game;

/// <summary>The inside of a closed hand. Child objects are held in the hand.</summary>
public sealed class HandSlot : Component
{
    /// <summary>Place of the palm, relative to the elbow.</summary>
    public static readonly Vector3 Palm = new(0, -.31f, .02f);

    /// <summary>Usual rotation of a held thing, in degrees: a blade is nearly at right angles to the forearm.</summary>
    public static readonly Vector3 UsualGrip = new(80, 0, 24);

    /// <summary>The forearm that the hand belongs to.</summary>
    public Joint Joint { get; set; }

    /// <summary>Returns the place and rotation of a held thing. Both are mirrored for the left hand.</summary>
    public Matrix4x4 PlaceOf(Model thing)
    {
        var grip = thing.Note("grip") is [var x, var y, var z, ..] ? new(x, y, z) : UsualGrip;
        var away = thing.Note("away") is [var side, var up, var front] ? new(side, up, front) : Vector3.Zero;
        var place = TurnZ(grip.Z) * TurnX(grip.X) * TurnY(grip.Y) * Move(Palm + away);
        return Joint == Joint.ForeL ? Mirror * place * Mirror : place;
    }
}
