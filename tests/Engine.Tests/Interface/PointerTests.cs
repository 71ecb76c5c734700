/*
 * Tests how taps, drags and typing reach the interface: which element receives them, which
 * handlers run, and when a quick second tap must be ignored. Most tests build elements on a screen
 * of 400 by 800, note events in a list or counter, and compare it after the input. Elements made
 * later lie in front of earlier ones at the same place, and many tests rely on that order. Some
 * feed Input directly and step the world themselves, because the exact frames matter there.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class PointerTests
{
    [Fact]
    public void ATapReachesWhatIsSeenThereAndNothingBehindIt()
    {
        using var screen = new Screen();
        var heard = new List<string>();
        screen.Button("Behind", 10, 10, () => heard.Add("behind"));
        var front = screen.Button("Front", 10, 10, () => heard.Add("front"));
        // Both buttons cover this pixel, so the same tap can show which of them receives it.
        var behind = Hand.PixelOf(front.Object);

        Hand.Tap(behind);
        // The front button stays visible but lets the pointer through, so the second tap reaches
        // the one behind.
        front.Object.Add<CanvasGroup>(group => group.BlocksPointer = false);
        Hand.Tap(behind);
        Assert.Equal(["front", "behind"], heard);
    }

    [Fact]
    public void AHiddenCanvasTakesNoInputWhileItsObjectsGoOn()
    {
        using var screen = new Screen();
        int clicks = 0;
        var menu = screen.Field("Menu", 0, 0, 300, 300);
        var canvas = menu.Object.Add<Canvas>();
        var button = screen.Button("Play", 10, 10, () => clicks++, menu);
        canvas.IsEnabled = false;
        Hand.Tap(button.Object);
        // Disabling the canvas only hides its content. The button's object stays active and its
        // components go on running.
        Assert.True(button.IsRunning);
        Assert.Equal(0, clicks);
        Assert.Null(Hand.TryFind("Play"));

        canvas.IsEnabled = true;
        Hand.Tap(button.Object);
        // The menu is visible now, but its canvas takes no pointer input. Only the tap before this
        // line has counted.
        canvas.CatchesPointer = false;
        Hand.Tap(button.Object);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void OverriddenSortingBringsSomethingAboveAnOverlay()
    {
        using var screen = new Screen();
        int clicks = 0;
        var target = screen.Button("Target", 10, 10, () => clicks++);
        // The field is made after the button and covers the whole screen, so it swallows the tap.
        screen.Field("Overlay", 0, 0, 400, 800);
        Hand.Tap(target.Object);
        Assert.Equal(0, clicks);

        // A canvas with its own sorting order leaves the order of creation, so the button comes
        // above the later overlay.
        target.Object.Add<Canvas>(canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, 1));
        Hand.Tap(target.Object);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void ACanvasInTheWorldIsTouchedWhereTheCameraSeesIt()
    {
        using var screen = new Screen();
        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Transform.Position = new(0, 0, 10);
        eye.Transform.LookAt(default);
        eye.Add<Camera>();
        var sign = new SceneObject("Sign", isRect: true);
        sign.Add<Canvas>(canvas => canvas.Mode = CanvasMode.World);
        // One canvas unit becomes .02 world units. Unscaled, the sign would be far too large for a
        // camera 10 units away.
        sign.Transform.LocalScale = new(.02f);
        int clicks = 0;
        var button = screen.Button("Enter", 0, 0, () => clicks++, sign.Transform);
        var before = Hand.PixelOf(button.Object);
        Hand.Tap(before);
        // The button's pixel must be worked out through the camera, so it moves when the sign
        // does.
        sign.Transform.Position = new(2, 0, 0);
        Assert.True(Hand.PixelOf(button.Object).X > before.X + 20);
        Hand.Tap("Enter");
        // This tap in a corner misses the sign, so the count stays at the two taps that hit it.
        Hand.Tap(new Vector2(5, 795));
        Assert.Equal(2, clicks);
    }

    /// <summary>
    /// Writes down the pointer events in the order in which they arrive.
    /// </summary>
    sealed class Listener : Component, IPointerDown, IPointerClick, IPointerEnter, IPointerExit
    {
        public readonly List<string> Heard = [];
        public void PointerDown(PointerEvent pointer) => Heard.Add("down");
        public void PointerClick(PointerEvent pointer) => Heard.Add("click");
        public void PointerEnter(PointerEvent pointer) => Heard.Add("enter");
        public void PointerExit(PointerEvent pointer) => Heard.Add("exit");
    }

    [Fact]
    public void AllHandlersOfTheFirstObjectThatHasOneAreCalled()
    {
        using var screen = new Screen();
        int clicks = 0;
        var button = screen.Button("Button", 10, 10, () => clicks++);
        // The listener sits on the same object as the button, and both must be called. The one on
        // the root, further up, must not get the click.
        var beside = button.Object.Add<Listener>();
        var above = screen.Root.Object.Add<Listener>();
        // This picture on the button has no handlers of its own.
        var picture = screen.Field("Picture", 5, 5, 20, 20, button.Transform);

        // The picture has no handler, so the tap goes up to its parent, the button.
        Hand.Tap(picture.Object);
        // The exit is only heard once the pointer goes elsewhere, which this tap on an empty place
        // does.
        Hand.Tap(new Vector2(390, 790));
        Assert.Equal(1, clicks);
        Assert.Equal(["enter", "down", "click", "exit"], beside.Heard);
        Assert.DoesNotContain("click", above.Heard);
    }

    /// <summary>
    /// The cases give the length of a frame, the time between the drawing of the new page and the second tap, both in seconds, and whether
    /// the second tap counts.
    /// </summary>
    [Theory]
    [InlineData(1 / 60.0, .08, false)]
    [InlineData(1 / 60.0, .25, false)]
    [InlineData(1 / 60.0, .4, true)]
    [InlineData(.5, 0, false)]
    [InlineData(.5, 1, true)]
    public void ADoubleTapPressesNothingThatItsFirstHalfHasBrought(double frame, double gap, bool answers)
    {
        using var screen = new Screen();
        var heard = new List<string>();
        var place = new Vector2(60, 30);
        RectTransform page = null!;
        // The new page puts Buy exactly where Open was, so the second half of a double tap would
        // buy something unseen. Read lies elsewhere.
        screen.Button("Open", 10, 10, () =>
        {
            heard.Add("open");
            page = screen.Field("Page", 0, 0, 400, 800);
            screen.Button("Buy", 10, 10, () => heard.Add("buy"), page);
            screen.Button("Read", 10, 100, () => heard.Add("read"), page);
        });
        Tap(place);
        // Runs whole frames until the gap is reached: .08 seconds take five frames of 1/60, and a
        // gap of 0 takes none.
        for (double time = 0; time < gap; time += frame)
            World.Step(frame);
        Tap(place);
        Assert.Equal(answers, heard.Contains("buy"));
        // A tap at another place is no double tap, so it counts at once in each case, however soon
        // it follows.
        Tap(new(60, 120));
        Assert.Equal("read", heard[^1]);

        // A tap takes two frames here, one for the press and one for the release.
        void Tap(Vector2 at)
        {
            foreach (bool held in (bool[])[true, false])
            {
                Input.Feed(at, held);
                World.Step(frame);
            }
        }
    }

    [Fact]
    public void TwoClicksWithinAFrameAreOneDoubleTap()
    {
        using var screen = new Screen();
        var (heard, place) = (new List<string>(), new Vector2(60, 30));
        screen.Button("Behind", 10, 10, () => heard.Add("behind"));
        var front = screen.Button("Front", 10, 10, () => heard.Add("front"));
        // Runs after the listener that writes to the list. The first click finds one entry and
        // leaves the button active; the second finds two and hides it.
        front.Clicked.Bind(() => front.Object.SetActive(heard.Count < 2));
        // Three clicks arrive before any frame runs. The eight frames below leave enough room for
        // their six changes.
        foreach (bool held in (bool[])[true, false, true, false, true, false])
            Input.Feed(place, held);
        for (int frame = 0; frame < 8; frame++)
            World.Step(.2);
        // The front button gets both clicks of the double tap. The third click finds it hidden, but doesn't press the button behind it.
        Assert.Equal(["front", "front"], heard);
    }

    [Fact]
    public void ADoubleTapFlipsASwitchOnce()
    {
        using var screen = new Screen();
        var (toggle, place) = (screen.Field("Switch", 10, 10, 100, 40).Object.Add<Toggle>(), new Vector2(60, 30));
        Hand.TapOn(place, gap: 1);
        // The second half of a double tap must not switch the toggle back, so it stays on.
        Hand.TapOn(place, gap: .1);
        Assert.True(toggle.IsOn);
        // After 0.4 seconds, the player has seen the change, so the next tap counts again.
        Hand.TapOn(place, gap: .4);
        Assert.False(toggle.IsOn);
    }

    [Fact]
    public void RowsThatMoveUpAndArrowsThatLeadBackAnswerToQuickFingers()
    {
        using var screen = new Screen();
        var (heard, place) = (new List<string>(), new Vector2(60, 30));
        // Counts down so that row 1 is made last and lies in front. Destroying it uncovers row 2
        // at the same place.
        for (int i = 3; i > 0; i--)
        {
            // Each round has its own text. If the listeners captured the loop's counter instead,
            // they would all read its last value.
            string row = $"row {i}";
            var accept = screen.Button("Accept", 10, 10, () => heard.Add(row));
            accept.Clicked.Bind(() => EngineObject.Destroy(accept.Object));
        }
        for (int i = 0; i < 3; i++)
            Hand.TapOn(place, gap: .1);
        Assert.Equal(["row 1", "row 2", "row 3"], heard);

        heard.Clear();
        foreach (string name in (string[])["Camp", "Party", "Hero"])
        {
            var page = screen.Field(name, 0, 0, 400, 800).Object;
            // Hero lies on top, then Party, then Camp. The first two buttons share a meaning, so a
            // quick tap on the uncovered one counts. Camp's has none, so the third tap is ignored.
            screen.Button("Back", 10, 10, () => heard.Add(name), page.Transform).Meaning = name == "Camp" ? null : "Back";
            page.GetInChildren<Button>()!.Clicked.Bind(() => page.SetActive(false));
        }
        // Separates these taps from the quick ones above, which hit the same place.
        World.Advance(seconds: 1);
        for (int i = 0; i < 3; i++)
            Hand.TapOn(place, gap: .1);
        Assert.Equal(["Hero", "Party"], heard);
    }

    [Fact]
    public void RemovingCodeListenersKeepsWhatTheLayoutBound()
    {
        using var screen = new Screen();
        var heard = new List<string>();
        var button = screen.Button("Button", 10, 10, () => heard.Add("layout"));
        button.Clicked.Add(() => heard.Add("code"));
        // Takes away only listeners that were added with Add. What was bound with Bind stays, so
        // the next tap still notes the layout's entry.
        button.Clicked.RemoveAll();
        Hand.Tap("Button");
        button.Interactable = false;
        Hand.Tap("Button");
        Assert.Equal(["layout"], heard);
    }

    [Fact]
    public void SwitchingOneToggleOnFirstSwitchesTheOtherOffAndTellsIt()
    {
        using var screen = new Screen();
        var heard = new List<string>();
        var group = screen.Root.Object.Add<ToggleGroup>();
        Toggle Tab(string name, float x)
        {
            var tab = screen.Field(name, x, 0, 50, 30).Object.Add<Toggle>(toggle => toggle.Group = group);
            tab.Changed.Bind(on => heard.Add($"{name} {on}"));
            return tab;
        }
        Toggle first = Tab("First", 0), second = Tab("Second", 60);
        Hand.Tap("First");
        // A group allows that no toggle is on, so a second tap switches the toggle off again.
        Hand.Tap("First");
        Hand.Tap("Second");
        Assert.Equal(["First True", "First False", "Second True"], heard);

        // The second toggle goes off with the first one's silent change, and neither tells its
        // listeners, so the list keeps its three entries.
        first.SetSilently(true);
        Assert.False(second.IsOn);
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void ASliderFollowsTheFingerAndTellsOnlyRealChanges()
    {
        using var screen = new Screen();
        var heard = new List<float>();
        var slider = screen.Field("Volume", 100, 100, 200, 20).Object.Add<Slider>(made => made.Max = 10);
        slider.Changed.Bind(heard.Add);
        // The value is limited to the maximum of 10. Setting 10 again is no change and must not be
        // told a second time.
        slider.Value = 99;
        slider.Value = 10;
        // The drag starts in the middle of the slider at x = 200 and ends at 150. That is 50 of
        // 200 pixels, a quarter of 10, hence 2.5.
        Hand.Drag("Volume", -50, 0);
        Assert.Equal(2.5f, slider.Value, 3);
        Assert.Equal(10, heard[0]);
        Assert.Equal(heard.Distinct().Count(), heard.Count);
    }

    [Fact]
    public void TypingGoesToTheFieldThatWasTapped()
    {
        using var screen = new Screen();
        var label = new SceneObject("Text", screen.Field("Name", 0, 0, 200, 40), isRect: true).Add<Label>();
        // The input sits on the field itself, the parent of the label, because the tap goes to the
        // field.
        var input = label.Transform.Parent!.Object.Add<TextInput>(made => (made.Label, made.MostLetters) = (label, 6));
        string confirmed = "";
        input.Confirmed.Bind(text => confirmed = text);
        // Only six letters fit, which leaves "Ilvane". The backspace removes the last one and the
        // line break confirms "Ilvan".
        Hand.Type("Name", "Ilvaneee\b\n");
        Assert.Equal("Ilvan", confirmed);
        // Tapping elsewhere takes the focus from the field, so the letter must not end up in it.
        Hand.Type("Canvas", "x");
        Assert.Equal("Ilvan", input.Text);
    }

    [Fact]
    public void ScreensThatAreGoneAreNotKeptInMemory()
    {
        using var screen = new Screen();
        var gone = ShowAndDestroy(screen);
        // A frame without length lets the destruction take effect, and the next line makes the
        // pointer look at the screen again after it.
        World.Step(0);
        Assert.False(Pointer.IsInterfaceAt(new(20, 20)));
        GC.Collect();
        Assert.DoesNotContain(gone, static picture => picture.IsAlive);

        // The popups live only in this method. If it were inlined, its locals could keep them
        // alive in the caller and the test would fail without a real leak.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference[] ShowAndDestroy(Screen screen)
        {
            SceneObject[] popups = [.. Enumerable.Range(0, 3).Select(_ => screen.Field("Popup", 0, 0, 100, 100).Object)];
            foreach (var popup in popups)
                popup.Add<Canvas>(static canvas => canvas.OverrideSorting = true);
            // Makes the pointer look at the popups while they exist, so anything it remembers
            // about them is part of the test.
            Assert.True(Pointer.IsInterfaceAt(new(20, 20)));
            WeakReference[] pictures = [.. popups.Select(static popup => new WeakReference(popup.Get<Image>()))];
            foreach (var popup in popups)
                EngineObject.Destroy(popup);
            return pictures;
        }
    }

    [Fact]
    public void WhatAClickOpensIsStartedBeforeItsFirstFrame()
    {
        using var screen = new Screen();
        // The list is static and may still hold entries from other tests.
        Witness.Seen.Clear();
        // Even with the clock stopped, as in a paused game, the new panel must pass through all
        // its first steps in the right order.
        Clock.Scale = 0;
        Hand.Tap(screen.Button("Open", 10, 10, () => Witness.On("Panel")).Object);
        Assert.Equal("Panel created, Panel enabled, Panel started, Panel frame, Panel late", Witness.Told());
    }
}
