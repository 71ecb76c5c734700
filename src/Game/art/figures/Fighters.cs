namespace Game;

/// <summary>
/// The bodies of all who walk and fight in a dungeon: "fighters/Warrior" for heroes, "fighters/RANK/WAY" for enemies. Models are loaded into them
/// later: whoever measures a reach or looks for the model takes the first child, so nothing else may stand there.
/// </summary>
static class Fighters
{
    const float Radius = .45f, Height = 1.8f, Reach = 1.6f;

    /// <summary>Degrees per second; the big ones are slower.</summary>
    const float TurningSpeed = 720;

    static readonly string[] Ways =
        ["Slasher", "Smasher", "Charger", "Leaper", "Biter", "Grabber", "Archer", "Thrower", "Spitter", "Caster", "Shaman", "Summoner"];

    public static void Register()
    {
        AffixObjects.Register();
        AddHero<PlayableCharacter_Knight>(CharacterClass.Warrior);
        AddHero<PlayableCharacter_Mage>(CharacterClass.Mage);
        AddHero<PlayableCharacter_Base>(CharacterClass.Rogue);
        foreach (string way in Ways)
        {
            AddEnemy<Enemy_Normal>(EnemyType.Minion, way, Rank.Minion);
            AddEnemy<Enemy_Elite>(EnemyType.Elite, way, Rank.Elite);
            AddEnemy<Enemy_Miniboss>(EnemyType.MiniBoss, way, Rank.Miniboss);
            AddEnemy<Enemy_Boss>(EnemyType.Boss, way, Rank.Boss);
        }
    }

    static void AddHero<T>(CharacterClass kind) where T : PlayableCharacter_Base, new() => Add($"fighters/{kind}", $"{kind}", Marks.HeroTag, 1, body =>
    {
        var hero = body.Add<T>();
        (hero.characterClass, hero.stoppingDistance, hero.rotationSpeed) = (kind, Reach, TurningSpeed);
        hero.enableRetreat = kind == CharacterClass.Mage;
        body.Add<CharacterItemSetter>();
    });

    static void AddEnemy<T>(EnemyType type, string way, Rank rank) where T : Enemy_Base, new() => Add($"fighters/{type}/{way}", way, Marks.EnemyTag, rank.Size(), body =>
    {
        var enemy = body.Add<T>();
        (enemy.stoppingDistance, enemy.rotationSpeed) = (Reach * rank.Size(), TurningSpeed / rank.Size());
        if (rank != Rank.Boss)
            return;
        // It roars as it is switched on.
        enemy.audioSource = body.Add<AudioSource>(static voice => (voice.Clip, voice.Group, voice.SpatialBlend, voice.MinDistance, voice.IsEnabled) =
            (Assets.Find<SoundClip>($"Roar{Dice.Range(1, 4)}"), Mixing.Weapon, 1, 15, false));
        enemy.deathSfx = Assets.Find<SoundClip>($"DeathLarge{Dice.Range(1, 3)}");
    });

    static void Add(string address, string name, string tag, float size, Action<SceneObject> with) => Assets.Register(address, new Template(name, fighter =>
    {
        (fighter.Tag, fighter.Layer) = (tag, Marks.CharacterLayer);
        // One collider only: areas list a victim once for each.
        fighter.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (Radius * size, Height * size, At(0, Height * size / 2, 0)));
        fighter.Add<Body>(static body => body.IsKinematic = true);
        fighter.Add<WalkAgent>(agent => agent.Radius = Radius * size);
        fighter.Add<EntityProjectorComponent>();
        with(fighter);
    }));
}
