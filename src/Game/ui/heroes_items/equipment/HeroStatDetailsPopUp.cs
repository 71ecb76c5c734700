namespace Game;

/// <summary>Lists a hero's stats, and his bonuses from affixes and retire upgrades.</summary>
public sealed partial class HeroStatDetailsPopUp : Component
{
    /// <summary>A line of the list: its caption, and the method that returns its value.</summary>
    readonly record struct Line(string Caption, Func<Character_Data, string> Value);

    static readonly Line[] DamageLines =
    [
        NumberLine("Damage", StatType.Damage),
        new("Attack speed", static hero => FloatToString(hero.GetStatValue(StatType.AttackSpeed), forceShowTwoDecimals: true)),
        PercentLine("Critical chance", StatType.CriticalStrikeChance),
        PercentLine("Critical damage", StatType.CriticalStrikeDamage),
        PercentLine("Fire damage", Affix.FireDamage),
        PercentLine("Cold damage", Affix.ColdDamage),
        PercentLine("Lightning damage", Affix.LightningDamage),
        PercentLine("Poison damage", Affix.PoisonDamage),
    ];

    static readonly Line[] HealthLines =
    [
        NumberLine("Health", StatType.Health),
        PercentLine("Regeneration", Affix.Regeneration),
        PercentLine("Healing on attack", Affix.HealOnAttack),
        PercentLine("Healing on kill", Affix.HealOnKill),
        CombinedLine("Healing from skills", RetireBonus.Healing, Affix.Healing),
    ];

    static readonly Line[] DefenceLines =
    [
        NumberLine("Defence", StatType.Defence),
        PercentLine("Block chance", StatType.BlockChance),
        PercentLine("Dodge chance", StatType.DodgeChance),
        PercentLine("Fire resistance", Affix.FireResistance),
        PercentLine("Cold resistance", Affix.ColdResistance),
        PercentLine("Lightning resistance", Affix.LightningResistance),
        PercentLine("Poison resistance", Affix.PoisonResistance),
    ];

    static readonly Line[] UtilityLines =
    [
        new("Experience per enemy", static hero => Number(AffixValue(hero, Affix.ExperienceOfEnemies))),
        CombinedLine("Experience bonus", RetireBonus.Experience, Affix.Experience),
        new("Gold bonus", static hero => Percent(AffixValue(hero, Affix.Gold) + AffixValue(hero, Affix.GoldOfPiles))),
        new("Movement speed", static hero => Percent(RetireBonus.Get(RetireBonus.MovementSpeed, hero)
            + AffixValue(hero, Affix.MovementSpeed))),
        new("Cooldown reduction", static hero => Percent(RetireBonus.Get(RetireBonus.SkillCooldown, hero)
            + Math.Clamp(AffixValue(hero, Affix.SkillCooldown), 0, ItemBonusStatController.MostCooldownCut))),
        CombinedLine("Ultimate charge rate", RetireBonus.UltimateCharge, Affix.UltimateCharge),
    ];

    /// <summary>Labels for the values of the four blocks. Each label shows one value per line.</summary>
    public Label damageDataText, healthDataText, defenceDataText, utilityDataText;
    public Label powerText;
    public Character_Data characterData;

    ScrollView _list;

    protected override void Enabled()
    {
        SetTexts();
        _list.SetNormalized(1, 1);
        EventManager.DeactivateCameraMouseControllsInMenu(true);
    }

    protected override void Disabled() => EventManager.DeactivateCameraMouseControllsInMenu(false);

    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        SetTexts();
    }

    public void SetTexts()
    {
        powerText.Say(() => Writing.Short(characterData.GetHeroPower()));
        Show(damageDataText, DamageLines);
        Show(healthDataText, HealthLines);
        Show(defenceDataText, DefenceLines);
        Show(utilityDataText, UtilityLines);
    }

    /// <summary>
    /// Returns a value as text with up to one decimal. Up to two are used if the value is below 5, or if
    /// <paramref name="forceShowTwoDecimals"/> is true.
    /// </summary>
    public static string FloatToString(double value, bool forceShowTwoDecimals) =>
        Writing.Number(value, value >= 5 && !forceShowTwoDecimals ? "#,0.#" : "#,0.##");

    void Show(Label values, Line[] lines) => values.Say(() => string.Join('\n', lines.Select(line => line.Value(characterData))));

    static string Number(double value) => FloatToString(value, forceShowTwoDecimals: false);

    static string Percent(double value) => Writing.Percent(Number(value));

    static double AffixValue(Character_Data hero, int affix) => hero.equippedItems.GetBonusStatValue(affix, 0, false);

    static Line NumberLine(string caption, StatType stat) => new(caption, hero => Writing.Number(hero.GetStatValue(stat), "#,0.#"));

    static Line PercentLine(string caption, int affix) => new(caption, hero => Percent(AffixValue(hero, affix)));

    static Line PercentLine(string caption, StatType stat) => new(caption, hero => Percent(hero.GetStatValue(stat)));

    /// <summary>Builds a line for the combined bonus of a retire upgrade and an affix. Bonuses of 50 % and 20 % give 80 %.</summary>
    static Line CombinedLine(string caption, int upgrade, int affix) => new(caption, hero =>
    {
        double bought = RetireBonus.Get(upgrade, hero), worn = AffixValue(hero, affix);
        return Percent(bought + worn + bought * worn / 100);
    });
}
