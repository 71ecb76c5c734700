namespace Game;

/// <summary>A finished text that replaces {key} in a localized one.</summary>
public sealed class StringVariableReferenceValue(string key, string value, string? prefix = null, string? suffix = null)
{
    public string key = key, value = value;
    public string? prefix = prefix, suffix = suffix;
}
