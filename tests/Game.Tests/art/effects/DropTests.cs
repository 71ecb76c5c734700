using Tests;

namespace Game.Tests;

public sealed class DropTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 3 });

    public DropTests()
    {
        string content = Shortcut.Content;
        StringTables.Load(content);
        Model.ReadAll(content);
        Effects.Register();
        Drops.Register();
        Numbers.Register();
        new SceneObject("Ground") { Layer = Marks.FloorLayer }.Add<BoxCollider>(static box =>
            (box.Centre, box.Size) = (new(0, -.5f, 0), new(20, 1, 20)));
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void AnItemLeavesALightOfItsRarityAndClearsItselfAway()
    {
        var item = EngineObject.Instantiate(Assets.Get<Template>("drops/Item"));
        item.GetInChildren<ItemDropParticleTrigger>()!.SetRarity(Rarity.Epic);
        var cleaner = item.GetInChildren<Drop_Item>()!;
        cleaner.Init();
        World.Advance(2.5);
        var light = Assert.Single(Scenes.FindAll<ParticleSystem>().Select(static system => system.Transform.Parent!.Object).Distinct(),
            static effect => effect.Name.StartsWith("Loot", StringComparison.Ordinal));
        Assert.Equal("Loot Epic(Clone)", light.Name);
        World.Advance(1);
        Assert.True(item.IsDestroyed && !light.IsDestroyed);
        World.Advance(8);
        Assert.True(light.IsDestroyed && cleaner.IsDestroyed);
    }

    [Fact]
    public void AGoldPileTellsWhenItHasSprungUp()
    {
        var pile = EngineObject.Instantiate(Assets.Get<Template>("drops/Gold")).Get<Drop_Gold>()!;
        bool isUp = false;
        pile.particleStopListener.Listen(() => isUp = true);
        Assert.False(pile.goldObj.ActiveSelf || pile.goldCollectParticle.ActiveSelf);
        World.Advance(2);
        Assert.True(isUp);
        pile.goldCollectParticle.SetActive(true);
        World.Step(.02);
        Assert.InRange(pile.goldCollectParticle.Get<ParticleSystem>()!.Count, 1, 20);
    }

    [Theory]
    [InlineData(CombatTextType.Damage, 1234.9, "1,234")]
    [InlineData(CombatTextType.TakeDamage, 0, "0")]
    [InlineData(CombatTextType.Crit, 7.9, "7")]
    [InlineData(CombatTextType.Heal, 85, "85")]
    [InlineData(CombatTextType.ClickDamage, 2, "2")]
    [InlineData(CombatTextType.Dodge, 5, "Dodge")]
    public void ANumberRisesVanishesAndComesAgain(CombatTextType type, double amount, string expected)
    {
        var number = EngineObject.Instantiate(Assets.Get<Template>($"numbers/{type}")).Get<CombatText>()!;
        Assert.False(number.Object.ActiveSelf);
        for (int i = 0; i < 2; i++)
        {
            number.Play(amount);
            World.Advance(.5);
            Assert.Equal((expected, 1), (number.text.Text, number.text.Colour.A));
            Assert.True(number.Object.ActiveSelf && number.Risen > .5f);
            World.Advance(.5);
            Assert.False(number.Object.ActiveSelf);
        }
    }
}
