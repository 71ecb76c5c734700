namespace Engine;

public enum Joint { Hips, Chest, Head, Jaw, ArmR, ArmL, ForeR, ForeL, LegR, LegL, ShinR, ShinL, Tail }

/// <summary>
/// Thirteen joints carry every creature. A frame says where they sit by default; a model moves only what differs.
/// Faces look along +z, so +x is the figure's left.
/// </summary>
public sealed class Skeleton
{
    public const int Joints = 13;

    static readonly string[] Names = [.. Enum.GetNames<Joint>().Select(name => name.ToLowerInvariant())];

    // Hips carry everything; a fore arm hangs on its arm, a shin on its leg.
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
    };

    public readonly string Frame;
    readonly Vector3[] _places = new Vector3[Joints];

    public Skeleton(string frame)
    {
        Frame = frame;
        var words = Frames[frame].Split(' ');
        for (int i = 0; i < words.Length; i += 2)
            TryPlace(words[i], Model.Place(words[i + 1]));
    }

    /// <summary>"arm", "fore", "leg" and "shin" name both sides; the place given is the left one.</summary>
    public static int[] Find(string name)
    {
        // A spider's eight legs hang on the joints of arms and legs. Left ones first, as mirroring expects.
        if (name == "legs")
            return [5, 7, 9, 11, 4, 6, 8, 10];
        int joint = Array.IndexOf(Names, name);
        if (joint >= 0)
            return [joint];
        joint = Array.IndexOf(Names, name + "l");
        return joint >= 0 ? [joint, joint - 1] : [];
    }

    public bool TryPlace(string name, Vector3 place)
    {
        var joints = Find(name);
        foreach (int joint in joints)
            _places[joint] = joints.Length > 1 && joint == joints[1] ? place with { X = -place.X } : place;
        return joints.Length > 0;
    }

    /// <summary>Where the joints are in the world for this pose.</summary>
    public Matrix4x4[] Stand(Pose pose, Matrix4x4 root)
    {
        var result = new Matrix4x4[Joints];
        for (int i = 0; i < Joints; i++)
        {
            var turn = pose[(Joint)i];
            var place = _places[i];
            if (i == 0)
                place.Y += pose.Lift;
            int parent = Frame == "spider" && i >= (int)Joint.ArmR ? 0 : Parents[i];
            result[i] = TurnZ(turn.Z) * TurnX(turn.X) * TurnY(turn.Y) * Move(place) * (parent < 0 ? root : result[parent]);
        }
        return result;
    }
}
