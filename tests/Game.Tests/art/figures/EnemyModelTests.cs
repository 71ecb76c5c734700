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

    /// <summary>A fight finds these by name and type.</summary>
    [Theory]
    [InlineData("figures/Goblin")]
    [InlineData("figures/Spider Elite")]
    [InlineData("figures/Troll Boss")]
    public void AModelCarriesWhatAFightLooksFor(string address)
    {
        var model = EngineObject.Instantiate(Assets.Get<Template>(address));
        var limbs = model.Get<CharacterLimbs>()!;
        Assert.All(typeof(CharacterLimbs).GetFields(), limb => Assert.NotNull(limb.GetValue(limbs)));
        Assert.Same(Assert.Single(Renderer.All.OfType<FigureRenderer>()), Assert.Single(model.Get<Character_Object_References>()!.shader));
        float height = model.Transform.Children.Single(static child => child.Object.Name == "DamageNumberSpawnPos").Position.Y;
        Assert.True(height > limbs.head.Transform.Position.Y, "Numbers rise above the head.");
    }

    /// <summary>One that is hit mustn't make the others flash.</summary>
    [Fact]
    public void TwoOfAKindShareTheirShapeButNotTheirMaterial()
    {
        var template = Assets.Get<Template>("figures/Wolf");
        var (one, other) = (EngineObject.Instantiate(template).Get<FigureRenderer>()!, EngineObject.Instantiate(template).Get<FigureRenderer>()!);
        Assert.Same(one.Shape, other.Shape);
        Assert.NotSame(one.SharedMaterial, other.SharedMaterial);
    }
}
