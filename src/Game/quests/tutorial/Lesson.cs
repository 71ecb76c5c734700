namespace Game;

/// <summary>The tutorials by their number, which is the tutorialId of a <see cref="TutorialData_SO"/>.</summary>
public static class Tutorial
{
    /// <summary>What the hub answers while none runs.</summary>
    public const int None = -1;

    public const int Starting = 0, Invasion = 1, Retire = 2;
}

/// <summary>
/// The steps of all tutorials by their id, which is the tutorialId of a <see cref="Tutorial_SO"/>. They stand in the order of playing, and are
/// named like their entries in content/quests/tutorial-steps.json. Where a step stands in its tutorial is another number: see <see cref="Place"/>.
/// </summary>
public static class Lesson
{
    // The first fight
    public const int Welcome = 0, AnEnemy = 36, AVase = 37, TheUltimate = 7;

    // Training and a first skill
    public const int TheCamp = 8, OneWarrior = 9, TheWarrior = 10, TrainingTab = 11, Train = 12, Stronger = 13,
        SkillsTab = 14, SkillTree = 15, FirstSkill = 16, Unlock = 17, SkillSlot = 18, ChooseTheSkill = 19;

    // The first dungeon
    public const int ToTheMap = 2, FirstDungeon = 3, TheCard = 4, Enter = 5, AChest = 6, OnToTheBoss = 20;

    // A Mage and his weapon
    public const int ToTheFirstQuest = 21, FirstReward = 22, ToTheHeroes = 23, PartySlot = 24, TheMage = 25, Assign = 26,
        EquipmentTab = 27, WeaponSlot = 28, TheWeapon = 29, Enhance = 30;

    // The third of the party
    public const int ToTheSecondQuest = 32, SecondReward = 33, ToTheStore = 34, TheFreeChest = 35;

    // The first invasion
    public const int Invaders = 100, ToTheInvasion = 101, WhatInvasionsAre = 102, TheInvadedDungeon = 103, TheInvadersCard = 104,
        DriveThemOut = 105, DrivenOut = 106, ToTheOverview = 107, TheIslands = 108, TheFirstIsland = 109;

    // The first farewell
    public const int TheCage = 200, AnOldFriend = 212, ToTheOldHero = 201, TheRoster = 202, TheOldHero = 203, HisTrainingTab = 204, Retire = 205,
        HisMedals = 206, Farewell = 207, LeaveTheRoster = 208, LeaveTheParty = 209, ToTheLegacy = 210, Legacy = 211;

    /// <summary>
    /// Where some of them stand in their own tutorial, counted from 0. That is what saved games hold, a tutorial's currentStep and a step's index.
    /// Rules that hold before or after a lesson ask for this: the ids are in no order.
    /// </summary>
    public static class Place
    {
        // Of the starting tutorial
        public const int Welcome = 0, TheCamp = 4, ToTheMap = 16, ToTheFirstQuest = 22, ToTheHeroes = 24, ToTheSecondQuest = 32;

        // Of the invasion's
        public const int Invaders = 0, DrivenOut = 6;

        // Of the farewell's
        public const int TheCage = 0, AnOldFriend = 1, Farewell = 8, LeaveTheRoster = 9, ToTheLegacy = 11, Legacy = 12;
    }
}
