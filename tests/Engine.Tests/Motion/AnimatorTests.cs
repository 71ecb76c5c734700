/*
 * Drives animated figures through simulated time and checks the states they report, the events
 * they call and the places their joints reach. For each test, a seeded world is started and the
 * models are read before the test body runs. A test then adds a figure, sets its parameters as a
 * game would, and lets time pass with World.Advance or World.Step before it asks for results.
 * Fighter sits on the same object as the animator and logs the events that reach it, while
 * Puppeteer gives the animator a goal for one hand.
 */
namespace Engine.Tests;

sealed class Fighter : Component
{
    /// <summary>
    /// Holds the names in the order in which the calls arrive. Tests compare the whole list, so a
    /// missing, doubled or misplaced event fails them.
    /// </summary>
    public readonly List<string> Calls = [];

    public void Hit() => Calls.Add("Hit");
    public void Cast() => Calls.Add("Cast");
    public void Footstep() => Calls.Add("Footstep");
    public void AttackEnd() => Calls.Add("AttackEnd");
    public void DeathEnd() => Calls.Add("DeathEnd");
    public void UltimateStart() => Calls.Add("UltimateStart");
    public void UltimateEnd() => Calls.Add("UltimateEnd");
}

sealed class Puppeteer : Component
{
    public Vector3 Goal;

