/*
 * Fills one row of the stage list and opens the stage on the map when the row is clicked. Init
 * must come first, because the texts, the images, the click and the celebration read the stage
 * through dungeonData. It sets the texts, then the images, then the objects and the button that
 * depend on the stage's state. Enabling the row starts a separate routine, which plays the winning
 * animation and records that in the preferences.
 */
namespace Game;

/// <summary>
/// A row in the list of the expedition's stages. It shows the recommended rating, the reward, and whether the stage is won.
/// </summary>
public sealed partial class OfflineEarningsDungeonPanel : Component
{
    /// <summary>
    /// The stage's id is appended to this key, so each stage remembers its own celebration.
    /// </summary>
    const string CelebratedKey = "OfflineEarningsDungeonUnlockIndicatorTweenPlayed", LightInk = "#E5E3DB";

    static readonly Colour HardRating = Colour.FromHtml("#FF4332"), HardColour = Colour.FromHtml("#DF2211");

    public Button button;
    public Image buttonImg, indicatorImg;
    public Image? colorImg;
    public AddressableImage bossImage;
    public Sprite buttonSprite_GoldRewardLocked, buttonSprite_GoldReward, buttonSprite_SlotRewardLocked, buttonSprite_SlotReward;
    public Sprite buttonSprite_HardLocked, buttonSprite_HardUnlocked;
    public Sprite indicatorSprite_Locked, indicatorSprite_Unlocked, indicatorSprite_Completed;
    public SceneObject slotRewardObj, goldRewardObj, milestoneObj;
    public Label ratingText, requiredRatingHeader, goldRewardText;
    public CustomLocalizedText dungeonNameText, placeText, headerText;
    public SoundClip dungeonCompleteSfx;
    public Colour color_GoldReward = Colour.FromHtml("#9E6BFE"), color_GoldRewardLocked = Colour.FromHtml("#AFAF9E");
    public Colour color_SlotReward = Colour.FromHtml("#CFBE69"), color_SlotRewardLocked = Colour.FromHtml("#AFAF9E");

    OfflineEarningsDungeonData dungeonData;
    OfflineEarningsMenu offlineEarningsMenu;

    DungeonData_SO Dungeon => dungeonData.dungeonSO;

    bool IsHard => Dungeon.DungeonDifficulty > Expedition.HardDifficulty;

    bool GivesGold => dungeonData.reward == OfflineEarningsRewardType.GoldRewardIncrease;

    bool GivesSlot => dungeonData.reward == OfflineEarningsRewardType.CharacterSlot;

    public void Init(OfflineEarningsDungeonData dungeonData, OfflineEarningsMenu offlineEarningsMenu)
    {
        (this.dungeonData, this.offlineEarningsMenu) = (dungeonData, offlineEarningsMenu);
        SetTexts();
        SetImages();
        slotRewardObj.SetActive(GivesSlot);
        goldRewardObj.SetActive(GivesGold);
        milestoneObj.SetActive(Dungeon is { isUnlocked: true, isCompleted: false });
        button.Interactable = Dungeon.isUnlocked;
    }

    public void OnClick()
    {
        EventManager.OpenMapDungeonSelectUi(Dungeon);
        offlineEarningsMenu.ClosePanel();
        EventManager.ActivateMapIndicatorCamera(EventManager.GetOfflineEarningsMapObjTransform(), MapVirtualCameraType.OfflineEarnings);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
    }

    protected override void Enabled() => StartRoutine(Celebrate());

