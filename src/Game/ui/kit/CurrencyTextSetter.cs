using System.Globalization;

namespace Game;

/// <summary>
/// A wallet on the screen: the picture of a currency and how much the player has. It counts up to a larger amount, and reward particles fly to it.
/// </summary>
public sealed class CurrencyTextSetter : Component, IFollowsLanguage
{
    /// <summary>Seconds until an amount counts up: the particles of the reward are on their way. Medals take longer.</summary>
    const float Delay = 1, MedalDelay = 2.5f;

    const float CountSeconds = 1, ShortDisplaySeconds = 4;

    public CurrencyType currencyType;
    public Label currencyText;

    /// <summary>Where there is one, the currency's picture stands here instead of within the text.</summary>
    public Image? icon;

    /// <summary>Shows 1.3K instead of 1,250.</summary>
    public bool showCurrencyTextWithFormat = true;
    public bool increaseWithTween;

    /// <summary>Moves the picture up by so many em, and makes it so many per cent large.</summary>
    public bool useSpriteSizeOffset;
    public float spriteVOffset = .1f;
    public float spriteSize = 75;

    bool started, activatedExternally;
    Tween? tween;
    Routine? _counting, _hiding;

    /// <summary>Where the count ends.</summary>
    double _counted;

    /// <summary>Kept, as a count sets the text in every frame.</summary>
    ((int, bool, float, float)? form, string tag) _picture = (null, "");

    /// <summary>The amount that is shown.</summary>
    public double LastAmount { get; private set; }

    public bool TweenPlaying { get; private set; }

    /// <summary>Shows an amount, whatever the wallet holds.</summary>
    public void SetText(double amount)
    {
        var look = GameConstants.Instance.GetCurrencyImage(currencyType);
        string text = showCurrencyTextWithFormat
            ? CurrencyStringConverter.ConvertCurrencyToString(amount, "")
            : Math.Truncate(amount).ToStringWithThousandSeperators();
        var form = (look.currencyTextSpriteNumber, useSpriteSizeOffset, spriteVOffset, spriteSize);
        if (_picture.form != form)
            _picture = (form, GetSpriteTag(look.currencyTextSpriteNumber));
        string before = icon is null ? _picture.tag : "";
        if (!currencyText.Text.StartsWith(before, StringComparison.Ordinal) || !currencyText.Text.AsSpan(before.Length).SequenceEqual(text))
            currencyText.Text = before + text;
        icon?.Sprite = look.currencyImage;
        LastAmount = amount;
    }

    /// <summary>Ignored while it counts.</summary>
    public void SetCurrencyType(CurrencyType currencyType)
    {
        if (TweenPlaying)
            return;
        this.currencyType = currencyType;
        SetAtStart();
    }

    /// <summary>Opens the hidden counter for a few seconds.</summary>
    public void ActivateExternally(CurrencyType currencyType)
    {
        if (currencyType != this.currencyType)
            StopCounting();
        this.currencyType = currencyType;
        activatedExternally = true;
        SetAtStart();
        Transform.Parent!.Object.SetActive(true);
        StopRoutine(_hiding);
        _hiding = StartRoutine(WaitAndDisable());
    }

    public void SetAtStart() => SetText(Wallet);

    protected override void Enabled()
    {
        EventManager.OnCurrencyAmountChanged += CurrencyAmountChanged;
        EventManager.OnRewardParticleCreated += RewardParticleCreated;
        if (started && !activatedExternally)
            SetAtStart();
    }

    protected override void Started()
    {
        if (activatedExternally)
            return;
        SetAtStart();
        started = true;
    }

    protected override void Disabled()
    {
        EventManager.OnCurrencyAmountChanged -= CurrencyAmountChanged;
        EventManager.OnRewardParticleCreated -= RewardParticleCreated;
        activatedExternally = false;
        // It hears of no change now, so the end of a count would be out of date.
        StopCounting();
    }

    /// <summary>By hand: a count would else make a method in every frame.</summary>
    void IFollowsLanguage.LanguageChanged()
    {
        if (currencyText.Text != "")
            SetText(LastAmount);
    }

    double Wallet => EventManager.GetCurrency(currencyType).amount;

    string GetSpriteTag(int spriteIndex)
    {
        string tag = $"<sprite index={spriteIndex}>";
        return useSpriteSizeOffset
            ? string.Create(CultureInfo.InvariantCulture, $"<voffset={spriteVOffset}em><size={spriteSize}%>{tag}</voffset></size>")
            : tag;
    }

    void CurrencyAmountChanged(CurrencyType type)
    {
        if (type != currencyType)
            return;
        double amount = Wallet;
        if (increaseWithTween && LastAmount < amount)
        {
            IncreaseWithTween(amount);
            return;
        }
        StopCounting();
        SetText(amount);
    }

    void StopCounting()
    {
        StopRoutine(_counting);
        tween?.Kill();
        TweenPlaying = false;
    }

    void IncreaseWithTween(double after)
    {
        // What the player sees, before the first count is finished: the second goes on from there.
        double before = LastAmount;
        bool wasCounting = TweenPlaying;
        StopCounting();
        if (wasCounting && !QuietMoment.IsRevealing)
            SetText(_counted);
        (TweenPlaying, _counted) = (true, after);
        _counting = StartRoutine(Count(before, after));
    }

    /// <summary>What lies in a chest that is still shut isn't counted yet.</summary>
    IEnumerator<Wait> Count(double before, double after)
    {
        yield return Wait.Seconds(currencyType == CurrencyType.Medal ? MedalDelay : Delay);
        while (QuietMoment.IsRevealing)
            yield return Wait.NextFrame;
        tween = Tweens.To(() => before, SetText, after, CountSeconds).LivesWith(this).OnComplete(() => TweenPlaying = false);
    }

    void RewardParticleCreated(SceneObject reward, CurrencyType type)
    {
        if (type == currencyType && Get<ParticleAttractor>() is { } attractor)
            attractor.System = reward.GetInChildren<ParticleSystem>(inactive: true);
    }

    IEnumerator<Wait> WaitAndDisable()
    {
        yield return Wait.Seconds(ShortDisplaySeconds);
        Transform.Parent!.Object.SetActive(false);
    }
}
