namespace Game;

/// <summary>The card that shows where the party is: the place, the kind of run, and the state of the dungeon in each world tier.</summary>
public sealed partial class PauseMenuLocationIndicator : Component
{
    const string Location = "<size=14><line-height=19>{LOCATION}</line-height></size><br>";

    public CustomLocalizedText dungeonName;
    public Image stageBg;
    public Sprite stageBgNormal, stageBgMainQuest, stageBgOfflineEarnings, stageBgInvasion, stageBgNotCompleted;
    public SceneObject offlineIcon, mainQuestIcon, normalIcon, invasionIcon, accent;

    /// <summary>One mark for each world tier. The first child of a mark is its lock, the second its numeral.</summary>
    public List<SceneObject> tierIndicators = [];
    public Sprite mapDetailsTierIndicatorLocked, mapDetailsTierIndicatorUnlocked;
    public Sprite mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded;
    public List<SceneObject> uiToCloseForOfflineEarnings = [];

    public void Show(DungeonData_SO dungeon)
    {
        SetName(dungeon);
        SetBg(dungeon);
        SetTierIndicators(dungeon.InvasionModeData);
    }

    protected override void Started()
    {
        if (GlobalVariables.Instance.currentDungeon_SO is { } dungeon)
            Show(dungeon);
    }

    void SetName(DungeonData_SO dungeon)
    {
        var location = new LocalizedString(LocalizationTable.Dungeons, dungeon.locationNameKey);
        if (dungeon.HasMainQuest())
        {
            dungeonName.Apply(Location + "{CHAPTER} {XX}", ("LOCATION", location),
                ("CHAPTER", new LocalizedString(LocalizationTable.General, "Chapter")), ("XX", Stages.ChapterNumber));
        }
        else
        {
            dungeonName.Apply(Location + "{DUNGEON}", ("LOCATION", location),
                ("DUNGEON", new LocalizedString(LocalizationTable.Dungeons, dungeon.dungeonNameKey)));
        }
    }

    void SetBg(DungeonData_SO dungeon)
    {
        var invasion = dungeon.InvasionModeData;
        bool isExpedition = dungeon.IsExpedition();
        bool isStillToWin = invasion.isInInvasionMode && invasion.highestCompletedTier < EventManager.GetInvasionTier();
        var (background, stripe, icon) =
            dungeon.HasMainQuest() && !invasion.isInInvasionMode ? (stageBgMainQuest, "#C2A466", mainQuestIcon)
            : isExpedition ? (stageBgOfflineEarnings, "#8C45FF", offlineIcon)
            : invasion.IsInvadedInCurrentTier ? (stageBgInvasion, "#EE4433", invasionIcon)
            : isStillToWin ? (stageBgNotCompleted, "#8D887F", normalIcon)
            : invasion.isInInvasionMode ? (stageBgMainQuest, "#C2A466", normalIcon)
            : (stageBgNormal, "#C0D2DD", normalIcon);
        (stageBg.Sprite, accent.Get<Image>()!.Colour) = (background, Colour.FromHtml(stripe));
        foreach (var one in (SceneObject[])[mainQuestIcon, offlineIcon, invasionIcon, normalIcon])
            one.SetActive(one == icon);
        uiToCloseForOfflineEarnings.ForEach(part => part.SetActive(!isExpedition));
        dungeonName.Fill(new(76, 10, 6, isExpedition ? 12 : 42));
    }

    void SetTierIndicators(DungeonInvasionModeData invasion)
    {
        for (int tier = 1; tier <= tierIndicators.Count; tier++)
        {
            var mark = tierIndicators[tier - 1];
            bool isUnlocked = EventManager.IsTierUnlocked(tier), isCompleted = isUnlocked && tier <= invasion.lastCompletedTier;
            mark.Get<Image>()!.Sprite = !isUnlocked ? mapDetailsTierIndicatorLocked
                : isCompleted ? mapDetailsTierIndicatorCompleted
                : invasion.isInvaded && tier <= invasion.highestCompletedTier ? mapDetailsTierIndicatorInvaded
                : mapDetailsTierIndicatorUnlocked;
            mark.Transform.GetChild(0).Object.SetActive(!isUnlocked);
            var numeral = mark.Transform.GetChild(1).Object;
            numeral.SetActive(isUnlocked);
            numeral.Get<Label>()!.Colour = isCompleted ? Theme.OnLight : Theme.OnDark;
        }
    }
}
