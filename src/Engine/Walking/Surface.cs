namespace Engine;

/// <summary>
/// The walkable ground, stored as rectangles on a grid. Cells nearer to a wall than a body's radius are left out; the others are merged
/// into areas, and gates connect the areas. Ground under an obstacle has areas of its own, so that switching the obstacle on or off only
/// changes a flag. All points are seen from above: x and z.
/// </summary>
sealed partial class Surface
{
    /// <summary>Largest difference in height, in metres, that a figure can step up or down.</summary>
    const float Step = .5f;

    /// <summary>
    /// Greatest width of a doorway or corridor, in metres, without the strips beside its walls. Paths there keep to the right half.
    /// </summary>
    const float Narrow = 2.5f;

    /// <summary>
    /// The properties that several areas have in common. <c>Along</c> is the direction through a doorway or corridor, and zero elsewhere.
    /// </summary>
    sealed record Zone(float Height, int Kind, Vector2 Along, WalkObstacle[] Obstacles)
    {
        public bool IsShut { get; set; }
    }

    /// <summary>A rectangle of ground. <c>Low</c> and <c>High</c> are in metres, the position and size in cells.</summary>
    readonly record struct Area(Vector2 Low, Vector2 High, int X, int Y, int Width, int Depth, int Zone);

    /// <summary>
    /// A border between two areas, or the end of the ground if <c>To</c> is -1. Left and right are as seen by a walker who leaves the area.
    /// </summary>
    readonly record struct Gate(int To, Vector2 Left, Vector2 Right, Vector2 Way);

    readonly float _cell;
    readonly int _width, _depth;
    readonly Vector2 _origin;
    readonly int[] _owner;
    readonly List<Zone> _zones = [new(0, 0, default, [])];
    readonly List<Area> _areas = [];
    readonly List<Gate> _gates = [];
    int[] _firstGate = [];

    public Surface(GroundPlan plan, float radius)
    {
        // A cell is a third of the radius wide, but at least five centimetres.
        _cell = MathF.Max(radius, .15f) / 3;
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var corner in plan.Floors.SelectMany(static floor => floor.Outline))
            (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
        if (plan.Floors.Count == 0)
            low = high = default;
        _origin = new Vector2(MathF.Floor(low.X / _cell) - 1, MathF.Floor(low.Y / _cell) - 1) * _cell;
        _width = (int)((high.X - _origin.X) / _cell) + 3;
        _depth = (int)((high.Y - _origin.Y) / _cell) + 3;
        _owner = new int[_width * _depth];

        var zone = new ushort[_owner.Length];
        foreach (var floor in plan.Floors)
            Fill(zone, floor.Outline, ZoneOf(new(floor.Height, floor.Kind, default, [])));
        foreach (var hole in plan.Holes)
            Fill(zone, hole.Outline, 0);
        KeepOffWalls(zone, radius);
        FindDoorways(zone);
        foreach (var obstacle in plan.Obstacles)
        {
            if (!obstacle.IsDestroyed)
                Cut(zone, obstacle, radius);
        }
        Merge(zone);
        Connect();
        Reopen();
    }

    /// <summary>Updates which areas are blocked, after an obstacle was switched on or off.</summary>
    public void Reopen()
    {
        foreach (var zone in _zones)
            zone.IsShut = Array.Exists(zone.Obstacles, static obstacle => !obstacle.IsDestroyed && obstacle.IsShut);
        _partsFor = null;
    }

    ushort ZoneOf(Zone wanted)
    {
        int found = _zones.FindIndex(1, zone => zone.Height == wanted.Height && zone.Kind == wanted.Kind
            && zone.Along == wanted.Along && zone.Obstacles.SequenceEqual(wanted.Obstacles));
        if (found < 0)
        {
            found = _zones.Count;
            _zones.Add(wanted);
        }
        return (ushort)found;
    }

