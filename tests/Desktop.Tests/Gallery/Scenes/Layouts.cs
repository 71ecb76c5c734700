/*
 * Generates a dungeon from a fixed seed and frames it with a camera. Build loads the dungeon
 * content, sets the light and starts the generator; Finished then gets the finished plan, measures
 * its extent and backs the camera away until it fits.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>A whole generated dungeon, seen from above.</summary>
public abstract class LayoutExhibit(Biome biome, int seed) : Exhibit
{
    public override float Moment => .7f;

    public override void Build()
    {
        Assets.LoadContent(Path.Combine(Shortcut.Content, "dungeons"), typeof(GameStart).Assembly);
        // The camera is so high up that the usual fog would hide everything.
        Light(Place.Of(biome).Mood with { FogFrom = 900, FogTo = 1000, ShadowWidth = 90 });
        var generator = Thing("Generator").Add<RuntimeDungeon>();
        (generator.flow, generator.seed) = (Assets.Get<DungeonFlow>(biome.ToString()), seed);
        // Subscribed before Generate, so that a generator that finishes within that call still
        // reaches Finished.
        generator.Completed += Finished;
        generator.Generate();
    }

    static void Finished(RuntimeDungeon generator)
    {
        EventManager.DungeonGenerationFinished();
        var tiles = generator.Plan!.Tiles;
        Vector3 low = new(tiles.Min(tile => tile.X), 0, tiles.Min(tile => tile.Z));
        // X and Z are the low corner of a tile, so its width and depth are added to get the far
        // edge.
        Vector3 high = new(tiles.Max(tile => tile.X + tile.Tile.Width), 0, tiles.Max(tile => tile.Z + tile.Tile.Depth));
        Vector3[] corners = [low, high, new(low.X, 0, high.Z), new(high.X, 0, low.Z)];
        // Move the camera away until the whole dungeon is in the picture.
        var eye = LookAsInAFight((low + high) / 2);
        // Starts at distance 1 and adds 0.1 per step until all four corners are inside the margins
        // that IsSeen demands.
        for (float distance = 1; Array.Exists(corners, corner => !IsSeen(eye.WorldToScreen(corner))); distance += .1f)
            eye.Transform.Position = (low + high) / 2 + ToFightCamera * distance;
        eye.Far = 400;
    }

    static bool IsSeen(Vector3 place) => place is { X: > 20 and < GalleryWindow.Width - 20, Y: > 20 and < GalleryWindow.Height - 20 };
}

public sealed class LayoutOfDeepDungeons() : LayoutExhibit(Biome.Deep_Dungeons, 5);

public sealed class LayoutOfGrasslands() : LayoutExhibit(Biome.Grasslands, 5);

public sealed class LayoutOfCemetery() : LayoutExhibit(Biome.Cemetery, 5);
