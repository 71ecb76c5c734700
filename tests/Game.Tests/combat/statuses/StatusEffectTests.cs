using static Game.Tests.Fight;

namespace Game.Tests;

public sealed class StatusEffectTests : IDisposable
{
    readonly Fight _fight = new();
    readonly PlayableCharacter_Base _hero;
    readonly Enemy_Base _enemy;

    public StatusEffectTests() => (_enemy, _hero) = (_fight.Enemy(At(0, 0, 1.5f)), _fight.Hero());

    public void Dispose() => _fight.Dispose();

    static T Definition<T>(StatusEffect kind) where T : StatusEffect_Base_SO => (T)GameConstants.Instance.GetStatusEffectSO(kind)!;

    static void Apply(StatusEffect kind, Character_InGame from, Character_InGame to, float bonus = 1) => to.ApplyStatusEffect(
        new() { attackerCharacter = from, targetCharacter = to, attack_SO = Blow(kind), statusEffectDamageBonus = bonus },
        new() { damage = 80 }, kind);

    static Colour TintOf(Character_InGame fighter) => fighter.character_object_references.shader.Single().Material.GetColour("_StatusColor");

    [Fact]
    public void PoisonTicksAtOnceAndEverySecondAndOnlyThatOfHeroesStacks()
    {
        var poison = Definition<StatusEffect_Timed_Damage_SO>(StatusEffect.Poison);
        (poison.percentage, poison.duration, poison.damageFrequencyInSeconds) = (25, 3, 1);
        double start = Clock.Time;
        Apply(StatusEffect.Poison, _hero, _enemy, bonus: 1.2f);
        Advance(5);
        Assert.Equal([(24, 0), (24, 1), (24, 2), (24, 3)], _fight.Numbers.Select(number => (number.Amount, Math.Round(number.Time - start, 2))));
        Assert.Empty(_enemy.statusEffects);

        _fight.Numbers.Clear();
        for (int i = 0; i < 2; i++)
        {
            Apply(StatusEffect.Poison, _hero, _enemy);
            Apply(StatusEffect.Poison, _enemy, _hero);
            Advance(1.5);
        }
        Assert.Equal((2, 1), (_enemy.statusEffects.Count, _hero.statusEffects.Count));
        Advance(6);
        Assert.Equal((8, 5), (_fight.Amounts(CombatTextType.Damage).Length, _fight.Amounts(CombatTextType.TakeDamage).Length));
    }

    [Fact]
    public void ATickHasTheElementOfItsKindAndBleedingNone()
    {
        foreach (var element in Enum.GetValues<ElementType>())
            _enemy.resistances.Add(new() { resistanceType = element, resistancePercentage = 50 });
        foreach (var kind in (StatusEffect[])[StatusEffect.Bleed, StatusEffect.Fire, StatusEffect.Lightning, StatusEffect.Poison])
        {
            Definition<StatusEffect_Timed_Damage_SO>(kind).percentage = 10;
            Hit(_hero, _enemy, Blow(kind, hurts: false));
        }
        Assert.Equal([100, 50, 50, 50], _fight.Amounts(CombatTextType.Damage));
    }

    [Theory]
    [InlineData(null, 1.5)]
    [InlineData(1.1, 2.5)]
    public void AStunCountsInHalfSecondsAndTheFightGoesOnAfterIt(double? refreshedAt, double freeAt)
    {
        Definition<StatusEffect_Timed_SO>(StatusEffect.Stun).duration = 1.2f;
        _fight.Begin(_enemy);
        _fight.Until(() => _enemy.attackControler.totalAttackCount == 2);
        Apply(StatusEffect.Stun, _hero, _enemy);
        Advance(Frame);
        double start = Clock.Time, health = _hero.currentHealth;
        if (refreshedAt is { } later)
        {
            Advance(later);
            Hit(_hero, _enemy, Blow(StatusEffect.Stun, hurts: false), static use => use.forceStun = true);
        }
        Assert.Single(_enemy.statusEffects);
        _fight.Until(() => !_enemy.isStunned);
        Assert.Equal(freeAt, Clock.Time - start, .001);
        Assert.Equal((2, health), (_enemy.attackControler.totalAttackCount, _hero.currentHealth));
        _fight.Until(() => _hero.currentHealth < health, seconds: 2);
    }

    [Fact]
    public void AStunnedFighterStandsStill()
    {
        var runner = _fight.Enemy(At(12, 0, 0));
        _fight.Begin(runner);
        Advance(.5);
        Apply(StatusEffect.Stun, _hero, runner);
        Advance(Frame);
        var place = runner.Transform.Position;
        Advance(1.4);
        Assert.Equal(place, runner.Transform.Position);
        _fight.Until(() => runner.shouldAttack, seconds: 4);
    }

    [Fact]
    public void EachReducedArmourAddsItsOwnShareAndTakesItBack()
    {
        var sunder = Definition<StatusEffect_Timed_SO>(StatusEffect.ReduceArmor);
        (sunder.duration, sunder.percentage) = (2, 10);
        Apply(StatusEffect.ReduceArmor, _hero, _enemy);
        Advance(1);
        sunder.percentage = 15;
        Apply(StatusEffect.ReduceArmor, _hero, _enemy);
        Advance(1);
        Assert.Equal(1250, Hurt(_enemy, 1000));
        Advance(1);
        Assert.Equal(1150, Hurt(_enemy, 1000));
        // Only the second effect is still active. Removing all effects must end that one, and not the first one again.
        _enemy.RemoveAllStatusEffects();
        Assert.Equal(1000, Hurt(_enemy, 1000));
    }

