namespace Game;

/// <summary>
/// Makes every new hero: name, looks and an untouched skill tree. Whoever asks for one also has it initialised, and saves it.
/// Make a creator where you need it: it keeps nothing.
/// </summary>
public sealed class CharacterCreator
{
    /// <summary>As a look: any. As a stage: where the player is in the campaign.</summary>
    const int Any = -1;

    /// <summary>The heroes of the first fight, who are never saved.</summary>
    const int NoId = -1;

    /// <summary>A hero for the player.</summary>
    /// <param name="stageCharacterCreatedAt">-1 takes the player's progress.</param>
    public Character_Data CreateCharacter(CharacterClass characterClass, Rarity rarity, int stageCharacterCreatedAt)
    {
        var hero = Create(characterClass, rarity, Any, null);
        if (stageCharacterCreatedAt != Any)
            hero.stageCharacterCreatedAt = stageCharacterCreatedAt;
        return GiveToPlayer(hero);
    }

    /// <summary>A hero for the player, partly left to luck.</summary>
    /// <param name="characterClass">NA for any.</param>
    /// <param name="cName">None for any.</param>
    /// <param name="modulerCharacterId">-1 for any.</param>
    public Character_Data CreateCharacter(Rarity rarity, CharacterClass characterClass, string? cName, int modulerCharacterId)
    {
        if (characterClass == CharacterClass.NA)
            characterClass = (CharacterClass)Dice.Range(1, Enum.GetValues<CharacterClass>().Length);
        return GiveToPlayer(Create(characterClass, rarity, modulerCharacterId, cName));
    }

    /// <summary>A hero of the staged first fight, who belongs to nobody.</summary>
    public Character_Data CreateCharacterForStartingScene(CharacterClass characterClass)
    {
        var hero = Create(characterClass, (Rarity)Dice.Range((int)Rarity.Rare, (int)Rarity.Legendary), Any, null);
        hero.SetCharacterId(NoId);
        return hero;
    }

    /// <summary>A hero on offer. Whoever sells it adds it to the player's heroes.</summary>
    /// <param name="plusStageCreatedAt">Below 0, the hero counts as found that many dungeons earlier.</param>
    public Character_Data CreateCharacterForPurchase(
        CharacterClass characterClass, Rarity rarity, int modularCharacterId, int plusStageCreatedAt, string? cName)
    {
        var hero = Create(characterClass, rarity, modularCharacterId, cName);
        hero.stageCharacterCreatedAt = CompletedDungeons + Math.Min(plusStageCreatedAt, 0);
        return hero;
    }

    /// <summary>Appends the whole skill tree of the hero's class, nothing of it learned.</summary>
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
        // Looks that this version of the game doesn't know are drawn, too.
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

    /// <summary>Party, badges and saves know a hero by its id, so no two may share one.</summary>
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
