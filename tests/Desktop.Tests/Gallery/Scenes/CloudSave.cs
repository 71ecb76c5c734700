/*
 * A chain of scenes in which each class first plays the scene it inherits and then goes one step
 * further: the question, the confirmation, and an answer that does not come. All steps happen in
 * Play, by taps and by advancing the world's time.
 */
using Game;

namespace Desktop.Tests;

/// <summary>The question whether to load the cloud save. It appears because the game in the cloud was played longer.</summary>
public class CloudDecision : Visit
{
    protected override void Play()
    {
        const string description = "savetime:04/01/2026 21:15:09|goldAmount:1.5M|gemAmount:12345|itemAmount:87|heroAmount:9";
        // The login opens in the callback of the commit, so the save has been handed over before
        // the game looks for it.
        Outside.Service<ISavedGames>().Commit(
            new("save", description, TimeSpan.FromHours(31.5)), [1], static _ => EventManager.OpenGooglePlayLogin());
        World.Advance(seconds: 1);
    }

    /// <summary>
    /// Finds the button by its English text, so scenes that tap must run in English.
    /// </summary>
    protected static void Choose(string button)
    {
        Hand.Tap(button);
        World.Advance(seconds: .5);
    }
}

public sealed class CloudDecisionTurkish : CloudDecision
{
    protected override string Language => "tr";
}

public sealed class CloudKeepLocal : CloudDecision
{
    protected override void Play()
    {
        base.Play();
        Choose("Keep this device's save");
    }
}

public class CloudConfirmation : CloudDecision
{
    protected override void Play()
    {
        base.Play();
        Choose("Load the cloud save");
    }
}

public sealed class CloudWaiting : CloudConfirmation
{
    protected override void Play()
    {
        base.Play();
        Simulation.Tell("savedGames.read", "never");
        Choose("Go On");
    }
}

public sealed class CloudFailure : CloudConfirmation
{
    protected override void Play()
    {
        base.Play();
        // Must come before the tap on "Go On", which starts the reading.
        Simulation.Tell("savedGames.read", "never");
        Choose("Go On");
        // Sixteen seconds in steps of .1 make 160 frames, with the read unanswered throughout.
        World.Advance(seconds: 16, frame: .1);
    }
}
