namespace Engine;

public sealed partial class Animator
{
    record struct HandGoal(Vector3 Position, Quaternion Rotation, float PositionWeight, float RotationWeight);

    readonly HandGoal[] _hands = new HandGoal[2];

    /// <summary>
    /// Sets where the right hand (ForeR) or left hand (ForeL) should be in the world. This has no effect
    /// until <see cref="SetHandGoalWeight"/> is called.
    /// </summary>
    public void SetHandGoal(Joint hand, Vector3 position, Quaternion rotation)
    {
        ref var goal = ref _hands[hand == Joint.ForeR ? 0 : 1];
        goal = goal with { Position = position, Rotation = rotation };
    }

    /// <summary>Sets how much a hand's position and rotation follow its goal: from 0 (only the clip) to 1 (only the goal).</summary>
    public void SetHandGoalWeight(Joint hand, float position, float rotation)
    {
        ref var goal = ref _hands[hand == Joint.ForeR ? 0 : 1];
        goal = goal with { PositionWeight = position, RotationWeight = rotation };
    }

    void AskForHands()
    {
        for (int i = 0; i < Object.Components.Count; i++)
        {
            var component = Object.Components[i];
            if (component.IsRunning && (component.Wanted & Callbacks.HandGoals) != 0)
                component.RunHandGoals(this);
        }
    }

    /// <summary>Bends an arm so that its hand moves towards the goal, as far as the weights and the length of the arm allow.</summary>
    void Reach(Joint arm, HandGoal goal)
    {
        if (goal is { PositionWeight: <= 0, RotationWeight: <= 0 })
            return;
        var fore = arm + 2;
        ref var upper = ref _joints[(int)arm];
        ref var lower = ref _joints[(int)fore];
        var shoulder = upper.Translation;
        var palm = Vector3.Transform(Palm, lower);
        var target = Vector3.Lerp(palm, Transform.ToLocal(goal.Position), Math.Clamp(goal.PositionWeight, 0, 1));

        float first = _skeleton!.PlaceOf(fore).Length(), second = -Palm.Y;
        float far = Math.Clamp(Vector3.Distance(shoulder, target), MathF.Abs(first - second) + .01f, first + second - .001f);
        var way = Vector3.Normalize(target - shoulder + new Vector3(0, 0, 1e-5f));
        // Elbows point down, back and outwards.
        var bend = new Vector3(arm == Joint.ArmL ? .5f : -.5f, -.8f, -.6f);
        bend = Vector3.Normalize(bend - way * Vector3.Dot(bend, way));
        float along = (first * first - second * second + far * far) / (2 * far);
        var elbow = shoulder + way * along + bend * MathF.Sqrt(MathF.Max(0, first * first - along * along));
        var end = shoulder + way * far;

        var front = Vector3.TransformNormal(Vector3.UnitZ, lower);
        var wanted = Transform.DirectionToLocal(Vector3.Transform(Vector3.UnitZ, goal.Rotation));
        upper = Bone(shoulder, elbow, Vector3.TransformNormal(Vector3.UnitZ, upper));
        lower = Bone(elbow, end, Vector3.Lerp(front, wanted, Math.Clamp(goal.RotationWeight, 0, 1)));
    }

    /// <summary>Returns the matrix of a joint at <c>from</c> whose -y axis points to <c>to</c>.</summary>
    static Matrix4x4 Bone(Vector3 from, Vector3 to, Vector3 front)
    {
        var up = Vector3.Normalize(from - to);
        var side = Vector3.Cross(up, front);
        if (side.LengthSquared() < 1e-6f)
            side = Vector3.Cross(up, MathF.Abs(up.X) < .9f ? Vector3.UnitX : Vector3.UnitZ);
        side = Vector3.Normalize(side);
        front = Vector3.Cross(side, up);
        return new(side.X, side.Y, side.Z, 0, up.X, up.Y, up.Z, 0, front.X, front.Y, front.Z, 0, from.X, from.Y, from.Z, 1);
    }
}
