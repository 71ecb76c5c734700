namespace Game.Tests;

// Who goes along, what they learn, and who retires.
partial class Player
{
    /// <summary>So many levels he gives up for the next rarity.</summary>
    const int LevelsOfARarity = 16;

    /// <summary>As he last saw the roster.</summary>
    int _heroes, _idleHeroes;

    sealed record Card(Character_Data Hero, bool IsIdle);

    static HeroesPanel OpenParty()
    {
        Press(Home.heroesButton);
        return Shown<HeroesPanel>();
    }

    /// <summary>Has each of the party in front of him, one after the other.</summary>
    static IEnumerable<(Character_Data hero, TabsPanel tabs)> EachOfTheParty()
    {
        int count = OpenParty().heroSlotPanels.Count(static slot => slot.characterData is not null);
        var tabs = Shown<TabsPanel>();
        for (int i = 0; i < count; i++)
        {
            if (i > 0)
                Press(tabs.nextHeroButton);
            yield return (tabs.selectedCharacter!, tabs);
        }
    }

    static T Open<T>(Toggle tab) where T : Component
    {
        if (!tab.IsOn)
            Press(tab);
        return Shown<T>();
    }

    List<Card> ReadRoster()
    {
        List<Card> cards = [.. Browse<HeroCardUi>(Shown<HeroSelectPanel>().HerosScrollRect)
            .Select(static card => new Card(card.CharacterData, !card.selectionOverlay.ActiveSelf))];
        _idleHeroes = cards.Count(static card => card.IsIdle);
        return cards;
    }

    static void OpenDetails(Character_Data hero) =>
        PressCell<HeroCardUi>(Shown<HeroSelectPanel>().HerosScrollRect, card => card.CharacterData == hero);

    /// <summary>From the roster into the place that it was opened for.</summary>
    void Assign(Character_Data hero)
    {
        OpenDetails(hero);
        var buttons = Shown<CharacterEquipUnequipButtons>();
        // Back from the expedition or a mine.
        TryPress(buttons.unequipButton);
        Press(buttons.equipButton, pause: .6);
        _idleHeroes = Math.Max(0, _idleHeroes - 1);
    }

    /// <summary>The best of each class, and then the best of the rest. The gear of whoever leaves stays with the party.</summary>
    void ChooseParty()
    {
        var screen = OpenParty();
        // The first lessons lead to the same places, and expect to find them empty.
        if (Number(screen.availableHeroesText) is var count && (count < 3 || count == _heroes && !HasGap(screen)))
            return;
        Press(screen.rosterButton);
        var ranked = ReadRoster().Select(static card => card.Hero).Where(hero => hero.characterClass != Without)
            .OrderByDescending(static hero => (int)hero.characterRarity * LevelsOfARarity + hero.levelData.currentLevel).ToList();
        var wanted = ranked.DistinctBy(static hero => hero.characterClass).Union(ranked).Take(3).ToList();
        Close();
        var tabs = Shown<TabsPanel>();
        foreach (var slot in screen.heroSlotPanels.Where(slot => !wanted.Contains(slot.characterData!)))
        {
            if (slot.characterData is not null)
            {
                if (!slot.selectionOverlay.ActiveSelf)
                    Press(slot.button);
                Press(Open<EquipmentPanel>(tabs.EquipmentTabToggle).unequipAllButton);
                Open<HeroesPanel>(tabs.heroesTabToggle);
                Press(slot.removeButton!);
                _idleHeroes++;
            }
            if (wanted.Find(hero => !screen.heroSlotPanels.Exists(other => other.characterData == hero)) is not { } newcomer)
                continue;
            Press(slot.button);
            Assign(newcomer);
        }
        _heroes = (int)count;
    }

    bool HasGap(HeroesPanel screen) => Without == CharacterClass.NA && screen.heroSlotPanels.Exists(static slot => slot.characterData is null);

    void TendHeroes()
    {
        foreach (var (hero, tabs) in EachOfTheParty())
        {
            Dress(tabs);
            if (tabs.notificationUI_skill.notificationObj.ActiveSelf || hero.levelData.currentLevel == 1 && _runs > 2)
                Learn(hero, tabs);
        }
    }

    static void Learn(Character_Data hero, TabsPanel tabs)
    {
        Press(Open<SkillsPanel>(tabs.SkillsTabToggle).treeButton);
        var tree = Shown<SkillTreePanel>();
        var nodes = FairParty.Favourites[hero.characterClass]
            .Select(name => tree.skillSlots.Find(node => node.IsActive && node.skillData.skillName == name)!).ToList();
        while (nodes.Where(static node => node.notificationUpgrade.ActiveSelf
            && (Level(node) == 0 || !FairParty.OnlyOnTheWay.Contains(node.skillData.skillName)))
            .MinBy(Level) is { } node)
        {
            Press(node);
            Press(tree.skillOverlayPanel.spendPointButton);
            Press(tree.skillOverlayPanel.closeButton);
        }
        Press(tree.closeButton);

        static double Level(SkillSlotUi node) => Number(node.skillLevelText);
    }

    /// <summary>Whoever has found no work, once the guide has shown how.</summary>
    void Retire()
    {
        if (_idleHeroes == 0 || IsLocked(Home.legacyButton))
            return;
        Press(OpenParty().rosterButton);
        while (ReadRoster().Find(static card => card.IsIdle) is { } idle)
        {
            OpenDetails(idle.Hero);
            Open<UpgradeHeroPanel>(Shown<HeroDetailsPanelTabsPanel>().UpgradesTabToggle);
            Press(Shown<UpgradeMenuButtonsAndUi>().retireButton);
            var farewell = Shown<RetireHeroPanel>();
            Press(farewell.retireButton);
            Press(farewell.retireHeroMenuConfirmationPanel.retireButton);
            Await(() => !farewell.Object.ActiveSelf);
            _heroes--;
        }
    }

    /// <summary>What makes the party stronger, the lowest first.</summary>
    static void BuyLegacy()
    {
        int[] wanted = [RetireBonus.FighterDamage, RetireBonus.Health, RetireBonus.MageDamage, RetireBonus.Defence, RetireBonus.SkillDamage,
            RetireBonus.CriticalDamage, RetireBonus.CriticalChance, RetireBonus.AttackSpeed];
        if (IsLocked(Home.legacyButton) || Wallet(CurrencyType.Medal) < 5)
            return;
        Press(Home.legacyButton);
        var tree = Shown<RetireUpgradesPanel>();
        var nodes = wanted.Select(id => tree.retireUpgradeUis.Find(node => node.upgradeID == id)!).ToList();
        // The first four are the cheap ones. Where the Medals don't reach for the next in turn, he saves them.
        while (nodes.Where(static node => !node.lockImg.ActiveSelf && Number(node.levelText) < node.retireUpgradeSO.maxLevel)
            .MinBy(node => nodes.IndexOf(node) < 4 ? Number(node.levelText) : 30 + 2 * Number(node.levelText))
            is { upgradeAvailableObj.ActiveSelf: true } node)
        {
            Press(node);
            Press(tree.buffOverlayPanel.buyButton);
            Close();
        }
    }
}
