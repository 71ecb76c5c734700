namespace Game;

/// <summary>A hero's damage, health, defence and power. It follows whatever changes them.</summary>
public class StatsPanel : Component
{
    public Label damageText, healthText, defenceText, totalPowerText;
    public Character_Data? characterData;

    /// <summary>What layouts show beside damage, health and defence.</summary>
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
        SetTexts();
    }

    public void EquippedItemsChanged(Character_Data character, EquipmentSlotType slot) => SetTexts();

    public void UpdateTexts() => SetTexts();

    public void SetTexts()
    {
        if (characterData is not { } hero)
            return;
        damageText.Say(() => Writing.Short(hero.GetStatValue(StatType.Damage)));
        healthText.Say(() => Writing.Short(hero.GetStatValue(StatType.Health)));
        defenceText.Say(() => Writing.Short(hero.GetStatValue(StatType.Defence)));
        totalPowerText.Say(() => Writing.Short(hero.GetHeroPower()));
    }
}

/// <summary>What they would be with another item in a slot.</summary>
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
        double With(Stat stat) => stat.statType is StatType.Damage or StatType.Defence or StatType.Health
            ? EventManager.GetCharacterStatForCompare(hero, item, slot, stat.statType)
            : stat.value;
        void Show(Label text, double newValue, double oldValue) => text.Say(() => SetComparisonToStatText(newValue, oldValue));
        void ShowStat(Label text, StatType type) => Show(text, With(hero.GetStat(type)), hero.GetStatValue(type));

        ShowStat(damageText, StatType.Damage);
        ShowStat(healthText, StatType.Health);
        ShowStat(defenceText, StatType.Defence);
        Show(totalPowerText, hero.GetHeroPower(With), hero.GetHeroPower());
    }

    public static string SetComparisonToStatText(double newValue, double oldValue) =>
        Writing.Compared(Writing.Short(newValue), IsThisStatBetterThanBefore(newValue, oldValue));

    /// <summary>1, -1 or 0. Fractions don't count.</summary>
    public static int IsThisStatBetterThanBefore(double newValue, double oldValue) =>
        Math.Truncate(newValue).CompareTo(Math.Truncate(oldValue));
}
