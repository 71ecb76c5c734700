/*
 * Checks the order in which objects and components are created, enabled, started, updated and
 * destroyed, and what happens when callbacks change the tree or throw. Nearly every test opens a
 * Stage and puts Witness components on objects; these log each call by name, and their "on"
 * entries run extra code inside a call. As used here, Told returns the log as one text and empties
 * it, leaving out entries that match its arguments. Comparing that text after each World.Step or
 * direct call fixes both the order and the absence of further calls.
 */
namespace Engine.Tests;

public sealed class LifeCycleTests
{
    /// <summary>
    /// One step of this length holds one physics step, and two such lengths in a single step hold
    /// two.
    /// </summary>
    const double Frame = .02;

    [Fact]
    public void AllOfASceneIsCreatedAndEnabledBeforeAnythingStarts()
    {
        using var stage = new Stage();
        Scenes.Describe("Camp", () =>
        {
            var fire = Witness.On("Fire");
            Witness.On("Smoke", fire.Transform);
            fire.Object.Add<Witness>(second => second.label = "Sparks");
            Witness.On("Tent");
        });
        Scenes.Loaded += (scene, mode) => Witness.Seen.Add($"{scene.Name} loaded");
        Scenes.Load("Camp");
        // Load only asks for the scene; it is built in the next step.
        Assert.Equal("", Witness.Told());

        World.Step(Frame);

        // Creating and enabling go together for each component: first those on the same object,
        // then the children. Starting waits until the whole scene is there, and then each round
        // runs through all of them before the next begins.
        Assert.Equal("Fire created, Fire enabled, Sparks created, Sparks enabled, Smoke created, Smoke enabled, Tent created, Tent enabled, "
            + "Camp loaded, Fire started, Sparks started, Smoke started, Tent started, "
            + "Fire physics, Sparks physics, Smoke physics, Tent physics, Fire frame, Sparks frame, Smoke frame, Tent frame, "
            + "Fire late, Sparks late, Smoke late, Tent late", Witness.Told());
    }

    [Fact]
    public void AFrameGoesFromPhysicsToTheEndOfTheFrame()
    {
        using var stage = new Stage();
        var hero = Witness.On("Hero");
        World.Draw = () => Witness.Seen.Add("drawn");
        // Gets the first start out of the way, so that the log below holds a plain frame.
        World.Step(Frame);
        hero.StartRoutine(Say("routine", Wait.NextFrame));
        hero.StartRoutine(Say("physics routine", Wait.PhysicsStep));
        hero.StartRoutine(Say("end of frame", Wait.EndOfFrame));
        MainThread.Call(() => Witness.Seen.Add("task"));
        Witness.Told();

        // Twice the frame length gives two physics steps but one frame. The physics routine goes
        // on after the first of them and is not called again.
        World.Step(2 * Frame);

        Assert.Equal("Hero physics, physics routine, Hero physics, Hero frame, routine, task, Hero late, drawn, end of frame", Witness.Told());
    }

    /// <summary>
    /// Waits once and then logs, so the place of its entry shows when the engine resumes that kind
    /// of wait.
    /// </summary>
    static IEnumerator<Wait> Say(string what, Wait wait)
    {
        yield return wait;
        Witness.Seen.Add(what);
    }

    [Fact]
    public void ActivatingRunsEverythingInsideTheCallParentsFirst()
    {
        using var stage = new Stage();
        var panel = Witness.On("Panel", active: false);
        Witness.On("Button", panel.Transform);
        Witness.On("Hidden", panel.Transform, active: false);
        Assert.Equal("", Witness.Told());

        panel.Object.SetActive(true);
        Assert.Equal("Panel created, Panel enabled, Button created, Button enabled", Witness.Told());
        // Switched off before any step, so nothing has started yet. Starting is made up for in the
        // first step after the panel is active again, while creation is not repeated.
        panel.Object.SetActive(false);
        Assert.Equal("Panel disabled, Button disabled", Witness.Told());
        World.Step(Frame);
        panel.Object.SetActive(true);
        Assert.Equal("Panel enabled, Button enabled", Witness.Told());
        World.Step(Frame);
        Assert.Equal("Panel started, Button started", Witness.Told("physics", "frame", "late"));
    }

    [Fact]
    public void ACopyIsCompleteWhenItsPartsAreCreated()
    {
        using var stage = new Stage();
        Witness? found = null;
        var troll = new Template("Troll", troll =>
        {
            troll.Add<Witness>(body => body.on["created"] = () =>
                found = body.GetInChildren<Witness>()!.Transform.Find("Club")?.Object.Get<Witness>());
            Witness.On("Club", troll.Transform);
        });

        var copy = EngineObject.Instantiate(troll, new(1, 2, 3), Quaternion.Identity);

        Assert.Equal("Club", found!.Name);
        Assert.Equal("Troll(Clone) created, Troll(Clone) enabled, Club created, Club enabled", Witness.Told());
        Assert.Equal(new(1, 2, 3), copy.Transform.Position);
    }

