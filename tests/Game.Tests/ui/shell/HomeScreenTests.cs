using static Game.CurrencyType;

namespace Game.Tests;

public sealed class HomeScreenTests : IDisposable
{
    readonly RealGame _game = RealGame.InCamp();

    static MainCanvas_OpenPanelsByEvent Router => Scenes.Find<MainCanvas_OpenPanelsByEvent>()!;

    static CurrencyPanel Bar => Scenes.Find<CurrencyPanel>()!;

    static CurrencyType[] Order => [.. Bar.GetAllInChildren<CurrencyTextSetter>().Select(static counter => counter.currencyType)];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ALongQuestSummaryCoversNoHero()
    {
        EventManager.CharacterInSelectedGroupChanged(global::Tests.HeroTour.Hire(CharacterClass.Mage, Rarity.Common), 0);
        var summary = Router.mainMenuPanel.questPanel;
        summary.mainQuestDescriptionText.tmpUi!.Text = string.Join('\n', Enumerable.Repeat("A line", 10));
        World.Advance(2);
        var heroes = Scenes.FindAll<PlayableCharacter_InMenu>().Select(static hero => Hand.Reach(hero.Object)).ToList();
        Assert.Equal([true, true], heroes.Select(static pixel => pixel is not null));
    }

    [Fact]
    public void ACurrencyThatChangesComesToTheFrontWithItsOldNumberAndCountsOn()
    {
        EventManager.IncreaseCurrency(Medal, 10);
        World.Advance(4);
        EventManager.OpenMainMenu();
        Assert.Equal([Diamonds, Gold, Darizavare, Medal], Order);

        EventManager.IncreaseCurrency(Medal, 5);
        Assert.Equal([Medal, Gold, Darizavare, Diamonds], Order);
        World.Advance(2.45);
        Assert.Equal("10", Bar.leftCurrency.currencyText.Text);
        World.Advance(.55);
        EventManager.SetTopCurrencyPanelCurrencies(Diamonds, Gold, Darizavare, Medal);
        Assert.InRange(Bar.leftCurrency.LastAmount, 10.5, 14.9);
        World.Advance(.52);
        Assert.Equal(("15", Medal), (Bar.leftCurrency.currencyText.Text, Order[0]));

        EventManager.SetTopCurrencyPanelCurrencies(Darizavare, Gold, Darizavare, Medal);
        Assert.Equal([Darizavare, Gold, Diamonds, Medal], Order);
        EventManager.SetTopCurrencyPanelCurrencies(Gold, Gold, Gold, Gold);
        Assert.Equal([Gold, Diamonds, Medal, Darizavare], Order);
    }

    [Fact]
    public void TheContextualCounterComesAndGoesWhileTheBarIsHidden()
    {
        EventManager.IncreaseCurrency(Medal, 46);
        EventManager.CloseTopCurrencyAndSettings(true);
        EventManager.OpenContextualCurrencyPanel(Medal);
        Assert.Equal("46", Hand.Read("Top Panel"));
        World.Advance(4.1);
        Assert.Equal("", Hand.Read("Top Panel"));
    }

    [Fact]
    public void TheStageCardFollowsTheQuestAndAfterItTheLastRun()
    {
        var (menu, dungeons, ladder) = (Router.mainMenuPanel, _game.State.allDungeons, OfflineEarningsManager.Instance.dungeons[0].dungeonSO);
        MainQuest? quest = new(new() { dungeonId = dungeons[0].id, index = 3 }, new());
        EventManager.OnGetMainQuest += () => quest;
        (DungeonData_SO, Sprite?, Colour) Card()
        {
            menu.SetBiomeText();
            return (menu.Stage, menu.stageBg.Sprite, menu.stageTextTMP.Colour);
        }

        Assert.Equal((dungeons[0], menu.stageBgMainQuest, Theme.OnLight), Card());
        Assert.Equal("Chapter III", menu.stageTextTMP.Text);
        dungeons[0].DungeonCompleted();
        Assert.Equal((dungeons[1], menu.stageBgNormal, Theme.OnLight), Card());
        dungeons[1].InvasionModeData.isInInvasionMode = true;
        Assert.Equal((dungeons[1], menu.stageBgMainQuest, Theme.OnLight), Card());
        (quest, _game.State.lastEnteredDungeonId) = (null, ladder.id);
        Assert.Equal((ladder, menu.stageBgOfflineEarnings, Theme.OnDark), Card());
        (_game.State.lastEnteredDungeonId, dungeons[1].isCompleted) = (-5, true);
        Assert.Equal((dungeons[^1], menu.stageBgNormal, Theme.OnLight), Card());
    }

    [Fact]
    public void TheWholeStageCardLeadsToItsDungeon()
    {
        Hand.Tap(Router.mainMenuPanel.biomeText.Object);
        World.Advance(seconds: 3, frame: .1);
        Assert.Equal(Router.mainMenuPanel.Stage, Router.mapPanel.chapterInfoPanel.dungeonData);
        Assert.NotNull(Hand.Reach("ENTER"));
    }

