using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Engine;

partial class ContentReader
{
    static readonly Dictionary<Type, Dictionary<string, FieldInfo>> KnownFields = [];

    readonly Dictionary<Type, Dictionary<string, Type>> _kinds = [];

    /// <summary>Map entry whose key is being read, or null. Error messages use its line number, because the key alone has none.</summary>
    JProperty? _keyEntry;

    void Fill(object target, JObject source, bool areDefaults = false)
    {
        var fields = FieldsOf(target.GetType());
        foreach (var part in source.Properties())
        {
            if (fields.TryGetValue(part.Name, out var field))
                field.SetValue(target, Read(field.FieldType, part.Value, field.GetValue(target)));
            else if (part.Name != "kind" && !areDefaults)
                Report(part.Value, $"{target.GetType().Name} has no such field{Guess(part.Name, fields.Keys)}");
        }
    }

    /// <summary>Converts a JSON value to a type. If that fails, reports the problem and returns <c>now</c>, the value so far.</summary>
    object? Read(Type type, JToken token, object? now)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return token.Type == JTokenType.Null ? null : Read(inner, token, now);
        if (token.Type == JTokenType.Null)
            return type.IsValueType ? Wrong(token, "a value", now) : null;
        if (type == typeof(string))
            return token.Type == JTokenType.String ? (string)token! : Wrong(token, "a text", now);
        if (type == typeof(bool))
            return token.Type == JTokenType.Boolean ? (bool)token : Wrong(token, "true or false", now);
        if (type == typeof(AssetReference))
            return token.Type == JTokenType.String ? new AssetReference((string)token!) : Wrong(token, "an address", now);
        if (type == typeof(Colour))
            return token.Type == JTokenType.String && Colour.TryHtml((string)token!, out var colour)
                ? colour
                : Wrong(token, "a colour like \"#ff8800\"", now);
        if (type == typeof(Vector2))
            return Numbers(token, 2) is [var x, var y] ? new Vector2(x, y) : Wrong(token, "two numbers, [x, y]", now);
        if (type == typeof(Vector3))
            return Numbers(token, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : Wrong(token, "three numbers, [x, y, z]", now);
        if (type == typeof(Curve))
            return ReadCurve(token, now);
        if (type.IsEnum)
            return ReadEnum(type, token, now);
        if (type.IsPrimitive)
            return ReadNumber(type, token, now);
        if (type.IsAssignableTo(typeof(EngineObject)))
            return ReadAsset(type, token, now);
        if (type.IsArray || type.IsAssignableTo(typeof(IList)))
            return ReadList(type, token, now);
        if (type.IsAssignableTo(typeof(IDictionary)))
            return ReadMap(type, token, now);
        return ReadRecord(type, token, now);
    }

    object? ReadNumber(Type type, JToken token, object? now)
    {
        bool isWhole = type != typeof(float) && type != typeof(double);
        if (token.Type is not (JTokenType.Integer or JTokenType.Float) || (isWhole && token.Type == JTokenType.Float))
            return Wrong(token, isWhole ? "a whole number" : "a number", now);
        try
        {
            object? written = ((JValue)token).Value;
            var number = ((IConvertible)(written is BigInteger huge ? (double)huge : written!)).ToType(type, CultureInfo.InvariantCulture);
            return double.IsFinite(Convert.ToDouble(number, CultureInfo.InvariantCulture)) ? number : Wrong(token, "a finite number", now);
        }
        catch (OverflowException)
        {
            return Wrong(token, $"a number that fits {type.Name}", now);
        }
    }

    object? ReadEnum(Type type, JToken token, object? now)
    {
        string[] names = Enum.GetNames(type);
        // Several flags are written with commas: "One, Two".
        if (token.Type == JTokenType.String && ((string)token!).Split(',', StringSplitOptions.TrimEntries).All(names.Contains))
            return Enum.Parse(type, (string)token!);
        return Wrong(token, "one of " + string.Join(", ", names), now);
    }

    object? ReadCurve(JToken token, object? now)
    {
        var curve = new Curve();
        foreach (var point in token as JArray ?? [])
        {
            if (Numbers(point, 2) is not [var at, var value] || (curve.points.Count > 0 && at < curve.points[^1].At))
                return Wrong(point, "a point [at, value] further on than the one before", now);
            curve.points.Add(new(at, value));
        }
        return curve.points.Count > 0 ? curve : Wrong(token, "a curve, [[at, value], …]", now);
    }

    object? ReadAsset(Type type, JToken token, object? now)
    {
        if (token.Type != JTokenType.String)
            return Wrong(token, $"the name of a {type.Name}", now);
        string name = (string)token!;
        if (Assets.Find(type, name) is { } asset)
            return asset;
        if (_isIncomplete)
            return now;
        var known = _entries.Where(entry => type.IsInstanceOfType(entry.Asset)).Select(entry => entry.Asset.Name);
        Report(token, $"there is no {type.Name} called \"{name}\"{Guess(name, known)}");
        return now;
    }

