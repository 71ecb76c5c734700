using Tests;
using static Game.EventManager;

namespace Game.Tests;

public sealed class RouterTests
{
    static MainCanvas_OpenPanelsByEvent Router => Scenes.Find<MainCanvas_OpenPanelsByEvent>()!;

    static Character_Data Hero => GlobalVariables.Instance.selectedCharacterGroup.First(static hero => hero is not null)!;

    static Item Weapon => Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;

    /// <summary>The taps that lead to where a screen can be requested, the request, and the screen that it opens.</summary>
    static readonly (string[] way, Action ask, Func<Component> screen)[] Routes =
    [
        ([], static () => OpenTabsPanel(Hero), static () => Router.tabsPanel),
        (["Heroes"], static () => OpenSkillsPanel(Hero, default), static () => Router.skillsPanel),
        (["Heroes"], static () => OpenUpgradePanel(Hero, default), static () => Router.upgradeHeroPanel),
        (["Heroes"], static () => OpenEquipmentPanel(Hero, default), static () => Router.equipmentPanel),
        (["Heroes"], static () => OpenHeroSelectPanel(0, HeroSelectPanelOpenPurpose.HeroSelectForGroup, null),
            static () => Router.heroSelectPanel),
        (["Heroes"], static () => OpenHeroDetailsPanel(null, Hero, 0, default), static () => Router.heroDetailsPanel),
        (HeroTour.Ways["Equipment"], static () => OpenItemSelectPanel(EquipmentSlotType.Weapon, Hero, null), static () => Router.itemSelectPanel),
        (HeroTour.Ways["Equipment"], static () => OpenItemSelectPanelList(EquipmentSlotType.Weapon, Hero, null),
            static () => Router.itemSelectPanelList),
        (HeroTour.Ways["Equipment"], static () => OpenStashPanel(Hero, null), static () => Router.itemSelectPanel),
        (HeroTour.Ways["Equipment"], static () => OpenItemDetailsPanel(Weapon, Hero, Hero, default), static () => Router.itemDetailsPanel),
        (HeroTour.Ways["Stash"], static () => OpenItemDetailsPanelFromSlot(Weapon, Hero, EquipmentSlotType.Weapon, Hero),
            static () => Router.itemDetailsPanel),
        (HeroTour.Ways["Training"], static () => OpenRetireHeroPanel(Hero), static () => Router.retireHeroPanel),
        ([], static () => OpenMap(-1, -1), static () => Router.mapPanel),
        (["Map"], OpenOfflineEarningsMenu, static () => Router.offlineEarningsMenu),
        ([], static () => OpenCraftingPanel(CraftingPanelOpenState.Normal, null), static () => Router.craftingMenu),
        ([], OpenRetireUpgradesPanel, static () => Router.retireUpgradesPanel),
        ([], static () => OpenInAppStorePanel(default), static () => Router.inAppStorePanel),
        ([], OpenQuestMenuPanel, static () => Router.questMenuPanel),
        ([], OpenTestPanelMethod, static () => Router.testPanel.Get<TestScenePanel>()!),
    ];

    [Fact]
    public void EachRequestOpensItsScreenAndClosingLeadsBackToTheCamp()
    {
        using var game = RealGame.InCamp();
        foreach (var (way, ask, screen) in Routes)
        {
            foreach (string step in way)
                Press(Hand.Reach(step));
            Assert.False(screen().Object.ActiveInHierarchy, screen().Object.Name);
            ask();
            World.Advance(seconds: 3, frame: .25);
            Assert.True(Hand.Read(screen().Object) != "" && screen().Object.ActiveInHierarchy, screen().Object.Name);
            for (int taps = 0; Hand.Reach("PLAY") is null && taps < 4; taps++)
                Press(Hand.Reach("CloseButton") ?? Hand.Reach("Leave Map") ?? Hand.Reach("Close"));
            Assert.True(Hand.Reach("PLAY") is not null && !screen().Object.ActiveInHierarchy, screen().Object.Name);
        }
        Assert.Empty(game.Errors);
    }

    static void Press(Vector2? pixel)
    {
        Assert.True(pixel is not null, $"No way on from: {string.Join(", ", Hand.Texts().Take(30))}");
        Hand.Tap(pixel.Value);
        World.Advance(seconds: 2.5, frame: .25);
    }
}