    [Fact]
    public void ALockTakesTheTapAndNamesWhatOpensIt()
    {
        var menu = Router.mainMenuPanel;
        var forge = menu.forgeButton.Get<LockedButton>()!;
        int questId = forge.requiredStage, opened = 0;
        EventManager.OnGetMainQuest += () => new(new(), new() { questId = questId });
        EventManager.OnIsTutorialCompleted += static _ => false;
        EventManager.OnOpenCraftingPanel = (_, _) => opened++;
        void Reopen()
        {
            EventManager.CloseMainMenu();
            EventManager.OpenMainMenu();
            Hand.Tap(forge.Object);
        }

        Reopen();
        Assert.Equal((0, "Reach chapter IV"), (opened, Hand.Read(forge.lockPanel)));
        Assert.True(menu.rankingButton.Get<LockedButton>()!.IsLocked && menu.legacyButton.Get<LockedButton>()!.IsLocked);

        questId++;
        _game.Conquer(islands: 1);
        EventManager.OnGetCurrentTutorialId += () => Tutorial.Retire;
        EventManager.OnGetCurrentTutorialStep += () => new() { index = Lesson.Place.ToTheLegacy };
        Reopen();
        Assert.Equal(1, opened);
        Assert.DoesNotContain(menu.GetAllInChildren<LockedButton>(), static one => one.IsLocked);
    }

    [Fact]
    public void OverlaysBringBackWhatTheyHid()
    {
        World.Advance(.1);
        SceneObject[] screens = [new("One"), new("Two"), new("Three")];
        bool[] Seen() => [.. screens.Select(static screen => screen.ActiveSelf)];
        var hero = _game.State.allCharacters[0];
        Router.uisToCloseForHeroDetailsPanel = Router.uisToCloseForItemDetailsPanel = Router.uisToCloseForStoreItemClaimPanel = [.. screens];
        screens[2].SetActive(false);
        (Action open, Action close, bool restoresTwice)[] overlays =
        [
            (() => EventManager.OpenHeroDetailsPanel(null, hero, 0, HeroDetailsPanelOpenPurpose.HeroSelectForGroup),
                EventManager.HeroDetailsPanelClosedAndCharacterChanged, true),
            (() => EventManager.OpenItemDetailsPanelFromSlot(hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon), hero,
                EquipmentSlotType.Weapon, hero),
                Router.ItemDetailsPanelClosed, false),
            (() => EventManager.OpenStoreItemClaimPanel(null, null, new PackOpener().OpenCurrencyPack(Gold, 5), null),
                Router.CloseStoreItemClaimPanel, false),
        ];
        foreach (var (open, close, restoresTwice) in overlays)
        {
            screens[0].SetActive(true);
            open();
            Assert.Equal([false, false, false], Seen());
            close();
            Assert.Equal([true, true, false], Seen());
            screens[0].SetActive(false);
            close();
            Assert.Equal([restoresTwice, true, false], Seen());
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NoTextIsCutOff(int language)
    {
        Locales.Selected = Locales.Available[language];
        var ui = Ui.Canvas("Trial", order: 60);
        PauseMenuLocationIndicator card = null!;
        ui.Popup<CanvasGroup>("Pause", _ => card = PauseMenuLocationIndicator.Build(ui));
        EventManager.OpenLoadingPanel("MainScene", null);
        var loading = Scenes.Find<LoadingPanel>()!;
        HashSet<string> faults = [];
        foreach (var dungeon in _game.State.allDungeons.Concat(OfflineEarningsManager.Instance.dungeons.Select(static step => step.dungeonSO)))
        {
            _game.State.lastEnteredDungeonId = dungeon.id;
            Router.mainMenuPanel.SetBiomeText();
            card.Show(dungeon);
            loading.LoadingScene("MainScene", dungeon);
            loading.GetInChildren<DisplayRandomText>()!.RandomText();
            faults.UnionWith(((Component[])[Router.mainMenuPanel, card, loading]).SelectMany(LayoutCheck.CutOff));
        }

        Scenes.Find<SettingsPanel>(inactive: true)!.Open();
        Scenes.Find<ConsentManager>()!.ShowFirstLayer();
        Scenes.Find<NetworkStatusPanel>(inactive: true)!.Object.SetActive(true);
        Scenes.Find<NetworkStatusPanel>()!.failedPanel.SetActive(true);
        Scenes.Find<Popup_OfflineEarnings>(inactive: true)!.OpenPopup(null);
        Scenes.Find<Popup_Notification>(inactive: true)!.OpenPopup(null);
        faults.UnionWith(Scenes.FindAll<Canvas>().SelectMany(LayoutCheck.CutOff));
        Assert.Equal("", string.Join('\n', faults));
    }

    [Fact]
    public void NoLayoutOfTheShellHasAGap()
    {
        Assert.Empty(((string[])["Main Canvas/Top Panel", "Main Canvas/Popups", "Main Canvas/Main Menu", "Loading Panel", "Network Status"])
            .Select(SceneObject.Find).Append(Scenes.Find<SettingsPanel>(inactive: true)!.Object)
                .SelectMany(static top => LayoutCheck.Of(top!)));
    }
}
