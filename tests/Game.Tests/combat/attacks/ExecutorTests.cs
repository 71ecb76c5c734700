/*
 * Runs whole attacks of heroes and enemies in a simulated fight and checks whom they hit, how long
 * they last and what they leave behind. A test places its fighters, lets some of them act with
 * Begin, and moves time on with Fight.Advance or with Until, which waits for a condition and
 * returns the seconds that took. Results are read from the fighters' health and state or from the
 * combat numbers that the fight has recorded. Each case has a Fight of its own, which Dispose
 * ends.
 */
namespace Game.Tests;

public sealed class ExecutorTests : IDisposable
{
    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData("Charge", 1)]
    [InlineData("Charge at nobody", 0)]
    public void AChargeIsFastHitsOnceAndGivesUpAfterThreeSeconds(string what, int hits)
    {
        var hero = _fight.Hero();
        var boar = Enemy("Tusker", At(0, 0, 12));
        _fight.Begin(boar);
        _fight.Until(() => boar.attackControler.usingSkill);
        Assert.InRange(boar.DistanceTo(hero.Transform), 7, 8);
        // The hero leaves only after the charge has begun, so the boar has already chosen to
        // attack but meets nobody. It must then give up after about 3 seconds.
        if (what != "Charge")
            hero.agent.Warp(At(20, 0, 0));

        double seconds = _fight.Until(() => !boar.attackControler.usingSkill);
        // The boar starts 7 to 8 units away. At its run speed of 5 it would cover only 4.75 units
        // in .95 seconds, so a hit within that time proves that the charge is faster. The next
        // assertion checks that the speed is back at 5 afterwards.
        Assert.InRange(seconds, hits == 1 ? .5 : 2.95, hits == 1 ? .95 : 3.05);
        Assert.Equal((hits, 5f), (_fight.Amounts(CombatTextType.TakeDamage).Length, boar.Mover!.runSpeed));
        // When the boar's charge is over, its dust is removed. That must not remove the boar, too.
        Fight.Advance(1);
        Assert.True(boar.Exists());
    }

    [Theory]
    [InlineData("Grandfather Tusk")]
    [InlineData("Ursa the Unwoken")]
    [InlineData("Billy Thunderhoof")]
    [InlineData("The Orchard Terror")]
    public void ABeastHitsWhomItRunsToAndThenWhomItStandsBefore(string name)
    {
        // A mage stays where he is, because he fights from a distance.
        _fight.Hero(CharacterClass.Mage);
        var beast = Enemy(name, At(0, 0, 12));
        var loop = beast.attackControler;
        int hits = 0;
        // Only hits that land while a charge is the current attack are counted, so basic attacks
        // and other skills between the two charges don't disturb the count.
        beast.hitListener += () => hits += IsCharging() ? 1 : 0;
        // A range of -1 lifts the limit on sight, so the beast notices the mage from 12 units
        // away.
        beast.ChangeAggroRange(-1);
        _fight.Begin(beast);
        // The second charge starts from wherever the first one and the fight after it have left
        // the beast, often close to the mage. It must still hit exactly once, which makes the
        // total equal to the number of charges.
        for (int charges = 1; charges <= 2; charges++)
        {
            _fight.Until(IsCharging);
            Assert.InRange(_fight.Until(() => !IsCharging()), .1, 1.2);
            Assert.Equal(charges, hits);
        }

        bool IsCharging() => loop.currentAttackSO is Attack_Particle_Charge_SO;
    }

    [Theory]
    [InlineData("Purse Cutter", 1.3, 2)]
    [InlineData("The Moonless Fang", 2.3, 3.1)]
    public void ALongBeastAndItsFoeLeaveRoomForItsHead(string name, double least, double most)
    {
        // No skill is called "nothing", so the enemy loses all its skills and has to walk up and
        // use its basic attacks. The huge health keeps it alive until both sides have attacked.
        var (hero, enemy) = (_fight.Hero(), Enemy(name, At(0, 0, 7), only: "nothing"));
        (enemy.maxHealth, enemy.currentHealth) = (1_000_000, 1_000_000);
        _fight.Begin(hero, enemy);
        _fight.Until(() => hero.attackControler.totalAttackCount > 2 && enemy.attackControler.totalAttackCount > 0);
        Assert.InRange(hero.DistanceTo(enemy.Transform), least, most);
    }

    [Theory]
    [InlineData("Troll Bruiser", "Hook and Chain", false)]
    [InlineData("Troll Bruiser", "Hook and Chain", true)]
    [InlineData("Good Old Rex", "Fetch", false)]
    public void AChainDragsTheFarthestHeroOverAndLeavesBothAsTheyWereEvenWhenItIsBrokenOff(string name, string chain, bool isStunned)
    {
        // The mage is the farthest hero at about 7.6 units, against 1.6 for the near one.
        var (near, far) = (_fight.Hero(at: At(0, 0, -1.6f)), _fight.Hero(CharacterClass.Mage, At(7, 0, 3)));
        var thrower = Enemy(name, default, chain);
        int blows = 0;
        thrower.hitListener += () => blows++;
        _fight.Begin(thrower);
        _fight.Until(() => far.currentHealth < far.maxHealth);
        Fight.Advance(.06);
        // While the chain drags, the thrower doesn't turn to its target and the victim's body
        // doesn't interpolate. Both must be restored however the chain ends, or they would stay
        // that way for the rest of the fight.
        Assert.False(thrower.lookAtTarget || far.Get<Body>()!.Interpolates);
        if (isStunned)
            Fight.Hit(near, thrower, Fight.Blow(StatusEffect.Stun, hurts: false));

        _fight.Until(static () => Scenes.Find<ChainThrow>() is null, seconds: 1);
        Assert.True(thrower.lookAtTarget && far.Get<Body>()!.Interpolates);
        // A full drag brings the mage to within 2.6 units. A stun breaks it off on the way, so he
        // stays somewhere between 3 and 7.
        Assert.InRange(thrower.DistanceTo(far.Transform), isStunned ? 3 : 1, isStunned ? 7 : 2.6);
        Assert.Equal(1, blows);
    }

    [Fact]
    public void AHealWaitsForSomebodyWhoIsHurtAndGoesToTheFirstOfThoseWithTheLeast()
    {
        PlayableCharacter_Base[] party = [_fight.Hero(CharacterClass.Mage, skills: "Mending Light"),
            _fight.Hero(at: At(2, 0, 0)), _fight.Hero(at: At(4, 0, 0)), _fight.Hero(at: At(6, 0, 0))];
        // A dead hero must not be chosen for the heal. The other three are at full health, so for
        // 6 seconds the healer has no reason to use the skill.
        party[1].Die();
        _fight.Begin(party[0]);
        Fight.Advance(6);
        Assert.Equal(0, party[0].attackControler.skillAttackCount);

        (party[0].currentHealth, party[2].currentHealth, party[3].currentHealth) = (5000, 4000, 4000);
        Fight.Advance(2);
        // The living heroes are numbers 0, 2 and 3. Numbers 2 and 3 are level at 4000, and the
        // earlier one gets the single heal of 1400.
        Assert.Equal([5000, 5400, 4000], party.Where(static hero => !hero.isDead).Select(static hero => Math.Round(hero.currentHealth)));
    }

    [Fact]
    public void ABuffLastsUntilTheNewestCastOfItIsOver()
    {
        var hero = _fight.Hero(skills: "Brace");
        hero.attackControler.UseSkill(0, 100);
        _fight.Until(() => hero.activeBuffs.Count > 0, seconds: 1);
        Fight.Advance(3.38);
        hero.attackControler.UseSkill(0, 100);
        // The time counts from the second cast. If the end of the first cast still removed the
        // buff, it would be gone more than three seconds sooner.
        Assert.InRange(_fight.Until(() => hero.activeBuffs.Count == 0), 6.5, 6.8);
    }

    /// <summary>
    /// The rows stun the summoner shortly before and shortly after the call takes effect. Wolves
    /// that have already come must stay.
    /// </summary>
    [Theory]
    [InlineData(.2, 0)]
    [InlineData(.7, 2)]
    public void AStunStopsASummonerOnlyBeforeHeHasCalled(double stunnedAfter, int wolves)
    {
        var hero = _fight.Hero(at: At(0, 0, -2));
        var fang = Enemy("The Moonless Fang", default, "Call of the Pack");
        _fight.Begin(fang);
        _fight.Until(() => fang.attackControler.usingSkill);
        Fight.Advance(stunnedAfter);
        Fight.Hit(hero, fang, Fight.Blow(StatusEffect.Stun, hurts: false));
        Fight.Advance(3);
        Assert.Equal(wolves, Scenes.FindAll<Enemy_Normal>().Count);
    }

    [Fact]
    public void NobodySummonsFromADungeonWithoutMinions()
    {
        var (call, king) = (Assets.Get<Attack_Base_SO>("Call for Help"), Enemy("King Gnarltooth", At(0, 0, 9)));
        Assert.False(call.CanUseSkill(king));
        // The call needs a minion in the dungeon's list to bring in. Even then a hero can't use
        // it.
        _fight.Dungeon.enemies.Add(Assets.Get<Enemy_SO>("Grub Sneak"));
        Assert.True(call.CanUseSkill(king));
        Assert.False(call.CanUseSkill(_fight.Hero()));
    }

    [Fact]
    public void AnEffectThatOutlastsItsMoveDoesNotEndALaterAttack()
    {
        var mage = _fight.Hero(CharacterClass.Mage, skills: ["Venom Cloud", "Falling Stars"]);
        _fight.Enemy(At(0, 0, 6));
        _fight.Begin(mage);
        _fight.Until(() => mage.attackControler.usingSkill);
        Fight.Advance(2);
        EventManager.UseUltimate(mage.characterData!, mage.attackControler.ultimate!);
        // The ultimate needs a moment to begin. Without this step, the wait for its end could be
        // over at once.
        Fight.Advance(.1);
        // The effect of the first skill runs out during the ultimate. If that ended the current
        // attack, the time would fall short of 4.8 seconds.
        Assert.InRange(_fight.Until(() => !mage.attackControler.usingUltimate), 4.8, 5.1);
    }

    [Fact]
    public void TheMarkOfAMoveDoesNotMakeTheAttackBeforeItStrikeAgain()
    {
        var hero = _fight.Hero(skills: "Earthbreaker");
        _fight.Enemy(At(0, 0, 1.4f));
        _fight.Begin(hero);
        _fight.Until(() => _fight.Numbers.Count == 1);
        EventManager.UseUltimate(hero.characterData!, hero.attackControler.ultimate!);
        Fight.Advance(1.8);
        // A plain blow of the hero deals 1000. A second 1000 would mean that the ultimate's
        // animation had set off the previous basic attack again.
        Assert.Single(_fight.Amounts(CombatTextType.Damage), static amount => amount == 1000);
    }

    [Fact]
    public void AWhirlwindGoesOnToTheNextEnemy()
    {
        var hero = _fight.Hero(skills: "Whirlwind");
        // The first enemy is weak enough to die early, so the rest of the whirlwind has to find
        // the one 8 units behind the hero while the ultimate is still running.
        _fight.Enemy(At(0, 0, 1.8f), health: 1500);
        var next = _fight.Enemy(At(0, 0, -8));
        _fight.Begin(hero);
        _fight.Until(() => hero.shouldAttack);
        EventManager.UseUltimate(hero.characterData!, hero.attackControler.ultimate!);
        _fight.Until(() => next.currentHealth < next.maxHealth);
        Assert.True(hero.attackControler.usingUltimate);
    }

    [Fact]
    public void AWideSwingHitsAllHeroesBeforeTheBossAndNobodyElse()
    {
        // All four fighters stand about 2 units from the boss, so distance doesn't decide. The
        // third hero is spared because he is behind it, and the minion, although in front, because
        // it is on the boss's side.
        PlayableCharacter_Base[] party = [_fight.Hero(at: At(0, 0, 2)), _fight.Hero(at: At(1.2f, 0, 1.7f)), _fight.Hero(at: At(0, 0, -2.2f))];
        var minion = _fight.Enemy(At(-1.2f, 0, 1.7f));
        var boss = _fight.Enemy(default, rank: EnemyType.Boss);
        boss.basic_Attacks.Clear();
        boss.basic_Attacks.Add(Assets.Get<Attack_Base_SO>("Wide Swing"));
        _fight.Begin(boss);
        _fight.Until(() => _fight.Numbers.Count > 0);
        Assert.Equal([true, true, false, false], party.Append<Character_InGame>(minion)
            .Select(static fighter => fighter.currentHealth < fighter.maxHealth));
    }

    /// <param name="only">The only skill that the enemy keeps; null keeps all of them.</param>
    Enemy_Base Enemy(string name, Vector3 at, string? only = null)
    {
        var enemy = _fight.Enemy(Assets.Get<Enemy_SO>(name), at,
            beforeModel: enemy => enemy.skills.RemoveAll(skill => only is not null && skill.skillName != only));
        // This replaces the damage that the enemy's kind and the dungeon have given him, so that
        // the tests don't depend on either.
        enemy.damage = 100;
        return enemy;
    }
}
