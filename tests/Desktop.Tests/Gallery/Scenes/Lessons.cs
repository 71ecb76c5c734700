using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>A step of the first tutorial in the camp, as a new player comes to it.</summary>
public abstract class Lesson(int stepId) : Visit
{
    /// <summary>The place of the first step after the first fight.</summary>
    const int InTheCamp = 4;

    protected override void Play()
    {
        Preferences.Delete("IsStartingTutorialCompleted");
        Preferences.Set(TutorialManager.PerTutorialKey(TutorialData_SO.Starting), InTheCamp);
        Novice.Tutorials.Init();
        new Novice().PlayTo(stepId);
        TutorialPanel.Current!.Container!.OnClick();
    }
}

public sealed class GuideGreets() : Lesson(8);

public sealed class GuidePoints() : Lesson(12);
