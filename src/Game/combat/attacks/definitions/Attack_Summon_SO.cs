namespace Game;

/// <summary>Calls more enemies into the fight. For enemies only.</summary>
public class Attack_Summon_SO : Attack_Base_SO
{
    /// <summary>Minions of the dungeon, instead of <see cref="enemiesToSummon"/>.</summary>
    public bool summonFromDungeonMinions;
    public List<Enemy_SO> enemiesToSummon = [];
    public int summonCount = 1;
    public float summonRadius = 2.5f;

    /// <summary>Seconds between two of them, at most.</summary>
    public float maxRandomSummonDelay = .6f;
    public Template? summonParticle;

    /// <summary>They come <see cref="summonTime"/> seconds after the start, not at the animation's mark.</summary>
    public bool useTimeForSummon;
    public float summonTime;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var summon = Start(new Attack_Summon(), attackData);
        summon.SetSummonListener();
        return summon;
    }

    public override bool CanUseSkill(Character_InGame character) => character is Enemy_Base { isDead: false } && Candidates() is { Count: > 0 };

    public Enemy_SO? GetEnemyToSummon() => Candidates() is { Count: > 0 } candidates ? Dice.Pick(candidates) : null;

    /// <summary>Makes the models of all ready who may be called.</summary>
    public void Prepare() => Candidates()?.ForEach(static kind => kind.Prepare());

    List<Enemy_SO>? Candidates() => summonFromDungeonMinions
        ? GlobalVariables.Instance.currentDungeon_SO?.Enemies.FindAll(static enemy => enemy is { enemyType: EnemyType.Minion })
        : enemiesToSummon.FindAll(static enemy => enemy != null);
}