    /// <summary>
    /// Goal is read anew at each call, so a test may set it after adding the component.
    /// </summary>
    protected override void HandGoals(Animator animator)
    {
        animator.SetHandGoal(Joint.ForeR, Goal, Quaternion.Identity);
        animator.SetHandGoalWeight(Joint.ForeR, 1, 1);
    }
}

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the world already exists when the
    /// models are read.
    /// </summary>
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public AnimatorTests() => Models.Read();

    public void Dispose() => _world.Dispose();

    static (Animator, Fighter) Add(string model = "Bandit")
    {
        var animator = Figure.Add(model, null);
        return (animator, animator.Object.Add<Fighter>());
    }

    /// <summary>
    /// Only sets parameters: the two numbers choose the move and the trigger asks for it. Tests let
    /// the world step, or call Update(0), before they look at the outcome. For the Bandit, (2, 1)
    /// leads to "Slash", (5, 1) to "FallBack" and (6, 1) to "Stun".
    /// </summary>
    static void StartMove(Animator animator, int trigger, int action)
    {
        animator.SetInteger("TriggerNumber", trigger);
        animator.SetInteger("ActionNumber", action);
        animator.SetTrigger("Trigger");
    }

    /// <summary>
    /// Copies the translations into a new array, so that an earlier result stays as it was when the
    /// joints move on.
    /// </summary>
    static Vector3[] Places(Animator animator)
    {
        var places = new Vector3[Skeleton.Joints];
        for (int i = 0; i < places.Length; i++)
            places[i] = animator.Joints[i].Translation;
        return places;
    }

    [Theory]
    [InlineData(1 / 240.0)]
    [InlineData(1 / 60.0)]
    [InlineData(.1)]
    [InlineData(.33)]
    public void EveryEventIsCalledOnceAndInOrderHoweverLongFramesAre(double frame)
    {
        var (animator, fighter) = Add();
        for (int i = 0; i < 3; i++)
        {
            StartMove(animator, 2, 1);
            // This is four of the longest frames (4 × .33 s) and enough for the move to return to
            // "Idle", so each round starts from rest. With .33 s a single frame can step right
            // over the moment of an event, which must be called all the same.
            World.Advance(1.32, frame);
            Assert.Equal("Idle", animator.GetCurrentState().Name);
        }
        Assert.Equal(["Hit", "AttackEnd", "Hit", "AttackEnd", "Hit", "AttackEnd"], fighter.Calls);
    }

    [Fact]
    public void AttackSpeedMakesTheHitComeSooner()
    {
        var (animator, fighter) = Add();
        animator.SetFloat("AttackSpeed", 2);
        StartMove(animator, 2, 1);
        // The list must hold "Hit" but not yet "AttackEnd", so the time has to fall between the
        // two events at this speed.
        World.Advance(.17);
        Assert.Equal(["Hit"], fighter.Calls);
    }

    [Fact]
    public void TheDeadStayDownUntilTheyAreRevived()
    {
        var (animator, fighter) = Add();
        StartMove(animator, 5, 1);
        // Far longer than the fall itself: the state must hold at its end, and "DeathEnd" must not
        // be called again while the figure lies there.
        World.Advance(20);
        Assert.Equal(["DeathEnd"], fighter.Calls);
        Assert.Equal("FallBack", animator.GetCurrentState().Name);
        Assert.False(animator.AllowsMove);
        Assert.True(animator.Joints[(int)Joint.Head].Translation.Y < .4f);
        // Action 3 of the same trigger number is the way back up. It must be accepted from the
        // state in which moving is not allowed.
        StartMove(animator, 5, 3);
        World.Advance(2);
        Assert.Equal("Idle", animator.GetCurrentState().Name);
    }

    /// <summary>A fighter waits for the event "UltimateEnd". If an interruption could prevent it, he would wait for ever.</summary>
    [Fact]
    public void AnUltimateEndsWhateverInterruptsIt()
    {
        var (animator, fighter) = Add();
        StartMove(animator, 7, 1);
        World.Advance(3);
        // The undisturbed run shows all the events of the move. The interrupted runs below must
        // keep the first and the last and lose those between.
        Assert.Equal(["UltimateStart", "Hit", "Footstep", "AttackEnd", "UltimateEnd"], fighter.Calls);
        // The first interruption is another move, the second switches the object off. The second
        // round starts its ultimate .1 s after the fall began, so the move must also be able to
        // replace a fall.
        foreach (var interrupt in (Action[])[() => StartMove(animator, 5, 1), () => animator.Object.SetActive(false)])
        {
            fighter.Calls.Clear();
            StartMove(animator, 7, 1);
            World.Advance(.2);
            interrupt();
            // The end has to be called by the interruption, since the movement itself no longer
            // gets that far. After SetActive(false) it must even reach a fighter whose object is
            // inactive.
            World.Advance(.1);
            Assert.Equal(["UltimateStart", "UltimateEnd"], fighter.Calls);
        }
    }

    /// <summary>The game ends a stun with "EndLoopBool", which then stays on for a second. It must not end the next stun, too.</summary>
    [Fact]
    public void AnOldEndDoesNotEndANewLoop()
    {
        var (animator, _) = Add();
        StartMove(animator, 6, 1);
        // A stun is a loop: after 5 s it still runs, because nothing has ended it.
        World.Advance(5);
        Assert.Equal("Stun", animator.GetCurrentState().Name);
        animator.SetBool("EndLoopBool", true);
        World.Advance(.5);
        Assert.Equal("Idle", animator.GetCurrentState().Name);
        // The new stun is asked for .5 s after the bool was set, within the second for which it
        // stays on. The loop must therefore tell an end set before it began from one set
        // afterwards.
        StartMove(animator, 6, 1);
        World.Advance(.5);
        Assert.Equal("Stun", animator.GetCurrentState().Name);
        // The test never sets the bool to false in between, yet setting it again must count as a
        // new end.
        animator.SetBool("EndLoopBool", true);
        World.Advance(.5);
        Assert.Equal("Idle", animator.GetCurrentState().Name);
    }

    [Fact]
    public void ATransitionTellsBothStatesAndUpdateZeroAnswersAtOnce()
    {
        var (animator, _) = Add();
        World.Advance(1);
        StartMove(animator, 2, 1);
        // No time passes, but the trigger is evaluated. Until the transition is over, the old
        // state remains the current one and the new one is the next.
        animator.Update(0);
        Assert.True(animator.IsInTransition());
        Assert.Equal(Animator.Hash("Idle"), animator.GetCurrentState().ShortNameHash);
        Assert.Equal(Animator.Hash("Slash"), animator.GetNextState().ShortNameHash);
        // Half of the movement is over after .425 s, so it lasts about .85 s, and its time counts
        // from the start of the transition, not from its end.
        World.Advance(.425);
        Assert.False(animator.IsInTransition());
        Assert.InRange(animator.GetCurrentState().NormalizedTime, .49f, .51f);
        Assert.Contains(animator.GetCurrentClips()[0].Events, happening => happening.Name == "Hit");
    }

    /// <summary>With a second layer, the arms can strike while the legs go on walking. The events of both layers are called.</summary>
    [Fact]
    public void TheSecondLayerHasItsOwnTrigger()
    {
        var (animator, fighter) = Add();
        // Takes the states of "biped" over into a layered moveset. Both layers read the same two
        // numbers; which of them strikes depends on the trigger alone.
        animator.Moveset = new Moveset("Layered", Moveset.Get("biped").States, isLayered: true);
        animator.SetInteger("TriggerNumber", 2);
        animator.SetInteger("ActionNumber", 1);
        animator.SetTrigger("SecondTrigger");
        World.Advance(.2);
        Assert.Equal(("Idle", "Slash"), (animator.GetCurrentState(0).Name, animator.GetCurrentState(1).Name));
        // The strike runs in layer 1 only. Layer 0 is still in "Idle", and so walking stays
        // allowed.
        Assert.True(animator.AllowsMove);
        World.Advance(1);
        Assert.Equal(["Hit", "AttackEnd"], fighter.Calls);
        // A hash of 0 means that the layer plays nothing: after its move the second layer empties
        // instead of going to "Idle".
        Assert.Equal(0, animator.GetCurrentState(1).ShortNameHash);
        animator.SetTrigger("Trigger");
        animator.SetTrigger("SecondTrigger");
        World.Advance(.5);
        // Both layers strike at once and each calls its own "Hit", which adds two. After .5 s
        // neither has reached "AttackEnd".
        Assert.Equal(["Hit", "AttackEnd", "Hit", "Hit"], fighter.Calls);
    }

    [Fact]
    public void WithoutAMovesetNothingHasAnyEffect()
    {
        var thing = new SceneObject("Statue").Add<Animator>();
        thing.SetFloat("AttackSpeed", 3);
        thing.SetTrigger("Trigger");
        World.Advance(.1);
        // Without a moveset there are no parameters, so the 3 is dropped without an error and
        // reading gives 0.
        Assert.Equal(0, thing.GetFloat("AttackSpeed"));
        Assert.Empty(thing.Parameters);
        Assert.Equal(0, thing.GetCurrentState().ShortNameHash);
    }

    /// <summary>Interrupts movements by others at random times. No joint may jump.</summary>
    [Theory]
    [InlineData("Bandit")]
    [InlineData("Wolf")]
    [InlineData("Spider")]
    [InlineData("Ghost")]
    [InlineData("Mimic")]
    public void MovementsFlowIntoEachOther(string model)
    {
        var (animator, _) = Add(model);
        // The fixed seed repeats the same moves and pauses in each run, so a failure can be
        // reproduced.
        var random = new Random(3);
        (int, int)[] all = [(1, 4), (1, 2), (2, 1), (2, 2), (3, 1), (4, 1), (5, 1), (5, 3), (6, 1)];
        World.Advance(.5);
        var before = Places(animator);
        for (int i = 0; i < 60; i++)
        {
            var (trigger, action) = all[random.Next(all.Length)];
            StartMove(animator, trigger, action);
            // Draws 4 to 49 frames, about .03 to .41 s, so a new move may come while the
            // transition to the last one is still running.
            for (int frame = random.Next(4, 50); frame > 0; frame--)
            {
                World.Step(1 / 120.0);
                var now = Places(animator);
                for (int joint = 0; joint < now.Length; joint++)
                {
                    // Compares neighbouring frames, including the one in which a new move sets in.
                    // At 120 frames a second, .22 per frame still allows a speed of 26.4 per
                    // second, so only real jumps fail.
                    Assert.True(Vector3.Distance(before[joint], now[joint]) < .22f,
                        $"{(Joint)joint} jumps {Vector3.Distance(before[joint], now[joint])} in {animator.GetCurrentState().Name}.");
                }
                before = now;
            }
        }
    }

    [Theory]
    [InlineData("Bandit", 1.2f)]
    [InlineData("Bandit", 2.8f)]
    [InlineData("Bandit", 5)]
    [InlineData("Giant", 3)]
    [InlineData("Hero", 4)]
    [InlineData("Goblin", 2)]
    [InlineData("Wolf", 1)]
    [InlineData("Wolf", 5)]
    public void FeetDoNotSlide(string model, float pace)
    {
        var (animator, fighter) = Add(model);
        var skeleton = animator.Skeleton!;
        var before = new Vector3?[skeleton.Feet.Length];
        float slid = 0, went = 0;
        for (int i = 0; i < 600; i++)
        {
            // The figure is pushed from outside and no parameter is set, so its change of place is
            // the only sign of its pace. At 1.2 it goes .01 per step.
            animator.Transform.Position += new Vector3(0, 0, pace / 120);
            World.Step(1 / 120.0);
            var matrices = new Matrix4x4[Skeleton.Joints];
            animator.Place(matrices);
            float least = float.MaxValue;
            for (int foot = 0; foot < before.Length; foot++)
            {
                var place = Vector3.Transform(skeleton.Sole(skeleton.Feet[foot]), matrices[(int)skeleton.Feet[foot]]);
                // A sole below .035 counts as on the ground. The first 120 steps, one second, are
                // left out so that the gait can settle, and a foot needs a place from the step
                // before.
                if (place.Y < .035f && before[foot] is { } last && i > 120)
                    least = MathF.Min(least, MathF.Abs(place.Z - last.Z));
                before[foot] = place;
            }
            // When no foot is near the ground, as in a leap, the step adds to neither sum.
            if (least < float.MaxValue)
            {
                slid += least;
                went += pace / 120;
            }
        }
        // At pace 1.2 the carrying foot may slip .003 per step on average. If no foot ever came
        // down, both sums would be 0 and the strict comparison would fail.
        Assert.True(slid < went * .3f, $"feet slide {slid / went:p0} of the way");
        Assert.Contains("Footstep", fighter.Calls);
    }

    [Fact]
    public void HandsReachTheirGoalsAndCarryWhatIsMountedOnThem()
    {
        var (animator, _) = Add();
        var puppeteer = animator.Object.Add<Puppeteer>();
        puppeteer.Goal = new(-.1f, 1.1f, .35f);
        var slot = new SceneObject("Weapon", animator.Transform);
        // The tip lies at the origin of the slot, so its position shows where the mount puts the
        // slot.
        var tip = new SceneObject("Tip", slot.Transform);
        animator.Mount(slot.Transform, Joint.ForeR, Animator.Palm);
        World.Advance(.5);
        Assert.True(Vector3.Distance(puppeteer.Goal, tip.Transform.Position) < .06f, $"the hand is at {tip.Transform.Position}");
        animator.Transform.Position += new Vector3(5, 0, 0);
        // No step comes between the move and the question. The tip was near x = -.1 and must
        // follow to about 4.9 at once.
        Assert.True(tip.Transform.Position.X > 4);
    }

    [Fact]
    public void ACrowdFightsWithoutGarbage()
    {
        // Measures what stepping an empty world allocates. The crowd must not add a single byte to
        // that.
        long empty = Garbage(static () => World.Step(1 / 60.0));
        string[] models = ["Bandit", "Wolf", "Spider", "Ghost", "Mimic"];
        var crowd = Enumerable.Range(0, 40).Select(i => Figure.Add(models[i % 5], null)).ToArray();
        var group = new SceneObject("Group").Add<TargetGroup>();
        group.targets = [.. crowd.Select(animator => new TargetSlot(animator.Transform, 1, 1))];
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Object.Add<CameraBrain>();
        new SceneObject("View").Add<VirtualCamera>(view => (view.Follow, view.Framing) = (group.Transform, new()));
        Tweens.To(() => eye.Near, value => eye.Near = value, 1, 3).LoopForever(yoyo: true);
        var renderers = crowd.Select(animator => animator.Get<FigureRenderer>()!).ToArray();
        int frame = 0;
        long fighting = Garbage(() =>
        {
            frame++;
            for (int i = 0; i < crowd.Length; i++)
            {
                // Spreads the strikes: each figure strikes every 50 frames, figure 0 in frame 50
                // and figure 1 in frame 49. Each therefore strikes six times within the 300
                // measured steps.
                if ((frame + i) % 50 == 0)
                    StartMove(crowd[i], 2, 1 + i % 2);
                crowd[i].Transform.Position += new Vector3(0, 0, .02f);
            }
            World.Step(1 / 60.0);
            foreach (var renderer in renderers)
                _ = renderer.Joints;
        });
        Assert.Equal(empty, fighting);

        static long Garbage(Action step)
        {
            // These steps let code be compiled and buffers grow before the count begins. Only
            // allocations of the calling thread are counted.
            for (int i = 0; i < 200; i++)
                step();
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 300; i++)
                step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
