/*
 * Plays short fights in a simulated world and checks rules of affixes that a single affix at its
 * best value doesn't show, such as adding up, stacks, revival and cleaning up. A test puts affixes
 * on a record with Wear, and only then creates the hero from it with _fight.Hero. Time moves with
 * Advance and _fight.Until, so the waits are part of what is tested. Results come from health,
 * from the combat numbers in _fight, or through Stat from the record, which outlives its hero.
 */
using static Game.MythicAffix;
using static Game.Tests.Fight;

namespace Game.Tests;

/// <summary>Tests how affixes add up, count, end and work together.</summary>
public sealed class AffixRuleTests : IDisposable
{
    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    static Character_Data Warrior(params string[] skills) => Record(CharacterClass.Warrior, skills);

    /// <summary>
    /// Bonuses carry floating-point residue. Rounding to four decimals lets the tests compare the
    /// result exactly with values such as 1.6.
    /// </summary>
    static double Stat(Character_Data record, StatType stat) => Math.Round(record.GetStatValue(stat), 4);

    [Fact]
    public void OrdinaryAffixesAddUpOverItemsAndOfAMythicOneOnlyTheFirstCounts()
    {
        var record = Warrior();
        // The first copy of a mythic affix is the one whose slot comes first in slotsAndItems.
        // Looking the order up puts WarRhythm's 20 on that item and its 24 on the last, however
        // the list is arranged.
        int[] inSlotOrder = [.. Enumerable.Range(0, 3).OrderBy(item => SlotOf(item))];
        (int affix, float amount, int item)[] worn =
        [
            (Affix.Damage, 10, 0), (Affix.Damage, 15, 1), (WarRhythm, 20, inSlotOrder[0]), (WarRhythm, 24, inSlotOrder[2]), (KillersCalm, 12, 0),
            (FireWithin, 50, 1), (Affix.FireResistance, 60, 2), (Affix.SkillCooldown, 40, 2),
        ];
        foreach (var (affix, amount, item) in worn)
            Wear(record, affix, amount, 20, item);
        var (enemy, hero) = (_fight.Enemy(At(0, 0, 2)), _fight.Hero(record));
        record.GetStat(StatType.CriticalStrikeChance).value = -100;
        // 10 + 15 from Damage, 20 from the first WarRhythm, 12 from KillersCalm and 30 from
        // FireWithin, which turns 50 % of the 60 fire resistance into damage, make 87 % more than
        // 1,000. Counting the second WarRhythm as well would give 2110.
        Assert.Equal(1870, Hit(hero, enemy));
        // SkillCooldown's 40 and WarRhythm's second amount of 20 would together leave 4 of the 10
        // seconds. The expected 5 means that no more than half is taken off.
        Assert.Equal(5, hero.itemBonusStatController!.SetSkillCooldown(10));

        int SlotOf(int item) => record.equippedItems.slotsAndItems.FindIndex(slot =>
            slot.slotType == ((EquipmentSlotType[])[EquipmentSlotType.Weapon, EquipmentSlotType.Chest, EquipmentSlotType.Boots])[item]);
    }

    [Fact]
    public void ResistancesAboveAHalfGainMoreAndAllLoseToTheWorldTier()
    {
        var record = Warrior();
        foreach (var (affix, amount) in
            new[] { (Affix.FireResistance, 60), (Affix.ColdResistance, 50), (Affix.PoisonResistance, 200), (Weatherproof, 10) })
            Wear(record, affix, amount);
        // Weatherproof adds its 10 only above 50: fire goes from 60 to 70, while cold at exactly
        // 50 stays. Poison ends at the limit of 90.
        Assert.Equal([0, 70, 50, 0, 90], _fight.Hero(record).resistances.Select(static one => one.resistancePercentage));
        _fight.Tier = 3;
        // Tier 3 leaves four fifths: 70 becomes 56 and 50 becomes 40. The limit comes last, since
        // poison's 210 shrinks to 168 and is still cut to 90.
        Assert.Equal([0, 56, 40, 0, 90], _fight.Hero(record).resistances.Select(static one => one.resistancePercentage));
    }

