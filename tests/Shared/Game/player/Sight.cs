using System.Globalization;
using System.Text.RegularExpressions;

namespace Tests;

enum Hue { Grey, Red, Orange, Green, Blue, Purple }

/// <summary>A text or a picture that is seen. Places are in canvas units, y up.</summary>
/// <param name="Words">With the pictures between them in brackets: "[Coin]1.2K".</param>
/// <param name="Picture">What it shows, such as "Skull". A picture of several parts names them all.</param>
/// <param name="IsWhole">Nothing of it is scrolled away.</param>
sealed partial record Mark(Area Area, string Words, string Picture, Hue Hue, bool IsWhole)
{
    public Vector2 Middle => Area.Middle;

    public double Number => Numbers.FirstOrDefault();

    /// <summary>As they are written: "1,250", "3.4K".</summary>
    public List<double> Numbers => [.. Amount().Matches(Words).Select(static amount =>
        double.Parse(amount.Groups[1].Value, CultureInfo.InvariantCulture)
        * Math.Pow(1000, " KMB".IndexOf(amount.Groups[2].Value, StringComparison.Ordinal)))];

    public bool Begins(string words) => Words.StartsWith(words, StringComparison.Ordinal);

    [GeneratedRegex(@"(\d[\d,]*\.?\d*)([KMB]?)")]
    private static partial Regex Amount();
}

/// <summary>Texts and pictures that are seen together.</summary>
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

    /// <summary>The number that stands nearest to a word or a picture.</summary>
    public Mark? NumberAt(Mark? caption) => caption is null ? null : All.Where(static mark => mark.Words.Any(char.IsDigit))
        .MinBy(mark => Vector2.DistanceSquared(mark.Middle, caption.Middle));
}

/// <summary>A button, a card or a tab that a finger can reach, with what is seen on it.</summary>
sealed class Control : Marks
{
    public required Area Area { get; init; }

    /// <summary>Not dim and not locked.</summary>
    public required bool IsLit { get; init; }

    /// <summary>An open tab, or a switch that is on.</summary>
    public required bool IsOn { get; init; }

    /// <summary>Nothing that lies on it is scrolled away.</summary>
    public bool IsWhole { get; set; } = true;

    /// <summary>Something else hides some of its words.</summary>
    public bool IsObscured { get; set; }

    public bool IsReadable => IsWhole && !IsObscured;

    public Vector2 Middle => Area.Middle;
}

/// <summary>The list in front.</summary>
/// <param name="Moved">How far it has slid upwards. An eye follows that, and so doesn't count a card twice.</param>
readonly record struct Page(Area Area, float Moved);

/// <summary>All that one look at the window tells.</summary>
sealed class Sight : Marks
{
    public List<Control> Controls { get; } = [];

    public Page? Page { get; set; }

    public Control? Control(string words) => Controls.Find(control => control.Says(words));

    /// <summary>Those with this picture and without a word.</summary>
    public IEnumerable<Control> Signs(string picture) => Controls.Where(control => control.Shows(picture) && control.Words == "");

    /// <summary>What shares a field with a button, as the words of a contract do. None while a part of the field is scrolled away.</summary>
    public Marks? Around(Control control) =>
        All.Where(mark => mark.Words == "" && mark.Area.Width > 2 * control.Area.Width && mark.Area.Contains(control.Middle))
            .MinBy(static mark => mark.Area.Height) is { IsWhole: true, Area.Height: < 200 } field ? Within(field.Area) : null;
}
