namespace Engine;

/// <summary>A piece of walkable ground, or a hole in it, on a tile or another object. It is horizontal and may be rotated.</summary>
public sealed class WalkArea : Component
{
    /// <summary>Middle of the area, relative to the object.</summary>
    public Vector3 Centre { get; set; }

    /// <summary>Size of the area, along the object's x and z axes.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Corners of the area, relative to the object. If set, they replace the rectangle.</summary>
    public Vector3[]? Outline { get; set; }

    /// <summary>Whether this is a hole, where no figure can walk, whatever floor lies below.</summary>
    public bool IsHole { get; set; }

    /// <summary>Kind of ground, from 0 to 31. Walkers and queries choose kinds by a bit mask.</summary>
    public int Kind { get; set; }

    internal Vector3[] Corners()
    {
        var (x, z) = (Size.X / 2, Size.Y / 2);
        Vector3[] corners = Outline ?? [Centre + At(-x, 0, -z), Centre + At(x, 0, -z), Centre + At(x, 0, z), Centre + At(-x, 0, z)];
        return [.. corners.Select(Transform.ToWorld)];
    }
}

/// <summary>
/// A box that blocks the ground while it is active and <see cref="Carves"/> is true, such as a closed gate. If it is moved, the ground must
/// be built again.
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

/// <summary>
/// Collects floors, holes and obstacles for the <see cref="Ground"/>. Later floors cover earlier ones; holes cut through all of them.
/// </summary>
public sealed class GroundPlan
{
    internal readonly record struct Piece(Vector2[] Outline, float Height, int Kind);

    internal readonly List<Piece> Floors = [], Holes = [];
    internal readonly List<WalkObstacle> Obstacles = [];

    /// <summary>Adds a floor with any outline, given as its corners in order.</summary>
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

    /// <summary>
    /// Adds every active <see cref="WalkArea"/> on and below an object, and every <see cref="WalkObstacle"/>, even if it is inactive.
    /// </summary>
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
