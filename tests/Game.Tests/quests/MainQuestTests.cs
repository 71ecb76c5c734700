/*
 * Tests the main quest line and the side quest, from the victory that completes a quest to its
 * claim, its reward and the next card. Each test starts its own game, and some shorten
 * QuestBook.Instance.line in prepare, before the camp appears, so that only a few victories are
 * needed. Victories come from Shortcut.Win instead of a fight. Claims go either through
 * EventManager, to check the rules alone, or through taps in the quest menu, to check what the
 * player sees.
 */
using Tests;
using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class MainQuestTests
{
    /// <summary>
    /// Uses the id as a position in allDungeons, so the two must agree.
    /// </summary>
    static void Win(int dungeonId) => Shortcut.Win(GlobalVariables.Instance.allDungeons[dungeonId]);

    [Fact]
    public void TheLineGoesFromClaimToClaim()
    {
        // Three quests, 0 to 2, ask for dungeons 1 to 3 and pay 7 gems each.
        using var game = RealGame.InCamp(prepare: static () =>
            QuestBook.Instance.line = [.. Enumerable.Range(0, 3)
                .Select(id => new MainQuest_SO { questId = id, dungeonId = id + 1, reward_Gem = true, gemAmount = 7 })]);
        int badges = 0;
        EventManager.OnAddNotification += (type, _, _) => badges += type == InGameNotificationType.QuestComplete ? 1 : 0;
        Assert.StartsWith("""{"mainQuestDatas":[{"questId":0,"index":1,"isCompleted":false,"isClaimed":false,"isActive":true},""",
            Preferences.GetText("MainQuestDatas"));

        // Neither of these may complete quest 0, which wants dungeon 1: the victory is in another
        // dungeon, and the report for dungeon 1 says false.
        Win(2);
        EventManager.DungeonCompleted(false, 1);
        Assert.Equal(0, badges);
        Win(1);
        // A second victory in the same dungeon must not raise a second badge.
        Win(1);
        Assert.Equal(1, badges);
        EventManager.ClaimMainQuest();
        // Dungeon 2 was won before its quest became active, so the quest is complete as soon as it
        // begins.
        Assert.True(EventManager.GetMainQuest() is { questSo.questId: 1, mainQuestData.isCompleted: true });
        EventManager.ClaimMainQuest();
        Win(3);
        EventManager.ClaimMainQuest();
        // One claim too many: it must pay nothing, so the diamonds stay at 3 × 7 = 21.
        EventManager.ClaimMainQuest();
        // After the last claim there is no current quest, while GetNextMainQuest answers with the
        // first of the line.
        Assert.Equal((null, 0, 21), (EventManager.GetMainQuest(), EventManager.GetNextMainQuest()!.questSo.questId, Diamonds));
        game.ExpectAchievement(AchievmentsManager.EpicOdyssey);
    }

    [Fact]
    public void TheCardLeadsToTheMapPaysOnceAndEndsInAClosingPicture()
    {
        // Only one quest remains, so its claim also ends the line.
        using var game = RealGame.InCamp(prepare: static () => QuestBook.Instance.line.RemoveAll(quest => quest.dungeonId != 1));
        var menu = Scenes.Find<QuestMenuPanel>(inactive: true)!;
        Assert.Empty(LayoutCheck.Of(menu.Object));
        int? shown = null;
        var open = EventManager.OnOpenMap;
        // Replaces the handler instead of adding one, so the id is recorded and the map stays
        // closed. The saved handler is put back once the tap has been checked.
        EventManager.OnOpenMap = (id, _) => shown = id;
        EventManager.OpenQuestMenuPanel();
        Hand.Tap("Show the way");
        Assert.Equal((1, false), (shown, menu.Object.ActiveInHierarchy));
        EventManager.OnOpenMap = open;

        Win(1);
        EventManager.OpenQuestMenuPanel();
        Hand.Tap("Main Quest/Foot/Claim");
        // Long enough for the burst to have particles, short enough that it has not ended. Two
        // seconds later it must be gone.
        World.Advance(.3);
        var burst = Scenes.Find<QuestRewardParticle>()!.diamondBurst;
        Assert.Equal((50, true), (Diamonds, burst.Get<ParticleSystem>()!.Count > 0));
        World.Advance(2);
        Assert.False(burst.ActiveInHierarchy);
        // With the button out of reach, the reward cannot be claimed twice.
        Assert.Null(Hand.Reach("Main Quest/Foot/Claim"));
        Assert.NotNull(Hand.TryFind("The lanterns burn again"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The victory that completes an island also starts invasions in its dungeons,
    /// with other bosses. The quest must still show the boss who was beaten.
    /// </summary>
    [Fact]
    public void TheClaimStillShowsAndNamesWhoWasBeaten()
    {
        using var game = RealGame.InCamp(prepare: static () => QuestBook.Instance.line.RemoveAll(static quest => quest.dungeonId != 17));
        var island = game.State.allDungeons.FindAll(static dungeon => dungeon.islandIndex == 0);
        // Dungeon 17 must be the island's last, because the test wins all the others first and
        // lets this victory complete the island.
        Assert.Equal(17, island[^1].id);
        Shortcut.Win(island[..^1]);
        var contract = (Contract_KillBoss_Data)ContractTests.Offer(ContractKind.NamedBoss)[0];
        (contract.isActive, contract.dungeonId) = (true, 17);
        (Sprite?, string) Look()
        {
            // Opens the menu anew for each look and closes it afterwards, so the second look shows
            // the state after the victory.
            EventManager.OpenQuestMenuPanel();
            World.Advance(1);
            var shown = (Scenes.Find<QuestMenuMainQuestUi>()!.boss.image.Sprite, Hand.Read("Quest Menu"));
            Hand.Press("Quest Menu/CloseButton");
            return shown;
        }

        var (boss, words) = Look();
        string name = Localizer.GetLocalizedString(LocalizationTable.Dungeons, island[^1].bosses[0].monsterName);
        Assert.Contains(name, words);
        // Reported before the victory, while the original boss is still the one the contract asks
        // for.
        EventManager.ContractRequirementIncreased(ContractKind.NamedBoss, 1, island[^1].bosses[0].monsterName);
        Shortcut.Win(island[^1]);
        // bosses keeps the original ones, whereas Bosses gives those who stand there now. Unless
        // they differ, no invasion has taken place and the checks below would prove nothing.
        Assert.NotEqual(island[^1].bosses[0], island[^1].Bosses[0]);
        var (claimed, claim) = Look();
        Assert.Same(boss, claimed);
        Assert.Contains(name, claim);
    }

    [Fact]
    public void AHeroAndItemsComeThroughTheRevealOnceAndLeadBackToTheNextCard()
    {
        // A copy of the save as it is while the items are still being revealed, as if the game had
        // been killed at that moment.
        SaveFolder killed;
        int items;
        using (var game = RealGame.InCamp(prepare: static () => QuestBook.Instance.line.RemoveAll(quest => quest.dungeonId is not (0 or 9 or 12))))
        {
            Win(0);
            Win(9);
            HeroTour.Walk("Quests", "Main Quest/Foot/Claim");
            // The first claim brings a hero, who already belongs to the player when the reveal
            // begins.
            Assert.Equal((Heroes[1], CharacterClass.Mage), (Reveal.result_character!.characters.Single(), Heroes[1].characterClass));
            SeeReveal();
            HeroTour.Walk("Main Quest/Foot/Claim");
            Assert.Equal(["Staff of Second Thoughts", "Gutter Needle"], Reveal.result_item!.selectedItems.Select(item => item.Name));
            (killed, items) = (SaveFolder.AfterAKill(), PlayerInventory.Items.Stacks.Count);
            SeeReveal();
            // The quest for dungeon 12 has not been won, so its card shows the way and offers no
            // claim.
            Assert.Equal((null, true), (Hand.Reach("Main Quest/Foot/Claim"), Hand.Reach("Show the way") is not null));
            HeroTour.Walk("Quest Menu/CloseButton", "Heroes");
            Assert.Empty(game.Errors);
        }
        // Starts again from the copy. The rewards were saved before their reveal ended: both
        // heroes and all items are there, and the claimed quests do not return.
        using (killed)
        using (RealGame.InCamp(killed))
            Assert.Equal((2, items, 12), (Heroes.Count, PlayerInventory.Items.Stacks.Count, EventManager.GetMainQuest()!.questSo.dungeonId));
    }

    [Theory]
    [InlineData("en")]
    [InlineData("tr")]
    public void NoTextOfAnyChapterOrContractIsCutOff(string language)
    {
        using var game = RealGame.InCamp();
        Locales.Selected = Texts.Of(language);
        var menu = Scenes.Find<QuestMenuPanel>(inactive: true)!;
        List<string> cut = [];
        foreach (var quest in QuestBook.Instance.line)
        {
            Win(quest.dungeonId);
            var contracts = ContractTests.Offer([.. Enumerable.Range(1, 12)]);
            // Activates three of the twelve contracts and shifts the choice with each quest: index
            // 1 takes ids 3, 7 and 11, index 2 takes 2, 6 and 10. Over four successive quests,
            // each contract is seen in both states.
            contracts.ForEach(contract => contract.isActive = (contract.id + quest.index) % 4 == 0);
            EventManager.OpenQuestMenuPanel();
            World.Step(.1);
            cut.AddRange(LayoutCheck.CutOff(menu));
            Hand.Tap(menu.closePanelButton.Object);
            // The panel that remains after closing shows the quest too, so its texts are checked
            // separately.
            cut.AddRange(LayoutCheck.CutOff(menu.questPanel));
            EventManager.ClaimMainQuest();
            // A claimed hero or item opens the reveal, which has to be closed before the next
            // chapter.
            if (Reveal.Object.ActiveSelf)
                Reveal.OnClickClaim();
        }
        Assert.Empty(cut.Distinct());
        Assert.Null(EventManager.GetMainQuest());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// After the last quest, the list begins with the contracts. If there are none left either, there is nothing to scroll.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterTheLastQuestItsTabStillOpensFirstAndCanBeChosen(bool areContractsDone)
    {
        using var game = RealGame.InCamp();
        HeroTour.FinishQuests();
        Scenes.Find<ContractManager>()!.contracts.ForEach(contract => contract.isClaimed = areContractsDone);
        // The menu is closed while the contracts tab is chosen, so the second "Quests" shows that
        // opening it always returns to the quest tab.
        foreach (string way in (string[])["Quests", "Tabs/Contracts", "CloseButton", "Quests", "Tabs/Contracts", "Tabs/Quests"])
        {
            HeroTour.Walk(way);
            World.Advance(1);
            // After "CloseButton" no active menu is found, so that step checks nothing.
            if (Scenes.Find<QuestMenuPanel>() is { } menu)
                Assert.Equal(way == "Tabs/Contracts", menu.scrollToggleController.scrollToggles[^1].toggle.IsOn);
        }
    }

    [Fact]
    public void TheSideQuestComesOnceAndAnotherSaveBeginsFromNothing()
    {
        using var game = RealGame.InCamp();
        // Only the victory in dungeon 9 brings the side quest, which then leads to dungeon 10.
        Win(8);
        Assert.Null(EventManager.GetActiveSideQuestSO());
        Win(9);
        Assert.Equal(10, EventManager.GetActiveSideQuestSO()!.dungeonID);
        World.Advance(.5);
        Assert.Contains(Hand.Texts(), text => text.Contains("The Old Delver"));
        // The rescue is reported before the victory, and both precede the check that the quest is
        // finished.
        EventManager.AddProgressToSideQuest(SideQuestManager.Rescue, 1);
        Win(10);
        Assert.True(EventManager.GetActiveSideQuestData() is null && EventManager.IsSideQuestCompletedBefore(SideQuestManager.Rescue));

        foreach (string key in (string[])["MainQuestDatas", "SideQuestManagerSaveData", "ContractsSaveData",
            "ContractTypeCompletionCounts", "dungeonSaveDatas"])
            Preferences.Set(key, "");
        // Reloads within the same running game, so whatever the managers remember from the old
        // save has to be cleared as well.
        Scenes.Find<GameManager>()!.ReloadGame();
        Assert.True(EventManager.GetActiveSideQuestData() is null && !EventManager.IsSideQuestCompletedBefore(SideQuestManager.Rescue));
        Assert.Equal((0, 6), (EventManager.GetMainQuest()!.questSo.questId, EventManager.GetAllContracts().Count));
        Assert.Empty(game.Errors);
    }
}