    void SetTexts()
    {
        double difficulty = Dungeon.GetVisualDifficulty();
        ratingText.Say(() => "<voffset=0.025em><sprite=7 color=#C4A868></voffset> " + Writing.Short(difficulty));
        ratingText.Colour = PartyMatch.For(Dungeon).Colour;
        dungeonNameText.Apply(LocalizationTable.Dungeons, Dungeon.dungeonNameKey);
        placeText.Apply(LocalizationTable.Dungeons, Dungeon.locationNameKey);

        // Light ink is for an unlocked stage with a gold reward. A locked stage, or one with
        // another reward, gets dark ink.
        string ink = Dungeon.isUnlocked && GivesGold ? LightInk : Writing.Dark;
        if (Dungeon is { isUnlocked: true, isCompleted: false })
        {
            // The doubled braces leave {STAGE} and {NUM} in the string as placeholders for the
            // arguments. The number is the list position plus one, so the stage at index 0 reads
            // as 1.
            headerText.Apply($"<color={ink}>{{STAGE}} {{NUM}}</color>",
                ("STAGE", new LocalizedString(LocalizationTable.General, "Stage")),
                ("NUM", OfflineEarningsManager.Instance.Dungeons.IndexOf(dungeonData) + 1));
        }
        else
        {
            headerText.Apply($"<color={ink}>{{TEXT}}</color>",
                ("TEXT", new LocalizedString(LocalizationTable.UI, Dungeon.isCompleted ? "Completed" : "Locked")));
        }
        SetTextColour(headerText.tmpUi!, ink);
        // A hard stage gets its own plate in SetImages, so its reward text is dark even where the
        // header uses light ink.
        SetTextColour(goldRewardText, IsHard ? Writing.Dark : ink);
        if (IsHard)
            requiredRatingHeader.Colour = HardRating;
    }

    void SetImages()
    {
        bool isOpen = Dungeon.isUnlocked;
        if (GivesGold)
            Paint(isOpen ? buttonSprite_GoldReward : buttonSprite_GoldRewardLocked, isOpen ? color_GoldReward : color_GoldRewardLocked);
        else if (GivesSlot)
            Paint(isOpen ? buttonSprite_SlotReward : buttonSprite_SlotRewardLocked, isOpen ? color_SlotReward : color_SlotRewardLocked);
        // Runs after the reward's plate so that the hard plate replaces it. A locked hard stage
        // passes null and keeps the tint painted just before: with a gold reward, that is
        // color_GoldRewardLocked on buttonSprite_HardLocked.
        if (IsHard)
            Paint(isOpen ? buttonSprite_HardUnlocked : buttonSprite_HardLocked, isOpen ? HardColour : null);
        indicatorImg.Sprite = Dungeon.isCompleted ? indicatorSprite_Completed : isOpen ? indicatorSprite_Unlocked : indicatorSprite_Locked;

        // The boss of a locked stage is only shown as a silhouette.
        bossImage.image.Colour = isOpen ? Theme.White : Theme.Inset;
        bossImage.LoadImageAsync(Dungeon.Bosses[0].imgRef);
    }

    void Paint(Sprite plate, Colour? colour)
    {
        buttonImg.Sprite = plate;
        // Without a tint image, the assignment is skipped. With a null colour, the image gets its
        // own colour back, so the earlier tint stays.
        colorImg?.Colour = colour ?? colorImg.Colour;
    }

    /// <summary>Animates the icon when the stage is shown as won for the first time.</summary>
    IEnumerator<Wait> Celebrate()
    {
        // Enabling can come before Init, so this wait gives Init the rest of the frame to set the
        // stage that is read next.
        yield return Wait.EndOfFrame;
        string key = CelebratedKey + Dungeon.id;
        if (!Dungeon.isCompleted || Preferences.GetInt(key) == 1)
        {
            TweenComponent.CompleteAll(Object);
            yield break;
        }
        yield return Wait.Seconds(.3f);
        TweenComponent.RestartAll(Object);
        yield return Wait.Seconds(1);
        MainSceneAudioManager.Instance?.PlayCustomSfx(dungeonCompleteSfx, 1);
        // Written last, 1.3 seconds after the first wait. If the routine ends earlier, the key
        // stays unset and the celebration plays again the next time the row is enabled.
        Preferences.Set(key, 1);
    }

    static void SetTextColour(Label label, string ink) =>
        (label.Colour, label.Outline) = (Colour.FromHtml(ink), ink == Writing.Dark ? 0 : .07f);
}
