/*
 * Gives the player heroes, levels, skills and currencies through the same EventManager calls for
 * experience, upgrades and money that take a hero or an amount. Actions on levels affect only the
 * selected party, while skills and retire upgrades affect all heroes. Only the retire upgrades
 * save at their end.
 */
namespace Game;

// Actions for heroes and currencies.
partial class DebugOptions
{
    /// <summary>
    /// Exclusive upper bound of the ids that are tried, so 0 to 299. Ids without an upgrade are
    /// skipped; an upgrade with a higher id would be missed until this is raised.
    /// </summary>
    const int RetireUpgradeIds = 300;

    /// <summary>Raises every skill of all heroes by one level. The cost isn't checked, so a hero's skill points may fall below 0.</summary>
    [Listed(DebugCategory.Utilities)]
    public void UnlockAndAssignAllSkills()
    {
        foreach (var hero in State.allCharacters)
        {
            hero.skillDatas.ForEach(skill => EventManager.UpgradeSkill(hero, skill));
            // Runs after the upgrades and replaces the whole selection. A slot for which no skill
            // is offered is emptied.
            for (int slot = 0; slot < hero.selectedSkills.Count; slot++)
                hero.selectedSkills[slot] = TestTeam.SkillsFor(hero, slot).FirstOrDefault();
        }
    }

    [Listed(DebugCategory.HeroGroup)]
    public void CreateTeam() => new TestTeam(CreateTeam_ItemLvl).Create();

    /// <summary>
    /// Grants the full requirement of the level, without deducting experience that the hero already
    /// has.
    /// </summary>
    [Listed(DebugCategory.Level)]
    public void AddOneLevelToSelectedCharacters() => Party.ForEach(static hero => EventManager.AddXp(hero, hero.levelData.requiredXpAmountToLevelUp));

    [Listed(DebugCategory.Level)]
    public void MakeSelectedCharactersMaxLevel() => Party.ForEach(static hero => EventManager.AddXp(hero, 1_000_000_000));

    [Listed(DebugCategory.Currencies)]
    public void GetGold() => EventManager.IncreaseCurrency(CurrencyType.Gold, 1e11);

    [Listed(DebugCategory.Currencies)]
    public void GetGem() => EventManager.IncreaseCurrency(CurrencyType.Diamonds, 1e7);

    [Listed(DebugCategory.Currencies)]
    public void GetMedal() => EventManager.IncreaseCurrency(CurrencyType.Medal, 1e7);

    [Listed(DebugCategory.Currencies)]
    public void GetDarizavare() => EventManager.IncreaseCurrency(CurrencyType.Darizavare, 1e7);

    [Listed(DebugCategory.Heroes)]
    public void AddAHero()
    {
        var hero = new CharacterCreator().CreateCharacterForPurchase(CharacterClass.Warrior, Rarity.Epic, 1, 1, "");
        State.allCharacters.Add(hero);
        new PackOpener().OpenCharacterPack(hero);
    }

    [Listed(DebugCategory.Retire)]
    public void MaxRetireUpgrades()
    {
        for (int id = 0; id < RetireUpgradeIds; id++)
        {
            if (EventManager.GetRetireUpgradeSO(id) is not { } upgrade)
                continue;
            for (int level = 0; level <= upgrade.maxLevel; level++)
                EventManager.IncreaseRetireUpgradeLevel(id);
        }
        // Stats are calculated once per hero after the last upgrade, not after each level.
        State.allCharacters.ForEach(EventManager.CalculateCharacterStats);
        EventManager.SaveGame(SaveType.SaveAll);
    }
}
