namespace Game;

/// <summary>
/// Templates of heroes and enemies in dungeons: "fighters/Warrior" is a hero, "fighters/Elite/Archer" an elite who fights as an archer.
/// Their models are added later, as the first child. Nothing else may be the first child, because other code expects the model there.
/// </summary>
static class Fighters
{
    const float Radius = .45f, Height = 1.8f;

    /// <summary>Degrees per second that a fighter can turn. Larger enemies turn more slowly.</summary>
    const float TurningSpeed = 720;

    static readonly string[] Ways =
        ["Slasher", "Smasher", "Charger", "Leaper", "Biter", "Grabber", "Archer", "Thrower", "Spitter", "Caster", "Shaman", "Summoner"];

    public static void Register()
    {
        AddHero<PlayableCharacter_Knight>(CharacterClass.Warrior);
        AddHero<PlayableCharacter_Mage>(CharacterClass.Mage);
        AddHero<PlayableCharacter_Base>(CharacterClass.Rogue);
        foreach (string way in Ways)
        {
            foreach (var type in (ReadOnlySpan<EnemyType>)[EnemyType.Minion, EnemyType.Elite, EnemyType.MiniBoss, EnemyType.Boss])
                Assets.Register($"fighters/{type}/{way}", Enemy(type, way));
        }
    }

    /// <param name="name">Name of the enemy, for his own attacks and skills. If null, he only has those of his way of fighting.</param>
    public static Template Enemy(EnemyType type, string way, string? name = null) => type switch
    {
        EnemyType.Elite => Enemy<Enemy_Elite>(type, Rank.Elite, way, name),
        EnemyType.MiniBoss => Enemy<Enemy_Miniboss>(type, Rank.Miniboss, way, name),
        EnemyType.Boss => Enemy<Enemy_Boss>(type, Rank.Boss, way, name),
        _ => Enemy<Enemy_Normal>(type, Rank.Minion, way, name),
    };

    static void AddHero<T>(CharacterClass kind) where T : PlayableCharacter_Base, new() =>
        Assets.Register($"fighters/{kind}", Body($"{kind}", Marks.HeroTag, 1, body =>
        {
            var (hero, ways) = (body.Add<T>(), WaysOfFighting.Instance);
            (hero.characterClass, hero.rotationSpeed, hero.enableRetreat) = (kind, TurningSpeed, kind == CharacterClass.Mage);
            (hero.stoppingDistance, hero.basic_Attacks) = (ways.ways[$"{kind}"].reach, ways.AttacksOf($"{kind}"));
            body.Add<CharacterItemSetter>();
        }));

    static Template Enemy<T>(EnemyType type, Rank rank, string way, string? name) where T : Enemy_Base, new() =>
        Body(name ?? way, Marks.EnemyTag, rank.Size(), body =>
        {
            var (enemy, ways) = (body.Add<T>(), WaysOfFighting.Instance);
            // Large enemies stop further away from their targets, because their bodies are wider.
            (enemy.stoppingDistance, enemy.rotationSpeed) = (ways.ways[way].reach + Radius * 1.5f * (rank.Size() - 1), TurningSpeed / rank.Size());
            (enemy.basic_Attacks, enemy._Skills) = (ways.AttacksOf(way, name), ways.SkillsOf(way, type, name));
            if (rank != Rank.Boss)
                return;
            // The boss's roar, which plays when this audio source is enabled.
            enemy.audioSource = body.Add<AudioSource>(static voice =>
                (voice.Clip, voice.Group, voice.SpatialBlend, voice.MinDistance, voice.IsEnabled) =
                (Assets.Find<SoundClip>("Roar"), Mixing.Weapon, 1, 15, false));
            enemy.deathSfx = Assets.Find<SoundClip>("DeathLarge");
        });

    static Template Body(string name, string tag, float size, Action<SceneObject> with) => new(name, fighter =>
    {
        (fighter.Tag, fighter.Layer) = (tag, Marks.CharacterLayer);
        // Use only one collider: an area attack hits a fighter once for each of his colliders.
        fighter.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (Radius * size, Height * size, At(0, Height * size / 2, 0)));
        fighter.Add<Body>(static body => body.IsKinematic = true);
        fighter.Add<WalkAgent>(agent => agent.Radius = Radius * size);
        fighter.Add<EntityProjectorComponent>(ring => ring.projectorSize =
            size >= Rank.Miniboss.Size() ? ProjectorSize.Large : size > 1 || tag == Marks.HeroTag ? ProjectorSize.Medium : ProjectorSize.Small);
        with(fighter);
    });
}
