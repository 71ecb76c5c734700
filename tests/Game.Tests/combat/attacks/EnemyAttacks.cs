namespace Game.Tests;

/// <summary>What the enemies of the game attack with.</summary>
static class EnemyAttacks
{
    /// <summary>Every attack once with each set of moves, and an enemy who uses it so. The floor is bare whenever another enemy's turn comes.</summary>
    public static IEnumerable<(Enemy_SO Kind, Attack_Base_SO Attack)> All(Fight fight)
    {
        HashSet<(Moveset?, Attack_Base_SO)> seen = [];
        var elemental = GameConstants.Instance.minibossEnemySkillDatas.ConvertAll(static row => row.attackSO);
        foreach (var kind in Assets.All<Enemy_SO>())
        {
            fight.Clear();
            var body = EngineObject.Instantiate(kind.enemyInGame).Get<Enemy_Base>()!;
            var moves = Moveset.For(Model.Get(kind.monsterAdress.Split('/', ' ')[1]));
            foreach (var attack in
                (Attack_Base_SO[])[.. body.basic_Attacks, .. body._Skills, .. kind.enemyType == EnemyType.MiniBoss ? elemental : []])
            {
                if (seen.Add((moves, attack)))
                    yield return (kind, attack);
            }
        }
    }
}
