namespace Game;

/// <summary>Ids of the tutorials, as in <see cref="TutorialData_SO.tutorialId"/>.</summary>
public static class Tutorial
{
    /// <summary>Returned by <see cref="EventManager.GetCurrentTutorialId"/> while no tutorial is running.</summary>
    public const int None = -1;

    public const int Starting = 0, Invasion = 1, Retire = 2;
}

/// <summary>
/// Ids of all tutorial steps, as in <see cref="Tutorial_SO.tutorialId"/>. The steps are listed in the
/// order in which they are played, and named like the entries in content/quests/tutorial-steps.json.
/// The index of a step in its tutorial is a different number: see <see cref="Place"/>.
/// </summary>
public static class Lesson
{
    // Steps of the first fight
    public const int Welcome = 0, AnEnemy = 36, AVase = 37, TheUltimate = 7;

    // Steps about training and the first skill
    public const int TheCamp = 8, OneWarrior = 9, TheWarrior = 10, TrainingTab = 11, Train = 12, Stronger = 13,
        SkillsTab = 14, SkillTree = 15, FirstSkill = 16, Unlock = 17, SkillSlot = 18, ChooseTheSkill = 19;

    // Steps of the first dungeon
    public const int ToTheMap = 2, FirstDungeon = 3, TheCard = 4, Enter = 5, AChest = 6, OnToTheBoss = 20;

    // Steps about the Mage and his weapon
    public const int ToTheFirstQuest = 21, FirstReward = 22, ToTheHeroes = 23, PartySlot = 24, TheMage = 25, Assign = 26,
        EquipmentTab = 27, WeaponSlot = 28, TheWeapon = 29, Enhance = 30;

    // Steps about the third hero
    public const int ToTheSecondQuest = 32, SecondReward = 33, ToTheStore = 34, TheFreeChest = 35;

    // Steps of the first invasion
    public const int Invaders = 100, ToTheInvasion = 101, WhatInvasionsAre = 102, TheInvadedDungeon = 103, TheInvadersCard = 104,
        DriveThemOut = 105, DrivenOut = 106, ToTheOverview = 107, TheIslands = 108, TheFirstIsland = 109;

    // Steps about the first hero who retires
    public const int TheCage = 200, AnOldFriend = 212, ToTheOldHero = 201, TheRoster = 202, TheOldHero = 203, HisTrainingTab = 204, Retire = 205,
        HisMedals = 206, Farewell = 207, LeaveTheRoster = 208, LeaveTheParty = 209, ToTheLegacy = 210, Legacy = 211;

    /// <summary>
    /// Indices of some steps in their own tutorial, counted from 0. Saved games, <see cref="TutorialData.currentStep"/> and
    /// <see cref="Tutorial_SO.index"/> use these indices, not the ids. To check whether a step comes before another one, compare their
    /// indices, because the ids are in no order.
    /// </summary>
    public static class Place
    {
        // Indices in the starting tutorial
        public const int Welcome = 0, TheCamp = 4, ToTheMap = 16, ToTheFirstQuest = 22, ToTheHeroes = 24, ToTheSecondQuest = 32;

        // Indices in the invasion tutorial
        public const int Invaders = 0, DrivenOut = 6;

        // Indices in the retire tutorial
        public const int TheCage = 0, AnOldFriend = 1, Farewell = 8, LeaveTheRoster = 9, ToTheLegacy = 11, Legacy = 12;
    }
}
