/*
 * Checks how skills improve with their level, which ones a hero may learn, and what learning or
 * resetting does to slots, points and party bonuses. The first half builds Skill_Data_SO objects
 * by hand and asks them for values; status effects take their numbers from the tables that the
 * constructor fills. The second half goes through EventManager: skills are registered with Teach
 * before a hero is made, Learn raises them by their place in skillDatas, and Selected or Blocks
 * reads the outcome. xUnit creates the class anew for each test, so each test has its own guild.
 */
namespace Game.Tests;

public sealed class SkillTests : IDisposable
{
    readonly Guild _guild = new();

    /// <summary>
    /// Both effects have a start value and a growth, from which the expected numbers follow: after
    /// two improvements, stun lasts 2 + 2 × 0.5 = 3 and poison 4 + 2 × 1 = 6, with a strength of 10
    /// + 2 × 3 = 16.
    /// </summary>
    public SkillTests() => _guild.Tables.statusEffectSOs =
    [
        new StatusEffect_Timed_SO { statusEffect = StatusEffect.Stun, duration = 2, durationIncrease = .5f },
        new StatusEffect_Timed_Damage_SO
        {
            statusEffect = StatusEffect.Poison,
            duration = 4,
            durationIncrease = 1,
            percentage = 10,
            percentageIncreaseOnLevelUp = 3,
        },
    ];

    public void Dispose() => _guild.Dispose();

    /// <summary>
    /// Gives a new object at each access. The bonus is 10 + 5 × level, so 20 at level 2 and 25 at
    /// level 3. The heroes here have a block chance of 2 without it, which makes 22 and 27.
    /// </summary>
    static Attack_Passive_SO Blessing => new()
    {
        statType = StatType.BlockChance,
        passiveBuffPercentage = 10,
        percentageIncreaseOnLevelUp = 5,
        applyToAllParty = true,
    };

    /// <summary>
    /// Places are zero-based indexes into skillDatas, so the skill taught with id 1 is at place 0.
    /// Their order decides who gets a slot first, and naming a place twice raises that skill by two
    /// levels.
    /// </summary>
    static void Learn(Character_Data hero, params int[] places)
    {
        foreach (int place in places)
            EventManager.UpgradeSkill(hero, hero.skillDatas[place]);
    }

    /// <summary>
    /// An empty slot stays in the result as null, so that the position of an id is compared too.
    /// </summary>
    static int?[] Selected(Character_Data hero) => [.. hero.selectedSkills.Select(skill => skill?.skillId)];

    // ------------------------------------------------------------ improvements by level

    public static TheoryData<Attack_Base_SO, SkillUpgradeType[]> Attacks => new()
    {
        { Growing(new() { upgradeCooldown = true }), [SkillUpgradeType.Cooldown, SkillUpgradeType.Main] },
        { new() { upgradeDuration = true, upgradeRange = true, dealDamage = true }, [SkillUpgradeType.Duration, SkillUpgradeType.Range] },
        { new() { statusEffect = StatusEffect.Stun, useStatusEffectTimer = true }, [SkillUpgradeType.DurationStatusEffect] },
        { new() { statusEffect = StatusEffect.Stun }, [] },
        {
            new() { statusEffect = StatusEffect.Poison, useStatusEffectTimer = true },
            [SkillUpgradeType.DurationStatusEffect, SkillUpgradeType.MainStatusEffect]
        },
        { new Attack_Heal_SO { statusEffect = StatusEffect.Poison }, [SkillUpgradeType.MainStatusEffect, SkillUpgradeType.Main] },
        { new Attack_Active_Buff_Self_SO { upgradeDuration = true }, [SkillUpgradeType.Duration, SkillUpgradeType.Main] },
        { Growing(new Attack_Active_Buff_Self_SO { upgradeRange = true }), [SkillUpgradeType.Range, SkillUpgradeType.Main, SkillUpgradeType.Main] },
        { new Attack_Passive_SO(), [SkillUpgradeType.Main] },
    };

    /// <summary>
    /// Meets both conditions under which damage adds Main; the row with dealDamage but without an
    /// increase per level gets none. A self buff already brings a Main of its own, so there Main is
    /// listed twice.
    /// </summary>
    static Attack_Base_SO Growing(Attack_Base_SO attack)
    {
        attack.dealDamage = true;
        attack.damagePercentageIncreaseWithSkillLevelUp = 1;
        return attack;
    }

