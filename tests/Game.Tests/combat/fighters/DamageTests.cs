/*
 * Checks how the damage of a blow is worked out and what a hit, a heal or a death sets off. Every
 * test starts with one enemy and one hero, whose plain blow deals 1000 and who has 10,000 health.
 * Hit sends an attack through its dealer, while Hurt deals a given amount to the victim directly;
 * both return what was dealt. The fight also records the numbers shown and the drops, and its tier
 * and retire bonuses can be set by a test.
 */
using static Game.Tests.Fight;

namespace Game.Tests;

/// <summary>
/// The expected values are whole numbers, because damage is cut down and not rounded, with 1 as the
/// least that a damaging blow deals.
/// </summary>
public sealed class DamageTests : IDisposable
{
    readonly Fight _fight = new();
    readonly PlayableCharacter_Base _hero;
    readonly Enemy_Base _enemy;

    public DamageTests() => (_enemy, _hero) = (_fight.Enemy(At(0, 0, 2)), _fight.Hero());

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void ArmourTakesMoreOffSmallHitsAndNeverAllOfThem()
    {
        (int hit, int defence, double taken)[] curve =
            [(100, 0, 100), (100, 100, 83), (100, 1000, 33), (100, 5000, 19), (1000, 500, 884), (1000, 2000, 690),
                (1000, 20000, 199), (10, 100, 3), (1, 100000, 1)];
        // What counts is the defence in relation to the hit: 1000 against 100 and 100 against 10
        // both leave a third. About a fifth gets through even the heaviest armour, as 19 of 100
        // and 199 of 1000 show, and a hit of 1 stays 1.
        Assert.Equal(curve.Select(static row => row.taken), curve.Select(row => Take(row.hit, row.defence)));

        _fight.Tier = 3;
        // Defence is worth less in a higher tier. Here it takes 1250 to reach the 33 that 1000
        // gave above.
        Assert.Equal(33, Take(100, 1250));
        _fight.Tier = 1;
        _hero.GetBuffed(StatType.Defence, 20, ElementType.NA, "First");
        _hero.GetBuffed(StatType.Defence, 10, ElementType.NA, "Second");
        _hero.GetBuffed(StatType.Defence, 90, ElementType.NA, "Second");
        // The buffs multiply: 100 × .8 × .9 = 72, so the 90 that came later under the name
        // "Second" has not replaced the 10. They also count before armour, which then meets a hit
        // of 72 and leaves 56; the other order would give 60.
        Assert.Equal([72, 56, 1], [Take(100, 0), Take(100, 100), Take(1, 0)]);
        _hero.EndBuff("First");
        Assert.Equal(90, Take(100, 0));

        double Take(int hit, int defence)
        {
            _hero.characterData!.GetStat(StatType.Defence).value = defence;
            return Hurt(_hero, hit);
        }
    }

    [Fact]
    public void AnAttackSaysHowMuchOfThePlainDamageItDeals()
    {
        Assert.Equal(1000, Hit(_hero, _enemy));
        Assert.Equal(2500, Hit(_hero, _enemy, new() { dealDamage = true, damagePercentage = 250 }));
        Assert.Equal(1250, Hit(_hero, _enemy, new() { dealDamage = true, damagePercentage = 250 }, static use => use.effectiveness = 50));
        // A hundredth of a per cent at an effectiveness of 1 is far below one point, yet the blow
        // still deals 1.
        Assert.Equal(1, Hit(_hero, _enemy, new() { dealDamage = true, damagePercentage = .01f }, static use => use.effectiveness = 1));
        Assert.Equal(250, Hit(_hero, _enemy, with: static use => use.overrideDamage = 250.9));
        // Neither this blow nor the next one takes any health, but their status effects must land
        // all the same.
        Assert.Equal(0, Hit(_hero, _enemy, new() { dealDamage = true, damagePercentage = -10, statusEffect = StatusEffect.Slow }));
        Assert.Equal(0, Hit(_hero, _enemy, Blow(hurts: false), static use => use.forceStun = true));
        Assert.Equal([StatusEffect.Slow, StatusEffect.Stun], _enemy.statusEffects.Select(static effect => effect.statusEffect));

        _hero.GetBuffed(StatType.Damage, 10, ElementType.NA, "First");
        _hero.GetBuffed(StatType.Damage, 10, ElementType.NA, "Second");
        // Buffs with different names multiply: 1000 × 1.1 × 1.1 = 1210, not 1200.
        Assert.Equal(1210, Hit(_hero, _enemy));
    }