    [Fact]
    public void AHeroGetsUpOnceAndASecondDeathIsFinal()
    {
        var enemy = _fight.Enemy(At(0, 0, 1.5f));
        var (hero, friend) = (_fight.Hero(Wear(Warrior(), SecondWind, 30), health: 12_345), _fight.Hero(at: At(9, 0, 0)));
        _fight.Begin(hero, enemy);
        Hit(enemy, hero, Blow(StatusEffect.Poison));
        Hurt(hero, 20_000);
        Assert.Equal((true, true, friend), (hero.isDead, hero.IsRessing, enemy.TargetFighter));
        Advance(1);
        Hurt(hero, 500);
        Assert.Equal((CombatTextType.TakeDamage, 0), (_fight.Numbers[^1].Type, _fight.Numbers[^1].Amount));
        Assert.Equal(1, _fight.Until(() => !hero.isDead), .05);
        // One per cent of 12,345 is rounded down to 123. 30 times that, plus the 10 that the table
        // of affixes expects as well, makes 3700. A revival isn't counted in HeroDeaths.
        Assert.Equal((3700, 0, false), (hero.currentHealth, _fight.HeroDeaths, hero.IsRessing));

        // The revived hero isn't poisoned any more, and his hits deal 30 % more damage.
        _fight.Until(() => _fight.Amounts(CombatTextType.Damage).Contains(1300), seconds: 5);
        Assert.Equal(3700, hero.currentHealth);
        // Two deadly blows must count as one death, and the five seconds afterwards are longer
        // than a revival takes.
        for (int i = 0; i < 2; i++)
            Hurt(hero, 20_000);
        Advance(5);
        Assert.Equal((true, 1), (hero.isDead, _fight.HeroDeaths));
    }

    [Theory]
    [InlineData(Drumbeat, new[] { 3, 6, 9, 12, 15 })]
    [InlineData(FifthHammer, new[] { 5, 10, 15 })]
    public void StrikesComeAtEverySoManyAttacks(int affix, int[] attacks)
    {
        var (enemy, hero) = (_fight.Enemy(At(0, 0, 1.5f)), _fight.Hero(Wear(Warrior(), affix, 50)));
        Assert.Equal(attacks, AttacksThatDeal(500, hero, enemy, 15));
    }

    [Fact]
    public void AShockwaveComesOnceHoweverManyItHits()
    {
        Enemy_Base[] enemies = [_fight.Enemy(At(0, 0, 1.5f)), _fight.Enemy(At(1.6f, 0, 0)), _fight.Enemy(At(-1.7f, 0, 0))];
        var hero = _fight.Hero(Wear(Warrior(), HeavyTread, 3, 10), health: 12_345);
        // A shockwave deals 10 % of the hero's health, and 10 times the rounded 123 is 1230.
        Assert.Equal([3, 6, 9], AttacksThatDeal(1230, hero, enemies[0], 9));
        // Three shockwaves hit three enemies each, but the attack numbers above must not depend on
        // how many are hit.
        Assert.Equal(9, _fight.Amounts(CombatTextType.Damage).Count(static amount => amount == 1230));
        Assert.Equal(hero.maxHealth, hero.currentHealth);
    }

    /// <summary>
    /// Lets the hero fight, and returns the numbers of those attacks in which the enemy loses exactly this amount of health at once.
    /// </summary>
    List<int> AttacksThatDeal(int amount, PlayableCharacter_Base hero, Enemy_Base enemy, int attacks)
    {
        List<int> found = [];
        double health = enemy.currentHealth;
        enemy.damageListener += () =>
        {
            // The health is brought up to date after each loss, so a strike is measured apart from
            // the swing that it comes with.
            if (health - enemy.currentHealth == amount)
                found.Add(hero.attackControler.totalAttackCount);
            health = enemy.currentHealth;
        };
        _fight.Begin(hero);
        // Waits for one attack more than wanted, so that the last wanted one has time to land its
        // extra damage.
        _fight.Until(() => hero.attackControler.totalAttackCount > attacks);
        return found;
    }

