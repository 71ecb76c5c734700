using Tests;

namespace Game.Tests;

public sealed class HandlersTests
{
    /// <summary>Ways from the camp to an item, the skill tree, the settings, the store, the contracts and the map.</summary>
    static readonly string[][] Visits =
    [
        HeroTour.Ways["WornItem"], HeroTour.Ways["SkillTree"], ["Settings Button"], ["Store"], ["Quests", "Tabs/Contracts"], ["Map", "Overview"],
    ];

    [Fact]
    public void WhoeverGoesWithHisSceneNoLongerListens()
    {
        using var folder = new SaveFolder();
        using var monkey = Monkey.At(Age.Middle, folder, seed: 1);
        var first = AfterRound();
        for (int round = 0; round < 2; round++)
        {
            var changed = AfterRound();
            changed.SymmetricExceptWith(first);
            Assert.True(changed.Count == 0, string.Join('\n', changed));
        }

        // Visits all these screens and a dungeon. Returns the names of all event handlers that are left then, and how often each occurs.
        HashSet<KeyValuePair<string, int>> AfterRound()
        {
            monkey.GoHome(strays: false);
            foreach (string[] way in Visits)
            {
                Assert.Null(monkey.Run(way));
                monkey.GoHome(strays: false);
            }
            Assert.Null(monkey.Run(Monkey.Errands["fight"]));
            monkey.Game.Until(() => monkey.Game.State.gameState == GameState.InGameScene);
            Assert.Null(monkey.Run(["Pause", "Settings", "CloseButton", "Resume"]));
            monkey.Game.Win();
            monkey.GoHome(strays: false);
            // Waits until the last notification has disappeared.
            World.Advance(seconds: 20, frame: .1);
            return [.. Handlers.All().CountBy(static one => one)];
        }
    }
}
