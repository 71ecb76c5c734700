namespace Game.Tests;

// Quests, store and forge.
partial class Player
{
    /// <summary>What he saves his Diamonds for, one after the other and then from the top.</summary>
    static readonly string[] Wishes = ["Tavern Guest", "Royal Chest", "Tavern Guest", "Guild Hero"];

    int _wishesMet, _combines;
    bool _hasSeenContracts;

    /// <summary>The dungeons that his contracts lead to, and where he hasn't been since he read them.</summary>
    HashSet<int> _contracted = [];

    /// <summary>The rarity that he still collects for the forge. What is below it he salvages.</summary>
    Rarity _collected;

    /// <summary>How many of each lay unworn in the forge's list.</summary>
    readonly Dictionary<Rarity, int> _spare = [];

    void ClaimQuests()
    {
        if (_hasSeenContracts && !HasBadge(Home.questsButton))
            return;
        Press(Home.questsButton);
        var menu = Shown<QuestMenuPanel>();
        while (menu.GetAllInChildren<QuestCard>().Find(static card => IsLit(card.claimBtn)) is { } quest)
        {
            Press(quest.claimBtn, pause: 1);
            if (Scenes.Find<StoreItemClaimPanel>() is not null)
                throw new Interruption();
        }
        Chronicle.Doing = "Contracts";
        while (menu.panels.Find(static row => row.claimButton.ActiveInHierarchy) is { } done)
            Press(done.claimButton);
        // Those that name neither a place nor a rarity come about by themselves.
        while (menu.panels.Where(static row => IsLit(row.acceptButton.Get<Button>()!))
            .MinBy(static row => row.contract is Contract_Rarity_Data ? 2 : row.contract.ShouldShowGoToMapButton() != -1 ? 1 : 0) is { } offered)
            Press(offered.acceptButton);
        _contracted = [.. menu.panels.Where(static row => row.goToDungeonButton.ActiveInHierarchy).Select(static row => row.goToDungeonButtonId)];
        _hasSeenContracts = true;
    }

    void Shop()
    {
        // The guide leads there first.
        if (_heroes < 3)
            return;
        Press(Home.storeButton);
        var chest = Shown<InAppStorePanel>().GetAllInChildren<InAppStoreChest>()
            .Find(chest => chest.packNameText.tmpUi!.PlainText == Wishes[_wishesMet % Wishes.Length])!;
        if (!IsLit(chest.singleBuy!.button!))
            return;
        Press(chest.singleBuy);
        Press(Shown<StoreConfirmPanel>(), "Confirm");
        _wishesMet++;
        // He comes back for more.
        throw new Interruption();
    }

    /// <summary>Four spare items of a kind become one, for each class in turn.</summary>
    void Combine()
    {
        if (IsLocked(Home.forgeButton))
            return;
        Press(Home.forgeButton);
        var forge = Shown<CraftingPanel>();
        while (true)
        {
            Press(forge.equipmentSlotButtons[0], pause: 0);
            var list = Shown<ItemSelectPanel_CraftingMenu>().ScrollRectController;
            List<Item> spare = [.. Browse<ItemCardUi>(list).Select(static card => card.Item)];
            foreach (var rarity in Enum.GetValues<Rarity>())
                _spare[rarity] = spare.Count(item => RarityOf(item) == rarity);
            // Once better things lie about unworn, the lesser ones aren't worth the smith's time.
            if (_collected < Rarity.Epic && _spare[_collected + 1] >= 8)
                _collected++;
            var four = spare.Where(item => RarityOf(item) >= _collected && RarityOf(item) <= Rarity.Epic)
                .GroupBy(static item => (RarityOf(item), KindOf(item))).FirstOrDefault(static kind => kind.Count() >= 4);
            if (four is null)
                return;
            var first = four.MinBy(item => item.Get<CharacterClass>("CharacterClass") is var whose && whose == Without
                ? 3
                : ((int)whose + _combines) % 3);
            PressCell<ItemCardUi>(list, card => card.Item == first);
            Press(forge.autoFillButton);
            if (!TryPress(forge.craftButton.Object))
                return;
            (_combines, _hasForged) = (_combines + 1, true);
            // He knows what the smith does.
            if (!forge.itemDetailsPanelObj.ActiveSelf)
                Hand.Tap(Input.ScreenSize / 2);
            Pause(1);
            Press(Shown<CraftingMenu>(), "Continue");
        }
    }

    /// <summary>What he doesn't collect, and what nobody has wanted although the smith can't make anything better of it.</summary>
    void Salvage()
    {
        var useless = _spare.Where(spare => spare.Value > 0 && (spare.Key < _collected || spare.Key > Rarity.Epic && spare.Value >= 4)).ToList();
        if (useless.Count == 0)
            return;
        Press(Home.forgeButton);
        var tab = Open<SalvagePanel>(Shown<CraftingMenu>().toggleSalvage);
        foreach (var (rarity, _) in useless)
        {
            Press(tab, $"{rarity}");
            if (!TryPress(tab.confirmPanelConfirmButton.Object))
                Close();
        }
        _spare.Clear();
    }
}
