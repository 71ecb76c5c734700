/*
 * Checks what the player gets when packs with heroes are opened: the heroes, their equipment,
 * extra items, badges, progress of contracts and saves. Guild supplies the game and records the
 * side effects, while PackOpener does the work. One test opens a random pack twice in a single
 * call; the other opens a pack for a hero who was created beforehand.
 */
namespace Game.Tests;

public sealed class HeroPackTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    [Fact]
    public void HeroesFromPacksJoinThePlayerReadyToFight()
    {
        // The pack refers to this item by its name alone, so it must be defined before the pack is
        // opened.
        _guild.Smithy.Define("Banner");
        var pack = new Pack_Character_Random_SO
        {
            packId = 4,
            rarityDropChances = [new() { rarity = Rarity.Rare, dropChance = 100 }],
            dropAmount = 2,
            guaranteeRarity = true,
            guaranteedRarity = Rarity.Epic,
            guaranteeClass = true,
            guaranteedCharacterClass = CharacterClass.Mage,
            itemsToGiveWithCharacter = ["Banner"],
        };
        var result = new PackOpener().OpenRandomCharacterPack(pack, 2);

        // Each of the two packs gives two heroes: the first is rolled, with Rare at 100 percent,
        // and the last is raised to the guaranteed Epic.
        Assert.Equal([Rarity.Rare, Rarity.Epic, Rarity.Rare, Rarity.Epic], result.characters.Select(hero => hero.characterRarity));
        Assert.All(result.characters, hero => Assert.Equal((CharacterClass.Mage, 8), (hero.characterClass, hero.stats.Count)));
        Assert.Equal(result.characters, _guild.State.allCharacters);
        Assert.Equal(["Banner", "Banner"], result.itemsToGiveWithCharacter.Select(item => item.Name));
        // Four heroes bring three items each, and each pack adds one banner: 4 * 3 + 2 = 14.
        Assert.Equal(4 * 3 + 2, PlayerInventory.Items.Count);
        Assert.Equal([1, 2, 1, 2], _guild.Smithy.Contracts.Where(contract => contract.Id == 10).Select(contract => contract.Amount));
        Assert.Equal(
            result.characters.Select(hero => hero.characterId),
            _guild.Badges.Where(badge => badge.Type == InGameNotificationType.NewCharacter).Select(badge => badge.Hero));
        Assert.Equal(2, _guild.State.packBoughtCounts[0].boughtCount);
        Assert.Equal([SaveType.SaveCharacters, SaveType.SaveGeneral, SaveType.SaveInventory, SaveType.SavePlayerPrefs], _guild.Saves);
    }

    [Fact]
    public void ASingleHeroBringsItsItemsOnce()
    {
        var hero = new CharacterCreator().CreateCharacterForPurchase(CharacterClass.Rogue, Rarity.Legendary, -1, 0, null);
        EventManager.InitCharacterForPurchase(hero, null);
        // The hero already belongs to the player when his pack is opened, so opening it must not
        // add him a second time.
        _guild.State.allCharacters.Add(hero);
        var result = new PackOpener().OpenCharacterPack(hero);
        Assert.Equal([hero], result.characters);
        Assert.Equal([hero], _guild.State.allCharacters);
        Assert.Equal(3, PlayerInventory.Items.Count);
    }
}
