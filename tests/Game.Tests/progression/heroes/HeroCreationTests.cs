namespace Game.Tests;

public sealed class HeroCreationTests : IDisposable
{
    Guild _guild = new();
    readonly CharacterCreator _creator = new();

    public void Dispose() => _guild.Dispose();

    [Fact]
    public void ANewHeroJoinsThePlayerWithAnUntouchedSkillTree()
    {
        _guild.Teach(7, new());
        _guild.Teach(3, new());
        _guild.Teach(8, new(), characterClass: CharacterClass.Mage);
        var hero = _creator.CreateCharacter(CharacterClass.Warrior, Rarity.Epic, 7);

        Assert.Equal([hero], _guild.State.allCharacters);
        Assert.Equal([(InGameNotificationType.SkillPointAvailable, 1, hero.characterId)], _guild.Badges);
        Assert.InRange(hero.characterId, 100_000_000, 999_999_998);
        Assert.Equal((Rarity.Epic, 7f, 1), (hero.characterRarity, hero.stageCharacterCreatedAt, hero.skillPoints));
        Assert.Equal($"{_guild.Tables.modularCharacters[hero.modularCharacterId - 1].gender}<br>Warrior", hero.characterName);
        Assert.Equal([(7, 0), (3, 0)], hero.skillDatas.Select(skill => (skill.skillId, skill.skillLevel)));
        Assert.Equal(
            [(UpgradeType.DamageIncrease, 1, 10.0), (UpgradeType.HealthIncrease, 1, 10), (UpgradeType.DefenseIncrease, 1, 10)],
            hero.upgrades.Select(upgrade => (upgrade.upgradeType, upgrade.upgradeLevel, upgrade.upgradePrice)));
        Assert.Equal(5, hero.equippedItems.slotsAndItems.Count);
    }

    [Fact]
    public void WhatIsLeftOpenIsDrawn()
    {
        var heroes = Enumerable.Range(0, 60).Select(_ => _creator.CreateCharacter(Rarity.Rare, CharacterClass.NA, "", -1)).ToList();
        Assert.Equal(
            [CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue],
            heroes.Select(hero => hero.characterClass).Distinct().Order());
        Assert.All(heroes, hero => Assert.EndsWith($"<br>{hero.characterClass}", hero.characterName));
        Assert.Equal([1, 2], heroes.Select(hero => hero.modularCharacterId).Distinct().Order());

        // A look that was removed from the game is replaced by a random one.
        var chosen = _creator.CreateCharacter(Rarity.Rare, CharacterClass.Rogue, "Ann<br>Ash", 2);
        var lost = _creator.CreateCharacter(Rarity.Rare, CharacterClass.Rogue, null, 77);
        Assert.Equal(("Ann<br>Ash", 2), (chosen.characterName, chosen.modularCharacterId));
        Assert.InRange(lost.modularCharacterId, 1, 2);

        // A random look may also be one that the player's heroes already have.
        _guild.State.allCharacters.RemoveAll(static hero => hero.modularCharacterId == 2);
        Assert.Contains(1, Enumerable.Range(0, 20).Select(_ => _creator.CreateCharacterForStartingScene(CharacterClass.Mage).modularCharacterId));
    }

    [Fact]
    public void NoTwoHeroesShareAnId()
    {
        int id = FirstHero();
        StartAgainWithTheSameLuck();
        Assert.Equal(id, FirstHero());
        StartAgainWithTheSameLuck();
        _guild.State.allCharacters.Add(new() { characterId = id });
        Assert.NotEqual(id, FirstHero());

        int FirstHero() => _creator.CreateCharacter(CharacterClass.Mage, Rarity.Common, 1).characterId;

        void StartAgainWithTheSameLuck()
        {
            _guild.Dispose();
            _guild = new();
        }
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(12, 0, 12)]
    [InlineData(12, 5, 12)]
    [InlineData(12, -2, 10)]
    public void AHeroOnOfferIsNobodysAndRemembersThePlayersProgress(int completed, int plus, float stage)
    {
        foreach (var dungeon in _guild.Smithy.Game.Campaign(new float[20]).Take(completed))
            dungeon.isCompleted = true;
        Assert.Equal(stage, _creator.CreateCharacterForPurchase(CharacterClass.Mage, Rarity.Epic, 1, plus, "").stageCharacterCreatedAt);
        Assert.Equal(completed + 1, _creator.CreateCharacterForStartingScene(CharacterClass.Mage).stageCharacterCreatedAt);
        Assert.Empty(_guild.State.allCharacters);
        Assert.Empty(_guild.Badges);
        Assert.Equal(completed + 1, _creator.CreateCharacter(CharacterClass.Mage, Rarity.Epic, -1).stageCharacterCreatedAt);
    }

    [Fact]
    public void HeroesOfTheFirstFightAreRareOrEpicAndHaveNoId()
    {
        var heroes = Enumerable.Range(0, 40).Select(_ => _creator.CreateCharacterForStartingScene(CharacterClass.Rogue)).ToList();
        Assert.Equal([Rarity.Rare, Rarity.Epic], heroes.Select(hero => hero.characterRarity).Distinct().Order());
        Assert.All(heroes, hero => Assert.Equal(-1, hero.characterId));
    }
}
