/*
 * Holds the graveyard's content as plain data: a table from map letters to props, and nine tiles
 * drawn as text. The constructor passes the tiles to the base class, and Things passes on the
 * table. Marks on the maps that have no entry in the table, such as v, m, c and ~, get their
 * meaning elsewhere, so a new letter must not take one of them.
 */
namespace Game;

// The tiles, and what the letters on their maps stand for.
partial class Cemetery
{
    /// <summary>
    /// Index initializers assign instead of adding, so a letter listed twice silently keeps its
    /// last entry. Case counts: a is an angel, A an arch. On the maps, each t has a g directly
    /// below it, so that the stone stands at the head of its grave; move the two together.
    /// </summary>
    static readonly Dictionary<char, Thing> Letters = new()
    {
        ['t'] = new("Tomb1", "Tomb2", "Tomb3") { Turn = 4, Lean = 6, Size = 1.1f },
        ['T'] = new("Tomb4") { Turn = 4, Lean = 3, Size = 1.15f },
        ['g'] = new("Grave") { Turn = 0 },
        ['a'] = new("Angel") { Turn = 15, Size = 1.1f, IsTall = true },
        ['s'] = new("StoneCoffin") { Turn = 0, Shift = new(0, .5f) },
        ['P'] = new("Pillar") { Turn = 0 },
        ['d'] = new("DeadTree") { IsTall = true },
        ['l'] = new() { Copy = Furnishings.Lantern },
        ['f'] = new() { Copy = Furnishings.Brazier },
        ['*'] = new() { Copy = Furnishings.Candles, IsSolid = false },
        ['u'] = new("Pumpkin"),
        ['e'] = new("Bench") { Turn = 0, Shift = new(.5f, 0) },
        ['M'] = new("Mound") { Turn = 10, IsSolid = false },
        ['A'] = new("RuinArch") { Turn = 0, IsTall = true, Shift = new(.5f, 0) },
        ['w'] = new("StoneWell") { Turn = 20 },
        ['r'] = new("Rubble") { Size = .9f },
        ['k'] = new("Skulls") { IsSolid = false },
        ['C'] = new("Crypt") { Turn = 0, IsTall = true, Shift = new(.5f, -.6f) },
    };

    /// <summary>
    /// Runs lazily: no tile is built until a caller loops over the result, and a second loop builds
    /// them again. The closing quotes set how much indentation is cut from the rows, so shift both
    /// together.
    /// </summary>
    static IEnumerable<Tile> Drawn()
    {
        static Tile Room(string name, string map) => new(name, TileKind.Room, "Cemetery Rooms", map);

        yield return new("Lychgate", TileKind.Start, "Cemetery Start", """
            ####DDDD####
            #t.......t.#
            #g.......g.#
            #...m..m...#
            D..........D
            D..........D
            D..........D
            D....p.....D
            #l.p...p...#
            #..........#
            #vv......e,#
            ############
            """);
        // Like the other rooms, this has 14 rows and a run of four D on every side; on the left
        // and right it fills rows 5 to 8, counted from 0. The start has no run at the bottom.
        yield return Room("Rows of Graves", """
            #####DDDD#####
            #t.t.....vt.t#
            #g.g.....cg.g#
            #....m..m....#
            #t.........t.#
            Dg...1.....g.D
            D...1.1......D
            D........m...D
            D..m.........D
            #t.......t.t.#
            #g....m..g.g.#
            #.........m..#
            #l.v.........#
            #####DDDD#####
            """);
        // The upper and lower runs needn't line up: here one starts at column 4, the other at
        // column 5.
        yield return Room("Weeping Angel", """
            ####DDDD#######
            #d.v........t.#
            #..c...m....g.#
            #..m..........#
            #.....,a,..m..#
            D.....,,,.....D
            D.*.........*.D
            D......+......D
            D...1.........D
            #..1.1...m....#
            #.............#
            #t...m....m.v.#
            #g.f........v.#
            #####DDDD######
            """);
        yield return Room("Open Tombs", """
            #####DDDD####
            #s.v.s...s..#
            #,.c.,...,..#
            #...m....m..#
            #...........#
            D.s....1...sD
            D.,..1...1.,D
            D...........D
            D..m....m...D
            #.s....m...s#
            #.,........,#
            #M..........#
            #lv........b#
            #####DDDD####
            """);
        yield return Room("Fallen Chapel", """
            #####DDDD######
            #r,Av.........#
            #.,,c....m..r.#
            #....m........#
            #P.........P..#
            D.....1.......D
            D....1..1.....D
            D..........m..D
            D.............D
            #P...m.....P..#
            #........m....#
            #*e,.......e,v#
            #*...........v#
            #####DDDD######
            """);
        yield return Room("Black Pond", """
            #######DDDD####
            #T...vc......d#
            #....m.....m..#
            #.............#
            #.~~~~~...1...#
            D.~~~~~~.1..1.D
            D.~~~~~~......D
            D..~~~~...m...D
            D.............D
            #...m......+..#
            #t.......m...t#
            #g.k.........g#
            #.v..l...f....#
            #####DDDD######
            """);
        yield return Room("Gravedigger's Yard", """
            ####DDDD######
            #bb.....v..M.#
            #b...m..c....#
            #........m...#
            #M.........t.#
            D...1......g.D
            D..1..1......D
            D......m.....D
            D..........m.D
            #w...........#
            #....m.......#
            #u.........l.#
            #uu........v.#
            #####DDDD#####
            """);
        // The corners are cut in steps. Such steps can give edges of length 1, for which Wall has
        // a case of its own.
        yield return Room("Hill of Crosses", """
            ######DDDD######
            ###.t......t.###
            ##..g..m..vg..##
            #T........c...T#
            #.....t..m.....#
            D.m...g......m.D
            D........1.....D
            D..t....1.1....D
            D..g...........D
            #T....m.......T#
            #..........t...#
            ##.m.......g..##
            ###fv.......####
            ######DDDD######
            """);
        // The only run of D is at the bottom. C is in column 8 of 18, and its shift of .5 in x
        // moves the crypt towards the line between columns 8 and 9, the middle of the map.
        yield return new("King's Crypt", TileKind.Boss, "Cemetery Boss", """
            ##################
            #d.,,,,,,,,,...t.#
            #..,,,,,C,,,...g.#
            #..,,,,,,,,,.....#
            #.f............f.#
            #t..............t#
            #g......B.......g#
            #....m......m....#
            #...........cv...#
            #......1..1......#
            #....K.1.........#
            #................#
            #t....m....m....t#
            #g..............g#
            #.vv........b.b..#
            #######DDDD#######
            """);
    }
}
