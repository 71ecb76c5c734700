namespace Game;

/// <summary>The health and damage that all enemies of a rank start from. Each enemy race and each enemy changes them by factors.</summary>
public struct RankShare
{
    public EnemyType rank;
    public float health, damage;

    /// <summary>How many minions one enemy of this rank replaces when a dungeon is filled.</summary>
    public int weight;
}

public struct RaceMember
{
    public string name;
    public EnemyType rank;
    public EnemyAttackType attackType;

    /// <summary>Name of the member's way of fighting, which sets his attacks and their range. See <see cref="WaysOfFighting"/>.</summary>
    public string way;

    /// <summary>Factor for the health that follows from rank and race.</summary>
    public float health;

    /// <summary>Factor for the damage that follows from rank and race.</summary>
    public float damage;

    /// <summary>
    /// The member's element; NA for none. Minions with an element only live in dungeons
    /// with the same element. Invasions can also bring them to dungeons without an element.
    /// </summary>
    public ElementType element;

    public bool onlySurprises;
}

/// <summary>Makes all enemies of one race, in all ranks.</summary>
public sealed class Race : AssetTable
{
    public EnemyRacialType people;

    /// <summary>Name of the race's figure. The figures of higher ranks add the rank, as in "Goblin Elite".</summary>
    public string model;

    /// <summary>Figures of the members who don't use the race's figure, by the member's name.</summary>
    public Dictionary<string, string> looks = [];
    public float health = 1;
    public float damage = 1;

    /// <summary>Seconds of fighting after which the race's bosses become enraged.</summary>
    public float enrageTime = 75;

    /// <summary>Extra damage of enraged bosses, in per cent.</summary>
    public float enrageDamage = 50;
    public List<RankShare> ranks = [];
    public List<RaceMember> members = [];

    protected override IEnumerable<DataAsset> Make() => members.Select(Create);

    protected override void Check()
    {
        var rules = new Rules(this);
        foreach (var (rank, least) in new[] { (EnemyType.Minion, 3), (EnemyType.Elite, 1), (EnemyType.MiniBoss, 1), (EnemyType.Boss, 1) })
        {
            int count = members.Count(member => member.rank == rank && !member.onlySurprises && member.element == ElementType.NA);
            rules.Must(count >= least, $"it has {count} of rank {rank} without an element, but invasions need {least}; add some members.");
        }
        foreach (var member in members)
            WaysOfFighting.Instance.Check(rules, member);
        foreach (var (name, figure) in looks)
        {
            rules.Must(members.Exists(member => member.name == name) && Assets.Has<Template>("figures/" + figure),
                $"\"looks\": {name} is no member of the race, or there is no model {figure}; correct the name.");
        }
        var all = Assets.All<Enemy_SO>();
        foreach (var enemy in all.Where(enemy => members.Exists(member => member.name == enemy.Name)))
        {
            rules.Must(enemy is { baseHp: > 0, baseDmg: > 0 }, $"{enemy.Name} has no health or no damage; raise its factors.")
                .Must(!enemy.IsBoss || all.Count(other => other.monsterAdress == enemy.monsterAdress) == 1,
                    $"{enemy.Name} looks like another boss; give him a model of his own in \"looks\".")
                .Unlike(enemy, all, other =>
                    (other.enemyRacialType, other.enemyType, other.enemyAttackType, other.elementType, other.baseHp, other.baseDmg));
        }
        rules.End();
    }

    Enemy_SO Create(RaceMember member)
    {
        var share = ranks.Find(share => share.rank == member.rank);
        string figure = looks.GetValueOrDefault(member.name, model);
        string look = member.rank switch
        {
            EnemyType.Minion => figure,
            EnemyType.MiniBoss => figure + " Miniboss",
            var rank => $"{figure} {rank}",
        };
        return new()
        {
            Name = member.name,
            monsterName = member.name,
            monsterAdress = "figures/" + look,
            imgRef = new("portraits/" + look),
            enemyInGame = Fighters.Enemy(member.rank, member.way, member.name),
            baseHp = (int)MathF.Round(share.health * health * member.health),
            baseDmg = (int)MathF.Round(share.damage * damage * member.damage),
            weight = share.weight,
            enemyType = member.rank,
            enemyRacialType = people,
            enemyAttackType = member.attackType,
            elementType = member.element,
            shouldOnlySpawnWhenDungeonElementIsMatching = member.rank == EnemyType.Minion && member.element != ElementType.NA,
            onlySpawnAsSurpriseBoss = member.onlySurprises,
            enrageTime = enrageTime,
            enrageDamageIncreasePercent = enrageDamage,
            customizeEnrageSfxAudioSourceValues = true,
            enrageSfxAudioSourceCustomValuesData = Mixing.Mighty,
            enrageSfx = member.rank == EnemyType.Boss ? Assets.Find<SoundClip>($"Enrage{1 + (int)people % 2}") : null,
        };
    }
}
