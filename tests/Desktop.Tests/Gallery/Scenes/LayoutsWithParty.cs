/*
 * Builds a battle inside a generated dungeon. Build only starts the generator; the battle itself
 * is set up in Enter, once the plan exists and a room is chosen.
 */
using Game;

namespace Desktop.Tests;

/// <summary>What a run looks like: a party and ten enemies in the middle of a generated dungeon, seen by the camera that follows them.</summary>
public abstract class PartyExhibit(Biome biome) : Battle
{
    /// <summary>
    /// Middle reads this room, so Enter must choose it before it calls base.Build and places the
    /// figures.
    /// </summary>
    PlannedTile _room;

    public override float Moment => 1.5f;

    protected override Vector3 Middle => _room.Middle;

    public override void Build()
    {
        Assets.LoadContent(Path.Combine(GalleryWindow.Content, "dungeons"), typeof(GameStart).Assembly);
        Light(Place.Of(biome).Mood);
        var generator = Thing("Generator").Add<RuntimeDungeon>();
        (generator.flow, generator.seed) = (Assets.Get<DungeonFlow>(biome.ToString()), 5);
        generator.Completed += Enter;
        generator.Generate();
    }

    void Enter(RuntimeDungeon generator)
    {
        EventManager.DungeonGenerationFinished();
        var rooms = generator.Plan!.Tiles.Where(static tile => tile.Tile.Kind == TileKind.Room).ToArray();
        // Takes the room halfway through the list: of 9 rooms, the one with index 4.
        _room = rooms[rooms.Length / 2];
        base.Build();
        Strikes(Hero("Knight", -.4f, -1, 196), "Slash", .42f);
        Strikes(Hero("Mage", -1.8f, -3.2f, 165), "Cast", .1f);
        Hero("Ranger", 1.8f, -2.8f, 185);
        // Two rows of five, with x from -3 to 3 and angles from 30 to -30. Number 7 is an elite
        // goblin in the middle of the second row.
        for (int i = 0; i < 10; i++)
            Foe(i % 3 == 0 ? "Skeleton" : "Goblin", (i % 5 - 2) * 1.5f, 1.2f + i / 5 * 1.8f, 15 * (2 - i % 5), i == 7 ? Rank.Elite : Rank.Minion);
    }
}

public sealed class PartyInDeepDungeons() : PartyExhibit(Biome.Deep_Dungeons);

public sealed class PartyInGrasslands() : PartyExhibit(Biome.Grasslands);

public sealed class PartyInCemetery() : PartyExhibit(Biome.Cemetery);
