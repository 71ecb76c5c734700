/*
 * Runs the real game through its scenes and checks what the music and ambience managers play
 * there. Track and Loop look up the managers again at each use, so they stay valid when the scene
 * changes. Both demand exactly one playing source, so a test has to advance the world until a
 * cross-fade is over before it reads them. A device that ignores its input is attached where the
 * volumes of single voices are checked.
 */
namespace Game.Tests;

/// <summary>Tests the music, the ambient sounds and the bats in the real scenes.</summary>
public sealed class SoundOfPlacesTests
{
    static AudioSource Track => Assert.Single(Scenes.Find<SoundtrackManager>()!.audioSourcesSoundtrack, source => source.IsPlaying);

    static string Loop => Assert.Single(Scenes.Find<AmbianceManager>()!.audioSources, source => source.IsPlaying).Clip!.Name;

    [Theory]
    [InlineData(true, GameState.InMainScene)]
    [InlineData(false, GameState.InGameScene)]
    public void TheOpeningTrackRunsFromTheSplashIntoTheFirstScene(bool isReturning, GameState first)
    {
        using var game = new RealGame(isReturning: isReturning);
        game.Until(static () => Scenes.Find<SoundtrackManager>()!.isPlayingFromStart);
        // Taken as soon as the opening track starts. If changing the scene restarted the track,
        // its position would fall behind the time that has passed since.
        double began = Clock.RealTime;
        game.Until(() => game.State.gameState == first);
        World.Advance(seconds: 3);
        Assert.Equal(Music.Of(Biome.NA)[0].Name, Track.Clip!.Name);
        Assert.Equal(Clock.RealTime - began, Track.PlayPosition, .1);
    }

    /// <summary>
    /// Visits the camp, the map and then six dungeons in one game, so each place must also replace
    /// the sound of the one before. The list holds the biome, the island, the expected loop,
    /// whether there is an echo, and the ground. Island 4 shows that snow replaces the grass of the
    /// Grasslands but not the stone of the Deep_Dungeons.
    /// </summary>
    [Fact]
    public void EveryPlaceHasItsSoundAndOnlyStoneEchoes()
    {
        using var game = RealGame.InCamp();
        Assert.Equal("Camp Ambience", Loop);
        Hand.Tap("Main Menu/Map");
        World.Advance(seconds: 5);
        Assert.Equal("Map Ambience", Loop);
        (Biome, int, string, bool, string)[] places =
        [
            (Biome.Deep_Dungeons, 0, "Halls Ambience", true, "Stone"), (Biome.Grasslands, 0, "Meadow Ambience", false, "Grass"),
            (Biome.Cemetery, 0, "Cemetery Ambience", true, "Dirt"), (Biome.OfflineEarnings, 0, "Meadow Ambience", false, "Grass"),
            (Biome.Grasslands, 4, "Meadow Ambience", false, "Snow"), (Biome.Deep_Dungeons, 4, "Halls Ambience", true, "Stone"),
        ];
        foreach (var (biome, island, loop, echoes, ground) in places)
        {
            game.Enter(Assets.All<DungeonData_SO>().First(dungeon => dungeon.biome == biome && dungeon.islandIndex == island));
            game.Truce();
            // Gives the old track and loop time to fade out. Until then two sources play, and
            // Track or Loop would fail.
            World.Advance(seconds: 2.5);
            Assert.Equal((loop, echoes), (Loop, Mixer.Echo > 0));
            // The id of the footstep pool. The name of the clip in one of its sources tells which
            // ground was loaded.
            const int Footsteps = 1;
            Assert.StartsWith($"Footstep{ground}", InGameAudioManager.Instance!.audioPooler.GetAudioSource(Footsteps)!.Clip!.Name);
            Assert.Contains(Music.Of(biome), tune => tune.Name == Track.Clip!.Name);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void BatsFlutterOutOfTheGateAndEachSettingSilencesItsOwnSounds()
    {
        using var game = new RealGame();
        game.Until(() => game.State.gameState == GameState.InMainScene);
        var bats = Scenes.Find<BatParticleMainScene>()!;
        // The bats come out between 1.7 s and 2.3 s after this point: nothing may move or sound
        // before, and each flock must have bats afterwards.
        World.Advance(seconds: 1.7);
        Assert.False(bats.sfx.ActiveSelf || bats.flocks.Any(flock => flock.IsPlaying));
        World.Advance(seconds: .6);
        Assert.All(bats.flocks, flock => Assert.True(flock.Count > 0));

        Sound.Device = new DeafDevice();
        var settings = Scenes.Find<GameSettingsManager>()!;
        (Action<float>, string)[] sliders =
            [(settings.ChangeMusicDb, Track.Clip!.Name), (settings.ChangeAmbianceDb, Loop), (settings.ChangeSfxDb, "Bats")];
        // Turns down one slider at a time. Exactly one voice may fall silent, and it must be the
        // slider's own. Turning it up again matters, or the next round would find two silent
        // voices.
        foreach (var (slide, sound) in sliders)
        {
            slide(0);
            World.Advance(seconds: .1);
            Assert.Equal(sound, Assert.Single(Sound.Playing, voice => voice.Left == 0).Clip.Name);
            slide(1);
        }
    }

    /// <summary>
    /// Takes the voices and does nothing with them, so the tests need no sound hardware.
    /// </summary>
    sealed class DeafDevice : ISoundDevice
    {
        public void Hear(IReadOnlyList<Voice> voices) { }
    }
}
