namespace Game;

/// <summary>The island of the expedition. The origin of its shape is in the middle.</summary>
public static class ExpeditionIsland
{
    static readonly Isle Ground = new((0, .35f, 1.5f), (-.7f, -.6f, 1.3f), (.75f, -.55f, 1.25f))
    {
        Grass = Colour.Hex(0x4cac84),
        Patches = Colour.Hex(0x74c890),
        Rock = Colour.Hex(0x8470b0),
        Beach = .45f,
    };

    public static Shape Shape => field ??= Ground.Land().Add(Ground.Shore()).Add(Props.Get("ExpeditionCamp"), Move(0, Ground.Height, 0));
}
