using static Game.MythicAffix;

namespace Game;

// Sets up affixes when a hero enters a run, and adds and removes temporary bonuses.
partial class ItemBonusStatController
{
    /// <summary>Sets up the hero's affixes. Called when his model has been loaded.</summary>
    public void CharacterInstantiated()
    {
        if (Gear!.GetAllBonusStatsWithTimeAndHealthRequirement() is { Count: > 0 } waiting)
            (itemBonusHealthChecker = new()).Init(Hero, this, waiting);
        ItemBonusesToSetAtStart();
    }

    void ItemBonusesToSetAtStart()
    {
        if (Has(ClockworkMind))
            _ = new ItemBonusStatSkillCooldownReductionByTime(Hero);
        if (Has(HeavyTread))
            _ = new ItemBonusStatShockwaweOnHitConsecutive(ValueOnItem(HeavyTread), ValueOnItem(HeavyTread, 1), Hero);
    }

    public void BonusStatTimeEnd(int id)
    {
        switch (id)
        {
            // For affixes that stack, Value returns the sum of all stacks.
            case FeedingFrenzy:
                Hasten(Hero, -Value(id));
                break;
            case MarchingSong:
                HastenParty(-Value(id));
                break;
            case Matador:
                AddToCharge(Hero, -Value(id));
                break;
            case BloodRush:
                AddToStat(StatType.AttackSpeed, -ValueOnItem(id));
                break;
            case RisingStorm:
                AddToStat(StatType.AttackSpeed, -ValueOnItem(id, 1));
                break;
            case SlipAway:
                AddToStat(StatType.CriticalStrikeChance, -ValueOnItem(id));
                Hero.animatorController.OrNull()?.DecreaseMoveSpeed(ValueOnItem(id, 1));
                break;
        }
        if (GetItemBonusStat(id) is ItemStatBonusMythicSO { isStackable: true } affix)
            itemBonusStatStackController.ClearStack(affix);
    }

    /// <summary>Ends the bonuses of all timed affixes that are active. Called when the hero leaves the run.</summary>
    public void CleanupActiveTimedBonuses()
    {
        // On quitting, the stat calculator may already be destroyed.
        if (CharacterStatCalculator.Current is not null)
            bonusStatTimer.GetActiveIds().ForEach(BonusStatTimeEnd);
        bonusStatTimer.CleanupAllTimers();
    }

    // ------------------------------------------------------------ bonuses in per cent; negative values remove them

    void AddToStat(StatType stat, float percent) => AddToStat(Hero, stat, percent);

    static void AddToStat(Character_InGame hero, StatType stat, float percent)
    {
        if (percent > 0)
            EventManager.AddTimedItemBonusStatToStat(stat, hero.characterData!, percent, true);
        else if (percent < 0)
            EventManager.RemoveTimedItemBonusStatFromStat(stat, hero.characterData!, -percent, true);
        // Updates the animator here, because an attack whose speed is exactly 1 doesn't update it.
        if (stat == StatType.AttackSpeed && hero.animatorController.OrNull() is { } figure)
        {
            figure.baseAttackSpeed = (float)hero.characterData!.GetStatValue(stat);
            figure.ApplyAttackSpeed();
        }
    }

    static void AddToCharge(Character_InGame hero, float percent)
    {
        if (percent > 0)
            hero.attackControler?.IncreaseUltiFillMultiplier(percent);
        else
            hero.attackControler?.DecreaseUltiFillMultiplier(-percent);
    }

    static void Hasten(Character_InGame hero, float percent)
    {
        AddToStat(hero, StatType.AttackSpeed, percent);
        AddToCharge(hero, percent);
    }

    static void HastenParty(float percent)
    {
        foreach (var hero in PlayableCharacter_Base.Party)
            Hasten(hero, percent);
    }
}
