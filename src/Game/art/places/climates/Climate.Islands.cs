/*
 * Defines each island's lighting, props, ground cover and weather as fixed data, built once when
 * the class is initialised. One factory method per island fills a Climate, and All collects the
 * results for Climate.Of to pick from by index. Most moods pass through Lit, which copies a base
 * mood, replaces its colours, fog colour and mist, and clears the backdrop; a "with" after the
 * call then has the last word. Settings left out keep the defaults declared in the other part of
 * the class, so Vale has full Growth, no Cover and no hollows. Attire and Weather turn these
 * values into colours, models and particles.
 */
namespace Game;

// The climates of the six islands, in the order of the campaign.
partial class Climate
{
    /// <summary>
    /// Base for the graves of all six islands and for Gloom's meadows. Each use goes through Lit,
    /// so only what Lit leaves alone carries over from here: direction, fog distances and rim. A
    /// sun, sky, ground, fog colour or mist set here would be overwritten. Gloom's meadows raise
    /// Rim to 1.4 after Lit, while its graves keep .9. This field has to stay above All, because
    /// static initialisers run in the order they are written: the factory methods that All calls
    /// read Moonlight, and would find it still unset if All came first.
    /// </summary>
    static readonly Mood Moonlight = Mood.Night with
    {
        Direction = new(.40f, -1, -.42f),
        FogFrom = 20,
        FogTo = 42,
        Rim = .9f,
    };

    /// <summary>
    /// The position in this list is the island's number: Of(2) gives Marsh, and inserting an entry
    /// shifts every later island. Index 0 is also the fallback, so Of(-1) and Of(6) both give Vale.
    /// Each Name has to match the palettes, since Attire joins it to the landscape, as in
    /// "MarshGraves". An island with Cover above 0, here Marsh and Frost, also needs a "cover"
    /// paint there, or Attire.Settle throws. Fall sets more than speed: particles live 4.5 / |Fall|
    /// seconds, at most 5. Marsh's 9 gives half a second, so its 46 particles need 92 new ones per
    /// second over 14 by 14 metres; Vale's -.1 reaches the limit and needs 2.8.
    /// </summary>
    public static IReadOnlyList<Climate> All { get; } =
        [LanternVale(), BrambleReach(), WidowsMarsh(), HammerfallDeeps(), GiantsTable(), GloomkeepRock()];

    /// <summary>The first island: sunny meadows, and shrines with lanterns.</summary>
    static Climate LanternVale() => new()
    {
        Name = "Vale",
        Halls = Mood.Dungeon with { Backdrop = null },
        Meadows = Mood.Day with { Backdrop = null },
        Graves = Lit(Moonlight, sun: new(.42f, .64f, .84f), ground: new(.03f, .06f, .10f),
            sky: new(.09f, .16f, .24f), fog: 0x0d2430, mist: (0x3d858c, .22f)),
        Relics = ["LanternShrine", "OilCasks", "LanternShrine", "FlourSacks"],
        Litter = ["Straw", "Moss"],
        Giants = ["LanternPole"],
        Hanging = "HangingIvy",
        Hedge = "Hedge",
        Woods = ["WoodsPine", "WoodsTree"],
        Weather = new(ParticleLook.Glow, 0xffe890, Count: 14, Size: .16f, Fall: -.1f),
    };

    /// <summary>The second island: a low sun, red leaves and thorns.</summary>
    static Climate BrambleReach() => new()
    {
        Name = "Bramble",
        Halls = Lit(Mood.Dungeon, sun: new(.78f, .68f, .48f), ground: new(.09f, .05f, .08f), sky: new(.19f, .16f, .2f), fog: 0x140a0a),
        Meadows = Lit(Mood.Day, sun: new(1.36f, .98f, .62f), ground: new(.18f, .11f, .13f), sky: new(.3f, .27f, .44f), fog: 0xe8a878) with
        {
            Direction = new(.85f, -.85f, -.2f),
        },
        Graves = Lit(Moonlight, sun: new(.82f, .54f, .52f), ground: new(.07f, .03f, .07f),
            sky: new(.17f, .11f, .22f), fog: 0x2c1020, mist: (0x8c4048, .16f)),
        Relics = ["Thornbush", "OilJars", "Thornbush", "LanternHeap"],
        Litter = ["FallenLeaves", "FallenLeaves", "ThornRoot"],
        Giants = ["GreatThorn"],
        Hanging = "HangingThorns",
        Hedge = "ThornHedge",
        Woods = ["GreatThorn", "WoodsTree", "WoodsTree"],
        Growth = .7f,
        Weather = new(ParticleLook.Leaf, 0xf08830, Count: 26, Size: .3f, Fall: .9f) { Shines = false },
    };

    /// <summary>The third island: dim light, drizzle, mist, and water in the hollows.</summary>
    static Climate WidowsMarsh() => new()
    {
        Name = "Marsh",
        Halls = Lit(Mood.Dungeon, sun: new(.56f, .68f, .68f), ground: new(.04f, .1f, .08f), sky: new(.12f, .18f, .24f), fog: 0x061210),
        Meadows = Lit(Mood.Day, sun: new(.74f, .8f, .68f), ground: new(.08f, .12f, .12f),
            sky: new(.2f, .29f, .36f), fog: 0x6c9488, mist: (0x80a898, .05f)) with
        {
            FogTo = 48,
        },
        Graves = Lit(Moonlight, sun: new(.6f, .7f, .66f), ground: new(.04f, .06f, .05f),
            sky: new(.1f, .14f, .19f), fog: 0x142014, mist: (0x587850, .1f)),
        Relics = ["Reeds", "SunkenBoat", "Toadstools", "Mourner"],
        Litter = ["Puddle", "Rushes", "Rushes", "Moss"],
        Giants = ["Willow"],
        Hanging = "HangingMoss",
        Hedge = "ReedHedge",
        Woods = ["Willow", "Willow", "DeadTree"],
        Tree = "Willow",
        Growth = .8f,
        Cover = .5f,
        Flood = .4f,
        Ground = SoundEnvironment.Mud,
        Weather = new(ParticleLook.Spark, 0x78a098, Count: 46, Size: .1f, Fall: 9),
    };

