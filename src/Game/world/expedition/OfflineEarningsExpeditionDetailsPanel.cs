namespace Game;

/// <summary>Who is on the expedition, what they earn, and the gold to claim.</summary>
public sealed partial class OfflineEarningsExpeditionDetailsPanel : ExpeditionTimerUi
{
    public List<OfflineEarningsHeroSlotUi> heroUis = [];
    public CustomLocalizedText rewardAmountText, durationText;
    public Label totalAccumulatedGoldText;
    public Image durationImage;
    public Button claimBtn, doubleRewardBtn;
    public AdButton adButton;

    /// <summary>Locks the video while there is no gold, whatever its limit and the network say.</summary>
    public CanvasGroup doubleRewardLock;

    /// <summary>Brings it into sight, and hides it when it has played back.</summary>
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
        // A video doubles what is shown when it is asked for.
        adButton.onAdWatched = () => ClaimWithRewarded(gold);
        // Before the time is known, the gold of the time away is missing.
        claimBtn.Interactable = doubleRewardLock.Interactable = gold > 1 && ServerTimeManager.Instance.IsKnown;
        totalAccumulatedGoldText.Say(() => "<size=60%><voffset=0.25em><sprite=0></voffset></size>" + Writing.Short(gold));
        ShowState(durationImage, durationText);
        HeroInSlotChanged();
    }
}

/// <summary>A place on the expedition. Steps of the ladder open them one by one.</summary>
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

    /// <summary>The camera stays locked until the menu is closed.</summary>
    protected override void ShowMap(bool isShown)
    {
        base.ShowMap(isShown);
        GetInParents<OfflineEarningsMenu>()!.DisableCanvas(!isShown);
        EventManager.DisableMapCameraMove(true);
    }
}
