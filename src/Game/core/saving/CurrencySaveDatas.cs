using System.Globalization;

namespace Game;

// These fields are the saved format: never rename or reorder them.

public sealed class CurrencySaveData
{
    public int currencyType;

    /// <summary>The amount as text, with up to 15 significant digits.</summary>
    public string currencyAmount = "";
}

/// <summary>The saved amounts of all currencies.</summary>
public sealed class CurrencySaveDatas
{
    internal const string Key = "currencySaveDatas";

    public List<CurrencySaveData> currencySaveDatas = [];

    public void CreateSaveData(List<Currency> currencies)
    {
        currencySaveDatas = currencies.ConvertAll(currency => new CurrencySaveData
        {
            currencyType = (int)currency.currencyType,
            currencyAmount = currency.amount.ToString("G15", CultureInfo.InvariantCulture),
        });
    }

    /// <summary>Returns the saved currencies, or null if there is nothing to load.</summary>
    public List<Currency>? LoadData(string json)
    {
        if (!SavedText.TryRead(Json.Records, Key, json, out CurrencySaveDatas? saved))
            return null;
        currencySaveDatas = saved.currencySaveDatas;
        var currencies = new List<Currency>();
        SavedText.TakeEach(Key, json, currencySaveDatas, data => currencies.Add(new((CurrencyType)data.currencyType) { amount = ReadAmount(data) }));
        return currencies;
    }

    static double ReadAmount(CurrencySaveData data)
    {
        // Very old saves wrote the amount in the format of the player's country.
        foreach (var culture in (ReadOnlySpan<CultureInfo>)[CultureInfo.InvariantCulture, CultureInfo.CurrentCulture])
        {
            if (double.TryParse(data.currencyAmount, NumberStyles.Float, culture, out double amount) && double.IsFinite(amount))
                return amount;
        }
        CustomDebug.LogWarning("[CurrencySaveDatas] Failed to parse currency amount for type "
            + $"{data.currencyType}: '{data.currencyAmount}' → defaulting to 0");
        return 0;
    }
}
