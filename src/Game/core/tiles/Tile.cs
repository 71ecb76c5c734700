namespace Game;

/// <summary>The directions in a dungeon. North is away from the camera, towards -z; east is towards +x.</summary>
public enum Compass { North, East, South, West }

/// <summary>
/// An opening in the edge of a tile. From is its first cell, counted from the west or north end of that edge. Width is in cells.
/// </summary>
public readonly record struct Doorway(Compass Side, int From, int Width);

/// <summary>
/// A piece of a dungeon, drawn as a map with one letter for each square metre, north at the top. Tiles are never rotated, because they are
/// made to be seen from the south. Walls are '#', and a row of 'D' at the edge is a doorway. <see cref="Marks"/> has the letters that all
/// landscapes share, and each <see cref="Place"/> has the letters for its own things.
/// </summary>
public sealed class Tile
{
    /// <summary>Letter for walls. Every cell outside the map counts as a wall, too.</summary>
    public const char Wall = '#';

    /// <summary>Letter for the cells of a doorway.</summary>
    public const char Door = 'D';

    readonly string[] _rows;

    public Tile(string name, TileKind kind, string set, string map)
    {
        (Name, Kind, Set) = (name, kind, set);
        _rows = map.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (Array.Exists(_rows, row => row.Length != Width))
            throw new ArgumentException($"{name}: every row of the map must be {Width} letters long.");
        Doorways = [.. Openings(Compass.North), .. Openings(Compass.East), .. Openings(Compass.South), .. Openings(Compass.West)];
    }

    public string Name { get; }

    public TileKind Kind { get; }

    /// <summary>Name of the tile set, such as "Cemetery Rooms". Corridors and corners are recognised by this name.</summary>
    public string Set { get; }

    public IReadOnlyList<Doorway> Doorways { get; }

    /// <summary>Size from west to east, in metres.</summary>
    public int Width => _rows[0].Length;

    /// <summary>Size from north to south, in metres.</summary>
    public int Depth => _rows.Length;

    public char this[int x, int z] => (uint)x < (uint)Width && (uint)z < (uint)Depth ? _rows[z][x] : Wall;

    public bool Has(char mark) => Array.Exists(_rows, row => row.Contains(mark));

    /// <summary>Returns a copy of the tile with east and west exchanged.</summary>
    public Tile Mirrored() => new(Name, Kind, Set, string.Join('\n', _rows.Select(static row => new string([.. row.Reverse()]))))
    {
        IsMirrored = !IsMirrored,
    };

    /// <summary>Whether east and west are exchanged. Offsets to the east must then point to the west.</summary>
    public bool IsMirrored { get; private init; }

    IEnumerable<Doorway> Openings(Compass side)
    {
        int length = side is Compass.North or Compass.South ? Width : Depth;
        for (int from = 0; from < length; from++)
        {
            int width = 0;
            while (from + width < length && At(from + width) == Door)
                width++;
            if (width > 0)
                yield return new(side, from, width);
            from += width;
        }

        char At(int i) => side switch
        {
            Compass.North => this[i, 0],
            Compass.South => this[i, Depth - 1],
            Compass.West => this[0, i],
            _ => this[Width - 1, i],
        };
    }
}
