/*
 * Sets the same three heroes against different foes, each time in a single tile of a biome. Build
 * in the base class makes the tile, the light, the heroes and their effects, and then calls Foes,
 * where each sealed class adds its enemies and damage numbers.
 */
using Game;

namespace Desktop.Tests;

/// <summary>A fight where a boss lives, in the real tile of its place.</summary>
public abstract class FightOutdoors(Biome biome, string lair) : Battle
{
    PlannedTile _tile;

    /// <summary>
    /// Reads _tile, so Build has to choose the tile before anything asks for the middle.
    /// </summary>
    protected override Vector3 Middle => _tile.Middle + At(0, 0, 1.5f);

    public override void Build()
    {
        var place = Place.Of(biome);
        _tile = PlannedTile.Alone(place.Tiles.First(tile => tile.Name == lair));
        // The count itself is thrown away. Counting runs through the sequence, so that parts made
        // only on demand are made too. The fixed seed repeats the same place in each run.
        _ = place.Build(new([_tile]), Thing(lair).Transform, new Random(1)).Count();
        Light(place.Mood);
        base.Build();

        var knight = Hero("Knight", -.4f, -1, 196);
        var mage = Hero("Mage", -1.8f, -3.6f, 165);
        Hero("Ranger", 1.8f, -3.1f, 185);
        Strikes(knight, "Slash", .42f);
        Strikes(mage, "Cast", .1f);
        // Repeats the knight's spot and turn from above; move them together. Hit lies between him
        // and the first foe on the left, so Foes should keep an enemy there.
        Shows("Cleave", .64f, Spot(-.4f, -1), 196);
        Shows("Hit", .66f, Spot(-1.25f, .35f, .8f));
        Casts("Staff Spark", .3f, Spot(-1.3f, -3.4f, 1.6f), Spot(.6f, 2.3f, 1.2f));
        Foes();
    }

    protected abstract void Foes();
}

/// <summary>Strong greens at noon, a pale way that leads the eye to the boss.</summary>
public sealed class FightInTheMeadow() : FightOutdoors(Biome.Grasslands, "Chieftain's Camp")
{
    protected override void Foes()
    {
        Foe("Wolf", -1.9f, .9f, 38, ring: .62f);
        Foe("Wolf", 3.1f, -1.2f, -58, ring: .62f);
        Foe("Boar", 1.5f, .6f, -22, ring: .62f);
        Foe("Boar", 3.2f, 2.2f, -34, Rank.Elite, .62f);
        Strikes(Foe("Troll", .8f, 5.2f, 4, Rank.Boss, .75f, height: 3.8f), "Chop", .5f);
        Number("274", 3, 5.2f, 3, .85f, 0xffe08a);
        Number("118", -2.3f, .9f, 1.9f, .6f, 0xffffff);
    }
}

/// <summary>Green light from the crypt, mist at the sides.</summary>
public sealed class FightInTheGraveyard() : FightOutdoors(Biome.Cemetery, "King's Crypt")
{
    protected override void Foes()
    {
        Foe("Skeleton", -1.2f, 1.1f, 16);
        Foe("Skeleton", 1.5f, 0, -24);
        // The turn has the opposite sign of the place to the right, as for the other foes here.
        foreach (var (right, up, turn) in (ReadOnlySpan<(float, float, float)>)[(-3.0f, .9f, 40), (3.3f, -1.1f, -50)])
            Foe("Ghost", right, up, turn).Object.Get<FigureRenderer>()!.Material.Set("_Opacity", .86f);
        Foe("Skeleton", 2.9f, 1.7f, -28, Rank.Elite, height: 2.1f);
        Strikes(Foe("Skeleton", -.6f, 4.3f, 8, Rank.Boss, height: 3.6f), "Chop", .5f);
        Number("312", -2.4f, 4.3f, 2.5f, .85f, 0xffe08a);
        Number("96", -1.2f, 1.1f, 2.1f, .6f, 0xffffff);
    }
}
