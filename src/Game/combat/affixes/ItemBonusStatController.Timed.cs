using static Game.MythicAffix;

namespace Game;

// What affixes set up for a run, what they lend for a while, and how they take it back.
partial class ItemBonusStatController
{
    /// <summary>The hero's model is there.</summary>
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
            _ = new ItemBonusStatShockwaweOnHitConsecutive(Worn(HeavyTread), Worn(HeavyTread, 1), Hero);
    }

    public void BonusStatTimeEnd(int id)
    {
        switch (id)
        {
            // The value of one that stacks is all that its stacks have added.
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
                AddToStat(StatType.AttackSpeed, -Worn(id));
                break;
            case RisingStorm:
                AddToStat(StatType.AttackSpeed, -Worn(id, 1));
                break;
            case SlipAway:
                AddToStat(StatType.CriticalStrikeChance, -Worn(id));
                Hero.animatorController.OrNull()?.DecreaseMoveSpeed(Worn(id, 1));
                break;
        }
        if (GetItemBonusStat(id) is ItemStatBonusMythicSO { isStackable: true } affix)
            itemBonusStatStackController.ClearStack(affix);
    }

    /// <summary>The hero leaves the run.</summary>
    public void CleanupActiveTimedBonuses()
    {
        // When the whole game ends, whoever keeps the stats may have gone first.
        if (CharacterStatCalculator.Current is not null)
            bonusStatTimer.GetActiveIds().ForEach(BonusStatTimeEnd);
        bonusStatTimer.CleanupAllTimers();
    }

    // ------------------------------------------------------------ per cent; below 0 takes back

    void AddToStat(StatType stat, float percent) => AddToStat(Hero, stat, percent);

    static void AddToStat(Character_InGame hero, StatType stat, float percent)
    {
        if (percent > 0)
            EventManager.AddTimedItemBonusStatToStat(stat, hero.characterData!, percent, true);
        else if (percent < 0)
            EventManager.RemoveTimedItemBonusStatFromStat(stat, hero.characterData!, -percent, true);
        // An attack at the usual speed tells the figure nothing, so it would stay as fast as it last was.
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
