namespace Game;

/// <summary>The path on the ground of a tile. It leads from every open doorway to the crossing or, in a boss's room, to the boss.</summary>
public sealed class Way
{
    /// <summary>Extra radius of the crossing in a boss's room, in metres.</summary>
    const float Arena = 2.3f;

    readonly float _widerCrossing;
    readonly List<(Vector2 from, Vector2 to)> _stretches = [];

    /// <param name="isPaved">If true, paths turn at right angles. Otherwise, they may run diagonally.</param>
    public Way(PlannedTile tile, bool isPaved)
    {
        Crossing = FindCrossing(tile);
        _widerCrossing = tile.Tile.Kind == TileKind.Boss ? Arena : 0;
        foreach (var door in tile.Open)
        {
            float along = door.From + door.Width / 2f;
            var (edge, inwards) = door.Side switch
            {
                Compass.North => (new Vector2(along, 0), Vector2.UnitY),
                Compass.South => (new(along, tile.Tile.Depth), -Vector2.UnitY),
                Compass.West => (new(0, along), Vector2.UnitX),
                _ => (new(tile.Tile.Width, along), -Vector2.UnitX),
            };
            edge += new Vector2(tile.X, tile.Z);
            var toCrossing = Crossing - edge;
            var bend = edge + inwards * (isPaved ? Vector2.Dot(toCrossing, inwards) : 2);
            // The path begins one metre inside the neighbouring tile, so that the paths of both tiles meet.
            _stretches.Add((edge - inwards, bend));
            _stretches.Add((bend, Crossing));
        }
    }

    public Vector2 Crossing { get; }

    /// <summary>Returns the distance from the middle of the path, in metres. Below 0 near the boss, where the path is wider.</summary>
    public float Distance(float x, float z)
    {
        var place = new Vector2(x, z);
        float nearest = Vector2.Distance(place, Crossing) - _widerCrossing;
        foreach (var (from, to) in _stretches)
            nearest = MathF.Min(nearest, DistanceToStretch(place, from, to));
        return nearest;
    }

    static Vector2 FindCrossing(PlannedTile tile)
    {
        foreach (var (x, z) in tile.Cells)
        {
            // Both marks stand for the middle of their cell's east edge or, in a mirrored tile, of its west edge.
            if (tile[x, z] is Marks.Crossing or Marks.Boss)
                return new(tile.Tile.IsMirrored ? x : x + 1, z + .5f);
        }
        return new(tile.Middle.X, tile.Middle.Z);
    }
}
