/*
 * Builds scenes in one window, photographs them and checks their pixels, draw calls, meshes and
 * allocated memory. The tests take the window from the fixture, open a named scene or one built by
 * a delegate, and only then change the quality, step the world or take a picture. Many of them
 * compare two pictures that were made in different ways and have to look alike. Work is measured
 * as the difference between two readings of the running counters GpuMesh.Made and GpuMesh.Drawn,
 * so everything that happens between the readings counts. Quality.Level and Display.DrawsAll are
 * static, so a value set here outlasts the test object.
 */
using Desktop.Drawing;
using Desktop.Interface;
using Game;

namespace Desktop.Tests;

/// <summary>Uses scenes of the gallery to test what the window draws, and how much work a frame takes.</summary>
public sealed class GalleryTests(GalleryTests.Shared shared) : IClassFixture<GalleryTests.Shared>
{
    /// <summary>Keeps one window for all tests of a class, because opening a window takes longer than most tests.</summary>
    public sealed class Shared : IDisposable
    {
        /// <summary>
        /// Stays null until a test asks for the window, so Dispose has nothing to close if none
        /// did.
        /// </summary>
        GalleryWindow? _window;

        public GalleryWindow Window => _window ??= new();

        public void Dispose() => _window?.Dispose();
    }

    /// <summary>
    /// xUnit creates a new GalleryTests for each test but only one Shared for the class, so all of
    /// them get the same window. If the display lacks something, this is null and no window is
    /// opened.
    /// </summary>
    readonly GalleryWindow _gallery = Display.WhatIsMissing() is null ? shared.Window : null!;

    [WindowFact, Trait("Speed", "Slow")]
    public void EverySceneShowsSomething()
    {
        // Goes through the scenes by name, so a new name in this list is tested without a change
        // here.
        foreach (string name in GalleryWindow.Names)
        {
            _gallery.Open(name);
            var picture = _gallery.Photograph(90, 160, 1);
            // Turns a running number into a place: 100 becomes x = 10 and y = 1. An empty picture
            // would have a single colour, and a flat backdrop few.
            int colours = Enumerable.Range(0, 90 * 160).Select(i => picture[i % 90, i / 90]).Distinct().Count();
            Assert.True(colours > 300, $"{name} has only {colours} colours.");
        }
    }

    /// <summary>
    /// Plays three rounds of the fight and measures the last one. Stepping the world and drawing
    /// are measured separately, because a step may allocate a little when an effect ends, but
    /// drawing may not allocate at all.
    /// </summary>
    [WindowFact]
    public void AFightAllocatesAndUploadsNothing()
    {
        // The frames in which Bout starts something are 5, 25 and 40, all multiples of 5. They are
        // therefore among the 28 frames of a round that are drawn.
        const int Round = Bout.Round, DrawEvery = 5;
        var fight = new Bout();
        _gallery.Open(fight.Build);
        long drawn = 0;
        int stepsThatAllocate = 0, meshes = 0;
        // The first two rounds may still allocate memory and create meshes. Only the third one is measured.
        for (int i = 0; i < 3 * Round; i++)
        {
            // At i = 280 the counts start again, and the number of meshes made so far becomes the
            // base for the comparison at the end.
            if (i == 2 * Round)
                (stepsThatAllocate, drawn, meshes) = (0, 0, GpuMesh.Made);
            // Runs before the first reading, so what starting a movement or an effect allocates
            // isn't counted. It has to be called once per frame to keep the frame count of the
            // fight equal to i.
            fight.Move();
            long start = GC.GetAllocatedBytesForCurrentThread();
            World.Step(1 / 60.0);
            long between = GC.GetAllocatedBytesForCurrentThread();
            if (i % DrawEvery == 0)
                _gallery.Show();
            // Counts the steps that allocate, not their bytes, because the limit below is one step
            // per effect.
            stepsThatAllocate += between > start ? 1 : 0;
            // Adds up the bytes of drawing. In a frame that isn't drawn, nothing lies between the
            // two readings. Only this thread is measured.
            drawn += GC.GetAllocatedBytesForCurrentThread() - between;
        }
        Assert.Equal((0, 0), (drawn, GpuMesh.Made - meshes));
        // Each effect may allocate memory once, when it ends.
        Assert.InRange(stepsThatAllocate, 0, Bout.EffectCount);
    }

