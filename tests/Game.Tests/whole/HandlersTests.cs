using Tests;

namespace Game.Tests;

public sealed class HandlersTests
{
    /// <summary>From the camp: lists, a tree, a shop, a popup, the map.</summary>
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

        // Who listens to what, and how often.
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
            // Until the last toast is gone.
            World.Advance(seconds: 20, frame: .1);
            return [.. Handlers.All().CountBy(static one => one)];
        }
    }
}
