/*
 * Holds the campaign map as data: each method returns one IslandArt, All lists them, and Stops
 * flattens their roads into one array indexed by dungeon id. Static fields are initialised in
 * textual order, so All must stay above Stops. Archipelago places the landmarks from Stops,
 * IslandShapes builds land and plants from All, and Vistas finds the landmark for a dungeon's
 * picture in Stops. Positions are x and z in map units, with z falling towards the north, and a
 * disc is written as x, z and radius.
 */
namespace Game;

/// <summary>The islands of the campaign, from south to north.</summary>
public static class Islands
{
    /// <summary>
    /// Position relative to the map. The expedition's island isn't part of the campaign, so it isn't in <see cref="All"/>.
    /// </summary>
    public static readonly Vector3 Expedition = At(15.8f, 0, -3.5f);

    /// <summary>
    /// The order of this list and of each Road fixes the dungeon ids, so inserting a stop shifts
    /// the ids of all later ones. LanternVale has ids 0 to 17, BrambleReach 18 to 28, WidowsMarsh
    /// 29 to 39, HammerfallDeeps 40 to 50, GiantsTable 51 to 61 and GloomkeepRock 62 to 72.
    /// LanternVale must also stay first, because Archipelago.MakeClouds skips the first island.
    /// </summary>
    public static readonly IslandArt[] All = [LanternVale(), BrambleReach(), WidowsMarsh(), HammerfallDeeps(), GiantsTable(), GloomkeepRock()];

    /// <summary>The landmarks of the campaign's dungeons, with their islands. The index is the dungeon's id.</summary>
    public static readonly (IslandArt island, Spot landmark)[] Stops =
        [.. All.SelectMany(static island => island.Road.Select(stop => (island, stop)))];

    /// <summary>
    /// Ground sets no colours or height here, so the defaults of Isle apply. It lists only the land
    /// beside the road, because IslandArt.Land adds a disc of radius 1.4 around each stop. The pool
    /// at (2.8, 3.5) lies on the disc at (2.6, 3.4) and keeps plants .6 + .22 = .82 away from its
    /// middle. MapTree and MapPine are each listed twice among five Woods, so each gets about two
    /// of five picks.
    /// </summary>
    static IslandArt LanternVale() => new()
    {
        Road =
        [
            new("MapMill", .2f, 8.2f), new("MapTurnips", 2.8f, 8.8f), new("MapTollHouse", 5.3f, 7.7f), new("MapOrchard", 4, 5.3f),
            new("MapWell", 1.4f, 5.3f), new("MapSheepHill", -1.2f, 4.6f), new("MapChapel", -2.2f, 2.1f), new("MapSmugglers", .2f, 1),
            new("MapBridge", 2.9f, 1.6f), new("MapKiln", 5.6f, 2.2f), new("MapFoxgloves", 8.1f, 1), new("MapGraves", 8.4f, -1.7f),
            new("MapCandles", 6.2f, -3.1f), new("MapHives", 3.7f, -2.1f), new("MapGarden", 1.1f, -2.9f), new("MapBank", -.9f, -4.8f),
            new("MapGallows", 1.2f, -6.6f), new("MapLighthouse", 4, -6.6f, 1.3f),
        ],
        Ground = new((-2.6f, 7.2f, 1.7f), (6.9f, -6, 1.7f), (2.6f, 3.4f, 1.6f), (-2.6f, -.8f, 1.5f),
            (5.8f, -.4f, 1.5f), (2.8f, -4.4f, 1.4f), (.4f, 3, 1.2f), (1.6f, -.8f, 1.3f)),
        Terraces = [new((7, -6.2f, 1.1f)) { Floor = .7f, Height = 1.25f }],
        Islets =
        [
            (9.6f, 7.4f, .45f), (-6.6f, 3.6f, .5f), (-5.4f, -4.6f, .4f), (2.4f, 13.2f, .42f), (11.4f, -10.6f, .55f),
            (23, 5, .8f), (-15, -1, .75f), (-36, 4, 1), (44, -6, 1.1f),
        ],
        Pools = [(2.8f, 3.5f, .6f), (5.9f, -.5f, .62f)],
        Sights = [new("Hut", -2.2f, 7.7f, .62f, 20), new("Hut", -3.2f, 7.2f, .55f, -20),
            new("Hut", -2.5f, 6.5f, .5f, 70), new("Hut", -2.9f, -.6f, .6f, 25)],
        Woods = [new("MapTree", .5f), new("MapTree", .42f), new("MapPine", .5f), new("MapPine", .6f), new("MapFlowers", .5f)],
        Coast = new("Palm", 1),
    };

