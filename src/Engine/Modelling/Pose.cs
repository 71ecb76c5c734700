namespace Engine;

/// <summary>
/// A handful of joint angles in degrees: x nods forward (negative lifts an arm), y turns, z leans sideways.
/// </summary>
public sealed class Pose
{
    /// <summary>One for every joint, and one for the place of the whole body.</summary>
    internal const int Channels = Skeleton.Joints + 1;

    internal readonly Vector3[] Values = new Vector3[Channels];

    public ref Vector3 this[Joint joint] => ref Values[(int)joint];

    /// <summary>How far the body is from where it rests: to its left, above the ground, forward.</summary>
    public ref Vector3 Offset => ref Values[Skeleton.Joints];

    public void Copy(Pose other) => other.Values.CopyTo(Values, 0);

    /// <summary>Goes a part of the way to another pose.</summary>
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
