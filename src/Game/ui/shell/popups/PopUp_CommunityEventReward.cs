namespace Game;

/// <summary>How an event ended, for its popup.</summary>
public sealed class CommunityEventRewardPopupInfo
{
    public CommunityEventReward_SO? communityEventReward;
    public bool isSuccesfull;
    public string leaderboardVersion = "";
}

/// <summary>The end of an event that all players worked on: how far they got, the player's share, and the reward if there is one.</summary>
public sealed partial class PopUp_CommunityEventReward : Popup_Base
{
    /// <summary>Real seconds that the cover waits for the percentage.</summary>
    const float Patience = 5;

    public CustomLocalizedText successStateText, contributionUi, rewardDurationText, eventDescriptionText, buttonText;
    public CustomLocalizedText rewardTypeContainer2Text1, rewardTypeContainer3Text;
    public Label currentTotalScoresText, rewardTypeContainer1Text, rewardTypeContainer2Text2, rewardTypeContainer3Text2;
    public Slider progressSlider;

    /// <summary>Money; a bonus for a time; a chest or an item.</summary>
    public SceneObject rewardTypeContainer1, rewardTypeContainer2, rewardTypeContainer3;
    public SceneObject rewardUi, claimButton, smallClaimButton, loadingPanel;
    public AdButton adButton;
    public Image rewardImg, bannerGraphic, bannerBg, bannerSeperator, bannerAccent, plusIcon;

    /// <summary>Success, failure.</summary>
    public List<Sprite> bannerImgs = [];

    /// <summary>Gold, Diamonds, Darizavare, experience, a chest.</summary>
    public List<Sprite> rewardImgs = [];
    public AudioSource audioSource;
    public SoundClip successClip, failClip;

    CommunityEventReward_SO? _reward;
    string? _leaderboardVersion, _lastClaimedVersion;

    /// <summary>The one whose money was claimed without the video, which may still be on its way.</summary>
    string? _claimedAloneVersion;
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
        // A bonus for a time has begun by itself.
        switch (_isSuccesful ? _reward?.rewardType : null)
        {
            case CommunityEventRewardType.Currency:
                Pay(_reward!, times: 1);
                _claimedAloneVersion = _leaderboardVersion;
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

    /// <summary>A video that comes after the plain claim brings the other half.</summary>
    public void OnClickAd(CommunityEventReward_SO reward, string version)
    {
        if (version == _claimedAloneVersion)
        {
            Pay(reward, times: 1);
            _claimedAloneVersion = null;
        }
        else if (version == _leaderboardVersion && version != _lastClaimedVersion)
        {
            Pay(reward, times: 2);
            Conclude();
        }
    }

    /// <summary>The cover goes when the percentage comes, fails or takes too long: the reward lies under it.</summary>
    public async Task SetCompletePercentage(Task<double> percentage)
    {
        (_percentage, progressSlider.Value, currentTotalScoresText.Text) = (percentage, 0, "");
        loadingPanel.SetActive(true);
        for (double end = Clock.RealTime + Patience; !percentage.IsCompleted && Clock.RealTime < end;)
            await Task.Yield();
        if (IsDestroyed || _percentage != percentage)
        {
            percentage.Detach();
            return;
        }
        loadingPanel.SetActive(false);
        try
        {
            double percent = await percentage;
            if (IsDestroyed || _percentage != percentage)
                return;
            progressSlider.Value = (float)(percent / 100);
            currentTotalScoresText.Say(() => Writing.Percent(percent));
        }
        catch (Exception error)
        {
            CustomDebug.LogWarning($"How far the event got is not known: {error.Message}");
        }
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
