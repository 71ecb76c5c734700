using static Game.TutorialScene;

namespace Game;

// Waiters for the home screen, and for the screens of heroes and items.

public sealed class TutorialWaiter_MainSceneMainMenu(int tutorialId) : TutorialWaiter(tutorialId)
{
    public override void CheckForCondition() => CompleteIf(IsMainMenuOpen);
}

/// <summary>Waits for the home screen, then points at the hero on the middle seat.</summary>
public sealed class TutorialWaiter_MainSceneMainmenuClickOnCharacter(int tutorialId) : TutorialWaiter(tutorialId)
{
    public override void CheckForCondition()
    {
        if (!IsMainMenuOpen)
            return;
        // If the player has moved his only hero to another seat, the step points at the hero there.
        var seats = Open("CharacterInstantiator")!.Get<MainSceneCharacterInstantiator>()!.instantiatedCharacters;
        CompleteAt(seats[1] ?? seats.Find(static hero => hero != null));
    }
}

public sealed class TutorialWaiter_WaitForSkillAssignScreen(int tutorialId) : TutorialWaiter(tutorialId)
{
    public override void CheckForCondition() => CompleteIf(Open("Skills Menu") is not null && Open("Skill Tree Panel") is null);
}

public sealed class TutorialWaiter_SkillAssignSelectButton(int tutorialId) : TutorialWaiter(tutorialId)
{
    protected override bool IsBrief => true;

    public override void CheckForCondition() => CompleteAt(Open("SkillSelectButton_Basic(Clone)"));
}

/// <summary>Waits until a main quest can be claimed.</summary>
public abstract class TutorialWaiter_CompleteQuest(int tutorialId, int chapter) : TutorialWaiter(tutorialId)
{
    /// <summary>Number of steps to skip if the reward was already claimed: opening the quests, and claiming.</summary>
    const int Steps = 2;

    public override void CheckForCondition()
    {
        var quest = EventManager.GetMainQuest();
        if (quest is null || quest.questSo.index > chapter)
            host.PassOver(Steps);
        else
            CompleteIf(quest.questSo.index == chapter && quest.mainQuestData.isCompleted && IsMainMenuOpen);
    }
}

public sealed class TutorialWaiter_CompleteFirstQuest(int tutorialId) : TutorialWaiter_CompleteQuest(tutorialId, chapter: 1);

public sealed class TutorialWaiter_CompleteSecondQuest(int tutorialId) : TutorialWaiter_CompleteQuest(tutorialId, chapter: 2);

/// <summary>Waits for the roster, then points at the card of a hero.</summary>
/// <param name="heroName">
/// Name of the hero. If it is empty, the Mage is chosen and his weapon is unequipped, because the player equips it in the next steps.
/// </param>
public sealed class TutorialWaiter_HeroSelectItem(int tutorialId, string heroName) : TutorialWaiter(tutorialId)
{
    protected override bool IsBrief => true;

    public override void CheckForCondition()
    {
        if (IsCamp && heroName == TutorialManager.RetiringHeroName && TutorialManager.RetiringHero is null)
        {
            HeroRescueCage.CreateRetiringHero(EventManager.GetSideQuestSO(SideQuestManager.Rescue)!);
            EventManager.SaveGame(SaveType.SaveAll);
            Roster?.Get<HeroSelectPanel>()!.InstantiateHeroCards();
        }
        foreach (var card in Cells<HeroCardUi>("Hero Select Panel"))
        {
            var hero = card.CharacterData;
            if (heroName == "" ? hero.characterClass != CharacterClass.Mage : hero.characterName != heroName)
                continue;
            if (heroName == "")
                TutorialModifier_GetHero.Disarm(hero);
            CompleteAt(card.Object);
        }
    }
}

/// <summary>
/// Points at the best item among the first rows of the list. <see cref="CellView.Index"/> is the place of a row in the list,
/// which may differ from the order of the child objects.
/// </summary>
public sealed class TutorialWaiter_ItemSelectItem(int tutorialId) : TutorialWaiter(tutorialId)
{
    const int RowsInView = 6;

    protected override bool IsBrief => true;

    public override void CheckForCondition()
    {
        var best = Cells<ItemListUi>("Item Selection with Details Panel")
            .Where(static row => row.Get<CellView>()!.Index is >= 0 and < RowsInView)
            .MaxBy(static row => MyTools.Instance.CalculateItemPower(row.item));
        CompleteAt(best?.GetInChildren<Button>()?.Object);
    }
}

/// <summary>Waits until the animation of a retiring hero is over. Until then, the roster can't be closed.</summary>
public sealed class TutorialWaiter_WaitForRetireAnimToFinish(int tutorialId) : TutorialWaiter(tutorialId)
{
    SceneObject? retireMenu;
    Button? closeBtn;

    protected override bool IsBrief => true;

    public override void Init(Tutorial_SO tutorialSO)
    {
        (retireMenu, closeBtn) = (Open("Retire Hero Menu"), Open("Main Canvas/Hero Select Panel/CloseButton")?.Get<Button>());
        closeBtn?.Interactable = false;
        base.Init(tutorialSO);
    }

    public override void CheckForCondition() => CompleteIf(retireMenu == null || !retireMenu.ActiveInHierarchy);

    public override void ConditionCompleted()
    {
        closeBtn?.Interactable = true;
        base.ConditionCompleted();
    }

    public override void Stop()
    {
        closeBtn?.Interactable = true;
        base.Stop();
    }
}

public sealed class TutorialWaiter_HeroRetireSideQuestCompleteAndMainSceneMainMenu(int tutorialId) : TutorialWaiter(tutorialId)
{
    public override void CheckForCondition() => CompleteIf(IsMainMenuOpen && TutorialManager.RetiringHero is not null);
}
