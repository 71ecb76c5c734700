namespace Game.Tests;

/// <summary>Tests the party at the start of the game, and its models in the camp.</summary>
public sealed class CampTests : IDisposable
{
    readonly Guild _guild = new();
    int _announced;

    public CampTests()
    {
        EventManager.OnMainSceneLoaded += () => _announced++;
        _guild.Tables.characterClasses = new()
        {
            classDatas =
            [
                new() { characterClass = CharacterClass.Warrior, classPrefabAddressable = "models/warrior" },
                new() { characterClass = CharacterClass.Mage, classPrefabAddressable = "models/nowhere" },
                new() { characterClass = CharacterClass.Rogue, classPrefabAddressable = "models/broken" },
            ],
        };
        Assets.Register("models/warrior", new Template("Warrior", _ => { }));
        Assets.Register<Template>("models/broken", () => throw new InvalidDataException("broken"));
    }

    public void Dispose() => _guild.Dispose();

    List<Character_Data?> Party => _guild.State.selectedCharacterGroup;

    [Theory]
    [InlineData(0, -1, 1)]
    [InlineData(1, -1, 1)]
    [InlineData(1, 2, 2)]
    [InlineData(2, -1, -1)]
    public void AnOnlyHeroIsInTheParty(int heroes, int slotBefore, int slotAfter)
    {
        for (int i = 0; i < heroes; i++)
            _guild.Hero(CharacterClass.Mage);
        if (slotBefore >= 0)
            Party[slotBefore] = _guild.State.allCharacters[0];
        _guild.House.Add<TeamManager>().Init();
        Assert.Equal(Math.Max(heroes, 1), _guild.State.allCharacters.Count);
        Assert.Equal(Enumerable.Range(0, 3).Select(slot => slot == slotAfter ? _guild.State.allCharacters[0] : null), Party);
    }

    MainSceneCharacterInstantiator OpenCamp() => new SceneObject("Camp").Add<MainSceneCharacterInstantiator>(camp =>
    {
        camp.characterObj = new("Hero", hero => hero.Add<PlayableCharacter_InMenu>());
        for (int i = 0; i < 3; i++)
            camp.spawnPoints.Add(new SceneObject("Place") { Transform = { Position = new(i, 0, 0) } }.Transform);
    });

    [Fact]
    public void TheSceneIsReadyOnceAllHeroesStandThereWithOrWithoutAModel()
    {
        Party[0] = _guild.Hero(CharacterClass.Mage);
        Party[1] = _guild.Hero(CharacterClass.Rogue);
        Party[2] = _guild.Hero();
        var camp = OpenCamp();
        Assert.Equal((0, true), (_announced, _guild.State.isMainMenuOpenedForTheFirstTimeThisSession));
        World.Advance(seconds: .1);
        Assert.Equal((1, false), (_announced, _guild.State.isMainMenuOpenedForTheFirstTimeThisSession));
        Assert.Contains(_guild.Smithy.Errors, error => error.Contains("models/nowhere"));
        Assert.Equal([0, 1, 2], camp.instantiatedCharacters.Select(hero => hero!.Transform.Position.X));
        Assert.Equal("Warrior(Clone)", camp.instantiatedCharacters[2]!.Transform.GetChild(0).Object.Name);

        var replaced = camp.instantiatedCharacters[2];
        var other = _guild.Hero();
        EventManager.CharacterInSelectedGroupChanged(other, 2);
        EventManager.CharacterInSelectedGroupChanged(null, 0);
        World.Advance(seconds: .1);
        Assert.True(replaced!.IsDestroyed);
        Assert.Equal(other, camp.instantiatedCharacters[2]!.Get<PlayableCharacter_InMenu>()!.CharacterData);
        Assert.Null(camp.instantiatedCharacters[0]);
        Assert.Equal([null, other], [Party[0], Party[2]]);
        Assert.Equal(1, _announced);
    }

    [Fact]
    public void AnEmptyCampIsReadyAtOnce()
    {
        OpenCamp();
        Assert.Equal(1, _announced);
    }

    [Fact]
    public void NobodyWaitsForHeroesOfASceneThatIsGone()
    {
        Party[1] = _guild.Hero();
        OpenCamp();
        Scenes.Describe("Elsewhere", () => { });
        Scenes.Load("Elsewhere");
        World.Advance(seconds: .1);
        Assert.Equal(0, _announced);
    }
}
