namespace Game;

/// <summary>What enemies of a rank begin with, before people and person.</summary>
public struct RankShare
{
    public EnemyType rank;
    public float health, damage;

    /// <summary>How many ordinary enemies one stands for.</summary>
    public int weight;
}

public struct RaceMember
{
    public string name;
    public EnemyType rank;
    public EnemyAttackType attackType;

    /// <summary>Which attacks it has and from how far: one of <see cref="WaysOfFighting"/>.</summary>
    public string way;

    // Times what its rank and its people have.
    public float health, damage;

    /// <summary>A minion with one only appears where the dungeon withstands it too.</summary>
    public ElementType element;

    public bool onlySurprises;
}

/// <summary>A people of enemies in all its ranks.</summary>
public sealed class Race : AssetTable
{
    public EnemyRacialType people;

    /// <summary>Its figure, without the signs of a rank.</summary>
    public string model;

    /// <summary>Members with a figure of their own, by name.</summary>
    public Dictionary<string, string> looks = [];
    public float health = 1;
    public float damage = 1;

    /// <summary>Seconds until its bosses fly into a rage: a little longer than a fair party needs for them.</summary>
    public float enrageTime = 75;

    /// <summary>Per cent that they hit harder from then on.</summary>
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
                $"{name} should look like {figure}; name one of its members, and a figure that there is.");
        }
        var all = Assets.All<Enemy_SO>();
        foreach (var enemy in all.Where(enemy => members.Exists(member => member.name == enemy.Name)))
        {
            rules.Must(enemy is { baseHp: > 0, baseDmg: > 0 }, $"{enemy.Name} has no health or no damage; raise its factors.")
                .Must(!enemy.IsBoss || all.Count(other => other.monsterAdress == enemy.monsterAdress) == 1,
                    $"{enemy.Name} looks like another boss; give him a figure with a \"crown\" of his own.")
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
