/*
 * Goes through the screens about heroes, items, skills and retiring, and checks what must hold for
 * them all: complete layouts, explained refusals, texts that fit, nothing left behind and always a
 * way back. The tests open screens by the names in HeroTour.Ways, and BackToCamp closes them
 * again. Own lists the screens for the layout check and for the random taps. Where a test needs
 * screens that a newcomer can't use yet, HeroTour.BecomeVeteran comes first.
 */
using System.Reflection;
using Tests;
using static Game.Tests.HeroCamp;

namespace Game.Tests;

public sealed class EveryHeroScreenTests
{
    static Component[] Own =>
    [
        Screens.tabsPanel, Screens.heroesPanel, Screens.heroSelectPanel, Screens.heroDetailsPanel, Screens.equipmentPanel,
            Screens.upgradeHeroPanel,
        Screens.skillsPanel, Screens.skillsPanel.skillTreePanel, Screens.itemSelectPanel, Screens.itemSelectPanelList,
            Screens.itemDetailsPanel,
        Screens.retireHeroPanel, Screens.retireUpgradesPanel,
    ];

    /// <summary>
    /// Closes whatever is open until the Heroes tab can be reached. A question in front is answered
    /// with "Not yet", since its close button may be missing or covered. After six taps without
    /// success the test fails instead of looping for ever.
    /// </summary>
    static void BackToCamp()
    {
        for (int taps = 0; Hand.Reach("Heroes") is null; taps++)
        {
            Assert.True(taps < 6, "No way leads back.");
            Tap(Hand.Reach("Not yet") is null ? "CloseButton" : "Not yet");
        }
    }

    [Fact]
    public void LayoutsForgetNothingAndHaveWhatTheTutorialsSearch()
    {
        using var camp = new HeroCamp();
        Assert.Empty(Own.SelectMany(static screen => LayoutCheck.Of(screen.Object)));
        // Tutorials look these objects up by their path, so renaming or moving one would break
        // them without a compile error.
        foreach (string path in (string[])["Hero Select Panel/CloseButton", "Hero Select Panel/Scroll View/Viewport/Content",
            "Item Selection with Details Panel/Scroll View/Viewport/Content", "Skills Menu", "Skill Tree Panel", "Retire Hero Menu"])
            Assert.True(Screens.Transform.Find(path) is not null, path);
    }

    [Fact]
    public void DeadButtonsTellANewcomerWhy()
    {
        using var camp = new HeroCamp();
        // Without skill points the Spend button of the basic skill must refuse. The ultimate skill
        // has another excuse, because the skills before it come first.
        Starter.skillPoints = 0;
        foreach (var (way, button, why) in ((string, string, string)[])
        [
            ("Training", "Train Button", "Not enough Gold"), ("Training", "Row/Retire", "Your last hero can't retire"),
            ("BasicSkill", "Spend", "Not enough skill points"), ("UltimateSkill", "Spend", "First learn a skill that leads here"),
            ("SkillReset", "Window/Reset", "No skills learned yet"), ("LegacyUpgrade", "Window/Buy", "Not enough Medals"),
        ])
        {
            Open(way);
            Hand.Tap(button);
            Assert.Equal(why, Hand.Read("Excuse"));
            BackToCamp();
        }
    }

    [Theory]
    [InlineData("en")]
    [InlineData("tr")]
    public void EveryNameAndExplanationOfTheContentFits(string language)
    {
        using var camp = new HeroCamp();
        Locales.Selected = Texts.Of(language);
        HeroTour.BecomeVeteran();
        var reader = new Proofreader();
        // One hero for each class is enough, as the names and texts of skills depend on the class.
        foreach (var hero in State.allCharacters.DistinctBy(static hero => hero.characterClass))
        {
            var tree = Screens.skillsPanel.skillTreePanel;
            hero.skillDatas.ForEach(static skill => skill.skillLevel = 12);
            tree.Init(hero, Screens.skillsPanel, CharacterPanelOpenedFrom.HeroInventory);
            hero.skillDatas.ForEach(skill =>
            {
                tree.OpenSkillOverlayPanel(skill);
                reader.Look();
            });
        }
        EventManager.OpenRetireUpgradesPanel();
        foreach (var upgrade in GameConstants.Instance.retireUpgrades)
        {
            Screens.retireUpgradesPanel.OpenBuffOverlayPanel(upgrade.ID);
            reader.Look();
        }
        Screens.itemSelectPanelList.Init(EquipmentSlotType.Weapon, Starter, null);
        // Gives the list time to make its rows, because the loop below fills the first row with
        // one item after another.
        World.Advance(seconds: .1);
        foreach (var definition in ItemDatabase.Definitions)
        {
            var item = new ItemCreator().CreateItem(definition.id, 140, addAffix: true)!;
            Screens.itemDetailsPanel.Init(item, Starter, null, ItemDetailsPanelOpenState.Normal);
            Screens.itemSelectPanelList.equippedItemPanel_ItemSelectionWithDetailsPanel!.Init(item, Starter, EquipmentSlotType.NA,
                isSelected: true);
            Screens.itemSelectPanelList.GetInChildren<ItemListUi>()!.Init(item, Starter, EquipmentSlotType.NA);
            reader.Measure(Screens.itemDetailsPanel, Screens.itemSelectPanelList);
            // Even on the shortest phone the window must fit below the top panel, whatever the
            // item.
            Assert.InRange(Screens.itemDetailsPanel.Transform.Find("Window")!.Object.Rect.Height, 0,
                PhoneFrame.LeastHeight - TopPanel.Height);
        }
        reader.Conclude();
    }

