using System.Buffers;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// Formats for writing records as JSON. They contain only public fields, in the order of their declaration. Those of a base class come
/// first. Enum fields are written as numbers.
/// </summary>
public static class Json
{
    /// <summary>
    /// Format for plain saved records. Instead of null, this writes an empty text, an empty list or a record with default values. A record
    /// can't have a field of its own type, because writing it would never end.
    /// </summary>
    public static readonly JsonForm Records = new(new() { ContractResolver = new WithoutNulls(), NullValueHandling = NullValueHandling.Ignore });

    /// <summary>Format for all other data. Unlike <see cref="Records"/>, this writes null as null.</summary>
    public static readonly JsonForm General = new(new() { ContractResolver = new FieldsOnly() });

    /// <summary>
    /// Returns a format like <see cref="General"/> that also writes the type of a value as "$type", if the declared type is a different
    /// one. Reading fails if "$type" isn't one of the given types.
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

/// <summary>Writes and reads JSON in one of the formats of <see cref="Json"/>.</summary>
public sealed partial class JsonForm
{
    /// <summary>Longest text, in characters, whose buffer is kept and reused.</summary>
    const int MostKept = 1 << 14;

    /// <summary>Buffer for the next text on this thread. If null, <see cref="Write"/> creates a new one.</summary>
    [ThreadStatic]
    static StringWriter? _buffer;

    readonly JsonSerializerSettings _settings;
    readonly JsonSerializer _serializer;

    internal JsonForm(JsonSerializerSettings settings)
    {
        _settings = settings;
        // A list in the JSON replaces a list that the constructor has filled, and a text that looks like a date stays a text.
        settings.ObjectCreationHandling = ObjectCreationHandling.Replace;
        settings.DateParseHandling = DateParseHandling.None;
        _serializer = JsonSerializer.Create(settings);
        _serializer.CheckAdditionalContent = true;
    }

    public string Write(object? value)
    {
        var buffer = _buffer ?? new(CultureInfo.InvariantCulture);
        _buffer = null;
        using (var writer = new JsonTextWriter(buffer) { ArrayPool = Buffers.Shared, CloseOutput = false })
            _serializer.Serialize(writer, value);
        string text = buffer.ToString();
        if (text.Length <= MostKept)
        {
            buffer.GetStringBuilder().Clear();
            _buffer = buffer;
        }
        return text;
    }

    /// <summary>
    /// Reads an object. Fields that the text lacks keep the values from the constructor. Throws an exception, usually a
    /// <see cref="JsonException"/>, if the text is broken.
    /// </summary>
    public T Read<T>(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { ArrayPool = Buffers.Shared };
        return _serializer.Deserialize<T>(reader) ?? throw new JsonSerializationException("The text is empty.");
    }

    /// <summary>Reads an object. Returns false if the text is broken or empty.</summary>
    public bool TryRead<T>(string? text, [NotNullWhen(true)] out T? value)
    {
        try
        {
            value = Read<T>(text ?? "")!;
            return true;
        }
        // The JSON reader also throws a NullReferenceException for a "$type" that is null.
        catch (Exception error) when (error is JsonException or OverflowException or InvalidCastException or FormatException
            || error is NullReferenceException && error.TargetSite?.Module == typeof(JsonSerializer).Module)
        {
            value = default;
            return false;
        }
    }

    /// <summary>
    /// Sets those fields of an object that are in the text, and keeps all others. A record in a field is replaced as a whole. If the text
    /// is broken, this throws an exception, usually a <see cref="JsonException"/>, and changes nothing.
    /// </summary>
    public void Overwrite(object target, string text)
    {
        _ = JsonConvert.DeserializeObject(text, target.GetType(), _settings) ?? throw new JsonSerializationException("The text is empty.");
        JsonConvert.PopulateObject(text, target, _settings);
    }

    /// <summary>Lets the JSON reader and writer reuse their buffers instead of allocating new ones for each text.</summary>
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
