/*
 * Tests the daily contracts inside a whole game that the constructor starts in its camp, with a
 * save folder of its own. Tests usually replace the offered set through Offer, activate contracts
 * by field or by pressing their rows, and report progress with
 * EventManager.ContractRequirementIncreased, which takes a contract's id, an amount and a text.
 * They then check the contract objects, the rows of the quest menu or the saved text. To test a
 * restart, they dispose of _game and start another on the same folder, so the save carries over.
 */
namespace Game.Tests;

public sealed class ContractTests : IDisposable
{
    readonly SaveFolder _folder = new();
    RealGame _game;

    public ContractTests() => _game = RealGame.InCamp(_folder);

    /// <summary>
    /// The game goes first, because its save lives in the folder that is disposed of after it.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// Looked up on each access, so it follows the running game after a restart. A contract kept in
    /// a local variable does not, and must be fetched again.
    /// </summary>
    static ContractManager Manager => Scenes.Find<ContractManager>()!;

    /// <summary>
    /// Inactive objects are included, so the menu is found while it is closed too.
    /// </summary>
    static QuestMenuPanel Menu => Scenes.Find<QuestMenuPanel>(inactive: true)!;

    static Contract_Data_Base Bonus => Manager.contracts.Find(contract => contract.isBonusContract)!;

    /// <summary>Replaces today's contracts by new ones of these kinds. The bonus contract stays.</summary>
    internal static List<Contract_Data_Base> Offer(params int[] kinds)
    {
        // Kinds count from 1 and the list from 0, so kind 4 is made from contractSOs[3]. The new
        // contract's id equals its kind, which is why tests can report progress by kind.
        Manager.contracts.RemoveAll(contract => !contract.isBonusContract);
        return [.. kinds.Select(kind => Manager.CreateNewContract(Manager.contractSOs[kind - 1]))];
    }

    /// <summary>
    /// Matches a row to its contract by the contract itself, so open the menu after Offer and
    /// before calling this.
    /// </summary>
    static ContractItemUi RowOf(Contract_Data_Base contract) => Menu.panels.Find(row => row.contract == contract)!;

    /// <summary>
    /// Scrolls the list to the button first, since its row may lie outside the visible part, and
    /// gives the scrolling a second to settle before the press.
    /// </summary>
    static void Press(SceneObject button)
    {
        Menu.scrollRect.SnapTo(button.Rect, 0, 200);
        World.Advance(1);
        Hand.Press(button);
    }

    [Fact]
    public void OnlyAnAcceptedContractCountsAndItsProgressOutlivesARestart()
    {
        Assert.Equal(6, Manager.contracts.DistinctBy(contract => contract.id).Count());
        var kills = (Contract_KillMob_Data)Offer(ContractKind.KilledEnemy)[0];
        kills.killCountRequiredToComplete = 3;
        // Reported before the contract is accepted, so it must not count.
        EventManager.ContractRequirementIncreased(1, 50, "");
        EventManager.OpenQuestMenuPanel();
        Assert.Equal("Pest Control II", RowOf(kills).headerText.Text);
        Press(RowOf(kills).acceptButton);
        // One kill counts here and three more are reported after the restart. Four reports against
        // a requirement of 3 must end at 3. The 50 is not added to the kills: otherwise the
        // contract would be complete before the restart and raise no badge afterwards.
        EventManager.ContractRequirementIncreased(1, 50, "");

        _game.Dispose();
        _game = RealGame.InCamp(_folder);
        int badges = 0;
        EventManager.OnAddNotification += (type, _, _) => badges += type == InGameNotificationType.ContractComplete ? 1 : 0;
        for (int i = 0; i < 3; i++)
            EventManager.ContractRequirementIncreased(1, 50, "");
        // The earlier variable still holds the contract of the game that was disposed of, so the
        // restored one is fetched.
        kills = Manager.contracts.OfType<Contract_KillMob_Data>().Single();
        // The bonus contract advances by one for a completed contract and needs five, so 1 / 5
        // gives .2.
        Assert.Equal((3, true, 1, .2f), (kills.currentKillCount, kills.isCompleted, badges, Bonus.CompletionPercentage()));
        // The count is read from a newly made contract, so it has to be kept outside the contract
        // that was completed.
        Assert.Equal(3, Offer(ContractKind.KilledEnemy)[0].GetCompletedCount());
    }

