namespace Game.Tests;

// What the party wears, and where his Gold goes.
partial class Player
{
    /// <summary>What a point of strength cost when he last looked: by hero for training, by item for enhancing.</summary>
    readonly Dictionary<object, double> _rates = [];

    /// <summary>The most Gold that he gives for a point of strength. It follows his purse.</summary>
    double _fairRate = 20;
    bool _hasForged;

    /// <summary>He has learnt that damage wins more fights than its share of the rating says, and defence fewer.</summary>
    static double Points(double damage, double defence, double health) => 1.4 * damage + .6 * defence + health / 10;

    /// <summary>Enhancement counts only in part: he could give it to the next item, too.</summary>
    static double Worth(Item? item) => item is null ? 0
        : Points(item.Get<int>("Damage"), item.Get<int>("Defence"), item.Get<int>("Health")) / (1 + .008 * item.Get<int>("Upgrade"));

    static ItemType KindOf(Item item) => MyTools.Instance.GetItemType(item.Category);

    static Rarity RarityOf(Item item) => item.Get<Rarity>("Rarity");

    /// <summary>A staff fills two, and is looked after in the first.</summary>
    static List<EquipmentSlotButton> Slots(EquipmentPanel tab) =>
        tab.equipmentButtons.FindAll(static slot => slot._itemType != EquipmentSlotType.TwoHandedSecondHand);

    static void Dress(TabsPanel tabs)
    {
        var tab = Open<EquipmentPanel>(tabs.EquipmentTabToggle);
        Press(tab.stashBtn, pause: 0);
        List<Item> spare = [.. Browse<ItemCardUi>(Shown<ItemSelectPanel>().ScrollRectController)
            .Where(static card => !card.selectionOverlay.ActiveSelf).Select(static card => card.Item).OrderByDescending(Worth)];
        Close();
        foreach (var slot in Slots(tab).OrderBy(static slot => Worth(slot.item)))
        {
            string kind = slot._itemType == EquipmentSlotType.OffhandWeapon ? nameof(ItemType.Weapon) : $"{slot._itemType}";
            if (spare.Find(item => $"{KindOf(item)}" == kind) is not { } best || Worth(best) <= Worth(slot.item))
                continue;
            spare.Remove(best);
            Press(slot, pause: 0);
            PressCell<ItemListUi>(Shown<ItemSelectPanel>().ScrollRectController, row => row.item == best);
            Close();
        }
    }

    void DressAfterForging()
    {
        if (!_hasForged)
            return;
        foreach (var (_, tabs) in EachOfTheParty())
            Dress(tabs);
        _hasForged = false;
    }

    /// <summary>Buys whatever comes at a fair rate, and thinks more of them fair while much of his Gold is left.</summary>
    void SpendGold()
    {
        double purse = Wallet(CurrencyType.Gold);
        for (int round = 0; round < 4; round++)
        {
            foreach (var (hero, tabs) in EachOfTheParty())
            {
                if (!Train(hero, tabs) && !Enhance(tabs))
                    continue;
                _fairRate *= .9;
                return;
            }
            _fairRate *= 1.3;
            GoHome();
            if (Wallet(CurrencyType.Gold) < purse / 3)
                return;
        }
    }

    /// <summary>True when his Gold has run out.</summary>
    bool Train(Character_Data hero, TabsPanel tabs)
    {
        if (_rates.GetValueOrDefault(hero) > _fairRate)
            return false;
        Chronicle.Doing = "Training";
        var stats = Open<UpgradeHeroPanel>(tabs.UpgradesTabToggle).upgradeHeroUi;
        var controls = Shown<UpgradeMenuButtonsAndUi>();
        while (controls.upgradePriceText.Object.ActiveSelf)
        {
            double gain = Points(Gain(stats.damageText), Gain(stats.defenceText), Gain(stats.healthText));
            if ((_rates[hero] = Number(controls.upgradePriceText.tmpUi!) / gain) > _fairRate)
                break;
            if (!IsLit(controls.upgradeButton))
                return true;
            Press(controls.upgradeButton, Drumming);
        }
        return false;

        static double Gain(Label row) => Numbers(row) is [var now, var next] ? next - now : 0;
    }

    /// <summary>True when his Gold has run out.</summary>
    bool Enhance(TabsPanel tabs)
    {
        Chronicle.Doing = "Enhancing";
        foreach (var slot in Slots(Open<EquipmentPanel>(tabs.EquipmentTabToggle)))
        {
            if (slot.item is not { } item || _rates.GetValueOrDefault(item) > _fairRate)
                continue;
            Press(slot);
            var offer = Shown<ItemUpgradeUi>();
            var button = offer._buyButton.button!;
            while ((_rates[item] = RateOf(offer)) <= _fairRate && IsLit(button))
                Press(button, Drumming);
            Close();
            if (_rates[item] <= _fairRate)
                return true;
        }
        return false;
    }

    static double RateOf(ItemUpgradeUi offer)
    {
        return offer.upgradeMaxedOutText.ActiveSelf ? double.MaxValue : Number(offer._buyButton.priceText!) / Points(
            Gain(offer.currentDamageText, offer.nextDamageText), Gain(offer.currentDefenceText, offer.nextDefenceText),
            Gain(offer.currentHealthText, offer.nextHealthText));

        static double Gain(Label now, Label next) => now.Object.ActiveInHierarchy ? Number(next) - Number(now) : 0;
    }
}
