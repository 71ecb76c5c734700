/*
 * Checks enemies from their making to their death: strength and resistances, drops, the choice of
 * a target, fleeing and the rage of bosses. The settings of the fight's dungeon and tier are read
 * when an enemy is made, so a test changes them first and then spawns. Fighters act once Begin has
 * been called, and threat is weighed as frames pass, so most tests advance the clock before they
 * look at a target.
 */
using static Game.Tests.Fight;

namespace Game.Tests;

public sealed class EnemyTests : IDisposable
{
    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    (int health, int damage) Strength(EnemyType rank, int health = 300, int damage = 40)
    {
        // A new enemy is made for every call, since the strength is fixed at that moment. The
        // position doesn't matter because nobody fights.
        var enemy = _fight.Enemy(Kind(rank, health, damage), default);
        Assert.Equal(enemy.maxHealth, enemy.currentHealth);
        return (enemy.maxHealth, enemy.damage);
    }

    // ------------------------------------------------------------ strength

    [Fact]
    public void StrengthGrowsWithDifficultyAndForSomeRanksWithTheWorldTier()
    {
        // Each row lists the ranks in the order of the enum, without its first value. Only the
        // first and the third rank grow with the tier, and the last one, the boss, hits a fifth
        // harder than the others: 61 × 1.2 = 73.
        _fight.Dungeon.dungeonDifficulty = 2.5f;
        (int tier, (int, int)[] ranks)[] table =
        [
            (1, [(1350, 61), (1350, 61), (1350, 61), (1350, 73)]),
            (2, [(1444, 65), (1350, 61), (1552, 65), (1350, 73)]),
            (3, [(1552, 70), (1350, 61), (1754, 70), (1350, 73)]),
        ];
        foreach (var (tier, ranks) in table)
        {
            _fight.Tier = tier;
            Assert.Equal(ranks, Enum.GetValues<EnemyType>().Skip(1).Select(rank => Strength(rank)));
        }

        (_fight.Dungeon.customDungeon, _fight.Dungeon.customizeDifficulty, _fight.Dungeon.normalMonsterDifficulty) = (true, true, 2);
        // The tier is still 3, and the minion keeps the values of that row. The custom
        // difficulties have no effect until the one for bosses is set as well.
        Assert.Equal((1552, 70), Strength(EnemyType.Minion));
        _fight.Dungeon.bossDifficulty = 3;
        // Now the custom difficulty multiplies the base value directly, and the tier still counts:
        // 500 × 2 × 1.15 gives 1149 for the minion and 500 × 2 × 1.3 gives 1299 for the miniboss.
        // The boss gets 300 × 3 = 900 whatever the tier, and damage never falls below 1.
        Assert.Equal((1149, 1299), (Strength(EnemyType.Minion, 500).health, Strength(EnemyType.MiniBoss, 500).health));
        Assert.Equal(((900, 120), (900, 1)), (Strength(EnemyType.Boss), Strength(EnemyType.Boss, damage: 0)));
        _fight.Dungeon.bossFury = 2;
        // The fury doubles only the boss's damage, from 120 to 240. The minion stays at 40 × 2 ×
        // 1.15 = 92.
        Assert.Equal(((900, 240), 92), (Strength(EnemyType.Boss), Strength(EnemyType.Minion).damage));
        // The fury is taken back first, so that the 80 can be compared with the 120 above. In a
        // dungeon with the id -1 the boss hits less hard but keeps his health.
        _fight.Dungeon.bossFury = 1;
        _fight.Dungeon.id = -1;
        Assert.Equal((900, 80), Strength(EnemyType.Boss));
    }

    [Fact]
    public void RemoteMultipliersAreWholeButForTheBossesAttackAndNeverBreakAnEnemy()
    {
        (string value, (int, int) minion, (int, int) boss)[] table =
        [
            ("1", (540, 113), (540, 135)), ("1.9", (540, 113), (540, 257)), ("2", (1080, 226), (1080, 271)), ("0.5", (1, 1), (1, 67)),
            ("1e12", (int.MaxValue, int.MaxValue), (int.MaxValue, int.MaxValue)),
            ("-3", (540, 113), (540, 135)), ("NaN", (540, 113), (540, 135)), ("Infinity", (540, 113), (540, 135)),
        ];
        // Multipliers are cut to whole numbers, so 1.9 counts as 1 and 0.5 as 0, which leaves the
        // least value of 1. The boss's attack alone keeps its fraction: 135 becomes 257 and 67.
        // Huge products stop at int.MaxValue, and negative or non-finite values count as 1.
        foreach (var (value, minion, boss) in table)
        {
            foreach (string name in (string[])["MobHealth", "MobAttack", "BossHealth", "BossAttack"])
                CoreGame.Serve(name + "Multiplier", value);
            // The value is part of both tuples only so that a failure tells which row it was.
            Assert.Equal((value, minion, boss), (value, Strength(EnemyType.Minion, damage: 100), Strength(EnemyType.Boss, damage: 100)));
        }
    }