    /// <summary>
    /// The rows hold live objects, so they are made when the test runs and not listed one by one at
    /// discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Attacks), DisableDiscoveryEnumeration = true)]
    public void TheAttackDecidesWhatLevelsImprove(Attack_Base_SO attack, SkillUpgradeType[] types)
    {
        var skill = new Skill_Data_SO { skill_SO = attack };
        skill.SetUpgradeTypeLevels();
        Assert.Equal(types, skill.upgradeTypes);

        // GetUpgradeLevel must return how often GetSkillUpgradeTypeToUpgrade has chosen a type on the way to that level.
        var times = new Dictionary<SkillUpgradeType, int>();
        for (int level = 1; level < 12; level++)
        {
            // Here, times covers the steps from level 1 to level - 1, so at level 1 the count is 0
            // for all types. Types that the attack does not improve are checked as well and must
            // stay at 0.
            Assert.All(Enum.GetValues<SkillUpgradeType>(), type => Assert.Equal(times.GetValueOrDefault(type), skill.GetUpgradeLevel(type, level)));
            // An attack that improves nothing has no type to choose from, so the question is not
            // asked.
            if (types.Length > 0)
                times[skill.GetSkillUpgradeTypeToUpgrade(level)] = times.GetValueOrDefault(skill.GetSkillUpgradeTypeToUpgrade(level)) + 1;
        }
    }

    [Fact]
    public void LevelsImproveOneThingAfterTheOther()
    {
        // SetUpgradeTypeLevels is not called here, so the getters have to manage without that
        // call.
        var skill = new Skill_Data_SO
        {
            skill_SO = new()
            {
                dealDamage = true,
                damagePercentage = 100,
                damagePercentageIncreaseWithSkillLevelUp = 20,
                upgradeCooldown = true,
                cooldown = 10,
                cooldoownReductionPerLevel = .5f,
            },
        };
        // Level 1 still has the start values. Level 2 brings the first step, a shorter cooldown
        // (10 - 0.5), level 3 the damage (100 + 20) and level 4 the cooldown again, hence 9 and
        // 120.
        Assert.Equal((10, 100), ValuesAt(0));
        Assert.Equal((10, 100), ValuesAt(1));
        Assert.Equal((9.5f, 100), ValuesAt(2));
        Assert.Equal((9, 120), ValuesAt(4));
        Assert.Equal(9.5f, skill.GetUpgradedValueNextLevel(SkillUpgradeType.Cooldown, 1));
        // A huge level from a damaged save must not take long to calculate.
        Assert.Equal(int.MaxValue / 2, skill.GetUpgradeLevel(SkillUpgradeType.Main, int.MaxValue), 1.0);

        (float, float) ValuesAt(int level) =>
            (skill.GetUpgradedValueTotal(SkillUpgradeType.Cooldown, level), skill.GetUpgradedValueTotal(SkillUpgradeType.Main, level));
    }

    [Fact]
    public void EachKindOfSkillHasItsOwnValues()
    {
        // ReturnUpgradeValue counts improvements, so 2 means the start value plus twice the
        // increase: 10 + 2 × 5 here and 10 + 2 × 3 for healing. GetUpgradedValueTotal differs in
        // that its level 1 improves nothing.
        Assert.Equal(20, Value(Blessing, SkillUpgradeType.Main, SkillType.Passive));
        Assert.Equal(16, Value(new Attack_Heal_SO { healPercentage = 10, healPercentageIncrease = 3 }, SkillUpgradeType.Main));
        var buff = new Attack_Active_Buff_Self_SO { buffPercentage = 30, buffIncreaseWithLevelPercentage = 1, statusEffect = StatusEffect.Stun };
        Assert.Equal((32, 3), (Value(buff, SkillUpgradeType.Main), Value(buff, SkillUpgradeType.DurationStatusEffect)));
        // This effect takes precedence over the stun set above, so the duration changes from 3 to
        // 6.
        buff.statusEffectOnHitOrGetHit = StatusEffect.Poison;
        Assert.Equal((16, 6), (Value(buff, SkillUpgradeType.MainStatusEffect), Value(buff, SkillUpgradeType.DurationStatusEffect)));
        // A missing status effect and an unknown aspect both give 0 instead of an exception. The
        // whole test may log just one error.
        Assert.Equal(0, Value(new(), SkillUpgradeType.DurationStatusEffect));
        Assert.Equal(0, Value(new(), (SkillUpgradeType)9));
        Assert.Equal(["Buraya Girmemeli"], _guild.Smithy.Errors);

        static float Value(Attack_Base_SO attack, SkillUpgradeType aspect, SkillType type = SkillType.Buff) =>
            new Skill_Data_SO { skill_SO = attack, skillType = type }.ReturnUpgradeValue(aspect, 2);
    }

