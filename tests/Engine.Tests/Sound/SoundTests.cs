/*
 * Checks when sounds start, wait and end, which take is chosen, and how loud each side is. Source
 * adds an AudioSource whose settings are made while it is added, and Clip makes a sound of a given
 * length whose samples throw when requested. Sounds thus run on time alone: tests advance the
 * world and look at IsPlaying or Sound.Playing. Where loudness matters, a Recorder takes the place
 * of the device and keeps the left and right levels of the first voice.
 */
namespace Engine.Tests;

public class SoundTests
{
    static SoundClip Clip(float seconds, string name = "Clip") => new(name, seconds, () => throw new InvalidOperationException("Nobody listens."));

    static AudioSource Source(SoundClip? clip = null, Action<AudioSource>? setUp = null) => new SceneObject("Source").Add<AudioSource>(source =>
    {
        source.Clip = clip;
        setUp?.Invoke(source);
    });

    [Fact]
    public void SoundsEndInTimeWithoutADevice()
    {
        using var world = World.Start();
        var source = Source(Clip(1));
        Assert.True(source.IsPlaying);
        World.Advance(.5);
        Assert.Equal(.5f, source.PlayPosition, 3);
        // Stopping the game clock must not hold up sounds. The clip goes on to .9 and is over at
        // 1.05.
        Clock.Scale = 0;
        World.Advance(.4);
        Assert.True(source.IsPlaying);
        World.Advance(.15);
        Assert.False(source.IsPlaying);
        Assert.Empty(Sound.Playing);

        source.Pitch = 2;
        // At double pitch the clip takes .5 seconds, so with the delay it ends at 1.0: still
        // playing at .9, over at 1.1. The delay counts as playing, and it runs although the
        // clock's scale is still 0.
        source.PlayDelayed(.5f);
        World.Advance(.9);
        Assert.True(source.IsPlaying);
        World.Advance(.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void OneShotsOverlapAndCountAsPlaying()
    {
        using var world = World.Start();
        var source = Source(setUp: source => source.PlaysWhenShown = false);
        source.PlayOneShot(Clip(.3f));
        World.Advance(.2);
        source.PlayOneShot(Clip(.3f));
        // A missing clip is ignored, so the count below stays at two.
        source.PlayOneShot(null);
        Assert.Equal(2, Sound.Playing.Count);
        World.Advance(.2);
        // At .4 the first shot, which ended at .3, is gone, but the second lasts until .5 and
        // keeps the source playing.
        Assert.True(source.IsPlaying);
        World.Advance(.2);
        Assert.False(source.IsPlaying);
    }

    /// <summary>
    /// Each entry pairs a way to end a loop with a name, which the test shows as its message on
    /// failure.
    /// </summary>
    public static TheoryData<string, Action<AudioSource>> Silencers => new()
    {
        { "no clip", source => source.Clip = null },
        { "stopped", source => source.Stop() },
        { "hidden", source => source.Object.SetActive(false) },
        { "switched off", source => source.IsEnabled = false },
        { "destroyed", source => EngineObject.Destroy(source.Object) },
    };

    [Theory]
    [MemberData(nameof(Silencers))]
    public void ALoopGoesOnUntilItIsEnded(string how, Action<AudioSource> end)
    {
        using var world = World.Start();
        var source = Source(Clip(.25f), source => source.Loops = true);
        World.Advance(10);
        Assert.True(source.IsPlaying, how);
        end(source);
        World.Step(.02);
        Assert.False(source.IsPlaying, how);
        Assert.Empty(Sound.Playing);
    }

    [Fact]
    public void ShowingStartsOnlyWhatWasHidden()
    {
        using var world = World.Start();
        var source = Source(Clip(1));
        World.Advance(1.1);
        // The object is already active, so this changes nothing and the finished sound must not
        // start again. Only the switch off and on below restarts it.
        source.Object.SetActive(true);
        Assert.False(source.IsPlaying);
        source.Object.SetActive(false);
        source.Object.SetActive(true);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void PausedSoundsWait()
    {
        using var world = World.Start();
        var source = Source(Clip(1));
        World.Advance(.5);
        source.Pause();
        World.Advance(5);
        Assert.False(source.IsPlaying);
        source.Play();
        // Play resumes a paused sound where it stopped instead of starting over, so half a second
        // is left and .6 is enough to end it.
        Assert.Equal(.5f, source.PlayPosition, 3);
        World.Advance(.6);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void NoTakeIsHeardTwiceInARow()
    {
        using var world = World.Start();
        var takes = new Takes();
        var clips = Enumerable.Range(1, 3).Select(take => new SoundClip($"Take {take}", .1f, static () => throw new InvalidOperationException())
        {
            Takes = takes,
        }).ToList();
        // All sources hold the first clip, so the other names can be heard only because the shared
        // Takes object picks among the three.
        var sources = Enumerable.Range(0, 8).Select(_ => Source(clips[0], static source => source.PlaysWhenShown = false)).ToList();
        List<string> heard = [];
        HashSet<int> known = [];
        for (int i = 0; i < 60; i++)
        {
            // Every third sound starts with a delay, so that sounds requested later are heard before it.
            sources[i % sources.Count].PlayDelayed(i % 3 == 0 ? .05f : 0);
            World.Step(.02);
            // A delayed voice is skipped until it can be heard, and its serial number is then
            // noted once. The list therefore follows the order of hearing, not of request.
            foreach (var voice in Sound.Playing.Where(static voice => voice.IsHeard).Where(voice => known.Add(voice.Serial)))
                heard.Add(voice.Clip.Name);
        }
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), static pair => pair.First == pair.Second);
        // Sixty sounds over three takes make 20 each on average. The range leaves room for chance
        // but catches a take that is neglected.
        Assert.All(clips, clip => Assert.InRange(heard.Count(name => name == clip.Name), 10, 30));
    }

    [Fact]
    public void ThePlaceInThePictureIsHeard()
    {
        using var world = World.Start();
        var heard = new Recorder();
        Sound.Device = heard;
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        // The source is 20 deep in the picture, well within the minimum distance of 99, so
        // distance does not weaken it and just the direction counts.
        var source = Source(Clip(60), source => (source.SpatialBlend, source.MinDistance) = (1, 99));
        var decibels = ((float[])[0, .25f, .5f, .75f, 1]).Select(across =>
        {
            source.Transform.Position = camera.ViewportToWorld(new(across, .3f, 20));
            World.Step(.02);
            return 20 * MathF.Log10(heard.Right / heard.Left);
        }).ToArray();
        // Values are decibels of right over left: balanced in the middle, mirrored at equal
        // distances from it, and louder on the right for things on the right of the picture.
        Assert.Equal([-3.7f, -2.1f, 0, 2.1f, 3.7f], decibels.Select(static value => MathF.Round(value, 1)));
    }

    sealed class Recorder : ISoundDevice
    {
        public float Left, Right;

        public void Hear(IReadOnlyList<Voice> voices) => (Left, Right) = voices.Count > 0 ? (voices[0].Left, voices[0].Right) : (0, 0);
    }

    [Fact]
    public void DistanceGroupsAndSnapshotsDecideTheLoudness()
    {
        using var world = World.Start();
        var heard = new Recorder();
        Sound.Device = heard;
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        var effects = new MixerGroup("Effects", volumeName: "effectsVolume");
        var steps = new MixerGroup("Steps", effects);
        var source = Source(Clip(60), source => (source.Group, source.SpatialBlend, source.MinDistance) = (steps, 1, 5));

        source.Transform.Position = new(0, 0, 10);
        World.Step(.02);
        // At twice the minimum distance the level is 5 / 10 = .5.
        Assert.Equal(.5f, heard.Left, 3);
        Assert.Equal(heard.Left, heard.Right, 4);
        source.Transform.Position = new(-4, 0, 0);
        World.Step(.02);
        Assert.True(heard.Right > 2 * heard.Left, "-x is on the right of someone who looks along +z");

        // An enabled AudioListener takes over from the camera. The source is now 10 straight ahead
        // of it, which gives .5 on the left again instead of the lopsided sound from before.
        var listener = new SceneObject("Splash") { Transform = { Position = new(-4, 0, -10) } }.Add<AudioListener>();
        World.Step(.02);
        Assert.Equal(.5f, heard.Left, 3);
        listener.IsEnabled = false;

        // Without spatial blend, position no longer matters, and the levels below come from the
        // mixer alone.
        source.SpatialBlend = 0;
        Mixer.SetFloat("effectsVolume", -20);
        World.Step(.02);
        // The source belongs to Steps, but the volume set on its parent Effects applies to it: -20
        // decibels is a gain of .1.
        Assert.Equal(.1f, heard.Left, 3);
        Mixer.SetFloat("effectsVolume", -80);
        World.Step(.02);
        // At -80 the result must be exactly 0, not the tiny gain that the formula would give.
        Assert.Equal(0, heard.Left);

        Mixer.SetFloat("effectsVolume", 0);
        new MixerSnapshot { Levels = { [steps] = -20 } }.TransitionTo(1);
        World.Advance(.5);
        // The change runs evenly in decibels, so halfway to -20 is -10, a gain of about .32. An
        // even change in gain would give .55.
        Assert.Equal(Mixer.ToGain(-10), heard.Left, 2);
        World.Advance(.6);
        Assert.Equal(.1f, heard.Left, 3);
        // A snapshot that does not name a group brings it back to full level, and a transition of
        // 0 seconds is complete after one step.
        new MixerSnapshot().TransitionTo(0);
        World.Step(.02);
        Assert.Equal(1, heard.Left, 3);
    }
}
