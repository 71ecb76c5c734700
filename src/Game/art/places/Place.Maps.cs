namespace Game;

// Maps of the corridors and corners, which all places share.
partial class Place
{
    static IEnumerable<Tile> Passages(string place)
    {
        Tile Corridor(string name, string map) => new(name, TileKind.Passage, place + " Corridors", map);
        Tile Corner(string name, string map) => new(name, TileKind.Passage, place + " Corners", map);

        yield return Corridor("Long Corridor", """
            #DDDD#
            #....#
            #.m..#
            #...v#
            #...b#
            #..m.#
            #....#
            #DDDD#
            """);
        yield return Corridor("Side Corridor", """
            ########
            D...bv.D
            D..m...D
            D....m.D
            D......D
            ########
            """);
        yield return Corner("Corner to the Side", """
            #######
            #vb...D
            #..m..D
            #.....D
            #....mD
            #....##
            #DDDD##
            """);
        yield return Corner("Corner to the North", """
            #DDDD##
            #....##
            #.....D
            #..m..D
            #.....D
            #vb..mD
            #######
            """);
    }
}