    [Fact]
    public void TheDungeonSaysWhoWithstandsWhatAndAMinibossFightsWithIt()
    {
        var rule = _fight.Dungeon.dungeonResistanceData;
        (rule.bossHasResistance, rule.bossResistanceElementType) = (true, ElementType.Cold);
        (rule.setCustomResistanceAmountForBoss, rule.customResistanceAmountForBoss) = (true, 35);
        Assert.Equal((35, 0), (Spawn(EnemyType.Boss).GetResistance(ElementType.Cold), Spawn(EnemyType.Minion).resistances.Count));

        rule.SetResistance(ElementType.Fire, 40);
        var miniboss = Spawn(EnemyType.MiniBoss);
        // The miniboss gets a skill of the dungeon's element, which is added as the last of its
        // skills.
        Assert.Equal((40, ElementType.Fire), (miniboss.GetResistance(ElementType.Fire), miniboss.skills[^1].skill_SO.elementType));

        // At 0 per cent no minion withstands the element, but its blows still carry it. The boss's
        // resistance doesn't depend on the percentage.
        rule.percentageOfMobsThatWillHaveResistance = 0;
        var minion = Spawn(EnemyType.Minion);
        Assert.Equal((0, 40), (minion.resistances.Count, Spawn(EnemyType.Boss).GetResistance(ElementType.Fire)));
        Assert.Equal([ElementType.Fire], minion.GetDamageElementalType(Blow()));

        Enemy_Base Spawn(EnemyType rank) => _fight.Enemy(Kind(rank), default);
    }

    [Fact]
    public void TheRankDecidesTheDrop()
    {
        foreach (var rank in Enum.GetValues<EnemyType>().Skip(1))
            _fight.Enemy(default, rank: rank).Die();
        var mimic = _fight.Enemy(default);
        // Neither the mimic nor the boss in the biome of offline earnings leaves an entry, so nine
        // deaths of which three are bosses' would show up in the list below if either did.
        mimic.MarkAsMimic();
        mimic.Die();
        (_fight.Tier, _fight.Dungeon.InvasionModeData.isInvaded, _fight.Dungeon.InvasionModeData.highestCompletedTier) = (2, true, 2);
        _fight.Enemy(default, rank: EnemyType.Boss).Die();
        _fight.Dungeon.biome = Biome.OfflineEarnings;
        _fight.Enemy(default, rank: EnemyType.Boss).Die();
        Assert.Equal(
        [
            (CreateDropType.Normal, DropFrom.Enemy_Normal), (CreateDropType.Normal, DropFrom.Enemy_Elite),
            (CreateDropType.Normal, DropFrom.Enemy_MiniBoss),
            (CreateDropType.Boss, DropFrom.Enemy_Boss), (CreateDropType.BossExtraDrop, DropFrom.Enemy_Boss),
            (CreateDropType.BossInvadedT2, DropFrom.Enemy_Boss), (CreateDropType.BossExtraDrop, DropFrom.Enemy_Boss),
        ], _fight.Drops);
    }

    // ------------------------------------------------------------ choice of the target

    [Fact]
    public void AMinionSeesFurtherThanABoss()
    {
        _fight.Hero();
        // The limits are 14 units for a minion and 8 for a boss, and an enemy exactly at the limit
        // sees nothing. The last one is about 42 units away, but the range of -1 lets it see at
        // any distance.
        Enemy_Base[] enemies =
        [
            _fight.Enemy(At(13.9f, 0, 0)), _fight.Enemy(At(-14, 0, 0)), _fight.Enemy(At(0, 0, 7.9f), rank: EnemyType.Boss),
            _fight.Enemy(At(0, 0, -8), rank: EnemyType.Boss), _fight.Enemy(At(30, 0, 30)),
        ];
        enemies[^1].ChangeAggroRange(-1);
        _fight.Begin(enemies);
        Advance(1);
        Assert.Equal([true, false, true, false, true], enemies.Select(static enemy => enemy.TargetFighter is not null));
    }