    /// <summary>
    /// Islets take their colours from Ground but not its Beach or Height: the islet of radius 1.1
    /// gets a Beach of .25 instead of .7, and a height of .3 + 1.1 * .3 = .63. CloudBank covers
    /// discs with a radius between 1.3 and 1.8, so the discs of 1.6 and 1.5 get a cloud and the one
    /// of 1.2 gets none.
    /// </summary>
    static IslandArt BrambleReach() => new()
    {
        Road =
        [
            new("MapHarbour", -.6f, -14.4f), new("MapThornGate", -3.2f, -13.8f), new("MapMarket", -5.8f, -14.3f),
            new("MapHollowOak", -7.6f, -16.3f, 1.15f),
            new("MapFerry", -5.2f, -17.3f), new("MapHunters", -2.6f, -16.9f), new("MapMaze", -1.4f, -19.3f), new("MapLaundry", -3.9f, -20.1f),
            new("MapPress", -6.6f, -20.2f), new("MapRottenMill", -5.2f, -22.7f), new("MapGoblinHall", -2.3f, -23, 1.3f),
        ],
        Ground = new((-9, -19, 1.6f), (-8, -22.6f, 1.5f), (.2f, -17, 1.2f))
        {
            Grass = Colour.Hex(0x8c9438),
            Patches = Colour.Hex(0xa88c3c),
            Rock = Colour.Hex(0x96604c),
            Sand = Colour.Hex(0xecc488),
            Beach = .7f,
        },
        Islets = [(-11.6f, -12.4f, .5f), (2.6f, -25.6f, .4f), (-17.6f, -23, .8f), (-42, -26, 1.1f)],
        Sights = [new("MapBramble", -9.1f, -19.2f, 1.15f), new("MapBramble", -8, -22.8f, 1.3f, 140), new("MapBramble", .3f, -17.1f, .8f, 60)],
        Woods = [new("MapTree", .52f, "Autumn"), new("MapTree", .46f, "Crimson"), new("MapTree", .42f, "Autumn"), new("MapBramble", .4f)],
        Coast = new("MapBramble", .4f),
    };

    /// <summary>
    /// Each Ground disc carries one pool at nearly the same place and is .4 to .55 wider, which
    /// leaves a rim of land around the water, so move or resize the two together. Pools are drawn
    /// .05 above the land, here at .47. The models Belfry and Crypt also appear in the pictures of
    /// Vistas.
    /// </summary>
    static IslandArt WidowsMarsh() => new()
    {
        Road =
        [
            new("MapSunkenRoad", 6.2f, -20.6f), new("MapStiltHuts", 7.6f, -18.3f), new("MapLeaningTomb", 10, -17), new("MapQuay", 12.7f, -17.6f),
            new("MapLeechPond", 14.4f, -19.7f), new("Belfry", 12.2f, -21.2f, 1.1f, -20),
            new("MapBoneTree", 9.5f, -21.8f), new("MapInn", 11.2f, -23.9f),
            new("MapParade", 13.8f, -24.4f), new("Crypt", 12.2f, -26.7f), new("MapWidowsHouse", 9.2f, -26.8f, 1.3f),
        ],
        Ground = new((7.4f, -23.8f, 1.5f), (10, -19.4f, 1.2f), (15.9f, -22.2f, 1.4f))
        {
            Height = .42f,
            Grass = Colour.Hex(0x38645c),
            Patches = Colour.Hex(0x4c7458),
            Rock = Colour.Hex(0x585068),
            Sand = Colour.Hex(0x748070),
            Shallows = Colour.Hex(0x5cc0a0),
            Beach = 1,
        },
        Islets = [(17.6f, -15.6f, .45f), (17.8f, -27.4f, .55f), (5, -15.2f, .35f), (25, -19, .8f), (52, -30, 1)],
        Pools = [(7.4f, -23.8f, .95f), (10.1f, -19.4f, .8f), (15.8f, -22.2f, .85f)],
        PoolColour = Colour.Hex(0x38b080, .6f),
        Woods = [new("MapDeadTree", .5f), new("MapWillow", .5f), new("MapReeds", .55f), new("MapReeds", .45f), new("MapTomb", .45f)],
        Coast = new("MapReeds", .6f),
        Water = Colour.Hex(0x2c9c98),
    };

