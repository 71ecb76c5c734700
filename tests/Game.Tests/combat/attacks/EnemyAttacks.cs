namespace Game.Tests;

/// <summary>Finds the attacks that the enemies of the game use.</summary>
static class EnemyAttacks
{
    /// <summary>
    /// Returns each attack once for every moveset that plays it, with an enemy who uses it. Removes all fighters before each enemy.
    /// </summary>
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