    /// <summary>
    /// Adds a hundred objects far away from the room and checks that a frame needs no more draw
    /// calls than before.
    /// </summary>
    [WindowFact]
    public void WhatIsOutOfViewIsNotDrawn()
    {
        _gallery.Open(new Bout().Build);
        // Steps the world first, so that objects added since the last frame have taken part in a
        // step before they are drawn.
        int DrawsOfAFrame()
        {
            World.Step(1 / 60.0);
            int before = GpuMesh.Drawn;
            _gallery.Show();
            return GpuMesh.Drawn - before;
        }
        // Must be measured before the far objects exist, as it is the upper limit for the second
        // measurement.
        int few = DrawsOfAFrame();
        for (int i = 0; i < 50; i++)
        {
            // Spreads the places over ten columns and five rows, 4 units apart. For i = 23, x is
            // 212 and z is 8.
            var far = new Vector3(200 + i % 10 * 4, 0, i / 10 * 4);
            Figure.Add("Goblin", null).Transform.Position = far;
            var rock = new SceneObject("Rock") { Transform = { Position = far } };
            // Every other rock is still, so both still and moving objects are tested.
            rock.Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (Model.Get("Barrel").Build(), i % 2 == 0));
        }
        // The lower limit of 1 makes the test fail if the frame draws nothing at all.
        Assert.InRange(DrawsOfAFrame(), 1, few);
    }

    [WindowTheory]
    [InlineData(nameof(HeroesStash), false)]
    [InlineData(nameof(HeroesEquipment), true)]
    public void AScreenMakesLittleGarbageAndTheWorldIsOnlyDrawnWhileSomeOfItShows(string screen, bool shows)
    {
        // Compares two frames without a step of the world between them, so the second one has
        // nothing new to show.
        _gallery.Open(screen);
        // The first frame also renders the icons of the cards, so only the second one is measured.
        _gallery.Show();
        // Both counters are read after the first frame and again after the second. The assertion
        // on garbage comes first, so that it measures little besides the drawing.
        var (draws, garbage) = (GpuMesh.Drawn, GC.GetAllocatedBytesForCurrentThread());
        _gallery.Show();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - garbage, 0, 500);
        // The stash has to leave the mesh counter as it was, while the equipment screen has to
        // raise it.
        Assert.Equal(shows, GpuMesh.Drawn > draws);
        Assert.InRange(_gallery.Interface.Draws, 1, 30);
    }

    /// <summary>Compares opaque fields with slightly transparent ones, which hide nothing and are therefore drawn completely.</summary>
    [WindowFact]
    public void LeavingOutWhatAFieldHidesChangesNoPixel()
    {
        // With a cover of .997, a field lets through .3 % of what lies behind it. That is less
        // than one step of 255 for each layer, so a limit of 8 leaves room for several layers.
        var (cut, whole) = (Fields(cover: 1), Fields(cover: .997f));
        Assert.InRange(LargestDifference(cut, whole), 0, 8);

        Picture Fields(float cover)
        {
            _gallery.Open(() =>
            {
                // The generator is created anew with the same seed in each call, and the cover
                // takes no number from it. Both pictures therefore have the same fields in the
                // same places.
                var (ui, random) = (Ui.Canvas("Canvas"), new Random(3));
                for (int i = 0; i < 40; i++)
                {
                    Colour Any() => new(random.NextSingle(), random.NextSingle(), random.NextSingle(), cover);
                    var field = new Field(default, i % 4 * 20, Any(), Any()) { Softness = i % 3 * 6 };
                    var rect = ui.Picture(new Piece("Field", field)).Rect;
                    rect.SizeDelta = new(random.Between(40, 300), random.Between(40, 300));
                    rect.AnchoredPosition = new(random.Between(-150, 150), random.Between(-300, 300));
                    // Every fifth field is smaller and every seventh is upside down. The next line
                    // turns every sixth. The combinations matter too: number 30 is small and
                    // turned, number 35 small and upside down.
                    rect.LocalScale = new(i % 5 == 0 ? .6f : 1, i % 7 == 0 ? -1 : 1, 1);
                    rect.LocalRotation = Euler(0, 0, i % 6 == 0 ? 10 : 0);
                }
            });
            return _gallery.Photograph(oversize: 1);
        }
    }

    /// <summary>
    /// Fields and signs are sorted into separate draw calls, and the lowest quality draws a field in several parts. Neither may change what
    /// is in front.
    /// </summary>
    [WindowTheory]
    [InlineData(1)]
    [InlineData(0)]
    public void WhatComesLastLiesOnTop(int quality)
    {
        // Squares are planned in pixels of the picture, and Pixel converts them to units of the
        // canvas. Edge is the width of the border in which no colour is compared, because edges
        // are blended there.
        const float Pixel = 400f / GalleryWindow.Width, Edge = 5;
        List<(Area area, Colour colour)> squares = [];
        _gallery.Open(() =>
        {
            var (ui, random) = (Ui.Canvas("Canvas"), new Random(5));
            // Both kinds are plain squares and are chosen at random, so fields and signs cover
            // each other in many different orders.
            Sprite[] kinds = [new Piece("Field", new Field(default, 6, Colour.White)), new Sign("Square", "M0 0 L24 0 L24 24 L0 24 Z")];
            for (int i = 0; i < 120; i++)
            {
                float size = random.Between(20, 200);
                var (area, colour) = (new Area(random.Between(0, 600), random.Between(0, 1100), size, size),
                    new Colour(random.NextSingle(), random.NextSingle(), random.NextSingle()));
                ui.Picture(kinds[random.Next(2)]).At(Anchor.UpperLeft, area.X * Pixel, area.Y * Pixel, size * Pixel, size * Pixel).Colour = colour;
                // The list keeps the order in which the squares were added to the canvas, so the
                // last one that contains a place is the one on top.
                squares.Add((area, colour));
            }
        });
        Quality.Level = quality;
        var picture = _gallery.Photograph(oversize: 1);
        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x += 3)
            {
                var place = new Vector2(x, y);
                // Looks for the topmost square with its border included, then skips the pixel
                // unless it lies well inside that square. A pixel at its rim is thus not compared
                // with the square below it. Where there is no square, FindLast returns an empty
                // area with a width of 0, and the pixel is skipped as well.
                if (squares.FindLast(square => square.area.Grow(Edge).Contains(place)) is { area.Width: > 0 } top
                    && top.area.Grow(-Edge).Contains(place) && Vector3.Distance(top.colour.ToVector3(), picture[x, y].ToVector3()) > .02f)
                    Assert.Fail($"At {place} is {picture[x, y]} instead of {top.colour}.");
            }
        }
    }

    /// <summary>
    /// Scrolls a list in steps of different lengths. Usually the rows that were drawn before are moved and reused. A step of 1 unit is too
    /// short for that.
    /// </summary>
    [WindowTheory]
    [InlineData(nameof(HeroesStash))]
    [InlineData(nameof(HeroesRoster))]
    public void TheLowestQualityOnlyDrawsWhatHasChangedAndShowsTheSame(string screen)
    {
        // Scrolls on from where the previous step ended. Steps go in both directions, and the step
        // of 0 leaves the list where it is.
        _gallery.Open(screen);
        Quality.Level = 0;
        var list = Scenes.Find<PooledList>()!.View.Content;
        foreach (float step in (float[])[12.3f, -7.7f, 1, 0, 60])
        {
            // Keeps the smallest number of rows drawn in any of the five frames, so a single frame
            // may draw more without failing the test.
            int rows = int.MaxValue;
            for (int frame = 0; frame < 5; frame++)
            {
                list.AnchoredPosition += new Vector2(0, step);
                World.Step(1 / 60.0);
                _gallery.Show();
                rows = Math.Min(rows, _gallery.Interface.Rows);
            }
            // The screenshot reuses rows that were drawn before. The photograph draws everything anew, into a texture of its own.
            var (kept, whole) = (_gallery.Screenshot(), _gallery.Photograph(oversize: 1));
            Assert.InRange(LargestDifference(kept, whole), 0, 24);
            // The limit of a quarter of the height only applies where the graphics chip keeps the
            // last picture. The pictures themselves are compared in every case.
            if (Chip.KeepsPicture && step != 1)
                Assert.InRange(rows, 0, GalleryWindow.Height / 4);
        }
    }

    /// <summary>
    /// Checks both savings that Display.DrawsAll has to switch off at the lowest quality: leaving
    /// out a hidden world and reusing rows.
    /// </summary>
    [WindowFact]
    public void WhoeverLooksForAFaultOfTheDrawingCanHaveEverythingDrawn()
    {
        _gallery.Open(nameof(HeroesRoster));
        Quality.Level = 0;
        Display.DrawsAll = true;
        try
        {
            var painter = new InterfacePainter(static _ => null);
            painter.Prepare(GalleryWindow.Width, GalleryWindow.Height);
            Assert.False(painter.HidesWorld);
            // The second frame is the one that counts, because it could reuse the rows of the
            // first.
            _gallery.Show();
            _gallery.Show();
            Assert.Equal(GalleryWindow.Height, _gallery.Interface.Rows);
        }
        finally
        {
            // The switch is static. Without this, a failed assertion would leave it on for the
            // tests that follow.
            Display.DrawsAll = false;
        }
    }

    /// <summary>
    /// Tests the sizes that the window has on screens with a height of 768, 1080 and 1440 pixels. Two of these windows have an odd height,
    /// so their middle is at half a pixel.
    /// </summary>
    [WindowTheory]
    [InlineData(380, 675)]
    [InlineData(534, 950)]
    [InlineData(712, 1267)]
    public void ABackdropHidesTheWorldAtTheLowestQualityHoweverHighTheWindowIs(int width, int height)
    {
        // The new size is set after the scene is open and before the step, so the step and the
        // painter work with the same size.
        _gallery.Open(static () => Ui.Canvas("Canvas").WideBackdrop());
        (Quality.Level, Input.ScreenSize) = (0, new(width, height));
        World.Step(1 / 60.0);
        var painter = new InterfacePainter(static _ => null);
        painter.Prepare(width, height);
        Assert.True(painter.HidesWorld);
    }

    /// <summary>Moves the image by fractions of a pixel, as a growing speech bubble moves the portrait in it.</summary>
    [WindowFact]
    public void TheUpperEdgeOfARenderTextureShowsNothingOfTheLowerOne()
    {
        Image shown = null!;
        _gallery.Open(() =>
        {
            // The camera shows 2 units of height around y = 0, and the box ends at y = 0. The
            // lower half of the texture is therefore filled and the upper half stays clear.
            // Sampling that wraps around would bring the filled lower edge to the top.
            var eye = new SceneObject("Camera") { Transform = { Position = At(0, 0, 10) } }.Add<Camera>(static camera =>
                (camera.Target, camera.Background, camera.IsOrthographic, camera.OrthographicSize) = (new(40, 40), Colour.Clear, true, 1));
            eye.Transform.LookAt(default);
            new SceneObject("Lower Half").Add<MeshRenderer>(static box => box.Shape = new Shape().Box(At(-2, -2, -2), At(2, 0, 2), Colour.White));
            new SceneObject("Sun").Add<Sunlight>(static sun => sun.Mood = Mood.Day);
            shown = Ui.Canvas("Canvas").Picture(eye.Target).At(Anchor.MiddleCenter, 0, 0, 100, 100);
        });
        for (int step = 0; step < 5; step++)
        {
            var picture = _gallery.Photograph(oversize: 1);
            // Lies in the lower half of the image and proves that the box is visible. Without it,
            // an empty image would pass the next check.
            Assert.True(picture[360, 700].R > .3f);
            // These rows begin above the image and end just above its middle, so they include its
            // upper edge. Even a trace of red fails.
            Assert.All(Enumerable.Range(540, 90), y => Assert.Equal(0, picture[360, y].R));
            shown.Rect.AnchoredPosition += new Vector2(0, .1f);
        }
    }

    [WindowFact]
    public void AnIconIsTheSameAtTheLowestQuality()
    {
        _gallery.Open(static () => Ui.Canvas("Canvas").Picture(new ModelSprite("Barrel")).At(Anchor.MiddleCenter, 0, 0, 79.9f, 79.9f));
        var usual = _gallery.Photograph(oversize: 1);
        Quality.Level = 0;
        // Makes sure that there is an icon in the usual picture, because two empty pictures would
        // be equal too.
        Assert.Contains(Enumerable.Range(300, 120), x => usual[x, 640].R > .3f);
        Assert.InRange(LargestDifference(_gallery.Photograph(oversize: 1), usual), 0, 24);
    }

    /// <summary>
    /// The ornament may vanish at quality 0, but the backdrop has to stay, and a white number on a
    /// white field must remain readable.
    /// </summary>
    [WindowFact]
    public void TheLowestQualityLeavesOutOrnamentButNoOutlineThatIsNeeded()
    {
        _gallery.Open(static () =>
        {
            var ui = Ui.Canvas("Canvas");
            ui.Picture(Pieces.Backdrop).Fill(new(-10));
            ui.Picture(new Piece("Ornament", new Field(default, 0, Colour.White) { IsOrnament = true })).At(Anchor.UpperLeft, 0, 0, 50, 50);
            ui.Picture(new Piece("Pale", new Field(default, 0, Colour.White))).At(Anchor.MiddleCenter, 0, 0, 200, 100);
            ui.Label("100", Text.Small.Of(Theme.White)).At(Anchor.MiddleCenter, 0, 0, 100, 40);
        });
        foreach (int level in (int[])[1, 0])
        {
            Quality.Level = level;
            var picture = _gallery.Photograph(oversize: 1);
            Assert.Equal(level == 1, picture[20, 20].R > .9f);
            // This pixel is beside the pale field, where only the backdrop is. It must look the
            // same at both levels.
            Assert.InRange(picture[700, 640].B, .2f, .25f);
            // The row crosses the white number on its white field. Only the outline can make a
            // pixel this dark.
            Assert.Contains(Enumerable.Range(280, 160), x => picture[x, 640].R < .3f);
        }
    }

    /// <summary>
    /// Compares slabs that are marked as still with others that aren't. Only still objects leave out undersides that the camera can't see.
    /// </summary>
    [WindowTheory]
    [InlineData(-4)]
    [InlineData(1)]
    [InlineData(14)]
    public void SceneryKeepsTheUndersidesThatTheEyeSees(float eyeHeight)
    {
        var (still, moving) = (Slabs(isStill: true), Slabs(isStill: false));
        // Counts single colour values, not pixels. Up to 100 may differ by more than 12, which
        // leaves room for a few edges.
        Assert.InRange(still.Pixels.Zip(moving.Pixels).Count(static pair => Math.Abs(pair.First - pair.Second) > 12), 0, 100);

        Picture Slabs(bool isStill)
        {
            _gallery.Open(() =>
            {
                // The undersides are at y = 2. The heights -4 and 1 see them from below, and 14
                // looks down on the slabs.
                new SceneObject("Camera") { Transform = { Position = At(0, eyeHeight, 10) } }.Add<Camera>().Transform.LookAt(At(0, 2, 0));
                new SceneObject("Sun").Add<Sunlight>(static sun => sun.Mood = Mood.Day);
                var slabs = new Shape();
                // Makes six by six slabs with gaps of .1 between them. Slab 8 reaches from -.8 to
                // -.3 in x and from .6 to 1.1 in z.
                for (int i = 0; i < 36; i++)
                    slabs.Box(At(i % 6 * .6f - 2, 2, i / 6 * .6f), At(i % 6 * .6f - 1.5f, 2.3f, i / 6 * .6f + .5f), Colour.White);
                new SceneObject("Slabs").Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (slabs, isStill));
            });
            return _gallery.Photograph(180, 320, 1);
        }
    }

    /// <summary>
    /// After each change, the first picture has to draw the shadows anew and the second has to
    /// reuse them. The first must also equal a picture made after the kept shadows were discarded.
    /// </summary>
    [WindowFact]
    public void ShadowsAreKeptUntilSomethingChanges()
    {
        MeshRenderer barrel = null!, tree = null!;
        Sunlight sun = null!;
        _gallery.Open(() =>
        {
            var eye = new SceneObject("Camera") { Transform = { Position = At(0, 12, 6) } };
            eye.Add<Camera>().Transform.LookAt(default);
            sun = new SceneObject("Sun").Add<Sunlight>(static sun => sun.Mood = Mood.Day);
            MeshRenderer Put(Shape shape, bool isStill) =>
                new SceneObject("Thing").Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (shape, isStill));
            Put(new Shape().Box(At(-9, -1, -9), At(9, 0, 9), Colour.White), isStill: true);
            (barrel, tree) = (Put(Model.Get("Barrel").Build(), isStill: false), Put(Model.Get("DeadTree").Build(), isStill: true));
        });
        // The changes add up, as nothing is undone between them. Each concerns something else that
        // shadows depend on: place, rotation, a still object that vanishes, the direction of the
        // sun, and whether an object casts a shadow.
        Action[] changes =
        [
            () => barrel.Transform.Position += At(1, 0, 1),
            () => barrel.Transform.Rotation = Euler(70, 0, 0),
            () => tree.Object.SetActive(false),
            () => sun.Mood = Mood.Day with { Direction = At(1, -1, 0) },
            () => barrel.Shadows = ShadowMode.Off,
        ];
        foreach (var change in changes)
        {
            // Draws the state before the change, so that there are kept shadows that could wrongly
            // be reused.
            _gallery.Show();
            change();
            int before = GpuMesh.Drawn;
            var changed = _gallery.Photograph(180, 320, 1);
            int between = GpuMesh.Drawn;
            _gallery.Photograph(180, 320, 1);
            // The second picture shows the same scene, so it saves draw calls only if the shadows
            // were kept.
            Assert.True(GpuMesh.Drawn - between < between - before);
            // Quality 2 has a larger shadow map. Changing to it and back discards the kept shadows, so all of them are drawn anew.
            Quality.Level = 2;
            // The frame has to be drawn while quality 2 is set, or the change and its reversal
            // would go unnoticed.
            _gallery.Show();
            Quality.Level = 1;
            Assert.Equal(_gallery.Photograph(180, 320, 1).Pixels, changed.Pixels);
        }
    }

    /// <summary>
    /// Moves a camera without perspective by whole pixels. The picture must stay the same and only shift. Any other difference would look
    /// like shimmer: at the edges of shadows, in the mist or in the light.
    /// </summary>
    [WindowFact]
    public void NothingShimmersWhileTheCameraMoves()
    {
        const int Width = 360, Height = 640, Shift = 7;
        // Height of the visible part of the world in units. OrthographicSize is half of it.
        const float Tall = 12;
        Camera camera = null!;
        _gallery.Open(() =>
        {
            var eye = new SceneObject("Camera");
            eye.Transform.Position = At(4, 14, 13);
            eye.Transform.LookAt(default);
            camera = eye.Add<Camera>(static camera => (camera.IsOrthographic, camera.OrthographicSize) = (true, Tall / 2));
            new SceneObject("Sun")
                .Add<Sunlight>(static sun => sun.Mood = Mood.Night with { Sun = new(1, 1, 1), Mist = Colour.Hex(0x3d858c, .5f), Rim = 0 });
            var floor = new Shape().Box(At(-15, -1, -15), At(15, 0, 15), Colour.Hex(0x8a8298));
            new SceneObject("Floor")
                .Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill, renderer.Shadows) = (floor, true, ShadowMode.Off));
            // Sets up three rows of three props, 2 units apart and each turned differently. Prop 5
            // stands at x = 2 and z = 0 and is turned by 185 degrees.
            for (int i = 0; i < 9; i++)
            {
                var prop = new SceneObject("Prop") { Transform = { Position = At(i % 3 * 2 - 2, 0, i / 3 * 2 - 2), Rotation = Euler(0, i * 37, 0) } };
                prop.Add<MeshRenderer>(renderer => renderer.Shape = Model.Get(i % 2 == 0 ? "Barrel" : "DeadTree").Build());
            }
        });
        var before = _gallery.Photograph(Width, Height, 1);
        // One pixel is 12 / 640 = .01875 units, so 7 pixels are .13125 units. The world isn't
        // stepped between the pictures, so only the camera has moved.
        camera.Transform.Position += camera.Transform.Right * (Shift * Tall / Height);
        var after = _gallery.Photograph(Width, Height, 1);

        int different = 0;
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width - Shift; x++)
            {
                // When the camera moves to the right, the picture moves to the left. What was at x
                // + 7 is now at x, and the last seven columns have no counterpart.
                var (a, b) = (before[x + Shift, y], after[x, y]);
                if (MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) > .1f)
                    different++;
            }
        }
        // Allows 115 of the 230400 pixels to differ.
        Assert.InRange(different, 0, Width * Height / 2000);
    }

    /// <summary>
    /// Returns the largest difference of a single colour value. Zip stops at the end of the shorter
    /// picture, so both need the same size.
    /// </summary>
    static int LargestDifference(Picture one, Picture other) => one.Pixels.Zip(other.Pixels, static (a, b) => Math.Abs(a - b)).Max();
}
