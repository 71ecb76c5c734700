/*
 * Fills the tile of one day from the reward manager. Init stores the day and the manager, then
 * SetReward chooses the gift's picture and words, and SetUi colours the tile by the state of the
 * day. Both ask the manager anew, so either can be called again later to refresh its half of the
 * tile, but not before Init, because the manager is still null then. The parts they switch on and
 * off are created by Build.
 */
namespace Game;

/// <summary>The tile of one day in the calendar. Shows the gift, and whether the day is claimed, open, next or further away.</summary>
public sealed partial class DailyRewardUi : Component
{
    static readonly Colour Edge = Colour.Hex(0x4d5858), Open = Colour.Hex(0xb0f679), Taken = Colour.Hex(0x3c6d4f), Reached = Colour.Hex(0x91d85a);

    /// <summary>Index of the day, from 0.</summary>
    public int day;
    public DailyRewardManager? dailyRewardManager;
    public SceneObject diamondImg, goldImg, chestImg, claimedImg, nextDayNotification, claimedClaimableBg;

    /// <summary>Rays of light behind heroes who are at least Legendary.</summary>
    public SceneObject glory;
    public HeroCardUi heroCard;
    public ItemCardUi itemCard;
    public CustomLocalizedText rewardTextOther;
    public Label rewardTextCurrency, dayText, headerText;
    public Image outline, leftBg, seperator, accent;

    public void Init(int day, DailyRewardManager manager)
    {
        (this.day, dailyRewardManager) = (day, manager);
        SetReward();
        SetUi();
    }

    public void SetReward()
    {
        // A day without a reward entry gets an empty reward, so the checks below run on the
        // default values of its fields instead of failing on null.
        var reward = dailyRewardManager!.GetRewardSoForDay(day) ?? new();
        bool isMoney = reward.rewardType == DailyRewardType.Currency;
        diamondImg.SetActive(isMoney && reward.currencyType == CurrencyType.Diamonds);
        goldImg.SetActive(isMoney && reward.currencyType == CurrencyType.Gold);
        chestImg.SetActive(reward.rewardType is DailyRewardType.ItemRandom or DailyRewardType.HeroRandom);
        heroCard.Object.SetActive(reward.rewardType == DailyRewardType.HeroSpecific);
        itemCard.Object.SetActive(reward.rewardType == DailyRewardType.ItemSpecific);
        // Reads the state that was set on the hero card just above, so it has to come after it.
        // The branches below use the cards' states in the same way.
        glory.SetActive(heroCard.Object.ActiveSelf && reward.heroRarity >= Rarity.Legendary);
        rewardTextCurrency.Object.SetActive(isMoney);
        rewardTextOther.Object.SetActive(!isMoney);
        if (isMoney)
        {
            rewardTextCurrency.Say(() =>
                $"<size=20><voffset=0.17em><sprite index={Writing.SpriteOf(reward.currencyType)}></voffset></size>"
                + Writing.Short(reward.currencyAmount));
        }
        else if (itemCard.Object.ActiveSelf)
        {
            // The card has to be initialised first, because the line below takes the item from it.
            itemCard.Init(reward.itemName);
            rewardTextOther.ShowKind(itemCard.Item, withElement: false);
        }
        else if (heroCard.Object.ActiveSelf)
        {
            var hero = DailyRewardManager.CreateHero(reward);
            EventManager.InitCharacterForPurchase(hero, null);
            heroCard.InitForRetirePanel(hero);
            rewardTextOther.ShowRarityAndClass(hero);
        }
    }

    public void SetUi()
    {
        bool isClaimed = dailyRewardManager!.IsDayClaimed(day), isOpen = dailyRewardManager.IsDayClaimable(day), isReached = isClaimed || isOpen;
        dayText.Object.SetActive(!isClaimed);
        headerText.Object.SetActive(!isClaimed);
        claimedImg.SetActive(isClaimed);
        nextDayNotification.SetActive(dailyRewardManager.IsDayNextDay(day));
        claimedClaimableBg.SetActive(isReached);
        outline.Colour = isOpen ? Open : Edge;
        // Claimed is tested before open, so a day for which both were true would get the colour
        // for claimed days here.
        leftBg.Colour = isClaimed ? Taken : isOpen ? Open : Theme.Plain.Shade(.72f);
        dayText.Colour = headerText.Colour = isReached ? Theme.OnLight : Theme.Cream;
        accent.Colour = seperator.Colour = isReached ? Reached : Theme.Edge;
        // The index counts from 0 but the player counts from 1, so index 0 is shown as "1".
        dayText.Text = (day + 1).ToString();
        // LayNumber adds the effect to this background, so it is there on every tile made by
        // Build. It is also stopped explicitly, because a refresh can find that an open day has
        // been claimed.
        var shine = leftBg.Get<ShineEffect>()!;
        if (isOpen)
            shine.Play();
        else
            shine.Stop();
    }
}
