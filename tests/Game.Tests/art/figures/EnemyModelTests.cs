namespace Game.Tests;

public sealed class EnemyModelTests : IDisposable
{
    readonly Tailor _tailor = new();

    public void Dispose() => _tailor.Dispose();

    [Fact]
    public void EveryPeopleHasAModelInEveryRank()
    {
        var races = Figures.Enemies.Select(static enemy => Enum.Parse<EnemyRacialType>(enemy.Word("race")!)).ToHashSet();
        Assert.Equal(Enum.GetValues<EnemyRacialType>().ToHashSet(), races);
        Assert.True(Figures.Enemies.Count(static enemy => enemy.Word("race") == "Misc") >= 2, "There are two mimics.");
        foreach (var enemy in Figures.Enemies)
        {
            foreach (string rank in (ReadOnlySpan<string>)["", " Elite", " Miniboss", " Miniboss Fire", " Boss"])
                Assert.True(Assets.Has<Template>($"figures/{enemy.Name}{rank}"), enemy.Name + rank);
        }
    }

    /// <summary>Fights look for these parts by name, tag and type, so every model needs them.</summary>
    [Fact]
    public void EveryModelCarriesWhatAFightLooksFor()
    {
        foreach (string address in Addresses)
        {
            var model = EngineObject.Instantiate(Assets.Get<Template>(address));
            var limbs = model.Get<CharacterLimbs>()!;
            Assert.All(typeof(CharacterLimbs).GetFields(),
                limb => Assert.True(limb.GetValue(limbs) is SceneObject, $"{address} has no {limb.Name}."));
            Assert.Same(Assert.Single(Renderer.All.OfType<FigureRenderer>()), Assert.Single(model.Get<Character_Object_References>()!.shader));
            Assert.True(model.Get<CharacterAnimatorController>().Exists() && model.Get<WeaponTrailController>().Exists(), address);

            var animator = model.Get<Animator>()!;
            Assert.True(Parameters.All(animator.Parameters.Contains), $"{address} lacks a parameter.");
            Assert.Equal(1, animator.GetFloat("AttackSpeed"));
            foreach (var numbers in Reserved)
                Assert.True(animator.Moveset!.States.Any(move => move.Numbers == numbers), $"{address} can't do {numbers}.");

            if (model.Get<ModularCharacterManager>() is null)
                CheckEnemy(address, model, animator);
            EngineObject.Destroy(model);
            World.Advance(.02);
        }
    }

    static void CheckEnemy(string address, SceneObject model, Animator animator)
    {
        float height = model.Transform.Children.Single(static child => child.Object.Name == "DamageNumberSpawnPos").Position.Y;
        Assert.True(height > model.Get<CharacterLimbs>()!.head.Transform.Position.Y, $"{address}: numbers must rise above the head.");
        // A boss who drops into a fight lands at the time of the first
        // "TouchGround" event, so the first clip with this event must be the drop.
        var landing = animator.Clips.First(static clip => clip.Events.Any(static happening => happening.Name == "TouchGround"));
        Assert.Same(animator.Moveset!.States.Single(static move => move.Numbers == (8, 1)).Clip, landing);
        Assert.Equal(address.EndsWith("Boss", StringComparison.Ordinal), model.GetInChildren<HpBar>() is null);
        bool swings = animator.Clips.Any(static clip => clip.Events.Any(static happening => happening.Name == "TrailStart"));
        Assert.Equal(swings ? 1 : 0, model.GetAllInChildren<ParticleSystem>(inactive: true)
            .Count(static effect => effect.Object.Tag == "WeaponTrail"));
    }

    static IEnumerable<string> Addresses =>
        from name in Figures.Enemies.Select(static enemy => enemy.Name).Concat(["Warrior", "Mage", "Rogue"])
        from rank in (string[])["", " Elite", " Miniboss", " Miniboss Cold", " Boss"]
        where rank == "" || Assets.Has<Template>("figures/" + name + rank)
        select "figures/" + name + rank;

    static readonly AnimatorParameter[] Parameters =
    [
        new("TriggerNumber", ParameterKind.Int), new("ActionNumber", ParameterKind.Int), new("Trigger", ParameterKind.Trigger),
        new("SecondTrigger", ParameterKind.Trigger), new("AttackSpeed", ParameterKind.Float), new("MovingSpeed", ParameterKind.Float),
        new("Charge", ParameterKind.Float), new("IdleCycleOffset", ParameterKind.Float), new("Forward", ParameterKind.Float),
        new("Turn", ParameterKind.Float), new("Moving", ParameterKind.Bool), new("EndLoopBool", ParameterKind.Bool),
    ];

    /// <summary>
    /// Moves that every model needs, as pairs of animator numbers: relaxed, relaxed
    /// to idle, idle at once, idle to relaxed, two deaths, a revival, stunned.
    /// </summary>
    static readonly (int trigger, int action)[] Reserved = [(1, 2), (1, 3), (1, 4), (1, 6), (5, 1), (5, 2), (5, 3), (6, 1)];

    /// <summary>
    /// Each figure needs a material of its own. Otherwise, a hit on one enemy would make all others of his kind flash, too.
    /// </summary>
    [Fact]
    public void TwoOfAKindShareTheirShapeButNotTheirMaterial()
    {
        var template = Assets.Get<Template>("figures/Wolf");
        var (one, other) = (EngineObject.Instantiate(template).Get<FigureRenderer>()!, EngineObject.Instantiate(template).Get<FigureRenderer>()!);
        Assert.Same(one.Shape, other.Shape);
        Assert.NotSame(one.SharedMaterial, other.SharedMaterial);
    }
}