    [Fact]
    public void EveryKindIsCompletedByItsReportsAndByNoOther()
    {
        foreach (var contract in Offer([.. Enumerable.Range(1, 12)]))
        {
            // Set directly, because the menu would accept only three of the twelve.
            contract.isActive = true;
            // Despite its name, ShouldShowGoToMapButton returns the id of a dungeon. When no
            // dungeon has that id, the variable is null.
            var dungeon = _game.State.allDungeons.Find(dungeon => dungeon.id == contract.ShouldShowGoToMapButton());
            // A boss contract is matched by the monster's name, the others by location key
            // followed by dungeon key. Without a dungeon, both keys are null and their
            // concatenation is an empty text.
            string wanted = contract is Contract_KillBoss_Data ? dungeon!.Bosses[0].monsterName : dungeon?.locationNameKey + dungeon?.dungeonNameKey;
            // For contracts with a rarity, the amount of a report carries the rarity as a number.
            // For the others it is one step of progress.
            int amount = contract is Contract_Rarity_Data { rarity: var rarity } ? (int)rarity : 1;
            EventManager.StartDungeonGameplay();
            // The contract to collect a hero accepts any hero, so no report can be wrong.
            bool isPicky = contract is not Contract_CollectHero_Data;
            // Wrong in both respects: the rarity is one too high and the text names another place.
            // Contracts that check neither are skipped, since this report would rightly count for
            // them.
            if (isPicky && (dungeon is not null || contract is Contract_Rarity_Data))
                EventManager.ContractRequirementIncreased(contract.id, amount + 1, "somewhere else");
            // The id is compared with itself only so that a failure shows which contract it was.
            Assert.Equal((contract.id, 0), (contract.id, contract.CompletionPercentage()));
            // A hundred reports exceed what these contracts require, so the percentage must also
            // stop at 1.
            for (int i = 0; i < 100; i++)
                EventManager.ContractRequirementIncreased(contract.id, amount, wanted);
            Assert.Equal((contract.id, true, 1), (contract.id, contract.isCompleted, contract.CompletionPercentage()));
            // Each language's text must have as many distinct placeholders as the contract
            // supplies values. A translation that loses or adds one fails here.
            foreach (var locale in Locales.Available)
                Assert.Equal(isPicky ? contract.GetProgressTextLocalizerStringValue(true).Count : 0,
                    SmartText.Placeholders(StringTables.Find(LocalizationTable.ContractsAndQuests, contract.explanationTextID, locale)!).Distinct().Count());
        }
        Assert.True(Bonus.isCompleted);
    }

    [Fact]
    public void AnyHeroWillDoWhereAnOlderVersionAskedForALegend()
    {
        var wanted = (Contract_CollectHero_Data)Offer(ContractKind.NewHero)[0];
        (wanted.isActive, wanted.rarity, wanted.amountToCollect) = (true, Rarity.Legendary, 1);
        // The fields were changed by hand, so the save is requested before the game ends.
        EventManager.SaveGame(SaveType.SaveContractData);
        _game.Dispose();
        _game = RealGame.InCamp(_folder);
        // Reports a common hero although the saved contract asks for a legendary one.
        EventManager.ContractRequirementIncreased(ContractKind.NewHero, (int)Rarity.Common, "");
        Assert.True(Manager.contracts.OfType<Contract_CollectHero_Data>().Single().isCompleted);
    }

    [Fact]
    public void WhoeverBuysAHeroForAContractLosesNoDiamonds() => Assert.InRange(
        StoreCatalogue.Instance.chests.Where(static chest => chest.pack is Pack_Character_Random_SO).Min(static chest => chest.price),
        1, Offer(ContractKind.NewHero)[0].gemRewardAmount);