    /// <summary>
    /// Archipelago adds smoke to sights whose model is named exactly MapVolcano, so another name
    /// would lose it. The smoke starts at 1.5 times the sight's Size above the ground, here .9 +
    /// 2.1 * 1.5 = 4.05. The volcano keeps plants 2.1 * .95 = 1.995 away from its middle, which
    /// fits on the disc of 2.5 below it.
    /// </summary>
    static IslandArt HammerfallDeeps() => new()
    {
        Road =
        [
            new("MapLift", 1.4f, -31.2f), new("MapCoalFire", -1.2f, -30.8f), new("MapMushrooms", -3.8f, -31.3f), new("MapAnvil", -6.2f, -32.4f),
            new("MapBatCave", -7.2f, -34.9f), new("MapSlag", -4.6f, -35), new("MapShiftBell", -2, -34.2f), new("MapVault", .6f, -34.8f),
            new("MapQuarry", -1.3f, -36.9f), new("MapColdForge", -3.9f, -37.7f), new("MapDwarfThrone", -1, -39.9f, 1.3f),
        ],
        Ground = new((-5.8f, -41, 2.5f), (-7.4f, -37.8f, 1.4f), (1.4f, -37.6f, 1.1f), (-2.6f, -42.2f, 1.4f))
        {
            Height = .9f,
            Grass = Colour.Hex(0xa85c44),
            Patches = Colour.Hex(0x7c4c48),
            Rock = Colour.Hex(0x5c4450),
            Sand = Colour.Hex(0x6c5c68),
            Beach = .5f,
        },
        Islets = [(-11.4f, -31, .5f), (-11.2f, -42.4f, .45f), (-17, -50, .8f), (-38, -56, 1.1f)],
        Pools = [(-7, -37.9f, .8f), (1.3f, -37.5f, .6f), (-4.2f, -33.2f, .42f)],
        PoolColour = Colour.Hex(0xff7a24, 0),
        Sights = [new("MapVolcano", -5.8f, -41.1f, 2.1f), new("MapCrag", -2.7f, -42.4f, 1.3f)],
        Woods = [new("MapCrag", .5f), new("MapCrag", .36f), new("MapOre", .42f, "Amber"), new("MapDeadTree", .4f)],
        Coast = new("MapCrag", .45f),
    };

