namespace Game;

/// <summary>Prepares the game for a tutorial step. <see cref="Init"/> is called each time that step begins.</summary>
public class TutorialModifier(int tutorialId)
{
    /// <summary>Id of the step, from <see cref="Lesson"/>.</summary>
    public readonly int tutorialId = tutorialId;

    protected static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>The hero with whom the player learns training and skills: the first one in the party.</summary>
    protected static Character_Data? LessonHero => State.selectedCharacterGroup.Find(static hero => hero is not null);

    /// <summary>All invaded dungeons, in the order of the campaign.</summary>
    protected static List<DungeonData_SO> Invaded => State.allDungeons.FindAll(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier);

    protected static List<DungeonData_SO> InvadedAtHome => Invaded.FindAll(static dungeon => dungeon.islandIndex == 0);

    public virtual void Init() { }
}

/// <summary>
/// Prepares the hero for learning the first skill: sets his skill points to 1, empties his skill slots and unlearns a skill.
/// </summary>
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

/// <summary>
/// Resets the hero's training, because this part of the tutorial may be repeated after the game was closed, and training is free in it.
/// </summary>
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

/// <summary>
/// Removes the Mage from the party, unequips his weapon and resets its enhancement. In the next steps, the player assigns the Mage, and
/// equips and enhances the weapon.
/// </summary>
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
            PutIntoParty(null, slot);
        }

        // The tutorial points at the first slot, so that slot must be empty. The hero in it moves to a free slot, or leaves the party if no
        // slot is free.
        if (State.selectedCharacterGroup is not [{ } moved, ..])
            return;
        int free = State.selectedCharacterGroup.IndexOf(null);
        PutIntoParty(null, 0);
        if (free > 0)
            PutIntoParty(moved, free);
    }

    /// <summary>Unequips the weapon of the Mage who is the first reward, because the player equips it in the next steps.</summary>
    public static void Welcome(Character_Data hero)
    {
        if (EventManager.GetCurrentTutorialStep() is { tutorialId: Lesson.FirstReward })
            Disarm(hero);
    }

    public static void Disarm(Character_Data hero)
    {
        hero.equippedItems.EquipItem(EquipmentSlotType.Weapon, null);
        // Heroes have no stats yet while the game is starting.
        if (TutorialScene.IsCamp)
            EventManager.CalculateCharacterStats(hero);
    }

    /// <summary>Puts a hero into a slot of the party; null empties it. In the camp, this also changes who sits at the fire.</summary>
    static void PutIntoParty(Character_Data? hero, int slot)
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

/// <summary>
/// Leaves only one invaded dungeon on the first island, sets its difficulty, and makes all other dungeons on the map ignore taps.
/// </summary>
public sealed class TutorialModifier_AssignInvadedDungeonSelectObj(int tutorialId) : TutorialModifier(tutorialId)
{
    /// <summary>Id of the last dungeon on the first island, which decides how difficult the invasion is.</summary>
    const int LastDungeonOfFirstIsland = 17;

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
        dungeon.InvasionModeData.SetLastFinishedDungeonIdFromOutsideForTier1ForFirstTimeInvasion(LastDungeonOfFirstIsland);
    }
}

/// <summary>
/// Scrolls the roster to the hero whom the player has to retire, as soon as the roster is open. Repeats this for a second, because the list
/// is still being filled.
/// </summary>
public sealed class TutorialModifier_SelectHeroForRetire : TutorialModifier
{
    /// <summary>Game seconds during which the roster is scrolled to the hero again and again.</summary>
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

/// <summary>Unused. Points at the marker of the first island as soon as the overview is open.</summary>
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
