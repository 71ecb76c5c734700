namespace Game;

public sealed class WayOfFighting
{
    /// <summary>Distance in metres at which a fighter of ordinary size begins to attack, measured from centre to centre.</summary>
    public float reach;
    public List<Attack_Base_SO> attacks = [], skills = [];

    /// <summary>Additional skills of elites, minibosses and bosses.</summary>
    public List<Attack_Base_SO> skillsOfRank = [];
}

/// <summary>The attacks of the hero classes, and the attacks and skills of all enemies.</summary>
public sealed class WaysOfFighting : DataAsset
{
    public const string AssetName = "Ways of Fighting";

    public Dictionary<string, WayOfFighting> ways = [];

    /// <summary>
    /// Attacks and skills of single enemies, by the enemy's name. The attacks replace those of the enemy's way of fighting. The skills are
    /// added and come first.
    /// </summary>
    public Dictionary<string, WayOfFighting> own = [];

    public static WaysOfFighting Instance => Assets.Get<WaysOfFighting>(AssetName);

    public List<Attack_Base_SO> AttacksOf(string way, string? name = null) =>
        [.. OwnOf(name) is { attacks.Count: > 0 } his ? his.attacks : ways[way].attacks];

    public List<Attack_Base_SO> SkillsOf(string way, EnemyType rank, string? name = null) =>
        [.. OwnOf(name)?.skills ?? [], .. ways[way].skills, .. rank == EnemyType.Minion ? [] : ways[way].skillsOfRank];

    internal void Check(Rules rules, RaceMember member) => rules
        .Must(ways.ContainsKey(member.way), $"{member.name}: there is no way of fighting called {member.way}; choose one from combat/ways.json.")
        .Must(member.rank != EnemyType.Boss || OwnOf(member.name) is { skills.Count: > 0 },
            $"{member.name} is a boss without a skill of his own; give him one under \"own\" in combat/ways.json.");

    protected override void Check()
    {
        var rules = new Rules(this);
        foreach (var (name, way) in ways)
            rules.Must(way is { reach: > 0, attacks.Count: > 0 }, $"{name} needs a distance above 0 and a basic attack.");
        foreach (string name in own.Keys)
            rules.Must(Assets.Find<Enemy_SO>(name) is not null, $"there is no enemy called {name}; correct the name.");
        foreach (var (name, way) in ways.Concat(own))
        {
            bool isHero = Enum.TryParse<CharacterClass>(name, out _);
            foreach (var attack in way.attacks.Concat(way.skills).Concat(way.skillsOfRank))
            {
                rules.Must(isHero ? attack is not (Attack_Arrow_SO or Attack_Summon_SO) : !NeedsASkillTree(attack),
                    $"{attack.Name} doesn't work for {name}: only enemies can shoot arrows and summon, and only heroes can heal and use buffs, "
                        + "ReduceArmor, hasDuration and upgradeRange.");
                rules.Must(!attack.useMultipleTimesBeforeCooldown || attack is PlacedAttack { useTimeForHitEvent: true },
                    $"{attack.Name} strikes several times at once, so it needs useTimeForHitEvent and a hitTime.");
            }
        }
        rules.End();
    }

    static bool NeedsASkillTree(Attack_Base_SO attack) => attack
        is Attack_Heal_SO or Attack_Active_Buff_Self_SO or { upgradeRange: true } or { hasDuration: true }
            or { statusEffect: StatusEffect.ReduceArmor };

    WayOfFighting? OwnOf(string? name) => name is null ? null : own.GetValueOrDefault(name);
}
