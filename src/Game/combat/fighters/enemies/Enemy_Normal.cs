namespace Game;

/// <summary>An ordinary enemy. It gets a little stronger with each world tier.</summary>
public class Enemy_Normal : Enemy_Base
{
    public override void Init(EnemySpawner enemySpawner, Enemy_SO enemySO, bool isGameStarted)
    {
        base.Init(enemySpawner, enemySO, isGameStarted);
        int tier = EventManager.GetInvasionTier();
        if (tier == 2)
            SetStrength(damage * 1.07f, maxHealth * 1.07f);
        else if (tier == 3)
            SetStrength(damage * 1.15f, maxHealth * (double)1.15f);
    }
}
