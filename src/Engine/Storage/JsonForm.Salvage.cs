using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

// Recovers the intact parts of a damaged text.
partial class JsonForm
{
    /// <summary>
    /// Returns the text without the fields and list entries that don't fit <typeparamref name="T"/>. A nested record with a bad field is
    /// removed as a whole. Numbers that aren't finite become 0. Returns null if the text isn't a JSON list or a JSON object, whichever the
    /// type needs.
    /// </summary>
    public string? Salvage<T>(string text)
    {
        if (Parse(text) is not JContainer whole || !Fits(whole is JArray ? new JArray() : new JObject()))
            return null;
        foreach (var value in whole.Descendants().OfType<JValue>().Where(static value => IsNotFinite(value.Value)).ToArray())
            value.Value = 0;
        if (whole is JArray records)
            RemoveUnfit(records, static one => one);
        foreach (var member in whole.OfType<JProperty>().ToArray())
        {
            if (member.Value is JArray list)
                RemoveUnfit(list, one => new JObject(new JProperty(member.Name, one)));
            if (!Fits(new JObject(member)))
                member.Remove();
        }
        return whole.ToString(Formatting.None);

        // Checks the text of each part, because reading from a token would silently round a fraction to a whole number.
        bool Fits(JToken part) => TryRead<T>(part.ToString(Formatting.None), out _);

        void RemoveUnfit(JArray list, Func<JArray, JToken> inPlace)
        {
            foreach (var entry in list.Where(entry => !Fits(inPlace(new JArray(entry)))).ToArray())
                entry.Remove();
        }
    }

    /// <summary>Returns false if any number in the text would be read as infinite or NaN.</summary>
    public static bool HasOnlyFiniteNumbers(string text)
    {
        using var reader = Reader(text);
        while (reader.Read())
        {
            if (IsNotFinite(reader.Value))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Returns whether a value is infinite or NaN, as a number or as a word. Numbers beyond the range of a 32-bit float count as infinite.
    /// </summary>
    static bool IsNotFinite(object? value) => value switch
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