    [Fact]
    public void ARecipeThatFailsLeavesNothingBehind()
    {
        using var stage = new Stage();
        var broken = new Template("Broken", thing =>
        {
            Witness.On("Part", thing.Transform);
            // Fails after a part was made. The part must neither hear any call nor remain in the
            // scene.
            throw new InvalidOperationException();
        });
        Assert.Throws<InvalidOperationException>(() => EngineObject.Instantiate(broken));
        World.Step(Frame);
        Assert.Equal("", Witness.Told());
        Assert.Empty(Scenes.Everything());
    }

    [Fact]
    public void ADestroyedThingExistsUntilTheFrameEndsAndThenEqualsNull()
    {
        using var stage = new Stage();
        var chest = Witness.On("Chest");
        var lid = Witness.On("Lid", chest.Transform);
        bool allThere = false;
        // The chest hears of its destruction first, but both must still exist when the lid is
        // told, so that callbacks can use their surroundings.
        lid.on["destroyed"] = () => allThere = chest.Exists() && lid.Transform.Parent!.Object.Exists();
        World.Step(Frame);
        Witness.Told();

        EngineObject.Destroy(chest.Object);
        Assert.True(chest != null);
        World.Step(Frame);

        Assert.Equal("Chest disabled, Lid disabled, Chest destroyed, Lid destroyed", Witness.Told("physics", "frame", "late"));
        Assert.True(allThere);
        // The comparison with null is overloaded and also true for destroyed things. "is null"
        // ignores overloads, which is why OrNull has to return a real null.
        Assert.True(chest == null && lid == null && lid.OrNull() is null);
    }

    /// <summary>A row of a list may be moved after its screen was destroyed, for example by a late answer from the server.</summary>
    [Fact]
    public void ADestroyedThingThatChangesItsPlaceInTheRowBecomesNobodysChild()
    {
        using var stage = new Stage();
        var (list, bystander) = (new SceneObject("List"), new SceneObject("Bystander"));
        var row = new SceneObject("Row", list.Transform);
        EngineObject.Destroy(list);
        World.Step(Frame);
        // Both objects are already destroyed here. Neither change may throw or put them among the
        // children or siblings of living objects.
        row.Transform.SiblingIndex = 0;
        list.Transform.SiblingIndex = 0;
        Assert.Equal(0, bystander.Transform.ChildCount);
        Assert.Equal(0, bystander.Transform.SiblingIndex);
    }

    [Fact]
    public void DestroyingWaitsForItsDelayInGameTime()
    {
        using var stage = new Stage();
        var spark = Witness.On("Spark");
        EngineObject.Destroy(spark.Object, delay: 1);
        Clock.Scale = 0;
        World.Advance(5);
        Assert.True(spark.Exists());
        // The 5 s at scale 0 did not count. At scale 2, .4 s give .8 s of game time, too little
        // for the delay of 1; another .2 s bring it to 1.2.
        Clock.Scale = 2;
        World.Advance(.4);
        Assert.True(spark.Exists());
        World.Advance(.2);
        Assert.False(spark.Exists());
    }

    [Fact]
    public void WhoeverJoinsARoundWaitsAndWhoeverLeavesIsSkipped()
    {
        using var stage = new Stage();
        var first = Witness.On("First");
        var second = Witness.On("Second");
        first.on["frame"] = () =>
        {
            // Clearing the entry makes this run only in the first frame.
            first.on.Clear();
            second.Object.SetActive(false);
            Witness.On("Newcomer");
        };
        // Too short for a physics step, so none appears in the log. Second is switched off before
        // its turn and gets no frame call; Newcomer is started and joins the late round, but has
        // its first frame call in the next step.
        World.Step(.001);
        Assert.Equal("First frame, Second disabled, Newcomer created, Newcomer enabled, Newcomer started, First late, Newcomer late",
            Witness.Told("First created", "First enabled", "First started", "Second created", "Second enabled", "Second started"));
        World.Step(.001);
        Assert.Equal("First frame, Newcomer frame", Witness.Told("late"));
    }

    [Fact]
    public void CallbacksMayRebuildTheTreeThatIsBeingSwitchedOn()
    {
        using var stage = new Stage();
        var list = Witness.On("List", active: false);
        var row = Witness.On("Row 1", list.Transform);
        Witness.On("Row 2", list.Transform);
        // While the list's children are being enabled, Row 1 leaves and Row 3 joins. Row 2 thereby
        // moves to another index, yet must be enabled exactly once.
        row.on["enabled"] = () =>
        {
            row.Transform.SetParent(null);
            Witness.On("Row 3", list.Transform);
        };
        list.Object.SetActive(true);
        Assert.Equal("List created, List enabled, Row 1 created, Row 1 enabled, Row 3 created, Row 3 enabled, Row 2 created, Row 2 enabled",
            Witness.Told());
    }

