namespace Game;

/// <summary>Shows the heroes on the expedition, what they earn, and the gold that can be claimed.</summary>
public sealed partial class OfflineEarningsExpeditionDetailsPanel : ExpeditionTimerUi
{
    public List<OfflineEarningsHeroSlotUi> heroUis = [];
    public CustomLocalizedText rewardAmountText, durationText;
    public Label totalAccumulatedGoldText;
    public Image durationImage;
    public Button claimBtn, doubleRewardBtn;
    public AdButton adButton;

    /// <summary>Keeps the button for doubled gold disabled while no gold can be claimed, even if a video is available.</summary>
    public CanvasGroup doubleRewardLock;

    /// <summary>Slides the panel into view. Played backwards, it slides the panel out and then hides it.</summary>
    public TweenComponent tween;

    public void Init()
    {
        SetObjs();
        Object.SetActive(true);
        tween.Restart();
        foreach (var slot in heroUis)
            slot.Init();
    }

    public void SetObjs()
    {
        adButton.Init(null);
        Refresh();
    }

    public void Close() => tween.PlayBackwards();

    public void Disable() => Object.SetActive(false);

    public void HeroInSlotChanged()
    {
        double gold = Expedition.CalculateGoldPerSecond() * 60 * 60;
        rewardAmountText.Apply(
            "<size=60%><voffset=0.2em><sprite=0></voffset></size>{GOLD}<size=80%><voffset=0.045em>/</voffset></size><size=80%>{XX}</size>",
            ("GOLD", () => Writing.Short(gold)), ("XX", new LocalizedString(LocalizationTable.General, "Hours_Short")));
    }

    public void OnClickClaim()
    {
        EventManager.PlayClaimCurrencyParticle(claimBtn.Transform, CurrencyType.Gold);
        Expedition.ClaimEarnings(withRewarded: false);
    }

    public void ClaimWithRewarded(double offered)
    {
        EventManager.PlayClaimCurrencyParticle(doubleRewardBtn.Transform, CurrencyType.Gold);
        Expedition.ClaimDoubled(offered);
    }

    protected override void Refresh()
    {
        double gold = Expedition.GetAccumulatedGold();
        // Remembers the amount that is shown now. If the player claims the gold before the video ends, the video still pays up to this
        // amount once more.
        adButton.onAdWatched = () => ClaimWithRewarded(gold);
        // While the server's time is unknown, nothing can be claimed, because the gold for the time away is still missing.
        claimBtn.Interactable = doubleRewardLock.Interactable = gold > 1 && ServerTimeManager.Instance.IsKnown;
        totalAccumulatedGoldText.Say(() => "<size=60%><voffset=0.25em><sprite=0></voffset></size>" + Writing.Short(gold));
        ShowState(durationImage, durationText);
        HeroInSlotChanged();
    }
}

/// <summary>A slot for a hero on the expedition. Some of the expedition's stages unlock a slot when they are won.</summary>
public sealed class OfflineEarningsHeroSlotUi : WorkSlotUi
{
    protected override HeroSelectPanelOpenPurpose Purpose => HeroSelectPanelOpenPurpose.HeroSelectForOfflineEarnings;

    public void Init()
    {
        var expedition = OfflineEarningsManager.Instance;
        (characterData, isUnlocked) = (expedition.GetCharacterInSlot(index), expedition.IsCharacterSlotUnlocked(index));
        ShowFrame();
        if (characterData is not null)
            ShowHero(characterData, expedition.CalculateCharacterValueMultiplier(characterData) * 100,
                static share => "+" + Writing.Percent(Written(share)));
        else if (isUnlocked)
            ShowWords("Empty", "Slot");
        else
            ShowWords("Locked", "Stage", $" {expedition.GetSlotUnlockStageIndex(index)}");
    }

    protected override void Enabled() => EventManager.OnHeroInOfflineEarningsChanged += Init;

    protected override void Disabled() => EventManager.OnHeroInOfflineEarningsChanged -= Init;

    /// <summary>
    /// Shows or hides the expedition's menu together with the map. The map's camera stays locked until that menu is closed.
    /// </summary>
    protected override void ShowMap(bool isShown)
    {
        base.ShowMap(isShown);
        GetInParents<OfflineEarningsMenu>()!.DisableCanvas(!isShown);
        EventManager.DisableMapCameraMove(true);
    }
}
