/*
 * Turns taps and typed characters into an edited string. A tap stores the field's object in the
 * shared Pointer.Selected, which alone decides whether the field has the focus. While it does,
 * Frame passes each typed character to Type, which edits through the Text setter, so typing obeys
 * the same length limit and raises Changed just as an assignment does.
 */
namespace Engine;

/// <summary>A text field. After a tap, it receives what the player types.</summary>
public sealed class TextInput : Selectable, IPointerClick
{
    string _text = "";
    float _blink;

    public TextInput() => Sinks = false;

    public Label Label { get; set; } = null!;

    /// <summary>Label that is shown while the field is empty and not in use.</summary>
    public Label? Hint { get; set; }

    /// <summary>Largest number of characters. 0 allows any length.</summary>
    public int MostLetters { get; set; }

    public Listeners<string> Changed { get; } = new();

    /// <summary>Raised with the text when Enter is pressed.</summary>
    public Listeners<string> Confirmed { get; } = new();

    public bool IsFocused => Pointer.Selected == Object;

    public string Text
    {
        get => _text;
        set
        {
            value ??= "";
            // Never splits a surrogate pair: with a limit of 3, two letters and an emoji (4 chars)
            // are cut to the 2 letters.
            if (MostLetters > 0 && value.Length > MostLetters)
                value = value[..(char.IsHighSurrogate(value[MostLetters - 1]) ? MostLetters - 1 : MostLetters)];
            if (value == _text)
                return;
            _text = value;
            Show();
            Changed.Raise(value, this);
        }
    }

    public void PointerClick(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;
        Pointer.Selected = Object;
        _blink = 0;
        Show();
    }

    protected override void Created() => Show();

    protected override void Disabled()
    {
        base.Disabled();
        if (IsFocused)
            Pointer.Selected = null;
    }

    protected override void Frame()
    {
        base.Frame();
        if (IsFocused)
        {
            _blink += Clock.RealDelta;
            foreach (char typed in Input.Typed)
                Type(typed);
        }
        // Runs even without focus, because Pointer.Selected can change elsewhere without notice to
        // this field.
        Show();
    }

    void Type(char typed)
    {
        if (typed == '\n')
        {
            // Gives up the focus before raising Confirmed, so that a listener can select a field
            // and keep it selected.
            Pointer.Selected = null;
            Confirmed.Raise(_text, this);
        }
        else if (typed == '\b')
        {
            if (_text.Length > 0)
                Text = _text[..^(char.IsLowSurrogate(_text[^1]) ? 2 : 1)];
        }
        else if (!char.IsControl(typed))
        {
            Text = _text + typed;
        }
    }

    void Show()
    {
        // The cursor exists only in the label, for the first .55 of each second after a tap.
        if (Label.Exists())
            Label.Text = RichText.Escape(_text) + (IsFocused && _blink % 1 < .55f ? "|" : "");
        if (Hint.Exists())
            Hint.IsEnabled = _text == "" && !IsFocused;
    }
}