    [Fact]
    public void ASkillGrowsWithItsLevelRetiringAndThePassivesOfItsElement()
    {
        var mage = _fight.Hero(CharacterClass.Mage, At(3, 0, 0), "Fire Bolt");
        var bolt = mage.skills[0];
        (bolt.skill_SO.statusEffect, bolt.skill_SO.damagePercentage, bolt.skill_SO.damagePercentageIncreaseWithSkillLevelUp) =
            (StatusEffect.None, 200, 25);
        bolt.skillLevel = 3;
        _fight.Retired[RetireBonus.SkillDamage] = 50;
        // The percentages are added up: 200, two level-ups of 25 and 50 for retiring make 300 per
        // cent of 1000.
        Assert.Equal(3000, Hit(mage, _enemy, bolt.skill_SO));

        var kindling = mage.characterData!.skillDatas.Single(static skill => skill.skillName == "Kindling");
        (kindling.skillLevel, ((Attack_Passive_SO)kindling.skill_SO).passiveBuffPercentage) = (1, 10);
        mage.characterData.activePassiveSkills.Add(kindling);
        // The passive multiplies the skill's 3000 by 1.1. The plain blow doesn't have its element
        // and stays at 1000.
        Assert.Equal((3300, 1000), (Hit(mage, _enemy, bolt.skill_SO), Hit(mage, _enemy)));
    }

    [Fact]
    public void OnlyHeroesAreCritical()
    {
        var sure = new Attack_Base_SO { dealDamage = true, isGuaranteedCrit = true };
        // The same attack is used by both. The hero's deals 1.5 times his 1000, the enemy's only
        // its plain 100.
        Assert.Equal((1500, 100), (Hit(_hero, _enemy, sure), Hit(_enemy, _hero, sure)));
        Assert.Equal([CombatTextType.Crit, CombatTextType.TakeDamage], _fight.Numbers.Select(static number => number.Type));
    }

    /// <summary>
    /// Before a blow with a status effect lands, the damage of the effect
    /// is calculated. This must not use up any bonuses or count as a blow.
    /// </summary>
    [Fact]
    public void MeasuringAStatusEffectUsesNothingUpAndNobodyHearsOfIt()
    {
        var record = Wear(Wear(Record(CharacterClass.Warrior), MythicAffix.RedHarvest, amount: 0, second: 10), MythicAffix.FesteringWounds, item: 1);
        var hero = _fight.Hero(record, At(3, 0, 0));
        var (slow, burn) = (Blow(StatusEffect.Slow), Blow(StatusEffect.Fire));
        hero.itemBonusStatController!.nextDamageMultiplier = 3;
        // The taunt deals nothing, so the multiplier must still be there for the next blow, which
        // takes 3000 and uses it up.
        Assert.Equal(0, Hit(hero, _enemy, Blow(StatusEffect.Taunt, hurts: false)));
        Assert.Equal((3000, 1000), (Hit(hero, _enemy, slow), Hit(hero, _enemy, slow)));

        // Effects of affixes have a fixed damage. They don't use up the multiplier for the next blow, either.
        hero.itemBonusStatController.nextDamageMultiplier = 3;
        Assert.Equal((250, 3000), (Hit(hero, _enemy, with: static use => use.overrideDamage = 250), Hit(hero, _enemy)));

        // About half of the blows are critical. Each of them heals the hero once, and no other blow is shown as critical.
        record.GetStat(StatType.CriticalStrikeChance).value = 50;
        _fight.Numbers.Clear();
        // With health at 1 and a very high maximum, there is room for every heal in the loop.
        hero.currentHealth = 1;
        (hero.maxHealth, int critical) = (1_000_000, 0);
        for (int i = 0; i < 100; i++)
            critical += Hit(hero, _enemy, slow) > 1400 ? 1 : 0;
        // Among 100 blows at 50 per cent the standard deviation is 5, so these limits lie four
        // deviations from the mean and chance will hardly ever cross them.
        Assert.InRange(critical, 30, 70);
        Assert.Equal(critical, _fight.Amounts(CombatTextType.Heal).Length);
        Assert.All(_fight.Numbers.Where(static number => number.Type == CombatTextType.Crit && number.Amount > 900),
            static number => Assert.Equal(1500, number.Amount));
        Assert.All(_fight.Amounts(CombatTextType.Damage), static amount => Assert.True(amount <= 1000));

        // An affix makes the poison of critical hits stronger. That must not change other effects, such as this fire.
        record.GetStat(StatType.CriticalStrikeChance).value = 100;
        Hit(hero, _enemy, burn);
        var fire = (StatusEffect_Timed_Damage)_enemy.GetStatusEffect(StatusEffect.Fire)!;
        // The blow is critical and deals 1500. The effect takes its percentage of that, and a
        // hundredth of 1500 is the 15 here.
        Assert.Equal((int)(15 * GameConstants.Instance.GetStatusEffectSO(StatusEffect.Fire)!.percentage), fire._Damage);
    }

