namespace Game;

/// <summary>
/// Tags, names and layers by which the game finds things in a dungeon, and the letters that stand for things on the maps of tiles.
/// </summary>
public static class Marks
{
    public const string PartyTag = "PlayableCharacterSpawnPoint", MonsterTag = "MonsterSpawnPoint", BossTag = "BossMonsterSpawnPoint",
        VaseTag = "Vase", VasePieceTag = "VaseBrokenPart", ChestTag = "ChestInGame";

    /// <summary>Start of the names of the places where the heroes appear. The numbers 1 to 3 follow it.</summary>
    public const string PartyPlace = "PlayableCharacterInstantiatePosition ";

    public const string HeroTag = "PlayableCharacter", EnemyTag = "Enemy";

    /// <summary>The layer of all fighters, heroes as well as enemies.</summary>
    public const int CharacterLayer = 6;

    public const int FloorLayer = 9, WallLayer = 10;

    /// <summary>The layer of furniture, plants, chests and similar things in a dungeon.</summary>
    public const int PropLayer = 20;

    /// <summary>
    /// Letters for the fighter or thing on a cell. There are also the digits 1 to 9, for elites: cells with the same digit form a group.
    /// </summary>
    public const char Hero = 'p', Monster = 'm', Boss = 'B', Chest = 'c', Vase = 'v', Breakable = 'b', Cage = 'K';

    /// <summary>
    /// Letter for the place where the paths from a tile's doorways meet. On tiles without this letter, they meet at the boss or in the
    /// middle.
    /// </summary>
    public const char Crossing = '+';

    /// <summary>Letter for a decoration that is different on each island.</summary>
    public const char Relic = '&';

    /// <summary>Letter for a cell that is covered by a large thing whose own letter is on another cell.</summary>
    public const char Taken = ',';

    /// <summary>Letters for water and fire. Fighters can't walk through them.</summary>
    public const char Water = '~', Fire = '=';

    public static bool IsPool(char mark) => mark is Water or Fire;

    public static bool IsEnemy(char mark) => mark is Monster or >= '1' and <= '9';
}
