using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The map with as much to draw as possible: seen from the greatest height, with all islands won and many invasions.</summary>
public class MapAtWar : Visit
{
    protected override void Play()
    {
        Shortcut.KnowTheMap(Islands.All.Length - 1);
        Win(State.allDungeons.Count);
        EventManager.OpenMap(dungeonId: 28, type: 0);
        World.Advance(seconds: 2);
        Scenes.Find<MapCameraConstraints>()!.MoveUpOrDown(-99);
    }
}

/// <summary>The overview of the map, which shows all islands at once.</summary>
public sealed class MapOverview : MapAtWar
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap("Overview");
    }
}

/// <summary>The card of a dungeon that is the goal of both a main quest and a side quest.</summary>
public sealed class MapCard : Visit
{
    const int Goal = 34;

    protected override void Play()
    {
        Shortcut.KnowTheMap(islands: 2);
        Win(Goal);
        Thing("Quests").Add<Quests>();
        EventManager.OpenMap(Goal, type: -1);
        World.Advance(seconds: 2);
    }

    /// <summary>Makes the dungeon the goal of both quests, until the world of this scene ends.</summary>
    sealed class Quests : Component
    {
        protected override void Enabled()
        {
            EventManager.OnGetMainQuest += MainOne;
            EventManager.OnGetActiveSideQuestSO += SideOne;
        }

        protected override void Disabled()
        {
            EventManager.OnGetMainQuest -= MainOne;
            EventManager.OnGetActiveSideQuestSO -= SideOne;
        }

        static MainQuest MainOne() => new(new() { dungeonId = Goal, index = 14 }, new() { index = 14 });

        static SideQuestSO SideOne() => new() { dungeonID = Goal };
    }
}
