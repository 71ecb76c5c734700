namespace Game;

/// <summary>Gives a hero the shockwave of the affix Heavy Tread for one run.</summary>
public sealed class ItemBonusStatShockwaweOnHitConsecutive
{
    /// <param name="damagePercentageToHealth">
    /// Damage of a shockwave in per cent of the hero's maximum health. That health is first divided by 100 and rounded down.
    /// </param>
    public ItemBonusStatShockwaweOnHitConsecutive(
        float attackCountToTrigger, float damagePercentageToHealth, PlayableCharacter_Base playableCharacter_Base) =>
        SpawnObj(playableCharacter_Base, (int)attackCountToTrigger, playableCharacter_Base.maxHealth / 100 * damagePercentageToHealth);

    static void SpawnObj(PlayableCharacter_Base hero, int attackCount, double damage) => AffixObjects.Attach<ItemBonusStatShockwaveObj>(
        AffixObjects.Shockwave, hero.Object, shockwave => shockwave.Init(attackCount, damage, hero));
}

/// <summary>Sits on a hero and starts a shockwave around him after every few basic attacks.</summary>
public sealed class ItemBonusStatShockwaveObj : Component
{
    public Attack_Particle_SO attackSO;
    public Character_InGame character_InGame;
    public double damage;
    public int attackCountTrigger;

    /// <summary>
    /// The hero's number of basic attacks at the last shockwave. Prevents a second shockwave
    /// when the same attack hits several enemies, or when the shockwave itself hits.
    /// </summary>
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
