/*
 * Plays the first launch with a simulated beginner and stops at each new tutorial step and at
 * moments in between. BeTaught runs the starting tutorial first, then brings on those for retiring
 * and invasion. Learn alternates between letting the Novice play and calling Rest, and on the way
 * it taps buttons that are disabled at that moment. Flags record which of them have been tried,
 * and BeTaught checks them at the end.
 */
using Tests;

namespace Game.Tests;

// The grand tour of a new player: the first launch and all tutorials.
partial class GrandTour
{
    /// <summary>
    /// The run that Learn has paused last. Comparing it with Game.Run keeps the pause menu to one
    /// visit per run.
    /// </summary>
    DungeonManager? _paused;
    bool _hasTriedAgain, _hasTriedRemove;

    void BeTaught()
    {
        _chapter = "new";
        Rest(0, "splash");
        Rest(8, "consent");
        Go("Consent Banner/Window/Details", "Close", "Accept");
        var novice = new Novice { Frame = .1, Looks = step => Rest(0, $"step {step.tutorialId:000}") };
        Learn(novice, Tutorial.Starting);

        _chapter = "extra retire";
        novice.Reach(Tutorial.Retire);
        Rest(1, "news");
        _monkey.GoHome(strays: false);
        Follow("Quests");
        Learn(novice, Tutorial.Retire);

        _chapter = "extra invasion";
        novice.Reach(Tutorial.Invasion);
        Learn(novice, Tutorial.Invasion);
        // Go only notes a step that fails and carries on, so a missed tap would go unnoticed
        // without this check.
        Assert.Empty(_barred);
        Assert.True(_hasTriedAgain && _hasTriedRemove);
    }

    /// <summary>Plays a tutorial to its end. Also stops between the steps, but less and less often.</summary>
    void Learn(Novice novice, int tutorial)
    {
        var (glances, nextGlance) = (new List<int>(), 0.0);
        while (!EventManager.IsTutorialCompleted(tutorial))
        {
            // The condition acts as well as asks: TryDisabledButton may tap, and its true then
            // ends the play so that Learn can stop there.
            novice.PlayUntil(() => EventManager.IsTutorialCompleted(tutorial)
                || Novice.Shown is null && (TryDisabledButton() || Clock.RealTime > nextGlance));
            int step = novice.Seen.LastOrDefault();
            glances.Add(step);
            int count = glances.Count(one => one == step);
            Rest(0, $"step {step:000} then {count:00}");
            // The wait grows with each stop at the same step: 1 second after the first, 2 after
            // the second. A new step starts again at 1.
            nextGlance = Clock.RealTime + count;
            if (Novice.Shown is null && Game.Run != _paused && Hand.Reach("Pause") is not null)
            {
                _paused = Game.Run;
                Go("Pause");
                if (Scenes.Find<PauseMenu>()?.returnToMenuButton is { Interactable: false } leave)
                    PressDisabled(leave.Object, "Leave");
                Go("Resume");
            }
        }
    }

    /// <summary>
    /// Presses a button that the tutorial disables for a moment. There are two such buttons. Returns false if neither can be pressed now.
    /// </summary>
    bool TryDisabledButton()
    {
        if (!_hasTriedAgain && Game.State.gameState != GameState.InMainScene
            && Scenes.Find<DungeonClearMenu>()?.restartButton is { Interactable: false } again && Hand.Reach("BaseCamp") is not null)
        {
            PressDisabled(again.Object, "Again");
            return _hasTriedAgain = true;
        }
        if (_hasTriedRemove || Workplaces.MayHeroesLeave || Hand.Reach("Tabs/Party") is null)
            return false;
        Hand.Press("Tabs/Party");
        World.Advance(seconds: .5);
        PressDisabled(Hand.Find("Remove"), "Remove");
        return _hasTriedRemove = true;
    }

    /// <summary>
    /// Fails unless an Excuse appears, so a dead button must explain itself. The stop's name leaves
    /// out the chapter.
    /// </summary>
    void PressDisabled(SceneObject deadButton, string name)
    {
        Hand.Tap(deadButton);
        World.Advance(seconds: .3);
        Assert.NotNull(Scenes.Find<Excuse>());
        _look($"extra-dead-{name}");
    }
}
