using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>A step of the first tutorial in the camp. A simulated new player plays up to this step.</summary>
public abstract class LessonInTheCamp(int lesson) : Visit
{
    protected override void Play()
    {
        Preferences.Delete("IsStartingTutorialCompleted");
        Preferences.Set(TutorialManager.PerTutorialKey(Tutorial.Starting), Lesson.Place.TheCamp);
        Novice.Tutorials.Init();
        new Novice().PlayTo(lesson);
        TutorialPanel.Current!.Container!.OnClick();
    }
}

public sealed class GuideGreets() : LessonInTheCamp(Lesson.TheCamp);

public sealed class GuidePoints() : LessonInTheCamp(Lesson.Train);
