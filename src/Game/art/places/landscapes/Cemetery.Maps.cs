namespace Game;

// Maps of the tiles, and the things that the letters on these maps stand for.
partial class Cemetery
{
    static readonly Dictionary<char, Thing> Letters = new()
    {
        ['t'] = new("Tomb1", "Tomb2", "Tomb3") { Turn = 4, Lean = 6, Size = 1.2f },
        ['T'] = new("Tomb4") { Turn = 4, Lean = 3, Size = 1.15f },
        ['g'] = new("Grave") { Turn = 0 },
        ['a'] = new("Angel") { Turn = 15, Size = 1.1f, IsTall = true },
        ['s'] = new("StoneCoffin") { Turn = 0, Shift = new(0, .5f) },
        ['P'] = new("Pillar") { Turn = 0 },
        ['d'] = new("DeadTree") { IsTall = true },
        ['l'] = new() { Light = Fixture.Lantern, Turn = 10, Size = 1.1f },
        ['L'] = new() { Light = Fixture.Lantern, Turn = 200, Size = 1.1f },
        ['f'] = new() { Light = Fixture.Brazier },
        ['*'] = new() { Light = Fixture.Candles, IsSolid = false },
        ['u'] = new("Pumpkin"),
        ['e'] = new("Bench") { Turn = 0, Shift = new(.5f, 0) },
        ['M'] = new("Mound") { Turn = 10, IsSolid = false },
        ['A'] = new("RuinArch") { Turn = 0, IsTall = true, Shift = new(.5f, 0) },
        ['w'] = new("StoneWell") { Turn = 20 },
        ['r'] = new("Rubble") { Size = .9f },
        ['k'] = new("Skulls") { IsSolid = false },
        ['H'] = new("Hearse") { Turn = 62, Shift = new(1, 1) },
        ['F'] = new("LongTable") { Turn = 0, Shift = new(.5f, 0) },
        ['Y'] = new("LanternYew") { Turn = 0, IsTall = true, Shift = new(.5f, -.6f) },
        ['C'] = new("Crypt") { Turn = 0, IsTall = true, Shift = new(.5f, -.9f) },
    };

    static IEnumerable<Tile> Drawn()
    {
        static Tile Room(string name, string map) => new(name, TileKind.Room, "Cemetery Rooms", map);

        yield return new("Lychgate", TileKind.Start, "Cemetery Start", """
            ####DDDD####
            #dt&....&tT#
            #.g......g.#
            #...m..m...#
            D..........D
            D..........D
            D..........D
            D....p.....D
            #..p...p...#
            #t.........#
            #gvvlt..t*&#
            ############
            """);
        yield return new("Funeral Feast", TileKind.Start, "Cemetery Start", """
            ########DDDD##
            #T.t.t.....&d#
            #..glg.....v.#
            #uF,F,u....vv#
            #.,,,,..m..m.#
            D............D
            D............D
            D............D
            D....p.......D
            #..p...p.....#
            #t.........t.#
            #g.&....*..gT#
            ##############
            """);
        yield return new("Broken Hearse", TileKind.Start, "Cemetery Start", """
            ######DDDD####
            #H,,.......tt#
            #,,,.......gg#
            #,,,...m.....#
            #,,,*....m..f#
            D............D
            D............D
            D............D
            D....p.......D
            #..p...p.....#
            #t.t.....vv&.#
            #g.gk.....v.d#
            ##############
            """);
        yield return Room("Rows of Graves", """
            #####DDDD#####
            #t.tl....vt.T#
            #g.g.....cg..#
            #....m..m...&#
            #&.t......t..#
            D..g.1....g..D
            D...1.1......D
            D........m...D
            D..m.........D
            #t.......Lt.t#
            #g.t..m...g.g#
            #..g.....m...#
            #&.v*......&.#
            #####DDDD#####
            """);
        yield return Room("Weeping Angel", """
            ####DDDD#######
            #d&v....t.t..T#
            #..c....g.g.m.#
            #t.m..........#
            #g....,a,..m.&#
            D.....,,,.....D
            D...*.....*...D
            D......+......D
            D...1.........D
            #..1.1...m.t..#
            #&.........g.t#
            #t.t.m....m.vg#
            #g.gf....L..v.#
            #####DDDD######
            """);
        yield return Room("Open Tombs", """
            #####DDDD####
            #s.v&....s.T#
            #,.c.....,..#
            #...m..m...&#
            #..t.....f..#
            D..g...1....D
            D....1...1..D
            D...........D
            D..m....m...D
            #.s....m..s.#
            #.,l......,t#
            #M.......*.g#
            #&v.......&b#
            #####DDDD####
            """);
        yield return Room("Fallen Chapel", """
            #####DDDD######
            #r,Av....&t.td#
            #.,,c....mg.g.#
            #t...m........#
            #g.P......Pf.&#
            D.....1.......D
            D....1..1.....D
            D..........m..D
            D.............D
            #&.P.m....P..t#
            #........m...g#
            #*e,l......t.v#
            #T.......&.g.v#
            #####DDDD######
            """);
        yield return Room("Black Pond", """
            #######DDDD####
            #T.t&vc.....td#
            #..g.......mg.#
            #.....m.......#
            #.~~~~~f..1..&#
            D.~~~~~~.1..1.D
            D.~~~~~~......D
            D..~~~~...m...D
            D.............D
            #...m......+..#
            #t.t.....m...t#
            #g.gk......t.g#
            #&v.l....&.g..#
            #####DDDD######
            """);
        yield return Room("Gravedigger's Yard", """
            ####DDDD######
            #bb&....v.t.d#
            #b...m..c.g..#
            #........m..M#
            #M.t......Lt.#
            D..g1......g.D
            D..1..1......D
            D......m.....D
            D..........m.D
            #w.t.....t...#
            #..g.m...g..&#
            #u.......*..t#
            #uu&.......vg#
            #####DDDD#####
            """);
        yield return Room("Hill of Crosses", """
            ######DDDD######
            ###.t&....&t.###
            ##d.g..m..vg..##
            #T........c...T#
            #&.t.tf..m..t..#
            D..g.g......g..D
            D........1.....D
            D..m....1.1..m.D
            D..............D
            #T.t..m....t..T#
            #..g.t....Lg.t.#
            ##...g..m....g##
            ###&v......&####
            ######DDDD######
            """);
        yield return new("King's Crypt", TileKind.Boss, "Cemetery Boss", """
            ##################
            #d,,,,,,,,,,,,,,d#
            #,,,,,,,C,,,,,,,,#
            #,,,,,,,,,,,,,,,,#
            #.t.T,,,,,,,,T.t.#
            #.g..f......f..g.#
            #&..............&#
            #..t....B.....t..#
            #..g.m......m.g..#
            #t..........cv..t#
            #g.t..1....1....g#
            #..g...1......t..#
            #...K........Lg..#
            #&..l.m....m....t#
            #.vv.*......&.bbg#
            #######DDDD#######
            """);
        yield return new("Lantern Yew", TileKind.Boss, "Cemetery Boss", """
            ##################
            #,,,,,,,,,,,,,,,,#
            #,,,,,,,Y,,,,,,,,#
            #T,,,,,,,,,,,,,,T#
            #..t.,,,,,,,,.t..#
            #&.g..........g.&#
            #................#
            #.s.....B.....s..#
            #.,..m......m.,..#
            #...........cv...#
            #..t..1....1...t.#
            #..g...1.......g.#
            #...K............#
            #.l...m....m...L.#
            #&vv.u......u..bb#
            #######DDDD#######
            """);
    }
}
