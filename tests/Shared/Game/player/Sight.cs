using System.Globalization;
using System.Text.RegularExpressions;

namespace Tests;

enum Hue { Grey, Red, Orange, Green, Blue, Purple }

/// <summary>A text or a picture that the simulated player sees. Positions are in canvas units, with y up.</summary>
/// <param name="Words">The text. Pictures in the text appear as names in brackets, as in "[Coin]1.2K".</param>
/// <param name="Picture">Name of the picture, such as "Skull". If the picture has several parts, this is a list of their names.</param>
/// <param name="IsWhole">Whether no part of this text or picture is scrolled away.</param>
sealed partial record Mark(Area Area, string Words, string Picture, Hue Hue, bool IsWhole)
{
    public Vector2 Middle => Area.Middle;

    public double Number => Numbers.FirstOrDefault();

    /// <summary>All numbers in the text, also if they are written like "1,250" or "3.4K".</summary>
    public List<double> Numbers => [.. Amount().Matches(Words).Select(static amount =>
        double.Parse(amount.Groups[1].Value, CultureInfo.InvariantCulture)
        * Math.Pow(1000, " KMB".IndexOf(amount.Groups[2].Value, StringComparison.Ordinal)))];

    public bool Begins(string words) => Words.StartsWith(words, StringComparison.Ordinal);

    [GeneratedRegex(@"(\d[\d,]*\.?\d*)([KMB]?)")]
    private static partial Regex Amount();
}

/// <summary>A group of visible texts and pictures, such as those on one button.</summary>
class Marks
{
    public List<Mark> All { get; init; } = [];

    public string Words => string.Join(' ', All.Select(static mark => mark.Words).Where(static words => words != ""));

    public Mark? Text(string words) => All.Find(mark => mark.Words == words);

    public Mark? TextFrom(string beginning) => All.Find(mark => mark.Begins(beginning));

    public Mark? Picture(string picture) => All.Find(mark => mark.Picture == picture);

    public bool Says(string words) => Text(words) is not null;

    public bool Shows(string picture) => Picture(picture) is not null;

    public Marks Within(Area area) => new() { All = All.FindAll(mark => area.Contains(mark.Middle)) };

    /// <summary>Returns the text with a number that is nearest to this caption or picture.</summary>
    public Mark? NumberAt(Mark? caption) => caption is null ? null : All.Where(static mark => mark.Words.Any(char.IsDigit))
        .MinBy(mark => Vector2.DistanceSquared(mark.Middle, caption.Middle));
}

/// <summary>A button, card or tab that can be tapped, with the texts and pictures on it.</summary>
sealed class Control : Marks
{
    public required Area Area { get; init; }

    /// <summary>Whether the control is enabled.</summary>
    public required bool IsLit { get; init; }

    /// <summary>Whether the control is an open tab, or a switch that is on.</summary>
    public required bool IsOn { get; init; }

    /// <summary>Whether no text or picture on the control is scrolled away.</summary>
    public bool IsWhole { get; set; } = true;

    /// <summary>Whether something covers a text on the control.</summary>
    public bool IsObscured { get; set; }

    public bool IsReadable => IsWhole && !IsObscured;

    public Vector2 Middle => Area.Middle;
}

/// <summary>The frontmost list that can be scrolled.</summary>
/// <param name="Moved">
/// How far the list is scrolled, in canvas units. With this number, the player recognises cards that he has already seen.
/// </param>
readonly record struct Page(Area Area, float Moved);

/// <summary>Everything that the simulated player sees in the window at one moment.</summary>
sealed class Sight : Marks
{
    public List<Control> Controls { get; } = [];

    public Page? Page { get; set; }

    public Control? Control(string words) => Controls.Find(control => control.Says(words));

    /// <summary>Returns all controls that show this picture and no text.</summary>
    public IEnumerable<Control> Signs(string picture) => Controls.Where(control => control.Shows(picture) && control.Words == "");

    /// <summary>
    /// Returns the texts and pictures on the panel around a button, such as the
    /// text of a contract. Returns null if a part of the panel is scrolled away.
    /// </summary>
    public Marks? Around(Control control) =>
        All.Where(mark => mark.Words == "" && mark.Area.Width > 2 * control.Area.Width && mark.Area.Contains(control.Middle))
            .MinBy(static mark => mark.Area.Height) is { IsWhole: true, Area.Height: < 200 } field ? Within(field.Area) : null;
}