    [Fact]
    public void SlownessHalvesThePaceAndOneThatNeverBeganLeavesNoHaste()
    {
        Apply(StatusEffect.Slow, _hero, _enemy);
        _enemy.RemoveAllStatusEffects();
        Advance(.1);
        Assert.Equal((1, 5), Pace());

        Apply(StatusEffect.Slow, _hero, _enemy);
        Apply(StatusEffect.Slow, _hero, _enemy);
        Advance(.1);
        Assert.Equal((.5f, 2.5f), Pace());
        _fight.Until(() => _enemy.statusEffects.Count == 0);
        Assert.Equal((1, 5), Pace());

        (float, float) Pace() => (_enemy.animatorController.GetAttackSpeed(), _enemy.Mover!.runSpeed);
    }

    [Fact]
    public void WhenATintEndsWhatIsLeftShows()
    {
        Definition<StatusEffect_Timed_SO>(StatusEffect.Slow).duration = 12;
        Apply(StatusEffect.Slow, _hero, _enemy);
        for (int i = 0; i < 2; i++)
        {
            Advance(1);
            Apply(StatusEffect.Poison, _hero, _enemy);
        }
        List<Colour> left = [];
        for (int count = 2; count >= 0; count--)
        {
            _fight.Until(() => _enemy.statusEffects.Count == count);
            left.Add(TintOf(_enemy));
        }
        Assert.Equal([Colour.Bytes(57, 161, 54, 128), Colour.Bytes(45, 139, 186, 128), Colour.Clear], left);
    }

    [Fact]
    public void ATauntWaitsForTheEndOfTheAttackAndGivesTheOldTargetBack()
    {
        var taunter = _fight.Hero(CharacterClass.Warrior, At(1.4f, 0, 1.5f));
        _fight.Begin(_enemy);
        _fight.Until(() => _enemy.attackControler.isAttacking);
        Apply(StatusEffect.Taunt, taunter, _enemy);
        Advance(.1);
        Assert.Same(_hero, _enemy.TargetFighter);
        _fight.Until(() => taunter.currentHealth < taunter.maxHealth, seconds: 4);
        _fight.Until(() => _enemy.TargetFighter == _hero, seconds: 6);
    }

    /// <summary>
    /// The taunter doesn't know that the enemy attacks him, so he can't report his death. The enemy must notice it by himself.
    /// </summary>
    [Fact]
    public void NobodyGoesOnFightingADeadTaunter()
    {
        var taunter = _fight.Hero(CharacterClass.Warrior, At(1.4f, 0, 1.5f));
        _fight.Begin(_enemy);
        Apply(StatusEffect.Taunt, taunter, _enemy);
        _fight.Until(() => _enemy.TargetFighter == taunter);
        List<string> log = [];
        void AddLine(LogLevel level, string text) => log.Add(text);
        Log.Written += AddLine;
        CustomDebug.shouldDebug = true;
        taunter.RemoveFromAttackTarget(_enemy.OnFocusedAttackingTargetDied);
        taunter.Die();
        Advance(Frame);
        CustomDebug.shouldDebug = false;
        Log.Written -= AddLine;
        Assert.Same(_hero, _enemy.TargetFighter);
        // The log names the method that removed the enemy from the taunter's listeners, but not that method's callers.
        Assert.EndsWith("\n" + nameof(NobodyGoesOnFightingADeadTaunter), Assert.Single(log, static line => line.Contains("[DeadTarget]")));
    }

    [Fact]
    public void EveryKindShowsOnWhoeverSuffersItUntilItEndsOrHeDies()
    {
        StatusEffect[] kinds = [.. Enum.GetValues<StatusEffect>().Skip(1)];
        foreach (var victim in (Character_InGame[])[_enemy, _hero])
        {
            foreach (var kind in kinds)
                Apply(kind, victim == _hero ? _enemy : _hero, victim);
        }
        Advance(1);
        SceneObject[] shown = [.. _enemy.statusEffects.Concat(_hero.statusEffects).Select(static effect => effect.instantiatedEffectParticle!)];
        Assert.Equal(2 * kinds.Length, shown.Count(static effect => effect.GetInParents<Character_InGame>() is not null
            && effect.GetAllInChildren<ParticleSystem>().Sum(static system => system.Count) > 0));
        _enemy.Die();
        Advance(1.1);
        Assert.Empty(_enemy.statusEffects);
        Apply(StatusEffect.Fire, _hero, _enemy);
        Advance(8);
        Assert.Empty(_enemy.statusEffects.Concat(_hero.statusEffects));
        Assert.All(shown, static effect => Assert.True(effect.IsDestroyed));
    }

    [Fact]
    public void AGiantsStarsCircleAroundAllOfHisHeadAndAreNoLargerThanAnybodys()
    {
        _enemy.characterLimbs!.Transform.LocalScale = new(3);
        Apply(StatusEffect.Stun, _hero, _enemy);
        Apply(StatusEffect.Stun, _enemy, _hero);
        Advance(.1);
        var (his, ordinary) = (StarOf(_enemy), StarOf(_hero));
        Assert.Equal(ordinary.size, his.size, 3);
        Assert.Equal(3 * ordinary.away, his.away, 2);

        static (float size, float away) StarOf(Character_InGame fighter)
        {
            var effect = fighter.GetStatusEffect(StatusEffect.Stun)!.instantiatedEffectParticle!;
            var star = effect.GetInChildren<ParticleSystem>()!;
            return (star.StartSize.Most * star.Transform.Scale.X, Vector3.Distance(star.Transform.Position, effect.Transform.Position));
        }
    }
}
