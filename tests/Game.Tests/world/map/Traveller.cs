using Tests;

namespace Game.Tests;

/// <summary>A player in the real game who has won some dungeons, and finds his way on the map.</summary>
sealed class Traveller : IDisposable
{
    /// <summary>No part of the interface lies there.</summary>
    public static readonly Vector2 OnTheMap = new(330, 640);

    public Traveller(int won = 0, CharacterClass[]? party = null)
    {
        Game = RealGame.BeforeDungeon(party);
        // Nobody waits for the island of the expedition to rise.
        Shortcut.KnowTheMap();
        Game.WaitForCamp();
        // An event that marks nothing on the map, until a test asks for another.
        Week.Running(CommunityEventId.Levels);
        Win(won);
    }

    public RealGame Game { get; }

    public List<DungeonData_SO> Dungeons => Game.State.allDungeons;

    public MapPanel Map => Find<MapPanel>();

    public ChapterInfoPanel Card => Map.chapterInfoPanel;

    public MapCameraConstraints Target => Find<MapCameraConstraints>();

    /// <summary>The dungeon in the middle of the picture.</summary>
    public int LooksAt => Scenes.FindAll<MapTile>()
        .MinBy(static tile => FlatDistance(tile.Transform.Position, Find<MapController>().Focus))!.dungeonData.id;

    public static T Find<T>() where T : class => Scenes.Find<T>(inactive: true)!;

    public static MapTile Tile(int id) => Scenes.FindAll<MapTile>(inactive: true).Single(tile => tile.dungeonData.id == id);

    /// <summary>None while the dungeon has none that is shown.</summary>
    public static T? Marker<T>(int id) where T : DungeonMarker => Scenes.FindAll<T>().Find(marker => marker.dungeonData!.id == id);

    public void Win(int dungeons) => Shortcut.Win(Dungeons.Take(dungeons).Where(static dungeon => !dungeon.isCompleted));

    /// <summary>From now on the main quest leads to one dungeon, and the one after it to another.</summary>
    public static void Quests(int dungeon, int chapter, int next = -1)
    {
        EventManager.OnGetMainQuest += () => new(new() { dungeonId = dungeon, index = chapter }, new() { index = chapter });
        EventManager.OnGetNextMainQuest += () => new(new() { dungeonId = next, index = chapter + 1 }, new() { index = chapter + 1 });
    }

    public static void CommunityEvent(int id, int? island = null, EnemyRacialType? people = null) =>
        Week.Running(id, island ?? (int)people!);

    public void Open(int dungeon = -1, int type = -1)
    {
        EventManager.OpenMap(dungeon, type);
        World.Advance(seconds: 1.8, frame: .05);
    }

    /// <summary>Presses what must be within reach, and waits for cameras and cards.</summary>
    public static void Press(string what, double seconds = 1)
    {
        Hand.Press(what);
        World.Advance(seconds, frame: .05);
    }

    public static void Tap(int tile)
    {
        Hand.Tap(Tile(tile).GetInChildren<FingerSelectable>()!.Object);
        World.Advance(seconds: .8, frame: .05);
    }

    /// <summary>One notch after the other; away from the player is positive.</summary>
    public static void Wheel(int notches, double apart = .1, Vector2? at = null)
    {
        for (int i = 0; i < Math.Abs(notches); i++)
        {
            Input.Feed(at ?? OnTheMap, held: false, new(0, Math.Sign(notches)));
            World.Advance(apart);
        }
    }

    public void Dispose() => Game.Dispose();
}
