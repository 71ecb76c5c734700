namespace Game;

/// <summary>Shows a hero's damage, health, defence and power.</summary>
public class StatsPanel : Component
{
    public Label damageText, healthText, defenceText, totalPowerText;
    public Character_Data? characterData;

    /// <summary>Current power, damage, health and defence, in this order.</summary>
    double[] _now = new double[4];

    /// <summary>
    /// Power, damage, health and defence before the last change. Values that have risen since then are shown in green, fallen ones in red.
    /// </summary>
    double[] _before = new double[4];

    /// <summary>
    /// Number of the frame with the last change. All changes in one frame count as one, because one action can change the stats several
    /// times.
    /// </summary>
    long _changedAt;

    /// <summary>Returns the symbol and the colour for damage, health or defence.</summary>
    public static (Sign sign, Colour colour) LookOf(StatType stat) => stat switch
    {
        StatType.Damage => (Signs.Sword, Theme.Spend),
        StatType.Health => (Signs.Heart, Theme.Foe),
        _ => (Signs.Shield, Theme.Experience),
    };

    protected override void Enabled()
    {
        EventManager.OnCharacterEquippedItemsChanged += EquippedItemsChanged;
        EventManager.OnUpdateHeroRatingUi += UpdateTexts;
    }

    protected override void Disabled()
    {
        EventManager.OnCharacterEquippedItemsChanged -= EquippedItemsChanged;
        EventManager.OnUpdateHeroRatingUi -= UpdateTexts;
    }

    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        _now = _before = ValuesOf(characterData);
        SetTexts();
    }

    public void EquippedItemsChanged(Character_Data character, EquipmentSlotType slot) => SetTexts();

    public void UpdateTexts() => SetTexts();

    public void SetTexts()
    {
        if (characterData is not { } hero)
            return;
        double[] values = ValuesOf(hero);
        if (!values.SequenceEqual(_now))
        {
            if (_changedAt != Clock.Frame)
                (_before, _changedAt) = (_now, Clock.Frame);
            _now = values;
        }
        foreach (var (place, text) in ((Label[])[totalPowerText, damageText, healthText, defenceText]).Index())
        {
            var (now, before) = (_now[place], _before[place]);
            text.Say(() => StatsItemComparePanel.SetComparisonToStatText(now, before));
        }
    }

    static double[] ValuesOf(Character_Data hero) =>
        [hero.GetHeroPower(), hero.GetStatValue(StatType.Damage), hero.GetStatValue(StatType.Health), hero.GetStatValue(StatType.Defence)];
}

/// <summary>Shows what a hero's stats would be with another item in a slot.</summary>
public sealed class StatsItemComparePanel : StatsPanel
{
    public void Init(Character_Data characterData, Item item, EquipmentSlotType slot)
    {
        Init(characterData);
        SetTextsForCompare(item, slot);
    }

    public void SetTextsForCompare(Item item, EquipmentSlotType slot)
    {
        var hero = characterData!;
        var gear = hero.equippedItems.With(item, slot);
        double With(Stat stat) => stat.statType is StatType.Damage or StatType.Defence or StatType.Health
            ? EventManager.GetCharacterStatForCompare(hero, item, slot, stat.statType)
            : CharacterStatCalculator.GetStatIn(gear, stat.statType, hero);
        void Show(Label text, double newValue, double oldValue) => text.Say(() => SetComparisonToStatText(newValue, oldValue));
        void ShowStat(Label text, StatType type) => Show(text, With(hero.GetStat(type)), hero.GetStatValue(type));

        ShowStat(damageText, StatType.Damage);
        ShowStat(healthText, StatType.Health);
        ShowStat(defenceText, StatType.Defence);
        Show(totalPowerText, hero.GetHeroPower(With), hero.GetHeroPower());
    }

    public static string SetComparisonToStatText(double newValue, double oldValue) =>
        Writing.Compared(Writing.Short(newValue), IsThisStatBetterThanBefore(newValue, oldValue));

    /// <summary>Returns 1 if the new value is higher, -1 if it is lower, and 0 if they are equal. Fractions are ignored.</summary>
    public static int IsThisStatBetterThanBefore(double newValue, double oldValue) =>
        Math.Truncate(newValue).CompareTo(Math.Truncate(oldValue));
}
