namespace Game;

/// <summary>The picture of a currency among the rewards. How much it is, its <see cref="CardContainer"/> tells.</summary>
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

/// <summary>A hero among the rewards.</summary>
public sealed class HeroCardContainer : Component
{
    public SceneObject legendaryGlare;

    public void Init(Character_Data data) => legendaryGlare.SetActive(data.characterRarity == Rarity.Legendary);
}

/// <summary>On the face of a card: when that is shown, the back turns away and the face swings round, a little too near at first.</summary>
sealed class TurningCard : Component
{
    const float Seconds = .5f, BackShare = .22f;

    public Transform back;

    /// <summary>Bursts out behind it, and fades by itself.</summary>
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
