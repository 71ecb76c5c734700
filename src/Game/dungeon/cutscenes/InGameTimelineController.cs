namespace Game;

/// <summary>Plays the cut-scenes of a dungeon. The fight stands still meanwhile, except for the last one, when it is over anyway.</summary>
public sealed partial class InGameTimelineController : Component
{
    /// <summary>The three of the first fight.</summary>
    public const int Opening = 0, BossEntrance = 1, Ending = 2;

    /// <summary>By number. Each is hidden until it is played.</summary>
    public List<Timeline> playableDirectors = [];

    protected override void Enabled() => EventManager.OnPlayInGameTimeline += StartTimeline;

    protected override void Disabled()
    {
        EventManager.OnPlayInGameTimeline -= StartTimeline;
        // The scene goes in the middle of one: nobody is left to be told, and the next scene needs its time.
        foreach (var director in playableDirectors.Where(static director => director.Object.ActiveSelf))
        {
            director.Stopped -= TimelineFinished;
            GoOn();
        }
    }

    public void StartTimeline(int index)
    {
        var director = playableDirectors[index];
        if (director.Object.ActiveSelf)
            return;
        if (index != Ending)
            Clock.Hold(this);
        director.Stopped += TimelineFinished;
        director.Object.SetActive(true);
        MarkerLayer.AreShown = false;
    }

    void TimelineFinished(Timeline director)
    {
        director.Stopped -= TimelineFinished;
        director.Object.SetActive(false);
        try
        {
            EventManager.InGameTimelineFinished(playableDirectors.IndexOf(director));
        }
        finally
        {
            GoOn();
        }
    }

    void GoOn()
    {
        Clock.LetGo(this);
        MarkerLayer.AreShown = true;
    }
}
