namespace Game;

/// <summary>Summons more enemies into the fight. Only enemies can use this attack.</summary>
public class Attack_Summon_SO : Attack_Base_SO
{
    /// <summary>Whether to summon minions of the current dungeon instead of <see cref="enemiesToSummon"/>.</summary>
    public bool summonFromDungeonMinions;
    public List<Enemy_SO> enemiesToSummon = [];
    public int summonCount = 1;
    public float summonRadius = 2.5f;

    /// <summary>Longest random pause before the next enemy is summoned, in seconds.</summary>
    public float maxRandomSummonDelay = .6f;
    public Template? summonParticle;

    /// <summary>
    /// If true, the enemies come <see cref="summonTime"/> seconds after the start. If
    /// false, they come at the animation event "Cast", or at once if there is no animation.
    /// </summary>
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

    /// <summary>Prepares the models of all enemies that may be summoned.</summary>
    public void Prepare() => Candidates()?.ForEach(static kind => kind.Prepare());

    List<Enemy_SO>? Candidates() => summonFromDungeonMinions
        ? GlobalVariables.Instance.currentDungeon_SO?.Enemies.FindAll(static enemy => enemy is { enemyType: EnemyType.Minion })
        : enemiesToSummon.FindAll(static enemy => enemy != null);
}
