using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

// Reading what is left of a damaged text.
partial class JsonForm
{
    /// <summary>
    /// The text without the members, and without the entries of its outermost lists, that don't fit <typeparamref name="T"/>.
    /// Numbers that are not finite become 0. None when it is no JSON, or not even of the right shape.
    /// </summary>
    public string? Salvage<T>(string text)
    {
        if (Parse(text) is not JContainer whole || !Fits(whole is JArray ? new JArray() : new JObject()))
            return null;
        foreach (var value in whole.Descendants().OfType<JValue>().Where(static value => IsNoNumber(value.Value)).ToArray())
            value.Value = 0;
        if (whole is JArray records)
            Sift(records, static one => one);
        foreach (var member in whole.OfType<JProperty>().ToArray())
        {
            if (member.Value is JArray list)
                Sift(list, one => new JObject(new JProperty(member.Name, one)));
            if (!Fits(new JObject(member)))
                member.Remove();
        }
        return whole.ToString(Formatting.None);

        // As text: a token would round a fraction into a whole number without a word.
        bool Fits(JToken part) => TryRead<T>(part.ToString(Formatting.None), out _);

        void Sift(JArray list, Func<JArray, JToken> inPlace)
        {
            foreach (var entry in list.Where(entry => !Fits(inPlace(new JArray(entry)))).ToArray())
                entry.Remove();
        }
    }

    /// <summary>False when a number of the text would be read as infinite, or as no number at all.</summary>
    public static bool HasOnlyFiniteNumbers(string text)
    {
        using var reader = Reader(text);
        while (reader.Read())
        {
            if (IsNoNumber(reader.Value))
                return false;
        }
        return true;
    }

    /// <summary>Records hold 32-bit numbers, so those beyond count as infinite. Whoever writes one that is not finite writes its name.</summary>
    static bool IsNoNumber(object? value) => value switch
    {
        double number => !float.IsFinite((float)number),
        BigInteger number => !float.IsFinite((float)number),
        _ => value is "NaN" or "Infinity" or "-Infinity",
    };

    static JToken? Parse(string text)
    {
        try
        {
            using var reader = Reader(text);
            return JToken.ReadFrom(reader);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static JsonTextReader Reader(string text) => new(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
}
