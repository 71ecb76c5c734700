namespace Game;

/// <summary>
/// The bands behind the names of dungeons. <see cref="Normal"/> and <see cref="MainQuest"/> are light, so text on them must be dark.
/// </summary>
static class StageBands
{
    public static readonly Piece Normal = Band("Normal", 0xe4eef6, 0xb0c4d4), MainQuest = Band("Main Quest", 0xffe690, 0xf0b440);

    public static readonly Piece Expedition = Band("Expedition", 0x5a30a8, 0x341a6c);

    static Piece Band(string name, uint top, uint bottom) =>
        new(name, new(new(-1), 7, Theme.Ink), new(default, 6, Colour.Hex(top), Colour.Hex(bottom)));
}
