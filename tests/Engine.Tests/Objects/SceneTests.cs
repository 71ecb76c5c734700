/*
 * Checks how scenes replace one another and how objects are found, layered and moved between
 * parents. Most tests open a Stage, which starts a fresh world and empties the shared Witness
 * record, then describe scenes by name with a callback that builds their objects. Scenes.Load
 * merely requests a change, so a test has to step the world before it looks at the result. Order
 * is checked through the text from Witness.Told, which also clears the record for the next check.
 */
namespace Engine.Tests;

public sealed class SceneTests
{
    [Fact]
    public void AnotherSceneReplacesAllButWhatIsKept()
    {
        using var stage = new Stage();
        Scenes.Describe("First", () =>
        {
            // Managers is marked to outlive the change. The expected record therefore shows a
            // frame for it, but no disabled or destroyed call.
            Witness.On("Managers").Object.KeepAcrossScenes();
            Witness.On("Splash");
        });
        Scenes.Describe("Main", () => Witness.On("Menu"));
        Scenes.Load("First");
        World.Step(.001);
        // Throws away the calls of the first scene, so that the text checked below covers the
        // second load alone.
        Witness.Told();

        var load = Scenes.Load("Main");
        Assert.False(load.IsDone);
        Assert.Equal("First", Scenes.ActiveName);
        World.Step(.001);

        Assert.True(load.IsDone);
        // The old scene is taken down before the new one is built, all within one step. Calls
        // ending in "late" are filtered out. A physics call would show up here, so a step of .001
        // must be too short to cause one.
        Assert.Equal("Splash disabled, Splash destroyed, Menu created, Menu enabled, Menu started, Managers frame, Menu frame", Witness.Told("late"));
        Assert.Equal(("Main", 1), (Scenes.ActiveName, Scenes.Current.Index));
    }

    [Fact]
    public void NothingOfAnOldSceneIsLeftAndEveryLoadIsDone()
    {
        using var stage = new Stage();
        // Smoke is born while Bomb is being disabled, that is, while its scene is already being
        // left. It must vanish with that scene and not slip into the next.
        Scenes.Describe("Fight", () => Witness.On("Bomb").on["disabled"] = () => Witness.On("Smoke"));
        Scenes.Describe("Camp", () => Witness.On("Fire"));
        Scenes.Load("Fight");
        World.Step(.001);
        // Three loads are requested before any step. Each must report that it is done, even if a
        // later one overtakes it, and the last one decides that Camp's Fire is what remains.
        var loads = (SceneLoad[])[Scenes.Load("Camp"), Scenes.Load("Fight"), Scenes.Load("Camp")];
        World.Advance(.003, .001);
        Assert.All(loads, load => Assert.True(load.IsDone));
        Assert.Equal("Fire", Assert.Single(Scenes.Everything()).Name);
    }

    [Fact]
    public void WhoeverHoldsOneThingOfAnOldSceneDoesNotKeepTheOthersInMemory()
    {
        using var stage = new Stage();
        // isKept starts as true, so the test also fails if Scenes.Left is never raised.
        var (held, other, isKept) = ((SceneObject?)null, (WeakReference?)null, true);
        Scenes.Describe("Fight", () =>
        {
            var room = new SceneObject("Room");
            held = new("Door", room.Transform);
            // The guard is created inside the callback and stored as a weak reference, so the test
            // itself holds no strong reference that would keep it alive.
            other = new(new SceneObject("Guard", room.Transform).Add<Guard>());
        });
        Scenes.Describe("Camp", () => { });
        Scenes.Load("Fight");
        World.Step(.001);
        Scenes.Left += () =>
        {
            GC.Collect();
            isKept = other!.IsAlive;
        };
        Scenes.Load("Camp");
        World.Step(.001);
        Assert.False(isKept);
        Assert.Equal("Room/Door", held!.Path);
    }

    sealed class Guard : Component
    {
        /// <summary>
        /// The routine is still waiting out its 60 seconds when the scene is left, so a scheduler
        /// that held on to it would keep the guard in memory.
        /// </summary>
        protected override void Started() => StartRoutine(Watch());

        static IEnumerator<Wait> Watch()
        {
            yield return Wait.Seconds(60);
        }
    }