    object? ReadList(Type type, JToken token, object? now)
    {
        var element = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        if (token is not JArray && SeriesOf(element, token) is null)
            return Wrong(token, "a list, [ … ]", now);
        List<object?> values = [];
        foreach (var part in token is JArray parts ? (IEnumerable<JToken>)parts : [token])
        {
            if (SeriesOf(element, part) is { } series)
                values.AddRange(series);
            else
                values.Add(Read(element, part, element.IsValueType ? Activator.CreateInstance(element) : null));
        }
        var list = type.IsArray ? Array.CreateInstance(element, values.Count) : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < values.Count; i++)
        {
            if (type.IsArray)
                list[i] = values[i];
            else
                list.Add(values[i]);
        }
        return list;
    }

    /// <summary>
    /// Returns the assets for a short form in a list: the name of a table stands for all assets that were made from it, and "all" for every
    /// asset of the type. Returns null for anything else.
    /// </summary>
    IEnumerable<DataAsset>? SeriesOf(Type element, JToken token)
    {
        if (!element.IsAssignableTo(typeof(DataAsset)) || Text(token) is not { } name)
            return null;
        var series = name == "all" ? _entries.Select(entry => entry.Asset) : _made.GetValueOrDefault(name) ?? (_isIncomplete ? [] : null);
        return series?.Where(element.IsInstanceOfType);
    }

    object? ReadMap(Type type, JToken token, object? now)
    {
        if (token is not JObject parts)
            return Wrong(token, "a map, { … }", now);
        var (key, element) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var part in parts.Properties())
        {
            var written = long.TryParse(part.Name, CultureInfo.InvariantCulture, out long number) && key.IsPrimitive
                ? new JValue(number)
                : new JValue(part.Name);
            int problems = _problems.Count;
            _keyEntry = part;
            object? name = Read(key, written, null);
            _keyEntry = null;
            if (problems == _problems.Count)
                map[name!] = Read(element, part.Value, element.IsValueType ? Activator.CreateInstance(element) : null);
        }
        return map;
    }

    /// <summary>Reads a record, written as an object or as a list with the values of its first fields, such as ["Common", 60].</summary>
    object? ReadRecord(Type type, JToken token, object? now)
    {
        if (token is JArray row && !type.IsAbstract && row.Count <= FieldsOf(type).Count)
            return ReadRow(type, row);
        if (token is not JObject parts)
            return Wrong(token, $"a {type.Name}, {{ … }} or [{string.Join(", ", FieldsOf(type).Keys)}]", now);
        if (!FieldsOf(type).ContainsKey("kind") && parts["kind"] is { } kind)
        {
            if (FindKind(type, Text(kind)) is not { } named)
                return Wrong(kind, "one of " + string.Join(", ", KindsOf(type).Keys), now);
            type = named;
        }
        else if (now is not null)
        {
            type = now.GetType();
        }
        if (type.IsAbstract)
            return Wrong(token, "given a \"kind\": " + string.Join(", ", KindsOf(type).Keys), now);
        object record = now is not null && now.GetType() == type ? now : Activator.CreateInstance(type)!;
        Fill(record, parts);
        return record;
    }

    object ReadRow(Type type, JArray row)
    {
        object record = Activator.CreateInstance(type)!;
        foreach (var (field, value) in FieldsOf(type).Values.Zip(row))
            field.SetValue(record, Read(field.FieldType, value, field.GetValue(record)));
        return record;
    }

    static float[] Numbers(JToken token, int count) =>
        token is JArray parts && parts.Count == count && parts.All(part => part.Type is JTokenType.Integer or JTokenType.Float)
            ? [.. parts.Select(part => (float)part)]
            : [];

    object? Wrong(JToken token, string wanted, object? now)
    {
        Report(token, $"it must be {wanted}, not {token.ToString(Newtonsoft.Json.Formatting.None)}");
        return now;
    }

    void Report(JToken token, string problem)
    {
        token = _keyEntry ?? token;
        string path = token.Path.StartsWith(_current.Fields.Path, StringComparison.Ordinal)
            ? token.Path[_current.Fields.Path.Length..].TrimStart('.')
            : token.Path;
        string text = $"{_current.File}:{Line(token)}, {_current.Name}, {path}: {problem}.";
        // Reports the same problem only once.
        if (!_problems.Contains(text))
            _problems.Add(text);
    }

    // ------------------------------------------------------------ types

    /// <summary>
    /// Returns the fields of a type that a file can set, in the order of declaration, with those of the base class first.
    /// </summary>
    static Dictionary<string, FieldInfo> FieldsOf(Type type)
    {
        if (!KnownFields.TryGetValue(type, out var fields))
        {
            KnownFields[type] = fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Where(field => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute)))
                .OrderBy(field => Depth(field.DeclaringType!)).ThenBy(field => field.MetadataToken)
                .ToDictionary(field => field.Name);
        }
        return fields;
    }

    static int Depth(Type type) => type.BaseType is { } general ? 1 + Depth(general) : 0;

    Type? FindKind(Type general, string? name) => name is null ? null : KindsOf(general).GetValueOrDefault(name);

    /// <summary>Returns all types, by name, that a file may use where the general type is expected.</summary>
    Dictionary<string, Type> KindsOf(Type general)
    {
        if (!_kinds.TryGetValue(general, out var kinds))
        {
            _kinds[general] = kinds = assemblies.Append(typeof(DataAsset).Assembly).Distinct()
                .SelectMany(assembly => assembly.GetTypes())
                .Where(type => !type.IsAbstract && type.IsAssignableTo(general))
                .DistinctBy(type => type.Name)
                .ToDictionary(type => type.Name);
        }
        return kinds;
    }

    /// <summary>Returns a hint for error messages with the most similar known name. Empty if no name is similar enough.</summary>
    static string Guess(string? name, IEnumerable<string> known)
    {
        string? nearest = known.MinBy(other => Distance(name ?? "", other));
        return nearest is not null && Distance(name ?? "", nearest) <= 1 + nearest.Length / 3 ? $" (perhaps \"{nearest}\")" : "";
    }

    /// <summary>Returns how many letters must be added, removed or replaced to turn one word into the other. Ignores case.</summary>
    static int Distance(string from, string to)
    {
        int[] row = [.. Enumerable.Range(0, to.Length + 1)];
        for (int i = 1; i <= from.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= to.Length; j++)
            {
                int replace = diagonal + (char.ToLowerInvariant(from[i - 1]) == char.ToLowerInvariant(to[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(replace, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[to.Length];
    }
}
