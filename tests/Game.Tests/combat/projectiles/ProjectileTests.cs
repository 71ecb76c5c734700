namespace Game.Tests;

public sealed class ProjectileTests : IDisposable
{
    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AProjectileFollowsItsTargetAtItsSpeedAndHurtsNobodyWhoIsGone(bool isGone)
    {
        var (hero, caster) = (_fight.Hero(), _fight.Enemy(At(0, 0, 10)));
        var curse = Launch("Curse", caster, hero);
        Fight.Advance(.3);
        var before = curse.Transform.Position;
        Fight.Advance(Fight.Frame);
        Assert.Equal(10 * Fight.Frame, Vector3.Distance(before, curse.Transform.Position), 3);

        hero.agent.Warp(At(6, 0, 0));
        caster.attackControler.currentAttack!.CancelAttack();
        if (isGone)
            EngineObject.Destroy(hero.Object);
        Assert.InRange(_fight.Until(() => curse == null), isGone ? 0 : .7, isGone ? .1 : 1);
        Assert.Equal(isGone ? 0 : 1, _fight.Numbers.Count);
    }

    [Fact]
    public void ABurstThatIsOverIsShownAgainWhereTheNextProjectileArrives()
    {
        var (hero, caster) = (_fight.Hero(), _fight.Enemy(At(0, 0, 6)));
        var bursts = new HashSet<SceneObject>();
        foreach (float side in new[] { -3, 3 })
        {
            hero.agent.Warp(At(side, 0, 0));
            var curse = Launch("Curse", caster, hero);
            _fight.Until(() => curse == null);
            var burst = Scenes.FindAll<HitExplosionParticle>().Single(static shown => shown.Name.StartsWith("Curse Hit")).Object;
            Assert.InRange(FlatDistance(burst.Transform.Position, hero.Transform.Position), 0, .7f);
            Assert.Contains(burst.GetAllInChildren<ParticleSystem>(), static part => part.Count > 0);
            bursts.Add(burst);
            Fight.Advance(3);
            Assert.False(burst.ActiveSelf);
        }
        Assert.Single(bursts);
    }

    [Theory]
    [InlineData(.4, 0)]
    [InlineData(.6, 1)]
    public void AChargedProjectileCanBeBrokenOffOnlyWhileItGathers(double after, int hits)
    {
        var (hero, caster) = (_fight.Hero(), _fight.Enemy(At(0, 0, 10)));
        Assets.Get<Attack_Cast_SO>("Soul Orb").projectile = new("Orb", static orb => orb.Add<ProjectileCharged>().chargeTime = .3f);
        var orb = Launch("Soul Orb", caster, hero);
        Fight.Advance(after);
        caster.attackControler.currentAttack!.CancelAttack();
        _fight.Until(() => orb == null, seconds: 2);
        Assert.Equal(hits, _fight.Numbers.Count);
    }

    [Fact]
    public void AnArrowFliesThroughEnemiesSticksInTheFirstHeroAndIsGoneAfterSevenSeconds()
    {
        var (meant, between) = (_fight.Hero(), _fight.Hero(at: At(0, 0, 3)));
        var (archer, ally) = (_fight.Enemy(At(0, 0, 9)), _fight.Enemy(At(0, 0, 6)));
        archer.TurnTo(meant.Transform);
        Use("Arrow Shot", archer, meant);
        _fight.Until(static () => Scenes.Find<Arrow>() is not null);
        var arrow = Scenes.Find<Arrow>()!;
        Fight.Advance(6.9);
        Assert.Equal([false, true, false],
            new Character_InGame[] { meant, between, ally }.Select(static fighter => fighter.currentHealth < fighter.maxHealth));
        Assert.Same(between.characterLimbs.chest.Transform, arrow.Transform.Parent);
        Fight.Advance(.2);
        Assert.True(arrow.IsDestroyed);
    }

    [Fact]
    public void AMoverBurstsOnWhatItRunsInto()
    {
        new SceneObject("Floor") { Transform = { Position = At(20, -.5f, 0) } }.Add<BoxCollider>().Size = new(4, 1, 4);
        var stone = new SceneObject("Stone") { Transform = { Position = At(20, 1.5f, 0) } };
        stone.Add<SphereCollider>();
        stone.Add<Body>();
        stone.Add<ProjectileMover>(static mover => (mover.hit, mover.hitOffset) = (Effects.Get("Stone Hit"), .3f));
        _fight.Until(() => stone == null, seconds: 2);
        var burst = SceneObject.Find("Stone Hit(Clone)")!.Transform;
        Assert.InRange(burst.Position.Y, .2f, .4f);
        Assert.InRange(burst.Up.Y, .99f, 1.01f);
    }

    static void Use(string attack, Character_InGame attacker, Character_InGame target)
    {
        attacker.currentAttackingTarget = target.Transform;
        attacker.attackControler.currentAttack = Assets.Get<Attack_Base_SO>(attack)
            .Attack(new() { attackerCharacter = attacker, targetCharacter = target, animator = attacker.animatorController }, null);
    }

    Projectile Launch(string attack, Character_InGame caster, Character_InGame target)
    {
        Use(attack, caster, target);
        _fight.Until(static () => Scenes.Find<Projectile>() is not null);
        return Scenes.Find<Projectile>()!;
    }
}
