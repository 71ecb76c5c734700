namespace Game;

/// <summary>Makes an enemy explode when it dies, unless it is a boss. Several heroes with the affix cause only one explosion.</summary>
public sealed class ApplyItemBonusStatExplosionAfterDeath
{
    public ApplyItemBonusStatExplosionAfterDeath(Character_InGame characterInGame, SceneObject enemy, float healthPercentageToDoDamage) =>
        AffixObjects.Attach<ItemBonusStatExplosionAfterDeathObj>(AffixObjects.Explosion, enemy,
            explosion => explosion.Init(characterInGame, healthPercentageToDoDamage));
}

/// <summary>Sits on an enemy and makes it explode when it dies. Bosses don't explode.</summary>
public sealed class ItemBonusStatExplosionAfterDeathObj : Component
{
    /// <summary>Seconds from the explosion until the enemy's model is hidden.</summary>
    const float VanishAfter = .5f;

    public float dmg;
    public Attack_Particle_SO attackSO;

    /// <summary>The hero who is credited with the damage of the explosion.</summary>
    public Character_InGame character_InGame;

    Enemy_Base Enemy => GetInParents<Enemy_Base>(inactive: true)!;

    /// <param name="healthPercentageForDmg">
    /// Damage in per cent of the enemy's maximum health. That health is first divided by 100 and rounded down.
    /// </param>
    public void Init(Character_InGame character_InGame, float healthPercentageForDmg) =>
        (this.character_InGame, dmg) = (character_InGame, Enemy.maxHealth / 100 * healthPercentageForDmg);

    protected override void Started()
    {
        Enemy.deathListeners += OnDead;
        // Builds the effect in advance, so that the explosion causes no delay.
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
