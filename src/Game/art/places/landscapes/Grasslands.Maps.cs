/*
 * Supplies the tiles of the grasslands as text maps, and the table that turns letters on them into
 * things. The constructor of Grasslands hands Drawn to its base class, and the Things property
 * hands out Letters. Upper and lower case are different letters: t is a tree, T a tent. Characters
 * such as #, D, m and 1 have no entry in Letters, so this table says nothing about them. The names
 * of the tiles matter too, because Wall and Stage compare them to choose borders and boss scenery.
 */
namespace Game;

// Maps of the tiles, and the things that the letters on these maps stand for.
partial class Grasslands
{
    /// <summary>
    /// Shift fits the commas beside a letter. L and W are always followed by a comma, and .5 moves
    /// the model half a cell towards it. C begins a block of 2 by 2 cells and moves by .5 both
    /// ways; H begins one of 3 by 3 and moves by 1 and .8. When a shift changes, the commas on the
    /// maps have to change with it. The thing for l has no model, only a light.
    /// </summary>
    static readonly Dictionary<char, Thing> Letters = new()
    {
        ['t'] = new("Tree", "AppleTree") { IsTall = true, IsLeafy = true, Size = 1.05f },
        ['P'] = new("Pine") { IsTall = true, Size = 1.1f },
        ['R'] = new("Rock1"),
        ['r'] = new("Rock2") { Size = 1.1f },
        ['L'] = new("Log") { Shift = new(.5f, 0), Turn = 8 },
        ['s'] = new("Stump") { Size = 1.1f },
        ['w'] = new("WoodenWell") { Turn = 15, Size = 1.1f },
        ['h'] = new("HayCart") { Turn = 40 },
        ['S'] = new("Scarecrow") { Turn = 20, Size = 1.15f },
        ['M'] = new("StandingStone") { IsTall = true, Turn = 15, Lean = 5, Size = 1.15f },
        ['o'] = new("MossyColumn") { Turn = 10, Lean = 3, Size = 1.1f },
        ['l'] = new() { Light = Fixture.Campfire },
        ['T'] = new("TribeTent") { Turn = 15, IsTall = true, Size = 1.1f },
        ['W'] = new("WoodPile") { Turn = 10, Shift = new(.5f, 0) },
        ['f'] = new("Bush") { IsLeafy = true, IsSolid = false },
        ['F'] = new("Fern") { IsLeafy = true, IsSolid = false },
        ['g'] = new("Bones") { IsSolid = false },
        ['H'] = new("Windmill") { Turn = 15, IsTall = true, Shift = new(1, .8f) },
        ['C'] = new("CampTent") { Turn = 30, Shift = new(.5f, .5f) },
        ['i'] = new("Sign") { Turn = -8, Size = 1.1f },
        // The expedition uses the same tiles. These crystals only appear on the expedition.
        ['x'] = new("Crystals") { Only = Biome.OfflineEarnings, Size = 1.1f },
    };

