/*
 * Taps controls twice in quick succession and checks which second taps must count and which must
 * be ignored. One slow test tours the whole game and looks at what each tap brings under the
 * finger, using Under to find the control and WouldPress to try it without setting it off. The
 * others play single cases. There, a tap .15 seconds after the first must not act on something
 * that has just appeared or changed, whereas a tap after .4 seconds must, and so must quick taps
 * on a button that is meant to be repeated.
 */
using Tests;
using Xunit.Abstractions;

namespace Game.Tests;

public sealed class DoubleTapTests(ITestOutputHelper output)
{
    const double Frame = 1 / 60.0;

    /// <summary>Records whether a tap reaches its object.</summary>
    sealed class TapRecorder : Component, IPointerDown, IPointerClick
    {
        public bool IsTapped;
        /// <summary>
        /// Listens to both events, because a control may react to the press or to the click.
        /// </summary>
        public void PointerDown(PointerEvent pointer) => IsTapped = true;
        public void PointerClick(PointerEvent pointer) => IsTapped = true;
    }

    [Fact, Trait("Speed", "Slow")]
    public void TheSecondHalfOfADoubleTapPressesNothingNew()
    {
        var (brought, pressed) = (new SortedSet<string>(), new SortedSet<string>());
        int taps = 0;
        GrandTour.TapEverything((thing, pixel) =>
        {
            string first = thing.Path;
            taps++;
            Hand.Tap(pixel);
            double start = Clock.RealTime;
            foreach (double gap in (double[])[.08, .15, .25])
            {
                // Measures from the first tap, so the gaps don't add up and time spent in
                // WouldPress is absorbed. For .15, the world advances to .15 - 1/60 = .133 seconds
                // after the tap.
                World.Advance(start + gap - Clock.RealTime - Frame);
                // Two back arrows in a row are left out, since going back twice is what the player
                // wants.
                if (Under(pixel) is { } second && second != thing && !(LeadsBack(thing) && LeadsBack(second)))
                {
                    brought.Add($"{first} -> {second.Path}");
                    if (WouldPress(second, pixel))
                        pressed.Add($"{first} -> {second.Path} [{Hand.Read(second)}]");
                }
            }
        });
        output.WriteLine($"{taps} things tapped. {brought.Count} bring something else under the finger:\n{string.Join('\n', brought)}");
        // Makes sure that the tour has really tapped something.
        Assert.True(brought.Count > 50);
        // Something new may well appear under the finger. It only must not take the second tap.
        Assert.Empty(pressed);
    }

    /// <summary>Whether this is an arrow that leads back. A player who taps it twice wants to go back twice.</summary>
    static bool LeadsBack(SceneObject thing) => thing != null && thing.Get<Selectable>()?.Meaning == Signs.Back.Name;

    /// <summary>
    /// Only the topmost hit counts, so a window that covers a button hides it, and a disabled
    /// control gives null. Where nothing is hit at all, it looks for a FingerSelectable whose
    /// reachable point is less than 20 pixels away.
    /// </summary>
    static SceneObject? Under(Vector2 pixel)
    {
        List<SceneObject> hits = [];
        Pointer.HitAll(pixel, hits);
        if (hits is [var top, ..])
            return Pointer.HandlerOf<IPointerDown>(top) is { } control && control.Get<Selectable>()?.CanBeUsed == true ? control : null;
        return Scenes.FindAll<FingerSelectable>().Find(touch => Hand.Reach(touch.Object) is { } place && Vector2.Distance(place, pixel) < 20)?.Object;
    }

    /// <summary>Returns whether another tap would press this control. The control itself doesn't react to it.</summary>
    static bool WouldPress(SceneObject thing, Vector2 pixel)
    {
        bool isPressed = false;
        if (thing.Get<FingerSelectable>() is { } touch)
        {
            var before = touch.Selected;
            // Swaps the listeners for a single one that only notes the tap, so the tour isn't led
            // elsewhere. The old ones must be put back before returning.
            touch.Selected = new();
            touch.Selected.Add(_ => isPressed = true);
            Hand.TapOn(pixel, gap: 0);
            touch.Selected = before;
            return isPressed;
        }
        var recorder = thing.Add<TapRecorder>();
        var control = thing.Get<Selectable>()!;
        // The disabled control ignores the tap, while the recorder on the same object still
        // receives it. It must be enabled again, because the tour goes on with the same screen.
        control.IsEnabled = false;
        Hand.TapOn(pixel, gap: 0);
        control.IsEnabled = true;
        EngineObject.Destroy(recorder);
        // The recorder's own field can still be read after the component has been destroyed.
        return recorder.IsTapped;
    }

