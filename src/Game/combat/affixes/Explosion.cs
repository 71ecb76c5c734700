namespace Game;

/// <summary>Gives an enemy its explosion: one, however many heroes ask for it.</summary>
public sealed class ApplyItemBonusStatExplosionAfterDeath
{
    public ApplyItemBonusStatExplosionAfterDeath(Character_InGame characterInGame, SceneObject enemy, float healthPercentageToDoDamage) =>
        AffixObjects.Attach<ItemBonusStatExplosionAfterDeathObj>(AffixObjects.Explosion, enemy,
            explosion => explosion.Init(characterInGame, healthPercentageToDoDamage));
}

/// <summary>Hangs on an enemy, and blows it up when it dies. Bosses die whole.</summary>
public sealed class ItemBonusStatExplosionAfterDeathObj : Component
{
    /// <summary>Seconds until nothing is left of the body.</summary>
    const float VanishAfter = .5f;

    public float dmg;
    public Attack_Particle_SO attackSO;

    /// <summary>The hero whose hit it counts as.</summary>
    public Character_InGame character_InGame;

    Enemy_Base Enemy => GetInParents<Enemy_Base>(inactive: true)!;

    /// <param name="healthPercentageForDmg">Of whole hundreds of the enemy's health.</param>
    public void Init(Character_InGame character_InGame, float healthPercentageForDmg) =>
        (this.character_InGame, dmg) = (character_InGame, Enemy.maxHealth / 100 * healthPercentageForDmg);

    protected override void Started()
    {
        Enemy.deathListeners += OnDead;
        // Mostly behind the loading screen.
        EffectStock.Add(attackSO.particle!, 1);
    }

    public void OnDead()
    {
        var enemy = Enemy;
        if (enemy.enemySO.IsBoss || !character_InGame.Exists())
            return;
        ItemBonusStatController.Strike(attackSO, character_InGame, enemy, enemy.characterLimbs.chest.Transform.Position, dmg);
        StartRoutine(CloseCharacterVisualForExplosion());
    }

    IEnumerator<Wait> CloseCharacterVisualForExplosion()
    {
        yield return Wait.Seconds(VanishAfter);
        Transform.Parent!.GetChild(0).Object.SetActive(false);
    }
}
