namespace Engine;

public enum Joint { Hips, Chest, Head, Jaw, ArmR, ArmL, ForeR, ForeL, LegR, LegL, ShinR, ShinL, Tail }

/// <summary>
/// The positions of a figure's thirteen joints. A frame such as "biped" defines the default positions, which a model can change. Figures
/// look along +z, so +x is their left.
/// </summary>
public sealed class Skeleton
{
    public const int Joints = 13;

    static readonly string[] Names = [.. Enum.GetNames<Joint>().Select(name => name.ToLowerInvariant())];

    // Index of every joint's parent. The hips are the root; a forearm has its arm as parent, a shin its leg. ParentOf makes an exception
    // for spiders.
    static readonly int[] Parents = [-1, 0, 1, 2, 1, 1, 4, 5, 0, 0, 8, 9, 0];

    static readonly Dictionary<string, string> Frames = new()
    {
        ["biped"] = "hips 0,.6,0 chest 0,0,0 head 0,.5,.02 jaw 0,.1,.1 arm .3,.4,0 fore 0,-.24,0 leg .12,0,0 shin 0,-.28,0 tail 0,.05,-.18",
        ["beast"] = "hips 0,.6,0 chest 0,0,.1 head 0,.2,.5 jaw 0,0,.2 arm .2,0,.2 fore 0,-.26,0 leg .18,0,-.35 shin 0,-.26,0 tail 0,.1,-.5",
        ["spider"] = "hips 0,.42,0 chest 0,.05,-.2 head 0,0,.3 jaw 0,-.1,.15 arm .16,0,.2 fore .18,0,.07 leg .18,0,-.06 shin .16,0,-.18",
        ["ghost"] = "hips 0,.75,0 chest 0,0,0 head 0,.45,.02 jaw 0,.1,.1 arm .28,.34,0 fore 0,-.24,0 leg .1,0,0 shin 0,-.2,0 tail 0,-.1,0",
        ["box"] = "hips 0,.16,0 chest 0,0,0 head 0,.42,-.34 jaw 0,.0,.3 arm .36,0,.22 leg .36,0,-.22 tail 0,.36,.05",
        ["item"] = "hips 0,0,0",
        ["palette"] = "hips 0,0,0",
        ["part"] = "hips 0,0,0",
    };

    /// <summary>
    /// Spheres for the parts of a biped's body that may touch the ground when it lies or sits. Each middle is relative to its joint.
    /// </summary>
    static readonly (Joint joint, Vector3 middle, float radius)[] BipedBody =
        [(Joint.Hips, new(0, 0, 0), .15f), (Joint.Chest, new(0, .24f, 0), .17f), (Joint.Head, new(0, .24f, 0), .23f)];

    /// <summary>
    /// Spheres for the parts of a beast's body that may touch the ground when it lies or sits. Each middle is relative to its joint.
    /// </summary>
    static readonly (Joint joint, Vector3 middle, float radius)[] BeastBody =
        [(Joint.Hips, new(0, 0, -.25f), .17f), (Joint.Chest, new(0, 0, .1f), .2f), (Joint.Head, new(0, .04f, .1f), .14f)];

    public readonly string Frame;
    readonly Vector3[] _places = new Vector3[Joints];
    readonly Joint[] _soles;

    /// <summary>
    /// Distances from the foot's joint forward to the heel and to the ball of the foot, in units. Negative if they are behind the joint.
    /// </summary>
    (float heel, float ball) _foot = (-.05f, .13f);

    public Skeleton(string frame)
    {
        Frame = frame;
        _soles = frame switch
        {
            "biped" => [Joint.ShinL, Joint.ShinR],
            "beast" => [Joint.ShinL, Joint.ShinR, Joint.ForeL, Joint.ForeR],
            _ => [],
        };
        var words = Frames[frame].Split(' ');
        for (int i = 0; i < words.Length; i += 2)
            TryPlace(words[i], Model.Place(words[i + 1]));
    }