    [Fact]
    public void EverybodyButABossExplodesOnceWheneverHeCame()
    {
        var (early, boss) = (_fight.Enemy(At(10, 0, 0), 950), _fight.Enemy(At(10, 0, 2), 950, rank: EnemyType.Boss));
        var (witness, far) = (_fight.Enemy(At(11.5f, 0, 1)), _fight.Enemy(At(-20, 0, 0)));
        for (int i = 0; i < 2; i++)
            _fight.Hero(Wear(Warrior(), PowderKeg, 20), At(8, 0, i)).ForceAttackTarget(far);
        var late = _fight.Enemy(Kind(EnemyType.MiniBoss), At(13, 0, 0), beforeModel: static enemy => enemy.maxHealth = 2000);
        Advance(.1);
        // The witness stands about 1.8 metres from each of the three. One per cent of 950 is
        // rounded down to 9, so 20 % makes 180, and 2000 gives 400. There are two wearers, so a
        // double explosion would show as 360.
        foreach (var (enemy, damage) in new[] { (boss, 0), (early, 180), (late, 400) })
        {
            double before = witness.currentHealth;
            enemy.Die();
            Advance(1);
            Assert.Equal((damage, damage == 0), (before - witness.currentHealth, enemy.Transform.GetChild(0).Object.ActiveSelf));
        }
        Assert.Equal(far.maxHealth, far.currentHealth);
        Assert.Empty(_fight.Amounts(CombatTextType.TakeDamage));
    }

    [Fact]
    public void TwoWearersKeepTheirOwnTime()
    {
        var (first, second) = (_fight.Hero(Wear(Warrior(), BloodRush)), _fight.Hero(Wear(Warrior(), BloodRush), At(3, 0, 0)));
        first.KillingBlowCallback();
        Advance(3);
        second.KillingBlowCallback();
        // The first bonus lasts 3 + 2 = 5 seconds. The second began 3 seconds later and must still
        // have 3 to go.
        Assert.Equal(2, _fight.Until(() => Stat(first.characterData!, StatType.AttackSpeed) == 1), .15);
        Assert.Equal(3, _fight.Until(() => Stat(second.characterData!, StatType.AttackSpeed) == 1), .15);

        // By now, the first hero's affix has finished its cooldown, and the second hero's affix hasn't.
        Advance(.3);
        first.KillingBlowCallback();
        second.KillingBlowCallback();
        Assert.Equal((1.6, 1), (Stat(first.characterData!, StatType.AttackSpeed), Stat(second.characterData!, StatType.AttackSpeed)));
    }

    [Fact]
    public void HasteLeavesTheHerosSwingsWhenItsTimeIsOver()
    {
        var (_, hero) = (_fight.Enemy(At(0, 0, 1.5f)), _fight.Hero(Wear(Warrior(), BloodRush)));
        _fight.Begin(hero);
        hero.KillingBlowCallback();
        Advance(2);
        Assert.Equal(1.6f, hero.animatorController.GetAttackSpeed(), .001f);
        Advance(6);
        Assert.Equal(1, hero.animatorController.GetAttackSpeed(), .001f);
    }

    [Fact]
    public void AFullStackOnlyWinsTimeAndAllOfItGoesAtOnce()
    {
        var hero = _fight.Hero(Wear(Warrior(), FeedingFrenzy, 10));
        for (int kill = 0; kill < 7; kill++)
        {
            hero.KillingBlowCallback();
            Advance(5);
        }
        // Seven kills give no more than five stacks of 10 %. Each kill comes before the time of
        // the previous one is over and starts it anew.
        Assert.Equal((1.5, 1.5f), Haste());
        // This makes 8.3 seconds since the last kill. If stacks ended one by one, the speed would
        // still be above 1 here, and the next kill wouldn't start again at 1.1.
        Advance(3.3);
        Assert.Equal((1, 1), Haste());
        hero.KillingBlowCallback();
        Assert.Equal((1.1, 1.1f), Haste());
        Advance(8.3);
        Assert.Equal((1, 1), Haste());

        (double, float) Haste() => (Stat(hero.characterData!, StatType.AttackSpeed), MathF.Round(hero.attackControler.ultiFillMultiplier, 4));
    }

