using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>
/// Small values by key, in one file that is always replaced as a whole. Reading sees what was set a moment ago, flushed or not.
/// <para>
/// Another file that must agree with these values is committed in three steps: set its whole text here and flush, write the file,
/// delete the text. Whoever finds the text at the start knows that the file has not followed, and takes the text instead.
/// </para>
/// </summary>
public static class Preferences
{
    static readonly Dictionary<string, object> Values = [];
    static SafeFile? _file;
    static bool _changed;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetText(string key, string otherwise = "") => Values.GetValueOrDefault(key) as string ?? otherwise;

    public static int GetInt(string key, int otherwise = 0) => Values.GetValueOrDefault(key) as int? ?? otherwise;

    public static float GetFloat(string key, float otherwise = 0) => Values.GetValueOrDefault(key) as float? ?? otherwise;

    public static void Set(string key, string value) => Put(key, value ?? "");

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, float value) => Put(key, value);

    public static void Delete(string key) => _changed |= Values.Remove(key);

    public static void DeleteAll()
    {
        _changed |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>Everything set so far is on the disk when this returns true. False: the disk refused, and the old file is untouched.</summary>
    public static bool Flush()
    {
        if (_file is null || !_changed)
            return true;
        _changed = !_file.Write(Pack());
        return !_changed;
    }

    internal static void Open(string file)
    {
        Close();
        _file = new(file, IsWhole);
        if (_file.Read().Content is { } content)
            Unpack(content);
    }

    /// <summary>Forgets what was not flushed.</summary>
    internal static void Close()
    {
        Values.Clear();
        _file = null;
        _changed = false;
    }

    static void Put(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key)))
            return;
        Values[key] = value;
        _changed = true;
    }

    // The file: a line with the checksum of the rest, then one JSON object.

    const int ChecksumLine = 65;

    static byte[] Pack()
    {
        using var stream = new MemoryStream();
        stream.Position = ChecksumLine;
        using (var text = new StreamWriter(stream, new UTF8Encoding(false), leaveOpen: true))
        using (var json = new JsonTextWriter(text) { Formatting = Formatting.Indented, FloatFormatHandling = FloatFormatHandling.Symbol })
        {
            json.WriteStartObject();
            foreach (var (key, value) in Values)
            {
                json.WritePropertyName(key);
                // All digits of the double: it turns into the same float again.
                json.WriteValue(value is float number ? (double)number : value);
            }
            json.WriteEndObject();
        }
        byte[] content = stream.ToArray();
        Encoding.ASCII.GetBytes(Checksum(content) + "\n", content);
        return content;
    }

    static void Unpack(byte[] content)
    {
        using var json = new JsonTextReader(new StreamReader(new MemoryStream(content, ChecksumLine, content.Length - ChecksumLine)))
        {
            DateParseHandling = DateParseHandling.None,
        };
        while (json.Read())
        {
            if (json.TokenType != JsonToken.PropertyName)
                continue;
            string key = (string)json.Value!;
            json.Read();
            Values[key] = json.Value switch
            {
                long number => (int)number,
                double number => (float)number,
                var text => (string)text!,
            };
        }
    }

    static bool IsWhole(byte[] content) =>
        content.Length > ChecksumLine && Encoding.ASCII.GetString(content, 0, ChecksumLine - 1) == Checksum(content);

    static string Checksum(byte[] content) => Convert.ToHexString(SHA256.HashData(content.AsSpan(ChecksumLine)));
}
