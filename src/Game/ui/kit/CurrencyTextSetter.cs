using System.Globalization;

namespace Game;

/// <summary>
/// Shows the icon of a currency and how much of it the player has. Can count up to a higher amount instead of showing it at once.
/// </summary>
public sealed class CurrencyTextSetter : Component, IFollowsLanguage
{
    /// <summary>Seconds to wait before counting up, because reward particles may still be flying to the counter.</summary>
    const float Delay = 1;

    /// <summary>
    /// Seconds to wait before counting up Medals. This is longer, because their reward particles only start some time after a hero has
    /// retired.
    /// </summary>
    const float MedalDelay = 2.5f;

    const float CountSeconds = 1, ShortDisplaySeconds = 4;

    public CurrencyType currencyType;
    public Label currencyText;

    /// <summary>Shows the icon of the currency. If null, the icon is part of the text instead.</summary>
    public Image? icon;

    /// <summary>If true, amounts are shortened, such as 1.3K instead of 1,250.</summary>
    public bool showCurrencyTextWithFormat = true;
    public bool increaseWithTween;

    /// <summary>
    /// Whether the icon in the text is raised by <see cref="spriteVOffset"/> em and scaled to <see cref="spriteSize"/> per cent.
    /// </summary>
    public bool useSpriteSizeOffset;
    public float spriteVOffset = .1f;
    public float spriteSize = 75;

    bool started, activatedExternally;
    Tween? tween;
    Routine? _counting, _hiding;

    /// <summary>The amount at which the current count ends.</summary>
    double _counted;

    /// <summary>
    /// The tag of the icon, and the values from which the tag was built. Cached, because counting up sets the text in every frame.
    /// </summary>
    ((int, bool, float, float)? form, string tag) _picture = (null, "");

    /// <summary>The amount that is shown.</summary>
    public double LastAmount { get; private set; }

    public bool TweenPlaying { get; private set; }

    /// <summary>Shows an amount at once, even if the player has a different one.</summary>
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

    /// <summary>Shows another currency. Does nothing while <see cref="TweenPlaying"/> is true.</summary>
    public void SetCurrencyType(CurrencyType currencyType)
    {
        if (TweenPlaying)
            return;
        this.currencyType = currencyType;
        SetAtStart();
    }

    /// <summary>Activates the parent object of the counter for a few seconds, and shows the amount of a currency there.</summary>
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
        // A disabled counter doesn't notice changes, so a running count could end at an outdated amount.
        StopCounting();
    }

    /// <summary>
    /// Writes the amount in the format of the new language. <see cref="Sayings.Say"/> isn't used, because it would create a delegate in
    /// every frame of a count.
    /// </summary>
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
        // If an earlier count is still running, it is stopped. Its final amount is shown until the new count begins, unless a reward is
        // being revealed. The new count itself starts at the amount that was shown when the earlier one was stopped.
        double before = LastAmount;
        bool wasCounting = TweenPlaying;
        StopCounting();
        if (wasCounting && !QuietMoment.IsRevealing)
            SetText(_counted);
        (TweenPlaying, _counted) = (true, after);
        _counting = StartRoutine(Count(before, after));
    }

    /// <summary>
    /// Counts up after a delay. Also waits while a chest is being opened or the smith is at work, because the amount could reveal the
    /// result.
    /// </summary>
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