    /// <summary>Creates a copy that can be changed without affecting the original.</summary>
    public Skeleton(Skeleton other)
    {
        (Frame, _soles, _foot) = (other.Frame, other._soles, other._foot);
        other._places.CopyTo(_places, 0);
    }

    /// <summary>
    /// Returns the indices of the joints with this name, left ones first. "arm", "fore", "leg" and "shin" mean both sides.
    /// </summary>
    public static int[] Find(string name)
    {
        // A spider's eight legs use the joints of arms and legs. Left ones come first, because the right ones are mirrored.
        if (name == "legs")
            return [5, 7, 9, 11, 4, 6, 8, 10];
        // Pieces on the shoulders belong to the chest, so that they don't rise with the arms.
        if (name == "shoulder")
            return [1, 1];
        int joint = Array.IndexOf(Names, name);
        if (joint >= 0)
            return [joint];
        joint = Array.IndexOf(Names, name + "l");
        return joint >= 0 ? [joint, joint - 1] : [];
    }

    /// <summary>
    /// Sets where a large foot touches the ground. With the default values, a large foot that leans would sink into the ground.
    /// </summary>
    public void StandOn(float heel, float ball) => _foot = (heel, ball);

    public bool TryPlace(string name, Vector3 place)
    {
        var joints = Find(name);
        foreach (int joint in joints)
            _places[joint] = joints.Length > 1 && joint == joints[1] ? place with { X = -place.X } : place;
        return joints.Length > 0;
    }

    /// <summary>
    /// Calculates the matrix of every joint for a pose, relative to the figure. A biped or beast is placed with its lowest part on the
    /// ground, and then moved by the offset of the pose.
    /// </summary>
    public void Stand(Pose pose, Matrix4x4[] into)
    {
        for (int i = 0; i < Joints; i++)
        {
            int parent = ParentOf(i);
            var joint = Matrix4x4.CreateFromQuaternion(Euler(pose.Values[i]));
            joint.Translation = _places[i];
            into[i] = parent < 0 ? joint : joint * into[parent];
        }
        var shift = pose.Offset;
        if (_soles.Length > 0)
            shift.Y -= Lowest(into);
        for (int i = 0; i < Joints; i++)
            into[i].Translation += shift;
    }

    public Matrix4x4[] Stand(Pose pose)
    {
        var joints = new Matrix4x4[Joints];
        Stand(pose, joints);
        return joints;
    }

    /// <summary>Returns the offset from a foot's joint to the sole, for a figure that stands upright.</summary>
    internal Vector3 Sole(Joint foot) => new(0, -Height((int)foot), .03f);

    /// <summary>The joints that end in feet. Only bipeds and beasts have them.</summary>
    internal ReadOnlySpan<Joint> Feet => _soles;

    internal Vector3 PlaceOf(Joint joint) => _places[(int)joint];

    float Lowest(Matrix4x4[] joints)
    {
        float lowest = float.MaxValue;
        foreach (var foot in _soles)
        {
            // Feet have no ankles: a foot that leans touches the ground with its heel or its ball.
            lowest = MathF.Min(lowest, Vector3.Transform(Sole(foot) with { Z = _foot.heel }, joints[(int)foot]).Y);
            lowest = MathF.Min(lowest, Vector3.Transform(Sole(foot) with { Z = _foot.ball }, joints[(int)foot]).Y);
        }
        foreach (var (joint, middle, radius) in Frame == "beast" ? BeastBody : BipedBody)
            lowest = MathF.Min(lowest, Vector3.Transform(middle, joints[(int)joint]).Y - radius);
        return lowest;
    }

    float Height(int joint) => joint < 0 ? 0 : _places[joint].Y + Height(ParentOf(joint));

    int ParentOf(int joint) => Frame == "spider" && joint >= (int)Joint.ArmR ? 0 : Parents[joint];
}
