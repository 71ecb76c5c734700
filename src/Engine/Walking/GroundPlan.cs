namespace Engine;

/// <summary>A piece of walkable ground, or a hole in it, on a tile or another object. It lies level and may be turned.</summary>
public sealed class WalkArea : Component
{
    /// <summary>Seen from the object.</summary>
    public Vector3 Centre { get; set; }

    /// <summary>Along the object's x and z.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Corners seen from the object, instead of a rectangle.</summary>
    public Vector3[]? Outline { get; set; }

    /// <summary>Nobody walks here, whatever floor lies below.</summary>
    public bool IsHole { get; set; }

    /// <summary>0 to 31; agents and queries choose kinds of ground by a mask.</summary>
    public int Kind { get; set; }

    internal Vector3[] Corners()
    {
        var (x, z) = (Size.X / 2, Size.Y / 2);
        Vector3[] corners = Outline ?? [Centre + At(-x, 0, -z), Centre + At(x, 0, -z), Centre + At(x, 0, z), Centre + At(-x, 0, z)];
        return [.. corners.Select(Transform.ToWorld)];
    }
}

/// <summary>
/// A box that cuts the ground while it is switched on, such as a shut gate. Switching costs next to nothing; moving it does not count.
/// </summary>
public sealed class WalkObstacle : Component
{
    public Vector3 Centre { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    public bool Carves
    {
        get;
        set
        {
            field = value;
            Ground.Switched(this);
        }
    } = true;

    internal bool IsShut => Carves && IsRunning;

    protected override void Enabled() => Ground.Switched(this);

    protected override void Disabled() => Ground.Switched(this);
}

/// <summary>Collects where one can walk. Later pieces of floor lie over earlier ones; holes cut them all.</summary>
public sealed class GroundPlan
{
    internal readonly record struct Piece(Vector2[] Outline, float Height, int Kind);

    internal readonly List<Piece> Floors = [], Holes = [];
    internal readonly List<WalkObstacle> Obstacles = [];

    /// <summary>Any outline, its corners in order.</summary>
    public GroundPlan FloorInside(Vector3[] outline, int kind = 0)
    {
        Floors.Add(new(Flat(outline), outline.Average(static corner => corner.Y), kind));
        return this;
    }

    public GroundPlan HoleInside(Vector3[] outline)
    {
        Holes.Add(new(Flat(outline), 0, 0));
        return this;
    }

    /// <summary>Takes in every <see cref="WalkArea"/> and <see cref="WalkObstacle"/> on and below an object. Obstacles may be switched off.</summary>
    public GroundPlan Include(SceneObject root)
    {
        foreach (var area in root.GetAllInChildren<WalkArea>())
        {
            if (area.IsHole)
                HoleInside(area.Corners());
            else
                FloorInside(area.Corners(), area.Kind);
        }
        Obstacles.AddRange(root.GetAllInChildren<WalkObstacle>(inactive: true));
        return this;
    }

    static Vector2[] Flat(Vector3[] outline)
    {
        if (outline.Length < 3)
            throw new ArgumentException("Ground needs at least three corners.");
        return [.. outline.Select(static corner => new Vector2(corner.X, corner.Z))];
    }
}
