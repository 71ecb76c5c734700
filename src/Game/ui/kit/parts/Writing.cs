namespace Game;

/// <summary>Colours, lettering and marks that the texts of all screens share.</summary>
public static class Writing
{
    /// <summary>On a light field, and on a dark one or a button that is off.</summary>
    public const string Dark = "#1C1B1F", Light = "#D3D1C6";

    public const string Accent = "#A6884B", Better = "#91D85A", Worse = "#DF112D";

    public const string UpArrow = $"<sprite=22 color={Better}>", DownArrow = $"<sprite=21 color={Worse}>";

    /// <summary>For the number of a level, and for the small word before it.</summary>
    public const string NumberFont = "<font=\"Eczar-Medium SDF\">", CaptionFont = "<font=\"SourceSansPro-Regular SDF\">";

    /// <summary>
    /// Whatever can have a fraction or reach a thousand is written here, with the signs of the game's language. Two decimals at most, so that
    /// nobody sees how it was worked out: 6.2200003 is 6.22.
    /// </summary>
    public static string Number(double number, string format = "#,0.##") => number.ToString(format, Locales.Selected.Culture);

    /// <summary>1250 becomes "1.3K".</summary>
    public static string Short(double amount) => CurrencyStringConverter.ConvertCurrencyToString(amount, "");

    /// <summary>Of real money, with as many decimals as its currency has.</summary>
    public static string Price(StoreProduct product) => $"{product.IsoCurrencyCode} {product.LocalizedPrice.ToString(Locales.Selected.Culture)}";

    /// <summary>"1h 5m", with small units.</summary>
    public static string Time(TimeSpan span) => MyTools.Instance.GetTimeStringFromTimespan(span, withoutSize: false, getFullNames: false);

    /// <summary>Puts the time into an entry. Nothing is shown while nobody knows the server's time, by which such a countdown goes.</summary>
    public static void CountDown(this CustomLocalizedText text, LocalizationTable table, string key, string variable, TimeSpan left)
    {
        if (ServerTimeManager.Instance.IsKnown)
            text.Apply(table, key, (variable, left));
        else
            text.ApplyEmpty();
    }

    /// <inheritdoc cref="Percent(string)"/>
    public static string Percent(double number) => Percent(Number(number));

    /// <summary>With the sign on the side where the language has it.</summary>
    public static string Percent(string number) => Localizer.GetLocalizedString(LocalizationTable.UI, "Percent", [new("XX", number)]);

    /// <summary>The short word for a level, as the variable {LV} of a text.</summary>
    public static (string, object?) LevelWord => ("LV", new LocalizedString(LocalizationTable.UI, "Lv"));

    /// <summary>Writes a text with {LV} in it on a plain label, which follows the language from then on.</summary>
    public static void ShowLevel(this Label label, string template) =>
        (label.Get<CustomLocalizedText>() ?? label.Object.Add<CustomLocalizedText>()).Apply(template, LevelWord);

    /// <summary>The entry that names a world tier.</summary>
    public static string TierKey(int tier) => "Tier_" + $"{tier}".ConvertToRomanNumeral();

    /// <summary>What can be read on a light button, which turns dark when it is off.</summary>
    public static string InkOn(Selectable button) => button.Interactable ? Dark : Light;

    /// <summary>The number of a currency's picture within a text.</summary>
    public static int SpriteOf(CurrencyType currency) => GameConstants.Instance.GetCurrencyImage(currency).currencyTextSpriteNumber;

    /// <summary>The picture of damage, health or defence within a text.</summary>
    public static int SpriteOf(StatType stat) => stat switch { StatType.Damage => 4, StatType.Health => 5, _ => 6 };

    /// <summary>The colour of that picture where it doesn't take the one of a rarity.</summary>
    public static string ColourOf(StatType stat) =>
        stat switch { StatType.Damage => "#FFB82D", StatType.Health => "#DF112D", _ => "#A8C5D6" };

    /// <summary>Green with an arrow up above 0, red with an arrow down below 0.</summary>
    public static string Compared(string value, int change, string gap = "") => change switch
    {
        > 0 => $"<color={Better}>{value}</color>{gap}{UpArrow}",
        < 0 => $"<color={Worse}>{value}</color>{gap}{DownArrow}",
        _ => value,
    };

    /// <summary>Dark letters would drown in the usual dark line around them.</summary>
    public static Label WithoutOutline(this Label label)
    {
        label.Outline = 0;
        return label;
    }
}