    /// <summary>
    /// Each mountain stands on its own Ground disc, as no stop is near enough to supply land there.
    /// IslandShapes keeps built plants under the whole Growing value, so the three Snowy pines
    /// count as three kinds although only their Size differs. Together they get about three of four
    /// picks.
    /// </summary>
    static IslandArt GiantsTable() => new()
    {
        Road =
        [
            new("MapCrumbs", 7.4f, -37.2f), new("MapFork", 9.3f, -35.4f), new("MapGoatPass", 11.9f, -35), new("MapSaltCellar", 14.4f, -36.3f),
            new("MapLarder", 12.8f, -38.5f), new("MapSleeper", 10.2f, -39), new("MapGoblet", 8.6f, -41.2f), new("MapNapkins", 11.3f, -41.9f),
            new("MapPepperMill", 14, -41.4f), new("MapCradle", 13, -44.1f), new("MapHighChair", 9.8f, -44.8f, 1.3f),
        ],
        Ground = new((16, -44.4f, 1.9f), (12.4f, -47, 1.7f), (15.8f, -39, 1.2f))
        {
            Height = 1.25f,
            Grass = Colour.Hex(0xdde8f8),
            Patches = Colour.Hex(0xb8d0ec),
            Rock = Colour.Hex(0x8088b4),
            Sand = Colour.Hex(0xc4e4f4),
            Shallows = Colour.Hex(0x8ce4f4),
            Beach = .6f,
        },
        Islets = [(19.6f, -35, .55f), (20, -48.6f, .4f), (25, -58, .8f), (42, -54, 1.1f)],
        Sights = [new("Mountain", 16, -44.6f, 1.55f), new("Mountain", 12.5f, -47.2f, 1.3f, 70)],
        Woods = [new("MapPine", .55f, "Snowy"), new("MapPine", .45f, "Snowy"), new("MapPine", .62f, "Snowy"), new("MapOre", .4f, "Icy")],
        Coast = new("MapOre", .45f, "Icy"),
        Water = Colour.Hex(0x4cb4e4),
    };

    /// <summary>
    /// The last landmark has Size 1.9, so its plinth reaches .76 * 1.9 = 1.44 from its middle, more
    /// than the 1.4 of land that a stop brings. The Ground disc of 2.7 and the terrace of 1.9
    /// around the same place give it room, so move all three together.
    /// </summary>
    static IslandArt GloomkeepRock() => new()
    {
        Road =
        [
            new("MapRopeBridge", 5.2f, -51), new("MapGate", 2.6f, -50.4f), new("MapArmoury", 0, -50.8f), new("MapKennels", -2.4f, -52.1f),
            new("MapBanquet", -.4f, -53.9f), new("MapLibrary", 2.2f, -53.4f), new("MapCages", 4.8f, -54.1f), new("MapIceChapel", 5.8f, -56.6f),
            new("MapTreasury", 3.1f, -56.4f), new("MapLanternStair", -.4f, -56.9f), new("MapGloomkeep", 2, -60, 1.9f),
        ],
        Ground = new((2, -60.2f, 2.7f), (-3, -55.4f, 1.4f), (5.6f, -59.6f, 1.4f), (-1.6f, -59.8f, 1.4f))
        {
            Height = 1,
            Grass = Colour.Hex(0x6c5c98),
            Patches = Colour.Hex(0x504880),
            Rock = Colour.Hex(0x40345c),
            Sand = Colour.Hex(0x6c6090),
            Shallows = Colour.Hex(0x8c7ce0),
            Beach = .4f,
        },
        Terraces = [new((2, -60.2f, 1.9f))
        {
            // Equals the Height of the land below. A terrace is an Isle of its own and takes
            // nothing from Ground, so its colours are set again here. Stand picks the highest
            // ground at a place, which puts MapGloomkeep at 1.45 instead of 1.
            Floor = 1,
            Height = 1.45f,
            Grass = Colour.Hex(0x66549c),
            Patches = Colour.Hex(0x564680),
            Rock = Colour.Hex(0x4c4070),
        }],
        Islets = [(-6.8f, -53, .45f), (10, -57, .5f), (-5.4f, -62, .4f)],
        Pools = [(-3, -55.2f, .7f)],
        PoolColour = Colour.Hex(0xb060ff, .1f),
        Sights = [new("MapSpikes", 5.7f, -59.8f, 1.5f), new("MapSpikes", -1.7f, -60, 1.4f, 120)],
        Woods = [new("MapSpikes", .5f), new("MapDeadTree", .45f), new("MapOre", .42f, "Gloomy"), new("MapPine", .5f, "Gloomy")],
        Coast = new("MapSpikes", .55f),
        Water = Colour.Hex(0x4c4cac),
    };
}
