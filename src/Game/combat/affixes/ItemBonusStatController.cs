namespace Game;

/// <summary>
/// What a hero's affixes do during one run. This file holds what all of them share: their values, their activation and their strikes.
/// The files beside it hold the numbers that they change and the moments that they answer.
/// </summary>
public sealed partial class ItemBonusStatController
{
    public readonly PlayableCharacter_Base playableCharacter;
    public readonly TimedBonusStatTimer bonusStatTimer;
    public readonly ItemBonusStatStackController itemBonusStatStackController;

    /// <summary>Only for a hero with an affix that waits for its health to rise or fall.</summary>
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
    /// What the affix gives right now: nothing while it waits for its moment, several times as much when it is stacked.
    /// Ordinary affixes add up over all items; of a mythic one only the first counts.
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

    /// <summary>Starts its time or adds a stack, and shows it.</summary>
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
        // The last second is left for fading.
        float seconds = bonusStatTimer.GetLength(affix);
        shown.Add<DestroyByTime>().Init(seconds);
        foreach (var particles in shown.GetAllInChildren<ParticleSystem>())
        {
            particles.Stop(clear: true);
            (particles.Duration, particles.Loops) = (seconds - 1, false);
            particles.Play();
        }
    }

    // ------------------------------------------------------------ short words for the rules

    bool Has(int id) => DoesBonusStatExistsOnAnyItemOnCharacter(id);

    float Value(int id, int index = 0) => GetBonusItemStatValue(id, index, false);

    /// <summary>As it stands on the item, whether it works now or not.</summary>
    float Worn(int id, int index = 0) => Gear?.GetBonusStatValue(id, index, true) ?? 0;

    bool IsActive(int id) => bonusStatTimer.IsBonusStatActive(id);

    /// <summary>Worn, and neither at work nor resting.</summary>
    bool IsReady(int id) => Has(id) && !IsActive(id) && !bonusStatTimer.IsBonusStatInCooldown(id);

    bool CanStack(int id) => !itemBonusStatStackController.IsMaxStack(Mythic(id));

    ItemStatBonusMythicSO Mythic(int id) => (ItemStatBonusMythicSO)GetItemBonusStat(id)!;

    /// <summary>Of the hundred rolls from 0 to 99, one more than the chance passes.</summary>
    static bool Rolls(float chance) => chance >= Dice.Range(0, 100);

    bool IsEveryNthAttack(int n) => Attacks is { totalAttackCount: > 0 and var count } && count % n == 0;

    /// <summary>The affix's own attack, for per cent of the hero's plain damage.</summary>
    void Strike(int id, float percent, Character_InGame? target)
    {
        var affix = Mythic(id);
        if ((affix.spawnOnSelf ? Hero : target.OrNull()) is { } at)
            Strike(affix.attackSO, Hero, target, at.Transform.Position, Hero.damage / 100f * percent);
    }

    /// <summary>An attack that nobody has to swing for, with a damage that nothing raises.</summary>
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
