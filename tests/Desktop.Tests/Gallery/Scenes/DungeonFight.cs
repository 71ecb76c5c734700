/*
 * Composes a single moment of a fight from fixed coordinates. Build sets the light, then Room puts
 * up the stone, Furniture adds props and torches, and Fight places the fighters and sets four of
 * them striking. Effects and damage numbers are placed by coordinates, not attached to fighters,
 * so whoever moves a fighter must move what belongs to him. The room's random generator has a
 * fixed seed, which keeps the stones the same in every run.
 */
using Game;

namespace Desktop.Tests;

/// <summary>A fight indoors: cold violet stone, four warm torches, and a lighter carpet of tiles towards the gate.</summary>
public sealed class DungeonFight : Battle
{
    public override void Build()
    {
        base.Build();
        Light(Mood.Dungeon);
        Room(new Random(4));
        Furniture();
        Fight();
    }

    static void Room(Random random)
    {
        // Tile by tile, as a dungeon is built.
        for (int x = -9; x < 9; x += 3)
        {
            for (int z = -11; z < 12; z += 3)
            {
                // The inner x and z hide those of the loops and stand for single tiles. The carpet
                // is the columns -1 and 0, which belong to two neighbouring pieces of floor, and
                // it ends before z = -9.
                var floor = Masonry.Floor(x, z, 3, 3, 1, (x, z) => x is >= -1 and <= 0 && z > -9
                    ? Colour.Hex(random.Pick<uint>(0x7b6a62, 0x857268))
                    : Colour.Hex(random.Pick<uint>(0x59566b, 0x625f74, 0x514e63, 0x5d5a6c, 0x67627a)), random);
                Still(floor, shadows: ShadowMode.Off);
            }
        }

        const float Height = 2.5f;
        var brick = At(1, .5f, .6f);
        Colour Stone() => Colour.Hex(random.Pick<uint>(0x6c6880, 0x757189, 0x615d75));
        // Leaves a gap from -1.6 to 1.6, exactly the width of the portcullis.
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(-6, -1.6f), (1.6f, 9)])
            Still(Masonry.Wall(from, to, _ => Height, brick, Stone, random), new(0, 0, -8.3f));
        // The left wall is the same kind of wall, turned by 90 degrees. The right and the front
        // stay open.
        Still(Masonry.Wall(-12, 9, _ => Height, brick, Stone, random), new(-6.3f, 0, 0), turn: 90);

        var gate = new Shape();
        // The posts reach from 1.6 to 2.3 on either side, so their inner edges meet the gap. The
        // beam above extends .2 beyond them.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            gate.Box(At(side * 1.95f - .35f, 0, -.4f), At(side * 1.95f + .35f, Height, .6f), Colour.Hex(0x8a8298));
        gate.Box(At(-2.5f, Height, -.4f), At(2.5f, 3, .6f), Colour.Hex(0x9a91a8));
        gate.Add(Masonry.Portcullis(1.6f, .15f, _ => Height, 7, Colour.Hex(0x4a4254)), Maths.Move(0, 0, .1f));
        Still(gate, new(0, 0, -8.3f));
    }

    static void Furniture()
    {
        Prop("Barrel", -5.4f, -7.3f);
        Prop("Barrel", -4.7f, -7.5f, 30);
        Prop("Barrel", -5.5f, -6.5f, 60);
        Prop("Chest", -4.6f, -4.9f, 35, 1.15f);
        Prop("Vase", 4.4f, -7.2f);
        Prop("Vase", 5.1f, -6.8f, palette: "RedGlaze");
        Prop("Vase", -5.4f, 5.2f);
        // Two torches flank the gate and two hang along the left wall, each .6 in front of the
        // wall's line.
        foreach (var place in (ReadOnlySpan<Vector3>)[At(-3.2f, 2, -7.7f), At(3.2f, 2, -7.7f), At(-5.7f, 2, -3), At(-5.7f, 2, 3)])
            Lamp.Torch(Still(Props.Get("Torch"), place).Object);
    }

    void Fight()
    {
        // Fighters who strike are kept in variables; the others just stand.
        var knight = Hero("Knight", -.4f, -.8f, 196);
        var mage = Hero("Mage", -1.9f, -3.3f, 165);
        Hero("Ranger", 1.7f, -2.8f, 185);
        var goblin = Foe("Goblin", -1.3f, 1.5f, 20);
        foreach (var (right, up, turn) in (ReadOnlySpan<(float, float, float)>)[(1.1f, .7f, -26), (-3.3f, -.4f, 60), (3.0f, .2f, -48)])
            Foe("Goblin", right, up, turn);
        Foe("Goblin", 3.3f, 2.5f, -34, Rank.Elite);
        var boss = Foe("Goblin", 1.2f, 4.6f, 0, Rank.Boss, size: 1.3f, height: 3.3f);

        Strikes(knight, "Slash", .42f);
        Strikes(goblin, "Hit", .6f);
        Strikes(boss, "Chop", .5f);
        Strikes(mage, "Cast", .1f);
        // Repeats the knight's place and turn, so that the sweep starts from him. The hit below
        // lies between him and the goblin he faces.
        Shows("Cleave", .64f, Spot(-.4f, -.8f), 196);
        Shows("Hit", .66f, Spot(-1.1f, .9f, .8f));
        // From beside the mage, at (-1.9, -3.3), towards the middle of the foes.
        Casts("Staff Spark", .3f, Spot(-1.4f, -3.1f, 1.6f), Spot(1, 1.2f, 1));

        // Both lines share a place and differ in height, 2.3 and 2.95, so that the word stands
        // above the number. The "+85" uses the mage's own place.
        Number("248", -.9f, 4.3f, 2.3f, .85f, 0xffe08a);
        Number("CRIT!", -.9f, 4.3f, 2.95f, .43f, 0xff7a4a);
        Number("31", -1.5f, 1.5f, 1.7f, .55f, 0xffffff);
        Number("+85", -1.9f, -3.3f, 2.6f, .52f, 0x8af07a);
    }
}
