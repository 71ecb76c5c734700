namespace Game;

/// <summary>Shortly after the player has come home, bats fly out of the gate.</summary>
public sealed class BatParticleMainScene : Component
{
    /// <summary>Seconds after the camp is ready.</summary>
    const float Delay = 1.75f;

    const int WingBeats = 22;

    /// <summary>Plays the flutter when it is shown.</summary>
    public SceneObject sfx;

    public static void Build(Vector3 gate)
    {
        var swarm = new SceneObject("Bats");
        swarm.Transform.Position = gate;
        swarm.Add<ParticleSystem>(static bats =>
        {
            (bats.PlaysWhenShown, bats.Duration, bats.Rate, bats.Lifetime) = (false, 1.1f, 16, new(2.2f, 3));
            (bats.Shape, bats.Radius, bats.Angle, bats.Way) = (ParticleShape.Cone, .7f, 32, Vector3.Normalize(new(-.3f, .35f, 1)));
            (bats.StartSpeed, bats.Gravity, bats.Turbulence) = (new(3, 4.5f), -.1f, 3);
            (bats.Look, bats.Shines, bats.StartColour) = (ParticleLook.Bat, false, Colour.Hex(0x1a1030));
            (bats.StartSize, bats.StartTurn, bats.ColourOverLife) = (new(.7f, 1), new(-20, 20), Gradient.FadeInOut);
            bats.SizeOverLife =
                new([.. Enumerable.Range(0, WingBeats * 2 + 1).Select(static half => (half / (WingBeats * 2f), half % 2 == 0 ? 1 : .65f))]);
        });
        var flutter = SoundSources.Shown(swarm.Transform, "Flutter");
        flutter.Clip = Sounds.Get("Bats");
        swarm.Add<BatParticleMainScene>(bats => bats.sfx = flutter.Object);
    }

    protected override void Enabled() => EventManager.OnMainSceneLoaded += MainSceneLoaded;

    protected override void Disabled() => EventManager.OnMainSceneLoaded -= MainSceneLoaded;

    void MainSceneLoaded() => CallLater(Delay, Fly);

    void Fly()
    {
        sfx.SetActive(true);
        Get<ParticleSystem>()!.Play();
    }
}
