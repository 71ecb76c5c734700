namespace Game;

// Each hero walks through a door at a point of his own, so that the party walks side by side instead of crowding at one door post.
partial class NavMeshAgent_Base
{
    public Vector3 passPoint;
    public bool isFollowingDoorRoute;

    /// <summary>Index of the door ahead if the fighter has already been at his point there, otherwise -1.</summary>
    int reachedDoor = -1;

    bool IsAtPassPoint => isFollowingDoorRoute && FlatDistance(Transform.Position, passPoint) < 2;

    /// <summary>
    /// Number that decides at which point of a door the fighter walks through. Not random, so that a fight can be repeated exactly.
    /// </summary>
    protected virtual int Lane => uniqueCharacterId;

    /// <summary>
    /// Finds the first door on the path, and the point where the fighter will walk through. Returns false if there is no
    /// door, or if the target is right behind it.
    /// </summary>
    bool FindPassPoint()
    {
        if (DungeonPlan.Current?.Doors is not { } doors)
            return false;
        Span<Vector3> buffer = stackalloc Vector3[32];
        var pathCorners = buffer[..path.CopyCorners(buffer)];
        float nearest = float.MaxValue;
        int chosen = -1;
        for (int i = 0; i < doors.Count; i++)
        {
            if (FindCrossing(pathCorners, doors[i], nearest) is { } far)
                (nearest, chosen) = (far, i);
        }
        if (chosen != reachedDoor)
            reachedDoor = -1;
        if (chosen < 0 || chosen == reachedDoor || path.Length - nearest <= stoppingDistance + 2)
            return false;

        var door = doors[chosen];
        int spread = unchecked(((Lane + 1) * 7919 * 62557) ^ ((chosen + 1) * 16543)) & 0xffff;
        passPoint = door.Position + door.Right * ((spread / 65535f * 2 - 1) * MathF.Min(door.Width * .2f, .6f));
        Ground.Nearest(passPoint, 1, out passPoint, agent.AreaMask);
        // If the path leads through the other half of the doorway, the door can still be ahead of a fighter who has reached his point. He
        // then walks straight to his target. Otherwise, he would stand there for ever.
        if (FlatDistance(Transform.Position, passPoint) > RepositionStoppingDistance + .1f)
            return true;
        reachedDoor = chosen;
        return false;
    }

    /// <summary>
    /// Returns the distance to the door along the path, in metres. Null if the path doesn't lead through the door, or if the distance isn't
    /// between 1 and <c>best</c>.
    /// </summary>
    static float? FindCrossing(ReadOnlySpan<Vector3> corners, Door door, float best)
    {
        float walked = 0;
        for (int i = 1; i < corners.Length && walked < best; i++)
        {
            var (from, to) = (corners[i - 1], corners[i]);
            float length = Vector3.Distance(from, to);
            float before = Vector3.Dot(door.Forward, from - door.Position), behind = Vector3.Dot(door.Forward, to - door.Position);
            if (before * behind < 0)
            {
                float share = before / (before - behind), far = walked + share * length;
                if (far > 1 && far < best && FlatDistance(Vector3.Lerp(from, to, share), door.Position) <= door.Width * .5f + .5f)
                    return far;
            }
            walked += length;
        }
        return null;
    }
}