    [Fact]
    public void TheClockOfATimedContractStartsWithEveryRun()
    {
        var timed = (Contract_FinishDungeon_Timed_Data)Offer(ContractKind.NamedDungeonInTime)[0];
        (timed.isActive, timed.requirededFinishTimeInSeconds) = (true, 2);
        // The limit itself is too late: 2 seconds fail and 1.9 succeed. The failed run comes
        // first, because without a new start of the clock the second would end at 3.9 seconds and
        // fail as well.
        foreach (var (seconds, isInTime) in ((double, bool)[])[(2, false), (1.9, true)])
        {
            EventManager.StartDungeonGameplay();
            World.Advance(seconds, frame: .1);
            EventManager.ContractRequirementIncreased(timed.id, 1, timed.dungeonLocationRequiredToFinish + timed.dungeonNameRequiredToFinish);
            Assert.Equal(isInTime, timed.isCompleted);
        }
    }

    [Fact]
    public void BetterItemsMeanFewerAndRarerToCollect()
    {
        var kind = new Contract_CollectItem_SO { minAmount = 10, maxAmount = 20 };
        // Each row holds the best rarity the player owns, the least and the greatest amount asked
        // for, and the highest rarity asked for. With a rare item, for example, 5 to 9 items are
        // wanted, none above common.
        foreach (var (best, least, most, rarest) in ((Rarity, int, int, Rarity)[])
            [(Rarity.Common, 10, 20, Rarity.Common), (Rarity.Rare, 5, 9, Rarity.Common), (Rarity.Epic, 3, 6, Rarity.Rare),
                (Rarity.Legendary, 2, 4, Rarity.Epic)])
        {
            // Items stay in the inventory from row to row, so the rows must go from the lowest
            // rarity to the highest.
            PlayerInventory.Items.Add(new(MyTools.Instance.GetAllItemsFromAllItems().First(item => item.Get<Rarity>("Rarity") == best)));
            // The test expects the exact ends of each range. The widest has 11 values, so 200
            // rolls are plenty to meet both.
            var rolled = Enumerable.Range(0, 200).Select(_ => (Contract_CollectItem_Data)kind.CreateNewContract()).ToList();
            Assert.Equal((least, most, rarest),
                (rolled.Min(one => one.itemAmountToCollect), rolled.Max(one => one.itemAmountToCollect), rolled.Max(one => one.rarity)));
        }
    }

