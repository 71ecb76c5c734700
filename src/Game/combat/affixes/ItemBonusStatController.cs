namespace Game;

/// <summary>
/// Applies the affixes of one hero during a run. This file holds what all affixes share: their values, activation and extra attacks.
/// </summary>
public sealed partial class ItemBonusStatController
{
    public readonly PlayableCharacter_Base playableCharacter;
    public readonly TimedBonusStatTimer bonusStatTimer;
    public readonly ItemBonusStatStackController itemBonusStatStackController;

    /// <summary>Triggers the hero's timed affixes that depend on his health. Null if he has none, or before his model is loaded.</summary>
    public ItemBonusHealthChecker? itemBonusHealthChecker;

    public ItemBonusStatController(PlayableCharacter_Base playableCharacter)
    {
        this.playableCharacter = playableCharacter;
        bonusStatTimer = new(playableCharacter, this);
        itemBonusStatStackController = new(bonusStatTimer);
    }

    PlayableCharacter_Base Hero => playableCharacter;

    AttackController Attacks => Hero.attackControler;

    CharacterEquippedItems? Gear => Hero.characterData?.equippedItems;

    public bool DoesBonusStatExistsOnAnyItemOnCharacter(int id) => Gear?.DoesBonusStatExistsOnAnyItemOnCharacter(id) ?? false;

    public ItemStatBonusSO_Base? GetItemBonusStat(int id) => GameConstants.Instance.FindAffix(id);

    /// <summary>
    /// Returns the current value of an affix, or 0 while a mythic affix isn't active. If several items have the same ordinary affix, their
    /// values are added up, unless <c>dontGetDuplicateValue</c> is true. A mythic affix counts only once.
    /// </summary>
    public float GetBonusItemStatValue(int id, int index, bool dontGetDuplicateValue)
    {
        float worn = Gear?.GetBonusStatValue(id, index, dontGetDuplicateValue || id is >= 100 and < 200) ?? 0;
        if (worn == 0 || GetItemBonusStat(id) is not ItemStatBonusMythicSO affix)
            return worn;
        if (affix.isStackable && !(affix.isTimed && affix.hasHealthRequirement))
            return worn * itemBonusStatStackController.GetStackCount(affix);
        bool works = affix.isTimed ? IsActive(id) : !affix.hasHealthRequirement || affix.HoldsAt(Hero.GetHealthPercentage());
        return works ? worn : 0;
    }

    /// <summary>Activates an affix: adds a stack or starts its timer, and shows its effect.</summary>
    public void ActivateBonusStat(int id)
    {
        var affix = Mythic(id);
        if (affix.isStackable)
            itemBonusStatStackController.IncreaseStack(affix, 1);
        else if (affix.isTimed)
            bonusStatTimer.ActivateBonusStat(affix);
        if (affix.spawnParticle)
            SpawnParticle(affix);
    }

    public void SpawnParticle(ItemStatBonusMythicSO affix)
    {
        var anchor = affix.spawnOnHero ? Hero.Transform : Hero.currentAttackingTarget;
        if (Hero is { isDead: true, isRessing: false } || !anchor.Exists() || affix.particle is null)
            return;
        if (affix is { makeHeroParent: false, useAffixTimer: false })
        {
            SpareEffects.Show(affix.particle, anchor.Position, Quaternion.Identity);
            return;
        }
        var shown = EngineObject.Instantiate(affix.particle, anchor.Position, Quaternion.Identity, affix.makeHeroParent ? anchor : null);
        if (!affix.useAffixTimer)
            return;
        // The effect stops creating particles a second before its end, so that the last ones can fade.
        float seconds = bonusStatTimer.GetLength(affix);
        shown.Add<DestroyByTime>().Init(seconds);
        foreach (var particles in shown.GetAllInChildren<ParticleSystem>())
        {
            particles.Stop(clear: true);
            (particles.Duration, particles.Loops) = (seconds - 1, false);
            particles.Play();
        }
    }

    // ------------------------------------------------------------ short helpers

    bool Has(int id) => DoesBonusStatExistsOnAnyItemOnCharacter(id);

    float Value(int id, int index = 0) => GetBonusItemStatValue(id, index, false);

    /// <summary>Returns the amount that is written on the item, even while the affix isn't active.</summary>
    float ValueOnItem(int id, int index = 0) => Gear?.GetBonusStatValue(id, index, true) ?? 0;

    bool IsActive(int id) => bonusStatTimer.IsBonusStatActive(id);

    /// <summary>Whether the hero has the affix, and it is neither active nor on cooldown.</summary>
    bool IsReady(int id) => Has(id) && !IsActive(id) && !bonusStatTimer.IsBonusStatInCooldown(id);

    bool CanStack(int id) => !itemBonusStatStackController.IsMaxStack(Mythic(id));

    ItemStatBonusMythicSO Mythic(int id) => (ItemStatBonusMythicSO)GetItemBonusStat(id)!;

    /// <summary>
    /// Rolls a number from 0 to 99, and returns whether the number is at most the chance. So a chance of 25 per cent is really 26 per cent.
    /// </summary>
    static bool RollSucceeds(float chance) => chance >= Dice.Range(0, 100);

    bool IsEveryNthAttack(int n) => Attacks is { totalAttackCount: > 0 and var count } && count % n == 0;

    /// <summary>Starts the affix's own attack. Its damage is a percentage of the hero's basic damage.</summary>
    void Strike(int id, float percent, Character_InGame? target)
    {
        var affix = Mythic(id);
        if ((affix.spawnOnSelf ? Hero : target.OrNull()) is { } at)
            Strike(affix.attackSO, Hero, target, at.Transform.Position, Hero.damage / 100f * percent);
    }

    /// <summary>Starts an attack without an animation. The damage is fixed: the hero's bonuses don't change it.</summary>
    internal static void Strike(Attack_Base_SO? attack, Character_InGame hero, Character_InGame? target, Vector3 position, double damage) =>
        attack?.Attack(new()
        {
            attackerCharacter = hero,
            targetCharacter = target,
            position = position,
            animate = false,
            overrideDamage = damage,
        }, null);
}