    [Fact]
    public void ABossWaitsBehindItsGateEvenWhenItIsHit()
    {
        var hero = _fight.Hero();
        var (guard, boss) = (_fight.Enemy(At(30, 0, 0)), _fight.Enemy(At(0, 0, 4), rank: EnemyType.Boss, inBossRoom: true));
        int bars = 0;
        EventManager.OnActivateBossHealthBar += _ => bars++;
        _fight.Begin(boss);
        // The hit would draw any other enemy. This boss must stay without a target until the guard
        // outside his room is dead.
        Hurt(boss, 10, hero);
        Advance(5);
        Assert.Null(boss.TargetFighter);
        guard.Die();
        _fight.Until(() => boss.TargetFighter == hero, seconds: .3);
        // The boss has already noticed the hero. Being drawn to him again must not bring up a
        // second health bar.
        boss.AggroOn(hero);
        Assert.Equal((1, true), (bars, boss.audioSource!.IsEnabled));
    }

    /// <summary>Enemies in the boss's room must not attack through the closed gate, because the party couldn't hit back.</summary>
    [Fact]
    public void WhoeverIsWithTheBossWaitsBehindTheGateToo()
    {
        var hero = _fight.Hero();
        var guard = _fight.Enemy(At(30, 0, 0));
        var archer = _fight.Enemy(Kind(way: "Archer"), At(0, 0, 6), inBossRoom: true);
        _fight.Begin(archer);
        // Neither a taunt nor damage may wake the archer. Eight seconds without a scratch on the
        // hero show that he doesn't shoot, either.
        Hit(hero, archer, Blow(StatusEffect.Taunt, hurts: false));
        Hurt(archer, 1, hero);
        Advance(8);
        Assert.Equal((null, 10_000), (archer.TargetFighter, hero.currentHealth));
        guard.Die();
        _fight.Until(() => hero.currentHealth < 10_000, seconds: 4);
    }

    [Fact]
    public void AnEnemyTurnsToWhoeverClearlyHurtsItMost()
    {
        // Both heroes stand 20 units away, beyond the 14 that a minion sees, so only threat can
        // give the enemy a target.
        var (first, second) = (_fight.Hero(at: At(20, 0, 0)), _fight.Hero(at: At(-20, 0, 0)));
        var enemy = _fight.Enemy(default);
        Advance(1);
        Hurt(enemy, 100, first);
        Hurt(enemy, 100, second);
        Assert.Null(enemy.TargetFighter);
        // The two start level, and the first one is taken. A lead of 5 isn't enough to change the
        // target, but 5 + 6 = 11 is.
        Assert.Same(first, After(0, second));
        Assert.Same(first, After(5, second));
        Assert.Same(second, After(6, second));
        // An enemy changes his target at most once per second.
        Assert.Same(second, After(500, first));
        Advance(1);
        Assert.Same(first, enemy.TargetFighter);
        first.Die();
        Assert.Same(second, enemy.TargetFighter);
        Assert.Single(enemy.ThreatList);

        Character_InGame? After(float threat, PlayableCharacter_Base hero)
        {
            enemy.AddThreat(hero, threat);
            // The enemy compares the threats in its update, so time has to pass before the target
            // can be read.
            Advance(2 * Frame);
            return enemy.TargetFighter;
        }
    }

    [Fact]
    public void AStationaryEnemyNeverWalksAndPassesOverThoseItCannotReach()
    {
        var (far, near) = (_fight.Hero(at: At(9, 0, 0)), _fight.Hero(at: At(1.2f, 0, 0)));
        var enemy = _fight.Enemy(default);
        enemy.isStationary = true;
        _fight.Begin(enemy);
        Advance(2);
        // The far hero came first and is the target although the other is closer. The enemy must
        // not take a single step towards him.
        Assert.Equal((far, 0), (enemy.TargetFighter, FlatDistance(enemy.Transform.Position, default)));
        Hurt(enemy, 5000, far);
        far.Die();
        _fight.Until(() => near.currentHealth < near.maxHealth, seconds: 3);
        Assert.Equal(0, FlatDistance(enemy.Transform.Position, default));
    }

    [Fact]
    public void ASkillChoosesItsOwnVictimAndTheEnemyReturnsToItsTarget()
    {
        // The heroes are 3, 2, 5, 7 and 12 units away. With a range of 10 the last one is out of
        // reach, so the farthest to choose is number 3.
        PlayableCharacter_Base[] heroes = [_fight.Hero(at: At(3, 0, 0)), _fight.Hero(CharacterClass.Rogue, At(-2, 0, 0)),
            _fight.Hero(CharacterClass.Mage, At(0, 0, 5)), _fight.Hero(at: At(0, 0, -7)), _fight.Hero(at: At(12, 0, 0))];
        var enemy = _fight.Enemy(default);
        enemy.GroupInstantiated(_fight.Party.characters);
        (Attack_Base_SO skill, int chosen)[] table =
            [(new() { targetClosest = true }, 1), (new() { tryTargetSpecificClass = CharacterClass.Mage }, 2),
                (new() { targetFarthestAway = true }, 3)];
        foreach (var (skill, chosen) in table)
        {
            skill.targetRangeForTargetSettings = 10;
            enemy.TryRetargetEnemyForAttackWithTargetSettings(skill);
            Assert.Same(heroes[chosen], enemy.TargetFighter);
            enemy.TryReturnToOldAttackTarget();
            // Going back to the old target must also remove the enemy's death listener from the
            // passing victim. Otherwise that hero's death would still affect an enemy who is no
            // longer after him.
            Assert.Equal((heroes[0], null),
                (enemy.TargetFighter, heroes[chosen].deathListeners?.GetInvocationList().FirstOrDefault(one => one.Target == (object)enemy)));
        }
    }

