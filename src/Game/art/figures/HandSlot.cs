namespace Game;

/// <summary>The inside of a closed hand. What lies below it is held.</summary>
public sealed class HandSlot : Component
{
    /// <summary>Seen from the elbow.</summary>
    public static readonly Vector3 Palm = new(0, -.31f, .02f);

    /// <summary>Blades stand up from a fist and a little outwards.</summary>
    public static readonly Vector3 UsualGrip = new(80, 0, 24);

    /// <summary>The fore arm that the hand belongs to.</summary>
    public Joint Joint { get; set; }

    /// <summary>Where and how a thing is held. The left hand does it the other way round.</summary>
    public Matrix4x4 PlaceOf(Model thing)
    {
        var grip = thing.Note("grip") is [var x, var y, var z, ..] ? new(x, y, z) : UsualGrip;
        var away = thing.Note("away") is [var side, var up, var front] ? new(side, up, front) : Vector3.Zero;
        var place = TurnZ(grip.Z) * TurnX(grip.X) * TurnY(grip.Y) * Move(Palm + away);
        return Joint == Joint.ForeL ? Mirror * place * Mirror : place;
    }
}
