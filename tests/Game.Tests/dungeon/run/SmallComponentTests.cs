/*
 * Checks small scene components one at a time in a CoreGame, without starting a dungeon. Each test
 * builds bare objects, adds the component and then moves the clock, switches the object off and
 * on, or changes the game's state before adding it. The CoreGame is created anew for each test and
 * disposed after it.
 */
namespace Game.Tests;

public sealed class SmallComponentTests : IDisposable
{
    readonly CoreGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnEffectFollowsItsFighterWhileBothLast()
    {
        var (fighter, effect) = (new SceneObject("Fighter"), new SceneObject("Effect"));
        // The effect keeps the distance it had at Init: (3, 1, 4) plus (0, 2, 0) gives (3, 3, 4),
        // even after the fighter is gone.
        effect.Transform.Position = new(0, 2, 0);
        effect.Add<FollowObjectsTransform>().Init(fighter.Transform);
        effect.Add<DestroyByTime>().Init(1);
        fighter.Transform.Position = new(3, 1, 4);
        World.Advance(.5);
        EngineObject.Destroy(fighter);
        // The lifetime of one second stands still with the clock. Half a second has passed, the
        // two at scale 0 don't count, .45 makes .95, and .1 more ends it.
        Clock.Scale = 0;
        World.Advance(2);
        Assert.Equal(new(3, 3, 4), effect.Transform.Position);

        Clock.Scale = 1;
        World.Advance(.45);
        Assert.True(effect.Exists());
        World.Advance(.1);
        Assert.False(effect.Exists());
    }

    [Fact]
    public void WhatIsShownAgainIsAsItWasAtFirst()
    {
        var card = new SceneObject("Card", isRect: true);
        card.Transform.LocalPosition = new(5, 6, 0);
        var group = card.Add<CanvasGroup>();
        card.Add<GameobjectOriginalPositionAndAlphaReseter>();
        var prop = new SceneObject("Prop");
        prop.Transform.Position = new(1, 2, 3);
        prop.Add<GameobjectPositionAndRotationReseter>();
        // The opacity belongs to the card, so only the card's turn starts from 0 and proves that
        // it is restored.
        foreach (var thing in new[] { card, prop })
        {
            (thing.Transform.LocalPosition, thing.Transform.EulerAngles, group.Opacity) = (new(9), new(0, 90, 0), thing == card ? 0 : 1);
            thing.SetActive(false);
            thing.SetActive(true);
            Assert.Equal(1, group.Opacity);
        }
        Assert.Equal(new(5, 6, 0), card.Transform.LocalPosition);
        Assert.Equal((new(1, 2, 3), Quaternion.Identity), (prop.Transform.Position, prop.Transform.Rotation));
    }

    [Theory]
    [InlineData(Biome.Cemetery, false)]
    [InlineData(Biome.Grasslands, true)]
    public void DecorationKnowsItsLandscapeAndFoliageThePerformanceMode(Biome biome, bool isPerformanceMode)
    {
        (_game.State.currentDungeon_SO, _game.State.gameSettingsData) = (new() { biome = biome }, new() { isPerformanceMode = isPerformanceMode });
        var (grave, fern) = (new SceneObject("Grave"), new SceneObject("Fern"));
        var candle = new SceneObject("Candle", grave.Transform);
        // The candle starts switched off, so the controller on its parent must be what lights it.
        candle.SetActive(false);
        grave.Add<DungeonObjectController>(static mark => mark.biomeToActivate = Biome.Cemetery);
        fern.Add<FoliageVisibilityController>();
        Assert.Equal((biome == Biome.Cemetery, !isPerformanceMode), (candle.ActiveInHierarchy, fern.ActiveSelf));
    }
}
