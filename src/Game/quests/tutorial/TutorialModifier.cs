namespace Game;

/// <summary>Puts the game into the state that a step needs, each time that step becomes current.</summary>
public class TutorialModifier(int tutorialId)
{
    /// <summary>Its step, a <see cref="Lesson"/>.</summary>
    public readonly int tutorialId = tutorialId;

    protected static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Whom the first lessons are about.</summary>
    protected static Character_Data? LessonHero => State.selectedCharacterGroup.Find(static hero => hero is not null);

    /// <summary>In the order of the campaign.</summary>
    protected static List<DungeonData_SO> Invaded => State.allDungeons.FindAll(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier);

    protected static List<DungeonData_SO> InvadedAtHome => Invaded.FindAll(static dungeon => dungeon.islandIndex == 0);

    public virtual void Init() { }
}

/// <summary>One point to spend, and room for the skill that it buys.</summary>
public sealed class TutorialModifier_SkillPoint(int tutorialId) : TutorialModifier(tutorialId)
{
    public override void Init()
    {
        if (LessonHero is not { } hero)
            return;
        hero.skillPoints = 1;
        for (int slot = 0; slot < hero.selectedSkills.Count; slot++)
            hero.selectedSkills[slot] = null;
        hero.skillDatas.Find(static skill => skill.skillLevel != 0)?.skillLevel = 0;
        EventManager.UpdateNotificationUIs();
    }
}

/// <summary>Takes back the free training of a lesson that was broken off.</summary>
public sealed class TutorialModifier_CharacterUpgrade(int tutorialId) : TutorialModifier(tutorialId)
{
    public override void Init()
    {
        if (LessonHero is not { } hero)
            return;
        hero.upgrades.ForEach(static training => training.upgradeLevel = 1);
        EventManager.CalculateCharacterStats(hero);
    }
}

/// <summary>The Mage leaves the party and gives back what was enhanced for nothing, so that both can be shown again.</summary>
public sealed class TutorialModifier_GetHero(int tutorialId) : TutorialModifier(tutorialId)
{
    public override void Init()
    {
        for (int slot = 0; slot < State.selectedCharacterGroup.Count; slot++)
        {
            if (State.selectedCharacterGroup[slot] is not { characterClass: CharacterClass.Mage } mage)
                continue;
            if (mage.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon) is { } weapon && weapon.Get<int>("Upgrade") != 1)
                weapon.Set("Upgrade", 1);
            Disarm(mage);
            Seat(null, slot);
        }

        // The hand will point at the first slot. Whoever stands there moves on, or makes room when all are taken.
        if (State.selectedCharacterGroup is not [{ } moved, ..])
            return;
        int free = State.selectedCharacterGroup.IndexOf(null);
        Seat(null, 0);
        if (free > 0)
            Seat(moved, free);
    }

    /// <summary>The Mage whom the first reward brings comes without the staff that the next lessons put into his hand.</summary>
    public static void Welcome(Character_Data hero)
    {
        if (EventManager.GetCurrentTutorialStep() is { tutorialId: Lesson.FirstReward })
            Disarm(hero);
    }

    public static void Disarm(Character_Data hero)
    {
        hero.equippedItems.EquipItem(EquipmentSlotType.Weapon, null);
        // While the game starts, heroes have no stats yet.
        if (TutorialScene.IsCamp)
            EventManager.CalculateCharacterStats(hero);
    }

    /// <summary>In the camp, the seat at the fire changes too.</summary>
    static void Seat(Character_Data? hero, int slot)
    {
        if (TutorialScene.IsCamp)
            EventManager.CharacterInSelectedGroupChanged(hero, slot);
        else
            State.AddCharacterToSelectedCharacters(hero, slot);
    }
}

public sealed class TutorialModifier_PanMapCameraToInvasion(int tutorialId, Component host) : TutorialModifier(tutorialId)
{
    public override void Init() => host.StartRoutine(Pan());

    static IEnumerator<Wait> Pan()
    {
        while (!TutorialScene.IsMapOpen)
            yield return Wait.NextFrame;
        if (InvadedAtHome is [var dungeon, ..])
            EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: false, lerp: false);
    }
}

/// <summary>Leaves one invasion on the first island, makes it a fair one, and its tile the only one that answers.</summary>
public sealed class TutorialModifier_AssignInvadedDungeonSelectObj(int tutorialId) : TutorialModifier(tutorialId)
{
    /// <summary>The last dungeon of the first island: the invasion is measured by it.</summary>
    const int Measure = 17;

    public override void Init()
    {
        if (InvadedAtHome is [])
            Scenes.Find<InvasionManager>()!.InvadeRandomDungeon(0, forceInvade: true);
        foreach (var spared in InvadedAtHome.Skip(1))
            spared.DungeonCompleted();
        if (Invaded is not [var dungeon, ..])
            return;

        foreach (var tile in Scenes.FindAll<MapTile>(inactive: true))
        {
            var touch = tile.GetInChildren<FingerSelectable>(inactive: true)!;
            if (tile.dungeonData.id != dungeon.id)
            {
                touch.IsEnabled = false;
                continue;
            }
            TutorialPanel.Current?.SetRequiredButton(touch.Object, Lesson.TheInvadedDungeon);
            TutorialPanel.Current?.Light(tutorialId, touch.Object);
        }
        dungeon.InvasionModeData.SetLastFinishedDungeonIdFromOutsideForTier1ForFirstTimeInvasion(Measure);
    }
}

/// <summary>When the freed hero is first seen in the roster, his card is held in view while the list fills.</summary>
public sealed class TutorialModifier_SelectHeroForRetire : TutorialModifier
{
    /// <summary>Game seconds.</summary>
    public const float SnapGraceDuration = 1;

    const float Interval = .1f;

    public TutorialModifier_SelectHeroForRetire(int tutorialId, Component host) : base(tutorialId) => host.StartRoutine(Snap());

    static IEnumerator<Wait> Snap()
    {
        while (!TrySnap())
            yield return Wait.Seconds(Interval);
        for (int left = (int)MathF.Round(SnapGraceDuration / Interval) - 1; left > 0; left--)
        {
            yield return Wait.Seconds(Interval);
            TrySnap();
        }
    }

    static bool TrySnap()
    {
        if (!TutorialScene.IsCamp || TutorialManager.RetiringHero is not { } hero || TutorialScene.Roster is not { } roster)
            return false;
        roster.Get<HeroSelectPanel>()!.SnapToHeroCard(hero);
        return true;
    }
}

/// <summary>Does what the waiter of the last invasion step does, for a tutorial that has no such waiter.</summary>
public sealed class TutorialModifier_AssignHandToOverviewIndicator : TutorialModifier
{
    public TutorialModifier_AssignHandToOverviewIndicator(int tutorialId, Component host) : base(tutorialId) => host.StartRoutine(Assign());

    static IEnumerator<Wait> Assign()
    {
        do
            yield return Wait.EndOfFrame;
        while (!TutorialScene.IsOverviewOpen);
        if (TutorialScene.PointAtFirstIsland())
            CustomDebug.Log("Assigning hand to overview indicator for island 0");
    }
}