    [Fact]
    public void ADoubleTapSkipsNoSceneThatItHasStarted()
    {
        using var game = RealGame.InCamp();
        HeroTour.FinishQuests();
        ForgeTour.StockUp();
        HeroTour.Walk("Store", "Iron Chest/Words/Row/Open One");
        TapTwice("Confirm");
        // The first tap starts the scene. If the second one reached it, it would be skipped and no
        // longer playing.
        Assert.True(Shopper.Reveal.isTimelinePlaying);
        Shopper.SeeReveal();
        HeroTour.Walk("CloseButton");

        ForgeTour.Walk(ForgeTour.Ways["Combine"]);
        TapTwice("Craft Button");
        Assert.True(Scenes.Find<CraftingMenu>()!.craftTimeline!.GetInChildren<Timeline>()!.IsPlaying);

        // Looks the pixel up once, so the second tap lands on the same spot even if another screen
        // has opened there. It throws if the control can't be reached.
        static void TapTwice(string what)
        {
            var pixel = Hand.Reach(what)!.Value;
            Hand.Tap(pixel);
            Hand.TapOn(pixel, gap: .15);
        }
    }

    [Fact]
    public void ADoubleTapPutsOnWithoutTakingOffAndUnlocksWithoutUpgrading()
    {
        using var game = RealGame.InCamp();
        HeroTour.BecomeVeteran();
        var hero = game.State.selectedCharacterGroup[0]!;
        HeroTour.Walk(HeroTour.Ways["SlotList"]);
        // Needs a row that isn't worn yet and that a finger can reach, since the list may be
        // longer than the screen.
        var row = Scenes.FindAll<ItemListUi>().Find(static row => !row.isSelected && Hand.Reach(row.Object) is not null)!;
        var pixel = TapTwice(row.Object);
        Assert.Same(row.item, hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon));
        // Once the player has seen the result, the next tap takes the item off.
        Hand.TapOn(pixel, gap: .4);
        Assert.Null(hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon));

        HeroTour.Walk("CloseButton", "Tabs/Skills", "Skill Slot 1");
        var card = Scenes.FindAll<SkillSelectPanelSkillSelectButtonUI>().Find(static card => card.IsSelected() == 2)!;
        TapTwice(card.Object);
        // The first tap turns 2 into 1. The second must leave it there.
        Assert.Equal(1, card.IsSelected());

        (hero.skillDatas[0].skillLevel, hero.skillPoints) = (0, 5);
        HeroTour.Walk("CloseButton", "Skill tree", "Tree/Shield Bash");
        pixel = TapTwice(Hand.Find("Spend"));
        // There are points for five levels, so only the ignored second tap keeps the skill at 1.
        Assert.Equal(1, hero.skillDatas[0].skillLevel);
        Hand.TapOn(pixel, gap: .4);
        Hand.TapOn(pixel, gap: .15);
        // The tap after .4 seconds gives level 2. The one only .15 later gives level 3, because
        // quick taps count again once the skill is unlocked.
        Assert.Equal(3, hero.skillDatas[0].skillLevel);
    }

    /// <summary>
    /// Returns the pixel so that a test can tap the same spot again later, whatever is there by
    /// then.
    /// </summary>
    static Vector2 TapTwice(SceneObject thing)
    {
        var pixel = Hand.Reach(thing)!.Value;
        Hand.Tap(pixel);
        Hand.TapOn(pixel, gap: .15);
        return pixel;
    }

    [Fact]
    public void ADoubleTapLooksAtAHeroWithoutReplacingHimAndLeavesOutWithoutTakingBack()
    {
        using var game = RealGame.InCamp();
        ForgeTour.StockUp();
        HeroTour.Walk("Heroes");
        var pixel = TapTwice(Hand.Find("Party Slot 2"));
        // The double tap has only looked at the hero. The panel that replaces him opens with the
        // later tap.
        Assert.Null(Scenes.Find<HeroSelectPanel>());
        Hand.TapOn(pixel, gap: .4);
        Assert.NotNull(Scenes.Find<HeroSelectPanel>());
        HeroTour.Walk("CloseButton", "CloseButton");

        string[] way = ForgeTour.Ways["SalvagePicker"];
        // Walks all but the last step, because the last one is the item that is tapped by hand
        // below.
        ForgeTour.Walk(way[..^1]);
        var picker = Scenes.Find<ItemSelectPanel_CraftingMenu>()!;
        int all = picker.itemsSelectedForSalvage.Count;
        pixel = ForgeTour.Reach(way[^1])!.Value;
        Hand.Tap(pixel);
        Hand.TapOn(pixel, gap: .15);
        // The first tap leaves one item out. If the second counted, the number would be back at
        // its start.
        Assert.Equal(all - 1, picker.itemsSelectedForSalvage.Count);
        Hand.TapOn(pixel, gap: .4);
        Assert.Equal(all, picker.itemsSelectedForSalvage.Count);
    }

    /// <summary>
    /// In a fight, no tap may be ignored. That includes the first tap after an ultimate has become ready under the finger.
    /// </summary>
    [Fact]
    public void InAFightEveryTapOfAHurriedFingerCounts()
    {
        using var game = RealGame.InDungeon(before: static _ => Delver.HireVeterans());
        game.Truce();
        World.Advance(seconds: 3);
        int used = 0;
        EventManager.OnUseUltimate += (_, _) => used++;
        foreach (var (done, card) in Scenes.FindAll<InGameUltimateUI>().Index())
        {
            // The finger stays on this one pixel while the ultimate becomes ready beneath it.
            var pixel = Hand.PixelOf(card.Object);
            var ultimate = game.Heroes[done].characterData!.selectedSkills[3]!;
            for (int taps = 0; !card.UltimateButton.ActiveSelf; taps++)
            {
                // Four taps, numbers 0 to 3, come before the ultimate is charged, so the finger is
                // already in a hurry when the button appears.
                if (taps == 4)
                    ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill;
                // Fails the test instead of tapping forever if the button never becomes active.
                Assert.True(taps < 50);
                Hand.TapOn(pixel, gap: .05);
            }
            Hand.TapOn(pixel, gap: 0);
            // Each card adds exactly one use. More would mean that an early tap had counted, fewer
            // that the first tap on the ready button was lost.
            Assert.Equal(done + 1, used);
        }
    }

    /// <summary>If a player quickly taps the same button several times, each tap must count.</summary>
    [Fact]
    public void QuickFingersTrainEnhanceAcceptAndGoBack()
    {
        using var game = RealGame.InCamp();
        HeroTour.BecomeVeteran();
        var hero = game.State.selectedCharacterGroup[0]!;
        var weapon = hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;
        // Veterans may start above zero, so the checks below compare with these values.
        var (training, enhanced) = (Training.Level(hero), weapon.Get<int>("Upgrade"));
        HeroTour.Walk("Heroes");
        Tap("Tabs/Training", "Train Button", "Train Button", "Train Button", "Train Button");
        Assert.Equal(training + 4, Training.Level(hero));

        Tap("Tabs/Equipment", "Weapon Slot", "Buttons/Details");
        Tap("Enhance", "Enhance", "Enhance");
        Assert.Equal(enhanced + 3, weapon.Get<int>("Upgrade"));
        // The item's window is closed by a cross. The list and the hero's screen have their back arrows at the same place.
        Tap("CloseButton", "CloseButton", "CloseButton");
        Assert.NotNull(Hand.Reach("Main Menu/Map"));

        HeroTour.Walk("Quests", "Tabs/Contracts");
        World.Advance(seconds: 1);
        Tap("Accept", "Accept", "Accept");
        // Bonus contracts are active without a tap on Accept, so they are left out of the count.
        Assert.Equal(3, EventManager.GetActiveContracts().Count(static one => !one.isBonusContract));

        static void Tap(params string[] steps)
        {
            // Looks the control up anew before each tap, because the previous tap may have moved
            // or replaced it. If it can't be reached, the exception lists the texts on the screen.
            foreach (string step in steps)
                Hand.TapOn(Hand.Reach(step) ?? throw new InvalidOperationException($"{step}: {string.Join(", ", Hand.Texts())}"), gap: .2);
        }
    }
}
