/*
 * Builds solid models once, when the class is first used, and keeps them in static fields. Spike
 * serves the four pointed models that differ only in colour, and MakeArrow assembles the arrow;
 * the others are built in their initialisers. These run from top to bottom, so one that read a
 * field declared further down would get null. Users share the same instances, so changing a model
 * in place, as Rings and Box do, would change it for all of them.
 */
namespace Game;

/// <summary>Solid shapes that fly, fall or shoot out of the ground in effects. The arrow and the hook point along +z.</summary>
static class EffectShapes
{
    public static readonly Shape Ice = Spike(Colour.Hex(0xa8ecff, .35f), Colour.Hex(0x4aa8f4, .5f), Colour.Hex(0xf4feff, 0));
    public static readonly Shape Stone = Spike(Colour.Hex(0x8a7c88), Colour.Hex(0x6c6070), Colour.Hex(0xa89aa0));
    public static readonly Shape Bone = Spike(Colour.Hex(0xf0e8d0), Colour.Hex(0xc8b898), Colour.Hex(0xfffcf0));
    public static readonly Shape Root = Spike(Colour.Hex(0x8a5a34), Colour.Hex(0x5c3c24), Colour.Hex(0x7cb444));
    public static readonly Shape Bomb = new Shape()
        .Loft(Colour.Hex(0x3c3a48), 8, 2, (-.2f, .08f, .08f), (-.11f, .18f, .18f), (.08f, .19f, .19f), (.19f, .07f, .07f))
        .Loft(Colour.Hex(0xffb040, 0), 5, 2, (.19f, .04f, .04f), (.3f, .05f, .05f));
    /// <summary>
    /// A loft runs along y, so the quarter turn about x lays it down and brings the thin end, at
    /// .34, to the front.
    /// </summary>
    public static readonly Shape Hook = new Shape()
        .Add(new Shape().Loft(Colour.Hex(0xc4cce0), 4, 2, (-.1f, .05f, .05f), (0, .2f, .06f), (.34f, .005f, .005f)), TurnX(90));
    public static readonly Shape Boulder = new Shape()
        .Loft(Colour.Hex(0x8c7f8c), 6, 2.4f, (-.2f, .12f, .1f), (-.06f, .24f, .22f), (.1f, .22f, .2f), (.2f, .1f, .12f));
    public static readonly Shape Arrow = MakeArrow();
    public static readonly Shape Flask = new Shape()
        .Loft(Colour.Hex(0x7cdcff, .35f), 7, 2, (-.17f, .08f, .08f), (-.1f, .17f, .17f), (.04f, .15f, .15f), (.12f, .05f, .05f))
        .Loft(Colour.Hex(0xc08a54), 6, 2, (.12f, .065f, .065f), (.2f, .06f, .06f));
    public static readonly Shape Bouquet = new Shape()
        .Loft(Colour.Hex(0x5c9c54), 7, 2, (-.3f, .04f, .04f), (0, .16f, .16f))
        .Loft(Colour.Hex(0xe8507c), 7, 2, (-.02f, .2f, .2f), (.1f, .24f, .24f), (.22f, .12f, .12f))
        .Loft(Colour.Hex(0xf8d0e0), 6, 2, (.16f, .12f, .12f), (.28f, .05f, .05f));
    /// <summary>
    /// The bands are .02 wider than the head's .26, so they stand out instead of sharing its
    /// surface.
    /// </summary>
    public static readonly Shape Gavel = new Shape()
        .Loft(Colour.Hex(0x9a5a30), 9, 2, (-.32f, .26f, .26f), (.24f, .26f, .26f))
        .Loft(Colour.Hex(0xd8982c), 9, 2, (-.26f, .28f, .28f), (-.14f, .28f, .28f))
        .Loft(Colour.Hex(0xd8982c), 9, 2, (.06f, .28f, .28f), (.18f, .28f, .28f))
        .Box(At(.2f, -.08f, -.05f), At(1.05f, .02f, .05f), Colour.Hex(0x6c3c24));
    /// <summary>
    /// The head starts at .28, below the shaft's end at .3, so no gap shows between them.
    /// </summary>
    public static readonly Shape Pin = new Shape()
        .Loft(Colour.Hex(0xd8dcec), 4, 2, (-.5f, .005f, .005f), (-.3f, .035f, .035f), (.3f, .035f, .035f))
        .Loft(Colour.Hex(0xd83c5c), 6, 2, (.28f, .05f, .05f), (.36f, .1f, .1f), (.46f, .05f, .05f));
    public static readonly Shape Dish = new Shape()
        .Loft(Colour.Hex(0x7c88a4), 10, 2, (-.08f, .24f, .24f), (-.03f, .3f, .3f))
        .Loft(Colour.Hex(0xb8c4d8), 10, 2, (-.03f, .24f, .24f), (.1f, .2f, .2f), (.2f, .08f, .08f), (.27f, .04f, .04f));

    /// <summary>
    /// Makes a new array of the same shared shapes at each read. A new field must be added here by
    /// hand.
    /// </summary>
    public static Shape[] All => [Ice, Stone, Bone, Root, Bomb, Hook, Boulder, Arrow, Flask, Bouquet, Gavel, Pin, Dish];

    static Shape Spike(Colour low, Colour high, Colour tip)
    {
        var shape = new Shape();
        shape.Rings([high, low, tip], 5, 2, false, [(-.1f, .2f, .17f), (.34f, .22f, .19f), (1, .01f, .01f)]);
        // The turn comes before the move, so the smaller spike leans about its own origin and is
        // then shifted to the side it leans towards.
        return shape.Add(new Shape().Rings([high, low, tip], 4, 2, false, [(-.1f, .12f, .1f), (.2f, .13f, .11f), (.55f, .01f, .01f)]),
            TurnZ(-24) * Move(.18f, 0, .05f));
    }

    static Shape MakeArrow()
    {
        Colour wood = Colour.Hex(0xa87848), iron = Colour.Hex(0xdfe4f4), feather = Colour.Hex(0xf4f0e4);
        var shape = new Shape().Box(At(-.022f, -.022f, -.5f), At(.022f, .022f, .32f), wood);
        shape.Box(At(-.012f, -.09f, -.5f), At(.012f, .09f, -.28f), feather).Box(At(-.09f, -.012f, -.5f), At(.09f, .012f, -.28f), feather);
        // The iron head is turned to +z first and then moved, so it spans z = .3 to .54 and
        // overlaps the shaft, which ends at .32. In the opposite order, the turn would swing the
        // offset off the shaft's axis.
        return shape.Add(new Shape().Loft(iron, 4, 2, (0, .075f, .05f), (.24f, .005f, .005f)), TurnX(90) * Move(0, 0, .3f));
    }
}
