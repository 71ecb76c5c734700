namespace Game;

/// <summary>
/// The bodies of all who walk and fight in a dungeon: "fighters/Warrior" for heroes, "fighters/RANK/WAY" for enemies. Models are loaded into them
/// later: whoever measures a reach or looks for the model takes the first child, so nothing else may stand there.
/// </summary>
static class Fighters
{
    const float Radius = .45f, Height = 1.8f;

    static readonly string[] Ways =
        ["Slasher", "Smasher", "Charger", "Leaper", "Biter", "Grabber", "Archer", "Thrower", "Spitter", "Caster", "Shaman", "Summoner"];

    public static void Register()
    {
        AddHero<PlayableCharacter_Knight>("Warrior");
        AddHero<PlayableCharacter_Mage>("Mage");
        AddHero<PlayableCharacter_Base>("Rogue");
        foreach (string way in Ways)
        {
            AddEnemy<Enemy_Normal>(EnemyType.Minion, way, Rank.Minion);
            AddEnemy<Enemy_Elite>(EnemyType.Elite, way, Rank.Elite);
            AddEnemy<Enemy_Miniboss>(EnemyType.MiniBoss, way, Rank.Miniboss);
            AddEnemy<Enemy_Boss>(EnemyType.Boss, way, Rank.Boss);
        }
    }

    static void AddHero<T>(string name) where T : PlayableCharacter_Base, new() => Add("fighters/" + name, name, Marks.HeroTag, 1, static hero =>
    {
        hero.Add<T>();
        hero.Add<CharacterItemSetter>();
    });

    static void AddEnemy<T>(EnemyType type, string way, Rank rank) where T : Enemy_Base, new() => Add($"fighters/{type}/{way}", way, Marks.EnemyTag, rank.Size(), static enemy =>
    {
        enemy.Add<AudioSource>(static voice => (voice.Group, voice.SpatialBlend, voice.PlaysWhenShown) = (Mixing.Weapon, 1, false));
        enemy.Add<T>();
    });

    static void Add(string address, string name, string tag, float size, Action<SceneObject> with) => Assets.Register(address, new Template(name, fighter =>
    {
        (fighter.Tag, fighter.Layer) = (tag, Marks.CharacterLayer);
        // One collider only: areas list a victim once for each.
        fighter.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (Radius * size, Height * size, At(0, Height * size / 2, 0)));
        fighter.Add<Body>(static body => body.IsKinematic = true);
        fighter.Add<WalkAgent>(agent => agent.Radius = Radius * size);
        with(fighter);
    }));
}
