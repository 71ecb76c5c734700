/*
 * Checks how an enemy who joins a running fight makes his entrance and when he can first be hit.
 * The constructor calls a truce and picks a place beside the first hero. Join spawns a minion
 * there with the steps a test wants and returns once his model is loaded; SecondsUntilReleased
 * then measures how long he stays out of reach. Tests that need another place or a model that
 * never loads spawn the enemy themselves.
 */
namespace Game.Tests;

public sealed class EntranceTests : IDisposable
{
    readonly RealGame _game = RealGame.InDungeon();
    readonly Vector3 _place;

    public EntranceTests()
    {
        _game.Truce();
        _place = _game.Heroes[0].Transform.Position + new Vector3(0, 0, -1.5f);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Adds a minion to the fight with this entrance. Returns him as soon as his model is loaded.</summary>
    Enemy_Base Join(Action<SpawnSequence> entrance, SceneObject? replacing = null)
    {
        var kind = _game.Enemies[0].enemySO;
        // The entrance must be prepared before the enemy's SpawnSequenceRequest handles the event, as with the surprise boss.
        EventManager.OnEnemySpawned += Prepare;
        var enemy = EventManager.SpawnSurpriseEnemy(kind, _place, Quaternion.Identity, true, null)!.Get<Enemy_Base>()!;
        // The request takes the object to replace after the spawn, but before the model is loaded
        // and the entrance begins.
        enemy.Get<SpawnSequenceRequest>()!.ReplacedObject = replacing;
        _game.Until(() => enemy.animator != null);
        // Without this, the next enemy to spawn would get this entrance too.
        EventManager.OnEnemySpawned -= Prepare;
        return enemy;

        void Prepare(Enemy_Base enemy) => entrance(enemy.GetInChildren<SpawnSequence>()!);
    }

    /// <summary>
    /// Call this right after the spawn, since the time is counted from here. Until the release, the
    /// enemy, his collider and his agent are all disabled; afterwards they work, the request is
    /// gone, and he stands on his place whatever offset his steps gave him.
    /// </summary>
    double SecondsUntilReleased(Enemy_Base enemy)
    {
        double start = Clock.Time;
        Assert.False(enemy.IsEnabled || enemy.Get<Collider>()!.IsEnabled || enemy.Get<WalkAgent>()!.IsEnabled);
        _game.Until(() => enemy.isTargetable);
        Assert.True(enemy.IsEnabled && enemy.Get<Collider>()!.IsEnabled && enemy.Get<WalkAgent>()!.IsOnMesh);
        Assert.Null(enemy.Get<SpawnSequenceRequest>());
        Assert.True(Vector3.Distance(_place, enemy.Transform.Position) < .01f);
        return Clock.Time - start;
    }

    [Fact]
    public void NobodyCanHitANewcomerBeforeAllHisStepsAreOverOrHisTimeIs()
    {
        // With a limit of 10 seconds the WaitStep decides and takes one second; with .3 the limit
        // cuts it short. The move doesn't hold up the next step, and the null entry must be
        // skipped.
        foreach (var (limit, expected) in new[] { (10f, 1.0), (.3f, .3) })
        {
            var enemy = Join(entrance => (entrance.maxDuration, entrance.steps) =
                (limit, [new MoveFromOffsetStep { waitBeforeNextStep = false }, null, new WaitStep()]));
            // The move begins at its offset, four metres above the place.
            Assert.Equal(4, enemy.Transform.Position.Y - _place.Y, .01);
            Assert.Equal(expected, SecondsUntilReleased(enemy), .02);
            enemy.Die();
        }
        // With no steps, he is already targetable when Join returns.
        Assert.True(Join(static entrance => entrance.steps = []).isTargetable);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void WhoComesOutBesideTheGroundStepsOntoIt()
    {
        // Chests stand in holes of the ground, some of them a whole metre from its edge. This mimic appears in such a hole.
        Assert.True(Ground.NearestEdge(_place, out var edge));
        // The point lies just over a metre beyond the edge, against its normal.
        var chest = edge.Point - edge.Normal * 1.05f;
        var mimic = EventManager.SpawnSurpriseEnemy(_game.Enemies[0].enemySO, chest, Quaternion.Identity, true, null)!.Get<Enemy_Base>()!;
        _game.Until(() => mimic.isTargetable);
        Assert.True(mimic.agent.IsOnMesh);
        // He must arrive at the nearest edge, not merely somewhere on the ground.
        Assert.InRange(FlatDistance(edge.Point, mimic.Transform.Position), 0, .1f);
    }

    [Fact]
    public void WhoseModelNeverComesIsLetGoAfterFiveSecondsAndCanBeKilled()
    {
        // Join would wait in vain for an animator here, so the enemy is spawned directly.
        var unseen = PlacementTests.Unseen(_game.Enemies[0].enemySO);
        var enemy = EventManager.SpawnSurpriseEnemy(unseen, _place, Quaternion.Identity, true, null)!.Get<Enemy_Base>()!;
        Assert.Equal(5, SecondsUntilReleased(enemy), .02);
        World.Advance(3);
        // The damage is far above his 5 health, so this one blow must kill him, model or not.
        enemy.TakeDamage(new() { damage = 1000 });
        Assert.DoesNotContain(enemy, _game.Enemies);
        Assert.Contains("figures/Nobody", Assert.Single(_game.Errors));
    }

    [Fact]
    public void StepsFollowTheAnimationAndDoWhatTheySay()
    {
        var (onTouch, hidden, chest) = (new SceneObject("On Touch"), new SceneObject("Hidden"), new SceneObject("Chest"));
        // Each object starts in the opposite state to the one its step must produce, so a skipped
        // step shows.
        onTouch.SetActive(false);
        var trail = new SceneObject("Trail").Add<TrailRenderer>(static trail => trail.IsEmitting = false);
        trail.Object.SetActive(false);
        var shake = new CameraShakeOptions();
        List<CameraShakeOptions> shakes = [];
        EventManager.OnShakeCamera += shakes.Add;
        double halfway = 0;
        var clip = Sounds.Get("DoorOpen");
        // The first two steps don't wait, so the third starts along with them and holds the rest
        // back until half of the animation has played.
        var enemy = Join(entrance => entrance.steps =
        [
            new PlayAnimationStep { triggerNumber = 8, actionNumber = 1, waitBeforeNextStep = false },
            new ActivateOnAnimationEventStep { eventName = "TouchGround", target = onTouch, waitBeforeNextStep = false },
            new WaitForAnimationTimeStep { normalizedTime = .5f },
            new InvokeEventStep { onInvoke = () => halfway = Clock.Time },
            new SetActiveStep { target = hidden, active = false },
            new TrailStep { trail = trail },
            new ParticleStep { particle = new("Dust", static _ => { }), offset = new(0, 2, 0) },
            new PlaySoundStep { clip = clip },
            new HideReplacedObjectStep { destroy = true },
            new CameraShakeStep { cameraShakeOptions = shake },
        ], chest);
        double start = Clock.Time;
        var fall = enemy.animator!.Moveset!.States.Single(static move => move.Numbers == (8, 1)).Clip;
        // The chest is hidden as soon as the newcomer's model is there, well before the step that
        // destroys it.
        Assert.False(chest.ActiveSelf);

        double touched = 0;
        bool isHeard = false;
        // The condition also serves as a probe while time runs. It keeps the last moment at which
        // onTouch was still inactive, and remembers the sound in case its source is gone by the
        // end.
        _game.Until(() =>
        {
            touched = onTouch.ActiveSelf ? touched : Clock.Time;
            isHeard |= Scenes.FindAll<AudioSource>().Exists(source => source.Clip == clip);
            return enemy.isTargetable;
        });
        // The steps are finished halfway through, but he is released only when the animation is
        // over.
        Assert.Equal(fall.Length, Clock.Time - start, .05);
        Assert.Equal(fall.Length / 2, halfway - start, .05);
        Assert.Equal(fall.Events.First(static happening => happening.Name == "TouchGround").Time, touched - start, .05);
        // The variable was never cleared, so comparing it with null relies on a destroyed object
        // counting as null.
        Assert.True(isHeard && !hidden.ActiveSelf && trail is { IsEmitting: true, IsRunning: true } && chest == null);
        Assert.Equal(_place.Y + 2, SceneObject.Find("Dust(Clone)")!.Transform.Position.Y, .01);
        Assert.Contains(shake, shakes);
        Assert.Empty(_game.Errors);
    }
}
