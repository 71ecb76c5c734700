using Tests;

namespace Game.Tests;

public sealed class EffectTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 3 });

    public EffectTests() => Effects.Register();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Code that plays an effect waits for the first particle system to end, and then destroys the parent of that system. So particle
    /// systems belong on direct children of the effect: otherwise, the fighter would be destroyed, too. No other system may last longer
    /// than the first one, or its particles would vanish in mid-air.
    /// </summary>
    [Fact]
    public void AnEffectIsOverWithItsFirstParticlesAndNeverBefore()
    {
        var faults = new List<string>();
        foreach (string name in Effects.Names)
        {
            var fighter = new SceneObject("Fighter");
            var effect = EngineObject.Instantiate(Effects.Get(name), fighter.Transform);
            effect.SetActive(true);
            var systems = effect.GetAllInChildren<ParticleSystem>();
            if (systems.Any(system => system.Transform.Parent != effect.Transform))
                faults.Add($"{name}: particles belong on its direct children");
            // Effects without an end are destroyed by the code that created them.
            bool goesOn = systems.Any(system => system.Loops) || systems.Count == 0;
            bool isOwned = name is "Item Drop" or "Gold Spawn" or "Gold Flight";
            if (goesOn && systems.Any(system => !system.Loops))
                faults.Add($"{name}: goes on, but not all of it does");
            const float Longest = 15;
            float time = 0;
            for (; time < Longest && effect != null && effect.ActiveSelf; time += .05f)
            {
                World.Step(.05);
                if (effect != null && !goesOn && !isOwned && !systems[0].IsPlaying && systems.Any(system => system.IsPlaying))
                    faults.Add($"{name}: breaks off after {time} seconds");
            }
            if ((goesOn || isOwned) == time < Longest)
                faults.Add($"{name}: {(goesOn ? "ends" : "never ends")}");
            Assert.False(fighter.IsDestroyed);
            EngineObject.Destroy(fighter);
            World.Step(.05);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Fact]
    public void StockWaitsUnplayedAndEachCopyThenPlaysAsANewOneWould()
    {
        var dust = Effects.Get("Vase Dust");
        EffectStock.Add(dust, 2);
        World.Advance(seconds: 5);
        Assert.Empty(ParticleSystem.Active);
        var stocked = Scenes.Find<EffectStock>()!.Object.GetAllInChildren<ParticleSystem>(inactive: true);

        // Takes three copies, one more than the stock holds.
        SceneObject[] taken = [.. Enumerable.Range(1, 3).Select(x => EffectStock.Take(dust, new(x, 0, 0), Quaternion.Identity))];
        World.Step(.05);
        Assert.Equal([1f, 2f, 3f], taken.Select(static one => one.Transform.Position.X));
        Assert.Single(taken.Select(static one => one.GetAllInChildren<ParticleSystem>().Sum(static system => system.Count)).Distinct());
        Assert.All(stocked, static system => Assert.True(system.IsPlaying));
        World.Advance(seconds: 5);
        Assert.All(taken, static one => Assert.True(one.IsDestroyed));
    }

    /// <summary>
    /// Copies in the stock are built inside an inactive object. Effects that look for one of their own parts must find it there, too.
    /// </summary>
    [Fact]
    public void EveryEffectIsAsCompleteFromTheStockAsWhenItIsNew()
    {
        static string[] Gaps(SceneObject effect) =>
        [
            .. effect.GetAllInChildren<Component>(inactive: true).SelectMany(static part => part.GetType().GetFields()
                .Where(field => field.GetValue(part) is null).Select(field => $"{part.Object.Path}.{field.Name}")),
        ];
        foreach (var effect in Effects.Names.Select(Effects.Get))
        {
            EffectStock.Add(effect, 1);
            Assert.Equal(Gaps(EngineObject.Instantiate(effect)), Gaps(EffectStock.Take(effect)));
        }
    }

    [Fact]
    public void ThoseWhoShareAStockOnlyFillItUp()
    {
        var dust = Effects.Get("Vase Dust");
        foreach (int wanted in (int[])[2, 3, 3, 1])
            EffectStock.Fill(dust, wanted);
        Assert.Equal(3, Scenes.Find<EffectStock>()!.Transform.GetChild(0).ChildCount);
    }

    [Theory]
    [InlineData("Hit")]
    [InlineData("Tap")]
    public void APooledEffectIsShownAgainWithoutAnyMemory(string name)
    {
        var effect = EngineObject.Instantiate(Effects.Get(name));
        void Play()
        {
            effect.SetActive(true);
            for (int i = 0; i < 60; i++)
            {
                World.Step(1 / 60.0);
                for (int j = 0; j < ParticleSystem.Active.Count; j++)
                    _ = ParticleSystem.Active[j].Particles;
            }
            Assert.False(effect.ActiveSelf);
        }
        for (int i = 0; i < 5; i++)
            Play();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
            Play();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>A falling item must report when it hits the ground. Only then does the player see its rarity.</summary>
    [Fact]
    public void AFallingItemReportsWhereItLands()
    {
        var ground = new SceneObject("Ground") { Layer = 9 };
        ground.Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -.5f, 0), new(20, 1, 20)));
        var item = EngineObject.Instantiate(Effects.Get("Item Drop"));
        var recorder = item.Transform.GetChild(0).Object.Add<HitRecorder>();
        World.Advance(2);
        Assert.Contains(recorder.Hits, hit => hit.Other == ground && MathF.Abs(hit.Point.Y) < .01f);
    }

    sealed class HitRecorder : Component
    {
        public readonly List<ParticleHit> Hits = [];

        protected override void ParticlesHit(ParticleHit hit) => Hits.Add(hit);
    }

    /// <summary>Attacks find their effects by name.</summary>
    [Fact]
    public void EverySkillThatDoesSomethingHasAnEffect()
    {
        GameConstants.Instance = null!;
        GlobalVariables.instance = null;
        Assert.Empty(ContentCheck.Problems(Shortcut.Content));
        Effects.Register();
        var skills = Assets.All<Skill_Data_SO>().Where(skill => skill.skillType != SkillType.Passive).Select(skill => skill.skillName).ToArray();
        Assert.NotEmpty(skills);
        Assert.Empty(skills.Except(Effects.Names));

        // If an attack's range can grow, or if it shakes the camera, its effect or its hit effect must have the component for that.
        foreach (var attack in Assets.All<Attack_Base_SO>())
        {
            SceneObject[] shown = [.. Effects.Names.Where(name => name == attack.skillName || name == attack.skillName + " Hit")
                .Select(static name => EngineObject.Instantiate(Effects.Get(name)))];
            Assert.True(!attack.upgradeRange || shown.Any(effect => effect.Get<AoeTrigger>().Exists()
                && effect.Get<SphereCollider>()!.Radius == attack.baseRange), $"{attack.Name} has no reach of {attack.baseRange}.");
            Assert.True(!attack.cameraShake || shown.Any(static effect => effect.Get<CameraShakeSource>().Exists()),
                $"{attack.Name} can't shake the camera.");
        }
    }
}
