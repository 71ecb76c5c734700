namespace Game;

public sealed class AutomatedTestDungeonData
{
    public int dungeonId;
    public int enteredCount;
}

public sealed class AutomatedTestData
{
    public List<AutomatedTestDungeonData> dungeonDataList = [];
}

/// <summary>Plays the game again and again, mostly with simulated taps: quest, training, map, dungeon, loot and home again.</summary>
public sealed partial class AutomatedTest : Component
{
    /// <summary>Game seconds to wait until the camp is visible.</summary>
    const float ForTheCamp = 5;

    /// <summary>Game seconds to wait until the clouds have left the map.</summary>
    const float ForTheFlight = 1.5f;

    /// <summary>Game seconds to wait until the result of a run has appeared.</summary>
    const float ForTheResult = 7;

    /// <summary>How often the test must find the training button disabled before it stops training heroes.</summary>
    const int Refusals = 3;

    /// <summary>Extra game seconds before the first tap in a scene.</summary>
    public float initialDelay = 1;

    /// <summary>Game seconds between two taps.</summary>
    public float delayBetweenTaps = .8f;
    public bool testRunning;
    public AutomatedTestData automatedTestData = new();

    /// <summary>Whether this test has switched the tutorials off. If they were already off, they stay off after the test.</summary>
    bool _holdsTutorials;

    public void StartTest()
    {
        testRunning = true;
        HoldTutorials(true);
        if (GlobalVariables.Instance.gameState == GameState.InMainScene)
            StartRoutine(MainSceneSequence());
        else if (GlobalVariables.Instance.gameState == GameState.InGameScene)
            StartRoutine(InGameSequence());
    }

    public void StopTest()
    {
        StopAllRoutines();
        testRunning = false;
        HoldTutorials(false);
        debugDot.OrNull()?.SetActive(false);
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, MainSceneLoaded, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnStartDungeon, StartDungeon, listens);
    }

    /// <summary>Prevents tutorials from beginning, or allows them again. Has no effect if the test is started during a tutorial.</summary>
    void HoldTutorials(bool holds)
    {
        if (Scenes.Find<TutorialManager>() is { } tutorials
            && (holds ? tutorials is { deactivateTutorial: false, activeData: null } : _holdsTutorials))
            tutorials.deactivateTutorial = _holdsTutorials = holds;
    }

    void MainSceneLoaded()
    {
        if (testRunning)
            StartRoutine(MainSceneSequence());
    }

    void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        if (testRunning)
            StartRoutine(InGameSequence());
    }

    void StartDungeon(DungeonData_SO dungeonData)
    {
        var records = automatedTestData.dungeonDataList;
        if (records.Find(record => record.dungeonId == dungeonData.id) is { } known)
            known.enteredCount++;
        else
            records.Add(new() { dungeonId = dungeonData.id, enteredCount = 1 });
        Log.Info("Automated test data : " + Json.Records.Write(automatedTestData));
    }

    IEnumerator<Wait> MainSceneSequence()
    {
        var buttons = Scenes.Find<TestButtonReferences_MainScene>();
        yield return Wait.Seconds(ForTheCamp);
        yield return Wait.Seconds(initialDelay);
        foreach (var hero in GlobalVariables.Instance.selectedCharacterGroup.OfType<Character_Data>())
            Prepare(hero);

        if (EventManager.GetMainQuest() is { mainQuestData.isCompleted: true })
        {
            yield return Taps(buttons?.questPanelButton, buttons?.claimMainQuestButton);
            if (buttons.OrNull()?.rewardClaimPanel.ActiveSelf == true)
            {
                yield return Wait.Until(() => buttons == null || buttons.claimMainQuestRewardButton.Object.ActiveInHierarchy);
                yield return Taps(buttons!.claimMainQuestRewardButton);
            }
            yield return Taps(buttons?.questPanelBackButton);
        }

        yield return Taps(buttons?.heroesButton, buttons?.heroUpgradePanelButton);
        for (int refusals = 0; refusals < Refusals;)
        {
            if (buttons.OrNull()?.upgradeHeroButton.OrNull()?.Object.Get<Button>() is { Interactable: true })
                yield return Taps(buttons!.upgradeHeroButton);
            else
                refusals++;
            yield return Taps(buttons?.nextHeroButton);
        }
        yield return Taps(buttons?.backFromUpgradeButton, buttons?.goToMapButton);
        yield return Wait.Seconds(ForTheFlight);
        // The map hides this button until the first dungeon is won.
        if (buttons.OrNull()?.continueWhereYouLeftOffButton.OrNull()?.Object is { ActiveInHierarchy: false } hidden)
        {
            hidden.Get<Button>()!.Clicked.Raise();
            yield return Wait.Seconds(delayBetweenTaps);
        }
        else
        {
            yield return Taps(buttons?.continueWhereYouLeftOffButton);
        }
        yield return Taps(buttons?.selectHeroesButton, buttons?.enterDungeonButton);
    }

    IEnumerator<Wait> InGameSequence()
    {
        var buttons = Scenes.Find<TestButtonReferences_GameScene>();
        yield return Wait.Seconds(ForTheResult);
        yield return Wait.Seconds(initialDelay);
        yield return Taps(buttons?.claimLootButton, buttons?.skipButton, buttons?.goToMainMenuButton);
    }

    /// <summary>Taps the targets one after the other, with a pause after each.</summary>
    Wait Taps(params RectTransform?[] targets)
    {
        return Wait.Until(StartRoutine(InTurn()));

        IEnumerator<Wait> InTurn()
        {
            foreach (var target in targets)
            {
                // Closes all popups, which appear one after the other.
                while (Scenes.Find<Popup_Base>() is { } popup)
                    popup.ClosePopup();
                yield return Wait.Until(StartRoutine(TryTap(target)));
                yield return Wait.Seconds(delayBetweenTaps);
            }
        }
    }

    /// <summary>Equips a hero, spends his skill points and selects his skills, without simulated taps.</summary>
    static void Prepare(Character_Data hero)
    {
        hero.equippedItems.AutoEquip();
        var skills = hero.skillDatas;
        for (int step = 0; step < hero.skillPoints; step++)
        {
            var next = skills.Find(skill => EventManager.IsSkillUnlockable(hero, skill))
                ?? skills.Find(skill => skill.skillLevel > 0 && hero.skillPoints >= skill.requiredPointsToUpgrade);
            if (next is not null)
                EventManager.UpgradeSkill(hero, next);
        }
        var attacks = skills.OrderBy(static _ => Dice.Range(0f, 1))
            .Where(static skill => skill is { skillLevel: > 0, isUltimate: false, skillType: not SkillType.Passive });
        var ultimate = skills.Find(static skill => skill is { isUltimate: true, skillLevel: > 0 });
        foreach (var (slot, attack) in attacks.Take(hero.selectedSkills.Count).Index())
            hero.selectedSkills[slot] = slot == Skills.UltimateSlot ? ultimate : attack;
        EventManager.CalculateCharacterStats(hero);
    }
}