    /// <summary>
    /// An iterator: no tile is made until somebody enumerates the result, and a second enumeration
    /// would make new Tile objects. The rows of a map lose the indentation of the closing quotes,
    /// so those must stay in line with the rows. On each map, every run of D in the border is four
    /// characters long.
    /// </summary>
    static IEnumerable<Tile> Drawn()
    {
        // Saves repeating the kind and the group for ordinary rooms. Start and boss tiles differ
        // in both, so they call the constructor directly.
        static Tile Room(string name, string map) => new(name, TileKind.Room, "Grasslands Rooms", map);

        // The hay cart has no Shift, but a comma lies directly below its h, here and on the
        // Hayfield map.
        yield return new("Farm Gate", TileKind.Start, "Grasslands Start", """
            ####DDDD####
            #h.......xb#
            #,&.....i&b#
            #...m..m...#
            D..........D
            D.f........D
            D..........D
            D....p.....D
            #..p...p.&f#
            #&.........#
            #vv......L,#
            ############
            """);
        // H is in the corner of its block of commas, not in the middle. The shift of 1 brings the
        // windmill to the middle column.
        yield return new("Old Mill", TileKind.Start, "Grasslands Start", """
            ########DDDD##
            #H,,.......bb#
            #,,,........b#
            #,,,..m...m..#
            #&...........#
            D............D
            D............D
            D............D
            D....p.......D
            #..p...p.....#
            #.........L,.#
            #vv.F......&.#
            ##############
            """);
        // Wall looks for this name and puts rocks around the camp. Under another name it would
        // silently get a hedge.
        yield return new("Last Night's Camp", TileKind.Start, "Grasslands Start", """
            ######DDDD####
            #.C,......W,.#
            #.,,.......v.#
            #L,....m..vv.#
            #..l......m.&#
            D............D
            D............D
            D............D
            D....p.......D
            #..p...p.....#
            #........s...#
            #b&......F..f#
            ##############
            """);
        yield return Room("Orchard", """
            #####DDDD#####
            #t...........#
            #&.......t&.v#
            #.t..vc.....v#
            #...m...m....#
            D........1...D
            D......1.1.t.D
            D..m.........D
            D............D
            #.t&..m......#
            #.......m.&F.#
            #b...........#
            #bb.....f....#
            #####DDDD#####
            """);
        // The corners are cut in steps of one cell, and Wall gives a border of length 1 just a
        // single stake or rock. The openings on the left and right are staggered: the left one
        // begins one row lower.
        yield return Room("Old Stones", """
            #####DDDD######
            ###&.....v...##
            ##...M.m.c...&#
            #&.M.......M..#
            #.........m...#
            #...m.1.......D
            D......1..1...D
            D.............D
            D......+......D
            D.............#
            #&.m...m...M.r#
            ##..M....M...&#
            ###v.......f###
            #####DDDD######
            """);
        // OpenLand.Lay asks Marks.IsPool about each cell. Pool cells get liquid and are skipped by
        // Grow, and corners of the ground next to them snap to whole metres, so the outline of a
        // pool follows the grid.
        yield return Room("Pond", """
            ########DDDD###
            #F.&.........&#
            #....m...m....#
            #...........cv#
            #..~~~~.......#
            D.~~~~~~..1...D
            D.~~~~~~.1.1..D
            D..~~~~.......D
            D........m....D
            #.m........+..#
            #....r........#
            #L,&....m...&.#
            #vx.......m.vv#
            ####DDDD#######
            """);
        yield return Room("Hayfield", """
            ####DDDD######
            #.......v....#
            #.h...m.c.&S.#
            #.,&.........#
            #.......m....#
            D..1.........D
            D.1.1....h...D
            D........,.m.D
            D............D
            #..S...m.....#
            #..&......m.&#
            #w.........b.#
            #...v.....bb.#
            #####DDDD#####
            """);
        // All four corners are cut in steps, and the right opening begins one row lower than the
        // left one. Wall borders this tile with rocks because of its name.
        yield return Room("Clearing", """
            ######DDDD######
            ###..........###
            ##P...m.......##
            #..&vc....P&...#
            #..F.....m.....#
            D.....1......m.#
            D....1.1.......D
            D..m...........D
            D.........s....D
            #.....m........D
            #P.........&P..#
            ##..&L,.m.....##
            ###v........f###
            ######DDDD######
            """);
        yield return Room("Ruined Temple", """
            #####DDDD#####
            #o..o....o..o#
            #..vc.......v#
            #...m....m...#
            #o&........&o#
            D....1..m....D
            D...1.1......D
            D............D
            D..m.....m...D
            #o.........&o#
            #......m.....#
            #..&........v#
            #o.f.......o.#
            #####DDDD#####
            """);
        yield return Room("Woodcutters", """
            ####DDDD######
            #W,.......&t.#
            #..v.m.......#
            #&.c.....s...#
            #..s......m..#
            D......1.....D
            D.....1..1...D
            D...m........D
            D...........sD
            #.......m....#
            #.s&..m...&..#
            #bb.......l..#
            #bx.f.......v#
            #####DDDD#####
            """);
        // Stage builds the camp around the boss for this tile, since its name isn't "Ring of
        // Stones". The commas form a bay around the B that is at most eight cells wide, and
        // AddCamp puts its stakes 4.9 metres from the boss. The two free cells in the second row
        // are in line with the gate.
        yield return new("Chieftain's Camp", TileKind.Boss, "Grasslands Boss", """
            ##################
            #T,,,,,,,,,,,,,T,#
            #,,,,,,,..,,,,,,,#
            #,,,,,......,,,,,#
            #,,,,.g......,,,,#
            #,,,,......g.,,,,#
            #,,,,...B....,,,,#
            #&,,,.m....m.,,,&#
            #..l..........l..#
            #R..........cv...#
            #.....1....1....r#
            #&..K..1.........#
            #..............f&#
            #.f...m....m.....#
            #vv..&......i..bb#
            #######DDDD#######
            """);
        // The name selects AddStones in Stage and rocks in Wall. Unlike at the Chieftain's Camp,
        // the first two rows inside the border are all commas, as a stone gate closes the middle
        // here.
        yield return new("Ring of Stones", TileKind.Boss, "Grasslands Boss", """
            ##################
            #,,,,,,,,,,,,,,,,#
            #,,,,,,,,,,,,,,,,#
            #,,,,,......,,,,,#
            #,,,,........,,,,#
            #,,,,........,,,,#
            #,,,,...B....,,,,#
            #&,,.m......m.,,&#
            #................#
            #R..........cv...#
            #.....1....1....r#
            #...K..1.........#
            #l..............l#
            #.....m....m.....#
            #vv&........F..bb#
            #######DDDD#######
            """);
    }
}
