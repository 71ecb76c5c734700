/*
 * Turns hero packs into heroes who are initialised, announced and saved. A random pack is rolled
 * per opening: the rarity amounts decide how many heroes CreateHero makes, and AddHero then
 * registers each one in the shared result. A single known hero skips the rolls and goes straight
 * to AddHero. Both paths end in SaveHeroes, so saving happens once per call, after all changes.
 */
namespace Game;

// Opens packs with heroes, and the items that come with them.
partial class PackOpener
{
    public PackCharacterResult OpenRandomCharacterPack(Pack_Character_Random_SO pack, int openCount)
    {
        var result = new PackCharacterResult();
        for (int i = 0; i < openCount; i++)
        {
            // Must come before the roll, which reads this count: if every 10th pack guarantees a
            // rarity, the 10th opening has to see 10, not 9.
            IncreasePackBoughtCount(pack);
            foreach (var (rarity, count) in DecideRarityDropAmounts(pack))
            {
                for (int hero = 0; hero < count; hero++)
                    AddHero(CreateHero(pack, rarity), result);
            }
            // Given once per opened pack, however many heroes it held.
            foreach (string item in pack.itemsToGiveWithCharacter)
                CreateItem(item, result.itemsToGiveWithCharacter);
        }
        SaveHeroes();
        return result;
    }

    /// <summary>Opens a pack with one hero, who must already be among the player's heroes.</summary>
    public PackCharacterResult OpenCharacterPack(Character_Data character)
    {
        var result = new PackCharacterResult();
        AddHero(character, result);
        SaveHeroes();
        return result;
    }

    static Character_Data CreateHero(Pack_Character_Random_SO pack, Rarity rarity) => pack.guaranteeClass
        ? new CharacterCreator().CreateCharacter(pack.guaranteedCharacterClass, rarity, -1)
        : new CharacterCreator().CreateCharacter(rarity, CharacterClass.NA, "", -1);

    static void AddHero(Character_Data hero, PackCharacterResult result)
    {
        EventManager.InitCharacterAfterGameStarted(hero, null);
        result.characters.Add(hero);
        EventManager.ContractRequirementIncreased(ContractKind.NewHero, (int)hero.characterRarity, "");
        EventManager.AddNotification(InGameNotificationType.NewCharacter, 1, (uint)hero.characterId);
    }

    static void SaveHeroes()
    {
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveGeneral);
        EventManager.SaveGame(SaveType.SaveInventory);
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }
}
