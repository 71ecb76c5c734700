using Game;

namespace Tests;

/// <summary>Plays the sounds of a fight one by one and measures them. Each is as loud as in the middle of the screen.</summary>
sealed class HeardInFight : IDisposable
{
    /// <summary>Distance from the camera to the fighters, in metres.</summary>
    const float Far = 22;

    readonly IDisposable _world = World.Start(new() { Seed = 5 });
    readonly Transform _place = new SceneObject("Place").Transform;
    readonly InGameAudioManager _audio;
    readonly Listener _ears;

    public HeardInFight()
    {
        (GlobalVariables.instance, GameConstants.Instance) = (null, null!);
        GameStart.ReadContent(Shortcut.Content);
        GlobalVariables.Instance.currentDungeon_SO = Assets.All<DungeonData_SO>().First(static dungeon => dungeon.biome == Biome.Grasslands);
        new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = new(0, 0, -Far) } }.Add<Camera>();
        _audio = InGameAudioManager.Build();
        World.Advance(.2);
        _ears = new();
    }

    /// <summary>All sounds, from the kind that matters most to the player to the one that matters least.</summary>
    public IEnumerable<(string kind, string name, Action<Transform> play)> All =>
    [
        .. Strikes("ultimate, boss", "Whirlwind", "Earthbreaker", "KnifeDance", "BlackRain", "FallingStar", "EndlessWinter"),
        .. Clips("ultimate, boss", Mixing.Mighty, "Roar", "Enrage", "DeathLarge", "DoorOpen"),
        .. Strikes("skill", "Cleave", "ReapingSwing", "ShieldBash", "Sunder", "EmberStrike", "LeapingSlam", "BattleRoar", "TwinFangs",
            "PoisonedEdge", "OpenVein", "Hamstring", "ShadowStep", "Backstab", "KnifeFan", "FrostFlask", "KillingMood", "FrostNova",
            "BallLightning", "MirrorWard", "FireHit", "FrostHit", "LightningHit", "PoisonHit", "ShadowHit", "Heal", "GroundSlam"),
        ("blow", "Warrior", place => _audio.PlayHitSound(place, CharacterClass.Warrior)),
        ("blow", "Rogue", place => _audio.PlayHitSound(place, CharacterClass.Rogue)),
        .. Strikes("blow", "MageHit", "ClubHit", "ClawHit", "BiteHit", "ShieldHit", "ArrowHit"),
        ("blow", "a vase breaks", _audio.PlayVaseBreak),
        ("blow", "a barrel breaks", Break),
        ("loot", "a pile of gold", _audio.PlayCoinDrop),
        ("loot", "its 20 coins", Coins),
        ("loot", "a chest", _audio.PlayChestOpen),
        .. Enum.GetValues<Rarity>().Select(rarity => ("loot", $"{rarity} item", (Action<Transform>)(place => _audio.PlayItemDrop(place, rarity)))),
        // These steps are as loud as those of the first hero who walks. Other heroes are quieter, and enemies are the quietest.
        .. Clips("step", new() { volume = .85f, minDistance = 5, spatialBlend = 1, audioMixerGroup = Mixing.Footstep },
            [.. Enum.GetNames<SoundEnvironment>()[1..].Select(static ground => $"Footstep{ground}")]),
    ];

    /// <summary>Plays one sound after a second of silence, and measures the five seconds that follow.</summary>
    public LoudnessMeter Hear(Action<Transform> play)
    {
        World.Advance(1);
        _ears.Begin();
        play(_place);
        World.Advance(5);
        return _ears.Meter;
    }

    public void Dispose() => _world.Dispose();

    /// <summary>Returns sounds that are played in the same way as by the effects of attacks.</summary>
    static IEnumerable<(string, string, Action<Transform>)> Strikes(string kind, params string[] names) => names.Select(name =>
        (kind, name, (Action<Transform>)(place => place.Object.Add<EffectSound>(effect => effect.soundName = name).Play())));

    IEnumerable<(string, string, Action<Transform>)> Clips(string kind, AudioSourceCustomValuesData heard, params string[] names) =>
        names.Select(name => (kind, name, (Action<Transform>)(place => _audio.PlayEmptyAudioSource(place, Sounds.Get(name), 0, heard))));

    static void Break(Transform place) => EngineObject.Instantiate(Furnishings.Barrel, place).Get<DestructibleProp>()!.Break(place.Position, 1);

    /// <summary>Plays the sounds of 20 coins within a third of a second, as when a hero picks up a pile of gold.</summary>
    void Coins(Transform place)
    {
        for (int coin = 0; coin < 20; coin++)
        {
            _audio.PlayCoinPickUp(place);
            World.Step(1 / 60.0);
        }
    }
}