    [Fact]
    public void NothingThatAffixesLentOutlastsTheRun()
    {
        var enemy = _fight.Enemy(At(0, 0, 1.5f));
        var (singer, friend) = (Wear(Wear(Warrior("Cleave"), MarchingSong), Obsession), Wear(Warrior(), ClockworkMind));
        var (hero, other) = (_fight.Hero(singer), _fight.Hero(friend, At(9, 0, 0)));
        _fight.Begin(hero);
        _fight.Until(() => Stat(friend, StatType.AttackSpeed) > 1 && Stat(singer, StatType.CriticalStrikeChance) > 2);
        // Both heroes disappear while they still have bonuses: first the friend,
        // whom the song makes faster, then the singer, whose target is still alive.
        EngineObject.Destroy(other.Object);
        Advance(Frame);
        EngineObject.Destroy(hero.Object);
        Advance(Frame);
        Assert.False(enemy.isDead);
        Assert.Equal((1, 1, 2),
            (Stat(friend, StatType.AttackSpeed), Stat(singer, StatType.AttackSpeed), Stat(singer, StatType.CriticalStrikeChance)));
        _fight.Clear();
        Assert.Empty(TimerManager.Instance.timers);
        Assert.DoesNotContain(EventManager.OnDungeonCompleted!.GetInvocationList(),
            static one => one.Target is ItemBonusStatSkillCooldownReductionByTime);

        // No hero is there to take a bonus for this record. It mustn't be kept for the hero who is
        // created next.
        EventManager.AddTimedItemBonusStatToStat(StatType.AttackSpeed, friend, 50, true);
        _fight.Hero(friend);
        Assert.Equal(1, Stat(friend, StatType.AttackSpeed));
    }

    [Fact]
    public void TheRepeatOfEveryUltimateWaitsForItsEnd()
    {
        foreach (var tree in Assets.All<SkillDatas_SO>())
        {
            foreach (var ultimate in tree.attacks.Where(static skill => skill.isUltimate))
            {
                // Without a status effect, only the ultimate's own damage counts, so the repeat
                // can be compared exactly as 2 * once.
                ultimate.skill_SO.statusEffect = StatusEffect.None;
                double once = Dealt(Record(tree.characterClass, ultimate.skillName));
                double twice = Dealt(Wear(Record(tree.characterClass, ultimate.skillName), Encore, 100));
                Assert.True(once > 0 && twice == 2 * once, $"{ultimate.Name}: {once} once, {twice} twice");
            }
        }

        double Dealt(Character_Data record)
        {
            _fight.Clear();
            var (enemy, hero) = (_fight.Enemy(At(0, 0, 1.5f)), _fight.Hero(record));
            hero.ForceAttackTarget(enemy);
            // Encore at 100 % always repeats. It has to decide during this call, because the affix
            // is gone right after it.
            EventManager.UseUltimate(record, hero.skills[0]);
            // Removes the affix. Otherwise, the repeated ultimate would be repeated, too.
            record.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Set("ItemBonusStats", "");
            Advance(15);
            return enemy.maxHealth - enemy.currentHealth;
        }
    }

    [Fact]
    public void AStunHasNoHoldOnStoneSkin()
    {
        var (enemy, hero) = (_fight.Enemy(At(0, 0, 1.5f)), _fight.Hero(Wear(Warrior(), StoneSkin, 150)));
        _fight.Begin(hero);
        hero.currentHealth = 4001;
        Advance(1);
        // At 4001 health the affix is still off, so 1 damage costs 1. That brings him to 4000, and
        // .32 seconds later the affix is on.
        Assert.Equal(1, Hurt(hero, 1));
        Advance(.32);
        // A reduction of 150 % leaves 0 damage instead of healing him.
        Assert.Equal(0, Hit(enemy, hero, Blow(StatusEffect.Stun)));
        int attacks = hero.attackControler.totalAttackCount;
        Advance(1.5);
        Assert.True(hero.DoesStatusEffectExists(StatusEffect.Stun) && hero.attackControler.totalAttackCount > attacks);
    }
}