    /// <summary>The fourth island: lit from below by fire under the ground.</summary>
    static Climate HammerfallDeeps() => new()
    {
        Name = "Forge",
        Halls = Lit(Mood.Dungeon, sun: new(.68f, .56f, .58f), ground: new(.5f, .13f, .04f), sky: new(.17f, .13f, .2f), fog: 0x1c0806),
        Meadows =
            Lit(Mood.Day, sun: new(1.16f, .8f, .6f), ground: new(.42f, .13f, .06f), sky: new(.27f, .21f, .3f), fog: 0x6c2818) with { FogTo = 52 },
        Graves = Lit(Moonlight, sun: new(.66f, .52f, .54f), ground: new(.36f, .09f, .03f),
            sky: new(.14f, .11f, .16f), fog: 0x240c08, mist: (0x783820, .14f)),
        Relics = ["Minecart", "Crucible", "Cogwheel"],
        Litter = ["Crack", "Coals"],
        Giants = ["Furnace"],
        Hanging = "HangingPipes",
        Hedge = "Basalt",
        Woods = ["Stalagmite", "DeadTree", "Stalagmite"],
        Tree = "DeadTree",
        Growth = .25f,
        Flood = 1,
        Ground = SoundEnvironment.Dirt,
        Weather = new(ParticleLook.Glow, 0xff8430, Count: 34, Size: .17f, Fall: -.9f),
    };

    /// <summary>The fifth island: snow, ice, and things that fell from the giants' table.</summary>
    static Climate GiantsTable() => new()
    {
        Name = "Frost",
        Halls = Lit(Mood.Dungeon, sun: new(.6f, .7f, .82f), ground: new(.06f, .1f, .18f), sky: new(.15f, .22f, .36f), fog: 0x0c1830),
        Meadows = Lit(Mood.Day, sun: new(.86f, .8f, .7f), ground: new(.18f, .22f, .32f), sky: new(.22f, .3f, .5f), fog: 0xc4d8f0),
        Graves = Lit(Moonlight, sun: new(.5f, .6f, .82f), ground: new(.05f, .08f, .16f),
            sky: new(.1f, .15f, .28f), fog: 0x142448, mist: (0x6888c0, .12f)),
        Relics = ["IceSpikes", "GiantCheese", "IceSpikes", "GiantCup"],
        Litter = ["Drift", "Drift", "IceSheet", "Crumbs"],
        Giants = ["GiantFork", "GiantGoblet"],
        Hanging = "Icicles",
        Hedge = "Hedge",
        Woods = ["WoodsPine"],
        Tree = "Pine",
        Growth = .2f,
        Cover = .9f,
        Flood = .3f,
        Ground = SoundEnvironment.Snow,
        Weather = new(ParticleLook.Glow, 0xffffff, Count: 70, Size: .19f, Fall: 1.1f) { Shines = false },
    };

    /// <summary>The last island, where it is always night.</summary>
    static Climate GloomkeepRock() => new()
    {
        Name = "Gloom",
        Halls =
            Lit(Mood.Dungeon, sun: new(.55f, .6f, .76f), ground: new(.1f, .03f, .16f), sky: new(.14f, .13f, .3f), fog: 0x080410) with { Rim = 1.6f },
        Meadows =
            Lit(Moonlight, sun: new(.7f, .66f, .84f), ground: new(.12f, .04f, .2f), sky: new(.16f, .14f, .32f), fog: 0x1c0c38) with { Rim = 1.4f },
        Graves = Lit(Moonlight, sun: new(.56f, .58f, .78f), ground: new(.1f, .02f, .16f),
            sky: new(.11f, .1f, .24f), fog: 0x0c0618, mist: (0x502c88, .1f)),
        Relics = ["StolenLight", "DarkSpikes", "StolenLight", "Gargoyle"],
        Litter = ["Crack", "Splinters", "DeadLantern"],
        Giants = ["Obelisk"],
        Hanging = "HangingCage",
        Hedge = "SpikeHedge",
        Woods = ["DeadTree", "WoodsPine"],
        Tree = "DeadTree",
        Growth = .5f,
        Flood = .85f,
        Weather = new(ParticleLook.Glow, 0xc070ff, Count: 24, Size: .2f, Fall: -.4f),
    };

    /// <summary>Returns a copy of a lighting with these colours, but no backdrop: everything far away has the colour of the fog.</summary>
    static Mood Lit(Mood mood, Vector3 sun, Vector3 ground, Vector3 sky, uint fog, (uint colour, float cover) mist = default) => mood with
    {
        Sun = sun,
        Ground = ground,
        Sky = sky,
        FogColour = Colour.Hex(fog),
        Mist = Colour.Hex(mist.colour, mist.cover),
        Backdrop = null,
    };
}
