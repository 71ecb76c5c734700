/*
 * Connects one numeric property of DebugOptions to a text field by reflection. Build stores the
 * options, the property and its range, then lays out the row. The two buttons and Typed all write
 * through Value, which clamps and rounds. Frame copies the option back into the field, so a change
 * made elsewhere shows up without an event.
 */
using System.Globalization;
using System.Reflection;

namespace Game;

/// <summary>
/// A number in the debug panel, which can be typed in or changed with two buttons. The result is clamped to the option's range.
/// </summary>
public sealed class DebugNumber : Component
{
    /// <summary>
    /// For options without a BetweenAttribute: the buttons go in whole steps, and Build shows no
    /// range under the name.
    /// </summary>
    static readonly BetweenAttribute AnyWhole = new(int.MinValue, int.MaxValue, 1);

    public TextInput input;

    DebugOptions _options;
    PropertyInfo _option;
    BetweenAttribute _range;

    double Value
    {
        get => Math.Round(Convert.ToDouble(_option.GetValue(_options)), 3);
        // Clamps before converting, so a large number can't overflow the option's type: 1e20 typed
        // for an int without a range is stored as 2147483647.
        set => _option.SetValue(_options, Convert.ChangeType(Math.Round(Math.Clamp(value, _range.Least, _range.Most), 3), _option.PropertyType));
    }

    public static void Build(Ui ui, string words, DebugOptions options, PropertyInfo option) => ui.Part<DebugNumber>(option.Name, number =>
    {
        var range = option.GetCustomAttribute<BetweenAttribute>();
        (number._options, number._option, number._range) = (options, option, range ?? AnyWhole);
        ui.Shade(Pieces.Inset);
        ui.Label(words, Text.Label, Anchor.MiddleLeft).Fill(new(12, 160, 0, range is null ? 0 : 15));
        if (range is not null)
        {
            ui.Label($"{Write(range.Least)} – {Write(range.Most)}", Text.Small.Sized(12).Of(Theme.Gold), Anchor.MiddleLeft)
                .Fill(new(12, 160, 21, 4));
        }
        ui.Row(() =>
        {
            ui.SignButton(Signs.Minus, () => number.Value -= number._range.Step, size: 32).Named("Less");
            number.input = ui.Input("", mostLetters: 7).Tall(32).Named("Number");
            number.input.Label.Alignment = Anchor.MiddleCenter;
            number.input.Changed.Bind(number.Typed);
            ui.SignButton(Signs.Plus, () => number.Value += number._range.Step, size: 32).Named("More");
        }, gap: 4, name: "Stepper").At(Anchor.MiddleRight, 5, -1, 150, 32);
    }).Tall(42);

    /// <summary>Shows the option's current value, except while the text is being edited.</summary>
    protected override void Frame()
    {
        if (!input.IsFocused)
            input.Text = Write(Value);
    }

    static string Write(double number) => number.ToString(CultureInfo.InvariantCulture);

    void Typed(string text)
    {
        // Text that Frame writes is ignored, as the field has no focus then. "-" doesn't parse and
        // "1e999" parses as infinity; both leave the option as it was.
        if (input.IsFocused && double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double typed) && double.IsFinite(typed))
            Value = typed;
    }
}
