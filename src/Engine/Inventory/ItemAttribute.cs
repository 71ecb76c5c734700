using System.Globalization;

namespace Engine;

/// <summary>A named value of an item. The item has either a value of its own or that of its definition.</summary>
public abstract class ItemAttribute(string name)
{
    public string Name => name;

    public abstract Type Type { get; }

    /// <summary>The value as an object, for saving.</summary>
    public abstract object? Value { get; }

    /// <summary>Whether the value differs from that of the definition.</summary>
    public abstract bool IsChanged { get; }

    /// <summary>
    /// Sets the value to one from a saved file. A number is converted if the attribute is a float, an int or an enum that can hold it. For
    /// a text, null becomes an empty text. If the value doesn't fit, returns false and changes nothing.
    /// </summary>
    public abstract bool TrySet(object? value);

    internal abstract ItemAttribute Copy(Item owner);
}

sealed class ItemAttribute<T> : ItemAttribute
{
    readonly T _inherited;
    readonly Item? _owner;
    object? _parsed;
    string? _parsedText;

    public ItemAttribute(string name, T inherited, Item? owner = null) : base(name)
    {
        _owner = owner;
        Current = _inherited = inherited;
    }

    public T Current
    {
        get;
        set
        {
            field = value;
            PlayerInventory.Changes++;
            _owner?.Description = null;
        }
    }

    public override Type Type => typeof(T);

    public override object? Value => Current;

    public override bool IsChanged => !EqualityComparer<T>.Default.Equals(Current, _inherited);

    /// <summary>Returns the parsed text. The result is kept until the text changes.</summary>
    public TParsed Parse<TParsed>(Func<string, TParsed> parse) where TParsed : class
    {
        string text = Current as string ?? "";
        if (_parsed is not TParsed parsed || _parsedText != text)
            (_parsed, _parsedText) = (parsed = parse(text), text);
        return parsed;
    }

    public override bool TrySet(object? value)
    {
        if (typeof(T) == typeof(string))
            value ??= "";
        if (value is not T && value is IConvertible and not (string or bool or char))
            value = FromNumber(Convert.ToDouble(value, CultureInfo.InvariantCulture));
        if (value is not T fitting)
            return false;
        Current = fitting;
        return true;
    }

    static object? FromNumber(double number)
    {
        if (typeof(T) == typeof(float))
            return float.IsFinite((float)number) ? (float)number : null;
        if (number != Math.Truncate(number) || number is < int.MinValue or > int.MaxValue)
            return null;
        if (typeof(T) == typeof(int))
            return (int)number;
        return typeof(T).IsEnum && Enum.ToObject(typeof(T), (int)number) is var member && Enum.IsDefined(typeof(T), member) ? member : null;
    }

    internal override ItemAttribute Copy(Item owner) => new ItemAttribute<T>(Name, _inherited, owner);
}
