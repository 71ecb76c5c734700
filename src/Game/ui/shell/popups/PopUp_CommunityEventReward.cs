namespace Game;

/// <summary>The result of a guild event, as <see cref="PopUp_CommunityEventReward"/> shows it.</summary>
public sealed class CommunityEventRewardPopupInfo
{
    public CommunityEventReward_SO? communityEventReward;
    public bool isSuccesfull;
    public string leaderboardVersion = "";
}

/// <summary>
/// Popup for the end of a guild event: how far the guild got, what the player contributed, and the reward, if there is one.
/// </summary>
public sealed partial class PopUp_CommunityEventReward : Popup_Base
{
    /// <summary>Longest time for which <see cref="loadingPanel"/> is shown while the percentage is requested, in real seconds.</summary>
    const float LoadingTimeout = 5;

    public CustomLocalizedText successStateText, contributionUi, rewardDurationText, eventDescriptionText, buttonText;
    public CustomLocalizedText rewardTypeContainer2Text1, rewardTypeContainer3Text;
    public Label currentTotalScoresText, rewardTypeContainer1Text, rewardTypeContainer2Text2, rewardTypeContainer3Text2;
    public Slider progressSlider;

    /// <summary>Shown if the reward is a currency.</summary>
    public SceneObject rewardTypeContainer1;

    /// <summary>Shown if the reward is a bonus for a limited time.</summary>
    public SceneObject rewardTypeContainer2;

    /// <summary>Shown if the reward is a chest or an item.</summary>
    public SceneObject rewardTypeContainer3;

    public SceneObject rewardUi, claimButton, smallClaimButton, loadingPanel;
    public AdButton adButton;
    public Image rewardImg, bannerGraphic, bannerBg, bannerSeperator, bannerAccent, plusIcon;

    /// <summary>Images for the outcome of the event, in this order: successful, failed.</summary>
    public List<Sprite> bannerImgs = [];

    /// <summary>Images of the rewards, in this order: Gold, Diamonds, Darizavare, experience, chest.</summary>
    public List<Sprite> rewardImgs = [];
    public AudioSource audioSource;
    public SoundClip successClip, failClip;

    CommunityEventReward_SO? _reward;
    string? _leaderboardVersion, _lastClaimedVersion;

    /// <summary>
    /// Leaderboard version of the event whose currency was claimed without a video. A video that is still playing can double the amount
    /// later.
    /// </summary>
    string? _claimedWithoutVideo;

    bool _isSuccesful;
    Task<double>? _percentage;

    public override void InitPopup(object? obj)
    {
        var info = (CommunityEventRewardPopupInfo)obj!;
        loadingPanel.SetActive(true);
        if (_lastClaimedVersion == info.leaderboardVersion)
        {
            CancelInit();
            return;
        }
        (_reward, _isSuccesful, _leaderboardVersion) = (info.communityEventReward, info.isSuccesfull, info.leaderboardVersion);
        SetUis();
        SetEventTexts(CommunityEventManager.Instance!.GetLastJoinedCommunityEventData(_leaderboardVersion));
        SetRewardUi();
        SetCompletePercentage(CommunityEventManager.Instance!.CalculateOldEventCompletedPercentage(_leaderboardVersion)).Detach();
    }

    public void OnClickButton()
    {
        // Bonuses for a limited time aren't listed here, because they start without a claim.
        switch (_isSuccesful ? _reward?.rewardType : null)
        {
            case CommunityEventRewardType.Currency:
                Pay(_reward!, times: 1);
                _claimedWithoutVideo = _leaderboardVersion;
                break;
            case CommunityEventRewardType.Item:
                var filter = new InventoryFilterClass();
                filter.SetRarityFilter(Rarity.Mythic);
                var mythics = MyTools.Instance.GetItemsFromAllItemsWithFilter(filter);
                EventManager.OpenStoreItemClaimPanel(
                    _reward!.pack, null, new PackOpener().OpenItemPack([mythics[Dice.Range(0, mythics.Count)].Name]), null);
                break;
            case CommunityEventRewardType.Chest when _reward!.pack is Pack_Character_Random_SO heroes:
                EventManager.OpenStoreItemClaimPanel(heroes, new PackOpener().OpenRandomCharacterPack(heroes, 1), null, null);
                break;
            case CommunityEventRewardType.Chest when _reward!.pack is Pack_Item_Random_SO items:
                EventManager.OpenStoreItemClaimPanel(items, null, new PackOpener().OpenRandomItemPack(items, 1), null);
                break;
        }
        Conclude();
    }

    /// <summary>
    /// Pays the doubled reward after a video. If the reward was already claimed without the video, pays only the second half.
    /// </summary>
    public void OnClickAd(CommunityEventReward_SO reward, string version)
    {
        if (version == _claimedWithoutVideo)
        {
            Pay(reward, times: 1);
            _claimedWithoutVideo = null;
        }
        else if (version == _leaderboardVersion && version != _lastClaimedVersion)
        {
            Pay(reward, times: 2);
            Conclude();
        }
    }

    /// <summary>
    /// Shows how far the guild got. Hides <see cref="loadingPanel"/> when the percentage arrives, when the request fails, or when it takes
    /// too long, because the reward is behind that panel.
    /// </summary>
    public async Task SetCompletePercentage(Task<double> percentage)
    {
        (_percentage, progressSlider.Value, currentTotalScoresText.Text) = (percentage, 0, "");
        loadingPanel.SetActive(true);
        for (double end = Clock.RealTime + LoadingTimeout; !percentage.IsCompleted && Clock.RealTime < end;)
            await Task.Yield();
        if (IsCurrent())
            loadingPanel.SetActive(false);
        try
        {
            double percent = await percentage;
            if (!IsCurrent())
                return;
            progressSlider.Value = (float)(percent / 100);
            currentTotalScoresText.Say(() => Writing.Percent(percent));
        }
        catch (Exception error)
        {
            CustomDebug.LogWarning($"How far the event got is not known: {error.Message}");
        }

        // While the request is running, the popup may be destroyed with its scene, or may already show another result.
        bool IsCurrent() => !IsDestroyed && _percentage == percentage;
    }

    protected override void Enabled() => PlaySfx();

    void PlaySfx() => audioSource.PlayOneShot(_isSuccesful ? successClip : failClip);

    void Pay(CommunityEventReward_SO reward, int times)
    {
        EventManager.PlayClaimCurrencyParticle(rewardUi.Transform, reward.rewardCurrencyType);
        EventManager.IncreaseCurrency(reward.rewardCurrencyType, times * reward.rewardAmount);
        EventManager.SaveGame(SaveType.SaveCurrencies);
    }

    void Conclude()
    {
        _lastClaimedVersion = _leaderboardVersion;
        EventManager.CommunityEventRewardPopupSeen();
        ClosePopup();
    }
}
