using System.Buffers;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// The forms in which records become text. All write public fields only, in the order of their declaration, those of the base class
/// first; enumerations as numbers; whole floats as 2.0; the same in every country.
/// </summary>
public static class Json
{
    /// <summary>
    /// For plain saved records. Writes no nulls: an empty text, an empty list or a blank record stands in their place,
    /// so a record can't have a field of its own kind.
    /// </summary>
    public static readonly JsonForm Records = new(new() { ContractResolver = new WithoutNulls(), NullValueHandling = NullValueHandling.Ignore });

    /// <summary>For everything else: lists, maps, dates in ISO 8601. A value of type object comes back as long, double, string or bool.</summary>
    public static readonly JsonForm General = new(new() { ContractResolver = new FieldsOnly() });

    /// <summary>
    /// Like <see cref="General"/>, and tells the kind of a value in "$type" where it is not the declared one.
    /// Reading makes these kinds and no others; without any, the form can only write.
    /// </summary>
    public static JsonForm WithKinds(bool indented, params Type[] kinds) => new(new()
    {
        ContractResolver = new FieldsOnly(),
        TypeNameHandling = TypeNameHandling.Auto,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        Formatting = indented ? Formatting.Indented : Formatting.None,
        SerializationBinder = new ClosedList(kinds),
    });

    class FieldsOnly : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization how)
        {
            var fields = new List<JsonProperty>();
            for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
            {
                var own = level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);
                fields.InsertRange(0, own.OrderBy(field => field.MetadataToken).Select(field => Describe(field, how)));
            }
            return fields;
        }

        protected virtual JsonProperty Describe(FieldInfo field, MemberSerialization how) => CreateProperty(field, how);
    }

    sealed class WithoutNulls : FieldsOnly
    {
        protected override JsonProperty Describe(FieldInfo field, MemberSerialization how)
        {
            var property = CreateProperty(field, how);
            if (!field.FieldType.IsValueType)
                property.ValueProvider = new BlankForNull(property.ValueProvider!, field.FieldType);
            return property;
        }
    }

    sealed class BlankForNull(IValueProvider field, Type type) : IValueProvider
    {
        public object? GetValue(object target)
        {
            object value = field.GetValue(target) ?? Blank(type);
            if (value is not IList list || !list.Contains(null))
                return value;
            var element = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
            return list.Cast<object?>().Select(one => one ?? Blank(element)).ToArray();
        }

        public void SetValue(object target, object? value) => field.SetValue(target, value);

        static object Blank(Type type) =>
            type == typeof(string) ? "" : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0) : Activator.CreateInstance(type)!;
    }

    sealed class ClosedList(Type[] kinds) : ISerializationBinder
    {
        public void BindToName(Type type, out string? module, out string? name) => (module, name) = (type.Assembly.GetName().Name, type.Name);

        public Type BindToType(string? module, string name) =>
            Array.Find(kinds, kind => kind.Name == name)
            ?? throw new JsonSerializationException($"The text holds a {name}, which is not expected here.");
    }
}

/// <summary>One of the forms of <see cref="Json"/>.</summary>
public sealed partial class JsonForm
{
    /// <summary>Letters. A longer text is rare enough to get room of its own.</summary>
    const int MostKept = 1 << 14;

    /// <summary>Taken out while it is in use.</summary>
    [ThreadStatic]
    static StringWriter? _paper;

    readonly JsonSerializerSettings _settings;
    readonly JsonSerializer _serializer;

    internal JsonForm(JsonSerializerSettings settings)
    {
        _settings = settings;
        // A list in the text replaces one that the constructor filled; a text that looks like a date stays a text.
        settings.ObjectCreationHandling = ObjectCreationHandling.Replace;
        settings.DateParseHandling = DateParseHandling.None;
        _serializer = JsonSerializer.Create(settings);
        _serializer.CheckAdditionalContent = true;
    }

    public string Write(object? value)
    {
        var paper = _paper ?? new(CultureInfo.InvariantCulture);
        _paper = null;
        using (var writer = new JsonTextWriter(paper) { ArrayPool = Buffers.Shared, CloseOutput = false })
            _serializer.Serialize(writer, value);
        string text = paper.ToString();
        if (text.Length <= MostKept)
        {
            paper.GetStringBuilder().Clear();
            _paper = paper;
        }
        return text;
    }

    /// <summary>Members that the text lacks keep what the constructor gave them. Throws a <see cref="JsonException"/> for a broken text.</summary>
    public T Read<T>(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { ArrayPool = Buffers.Shared };
        return _serializer.Deserialize<T>(reader) ?? throw new JsonSerializationException("The text is empty.");
    }

    /// <summary>False for a broken or empty text.</summary>
    public bool TryRead<T>(string? text, [NotNullWhen(true)] out T? value)
    {
        try
        {
            value = Read<T>(text ?? "")!;
            return true;
        }
        // The last one is how the reader stumbles over a "$type" that is null.
        catch (Exception error) when (error is JsonException or OverflowException or InvalidCastException or FormatException
            || error is NullReferenceException && error.TargetSite?.Module == typeof(JsonSerializer).Module)
        {
            value = default;
            return false;
        }
    }

    /// <summary>
    /// Members that the text lacks stay as they are; a record within is replaced as a whole.
    /// A broken text throws a <see cref="JsonException"/> and changes nothing.
    /// </summary>
    public void Overwrite(object target, string text)
    {
        _ = JsonConvert.DeserializeObject(text, target.GetType(), _settings) ?? throw new JsonSerializationException("The text is empty.");
        JsonConvert.PopulateObject(text, target, _settings);
    }

    /// <summary>Every item that drops is written and read, and new buffers would be many times its size.</summary>
    sealed class Buffers : IArrayPool<char>
    {
        public static readonly Buffers Shared = new();

        public char[] Rent(int minimumLength) => ArrayPool<char>.Shared.Rent(minimumLength);

        public void Return(char[]? array)
        {
            if (array is not null)
                ArrayPool<char>.Shared.Return(array);
        }
    }
}
