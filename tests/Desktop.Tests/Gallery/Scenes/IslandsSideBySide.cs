using Game;

namespace Desktop.Tests;

/// <summary>Three rooms on every island. Each row is an island, with a dungeon, a meadow and a cemetery from left to right.</summary>
public abstract class IslandsExhibit(params string[] rooms) : Exhibit
{
    /// <summary>Units between two rooms. Each room has its own camera, which must not see the next room.</summary>
    const int Apart = 80;

    /// <summary>Layer of the first room. Each room has its own layer, so that its camera doesn't see the suns of the other rooms.</summary>
    const int FirstLayer = 11;

    static readonly Biome[] Landscapes = [Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery];

    public override float Moment => .2f;

    public override void Build()
    {
        int across = Landscapes.Length, down = Climate.All.Count;
        for (int i = 0; i < across * down; i++)
        {
            var place = Place.Of(Landscapes[i % across], i / across);
            var tile = PlannedTile.Alone(place.Tiles.First(tile => tile.Name == rooms[i % across]), i * Apart);
            var room = Thing(tile.Tile.Name);
            _ = place.Build(new([tile]), room.Transform, new Random(i)).Count();
            new SceneObject("Sun", room.Transform).Add<Sunlight>(sun => sun.Mood = place.Mood);
            room.SetLayer(FirstLayer + i);

            var eye = LookAsInAFight(tile.Middle - At(0, 0, 1));
            eye.Viewport = new(i % across / (float)across, 1 - (i / across + 1) / (float)down, 1f / across, 1f / down);
            (eye.FieldOfView, eye.CullingMask) = (36, 1 << FirstLayer + i);
        }
    }
}

public sealed class IslandsSideBySide() : IslandsExhibit("Armoury", "Orchard", "Rows of Graves");

public sealed class IslandsOfTheBosses() : IslandsExhibit("Throne Room", "Chieftain's Camp", "King's Crypt");

public sealed class IslandsOfTheOtherBosses() : IslandsExhibit("Stone Mouth", "Ring of Stones", "Lantern Yew");