    // ------------------------------------------------------------ fleeing

    [Fact]
    public void AHurtMinionRunsForHelpAndItsHeroFindsSomebodyElse()
    {
        var (coward, other) = (_fight.Enemy(At(1.5f, 0, 0), health: 10_000), _fight.Enemy(At(-4, 0, 0)));
        // These three stand too far away to see the hero by themselves. The fleeing enemy alarms
        // the two nearest, and the third stays idle.
        Enemy_Base[] idle = [_fight.Enemy(At(20, 0, 0)), _fight.Enemy(At(24, 0, 0)), _fight.Enemy(At(28, 0, 0))];
        var hero = _fight.Hero();
        coward.fleeChance = 100;
        _fight.Begin();
        _fight.Until(() => coward.isFleeing);
        Assert.InRange(coward.GetHealthPercentage(), 1, 39);
        Assert.Same(other, hero.TargetFighter);
        Advance(.5);
        // The animation runs at double speed during the flight and must return to 1 afterwards.
        Assert.Equal(2, coward.animator!.Speed);
        _fight.Until(() => !coward.isFleeing, seconds: 5);
        Assert.Equal([hero, hero, null], idle.Select(static enemy => enemy.TargetFighter));
        Assert.Equal(1, coward.animator.Speed);

        // The enemy flees only once. After that, he fights on.
        hero.damage = 1;
        Hurt(coward, 1, hero);
        _fight.Until(() => coward.shouldAttack, seconds: 8);
    }

    // ------------------------------------------------------------ enraged bosses

    [Fact]
    public void ABossThatLastsTooLongEnragesAndNothingHoldsItAnyMore()
    {
        var hero = _fight.Hero(at: At(5, 0, 0));
        var boss = (Enemy_Boss)_fight.Enemy(default, rank: EnemyType.Boss);
        List<bool> told = [];
        EventManager.OnBossEnrageStateChanged += (_, isEnraged) => told.Add(isEnraged);
        boss.enemySO.enrageTime = 3;
        // The time until the rage counts from the moment the boss is drawn into the fight, so
        // these 5 seconds must not use up any of the 3.
        Advance(5);
        boss.AggroOn(hero);
        Advance(2);
        Hit(hero, boss, Blow(StatusEffect.Slow));
        Hit(hero, boss, Blow(StatusEffect.Poison));
        // Two seconds of the three have passed since then, which leaves one.
        Assert.Equal(1, _fight.Until(() => boss.isEnraged), .15);
        Hit(hero, boss, Blow(StatusEffect.Stun));
        Advance(1.5);
        // The rage removes the slow and the poison from before and lets the stun that follows have
        // no effect.
        Assert.Empty(boss.statusEffects);
        Assert.Equal((150, 1.5f), (Hit(boss, hero), boss.animatorController.GetAttackSpeed()));
        Assert.Equal(Colour.Bytes(160, 12, 33, 128), boss.character_object_references.shader[0].Material.GetColour("_StatusColor"));
        boss.Die();
        // The death of an enraged boss must also report the end of the rage, so that listeners
        // don't keep showing it.
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void ADeadBossAndTheBossOfTheFirstFightNeverEnrage()
    {
        var hero = _fight.Hero(at: At(5, 0, 0));
        EventManager.OnPlayInGameTimeline += static _ => { };
        var (dead, first) = ((Enemy_Boss)_fight.Enemy(default, rank: EnemyType.Boss), (Enemy_Boss)_fight.Enemy(At(0, 0, 5), rank: EnemyType.Boss));
        dead.AggroOn(hero);
        dead.Die();
        GlobalVariables.Instance.isFirstFightScene = true;
        first.AggroOn(hero);
        // This covers both cases: the timer of the dead boss must have been stopped, and the boss
        // of the first fight must not have started one.
        Assert.DoesNotContain(TimerManager.Instance.timers, static timer => timer.isCounting);
        Advance(31);
        Assert.False(dead.isEnraged || first.isEnraged);
    }
}
