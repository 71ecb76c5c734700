using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Engine;

// The file itself, and the writer who brings it to the disk.
public static partial class Preferences
{
    /// <summary>Where the new text can't be made, the key keeps the one before: nobody else's values wait for it.</summary>
    sealed class LaterText
    {
        readonly Lazy<string> _text;
        readonly Func<string, bool>? _writeFile;
        object? _before;
        bool _hasFailed;

        public LaterText(Func<string> text, Func<string, bool>? writeFile, object? before)
        {
            // What nobody has asked for is skipped: in a fight there may be thousands.
            _before = before is LaterText { _text.IsValueCreated: false, _before: { } older } ? older : before;
            _writeFile = writeFile;
            _text = new(() => Make(text));
        }

        public string Text => _text.Value;

        public bool WriteFile() => _writeFile is not null && Text is var text && !_hasFailed && _writeFile(text);

        string Make(Func<string> text)
        {
            try
            {
                return text();
            }
            catch (Exception error)
            {
                Log.Error(error);
                _hasFailed = true;
                return (_before as LaterText)?.Text ?? _before as string ?? "";
            }
            finally
            {
                _before = null;
            }
        }
    }

    static bool Write(SafeFile file)
    {
        Dictionary<string, object> values;
        lock (Door)
            (values, _next) = (_next!, null);
        try
        {
            if (!file.Write(Pack(values)))
                return false;
            foreach (var (key, value) in values)
            {
                if (value is LaterText text && text.WriteFile())
                    Forget(key, text);
            }
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error);
            return false;
        }
        finally
        {
            values.Clear();
            lock (Door)
                _spare = values;
        }
    }

    /// <summary>Unless a newer text has taken its place.</summary>
    static void Forget(string key, LaterText text)
    {
        lock (Door)
        {
            if (Values.GetValueOrDefault(key) == text)
                Delete(key);
        }
    }

    // The file: a line with the checksum of the rest, then one JSON object.

    const int ChecksumLine = 65;

    /// <summary>
    /// The writer's. A run is saved in the middle of its last blow, and large garbage would bring a full collection into it.
    /// </summary>
    [ThreadStatic]
    static MemoryStream? _packed;

    /// <summary>Holds until the next call.</summary>
    static Span<byte> Pack(Dictionary<string, object> values)
    {
        var stream = _packed ??= new();
        stream.SetLength(ChecksumLine);
        stream.Position = ChecksumLine;
        using (var text = new StreamWriter(stream, new UTF8Encoding(false), leaveOpen: true))
        using (var json = new JsonTextWriter(text) { Formatting = Formatting.Indented, FloatFormatHandling = FloatFormatHandling.Symbol })
        {
            json.WriteStartObject();
            foreach (var (key, value) in values)
            {
                json.WritePropertyName(key);
                // All digits of the double: it turns into the same float again.
                json.WriteValue(value switch { float number => (double)number, LaterText later => later.Text, _ => value });
            }
            json.WriteEndObject();
        }
        var content = stream.GetBuffer().AsSpan(0, (int)stream.Length);
        Encoding.ASCII.GetBytes(Checksum(content) + "\n", content);
        return content;
    }

    /// <summary>False when it holds anything but texts and numbers by name.</summary>
    static bool TryUnpack(byte[] content, Dictionary<string, object> into)
    {
        using var json = new JsonTextReader(new StreamReader(new MemoryStream(content, ChecksumLine, content.Length - ChecksumLine)))
        {
            DateParseHandling = DateParseHandling.None,
        };
        try
        {
            if (!json.Read() || json.TokenType != JsonToken.StartObject)
                return false;
            while (json.Read() && json is { TokenType: JsonToken.PropertyName, Value: string key })
            {
                json.Read();
                object? value = json.Value switch
                {
                    long number and >= int.MinValue and <= int.MaxValue => (int)number,
                    double number => (float)number,
                    var other => other as string,
                };
                if (value is null)
                    return false;
                into[key] = value;
            }
            return json.TokenType == JsonToken.EndObject;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    static bool IsWhole(byte[] content) =>
        content.Length > ChecksumLine && Encoding.ASCII.GetString(content, 0, ChecksumLine - 1) == Checksum(content);

    static string Checksum(ReadOnlySpan<byte> content) => Convert.ToHexString(SHA256.HashData(content[ChecksumLine..]));
}
