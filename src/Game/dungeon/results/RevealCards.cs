namespace Game;

/// <summary>Shows the icon of a currency among the rewards. The amount is shown by the card's <see cref="CardContainer"/>.</summary>
public sealed class CurrencyCard : Component
{
    public Image currencyImage;
    public Label amountText;

    public CurrencyType CurrencyType { get; private set; }

    public void Init(CurrencyType type, double amount)
    {
        CurrencyType = type;
        currencyImage.Sprite = GameConstants.Instance.GetCurrencyImage(type).currencyImage;
    }
}

/// <summary>The card of a hero among the rewards. A glare shines behind the card of a legendary hero.</summary>
public sealed class HeroCardContainer : Component
{
    public SceneObject legendaryGlare;

    public void Init(Character_Data data) => legendaryGlare.SetActive(data.characterRarity == Rarity.Legendary);
}

/// <summary>
/// Turns a card over when its face is activated: the back turns away, then the face swings
/// round and is a little too large for a moment. Must be on the object of the face.
/// </summary>
sealed class TurningCard : Component
{
    const float Seconds = .5f, BackShare = .22f;

    public Transform back;

    /// <summary>Rays that burst out behind the card and fade by themselves.</summary>
    public Rays flash;

    protected override void Enabled() => Tweens.To(() => 0f, Turn, 1, Seconds).From(0).With(Ease.Linear).LivesWith(this);

    void Turn(float share)
    {
        float face = Math.Max(0, (share - BackShare) / (1 - BackShare)), near = 1 + .18f * MathF.Sin(face * MathF.PI);
        back.Object.SetActive(share < BackShare);
        back.LocalScale = new(Math.Max(.01f, 1 - share / BackShare), 1, 1);
        Transform.LocalScale = new(Math.Max(.01f, Math.Min(1, face * 3.5f)) * near, face > 0 ? near : .01f, 1);
    }
}
