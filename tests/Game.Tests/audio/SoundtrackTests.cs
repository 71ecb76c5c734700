/*
 * Tests SoundtrackManager and AmbianceManager without the real scenes, by raising the events that
 * a scene change would raise. The constructor reads the music first and then builds the managers
 * below one scene object, in the world that CoreGame provides. The tests advance the time to
 * chosen moments before, during and after a fade and compare volumes and positions there.
 */
using Tests;

namespace Game.Tests;

public sealed class SoundtrackTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly SoundtrackManager _music;
    readonly AmbianceManager _ambience;

    public SoundtrackTests()
    {
        Music.Read(Shortcut.Content);
        var root = new SceneObject("Sound").Transform;
        (_music, _ambience) = (SoundtrackManager.Build(root), AmbianceManager.Build(root));
        AudioManager.Build(root);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Fails if no source plays or if two do, so it can only be used outside a cross-fade.
    /// </summary>
    static AudioSource Heard(List<AudioSource> sources) => Assert.Single(sources, source => source.IsPlaying);

    AudioSource Track => Heard(_music.audioSourcesSoundtrack);

    [Fact]
    public void TheOpeningRunsOnIntoTheFirstSceneAndLaterScenesBringTheirOwnSound()
    {
        _music.Init(false);
        World.Advance(1);
        EventManager.MainSceneLoaded();
        World.Advance(3);
        // One second before the scene was loaded and three after it make 4, so the track ran on. A
        // restart would give 3.
        Assert.Equal(("Embers", 1, 4), (Track.Clip!.Name, Track.Volume, MathF.Round(Track.PlayPosition)));

        // Must be set before the events, because they choose the music and the ambience by the
        // biome of this dungeon.
        _game.State.currentDungeon_SO = new() { biome = Biome.Deep_Dungeons };
        EventManager.DungeonGenerationFinished();
        EventManager.StartDungeonGameplay();
        World.Advance(1);
        // After one second the old and the new track are both at half volume. Another 1.1 s later
        // the old one must have stopped, or Track would find two.
        Assert.All(_music.audioSourcesSoundtrack, source => Assert.Equal(.5f, source.Volume, .03f));
        World.Advance(1.1);
        Assert.Contains(Music.Of(Biome.Deep_Dungeons), tune => tune.Name == Track.Clip!.Name);
        Assert.Equal("Halls Ambience", Heard(_ambience.audioSources).Clip!.Name);
        Assert.True(Mixer.Echo > 0);
        Assert.False(Track.Clip!.IsMade, "nobody listens");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AQuietWhileLiesBetweenTwoTracks(bool fades)
    {
        _music.mainSceneAudioData.soundtracks =
            [new() { audio = new("Track", 30, () => new(0, static _ => 0)), shouldFade = fades, fadeInTime = 1, fadeOutTime = 3 }];
        _music.Init(false);
        var source = Track;
        // The track lasts 30 s and fades out over 3 s, so the volume is still 1 at 26.9 s. At 28.5
        // s half of the fade is over, which gives .5, or 1 without a fade.
        World.Advance(26.9);
        Assert.Equal(1, source.Volume);
        World.Advance(1.6);
        Assert.Equal(fades ? .5f : 1, source.Volume, .03f);
        // Now 34.9 s have passed, and nothing has played since the track ended at 30 s. By 45.1 s
        // the next one must have begun. Its position can't exceed 10.2, because it started after
        // the silence was checked.
        World.Advance(6.4);
        Assert.DoesNotContain(_music.audioSourcesSoundtrack, source => source.IsPlaying);
        World.Advance(10.2);
        Assert.InRange(Track.PlayPosition, 0, 10.2f);
    }

    [Fact]
    public void TheMapIsHeardHoweverQuicklyItIsOpenedAgain()
    {
        // Switches between the two loops each .7 s and ends with 1, the map. The last request must
        // win and reach full volume, whatever the earlier ones left half done.
        foreach (int place in (int[])[0, 1, 0, 1, 0, 1])
        {
            EventManager.ChangeAmbianceManually(place);
            World.Advance(.7);
        }
        World.Advance(3);
        Assert.Equal(("Map Ambience", 1), (Heard(_ambience.audioSources).Clip!.Name, Heard(_ambience.audioSources).Volume));
    }
}