    // ------------------------------------------------------------ learning and resetting

    [Fact]
    public void OneLearnedSkillOpensThoseBehindIt()
    {
        Skill_Data_SO first = _guild.Teach(1, new()), second = _guild.Teach(2, new());
        // Either prerequisite is enough: the third skill opens while the first is still at level
        // 0.
        _guild.Teach(3, new()).prequisites = [first, second];
        var hero = _guild.Hero();
        Assert.Equal([true, true, false], Unlockable());
        Learn(hero, 1);
        // The learned skill is no longer unlockable. The other two are, although no point is left,
        // so the answer does not depend on the points.
        Assert.Equal([true, false, true], Unlockable());
        Assert.Equal(0, hero.skillPoints);

        IEnumerable<bool> Unlockable() => hero.skillDatas.Select(skill => EventManager.IsSkillUnlockable(hero, skill));
    }

    [Fact]
    public void NewSkillsTakeTheFirstSlotThatFits()
    {
        for (int id = 1; id <= 4; id++)
            _guild.Teach(id, new());
        _guild.Teach(5, new(), SkillType.Ultimate);
        _guild.Teach(6, new(), SkillType.Ultimate);
        var hero = _guild.Hero();
        // The ultimate with id 5 goes to the last slot and id 2 to the first. The second level of
        // id 2 must not take another slot.
        Learn(hero, 4, 1, 1);
        Assert.Equal([2, null, null, 5], Selected(hero));
        // Id 6 finds the slot for ultimates taken and stays out, ids 1 and 3 fill the gaps, and id
        // 4 comes too late for a normal slot.
        Learn(hero, 5, 0, 2, 3);
        Assert.Equal([2, 1, 3, 5], Selected(hero));

        var pupil = _guild.Hero();
        // During this tutorial step, learning must leave the slots empty.
        _guild.TutorialStep = new() { tutorialId = Lesson.Unlock };
        Learn(pupil, 0);
        Assert.Equal([null, null, null, null], Selected(pupil));
    }

    [Fact]
    public void PassivesOfThePartyReachItsMembersOnly()
    {
        _guild.Teach(1, Blessing, SkillType.Passive);
        Character_Data giver = _guild.Hero(), friend = _guild.Hero(CharacterClass.Mage), loner = _guild.Hero();
        // The null is an empty place in the party and has to be skipped. The loner learns the same
        // skill but is not in the group.
        _guild.State.selectedCharacterGroup = [giver, null, friend];
        Learn(giver, 0, 0);
        Learn(loner, 0);
        // Giver and friend have 2 + 20. The loner's level 1 would be worth 15 but does not count
        // outside the group, although the skill is listed among his active ones.
        Assert.Equal([22, 22, 2], Blocks(giver, friend, loner));
        Assert.Single(loner.activePassiveSkills);
        // The second level must update the entry that the first one made, not add another.
        Assert.Single(friend.passiveSkillsFromOtherPartyMembers);
        Assert.Equal([null, null, null, null], Selected(giver));
    }

    [Fact]
    public void ForgettingGivesBackThePointsAndTakesBackTheBonuses()
    {
        _guild.Teach(1, Blessing, SkillType.Passive);
        _guild.Teach(2, new());
        Character_Data giver = _guild.Hero(), friend = _guild.Hero(CharacterClass.Mage), former = _guild.Hero(CharacterClass.Rogue);
        _guild.State.selectedCharacterGroup = [giver, friend, former];
        // Three steps go into the blessing and one into the second skill, so the reset has four
        // points to give back.
        giver.skillPoints = 4;
        Learn(giver, 0, 0, 0, 1);
        // Writing to the group directly leaves the bonus in place, as the third 27 shows. The
        // reset must therefore also reach heroes who have left the party since.
        _guild.State.selectedCharacterGroup[2] = null;
        Assert.Equal([27, 27, 27], Blocks(giver, friend, former));

        EventManager.ResetSkillTree(giver);
        Assert.Equal(4, giver.skillPoints);
        Assert.All(giver.skillDatas, skill => Assert.Equal(0, skill.skillLevel));
        Assert.Equal([null, null, null, null], Selected(giver));
        Assert.Equal([2, 2, 2], Blocks(giver, friend, former));
    }

    static IEnumerable<double> Blocks(params Character_Data[] heroes) => heroes.Select(hero => hero.GetStatValue(StatType.BlockChance));
}
