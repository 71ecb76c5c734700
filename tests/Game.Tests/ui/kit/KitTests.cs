/*
 * Checks the kit from which the screens are built: when components start, how sizes are shared
 * out, what LayoutCheck reports, and how held buttons, loaded images and scrolled tabs behave.
 * Each test has its own world with a fixed seed, builds a small canvas through Ui, and lets time
 * pass with World.Step or World.Advance before it measures, since layout and loading happen as the
 * world moves on.
 */
namespace Game.Tests;

public sealed class KitTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// A small screen with one field of each kind that matters to LayoutCheck: required, optional
    /// and a list.
    /// </summary>
    sealed class Menu : Component
    {
        public Label title;
        public Button leave;
        public Label? hint = null;
        public List<Image> marks = [];
        public int LettersAtStart = -1;

        /// <summary>
        /// Reads title without a null check, so it works only if the builder has filled the fields
        /// before this runs. The -1 would remain if it never ran.
        /// </summary>
        protected override void Created() => LettersAtStart = title.Text.Length;
    }

    [Fact]
    public void AScreenIsCompleteBeforeAnythingOfItRuns()
    {
        int left = 0;
        var ui = Ui.Canvas("Canvas");
        var menu = ui.Popup<Menu>("Pause Menu", menu =>
        {
            menu.title = ui.Label("Paused", Text.Title);
            menu.leave = ui.Button("Leave", () => left++, Theme.Danger);
        });
        // "Paused" has six letters, which proves that the title was set before Created.
        Assert.Equal(6, menu.LettersAtStart);
        Assert.Empty(LayoutCheck.Of(menu.Object));
        Hand.Tap("Leave");
        Assert.Equal(1, left);
        Assert.Equal("Paused Leave", Hand.Read("Pause Menu"));
    }

    [Fact]
    public void AThingIsAsLargeAsToldInAColumnAndAlone()
    {
        var ui = Ui.Canvas("Canvas");
        var alone = ui.Button("Alone", null).Wide(120).Tall(60);
        Button inRow = null!;
        ui.Row(() => inRow = ui.Button("In a row", null).Wide(120).Tall(60)).At(0, 100, 400, 60);
        World.Step(.01);
        // The row is 400 wide and has room to spare, but a button with a told size must not
        // stretch into it.
        Assert.Equal((new Vector2(120, 60), new Vector2(120, 60)), (alone.Object.Rect.Size, inRow.Object.Rect.Size));
    }

    /// <summary>In a row without any special settings, a picture, a text and a button must not disappear, grow or overlap.</summary>
    [Fact]
    public void APictureATextAndAButtonShareARow()
    {
        var ui = Ui.Canvas("Canvas");
        Image card = null!;
        Label name = null!;
        Button button = null!;
        var panel = ui.Panel(() => ui.Row(() =>
        {
            card = ui.Picture(null, 64).Tall(66);
            ui.Column(() =>
            {
                name = ui.Label("The Long and Winding Road to the Last Lantern of the Vale", Text.Value);
                ui.Label("Several sentences need more room than such a row has. They become smaller. So they stay on the panel.", Text.Sentence);
            });
            button = ui.Button("Send", null);
        })).At(0, 0, 380, 90);
        // Several passes, because a layout that feeds on its own result could look right at first
        // and then drift.
        for (int i = 0; i < 3; i++)
        {
            World.Step(.01);
            Layout.Rebuild(panel);
        }
        Assert.Equal(new(64, 66), card.Object.Rect.Size);
        Assert.Equal(44, button.Object.Rect.Height);
        Assert.InRange(button.Object.Rect.Width, 40, 120);
        Assert.True(name.Lines.Width <= name.Rect.Width + .1f, "The name ends before the button.");
    }

    [Fact]
    public void AnOpenWindowGrowsWithItsText()
    {
        var ui = Ui.Canvas("Canvas");
        Label text = null!;
        ui.Popup<Menu>("Pause Menu", menu =>
        {
            menu.title = text = ui.Label("Paused", Text.Sentence);
            menu.leave = ui.Button("Leave", null);
        });
        World.Step(.01);
        text.Text = string.Join(' ', Enumerable.Repeat("All quiet.", 40));
        World.Step(.01);
        Assert.True(text.Lines.LineCount > 3);
        // The letters have kept their full size and the box has the height that the text wants, so
        // the window grew instead of the text shrinking.
        Assert.Equal((text.Size, text.PreferredHeight), (text.Lines.Letters[0].Size, text.Rect.Height));
    }

    [Fact]
    public void AStripOnAScrolledPageIsAsHighAsItsThingsAndAnEmptyRowTakesNoRoom()
    {
        var ui = Ui.Canvas("Canvas");
        ScrollView strip = null!;
        RectTransform row = null!;
        var page = ui.Scroll(() =>
        {
            strip = ui.ScrollAcross(() => ui.Picture(null, 64).Tall(66));
            row = ui.Row(() => ui.Picture(null, 64).Tall(66));
        }, gap: 0).Fill();
        World.Step(.01);
        // The strip and the row are 66 each with no gap between them. Without its picture the row
        // counts for 0, although it is still active itself.
        Assert.Equal((66, 132), (strip.Object.Rect.Height, page.Content.Height));
        row.GetChild(0).Object.SetActive(false);
        World.Step(.01);
        Assert.Equal(66, page.Content.Height);
    }

    [Fact]
    public void TheLayoutCheckNamesEmptyFieldsAndIdleButtons()
    {
        var ui = Ui.Canvas("Canvas");
        // Created would throw on the missing title, and the screen is built hidden. The check must
        // work on it all the same. The optional hint is null too but is not reported, as its type
        // allows that.
        var menu = ui.Screen<Menu>("Menu", menu =>
        {
            menu.leave = ui.Button("Leave", null);
            menu.marks = [null!];
        }, hidden: true);
        Assert.Equal(
            ["Canvas/Menu: Menu.title is not set.", "Canvas/Menu: Menu.marks[0] is not set.", "Canvas/Menu/Leave: the button does nothing."],
            LayoutCheck.Of(menu.Object));
    }

    [Fact]
    public void AHeldButtonRepeatsItsClickFasterAndFasterAndLettingGoAddsNone()
    {
        var times = new List<double>();
        var ui = Ui.Canvas("Canvas");
        var button = ui.Button("Upgrade", () => times.Add(Clock.RealTime)).At(100, 100, 100, 40);
        button.Object.Add<ButtonHoldPress>();
        World.Step(.01);
        double start = Clock.RealTime;
        Hand.Hold("Upgrade", 4);
        // The first click comes about half a second after pressing, so a short tap is not taken
        // for holding.
        Assert.InRange(times[0] - start, .5, .56);
        foreach (var (place, gap) in times.Zip(times.Skip(1), static (a, b) => b - a).Index())
        {
            // Gaps shrink by .02 from .25 down to .03, which is reached at the twelfth gap: .25 -
            // 11 * .02. The margin above is for clicks that have to wait for the next frame.
            double wanted = Math.Max(.03, .25 - place * .02);
            Assert.InRange(gap, wanted - .001, wanted + .02);
        }

        int heard = times.Count;
        World.Advance(1);
        Assert.Equal(heard, times.Count);
        Hand.Tap("Upgrade");
        Assert.Equal(heard + 1, times.Count);

        // A popup may open while the button is held, for example because the disk is full. Then the clicks must stop.
        button.Clicked.Add(() => ui.Popup<CanvasGroup>("News", static _ => { }));
        Hand.Hold("Upgrade", 4);
        World.Advance(1);
        // One click is from the tap and one from the hold. The popup opened by that click ends the
        // repeating.
        Assert.Equal(heard + 2, times.Count);
    }

    [Fact]
    public void OnlyTheLastImageThatWasAskedForIsShown()
    {
        Sprite first = new("First"), second = new("Second");
        Assets.Register("First", first);
        Assets.Register("Second", second);
        var ui = Ui.Canvas("Canvas");
        var loader = ui.Part<AddressableImage>("Icon", made =>
        {
            made.image = ui.Picture(null);
            made.loadingImage = ui.Picture(Signs.Cog);
            made.loadingParent = made.loadingImage.Object;
        });
        loader.LoadImageAsync(new("First"));
        loader.LoadImageAsync(new("Second"));
        // Until the load is done the sign is shown and the picture is off, so that no old image is
        // seen.
        Assert.True(loader.loadingParent!.ActiveSelf);
        Assert.False(loader.image.IsEnabled);
        World.Advance(.1);
        Assert.Same(second, loader.image.Sprite);
        Assert.True(loader.image.IsEnabled);

        loader.LoadImageAsync(new(""));
        World.Advance(.1);
        Assert.False(loader.image.IsEnabled);
        Assert.False(loader.loadingParent!.ActiveSelf);
    }

    /// <summary>
    /// The last section is 100 high in every case, so there may be too little below it to bring it
    /// to the top. Then the scroll position alone would light another tab, and the tab that was
    /// chosen has to win.
    /// </summary>
    [Theory]
    [InlineData(900, 1, false)]
    [InlineData(500, 2, true)]
    [InlineData(100, 2, true)]
    public void AScrolledSectionLightsItsTabAndAShortListLeavesTheChosenOneLit(int height, int shown, bool isChosen)
    {
        new SceneObject("Tools").Add<MyTools>();
        var ui = Ui.Canvas("Canvas");
        var sections = new List<RectTransform>();
        var view = ui.Scroll(() =>
        {
            for (int i = 0; i < 3; i++)
                sections.Add(ui.Box($"Section {i}", static () => { }).Tall(i == 2 ? 100 : height));
        }, gap: 0).Fill();
        var group = ui.Here.Object.Add<ToggleGroup>();
        var controller = view.Object.Add<ScrollToggleController>(made =>
        {
            made.scrollRect = view;
            foreach (var section in sections)
            {
                var tab = ui.Box("Tab", static () => { }).Object;
                made.scrollToggles.Add(new()
                {
                    toggle = tab.Add<Toggle>(toggle => toggle.Group = group),
                    image = tab.Add<Image>(),
                    rectTransforms = [section],
                });
            }
        });
        World.Advance(.1);
        if (isChosen)
            controller.scrollToggles[shown].toggle.IsOn = true;
        // Scrolls until the section begins at the top of the view. SnapTo goes by the section's middle.
        view.SnapTo(sections[shown], 0, sections[shown].Height / 2);
        World.Advance(2);
        bool[] lit = [false, shown == 1, shown == 2];
        // Compares all three tabs, so it also fails if a former tab stays lit beside the new one.
        Assert.Equal(lit, controller.scrollToggles.Select(static section => section.toggle.IsOn));
        if (!isChosen)
            Assert.Equal(lit, controller.scrollToggles.Select(static section => section.image.IsEnabled));
        Assert.Equal(0, view.Content.AnchoredPosition.X);
    }
}