    /// <summary>The environment variable HERO_ROUNDS sets the number of rounds, which is usually three.</summary>
    [Fact]
    public void OpeningAndClosingLeavesNoObjectsAndNoHandlersBehind()
    {
        using var camp = new HeroCamp();
        HeroTour.BecomeVeteran();
        // Returns one text for each name with its count, such as "[OnSaveGame, 2]". One more
        // handler makes it "[OnSaveGame, 3]", a text that the first round doesn't have, so Except
        // finds growth as well as new names.
        static List<string> AfterARound()
        {
            foreach (string way in (string[])["DetailsTraining", "DetailsSkills", "Stats", "OtherItem", "WornItem", "SkillChoice",
                "SkillReset", "BasicSkill", "RetireQuestion", "LegacyUpgrade"])
            {
                Open(way);
                BackToCamp();
            }
            World.Advance(seconds: 1);
            // Each public static delegate field gives its name once for every handler that is
            // attached to it.
            var handlers = typeof(EventManager).GetFields(BindingFlags.Static | BindingFlags.Public)
                .SelectMany(static field => (field.GetValue(null) as Delegate)?.GetInvocationList().Select(_ => field.Name) ?? []);
            // A hero at the camp fire creates these objects with his first gesture, which comes at a random time.
            var objects = Scenes.Everything().Select(static thing => thing.Path).Where(static path => !path.Contains("Hand Rest"));
            return [.. objects.Concat(handlers).CountBy(static name => name).Select(static one => $"{one}")];
        }

        // The first round is the measure, because objects that are made once and then kept are no
        // leak.
        var once = AfterARound();
        int rounds = int.Parse(Environment.GetEnvironmentVariable("HERO_ROUNDS") ?? "3");
        // With three rounds this loop runs once, between the first round above and the last one
        // below. Fewer than two rounds are not possible.
        for (int round = 2; round < rounds; round++)
            AfterARound();
        Assert.Empty(AfterARound().Except(once));

        // Close buttons must not collect actions, either: closing a screen saves only once.
        Open("Training");
        var saves = Saves();
        Tap("CloseButton");
        Assert.Single(saves, SaveType.SaveCurrencies);
    }

    [Fact]
    public void RandomTapsBreakNothingAndAlwaysLeaveAWayBack()
    {
        using var camp = new HeroCamp();
        HeroTour.BecomeVeteran();
        // These handlers would lead out of the screens under test. Crafting and the store now open
        // nothing, and an advert gives its reward at once.
        EventManager.OnOpenCraftingPanel = static (_, _) => { };
        EventManager.OnOpenInAppStorePanel = null;
        EventManager.OnShowRewardedAd = static (reward, _) => reward();
        // The fixed seed repeats the same choices in each run, so a failure can be found again.
        var random = new Random(1);
        for (int taps = 0; taps < 600; taps++)
        {
            var controls = Own.SelectMany(static screen => screen.GetAllInChildren<Selectable>()).ToArray();
            random.Shuffle(controls);
            // After shuffling, the first control within reach is a random one. If there is none,
            // the retire screen may be busy and gets three seconds. Otherwise the camp must be in
            // front, and a tab is tapped, Legacy about once in eight times. That tap also shows
            // that the way back exists.
            if (controls.FirstOrDefault(static control => Hand.Reach(control.Object) is not null) is { } chosen)
                Tap(chosen);
            else if (Shows(Screens.retireHeroPanel))
                World.Advance(seconds: 3);
            else
                Tap(random.Next(8) == 0 ? "Legacy" : "Heroes");

            // A hero is in the party at most once, and never in the party and on an expedition at
            // the same time.
            Assert.All(State.allCharacters, static hero =>
                Assert.InRange(Party.Count(member => member == hero) + (hero.IsOnExpedition() ? 1 : 0), 0, 1));
            var worn = State.allCharacters.SelectMany(static hero =>
                hero.equippedItems.slotsAndItems, static (hero, slot) => (hero, slot.item))
                .Where(static one => one.item is not null).ToList();
            // An item that two slots share would be doubled as soon as both heroes took it off.
            Assert.Distinct(worn.Select(static one => one.item));
            Assert.All(worn, static one => Assert.True(one.item!.Fits(one.hero) && one.hero.skillPoints >= 0));
        }
    }

    [Fact]
    public void LongListsMakeOnlyTheCellsThatAreSeenAndKeepTheirPlace()
    {
        using var camp = new HeroCamp();
        // The remainder runs through five rarities, so the roster is mixed.
        for (int i = 0; i < 300; i++)
            Hire(CharacterClass.Warrior, (Rarity)(i % 5));
        string name = Gear(CharacterClass.Warrior, ItemType.Weapon, Rarity.Epic).Name;
        while (PlayerInventory.Items.Stacks.Count < 2000)
            new ItemCreator().CreateAndAddItemToInventory(name, Dice.Range(1, 100));

        foreach (var (way, list) in ((string, PooledList)[])[("Roster", Screens.heroSelectPanel.HerosScrollRect),
            ("Stash", Screens.itemSelectPanel.ScrollRectController)])
        {
            Open(way);
            list.SnapTo(240);
            World.Advance(seconds: .1);
            Tap(list.Cells.Single(static cell => cell.Index == 244));
            Tap("CloseButton");
            // Opening and closing the details must not scroll the list. The first cell may lie a
            // little before 240, as some are kept above the edge.
            Assert.InRange(list.Cells.Min(static cell => cell.Index), 236, 240);
            // Hundreds of heroes and 2000 stacks must share at most 32 objects, which are used
            // again while scrolling.
            Assert.InRange(list.View.Content.ChildCount, 1, 32);
            BackToCamp();
        }
    }
}
