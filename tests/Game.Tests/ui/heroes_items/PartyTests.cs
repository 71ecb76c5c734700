/*
 * Checks where heroes may be placed, in the party, on an expedition or in the mine, and what the
 * roster, the party screen and the hero details show of it. The usual path is to open the roster
 * for a slot, tap a hero's card and then tap Assign or Remove, after which Party, State and the
 * screens are compared. Two tests also restart the camp to see that the outcome was saved. The
 * last two tests look at another player's hero and at a single card built without the screens
 * around it.
 */
using static Game.CharacterClass;
using static Game.HeroSelectPanelOpenPurpose;
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class PartyTests
{
    /// <summary>
    /// The purpose decides where Assign sends the hero, and a slot of -1 opens the list without a
    /// place to assign to. The short wait gives the cards time to appear before a test taps one.
    /// </summary>
    static void OpenRoster(int slot, HeroSelectPanelOpenPurpose purpose, Action? closed = null)
    {
        EventManager.OpenHeroSelectPanel(slot, purpose, closed);
        World.Advance(seconds: .1);
    }

    [Fact]
    public void ThePartyLeadsTheRosterInItsOrderAndNobodyWorksInTwoPlaces()
    {
        using var camp = new HeroCamp();
        var starter = Starter;
        starter.LeaveParty();
        var (a, b) = (Join(Hire(Warrior, Rarity.Epic, 5), 2), Join(Hire(Mage, Rarity.Rare, 9), 0));
        var (c, d) = (Hire(Rogue, Rarity.Legendary), Hire(Mage, Rarity.Epic, 7));
        // He is removed altogether, so the list holds only the four hired heroes.
        State.allCharacters.Remove(starter);
        var roster = Screens.heroSelectPanel;

        int closed = 0;
        OpenRoster(0, HeroSelectForOfflineEarnings, () => closed++);
        // Party members a and b lead in both orders. Here rarity decides within each group, Epic
        // before Rare and then Legendary before Epic. Option 2 goes by the third argument of Hire
        // instead, so 9 comes before 5, and d with 7 before c.
        Assert.Equal([a, b, c, d], roster.Characters);
        Tap("Head/Dropdown", "Option 2");
        Assert.Equal([b, a, d, c], roster.Characters);
        Assert.Equal("In the party", Hand.Read(CardOf(a).selectionOverlay));

        Tap(CardOf(a));
        Tap("Assign");
        // Sending him to the offline earnings empties his party slot, and the list closes and
        // calls back exactly once.
        Assert.Equal((null, 1, false), (Party[2], closed, Shows(roster)));

        int id = a.characterId;
        camp.Restart();
        // The restart loads the heroes anew, so he has to be found again by his id.
        a = State.allCharacters.Single(hero => hero.characterId == id);
        Assert.Equal((null, true), (Party[2], a.IsOnExpedition()));
        Tap("Heroes", "Party Slot 3");
        Assert.Equal("On expedition", Hand.Read(CardOf(a).selectionOverlay));
        Tap(CardOf(a));
        Assert.Null(Hand.Reach("Assign"));
        // The handler is called directly, past the missing button, because it must refuse a hero
        // on expedition by itself.
        Screens.heroDetailsPanel.OnClickEquip();
        Assert.Null(Party[2]);

        Tap("Unassign from the expedition", "Assign");
        Assert.Equal((a, false), (Party[2], a.IsOnExpedition()));
    }

    [Fact]
    public void WhoeverComesBackHasWhatThePartyGivesHimNow()
    {
        using var camp = new HeroCamp();
        var (giver, taker, other) = (Join(Hire(Warrior), 0), Join(Hire(Mage, Rarity.Mythic, 40), 2), Hire(Rogue));
        // The giver is already in the party here, but his banner hasn't been raised yet.
        double alone = taker.GetStatValue(StatType.Damage);
        var banner = giver.skillDatas.Single(static skill => skill.skillName == "Rallying Banner");
        for (int level = 0; level < 9; level++)
            EventManager.UpgradeSkill(giver, banner);
        double helped = taker.GetStatValue(StatType.Damage);
        Assert.True(helped > alone);

        // A filled slot takes two taps, one to select it and one to open the roster. An empty slot
        // opens the roster with the first tap.
        Tap("Heroes", "Party Slot 3", "Party Slot 3");
        Send(other);
        // The giver is taken out and the taker returns to the giver's slot, so he must come back
        // without the banner's bonus.
        Tap("Party Slot 1/Remove", "Party Slot 1");
        Send(taker);
        Assert.Equal(alone, taker.GetStatValue(StatType.Damage));
        double rating = State.GetPartyRating();
        // Now the giver returns in place of the other hero, and the bonus must reach the taker,
        // who didn't move.
        Tap("Party Slot 3", "Party Slot 3");
        Send(giver);
        Assert.Equal(helped, taker.GetStatValue(StatType.Damage));
        // This restores the party for which the rating was taken, so the rating after the restart
        // can be compared with it.
        Tap("Party Slot 3/Remove", "Party Slot 3");
        Send(other);

        camp.Restart();
        Assert.Equal(rating, State.GetPartyRating());

        static void Send(Character_Data hero)
        {
            Tap(CardOf(hero));
            Tap("Assign");
        }
    }

    [Fact]
    public void AMinerLeavesThePartyAndMustBeCalledBackForAnyOtherWork()
    {
        using var camp = new HeroCamp();
        // No island is in view in this test, so the index that the mine asks for is supplied here.
        EventManager.OnGetCurrentFocusedIslandIndex += () => 0;
        var hero = Starter;
        OpenRoster(1, HeroSelectForIslandMine);
        Tap(CardOf(hero));
        Tap("Assign");
        // Slot 1 is the middle place, and -1 stands for an empty one.
        Assert.Equal([-1, hero.characterId, -1], EventManager.GetIslandMineAssignedCharacterIds(0));
        Assert.DoesNotContain(hero, Party);

        OpenRoster(0, HeroSelectForOfflineEarnings);
        Assert.Equal("In the mine", Hand.Read(CardOf(hero).selectionOverlay));
        Tap(CardOf(hero));
        // Assign stays out of reach until he is called back from the mine.
        Assert.Equal((false, true), (Hand.Reach("Assign") is not null, Hand.Reach("Unassign from the mine") is not null));
        Tap("CloseButton", "CloseButton");

        // The list was opened for another slot, but the hero must still leave his own.
        OpenRoster(2, HeroSelectForIslandMine);
        Tap(CardOf(hero));
        Tap("Assignment/Remove");
        Assert.False(hero.IsInMine());
    }

    [Fact]
    public void WhoeverIsSentIntoASlotIsLookedAtAndTheArrowsSkipEmptySlots()
    {
        using var camp = new HeroCamp();
        var (warrior, mage) = (Starter, Hire(Mage));
        var (tabs, party) = (Screens.tabsPanel, Screens.heroesPanel);
        Tap("Heroes", "Party Slot 3");
        Tap(CardOf(mage));
        Tap("Assign");
        // The names on the screen count from 1 and the code from 0, so Party Slot 3 is index 2.
        Assert.Equal((mage, mage, 2), (tabs.selectedCharacter, party.characterData, party.CharacterIndex));
        Assert.Equal((Writing.Short(State.GetPartyRating()), "2"), (party.partyRatingText.Text, party.availableHeroesText.Text));

        // The mage is at index 2 and index 0 is empty, so the arrow goes round past it to the
        // warrior at index 1. The way back skips the same slot.
        Tap("Tabs/Training", "Next Hero");
        Assert.Equal(warrior, Screens.upgradeHeroPanel.characterData);
        Tap("Previous Hero");
        Assert.Equal(mage, Screens.upgradeHeroPanel.characterData);
        // This has the same effect as a tap on the hero behind the tab.
        EventManager.OpenTabsPanel(mage);
        // Opening the panel for the hero who is already selected must not leave the training tab.
        Assert.True(Shows(Screens.upgradeHeroPanel));

        Tap("Tabs/Party", "Party Slot 3/Remove");
        // The warrior is still in the party, but he isn't selected in place of the removed hero,
        // so the tabs stay out of reach until a slot is tapped.
        Assert.Equal((null, null, false), (Party[2], tabs.selectedCharacter, Shows(party.characterInfoPanel)));
        Assert.Null(Hand.Reach("Tabs/Equipment"));
        Tap("Party Slot 2", "Tabs/Equipment");
        Assert.Equal(warrior, Screens.equipmentPanel.characterData);
    }

    [Fact]
    public void AnEmptyPartyCanBeFilledAgain()
    {
        using var camp = new HeroCamp();
        // The arrow is tapped with nobody in the party to go to, which must leave the screen
        // usable.
        Tap("Heroes", "Party Slot 2/Remove", "CloseButton", "Heroes", "Next Hero");
        Assert.Null(Hand.Reach("Tabs/Skills"));
        // All heroes names no slot, and the hero lands in the first one.
        Tap("All heroes", "Hero Card(Clone)", "Assign", "Tabs/Skills");
        Assert.Equal((Starter, Starter), (Party[0], Screens.skillsPanel.characterData));
    }

    [Fact]
    public void TheArrowsOfHeroDetailsGoThroughTheRosterAndARosterWithoutASlotAssignsNobody()
    {
        using var camp = new HeroCamp();
        Character_Data[] roster = [Starter, Hire(Rogue, Rarity.Mythic), Hire(Mage, Rarity.Rare)];
        OpenRoster(-1, HeroSelectForGroup);
        Tap(CardOf(roster[1]));
        Assert.Null(Hand.Reach("Assign"));

        Tap("Tabs/Skills", "Next Hero");
        Assert.Equal(roster[2], Screens.skillsPanel.characterData);
        // The Mage is the last in the roster, so the arrow wraps to the first hero. Single also
        // checks that the models of the heroes passed on the way are gone.
        Tap("Next Hero");
        Assert.Equal(roster[0],
            Assert.Single(Screens.heroDetailsPanel.spawnLocation.Object.GetAllInChildren<PlayableCharacter_InHeroDetailsPanel>()).CharacterSO);
        Tap("CloseButton");
        Assert.Equal((true, false, 0),
            (Shows(Screens.heroSelectPanel), Shows(Screens.skillsPanel), Screens.heroDetailsPanel.spawnLocation.ChildCount));
    }

    [Fact]
    public void TutorialsKeepThePartyTogetherAndPutTheirHeroFirst()
    {
        using var camp = new HeroCamp();
        var veteran = Hire(Rogue);
        veteran.characterName = "RetireTutorialHeroName";
        InTutorialStep(Lesson.ToTheMap);
        EventManager.OnGetCurrentTutorialId += () => Tutorial.Retire;
        Tap("Heroes");
        Assert.Null(Hand.Reach("Party Slot 2/Remove"));
        Tap("All heroes");
        // Party members lead the list otherwise, but during this tutorial the hero with its name
        // comes before Starter.
        Assert.Equal([veteran, Starter], Screens.heroSelectPanel.Characters);
        Tap(CardOf(Starter));
        Assert.Null(Hand.Reach("Assignment/Remove"));
    }

    [Fact]
    public void NothingOfAnotherPlayersHeroCanBeChangedAndHisNameIsOnlyText()
    {
        using var camp = new HeroCamp();
        var stranger = Hire(Warrior, Rarity.Epic, 5);
        // He must not be among the player's own heroes, or he would count as one of them.
        State.allCharacters.Remove(stranger);
        stranger.characterName = "<size=900>Big<br><color=red>Bad";
        WithAffixes(stranger.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!, (9999, .5f), (Affix.Damage, .2f));
        // There is plenty of gold, so a missing upgrade button can't be due to the price.
        SetMoney(CurrencyType.Gold, 1e6);
        EventManager.OnGetInspectedHeroes += () => [null, stranger, null];
        EventManager.CloseMainMenu();
        EventManager.OpenHeroDetailsPanel(null, stranger, -1, HeroDetailsPanelOpenPurpose.InspectOtherUserHero);
        World.Advance(seconds: .1);
        static string[] Pressable(Component screen) =>
            [.. screen.GetAllInChildren<Selectable>().Where(static one => Hand.Reach(one.Object) is not null).Select(static one => one.Name)];

        // The tags of the name are shown as text, except that the line break has become a space.
        // The invisible word joiners in the shown name are dropped before comparing.
        Assert.Equal("<size=900>Big <color=red>Bad",
            Screens.equipmentPanel.characterInfoPanel.characterNameText.PlainText.Replace("\u2060", ""));
        Assert.Equal(["Chest Slot", "Boots Slot", "Weapon Slot", "All stats"], Pressable(Screens.equipmentPanel));
        Tap("Weapon Slot");
        Assert.Equal(["CloseButton"], Pressable(Screens.itemDetailsPanel));
        // The weapon has two affixes, but the unknown id 9999 gives no line, which leaves one.
        Assert.Equal(("1", 1),
            (Screens.itemDetailsPanel.enhanceText.PlainText.Trim(), Screens.itemDetailsPanel.bonusLocalizedText.tmpUi!.Lines.LineCount));
        // The other two places of the inspected group are null, so the arrow has to stay with this
        // hero.
        Tap("CloseButton", "Next Hero", "Tabs/Training");
        Assert.Empty(Pressable(Screens.upgradeHeroPanel));
        Assert.DoesNotContain("sprite=23", Screens.upgradeHeroPanel.upgradeHeroUi.damageText.Text);
        Tap("Tabs/Skills");
        Assert.Equal(["Skill tree"], Pressable(Screens.skillsPanel));
        Tap("Skill tree", "Tree/Cleave");
        Assert.Equal(["CloseButton"], Pressable(Screens.skillsPanel.skillTreePanel.skillOverlayPanel));
        Tap("CloseButton", "CloseButton", "CloseButton");
        Assert.True(Shows(Screens.inspectPlayerPanel));
    }

    [Fact]
    public void ACardThatIsUsedAgainForAnUnknownLookShowsNoPortrait()
    {
        using var camp = new HeroCamp();
        var card = HeroCardUi.Build(Ui.Canvas("Cards"));
        card.InitForRetirePanel(Starter);
        World.Advance(seconds: .2);
        Assert.True(card.heroAddressableImage.image.IsEnabled);

        var unknown = Hire(Mage, Rarity.Mythic);
        unknown.modularCharacterId = 9999;
        card.InitForRetirePanel(unknown);
        World.Advance(seconds: .2);
        // The outline already belongs to the new hero, which shows that the card was filled again
        // and only the portrait was left out.
        Assert.Equal((false, Rarity.Mythic.Frames().cardOutline), (card.heroAddressableImage.image.IsEnabled, card.outline.Sprite));
    }
}
