namespace Game;

/// <summary>What the rest of the game looks for on tiles: tags, names and layers, and the letters of the maps that say where they go.</summary>
public static class Marks
{
    public const string PartyTag = "PlayableCharacterSpawnPoint", MonsterTag = "MonsterSpawnPoint", BossTag = "BossMonsterSpawnPoint",
        VaseTag = "Vase", VasePieceTag = "VaseBrokenPart", ChestTag = "ChestInGame";

    /// <summary>With the numbers 1 to 3 behind it.</summary>
    public const string PartyPlace = "PlayableCharacterInstantiatePosition ";

    /// <summary>On the body of a fighter.</summary>
    public const string HeroTag = "PlayableCharacter", EnemyTag = "Enemy";

    /// <summary>All fighters, heroes and enemies.</summary>
    public const int CharacterLayer = 6;

    /// <summary>Taps reach the ground through these only.</summary>
    public const int FloorLayer = 9, WallLayer = 10, PropLayer = 20;

    /// <summary>Digits from 1 on are elites: those with the same digit come as a group.</summary>
    public const char Hero = 'p', Monster = 'm', Boss = 'B', Chest = 'c', Vase = 'v', Breakable = 'b', Cage = 'K';

    /// <summary>Where the ways from all doorways meet. Without one, in the middle.</summary>
    public const char Crossing = '+';

    /// <summary>Something that only this island has.</summary>
    public const char Relic = '&';

    /// <summary>Taken up by the thing next to it.</summary>
    public const char Taken = ',';

    /// <summary>Nobody walks through water or fire.</summary>
    public const char Water = '~', Fire = '=';

    public static bool IsPool(char mark) => mark is Water or Fire;

    public static bool IsEnemy(char mark) => mark is Monster or >= '1' and <= '9';
}