    [Fact]
    public void ThingsAreFoundByNamePathTagAndKind()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Main Canvas");
        // This inactive namesake comes before the active menu, so a search that ignored activity
        // would return the wrong one.
        var hidden = new SceneObject("Main Menu", canvas.Transform);
        hidden.SetActive(false);
        Witness.On("Cloud Save", hidden.Transform);
        var menu = new SceneObject("Main Menu", canvas.Transform) { Tag = "Menu" };
        var button = Witness.On("Play", menu.Transform);
        var last = new SceneObject("Vase") { Tag = "Menu" };

        Assert.Same(menu, SceneObject.Find("Main Menu"));
        Assert.Same(menu, SceneObject.Find("/Main Canvas/Main Menu"));
        Assert.Same(button.Object, SceneObject.Find("Main Menu/Play"));
        Assert.Null(SceneObject.Find("Cloud Save"));
        Assert.Null(SceneObject.Find(""));
        Assert.Same(menu, SceneObject.FindWithTag("Menu"));
        Assert.Equal([menu, last], SceneObject.FindAllWithTag("Menu"));
        Assert.Same(button, Scenes.Find<Witness>());
        Assert.Equal(["Cloud Save", "Play"], Scenes.FindAll<Witness>(inactive: true).Select(found => found.Name));
        // Unlike SceneObject.Find, a search from a transform also returns inactive children, so
        // the first namesake wins.
        Assert.Same(hidden.Transform, canvas.Transform.Find("Main Menu"));
    }

    [Fact]
    public void LayersAreFoundByTheNamesThatASceneGaveThem()
    {
        Layers.Name(6, "Character");
        Layers.Name(21, "Islands");
        Assert.Equal((6, 1 << 6 | 1 << 21), (Layers.Find("Character"), Layers.Mask("Character", "Islands")));
        // The misspelt name must raise an error that quotes it, rather than give a mask that
        // silently lacks a layer.
        Assert.Contains("Iland", Assert.Throws<ArgumentException>(() => Layers.Mask("Character", "Iland")).Message);
    }

    [Fact]
    public void AnObjectKeepsItsPlaceInTheWorldWhenItChangesHands()
    {
        using var stage = new Stage();
        var cart = new SceneObject("Cart").Transform;
        (cart.Position, cart.EulerAngles, cart.LocalScale) = (new(5, 0, 2), new(0, 90, 0), new(2, 2, 2));
        var barrel = new SceneObject("Barrel").Transform;
        (barrel.Position, barrel.EulerAngles) = (new(1, 2, 3), new(0, 30, 0));

        barrel.SetParent(cart);
        Assert.Equal(0, Vector3.Distance(new(1, 2, 3), barrel.Position), 1e-5);
        Assert.Equal(30, barrel.EulerAngles.Y, 1e-3);
        // The barrel keeps its world size of 1 under a cart of scale 2, so its local scale becomes
        // 1 / 2 = .5.
        Assert.Equal(.5f, barrel.LocalScale.X, 1e-5);

        cart.Position += Vector3.UnitX;
        Assert.Equal(0, Vector3.Distance(new(2, 2, 3), barrel.Position), 1e-5);

        barrel.EulerAngles = new(0, -1e-6f, 0);
        // A tiny negative angle must read as exactly 0, not as a value just below 360.
        Assert.Equal(0, barrel.EulerAngles.Y);

        barrel.SetParent(null, keepWorldPlace: false);
        Assert.Equal(barrel.LocalPosition, barrel.Position);
        // The first call is allowed, as above. The second would make the cart a child of its own
        // child, and that must throw.
        Assert.Throws<ArgumentException>(() => { barrel.SetParent(cart); cart.SetParent(barrel); });
    }

    [Fact]
    public void WhatIsHungOnSomethingGoneBelongsToTheSceneOfNow()
    {
        using var stage = new Stage();
        Scenes.Describe("Camp", static () => { });
        // Keeps the transform beyond the life of its object, which is destroyed when Camp is
        // loaded. Both ways of using it as a parent, the constructor and SetParent, must then
        // yield active root objects of the current scene.
        var troll = new SceneObject("Troll").Transform;
        Scenes.Load("Camp");
        World.Step(.02);
        var smoke = new SceneObject("Smoke", troll);
        var sword = new SceneObject("Sword");
        sword.Transform.SetParent(troll);
        Assert.Equal([smoke, sword], Scenes.Current.RootObjects);
        Assert.True(sword.ActiveInHierarchy);
    }
}
