namespace Engine;

sealed partial class Surface
{
    /// <summary>Returns the index of the open area under a point, or -1 if there is none.</summary>
    public int Find(Vector2 at, int kinds)
    {
        var (x, y) = Cell(at);
        int area = OwnerOf(x, y);
        return area >= 0 && IsOpen(area, kinds) ? area : -1;
    }

    /// <summary>
    /// Converts a point on the ground plane to a position in the world, at the height of the ground. Outside the ground, the height is 0.
    /// </summary>
    public Vector3 Lift(Vector2 at)
    {
        var (x, y) = Cell(at);
        int area = OwnerOf(x, y);
        return new(at.X, area < 0 ? 0 : HeightOf(area), at.Y);
    }

    public bool Nearest(Vector3 point, float within, int kinds, out Vector2 found)
    {
        found = new(point.X, point.Z);
        int here = Find(found, kinds);
        if (here >= 0 && MathF.Abs(HeightOf(here) - point.Y) <= MathF.Min(within, Step))
            return true;
        float least = within * within;
        bool any = false;
        var flat = found;
        for (int area = 0; area < _areas.Count; area++)
        {
            var at = Inside(area, flat);
            float height = HeightOf(area) - point.Y;
            float far = Vector2.DistanceSquared(at, flat) + height * height;
            if (far > least || !IsOpen(area, kinds))
                continue;
            (least, found, any) = (far, at, true);
        }
        return any;
    }

    public bool NearestEdge(Vector2 at, int kinds, out GroundEdge edge)
    {
        float least = float.MaxValue;
        Vector2 point = default, normal = default;
        for (int area = 0; area < _areas.Count; area++)
        {
            if (Vector2.DistanceSquared(Vector2.Clamp(at, _areas[area].Low, _areas[area].High), at) >= least || !IsOpen(area, kinds))
                continue;
            for (int i = _firstGate[area]; i < _firstGate[area + 1]; i++)
            {
                var gate = _gates[i];
                if (gate.To >= 0 && IsOpen(gate.To, kinds))
                    continue;
                var near = Vector2.Clamp(at, Vector2.Min(gate.Left, gate.Right), Vector2.Max(gate.Left, gate.Right));
                float far = Vector2.DistanceSquared(near, at);
                if (far < least)
                    (least, point, normal) = (far, near, -gate.Way);
            }
        }
        edge = new(Lift(point + normal * .01f), new(normal.X, 0, normal.Y), MathF.Sqrt(least));
        return least < float.MaxValue;
    }

    /// <summary>
    /// Walks straight from a point on the ground. Returns false if the ground ends before the goal; <c>end</c> is then the last point on
    /// the ground. Without <c>throughDoors</c>, the border of a doorway counts as an end, too.
    /// </summary>
    public bool Walk(Vector2 from, Vector2 to, int kinds, out Vector2 end, out Vector2 normal, bool throughDoors = true)
    {
        (end, normal) = (from, default);
        int area = Find(from, kinds);
        if (area < 0)
            return false;
        var way = to - from;
        while (true)
        {
            var here = _areas[area];
            float timeX = way.X > 0 ? (here.High.X - from.X) / way.X : way.X < 0 ? (here.Low.X - from.X) / way.X : float.PositiveInfinity;
            float timeY = way.Y > 0 ? (here.High.Y - from.Y) / way.Y : way.Y < 0 ? (here.Low.Y - from.Y) / way.Y : float.PositiveInfinity;
            float time = MathF.Min(timeX, timeY);
            if (time >= 1)
            {
                end = to;
                return true;
            }
            var border = from + way * MathF.Max(time, 0);
            var (x, y) = Cell(border);
            if (timeX <= timeY)
                (x, y) = (way.X > 0 ? here.X + here.Width : here.X - 1, Math.Clamp(y, here.Y, here.Y + here.Depth - 1));
            else
                (x, y) = (Math.Clamp(x, here.X, here.X + here.Width - 1), way.Y > 0 ? here.Y + here.Depth : here.Y - 1);
            int next = OwnerOf(x, y);
            if (next < 0 || !IsOpen(next, kinds) || MathF.Abs(HeightOf(next) - HeightOf(area)) > Step
                || !throughDoors && AlongOf(next) != AlongOf(area))
            {
                end = Inside(area, border);
                normal = timeX <= timeY ? new(-MathF.Sign(way.X), 0) : new(0, -MathF.Sign(way.Y));
                return false;
            }
            area = next;
        }
    }

    /// <summary>Returns where a short step ends. If a wall is in the way, the step slides along the wall.</summary>
    public Vector2 Slide(Vector2 from, Vector2 to, int kinds)
    {
        int here = Find(from, kinds), there = Find(to, kinds);
        if (here < 0)
            return there >= 0 ? to : from;
        if (there == here || there >= 0 && MathF.Abs(HeightOf(there) - HeightOf(here)) <= Step)
            return to;
        var best = Held(here, to);
        float least = Vector2.DistanceSquared(best, to);
        for (int i = _firstGate[here]; i < _firstGate[here + 1]; i++)
        {
            int beside = _gates[i].To;
            if (beside < 0 || !IsOpen(beside, kinds))
                continue;
            var at = Held(beside, to);
            float far = Vector2.DistanceSquared(at, to);
            if (far < least)
                (best, least) = (at, far);
        }
        return best;
    }

    /// <summary>
    /// Moves a point into an area, if possible only along the axes on which it lies outside. Otherwise, slow walkers would get stuck at
    /// borders.
    /// </summary>
    Vector2 Held(int area, Vector2 at)
    {
        var (inside, low, high) = (Inside(area, at), _areas[area].Low, _areas[area].High);
        var held = new Vector2(at.X > low.X && at.X < high.X ? at.X : inside.X, at.Y > low.Y && at.Y < high.Y ? at.Y : inside.Y);
        var (x, y) = Cell(held);
        return OwnerOf(x, y) == area ? held : inside;
    }

    /// <summary>Returns the point of an area that is nearest to <c>at</c>, at least a centimetre inside the area's border.</summary>
    Vector2 Inside(int area, Vector2 at)
    {
        var margin = new Vector2(.01f);
        return Vector2.Clamp(at, _areas[area].Low + margin, _areas[area].High - margin);
    }
}
