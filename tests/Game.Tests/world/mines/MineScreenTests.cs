using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests the panel of an island in the real game, by tapping.</summary>
public sealed class MineScreenTests : IDisposable
{
    readonly SaveFolder _folder = new();
    RealGame _game;

    public MineScreenTests() => _game = RealGame.InCamp(_folder);

    static IslandInfoPanel Panel => Scenes.Find<IslandInfoPanel>(inactive: true)!;

    static IEnumerable<string> Slots => Panel.islandHeroSlotUis.Select(slot => slot.infoText.tmpUi!.PlainText.ReplaceLineEndings(" "));

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void TheOnlyHeroInAMineIsNotInThePartyTooAfterARestart()
    {
        _game.Conquer(islands: 1);
        OpenIsland(0);
        _game.SendFirstHeroTo("Hero Slot 0");
        var hero = Assert.Single(_game.State.allCharacters);
        Assert.Equal((true, false), (hero.IsInMine(), hero.IsInParty()));

        _game.Dispose();
        Assert.Empty(_game.Errors);
        _game = RealGame.InCamp(_folder);
        hero = Assert.Single(_game.State.allCharacters);
        Assert.Equal((true, false), (hero.IsInMine(), hero.IsInParty()));
    }

    [Fact]
    public void AHeroIsSentIntoTheMineAndAnInvasionBlocksTheSlotsOfItsTiers()
    {
        _game.Conquer(islands: 1, tier: 2);
        OpenIsland(0);
        Assert.Equal(["Empty Slot", "Empty Slot", "Locked Clear tier III"], Slots);
        Assert.Equal(("II", "18/18", "0"), (Panel.tierText.Text, Panel.completedVsNotText.Text, Panel.invadedCountText.Text));
        Assert.Null(Hand.Reach("Hero Slot 2"));
        Assert.Empty(LayoutCheck.Of(Panel.Object));

        // The player's money is only shown while the list of heroes is open.
        Press("Hero Slot 1");
        Assert.NotNull(Hand.TryFind("Currency Panel"));
        Press("CloseButton");
        Assert.Null(Hand.TryFind("Currency Panel"));
        _game.SendFirstHeroTo("Hero Slot 1");
        Assert.Null(Hand.TryFind("Currency Panel"));
        var hero = _game.State.allCharacters[0];
        Assert.Equal([-1, hero.characterId, -1], EventManager.GetIslandMineAssignedCharacterIds(0));
        Assert.Equal($"{Math.Pow(hero.GetHeroPower(), .25):#.#}/h", Panel.rewardAmountText.tmpUi!.PlainText);

        EventManager.InvadeRandomDungeon(0, false);
        Assert.Equal(["Invaded in tier I", "Invaded in tier II", "Locked Clear tier III"], Slots);
        Assert.Equal(("0/h", Panel.invadedCountBgRed), (Panel.rewardAmountText.tmpUi.PlainText, Panel.invadedCountBg.Sprite));
        Assert.Equal((true, false), (Hand.Reach("Hero Slot 1") is not null, Panel.islandInvadedOverlay.ActiveSelf));
    }

    [Theory, Trait("Speed", "Slow")]
    [InlineData(0, "+12")]
    [InlineData(.5, "+18<size=70%><color=#D3C9B0> (x1.5)</color></size>")]
    public void ASlotTellsWhatAnEventAddsToTheYield(double bonus, string yield)
    {
        _game.Conquer(islands: 1);
        var hero = _game.State.allCharacters[0];
        EventManager.AssignCharacterToIslandMine(hero.characterId, 0, 0);
        (hero.stats, hero.skillDatas) = ([new(StatType.Damage, 10_000)], []);
        EventManager.OnGetRetireUpgradeValue += (id, _) => id == RetireBonus.MineYield ? 20 : 0;
        EventManager.OnGetCommunityEventRewardBonusAmount += _ => bonus;
        OpenIsland(0);
        Assert.EndsWith($"\r\n<color=#DCA22D>{yield}</color>", Panel.islandHeroSlotUis[0].infoText.tmpUi!.Text);
    }

    [Fact]
    public void AnIslandThatIsNotWonHasNoMineYetAndBothWaysOutWork()
    {
        _game.Conquer(islands: 1);
        OpenIsland(1);
        Assert.Equal(("Bramble Reach", "Locked Clear tier I"), (Hand.Read("Island Name"), Slots.First()));
        Assert.Equal((false, false), (Panel.invadedCountObj.ActiveSelf, Panel.nextInvasionObj.ActiveSelf));
        Press("Island Info Panel/Back");
        Assert.NotNull(Hand.Reach("Zoom In"));

        Tap(1);
        Press("Go to the island", seconds: 2);
        var camera = Scenes.Find<MapCameraConstraints>()!;
        Assert.Equal((false, true, Islands.All[1].Middle), (Panel.Object.ActiveSelf, camera.CanZoom, camera.Transform.Position));
        Assert.All(["Leave Map", "Overview", "Continue"], control => Assert.NotNull(Hand.Reach(control)));
    }

    [Fact]
    public void EveryIslandHasItsWholeNameInEveryLanguage()
    {
        OpenIsland(0);
        foreach (var island in GameConstants.Instance.islandNames)
        {
            Panel.Init(island.islandIndex);
            foreach (var locale in Locales.Available.Reverse())
            {
                Locales.Selected = locale;
                Assert.Equal(Localizer.GetLocalizedString(LocalizationTable.Dungeons, island.islandName), Hand.Read("Island Name"));
            }
        }
    }

    void OpenIsland(int index)
    {
        _game.OpenOverview();
        Tap(index);
    }

    static void Tap(int island)
    {
        Hand.Tap(Scenes.FindAll<OverviewMapIslandIndicatorUi>().First(marker => marker.IslandIndex == island).GetInChildren<Button>()!.Object);
        World.Advance(seconds: 1);
    }
}