    /// <summary>Marks every cell whose middle lies inside the outline.</summary>
    void Fill(ushort[] zone, Vector2[] outline, ushort mark)
    {
        // The outline is made slightly wider, so that no gap opens where two tiles touch.
        var middle = outline.Aggregate(static (a, b) => a + b) / outline.Length;
        var corners = outline.Select(corner => (corner + Sign(corner - middle) * .002f - _origin) / _cell).ToArray();
        int first = Math.Clamp((int)corners.Min(static corner => corner.Y), 0, _depth - 1);
        int last = Math.Clamp((int)corners.Max(static corner => corner.Y), 0, _depth - 1);
        var crossings = new List<float>();
        for (int y = first; y <= last; y++)
        {
            crossings.Clear();
            for (int i = 0; i < corners.Length; i++)
            {
                var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
                if (a.Y <= y + .5f != b.Y <= y + .5f)
                    crossings.Add(a.X + (b.X - a.X) * (y + .5f - a.Y) / (b.Y - a.Y));
            }
            crossings.Sort();
            for (int i = 0; i + 1 < crossings.Count; i += 2)
            {
                int from = Math.Clamp((int)MathF.Ceiling(crossings[i] - .5f), 0, _width);
                int to = Math.Clamp((int)MathF.Floor(crossings[i + 1] - .5f) + 1, from, _width);
                Array.Fill(zone, mark, y * _width + from, to - from);
            }
        }

        static Vector2 Sign(Vector2 v) => new(MathF.Sign(v.X), MathF.Sign(v.Y));
    }

    /// <summary>
    /// Removes every cell that is too close to a wall. Checks a square around each cell and not a disc, which would break up round corners
    /// into many tiny areas.
    /// </summary>
    void KeepOffWalls(ushort[] zone, float radius)
    {
        int reach = (int)MathF.Ceiling(radius / _cell - .01f);
        var besideWall = new bool[zone.Length];
        for (int y = 0; y < _depth; y++)
            Spread(y * _width, 1, _width, place => zone[place] == 0, besideWall);
        var near = new bool[zone.Length];
        for (int x = 0; x < _width; x++)
            Spread(x, _width, _depth, place => besideWall[place], near);
        for (int place = 0; place < zone.Length; place++)
        {
            if (near[place])
                zone[place] = 0;
        }

        void Spread(int start, int step, int count, Func<int, bool> isWall, bool[] into)
        {
            int last = -reach - 1;
            for (int i = 0; i < count + reach; i++)
            {
                if (i < count && isWall(start + i * step))
                    last = i;
                int behind = i - reach;
                if (behind >= 0 && behind < count)
                    into[start + behind * step] = last >= behind - reach;
            }
        }
    }

    void FindDoorways(ushort[] zone)
    {
        // For each cell, the length of the unbroken line of free cells through it, along x and along y.
        var across = Stretches(_depth, _width, _width, 1);
        var up = Stretches(_width, _depth, 1, _width);
        int most = (int)(Narrow / _cell);
        var known = new Dictionary<(ushort, bool), ushort>();
        for (int place = 0; place < zone.Length; place++)
        {
            if (zone[place] == 0 || Math.Min(across[place], up[place]) > most)
                continue;
            ref ushort mark = ref zone[place];
            bool isUp = across[place] < up[place];
            if (!known.TryGetValue((mark, isUp), out ushort door))
                known[(mark, isUp)] = door = ZoneOf(_zones[mark] with { Along = isUp ? Vector2.UnitY : Vector2.UnitX });
            mark = door;
        }

        int[] Stretches(int lines, int count, int line, int step)
        {
            var length = new int[zone.Length];
            for (int i = 0; i < lines; i++)
            {
                for (int from = 0, to; from < count; from = to + 1)
                {
                    for (to = from; to < count && zone[i * line + to * step] != 0;)
                        to++;
                    for (int at = from; at < to; at++)
                        length[i * line + at * step] = to - from;
                }
            }
            return length;
        }
    }

    void Cut(ushort[] zone, WalkObstacle obstacle, float radius)
    {
        var at = obstacle.Transform;
        var middle = at.ToWorld(obstacle.Centre);
        var size = Vector3.Abs(obstacle.Size * at.Scale) / 2;
        float reach = new Vector2(size.X, size.Z).Length() + radius;
        var low = Cell(new(middle.X - reach, middle.Z - reach));
        var high = Cell(new(middle.X + reach, middle.Z + reach));
        var known = new Dictionary<ushort, ushort>();
        for (int y = Math.Max(low.y, 0); y <= Math.Min(high.y, _depth - 1); y++)
        {
            for (int x = Math.Max(low.x, 0); x <= Math.Min(high.x, _width - 1); x++)
            {
                ref ushort mark = ref zone[y * _width + x];
                if (mark == 0)
                    continue;
                var place = _origin + new Vector2(x + .5f, y + .5f) * _cell;
                var seen = Vector3.Abs(at.DirectionToLocal(new(place.X - middle.X, 0, place.Y - middle.Z)));
                if (MathF.Max(seen.X - size.X, seen.Z - size.Z) >= radius)
                    continue;
                if (!known.TryGetValue(mark, out ushort cut))
                    known[mark] = cut = ZoneOf(_zones[mark] with { Obstacles = [.. _zones[mark].Obstacles, obstacle] });
                mark = cut;
            }
        }
    }

