namespace Game;

/// <summary>Offers to double or triple the gold of a run if the player watches a video. The offer only appears after some runs.</summary>
public sealed partial class EndGameGoldMultiplierButton : Component
{
    /// <summary>Smallest amount of gold for which the offer appears.</summary>
    const double LeastGold = 50;

    /// <summary>Chance of an offer after a usual run, in per cent. The remote configuration can change it.</summary>
    const int UsualChance = 60;

    /// <summary>Chance of an offer after an expedition, in per cent.</summary>
    const int ExpeditionChance = 30;

    /// <summary>Chance that an offer triples the gold instead of doubling it, in per cent.</summary>
    const int TripleChance = 20;

    /// <summary>Height of the offer's middle above the lower edge, in units.</summary>
    const float UsualHeight = 120;

    /// <summary>
    /// Height of the offer's middle above the lower edge after an expedition, in units. Keeps the offer away from the button that spends
    /// tickets.
    /// </summary>
    const float ExpeditionHeight = 153;

    /// <summary>Parent of the whole offer.</summary>
    public SceneObject button;
    public Label multiplierHeaderText, goldAmountBeforeAdText, goldAmountAfterAdText;
    public CustomLocalizedText multiplierSubHeaderText, afterAdWatchedExplanationText, adRemainingText, adText, adTextNoAds;
    public SceneObject watchAdButton, goldParticle, adRemainingAfterWatchingAd, adRemainingBeforeWatchingAd;
    public Image bg;
    public Sprite bgx2, bgx3;
    public AdButton adButton;
    public AdLimiter adLimiter;

    int multiplier, currentWatchCount;
    double multipliedGoldAmount, goldAmount;

    static bool IsExpedition => GlobalVariables.Instance.currentDungeon_SO?.biome == Biome.OfflineEarnings;

    string Amount => "<sprite=0>" + Writing.Short(multipliedGoldAmount);

    public void Init(CurrencyDroppedAmount? goldAmount)
    {
        // No offer appears before this step of the starting tutorial. The other
        // tutorials have fewer steps, so no offer appears while they are running.
        if (goldAmount is not { amount: >= LeastGold and var dropped } || !EventManager.IsRewardedAdReady() || !ShouldShowAd()
            || EventManager.GetCurrentTutorialStep() is { index: < Lesson.Place.ToTheSecondQuest })
        {
            button.SetActive(false);
            return;
        }
        button.Rect.AnchoredPosition = button.Rect.AnchoredPosition with { Y = IsExpedition ? ExpeditionHeight : UsualHeight };
        multiplier = DecideMultiplier();
        (this.goldAmount, multipliedGoldAmount) = (dropped, dropped * multiplier);
        adButton.Init(AdWatched);
        SetButton();
        button.SetActive(true);
        currentWatchCount = adLimiter.CurrentWatchCount;
    }

    public bool ShouldShowAd()
    {
        double chance = IsExpedition ? ExpeditionChance : RemoteConfigManager.GetRemoteValue("EndGameGoldMultiplierAppearChance", UsualChance);
        return chance >= Dice.Range(1, 101);
    }

    public int DecideMultiplier() => Dice.Range(1, 101) <= TripleChance ? 3 : 2;

    public void SetButton()
    {
        goldAmountBeforeAdText.Say(() => Amount);
        goldAmountAfterAdText.Object.SetActive(false);
        (multiplierHeaderText.Text, bg.Sprite) = ($"x{multiplier}", multiplier == 2 ? bgx2 : bgx3);
        foreach (var text in (ReadOnlySpan<CustomLocalizedText>)[multiplierSubHeaderText, adText, adTextNoAds])
            text.Apply(LocalizationTable.UI, multiplier == 2 ? "DoubleGold" : "TripleGold");
        if (GlobalVariables.Instance.isNoAdsBought)
        {
            adText.Object.SetActive(false);
            adTextNoAds.Object.SetActive(true);
        }
        afterAdWatchedExplanationText.Object.SetActive(false);
    }

    /// <summary>
    /// Pays the additional gold. The player may already have left the dungeon
    /// by then. If two videos were requested, the second one pays nothing more.
    /// </summary>
    public void AdWatched()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, multipliedGoldAmount - goldAmount);
        goldAmount = multipliedGoldAmount;
        SetButtonAfterWatchingAd();
    }

    public void SetButtonAfterWatchingAd()
    {
        afterAdWatchedExplanationText.Apply(LocalizationTable.UI, multiplier == 2 ? "CongratsDoubledGold" : "CongratsTripledGold");
        goldAmountAfterAdText.Say(() => Amount);
        adButton.OverrideInteractableFalse(true);
        adRemainingText.Apply(LocalizationTable.UI, "ChancesRemainingToday", ("XX", adLimiter.maxWatchCount - currentWatchCount - 1));
        foreach (var gone in (ReadOnlySpan<SceneObject>)[goldAmountBeforeAdText.Object, watchAdButton, adRemainingBeforeWatchingAd])
            gone.SetActive(false);
        ReadOnlySpan<SceneObject> thanks =
            [goldAmountAfterAdText.Object, goldParticle, afterAdWatchedExplanationText.Object, adRemainingAfterWatchingAd];
        foreach (var part in thanks)
            part.SetActive(true);
    }
}
