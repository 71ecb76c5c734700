namespace Game;

/// <summary>Words in the world that rise and vanish, and are shown again and again. Their tweens play whenever they are shown.</summary>
public abstract class RisingText : Component
{
    public TextMesh text;
    bool _hidesItself;

    protected void Show(string words)
    {
        text.Text = words;
        Object.SetActive(true);
        if (_hidesItself)
            return;
        _hidesItself = true;
        if (GetAllInChildren<TweenComponent>(inactive: true).MaxBy(static tween => tween.FullDuration) is { } last)
            last.Completed += () => Object.SetActive(false);
    }
}

/// <summary>What a blow, a heal or a tap was worth.</summary>
public class CombatText : RisingText
{
    public CombatTextType type;

    /// <summary>Whoever dodges keeps the word of the template.</summary>
    public void Play(double amount) => Show(type == CombatTextType.Dodge ? text.Text
        : amount > 0 ? Math.Truncate(amount).ToStringWithThousandSeperators() : amount.ToString());
}

/// <summary>How much gold a pile was.</summary>
public class Gold_3D_Text : RisingText
{
    public void Play(double amount) =>
        Show($"+ {Math.Truncate(amount).ToStringWithThousandSeperators()} {Localizer.GetLocalizedString(LocalizationTable.General, "Currency_Gold")}");
}