    [Fact]
    public void ThreeAreAcceptedAtATimeAndAClaimPaysWhatTheRowShows()
    {
        var offers = Offer(1, 4, 6, 8);
        // Answers 2 for upgrade 20 and 0 for others. It is in place before the menu opens, so the
        // amount shown and the amount paid are both worked out with it.
        EventManager.OnGetRetireUpgradeValue += static (id, _) => id == 20 ? 2 : 0;
        EventManager.OpenQuestMenuPanel();
        foreach (var (accepted, offer) in offers[..3].Index())
        {
            Press(RowOf(offer).acceptButton);
            // Accepted rows move above the bonus row: after the first press it stands at index 1,
            // after the third at 3.
            Assert.Equal(accepted + 1, RowOf(Bonus).Transform.SiblingIndex);
        }
        Assert.Equal(("3/3", "1/5", false),
            (Menu.activeContractCountText.Text, Menu.inactiveContractCountText.Text, RowOf(offers[3]).acceptButton.Get<Button>()!.Interactable));

        // The press only asks for confirmation. The contract is then completed while the question
        // is open, so the question must vanish and the claim button replace the cancel button.
        Press(RowOf(offers[0]).cancelButton);
        for (int i = 0; i < 100; i++)
            EventManager.ContractRequirementIncreased(1, 1, "");
        Assert.Equal((false, false, true), (Menu.questMenuConfirmPanel.Object.ActiveSelf, RowOf(offers[0]).cancelButton.ActiveSelf,
            RowOf(offers[0]).claimButton.ActiveSelf));
        // One completed contract and these 4 make the five that the bonus contract needs.
        EventManager.ContractRequirementIncreased(ContractKind.Bonus, 4, "");
        Press(RowOf(Bonus).claimButton);
        // Still three: the bonus contract takes none of the places, and a completed contract keeps
        // its place until it is claimed.
        Assert.Equal(("3/3", "12"), (Menu.activeContractCountText.Text, RowOf(offers[0]).rewardAmountText.Text));
        double before = EventManager.GetCurrency(CurrencyType.Diamonds).amount;
        Press(RowOf(offers[0]).claimButton);
        Assert.Equal(before + 12, EventManager.GetCurrency(CurrencyType.Diamonds).amount);

        Press(RowOf(offers[1]).cancelButton);
        // In this panel, cancelButton is the one that gives the contract up. Of three active
        // contracts one was claimed and one is now dropped, which leaves 1/3.
        Hand.Tap(Menu.questMenuConfirmPanel.cancelButton.Object);
        Assert.Equal(("1/3", false), (Menu.activeContractCountText.Text, offers[1].isActive));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void ACompletedContractNeverReadsFiveOfOneAndAfterTheLastThereIsNothingToTake()
    {
        var offers = Offer(ContractKind.StoreChest, ContractKind.OpenedChest);
        EventManager.OpenQuestMenuPanel();
        // After the first claim another contract can still be accepted, after the second none, so
        // the advice differs.
        foreach (var (offer, advice) in offers.Zip(["Accept up to three below", "You have completed all of today's contracts"]))
        {
            Press(RowOf(offer).acceptButton);
            Assert.False(Menu.noActiveContractsPanel.ActiveSelf);
            EventManager.ContractRequirementIncreased(offer.id, 100, "");
            // The last word of the explanation is the progress, such as "5/5". The report of 100
            // overshoots, so equal halves show that the count is capped.
            string[] progress = RowOf(offer).explanationText.PlainText.Split(' ')[^1].Split('/');
            Assert.Equal(progress[1], progress[0]);
            Press(RowOf(offer).claimButton);
            Assert.Contains(advice, Hand.Read(Menu.noActiveContractsPanel));
        }
    }

    [Fact]
    public void ARowLeadsToItsDungeonOnTheMap()
    {
        var wanted = Offer(ContractKind.NamedBoss)[0];
        EventManager.OpenQuestMenuPanel();
        Assert.False(RowOf(wanted).goToDungeonButton.ActiveSelf);
        Press(RowOf(wanted).acceptButton);
        Press(RowOf(wanted).goToDungeonButton);
        // Leaves time for the map to open and its focus to reach the dungeon.
        World.Advance(3, frame: .05);
        // The tile closest to the map's focus is taken as the one the player was led to.
        var nearest = Scenes.FindAll<MapTile>().MinBy(static tile => FlatDistance(tile.Transform.Position, Scenes.Find<MapController>()!.Focus))!;
        Assert.Equal((wanted.ShouldShowGoToMapButton(), MainMenuState.Map, false),
            (nearest.dungeonData.id, _game.State.mainMenuState, Menu.Object.ActiveSelf));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AVideoExchangesAContractUnlessMidnightCameFirst(bool isMidnight)
    {
        EventManager.OpenQuestMenuPanel();
        var old = Manager.contracts[0];
        Press(RowOf(old).rerollButton);
        Hand.Tap(Menu.questMenuConfirmPanel.adButton.Object);
        // Moves the creation of the set back by a day while the video is running, so the set
        // expires before the exchange is made.
        if (isMidnight)
            Manager.contractCreationTime = Manager.contractCreationTime.AddDays(-1);
        World.Advance(5);
        Assert.DoesNotContain(old, Manager.contracts);
        // Every contract must have its row and no row may keep a removed contract. The count of
        // six below also rules out an exchange that adds to a renewed set.
        Assert.Equal(Manager.contracts.ToHashSet(), Menu.panels.Select(row => row.contract).ToHashSet());
        Assert.Equal((6, false), (Manager.contracts.Count, Menu.questMenuConfirmPanel.Object.ActiveInHierarchy));
    }

    [Fact]
    public void NothingButKnownContractsIsMadeFromASave()
    {
        Offer(1, 4, 6);
        EventManager.SaveGame(SaveType.SaveContractData);
        // Kind 1 now names a class that exists but is no contract, and kind 4 has an id that no
        // contract has. Only the bonus contract, 13, and kind 6 may be restored.
        Preferences.Set("ContractsSaveData",
            Preferences.GetText("ContractsSaveData").Replace("Contract_KillMob_Data", "SaveManager").Replace("\"id\": 4", "\"id\": 44"));
        Manager.Init();
        Assert.Equal([13, 6], Manager.contracts.Select(contract => contract.id));
    }

    [Theory]
    [InlineData("\"id\": ", "\"id\": 90")]
    [InlineData("Contract_", "Contact_")]
    [InlineData("{", "")]
    public void ASaveOfWhichNoContractCanBeReadBringsAFreshSet(string sound, string damaged)
    {
        _game.Dispose();
        // The running game was closed first, so its save is complete when prepare damages it,
        // before the new game reads it.
        _game = RealGame.InCamp(_folder, prepare: () =>
            Preferences.Set("ContractsSaveData", Preferences.GetText("ContractsSaveData").Replace(sound, damaged)));
        Assert.Equal((6, 1), (Manager.contracts.DistinctBy(contract => contract.id).Count(), Manager.contracts.Count(contract => contract.isBonusContract)));
    }

    /// <summary>
    /// Contracts are created before the server's time is known. What the player
    /// does with them must count, and a later launch must not add others.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASetThatWasDrawnWithoutATimeIsTheSetOfThatDay(bool isRestored)
    {
        // Starts a game whose simulated backend answers as told. The first launch also deletes the
        // saved contracts, so a new set is drawn.
        RealGame Launch(string time, bool isFirst = false) => RealGame.InCamp(_folder, prepare: () =>
        {
            Simulation.Tell("backend.time", time);
            if (isFirst)
                Preferences.Delete("ContractsSaveData");
        });
        // Describes the contracts as plain text, so that sets of different launches can be
        // compared.
        string[] Set() => [.. Manager.contracts.Select(contract => $"{contract.id} {contract.isActive} {contract.isCompleted}")];
        _game.Dispose();
        string[] drawn;
        OrderedDictionary<string, string> copy;
        using (Launch("never", isFirst: true))
        {
            // An active and a completed contract mark the set: a set drawn anew would not have
            // this state.
            Manager.contracts[0].isActive = true;
            Manager.contracts[0].OnComplete();
            (drawn, copy) = (Set(), Cloud.Members());
        }
        Assert.Equal(6, drawn.Length);
        using (Launch("never"))
            Assert.Equal(drawn, Set());
        _game = Launch("late 6");
        if (isRestored)
        {
            // The copy comes from a game without a time and is restored into one that already
            // knows it.
            _game.Until(static () => ServerTimeManager.Instance.IsKnown);
            Cloud.Hold(copy);
            Assert.Equal(Status.Success, Cloud.Restore());
            _game.WaitForCamp();
        }
        World.Advance(seconds: 8, frame: .05);
        Assert.Equal(drawn, Set());
        // At most a day may remain, so the set has been given a time of creation.
        Assert.InRange(Manager.GetContractRemainingTimeInSeconds(), 1, 86_400);

        // Earlier versions could save two sets of contracts, after two launches without the server's time.
        Manager.contracts.AddRange([.. Manager.contracts]);
        Manager.contractCreationTime = default;
        EventManager.SaveGame(SaveType.SaveContractData);
        Manager.Init();
        World.Advance(seconds: 2);
        // The doubled list would pass this check too, as its ids repeat. The next one demands that
        // the second copies are gone.
        Assert.Equal(6, Manager.contracts.DistinctBy(contract => contract.id).Count());
        Assert.Equal(6, Manager.contracts.Count);
    }

    [Fact]
    public void ToastsComeOneAtATimeAndSwallowNoClick()
    {
        // Both are completed at once, so the second toast has to wait for the first.
        foreach (var contract in Offer(1, 6))
            contract.OnComplete();
        var toast = Scenes.Find<QuestNotificationPanel>()!.contractObj!;
        foreach (string words in (string[])["Defeat enemies", "Open chests"])
        {
            // Each round takes 4 seconds: a toast is read after the first, and by the end it has
            // made way for the next one or for none.
            World.Advance(1);
            Assert.Contains(words, Hand.Read(toast));
            // No interface may be hit where the toast is drawn, so a click there reaches what lies
            // below.
            Assert.False(Pointer.IsInterfaceAt(Hand.PixelOf(toast)));
            World.Advance(3);
        }
        Assert.False(toast.ActiveInHierarchy);
    }
}
