namespace Game;

/// <summary>Gives a hero its shockwave for the run.</summary>
public sealed class ItemBonusStatShockwaweOnHitConsecutive
{
    /// <param name="damagePercentageToHealth">Of whole hundreds of the hero's health.</param>
    public ItemBonusStatShockwaweOnHitConsecutive(
        float attackCountToTrigger, float damagePercentageToHealth, PlayableCharacter_Base playableCharacter_Base) =>
        SpawnObj(playableCharacter_Base, (int)attackCountToTrigger, playableCharacter_Base.maxHealth / 100 * damagePercentageToHealth);

    static void SpawnObj(PlayableCharacter_Base hero, int attackCount, double damage) => AffixObjects.Attach<ItemBonusStatShockwaveObj>(
        AffixObjects.Shockwave, hero.Object, shockwave => shockwave.Init(attackCount, damage, hero));
}

/// <summary>Hangs on a hero, and shakes the ground around it at every so many basic attacks.</summary>
public sealed class ItemBonusStatShockwaveObj : Component
{
    public Attack_Particle_SO attackSO;
    public Character_InGame character_InGame;
    public double damage;
    public int attackCountTrigger;

    /// <summary>One attack may hit many, and the wave's own hits are heard too.</summary>
    int lastAttackedCount;

    public void Init(int attackCountTrigger, double dmg, Character_InGame character_InGame)
    {
        (this.attackCountTrigger, damage, this.character_InGame) = (attackCountTrigger, dmg, character_InGame);
        character_InGame.hitListener += HitListener;
    }

    void HitListener()
    {
        int count = character_InGame.attackControler.basicAttackCount;
        if (count == lastAttackedCount || attackCountTrigger == 0 || count % attackCountTrigger != 0)
            return;
        lastAttackedCount = count;
        Attack();
    }

    public void Attack() => ItemBonusStatController.Strike(attackSO, character_InGame, character_InGame, character_InGame.Transform.Position, damage);
}