    [Theory]
    [InlineData("created"), InlineData("enabled"), InlineData("started"), InlineData("physics"), InlineData("frame"), InlineData("late")]
    [InlineData("disabled"), InlineData("destroyed"), InlineData("paused"), InlineData("quitting")]
    public void AnErrorIsLoggedWithItsPathAndEverythingGoesOn(string call)
    {
        using var stage = new Stage();
        var party = new SceneObject("Party");
        // Keeps both witnesses from being created until the failing entry is set; otherwise
        // "created" would be over too early.
        party.SetActive(false);
        var clumsy = Witness.On("Clumsy", party.Transform);
        clumsy.on[call] = () => throw new InvalidOperationException("stumbled");
        Witness.On("Steady", party.Transform);

        // From here to the last step each of the ten calls occurs: activating creates and enables,
        // the step starts and updates, then come pause and quit, and destroying disables and
        // destroys.
        party.SetActive(true);
        World.Step(Frame);
        World.Pause(true);
        World.Quit();
        EngineObject.Destroy(party);
        World.Step(Frame);

        // Steady comes after Clumsy, so its entry shows that the error did not break off the
        // round.
        Assert.Contains($"Steady {call}", Witness.Seen);
        Assert.NotEmpty(stage.Errors);
        Assert.All(stage.Errors, error => Assert.StartsWith("Party/Clumsy (Witness): System.InvalidOperationException: stumbled", error));
    }

    [Fact]
    public void AComponentHasItsOwnSwitch()
    {
        using var stage = new Stage();
        var lamp = Witness.On("Lamp");
        // With its own switch off, the lamp takes no notice of its object going off and on, and
        // does not start in the step. That is why the log has a single "Lamp disabled" and starts
        // only after the second enabling.
        lamp.IsEnabled = false;
        lamp.Object.SetActive(false);
        lamp.Object.SetActive(true);
        World.Step(Frame);
        lamp.IsEnabled = true;
        World.Step(Frame);
        Assert.Equal("Lamp created, Lamp enabled, Lamp disabled, Lamp enabled, Lamp started, Lamp physics, Lamp frame, Lamp late", Witness.Told());
    }

    [Needs(typeof(Witness)), OnlyOne]
    sealed class Lantern : Component
    {
        public Witness? Companion { get; private set; }

        /// <summary>
        /// Runs when the required Witness has already been added, so Get finds it.
        /// </summary>
        protected override void Created() => Companion = Get<Witness>();
    }

    [Fact]
    public void WhatAComponentNeedsComesWithItAndASecondOneIsRefused()
    {
        using var stage = new Stage();
        var cave = new SceneObject("Cave");
        var lantern = cave.Add<Lantern>();
        Assert.Same(cave.Get<Witness>(), lantern.Companion);
        Assert.Contains("Cave has a Lantern", Assert.Throws<InvalidOperationException>(() => cave.Add<Lantern>()).Message);

        EngineObject.Destroy(lantern);
        // The old lantern counts until the frame ends. After that a new one is accepted, and it
        // uses the Witness that is there instead of adding a second.
        World.Step(.02);
        cave.Add<Lantern>();
        Assert.Single(cave.GetAll<Witness>());
    }

    [Fact]
    public void MovingBelowAnInactiveParentSwitchesOff()
    {
        using var stage = new Stage();
        var drawer = new SceneObject("Drawer");
        drawer.SetActive(false);
        var key = Witness.On("Key");
        Witness.Told();
        key.Transform.SetParent(drawer.Transform);
        Assert.Equal("Key disabled", Witness.Told());
        // The key keeps its own switch; only the parent makes it inactive. So leaving the drawer
        // is enough to enable it again.
        Assert.True(key.Object.ActiveSelf);
        Assert.False(key.Object.ActiveInHierarchy);
        key.Transform.SetParent(null);
        Assert.Equal("Key enabled", Witness.Told());
    }

    [Fact]
    public void PausingIsToldOnceAndQuittingWaitsForWritersBeforeTheStoreIsWritten()
    {
        string folder = Directory.CreateTempSubdirectory("quit-").FullName;
        using (new Stage(new() { DataFolder = folder }))
        {
            var keeper = Witness.On("Keeper");
            keeper.on["quitting"] = () => Preferences.Set("LastCloseTime", "now");
            Witness.On("Other");
            bool written = false;
            // Is asked again until it returns true. The first call returns false and posts the
            // callback; once that has run, the second writes and returns true, hence two "writer"
            // entries.
            World.FinishBeforeQuitting(patience =>
            {
                // This writer finishes in a callback on the main thread. So the main thread must run callbacks while it waits for writers.
                if (!written)
                    MainThread.Call(() => written = true);
                else
                    Preferences.Set("Inventory", "written");
                Witness.Seen.Add("writer");
                return written;
            });
            Witness.Told();
            World.Pause(true);
            // Repeats the state that already holds, so nobody is told.
            World.Pause(true);
            World.Pause(false);
            World.Quit();
            Assert.Equal("Keeper paused, Other paused, Keeper resumed, Other resumed, Keeper quitting, Other quitting, writer, writer",
                Witness.Told());
        }
        // A new stage on the same folder reads what the first one left on disk, both from the
        // quitting call and from the writer after it.
        using (new Stage(new() { DataFolder = folder }))
            Assert.Equal("now written", $"{Preferences.GetText("LastCloseTime")} {Preferences.GetText("Inventory")}");
        Directory.Delete(folder, recursive: true);
    }
}
