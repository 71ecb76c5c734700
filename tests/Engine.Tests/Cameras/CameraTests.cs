/*
 * Tests what the main camera shows, in a small simulated world. The constructor sets a portrait
 * screen and one object that carries both the camera and its brain. Tests add virtual cameras with
 * View, let the world run with Advance or Step, and then read the result from the real camera,
 * because the brain moves it only while the world runs. xUnit makes a new instance for each test
 * case, so no world or camera is shared between cases.
 */
namespace Engine.Tests;

public sealed class CameraTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the world already exists when the
    /// first scene object is made. The fixed seed makes runs repeatable.
    /// </summary>
    readonly IDisposable _world = World.Start(new() { Seed = 1 });
    readonly Camera _camera;
    readonly CameraBrain _brain;

    public CameraTests()
    {
        // The pixel numbers expected below follow from this size, so changing it breaks them.
        Input.ScreenSize = new(720, 1280);
        var eye = new SceneObject("Main Camera") { Tag = "MainCamera" };
        _camera = eye.Add<Camera>();
        _brain = eye.Add<CameraBrain>();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Places and turns the object before it adds the virtual camera, so the component finds its
    /// final pose. The type argument of Add is inferred from the callback, which is why a missing
    /// one is replaced by an empty lambda.
    /// </summary>
    static VirtualCamera View(string name, Vector3 from, Vector3 to, Action<VirtualCamera>? setUp = null)
    {
        var thing = new SceneObject(name);
        thing.Transform.Position = from;
        thing.Transform.LookAt(to);
        return thing.Add(setUp ?? (static _ => { }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PointsOfTheWindowAndTheWorldAgree(bool orthographic)
    {
        _camera.IsOrthographic = orthographic;
        // The camera draws in the right half only: x runs from 360 to 720 with its middle at 540,
        // and the middle of the height is 640. The origin, at which the camera looks, must appear
        // there.
        _camera.Viewport = new(.5f, 0, .5f, 1);
        _camera.Transform.Position = new(5, 14, 14);
        _camera.Transform.LookAt(Vector3.Zero);

        var ahead = _camera.WorldToScreen(Vector3.Zero);
        Assert.Equal((540, 640), ((int)MathF.Round(ahead.X), (int)MathF.Round(ahead.Y)));
        // Used as a place, this vector lies one unit to the camera's right of the origin. Viewport
        // coordinates run from 0 to 1 within the camera's own rectangle, so the middle is .5
        // although the rectangle begins at half the screen.
        Assert.True(_camera.WorldToViewport(_camera.Transform.Right).X > .5f);
        // Screen y grows downwards, while viewport y grows upwards, as the comparison with the
        // matrices below shows.
        Assert.True(_camera.WorldToScreen(_camera.Transform.Up).Y < 640);
        var place = new Vector3(1.5f, .4f, -2);
        var point = _camera.WorldToScreen(place);
        var (origin, way) = _camera.ScreenRay(new(point.X, point.Y));
        // Projects the place onto the ray. This gives the nearest point only if the direction has
        // length 1, so the check covers that too.
        var nearest = origin + way * Vector3.Dot(place - origin, way);
        Assert.True(Vector3.Distance(place, nearest) < .01f);

        // The window draws with the camera's matrices, so they must give the same result.
        var drawn = Vector4.Transform(new Vector4(place, 1), _camera.View * _camera.Projection);
        // Dividing by W applies the perspective. The result runs from -1 to 1, and halving it and
        // adding .5 brings it to the viewport's 0 to 1.
        Assert.Equal(_camera.WorldToViewport(place).X, .5f + drawn.X / drawn.W / 2, .001f);
        Assert.Equal(_camera.WorldToViewport(place).Y, .5f + drawn.Y / drawn.W / 2, .001f);
        Assert.True(_camera.Sees(new(place, Vector3.One)));
        Assert.False(_camera.Sees(new(new(40, 0, 0), Vector3.One)));
    }

    /// <summary>
    /// Counts how often its object comes into view, so that a repeated or missing call shows up as
    /// a wrong number.
    /// </summary>
    sealed class Cage : Component
    {
        public int Sights { get; private set; }

        protected override void BecameVisible() => Sights++;
    }

    [Fact]
    public void AThingHearsWhenItComesIntoAPicture()
    {
        // The camera still stands at the origin, so z = -5 is behind it and z = 5 in front of it.
        var cage = new SceneObject("Cage") { Layer = 4, Transform = { Position = At(0, 0, -5) } }.Add<Cage>();
        var renderer = cage.Object.Add<MeshRenderer>();
        World.Advance(.1);
        Assert.Equal((0, false), (cage.Sights, Camera.AnySees(renderer)));
        cage.Transform.Position = At(0, 0, 5);
        World.Advance(.1);
        Assert.Equal((1, true), (cage.Sights, Camera.AnySees(renderer)));
        // Hiding the layer takes the cage out of the picture without moving it. Showing the layer
        // again counts as a new appearance, hence 2 at the end.
        _camera.ShowLayer(4, false);
        World.Advance(.1);
        Assert.False(Camera.AnySees(renderer));
        _camera.ShowLayer(4, true);
        World.Advance(.1);
        Assert.Equal(2, cage.Sights);
    }

    [Fact]
    public void AGroupStaysInThePictureHoweverItSpreads()
    {
        var group = new SceneObject("Group").Add<TargetGroup>();
        var members = Enumerable.Range(0, 4).Select(i => new SceneObject($"Member {i}").Transform).ToArray();
        group.targets = [.. members.Select(member => new TargetSlot(member, 1, .8f))];
        // The distance may grow from 12 to 60, which leaves room for members up to 18 units apart
        // on each axis.
        View("Fight", new(5, 14, 14), Vector3.Zero, view =>
        {
            view.Follow = group.Transform;
            view.Framing = new() { distance = 12, longestDistance = 60 };
        });
        var random = new Random(5);
        for (int round = 0; round < 20; round++)
        {
            foreach (var member in members)
                member.Position = new(random.Between(-9, 9), 0, random.Between(-9, 9));
            // The camera follows smoothly, so it gets four seconds to settle before the picture is
            // judged.
            World.Advance(4);
            foreach (var member in members)
            {
                var point = _camera.WorldToViewport(member.Position);
                // The limits leave a margin of 8 percent on each side, so a member that only just
                // touches the edge fails.
                Assert.InRange(point.X, .08f, .92f);
                Assert.InRange(point.Y, .08f, .92f);
            }
        }

        // The camera ignores a member without weight, however far away it is.
        group.targets[3].weight = 0;
        // If the member still counted equally, the mean of the four places would have an x of at
        // least (500 - 27) / 4, about 118, while member 0 stays within 9 of the middle.
        members[3].Position = new(500, 0, 0);
        World.Advance(4);
        Assert.True(Vector3.Distance(_camera.Transform.Position, members[0].Position) < 60);
    }

    /// <summary>
    /// The members stand 10 or 50 units apart, and the camera may go back no further than 30. The
    /// first pair fits; with the second, the right member, where the aim is, must be kept at the
    /// cost of the left one.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(25, false)]
    public void OfAGroupThatIsTooLargeTheSideWhereTheAimIsStaysInThePicture(float aside, bool fits)
    {
        var group = new SceneObject("Group").Add<TargetGroup>();
        var (left, right) = (new SceneObject("Left").Transform, new SceneObject("Right").Transform);
        (left.Position, right.Position) = (new(-aside, 0, 0), new(aside, 0, 0));
        group.targets = [new(left, 1, .8f), new(right, 1, .8f)];
        View("Fight", new(0, 14, 14), Vector3.Zero, view =>
            (view.Follow, view.Framing) = (group.Transform, new() { distance = 12, longestDistance = 30, aim = right.Position }));
        World.Advance(4);
        Assert.InRange(_camera.WorldToViewport(right.Position).X, .08f, .92f);
        Assert.Equal(fits, _camera.WorldToViewport(left.Position).X is > 0 and < 1);
    }

    /// <summary>Fighters often change their direction suddenly. The camera that follows them must still move smoothly.</summary>
    [Fact]
    public void ThePictureIsCalmWhileItsTargetJumpsAbout()
    {
        var target = new SceneObject("Hero").Transform;
        View("Follower", new(5, 14, 14), Vector3.Zero, view => (view.Follow, view.Framing) = (target, new()));
        World.Advance(1);
        Vector3 place = _camera.Transform.Position, speed = default;
        for (int i = 0; i < 600; i++)
        {
            // The target jumps every half second. The integer division makes x alternate: frame 30
            // gives (1.5, 0, .3) and frame 60 gives (0, 0, .6).
            if (i % 30 == 0)
                target.Position = new(i / 30 % 2 * 1.5f, 0, i * .01f);
            World.Step(1 / 60.0);
            // This is the movement within one frame. Comparing it with that of the previous frame
            // limits the change of speed, not the speed itself, so a fast but even movement
            // passes.
            var now = _camera.Transform.Position - place;
            Assert.True((now - speed).Length() < .02f, $"frame {i}: a jolt of {(now - speed).Length()}");
            (place, speed) = (_camera.Transform.Position, now);
        }
    }

    [Fact]
    public void WhoeverIsActivatedLastTakesOverWithABlend()
    {
        var first = View("Party", new(0, 10, 10), Vector3.Zero);
        // The first view has nothing to blend from, so the camera must stand exactly at its place.
        World.Advance(.1);
        Assert.False(_brain.IsBlending);
        Assert.Equal(first.Transform.Position, _camera.Transform.Position);

        // Blends are looked up by the names of the objects, and this pair takes two seconds. After
        // one second the camera is halfway from x = 0 to x = 20.
        _brain.CustomBlends.Add(new("Party", "Boss", 2));
        var second = View("Boss", new(20, 10, 10), new(20, 0, 0));
        World.Advance(1);
        Assert.True(_brain.IsBlending);
        Assert.Equal(10, _camera.Transform.Position.X, .3f);
        // With the clock stopped the blend must wait, so it is still unfinished after three more
        // seconds.
        Clock.Scale = 0;
        World.Advance(3);
        Assert.True(_brain.IsBlending);
        // Now the blend ignores the stopped clock. One second of it was left, and 1.1 seconds
        // finish it.
        _brain.IgnoreTimeScale = true;
        World.Advance(1.1);
        Assert.False(_brain.IsBlending);
        Assert.Equal(20, _camera.Transform.Position.X, .001f);

        // Without the second view the first one takes over again. The custom blend names only the
        // other direction, so the default length applies here.
        second.Object.SetActive(false);
        World.Advance(_brain.DefaultBlend + .1);
        Assert.Equal(0, _camera.Transform.Position.X, .001f);
    }

    /// <summary>
    /// Creates the new view, if there is one, while the brain is inactive. On its return the camera
    /// must be at that view's x = 5, or at the old view's x = 0, without a blend. Only the view
    /// added afterwards blends.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterABreakTheFirstViewAppearsAtOnceAndTheNextOneWithABlend(bool isNew)
    {
        View("Camp", new(0, 10, 10), Vector3.Zero);
        World.Advance(.1);
        _brain.Object.SetActive(false);
        World.Advance(.1);
        if (isNew)
            View("Forge", new(5, 10, 10), Vector3.Zero);
        _brain.Object.SetActive(true);
        World.Advance(.1);
        Assert.Equal((false, isNew ? 5 : 0), (_brain.IsBlending, _camera.Transform.Position.X));

        View("Close-up", new(20, 10, 10), Vector3.Zero);
        World.Advance(.1);
        Assert.True(_brain.IsBlending);
    }

    [Fact]
    public void TheHeroStandsWhereThePictureWantsHim()
    {
        var hero = new SceneObject("Hero").Transform;
        var view = View("Close-up", default, Vector3.UnitZ, view =>
        {
            (view.Follow, view.Framing, view.Aim) = (hero, new() { screenX = .35f, distance = 4 }, new() { horizontal = 30, vertical = 10 });
        });
        // The framing must already be right in the first pictures, so there is no time to settle
        // here. The later change of screenX glides instead and gets four seconds.
        World.Advance(.1);
        Assert.Equal(.35f, _camera.WorldToViewport(hero.Position).X, .01f);
        // A vertical angle of 10 degrees puts the camera above the hero, so it looks down.
        Assert.True(_camera.Transform.Forward.Y < 0);
        Assert.True(Vector3.Dot(_camera.Transform.Forward, -Vector3.UnitX) > 0, "30 degrees to the right look towards -x");
        view.Framing!.screenX = .5f;
        World.Advance(4);
        Assert.Equal(.5f, _camera.WorldToViewport(hero.Position).X, .01f);
    }

    [Fact]
    public void DraggingTurnsTheViewWhileItIsAllowed()
    {
        var view = View("Camp", default, Vector3.UnitZ, view => view.Aim = new() { horizontalRange = (-60, 60) });
        var drag = view.Object.Add<CameraDrag>();
        // Presses at the first place, reaches the second in ten equal steps, one per frame, and
        // releases there. The two seconds afterwards let the glide run out, so that the angle is
        // final when it is compared.
        void Drag(float from, float to)
        {
            for (int i = 0; i <= 10; i++)
            {
                Input.Feed(new(float.Lerp(from, to, i / 10f), 600), held: true);
                World.Step(1 / 60.0);
            }
            Input.Feed(new(to, 600), held: false);
            World.Advance(2);
        }
        Drag(300, 390);
        // Dragging to the right moves the world to the right, so the camera turns to the left. Afterwards it glides on a little.
        Assert.InRange(view.Aim!.horizontal, -40, -15);
        // This drag of 600 pixels would turn the view far beyond its range, so the angle must stop
        // at exactly -60.
        Drag(100, 700);
        Assert.Equal(-60, view.Aim.horizontal);
        // The same way back must change nothing while the component is disabled.
        drag.IsEnabled = false;
        Drag(700, 100);
        Assert.Equal(-60, view.Aim.horizontal);
    }

    [Fact]
    public void CamerasAreListedInTheOrderOfTheirDepth()
    {
        // The list goes from the lowest depth to the highest, whatever the order of creation. A
        // new depth moves a camera in the list, and a disabled one drops out of it.
        var above = new SceneObject("Hero Stage").Add<Camera>(camera => camera.Depth = 2);
        var below = new SceneObject("Sky").Add<Camera>(camera => camera.Depth = -1);
        Assert.Equal([below, _camera, above], Camera.All);
        below.Depth = 3;
        above.IsEnabled = false;
        Assert.Equal([_camera, below], Camera.All);
        Assert.Same(_camera, Camera.Main);
    }

    [Fact]
    public void NoiseAndBlowsPassAndLeaveThePictureAsItWas()
    {
        var view = View("View", new(0, 5, -10), Vector3.Zero);
        var source = new SceneObject("Bomb").Add<ImpulseSource>();
        World.Advance(.5);
        var calm = _camera.Transform.Position;
        (view.Noise!.amplitudeGain, view.Noise.frequencyGain) = (1, 8);
        World.Advance(.3);
        Assert.NotEqual(calm, _camera.Transform.Position);
        (view.Noise.amplitudeGain, view.Noise.frequencyGain) = (0, 0);
        // One short frame must bring back exactly the old position. This holds only if noise is
        // added on top of the view's place and never becomes part of it.
        World.Step(.01);
        Assert.Equal(calm, _camera.Transform.Position);
        source.GenerateImpulse();
        World.Step(.02);
        Assert.NotEqual(calm, _camera.Transform.Position);
        // The blow has died away completely after a second, not just nearly, since the comparison
        // is exact.
        World.Advance(1);
        Assert.Equal(calm, _camera.Transform.Position);
    }

    [Fact]
    public void ACameraTurnsToAGroupThatItIsGivenLater()
    {
        // The camera looks away from the origin. If its turn began there by mistake, the first frame would show a large jump.
        var view = View("Guard", new(50, 0, 50), new(50, 0, 60));
        World.Advance(1);
        var before = _camera.Transform.Rotation;
        // Seen from the camera the hero lies towards +x, while the camera looks towards +z, so it
        // has a turn of 90 degrees ahead. The first frame may show at most 10 of them.
        var hero = new SceneObject("Hero") { Transform = { Position = new(60, 0, 50) } };
        view.LookAt = new SceneObject("Group").Add<TargetGroup>(group => group.targets = [new(hero.Transform, 1, 1)]).Transform;
        World.Step(.02);
        Assert.InRange(Angle(before, _camera.Transform.Rotation), 0, 10);
        World.Advance(5);
        Assert.Equal(1, _camera.Transform.Forward.X, .01f);
    }
}