    /// <summary>Covers the free cells with rectangles. Each is made as wide as possible first, then as deep as possible.</summary>
    void Merge(ushort[] zone)
    {
        Array.Fill(_owner, -1);
        for (int y = 0; y < _depth; y++)
        {
            for (int x = 0; x < _width; x++)
            {
                int kind = zone[y * _width + x];
                if (kind == 0 || _owner[y * _width + x] >= 0)
                    continue;
                int width = 1, depth = 1;
                while (IsFree(x + width, y))
                    width++;
                while (IsRowFree(y + depth))
                    depth++;
                for (int row = y; row < y + depth; row++)
                    Array.Fill(_owner, _areas.Count, row * _width + x, width);
                _areas.Add(new(_origin + new Vector2(x, y) * _cell, _origin + new Vector2(x + width, y + depth) * _cell, x, y, width, depth, kind));

                bool IsFree(int column, int row) =>
                    column < _width && row < _depth && zone[row * _width + column] == kind && _owner[row * _width + column] < 0;

                bool IsRowFree(int row)
                {
                    for (int column = x; column < x + width; column++)
                    {
                        if (!IsFree(column, row))
                            return false;
                    }
                    return true;
                }
            }
        }
    }

    void Connect()
    {
        _firstGate = new int[_areas.Count + 1];
        for (int from = 0; from < _areas.Count; from++)
        {
            _firstGate[from] = _gates.Count;
            var area = _areas[from];
            Side(from, area.X + area.Width, area.Y, 0, 1, area.Depth, Vector2.UnitX);
            Side(from, area.X - 1, area.Y, 0, 1, area.Depth, -Vector2.UnitX);
            Side(from, area.X, area.Y + area.Depth, 1, 0, area.Width, Vector2.UnitY);
            Side(from, area.X, area.Y - 1, 1, 0, area.Width, -Vector2.UnitY);
        }
        _firstGate[^1] = _gates.Count;
        _cost = new float[_areas.Count];
        _entry = new Vector2[_areas.Count];
        _through = new int[_areas.Count];
        _before = new int[_areas.Count];
        _seen = new int[_areas.Count];
        _part = new int[_areas.Count];
    }

    /// <summary>Follows the cells beyond one side of an area, and adds a gate for each stretch with the same neighbour.</summary>
    void Side(int from, int x, int y, int stepX, int stepY, int count, Vector2 way)
    {
        // Position of the border line, in cells.
        float lineX = way.X < 0 ? x + 1 : x, lineY = way.Y < 0 ? y + 1 : y;
        for (int i = 0; i < count;)
        {
            int start = i, to = Beyond(i);
            while (i < count && Beyond(i) == to)
                i++;
            var a = _origin + new Vector2(lineX + stepX * start, lineY + stepY * start) * _cell;
            var b = _origin + new Vector2(lineX + stepX * i, lineY + stepY * i) * _cell;
            bool isLeft = way.X * (a.Y - b.Y) - way.Y * (a.X - b.X) < 0;
            _gates.Add(isLeft ? new(to, a, b, way) : new(to, b, a, way));
        }

        int Beyond(int i)
        {
            int to = OwnerOf(x + stepX * i, y + stepY * i);
            return to >= 0 && MathF.Abs(HeightOf(to) - HeightOf(from)) <= Step ? to : -1;
        }
    }

    (int x, int y) Cell(Vector2 at) => ((int)MathF.Floor((at.X - _origin.X) / _cell), (int)MathF.Floor((at.Y - _origin.Y) / _cell));

    int OwnerOf(int x, int y) => (uint)x < (uint)_width && (uint)y < (uint)_depth ? _owner[y * _width + x] : -1;

    float HeightOf(int area) => _zones[_areas[area].Zone].Height;

    bool IsOpen(int area, int kinds)
    {
        var zone = _zones[_areas[area].Zone];
        return !zone.IsShut && (kinds >> zone.Kind & 1) != 0;
    }
}
