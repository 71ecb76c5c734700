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

    /// <summary>Tags of fighters.</summary>
    public const string HeroTag = "PlayableCharacter", EnemyTag = "Enemy";

    /// <summary>The layer of all fighters, heroes as well as enemies.</summary>
    public const int CharacterLayer = 6;

    /// <summary>The layers of the floor, of walls, and of all other things in a dungeon.</summary>
    public const int FloorLayer = 9, WallLayer = 10, PropLayer = 20;

    /// <summary>
    /// Letters for fighters and things on a cell. The digits 1 to 9 are places for elites: those with the same digit form a group.
    /// </summary>
    public const char Hero = 'p', Monster = 'm', Boss = 'B', Chest = 'c', Vase = 'v', Breakable = 'b', Cage = 'K';

    /// <summary>Letter for the cell where the ways from all doorways meet. Without it they meet in the middle of the tile.</summary>
    public const char Crossing = '+';

    /// <summary>Letter for a thing that only exists on the dungeon's island.</summary>
    public const char Relic = '&';

    /// <summary>Letter for a cell that the thing on the next cell covers, too.</summary>
    public const char Taken = ',';

    /// <summary>Letters for water and fire, which nobody can walk through.</summary>
    public const char Water = '~', Fire = '=';

    public static bool IsPool(char mark) => mark is Water or Fire;

    public static bool IsEnemy(char mark) => mark is Monster or >= '1' and <= '9';
}
