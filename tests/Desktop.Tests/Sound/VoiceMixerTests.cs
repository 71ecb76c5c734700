namespace Desktop.Tests;

public sealed class VoiceMixerTests : IDisposable, ISoundDevice
{
    const int Buffer = 735;

    readonly IDisposable _world = World.Start();
    readonly VoiceMixer _mixer = new();
    readonly List<float> _heard = [];

    public VoiceMixerTests() => Engine.Sound.Device = this;

    public void Dispose() => _world.Dispose();

    void ISoundDevice.Hear(IReadOnlyList<Voice> voices) => _mixer.Follow(voices);

    /// <summary>Returns a low tone. Its samples change only slowly, so a large jump between two samples is a crackle.</summary>
    static SoundClip Hum(float seconds, float level) =>
        new("Hum", seconds, () => new((int)(seconds * SoundClip.Rate), i => level * MathF.Sin(i * MathF.Tau * 100 / SoundClip.Rate)));

    void Listen(double seconds)
    {
        var buffer = new float[2 * Buffer];
        for (double at = 0; at < seconds - .001; at += Buffer / (double)SoundClip.Rate)
        {
            World.Step(Buffer / (double)SoundClip.Rate);
            _mixer.Mix(buffer);
            _heard.AddRange(buffer.Where((_, i) => i % 2 == 0));
        }
    }

    float LargestJump() => _heard.Zip(_heard.Skip(1), static (a, b) => MathF.Abs(a - b)).Max();

    /// <summary>
    /// A long clip is computed on another thread, which takes a while. It must then play from its first sample. The beginning of this clip
    /// is louder than the rest, so the test notices if it is missing.
    /// </summary>
    [Fact]
    public void ALongClipIsMadeBesideTheGameNeverLeftOutAndForgottenAfterwards()
    {
        using var made = new ManualResetEventSlim();
        var track = new SoundClip("Track", 5, () => made.Wait(5000)
            ? new(5 * SoundClip.Rate, static at => (at < 2000 ? .2f : .1f) * MathF.Sin(at * MathF.Tau * 100 / SoundClip.Rate))
            : throw new TimeoutException())
        {
            IsLong = true,
        };
        var music = new SceneObject("Music").Add<AudioSource>(source => (source.Clip, source.Volume) = (track, .5f));
        for (int i = 0; i < 50; i++)
            new SceneObject("Louder").Add<AudioSource>(source => source.Clip = Hum(2, 0));
        Listen(1);
        Assert.All(_heard, sample => Assert.Equal(0, sample));

        made.Set();
        Assert.True(SpinWait.SpinUntil(() => track.IsMade, 5000));
        Listen(.2);
        Assert.Equal(.1f, _heard.Max(), .005f);
        Assert.Equal(.05f, _heard.TakeLast(1000).Max(), .005f);
        Assert.Equal(.2f, music.PlayPosition, .03f);
        music.Stop();
        Listen(.1);
        Assert.False(track.IsMade);
    }

    [Fact]
    public void StoppingTurningAndLoopingMakeNoCrackle()
    {
        var source = new SceneObject("Source").Add<AudioSource>(source => (source.Clip, source.Loops) = (Hum(.5f, .5f), true));
        Listen(1.3);
        source.Volume = .2f;
        Listen(.1);
        source.Volume = 1;
        Listen(.1);
        Assert.Equal(.5f, _heard.TakeLast(1000).Max(), .01f);
        source.Stop();
        Listen(.1);
        Assert.True(LargestJump() < .03f, $"a jump of {LargestJump()}");
        Assert.All(_heard.TakeLast(1000), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void ACrowdOfSoundsStaysWithinBounds()
    {
        var source = new SceneObject("Source").Add<AudioSource>();
        for (int i = 0; i < 60; i++)
            source.PlayOneShot(Hum(.5f, .5f));
        Listen(.3);
        Assert.InRange(_heard.Max(), .8f, Limiter.Most + .001f);
    }

    /// <summary>A single sound of a fight keeps its loudness. Twelve at once are far less than twelve times as loud.</summary>
    [Fact]
    public void ACrowdIsPressedTogether()
    {
        var place = new MixerGroup("Place", isInPlace: true);
        float Level(int count)
        {
            var sources = Enumerable.Range(0, count).Select(_ => new SceneObject("Source").Add<AudioSource>(source =>
                (source.Clip, source.Loops, source.Group) = (Hum(1, .05f), true, place))).ToList();
            Listen(2);
            sources.ForEach(static source => source.Stop());
            return _heard.TakeLast(1000).Max();
        }
        Assert.Equal(.05f, Level(1), .002f);
        Assert.InRange(Level(12), .1f, .2f);
    }

    [Fact]
    public void ASoundIsHeardToItsEnd()
    {
        new SceneObject("Source").Add<AudioSource>(source => source.Clip = new("Step", 10_000f / SoundClip.Rate, () => new(10_000, _ => .25f)));
        Listen(.5);
        Assert.Equal(10_000, _heard.Count(static sample => sample > .1f));
    }

    [Fact]
    public void TheGameStartsWithOrWithoutADevice()
    {
        using var speaker = new Speaker();
        Engine.Sound.Device = speaker;
        new SceneObject("Source").Add<AudioSource>(source => source.Clip = Hum(.1f, .1f));
        for (int i = 0; i < 10; i++)
        {
            World.Step(.016);
            Thread.Sleep(5);
        }
        Assert.Empty(Engine.Sound.Playing);
    }
}