    [Fact]
    public void AResistanceCountsForItsShareOfTheElementsAndNinetyPerCentAtMost()
    {
        _enemy.resistances.Add(new() { resistanceType = ElementType.Fire, resistancePercentage = 120 });
        Assert.Equal(100, Hurt(_enemy, 1000, _hero, ElementType.Fire));
        // The resistance of 120 counts as 90, and with two elements only for half of the hit: 500
        // × .1 + 500 = 550.
        Assert.Equal(550, Hurt(_enemy, 1000, _hero, ElementType.Fire, ElementType.Cold));
        Assert.Equal(1000, Hurt(_enemy, 1000, _hero, ElementType.Cold));
        Assert.Equal(100, Hit(_hero, _enemy, new() { dealDamage = true, elementType = ElementType.Fire }));
    }

    [Fact]
    public void ABlockHalvesAndADodgeStillFeedsLifeSteal()
    {
        _enemy.blockChance = 100;
        // Half of 59 is 29.5, which is cut down to 29.
        Assert.Equal(29, Hurt(_enemy, 59));
        _enemy.dodgeChance = 100;
        _hero.currentHealth = 5000;
        Assert.Equal(0, Hit(_hero, _enemy, new() { dealDamage = true, isLifeSteal = true, lifeStealPercentage = 5 }));
        // The dodged blow dealt nothing, so the 500 can't be a share of it. It is 5 per cent of
        // the hero's full health of 10,000.
        Assert.Equal(5500, _hero.currentHealth);
        Assert.Equal([(CombatTextType.Heal, 500), (CombatTextType.Dodge, 0)], _fight.Numbers.Skip(1)
            .Select(static number => (number.Type, number.Amount)));
    }

    [Fact]
    public void AFighterDiesOnceAndTheKillIsToldAfterwards()
    {
        List<string> told = [];
        _enemy.currentHealth = 5;
        _enemy.deathListeners += () => told.Add("death");
        // The second blow hits an enemy who is already dead. It must not call any of the callbacks
        // or create another drop.
        for (int i = 0; i < 2; i++)
            _enemy.TakeDamage(new() { damage = 25, killingBlowCallback = () => told.Add("kill"), damageDealtCallback = _ => told.Add("dealt") });
        Assert.Equal(["death", "kill", "dealt"], told);
        Assert.Equal((0, true, false, false), (_enemy.currentHealth, _enemy.isDead, _enemy.agent.IsEnabled, _enemy.Get<Collider>()!.IsEnabled));
        Assert.Single(_fight.Drops);
    }

