namespace Game;

/// <summary>
/// Creates heroes with a name, looks and a skill tree in which no skill is learned yet. The caller
/// must initialise the hero and save. A creator has no state, so create one wherever it is needed.
/// </summary>
public sealed class CharacterCreator
{
    /// <summary>
    /// Passed instead of the number of a look, for random looks, or instead of the number of a dungeon, for the player's own progress.
    /// </summary>
    const int Any = -1;

    /// <summary>Id of the heroes in the first fight, who are never saved.</summary>
    const int NoId = -1;

    /// <summary>Creates a hero and adds him to the player's heroes.</summary>
    /// <param name="stageCharacterCreatedAt">
    /// Number of the dungeon in the campaign at which the hero counts as found; -1 for the player's own progress.
    /// </param>
    public Character_Data CreateCharacter(CharacterClass characterClass, Rarity rarity, int stageCharacterCreatedAt)
    {
        var hero = Create(characterClass, rarity, Any, null);
        if (stageCharacterCreatedAt != Any)
            hero.stageCharacterCreatedAt = stageCharacterCreatedAt;
        return GiveToPlayer(hero);
    }

    /// <summary>Creates a hero, partly at random, and adds him to the player's heroes.</summary>
    /// <param name="characterClass">NA for a random class.</param>
    /// <param name="cName">Null or empty for a random name.</param>
    /// <param name="modulerCharacterId">-1 for random looks.</param>
    public Character_Data CreateCharacter(Rarity rarity, CharacterClass characterClass, string? cName, int modulerCharacterId)
    {
        if (characterClass == CharacterClass.NA)
            characterClass = (CharacterClass)Dice.Range(1, Enum.GetValues<CharacterClass>().Length);
        return GiveToPlayer(Create(characterClass, rarity, modulerCharacterId, cName));
    }

    /// <summary>Creates a hero for the staged first fight. He isn't added to the player's heroes.</summary>
    public Character_Data CreateCharacterForStartingScene(CharacterClass characterClass)
    {
        var hero = Create(characterClass, (Rarity)Dice.Range((int)Rarity.Rare, (int)Rarity.Legendary), Any, null);
        hero.SetCharacterId(NoId);
        return hero;
    }

    /// <summary>Creates a hero who is for sale or a reward. The caller must add him to the player's heroes.</summary>
    /// <param name="plusStageCreatedAt">
    /// Added to the number of completed dungeons, to get the number of the dungeon at which the hero counts as found. Values above 0 count
    /// as 0.
    /// </param>
    public Character_Data CreateCharacterForPurchase(
        CharacterClass characterClass, Rarity rarity, int modularCharacterId, int plusStageCreatedAt, string? cName)
    {
        var hero = Create(characterClass, rarity, modularCharacterId, cName);
        hero.stageCharacterCreatedAt = CompletedDungeons + Math.Min(plusStageCreatedAt, 0);
        return hero;
    }

    /// <summary>Adds all skills of the hero's class, none of them learned.</summary>
    public void SetSkillDatas(Character_Data character_SO)
    {
        foreach (var tree in GlobalVariables.Instance.skillDatas)
        {
            if (tree.characterClass != character_SO.characterClass)
                continue;
            foreach (var definition in tree.attacks)
            {
                var skill = new Skill_Data();
                skill.SetSkillData(definition);
                character_SO.skillDatas.Add(skill);
            }
        }
    }

    static int CompletedDungeons => GlobalVariables.Instance.allDungeons.Count(dungeon => dungeon.isCompleted);

    Character_Data Create(CharacterClass characterClass, Rarity rarity, int look, string? name)
    {
        // A look that doesn't exist in this version of the game is replaced by a random one.
        var looks = GameConstants.Instance.modularCharacters;
        if (look < 1 || look > looks.Count)
            look = Dice.Range(1, looks.Count + 1);
        if (string.IsNullOrEmpty(name))
            name = GameConstants.Instance.characterNames.GetRandomName(characterClass, looks[look - 1].gender);

        var hero = new Character_Data
        {
            characterClass = characterClass,
            characterRarity = rarity,
            characterId = DrawId(),
            modularCharacterId = look,
            characterName = name,
            stageCharacterCreatedAt = CompletedDungeons + 1,
            upgrades = [.. Enum.GetValues<UpgradeType>().Select(type => new Upgrade(1, type))],
        };
        hero.equippedItems.Init(hero);
        SetSkillDatas(hero);
        return hero;
    }

    /// <summary>Returns a random id that none of the player's heroes has. Badges and saved games refer to heroes by this id.</summary>
    static int DrawId()
    {
        int id;
        do
            id = Dice.Range(100_000_000, 999_999_999);
        while (GlobalVariables.Instance.allCharacters.Exists(hero => hero.characterId == id));
        return id;
    }

    static Character_Data GiveToPlayer(Character_Data hero)
    {
        GlobalVariables.Instance.allCharacters.Add(hero);
        EventManager.AddNotification(InGameNotificationType.SkillPointAvailable, 1, (uint)hero.characterId);
        return hero;
    }
}
