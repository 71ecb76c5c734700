namespace Game;

/// <summary>Lets bats fly out of the camp's gate shortly after the camp has opened.</summary>
public sealed class BatParticleMainScene : Component
{
    /// <summary>Seconds from the opening of the camp until the bats appear.</summary>
    const float Delay = 1.75f;

    /// <summary>Wing beats per second of each flock. The bats of one flock all beat together, so there are several flocks.</summary>
    static readonly float[] Beats = [4.3f, 5.2f, 6.4f];

    /// <summary>Opacity of a bat during its life.</summary>
    static readonly Gradient Appearing = new((0, Colour.White.Cover(0)), (.03f, Colour.White), (.8f, Colour.White), (1, Colour.White.Cover(0)));

    /// <summary>Object that plays the sound of the wings when it is activated.</summary>
    public SceneObject sfx;
    public ParticleSystem[] flocks = [];

    public static void Build(Vector3 gate)
    {
        var swarm = new SceneObject("Bats") { Transform = { Position = gate } };
        var flutter = SoundSources.Shown(swarm.Transform, "Flutter");
        flutter.Clip = Sounds.Get("Bats");
        swarm.Add<BatParticleMainScene>(bats => (bats.sfx, bats.flocks) = (flutter.Object, [.. Beats.Select(_ => Flock(swarm.Transform))]));
    }

    /// <summary>Builds a flock that flies out of the gate.</summary>
    static ParticleSystem Flock(Transform swarm) => new SceneObject("Flock", swarm).Add<ParticleSystem>(static bats =>
    {
        (bats.PlaysWhenShown, bats.Duration, bats.Rate, bats.Lifetime) = (false, 1.2f, 7, new(2.3f, 2.8f));
        (bats.Shape, bats.Radius, bats.Angle, bats.Way) = (ParticleShape.Cone, .7f, 20, Vector3.Normalize(new(-.4f, .1f, 1)));
        (bats.StartSpeed, bats.Gravity, bats.Turbulence) = (new(2.8f, 4), -.17f, .5f);
        (bats.Look, bats.Shines, bats.StartColour) = (ParticleLook.Bat, false, Colour.Hex(0x1a1030));
        (bats.StartSize, bats.StartTurn, bats.ColourOverLife) = (new(.8f, 1.1f), new(-20, 20), Appearing);
        bats.SizeOverLife = new([(0, .5f), (.2f, 1), (1, 1)]);
    });

    protected override void Enabled() => EventManager.OnMainSceneLoaded += MainSceneLoaded;

    protected override void Disabled() => EventManager.OnMainSceneLoaded -= MainSceneLoaded;

    void MainSceneLoaded() => StartRoutine(Fly());

    IEnumerator<Wait> Fly()
    {
        yield return Wait.Seconds(Delay);
        sfx.SetActive(true);
        Array.ForEach(flocks, static flock => flock.Play());
        for (float time = 0; Array.Exists(flocks, static flock => flock.IsPlaying); time += Clock.Delta)
        {
            for (int i = 0; i < flocks.Length; i++)
                flocks[i].Tall = .85f + .45f * MathF.Sin(time * Beats[i] * MathF.Tau);
            yield return Wait.NextFrame;
        }
    }
}