    [Fact]
    public void TheRunCountsWhatHeroesDealAndTakeAndAFallAsATap()
    {
        var stats = InGameStats.Instance!;
        stats.damageDealtDict[_hero.characterData!] = stats.damageTakenDict[_hero.characterData!] = 0;
        (DebugOptions.Current.HeroDamageMultiplierEnabled, DebugOptions.Current.HeroDamageMultiplier) = (true, 3);
        Hit(_hero, _enemy);
        Hit(_enemy, _hero);
        // An enemy who has fallen this far dies without a dealer. The 1,000,000 is booked as tap
        // damage, so the hero's total stays at 3000.
        _enemy.Transform.Position = At(0, -21, 2);
        Advance(.1);
        Assert.True(_enemy.isDead);
        Assert.Equal((3000, 100, 1_000_000),
            (stats.damageDealtDict[_hero.characterData!], stats.damageTakenDict[_hero.characterData!], stats.tapDamage));

        _hero.SetTestMode(invulnerable: true);
        Hurt(_hero, 1_000_000);
        // The hero had lost 100 to the enemy's blow before. He must be back at full health here,
        // not merely unhurt by the last hit.
        Assert.Equal(10_000, _hero.currentHealth);
    }

    [Fact]
    public void HealingStopsAtFullHealthAndDrawsThreatByWhatItRestored()
    {
        var healer = _fight.Hero(CharacterClass.Mage, At(3, 0, 0));
        _hero.ForceAttackTarget(_enemy);
        _enemy.AggroOn(_hero);
        _fight.Retired[RetireBonus.Healing] = 50;
        _hero.currentHealth = 9000;
        healer.HealWithSkill(_hero, 10, new() { threatMultiplier = .5f, threatFlat = 7 });
        // The heal is worth 10 per cent of 10,000 and half as much again, 1500, but only 1000 are
        // missing. The statistics count all 1500, the threat only what was restored: 1000 × .5 + 7
        // = 507.
        Assert.Equal((10_000, 507, 1500), (_hero.currentHealth, _enemy.GetThreat(healer), InGameStats.Instance!.healingDone));

        // This tiny percentage is worth less than one point but still heals 1. The heal after the
        // hero's death must show no number.
        _hero.GetHealed(.001f, _hero, true);
        _hero.Die();
        _hero.GetHealed(50f, healer, true);
        Assert.Equal([1500, 1], _fight.Amounts(CombatTextType.Heal));
    }

    [Fact]
    public void AHitLightsUpItsVictimAndStopsAnEnemyForATenthOfASecond()
    {
        Hurt(_hero, 1);
        Hurt(_enemy, 1);
        Advance(.06);
        // The second hit comes while the enemy is still stopped. It must not prolong the stop: at
        // .12 seconds the animator runs again, though this hit is only .06 old.
        Hurt(_enemy, 1);
        Assert.Equal((1, 1, 1, 0), Seen());
        Advance(.06);
        Assert.Equal((0, 0, 1, 1), Seen());

        (float, float, float, float) Seen() => (Flash(_hero), Flash(_enemy), _hero.animator!.Speed, _enemy.animator!.Speed);

        static float Flash(Character_InGame fighter) => fighter.character_object_references.shader.Single().Material.GetFloat("_FresnelPower");
    }

    [Fact]
    public void ABorrowedHitKeepsNothingOfTheLastOne()
    {
        static object?[] Fields(DamageData hit) => [.. typeof(DamageData).GetFields().Select(field => field.GetValue(hit))];
        DamageData used;
        using (DamageData.Borrow(out used))
        {
            // This fills all fields of value types, including any added later. Fields of reference
            // types need a line of their own below, or the test won't notice when one of them is
            // kept.
            foreach (var field in typeof(DamageData).GetFields().Where(static field => field.FieldType.IsValueType))
                field.SetValue(used, field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, 2) : Convert.ChangeType(2, field.FieldType));
            (used.damageDealer, used.attack_SO) = (_hero, new Attack_Melee_Basic_SO());
            (used.elementalTypes, used.killingBlowCallback, used.damageDealtCallback) = ([ElementType.Fire], () => { }, _ => { });
        }
        using var loan = DamageData.Borrow(out var next);
        // The loan must give back the very same object, since a new one would be empty anyway and
        // prove nothing.
        Assert.Same(used, next);
        Assert.Equal(Fields(new()), Fields(next));
    }
}
