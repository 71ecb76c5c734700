using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Tests;

namespace Game.Tests;

public sealed class HeroRecordTests
{
    /// <summary>
    /// A hero's saved record is used again until he changes, and it may be written as text long
    /// after the save. So a change must lead to a new record and leave the old one as it is.
    /// </summary>
    [Fact]
    public void AHeroIsSavedAsHeIsAndAnEarlierSaveKeepsHimAsHeWas()
    {
        using var game = RealGame.InCamp();
        var hero = HeroTour.Hire(CharacterClass.Warrior, Rarity.Epic);
        HashSet<string> changed = [];
        foreach (var change in (Action[])
        [
            () => hero.characterId++,
            () => hero.levelData.currentLevel++,
            () => hero.levelData.currentXpAmount += .5f,
            () => hero.characterRarity = Rarity.Mythic,
            () => hero.characterName += "a",
            () => hero.skillPoints++,
            () => hero.modularCharacterId++,
            () => hero.stageCharacterCreatedAt++,
            () => hero.skillResetUsedAmount++,
            () => hero.upgrades[1].upgradeLevel++,
            () => hero.upgrades.Reverse(),
            () => EventManager.UpgradeSkill(hero, hero.skillDatas[0]),
            () => hero.skillDatas.Reverse(),
            () => hero.selectedSkills[1] = hero.skillDatas[0],
            () => hero.selectedSkills[1] = hero.skillDatas[3],
            () => hero.selectedSkills.Reverse(),
            () => hero.equippedItems.EquipItem(EquipmentSlotType.Helm, HeroTour.Find(CharacterClass.Warrior, ItemType.Helm, Rarity.Rare)),
            () => hero.equippedItems.EquipItem(EquipmentSlotType.Helm, HeroTour.Find(CharacterClass.Warrior, ItemType.Helm, Rarity.Rare)),
            () => hero.equippedItems.slotsAndItems.Reverse(),
            () => hero.characterClass = CharacterClass.Rogue,
        ])
        {
            var earlier = new CharacterSaveDatas();
            earlier.CreateSaveData([hero]);
            string before = Fresh(hero);
            change();
            EventManager.SaveGame(SaveType.SaveCharacters);
            string now = Fresh(hero);
            Assert.NotEqual(before, now);
            Assert.Contains(now, Preferences.GetText(CharacterSaveDatas.Key));
            Assert.Equal(before, Json.Records.Write(earlier.characterSaveDatas[0]));
            changed.UnionWith(Values(now).Except(Values(before)).Select(static value => value.name));
        }
        // If this fails, a new field is saved: add a change of that field to the list above.
        Assert.Equal([], Values(Fresh(hero)).Select(static value => value.name).Except(changed));
    }

    static string Fresh(Character_Data hero)
    {
        var record = new CharacterSaveData();
        record.CreateSaveData(hero);
        return Json.Records.Write(record);
    }

    static IEnumerable<(string name, string path, string value)> Values(string json) => JObject.Parse(json).Descendants().OfType<JValue>()
        .Select(static value => (Regex.Replace(value.Path, @"\[\d+\]", ""), value.Path, value.ToString()));
}
