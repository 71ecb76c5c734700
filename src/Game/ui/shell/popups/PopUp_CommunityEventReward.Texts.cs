using static Game.LocalizationTable;

namespace Game;

// Shows the ended event and its reward in the popup.
partial class PopUp_CommunityEventReward
{
    void SetUis()
    {
        successStateText.Apply(UI, _isSuccesful ? "Successful" : "Failed");
        successStateText.tmpUi!.Colour = Colour.FromHtml(_isSuccesful ? "#A9E673" : "#FD203F");
        buttonText.Apply(UI, _isSuccesful ? "ClaimReward" : "Continue");
        bannerGraphic.Sprite = bannerImgs[_isSuccesful ? 0 : 1];
        (bannerBg.Colour, bannerSeperator.Colour, bannerAccent.Colour) = _isSuccesful
            ? (Colour.Bytes(16, 22, 18, 110), Colour.Bytes(88, 124, 86), Colour.Bytes(169, 230, 115, 100))
            : (Colour.Bytes(22, 16, 16, 110), Colour.Bytes(102, 50, 59), Colour.Bytes(223, 17, 45, 100));
    }

    void SetEventTexts(CommunityEvent? ended)
    {
        if (ended is null)
        {
            eventDescriptionText.ApplyEmpty();
            contributionUi.ApplyEmpty();
            return;
        }
        eventDescriptionText.Apply(ContractsAndQuests, ended.EventExplanationKey(_leaderboardVersion!), ended.Subject("XX"),
            $"<sprite={(_isSuccesful ? 18 : 17)}><indent=19>", "</indent>");
        var share = CommunityEventManager.Instance!.GetLastJoinedEventContributionAmount();
        List<LocalizerStringReferenceValue> words = [new("XX", () => share.ToStringWithThousandSeperators()), .. ended.Subject("YY")];
        contributionUi.Apply(ContractsAndQuests, ended.ContributionExplanationKey, words);
    }

    void SetRewardUi()
    {
        var type = _isSuccesful ? _reward?.rewardType : null;
        bool isMoney = type == CommunityEventRewardType.Currency;
        rewardUi.SetActive(type is not null);
        adButton.Object.SetActive(isMoney);
        smallClaimButton.SetActive(isMoney);
        claimButton.SetActive(!isMoney);
        rewardTypeContainer1.SetActive(isMoney);
        rewardTypeContainer2.SetActive(type == CommunityEventRewardType.Timed);
        rewardTypeContainer3.SetActive(type is CommunityEventRewardType.Chest or CommunityEventRewardType.Item);
        if (isMoney)
            ShowMoney(_reward!);
        else if (type == CommunityEventRewardType.Timed)
            ShowBonus(_reward!);
        else if (type is not null)
            ShowThing(_reward!);
        if (type is not null)
            SetRewardImgs(_reward!);
    }

    /// <summary>Shows the picture of a reward. There is none for medals, so the picture that was shown before stays.</summary>
    void SetRewardImgs(CommunityEventReward_SO reward) => rewardImg.Sprite = reward.rewardType switch
    {
        CommunityEventRewardType.Currency => reward.rewardCurrencyType switch
        {
            CurrencyType.Gold => rewardImgs[0],
            CurrencyType.Diamonds => rewardImgs[1],
            CurrencyType.Medal => rewardImg.Sprite,
            _ => rewardImgs[2],
        },
        CommunityEventRewardType.Timed => reward.timedRewardType switch
        {
            CommunityEventRewardTypeTimed.Gold => rewardImgs[0],
            CommunityEventRewardTypeTimed.Diamond => rewardImgs[1],
            CommunityEventRewardTypeTimed.Darizavare => rewardImgs[2],
            _ => rewardImgs[3],
        },
        _ => rewardImgs[4],
    };

    void ShowMoney(CommunityEventReward_SO reward)
    {
        string version = _leaderboardVersion!;
        adButton.Init(() => OnClickAd(reward, version));
        rewardTypeContainer1Text.Say(() => reward.MoneyText);
    }

    void ShowBonus(CommunityEventReward_SO reward)
    {
        rewardTypeContainer2Text1.Apply(ContractsAndQuests, reward.rewardExplanationKey);
        rewardTypeContainer2Text2.Say(() => reward.BonusText);
        if (!ServerTimeManager.Instance.IsKnown)
            rewardDurationText.ApplyEmpty();
        else if (EventManager.DoesCommunityEventRewardHasRemainingTime() && EventManager.GetCommunityEventRewardRemainingDuration() is var left)
            rewardDurationText.Apply(UI, "Duration:", ("XX", () => MyTools.Instance.GetTimeStringFromTimespan(left, true, false)));
        else
            rewardDurationText.Apply(UI, "Expired");
    }

    void ShowThing(CommunityEventReward_SO reward)
    {
        bool isChest = reward.rewardType == CommunityEventRewardType.Chest;
        rewardTypeContainer3Text.Apply(ContractsAndQuests, reward.rewardExplanationKey);
        rewardTypeContainer3Text2.Text = "1";
        plusIcon.Colour = rewardTypeContainer3Text2.Colour =
            Colour.FromHtml(isChest ? "#C2A466" : "#" + GameConstants.Instance.textRarityColorCodes[(int)Rarity.Mythic]);
    }
}
