using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Engine;

// Writing the values to the disk, and the format of their file.
public static partial class Preferences
{
    /// <summary>
    /// A text that is only created when it is needed. If creating the text fails, the key keeps its old text, and all other keys are still
    /// saved.
    /// </summary>
    sealed class LaterText
    {
        readonly Lazy<string> _text;
        readonly Func<string, bool>? _writeFile;
        object? _before;
        bool _hasFailed;

        public LaterText(Func<string> text, Func<string, bool>? writeFile, object? before)
        {
            // Keeps the previous text as a fallback, in case creating this one fails. If the previous text was never created, keeps that
            // text's own fallback instead, so that unused texts don't pile up in memory.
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
        lock (ValuesLock)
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
            lock (ValuesLock)
                _spare = values;
        }
    }

    /// <summary>
    /// Deletes a text from the preferences after it was saved to a file of its own. Does nothing if a newer text has replaced it.
    /// </summary>
    static void Forget(string key, LaterText text)
    {
        lock (ValuesLock)
        {
            if (Values.GetValueOrDefault(key) == text)
                Delete(key);
        }
    }

    // Format of the file: one line with the checksum of the rest, then a JSON object with all values.

    const int ChecksumLine = 65;

    /// <summary>
    /// Buffer for the content of the file. Reused, because a new large buffer for each save could cause a full garbage collection.
    /// </summary>
    [ThreadStatic]
    static MemoryStream? _packed;

    /// <summary>
    /// Converts the values to the content of the preferences file. The result is only valid until the next call on the same thread, because
    /// its buffer is reused.
    /// </summary>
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
                // Writes a float with all digits of a double, so that exactly the same float is read again.
                json.WriteValue(value switch { float number => (double)number, LaterText later => later.Text, _ => value });
            }
            json.WriteEndObject();
        }
        var content = stream.GetBuffer().AsSpan(0, (int)stream.Length);
        Encoding.ASCII.GetBytes(Checksum(content) + "\n", content);
        return content;
    }

    /// <summary>Reads all values from the content of a file. Returns false if that isn't a JSON object of texts and numbers.</summary>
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
