using static Game.CharacterClass;

namespace Game.Tests;

public sealed class DungeonCameraTests : IDisposable
{
    readonly RealGame _game = RealGame.InDungeon([Mage, Warrior, Rogue], static () => RealGame.SmallDungeon(TileKind.Room));
    readonly CameraInGame _camera = Scenes.Find<CameraInGame>()!;
    readonly List<PlayableCharacter_Base> _heroes;

    public DungeonCameraTests()
    {
        _heroes = _game.Heroes;
        _game.Truce();
        // The heroes must stay where a test puts them, even if that isn't on the floor.
        Scenes.FindAll<WalkAgent>().ForEach(static agent => agent.IsEnabled = false);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Puts the heroes on a line, and waits until the camera has reacted.</summary>
    void Stand(params float[] places)
    {
        for (int i = 0; i < places.Length; i++)
            _heroes[i].Transform.Position = At(places[i], 0, 100);
        World.Advance(2.1, frame: .05);
    }

    static float[] Weights(TargetGroup group) => [.. group.targets.Select(static slot => slot.target.Exists() ? slot.weight : -1)];

    [Fact]
    public void AHeroWhoIsSeenBesideTheColumnOfAWideWindowHasNoMarker()
    {
        Input.ScreenSize = new(1920, 1080);
        Stand(0, 1, 2);
        foreach (var (aside, markers) in ((float, int)[])[(10, 0), (40, 1)])
        {
            _heroes[2].Transform.Position = At(aside, 0, 100);
            World.Advance(.05, frame: .05);
            Assert.True(Math.Abs(Camera.Main!.WorldToViewport(_heroes[2].Transform.Position).X - .5f) > .17f);
            Assert.Equal(markers, Scenes.FindAll<HeroIndicatorInGame>().Count(static marker => marker.bg.Object.ActiveInHierarchy));
        }
    }

    [Fact]
    public void WhoStraysIsLeftOutUntilHeIsBackAndAMarkerLeadsToHim()
    {
        foreach (var (places, weights) in ((float[], float[])[])
        [
            ([0, 6, 13], [1, 1, 1]),
            ([0, 20, 40], [1, 0, 0]),
            ([0, 1, 2], [1, 1, 1]),
            ([30, 0, 1], [0, 1, 1]),
            // The first hero is too near to leave the view, but too far away to return to it.
            ([13, 0, -.5f], [0, 1, 1]),
            ([0, 1, 2], [1, 1, 1]),
            ([0, 2, 15], [1, 1, 0]),
            ([0, 30, 1], [1, 0, 1]),
        ])
        {
            Stand(places);
            Assert.Equal(weights, Weights(_camera.ctg));
        }

        Hand.Tap(Assert.Single(Scenes.FindAll<HeroIndicatorInGame>(), static marker => marker.bg.Object.ActiveInHierarchy).Object);
        Stand(0, 30, 1);
        Assert.Equal([0, 1, 0], Weights(_camera.ctg));
        Assert.InRange(Camera.Main!.WorldToViewport(_heroes[1].Transform.Position).X, .2f, .8f);

        // The only hero in view dies.
        _heroes[1].Die();
        Stand(0, 30, 1);
        Assert.Equal([1, -1, 1], Weights(_camera.ctg));
        Assert.Equal([_heroes[0], _heroes[2]], _game.Run.playableGroup);

        _heroes[0].Die();
        Assert.Equal([1, -1, -1], Weights(_camera.ctg));
        Assert.Same(_heroes[2].Transform, _camera.ctg.targets[0].target);
        var enemies = _game.Enemies;
        foreach (var enemy in enemies.Take(3))
            EventManager.AddEnemyToCameraFollow(enemy.Object, true);
        Stand();
        Assert.Equal([enemies[1].Transform, enemies[2].Transform], _camera.ctg.targets[1..].Select(static slot => slot.target));
        enemies[2].Die();
        Stand();
        Assert.Equal([1, .5f, -1], Weights(_camera.ctg));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void ABossTakesTheCameraAndASurpriseBossGivesItBack()
    {
        var (boss, cage) = (_game.Enemies[^1], new SceneObject("Cage"));
        boss.Transform.Position = cage.Transform.Position = At(5, 0, 100);
        _camera.HeroRescueCage = cage;
        _camera.AddNewGameobjectToCameraGroup(cage);
        _heroes[0].Die();
        Stand(0, 1, 2);
        _heroes[2].Transform.Position = At(31, 0, 100);

        EventManager.AddBossToCameraFollow(boss.Object);
        Assert.Equal([-1, 1, 0, 1, 1], Weights(_camera.ctg_Boss));
        Assert.Equal([boss.Transform, cage.Transform], _camera.ctg_Boss.targets[3..].Select(static slot => slot.target));
        Stand(0, 1, 31);
        Assert.False(_camera.vcam.IsActiveAndEnabled);
        EventManager.CharacterIndicatorClickedInGame(_heroes[2].characterData!);
        Stand(0, 1, 31);
        Assert.Equal(0, _camera.ctg_Boss.targets[2].weight);

        // A hero leaves the view during the boss fight, and returns.
        Stand(0, 1, 2);
        Stand(0, 31, 2);
        Assert.Equal([-1, 0, 1, 1, 1], Weights(_camera.ctg_Boss));
        Stand(0, 1, 2);
        Assert.Equal([-1, 1, 1, 1, 1], Weights(_camera.ctg_Boss));

        EventManager.RemoveBossFromCameraFollow(boss.Object);
        Stand();
        Assert.Equal([-1, 1, 1, 1], Weights(_camera.ctg));
        Assert.True(_camera.vcam.IsActiveAndEnabled && !_camera.ctg_Boss.IsActiveAndEnabled);
        Assert.Equal([-1, -1, -1, -1], Weights(_camera.ctg_Boss));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void TheLightStaysOverTheLiving()
    {
        var light = Scenes.Find<PlayableCharacterLightObject>()!.spotlight!.Transform;
        float height = light.Position.Y;
        _heroes[0].Die();
        World.Advance(seconds: .1);
        var middle = ((_heroes[1].Transform.Position + _heroes[2].Transform.Position) / 2) with { Y = height };
        Assert.Equal(0, Vector3.Distance(middle, light.Position), .05f);

        var last = light.Position;
        foreach (var hero in _heroes[1..])
            hero.Die();
        World.Advance(seconds: .1);
        Assert.Equal(last, light.Position);
    }
}
