using Tests;

namespace Game.Tests;

/// <summary>A player in the real game who has won some dungeons and uses the map.</summary>
sealed class Traveller : IDisposable
{
    /// <summary>A pixel at which no part of the interface covers the map.</summary>
    public static readonly Vector2 OnTheMap = new(330, 640);

    public Traveller(int won = 0, CharacterClass[]? party = null)
    {
        Game = RealGame.BeforeDungeon(party);
        // Otherwise, the map would first show how the expedition's island rises.
        Shortcut.KnowTheMap();
        Game.WaitForCamp();
        // This event marks nothing on the map. Tests can start another one.
        Week.Running(CommunityEventId.Levels);
        Win(won);
    }

    public RealGame Game { get; }

    public List<DungeonData_SO> Dungeons => Game.State.allDungeons;

    public MapPanel Map => Find<MapPanel>();

    public ChapterInfoPanel Card => Map.chapterInfoPanel;

    public MapCameraConstraints Target => Find<MapCameraConstraints>();

    /// <summary>Id of the dungeon that is nearest to the middle of the view.</summary>
    public int LooksAt => Scenes.FindAll<MapTile>()
        .MinBy(static tile => FlatDistance(tile.Transform.Position, Find<MapController>().Focus))!.dungeonData.id;

    public static T Find<T>() where T : class => Scenes.Find<T>(inactive: true)!;

    public static MapTile Tile(int id) => Scenes.FindAll<MapTile>(inactive: true).Single(tile => tile.dungeonData.id == id);

    /// <summary>Returns a dungeon's marker, or null if it isn't shown.</summary>
    public static T? Marker<T>(int id) where T : DungeonMarker => Scenes.FindAll<T>().Find(marker => marker.dungeonData!.id == id);

    public void Win(int dungeons) => Shortcut.Win(Dungeons.Take(dungeons).Where(static dungeon => !dungeon.isCompleted));

    /// <summary>Sets the dungeon that the main quest leads to, and the dungeon of the quest after it.</summary>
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

    /// <summary>Presses a control, which must be within reach. Then waits for cameras and cards.</summary>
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

    /// <summary>Turns the mouse wheel by single notches. Positive numbers turn it away from the player.</summary>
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
