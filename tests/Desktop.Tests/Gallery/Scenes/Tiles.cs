using Game;

namespace Desktop.Tests;

/// <summary>All tiles of a landscape side by side, seen either from the camera of a fight or as a whole from above.</summary>
public abstract class TilesExhibit(Biome biome, bool isFromAbove = false) : Exhibit
{
    const int Columns = 3;

    /// <summary>Units between two tiles. Each tile has its own camera, which must not see the next tile.</summary>
    const int Apart = 70;

    public override float Moment => .2f;

    public override void Build()
    {
        var place = Place.Of(biome);
        Light(place.Mood);
        Thing("Edges").Add<PostVolume>(volume => volume.Profile = new() { Top = 0, Bottom = 0 });
        Tile[] tiles = [.. place.Tiles.DistinctBy(static tile => tile.Name)];
        for (int i = 0; i < tiles.Length; i++)
            Show(place, tiles[i], i, (tiles.Length + Columns - 1) / Columns);
    }

    void Show(Place place, Tile tile, int number, int rows)
    {
        var planned = PlannedTile.Alone(tile, number * Apart);
        _ = place.Build(new([planned]), Thing(tile.Name).Transform, new Random(number)).Count();

        var eye = LookAsInAFight(planned.Middle + At(0, 0, 1));
        eye.Viewport = new(number % Columns / (float)Columns, 1 - (number / Columns + 1) / (float)rows, 1f / Columns, 1f / rows);
        eye.FieldOfView = 40;
        if (!isFromAbove)
            return;
        eye.Transform.Position = planned.Middle + At(0, 30, 8);
        eye.Transform.LookAt(planned.Middle);
        eye.FieldOfView = 36;
    }
}

public sealed class TilesOfDeepDungeons() : TilesExhibit(Biome.Deep_Dungeons);

public sealed class TilesOfGrasslands() : TilesExhibit(Biome.Grasslands);

public sealed class TilesOfCemetery() : TilesExhibit(Biome.Cemetery);

public sealed class TilesOfDeepDungeonsFromAbove() : TilesExhibit(Biome.Deep_Dungeons, isFromAbove: true);

public sealed class TilesOfGrasslandsFromAbove() : TilesExhibit(Biome.Grasslands, isFromAbove: true);

public sealed class TilesOfCemeteryFromAbove() : TilesExhibit(Biome.Cemetery, isFromAbove: true);
