namespace Game;

/// <summary>
/// Plays the cut-scenes of a dungeon. Game time stands still during each of them except the last one, when the fight is already over.
/// </summary>
public sealed partial class InGameTimelineController : Component
{
    /// <summary>Indexes of the cut-scenes in the first fight.</summary>
    public const int Opening = 0, BossEntrance = 1, Ending = 2;

    /// <summary>The cut-scenes, by index. Each object is inactive until it is played.</summary>
    public List<Timeline> playableDirectors = [];

    protected override void Enabled() => EventManager.OnPlayInGameTimeline += StartTimeline;

    protected override void Disabled()
    {
        EventManager.OnPlayInGameTimeline -= StartTimeline;
        // If the dungeon is left during a cut-scene, no end is reported, but game time must run on for the next scene.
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
