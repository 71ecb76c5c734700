namespace Engine;

/// <summary>
/// Angles of all joints of a figure, in degrees, and the offset of its body. The x angle tilts a joint forward (a negative one lifts an
/// arm), y turns it, and z leans it sideways.
/// </summary>
public sealed class Pose
{
    /// <summary>Number of vectors in a pose: one for every joint, and one for the position of the whole body.</summary>
    internal const int Channels = Skeleton.Joints + 1;

    internal readonly Vector3[] Values = new Vector3[Channels];

    public ref Vector3 this[Joint joint] => ref Values[(int)joint];

    /// <summary>Offset of the body from its resting position, in units: x to the figure's left, y up, z forward.</summary>
    public ref Vector3 Offset => ref Values[Skeleton.Joints];

    public void Copy(Pose other) => other.Values.CopyTo(Values, 0);

    /// <summary>Moves this pose towards another one. A share of 1 makes them equal.</summary>
    public void Blend(Pose towards, float share)
    {
        for (int i = 0; i < Channels; i++)
            Values[i] = Vector3.Lerp(Values[i], towards.Values[i], share);
    }

    public void Add(Pose other, float weight)
    {
        for (int i = 0; i < Channels; i++)
            Values[i] += other.Values[i] * weight;
    }
}
