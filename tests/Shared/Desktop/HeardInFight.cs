using Game;

namespace Tests;

/// <summary>Every sound of a fight by itself, as loud as the game plays it in the middle of the picture.</summary>
sealed class HeardInFight : IDisposable
{
    /// <summary>Units from the camera to a fight.</summary>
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

    /// <summary>From what must be heard above all to what only accompanies.</summary>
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
        // Of the party's first hero. The others are quieter, and enemies more so.
        .. Clips("step", new() { volume = .85f, minDistance = 5, spatialBlend = 1, audioMixerGroup = Mixing.Footstep },
            [.. Enum.GetNames<SoundEnvironment>()[1..].Select(static ground => $"Footstep{ground}")]),
    ];

    /// <summary>From silence to silence.</summary>
    public LoudnessMeter Hear(Action<Transform> play)
    {
        World.Advance(1);
        _ears.Begin();
        play(_place);
        World.Advance(5);
        return _ears.Meter;
    }

    public void Dispose() => _world.Dispose();

    /// <summary>As the effects of attacks make them.</summary>
    static IEnumerable<(string, string, Action<Transform>)> Strikes(string kind, params string[] names) => names.Select(name =>
        (kind, name, (Action<Transform>)(place => place.Object.Add<EffectSound>(effect => effect.soundName = name).Play())));

    IEnumerable<(string, string, Action<Transform>)> Clips(string kind, AudioSourceCustomValuesData heard, params string[] names) =>
        names.Select(name => (kind, name, (Action<Transform>)(place => _audio.PlayEmptyAudioSource(place, Sounds.Get(name), 0, heard))));

    static void Break(Transform place) => EngineObject.Instantiate(Furnishings.Barrel, place).Get<DestructibleProp>()!.Break(place.Position, 1);

    /// <summary>In the third of a second in which they arrive.</summary>
    void Coins(Transform place)
    {
        for (int coin = 0; coin < 20; coin++)
        {
            _audio.PlayCoinPickUp(place);
            World.Step(1 / 60.0);
        }
    }
}
