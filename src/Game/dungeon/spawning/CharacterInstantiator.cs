namespace Game;

/// <summary>Places the party in the dungeon when all enemies are there, and removes it when the result is shown.</summary>
public sealed class CharacterInstantiator : Component
{
    /// <summary>The heroes' objects, in the order of their slots in the party. Dead heroes stay in the list.</summary>
    public List<SceneObject> activeCharacters = [];

    /// <summary>
    /// Heroes whose models are loaded, in the order of loading. Handlers of <see cref="EventManager.OnPlayableGroupInstantiated"/> get this
    /// list itself, not a copy.
    /// </summary>
    public List<PlayableCharacter_Base> characters = [];

    /// <summary>Places for the heroes. An entry is null if the dungeon lacks that place.</summary>
    public List<Transform?> instantiatePositions = [];

    /// <summary>Number of heroes who must be loaded before the fight can start.</summary>
    public int characterCount;

    /// <summary>Index of the party's slot that is looked at next.</summary>
    public int ctr;

    /// <summary>Number of places that are taken.</summary>
    public int instantiatedCount;
    public Character_Data? currentCharacter;

    static List<Character_Data?> Party => GlobalVariables.Instance.selectedCharacterGroup;

    /// <summary>Returns the living heroes in a new list, so that heroes can die while the caller loops over it.</summary>
    public static List<PlayableCharacter_Base> LivingHeroes() => [.. PlayableCharacter_Base.Party.Where(static hero => !hero.isDead)];

    /// <summary>Creates each hero who isn't in the dungeon yet at the next free place.</summary>
    public void InstantiateInGame()
    {
        while (ctr < Party.Count)
        {
            if ((currentCharacter = Party[ctr++]) is { } hero)
                Create(hero, instantiatePositions[instantiatedCount++]);
        }
    }

    protected override void Created() => characterCount = Party.Count(static hero => hero is not null);

    protected override void Enabled()
    {
        EventManager.OnAllEnemiesInstantiated += AllEnemiesInstantiated;
        EventManager.OnPlayableCharacterInstantiatedInGame += CharacterInstantiated;
        EventManager.OnGetActivePlayableCharacters += GetActiveCharacters;
        EventManager.OnOpenEndGameUi += DestroyCharacters;
        CharacterModelInstantiator.Failed += ModelFailed;
    }

    protected override void Disabled()
    {
        EventManager.OnAllEnemiesInstantiated -= AllEnemiesInstantiated;
        EventManager.OnPlayableCharacterInstantiatedInGame -= CharacterInstantiated;
        EventManager.OnGetActivePlayableCharacters -= GetActiveCharacters;
        EventManager.OnOpenEndGameUi -= DestroyCharacters;
        CharacterModelInstantiator.Failed -= ModelFailed;
    }

    List<SceneObject> GetActiveCharacters() => activeCharacters;

    void AllEnemiesInstantiated()
    {
        if (instantiatePositions.Count > 0)
            return;
        var marks = SceneObject.FindAllWithTag(Marks.PartyTag);
        for (int i = 1; i <= Party.Count; i++)
            instantiatePositions.Add(marks.Find(mark => mark.Name == Marks.PartyPlace + i)?.Transform);
        InstantiateInGame();
        ReportWhenComplete();
    }

    void Create(Character_Data hero, Transform? place)
    {
        SceneObject? fighter = null;
        try
        {
            if (place is null)
                throw new InvalidOperationException($"the dungeon has no \"{Marks.PartyPlace}{instantiatedCount}\"");
            EventManager.CalculateCharacterStats(hero);
            fighter = Instantiate(GameConstants.Instance.GetCharacterDataSO(hero.characterClass)!.classInGameObj, place.Position, place.Rotation);
            activeCharacters.Add(fighter);
            fighter.Get<Character_InGame>()!.InitCharacterInGame(hero, this);
        }
        catch (Exception error)
        {
            GoOnWithout(fighter, error.Message);
        }
    }

    void CharacterInstantiated(PlayableCharacter_Base character)
    {
        characters.Add(character);
        ReportWhenComplete();
    }

    void ModelFailed(Transform parent, string reason)
    {
        if (parent.Object.GetInParents<PlayableCharacter_Base>(inactive: true) is not { } hero
            || !activeCharacters.Contains(hero.Object) || characters.Contains(hero))
        {
            return;
        }
        GoOnWithout(hero.Object, reason);
        ReportWhenComplete();
    }

    void GoOnWithout(SceneObject? fighter, string reason)
    {
        CustomDebug.LogError($"A hero stays at home: {reason}.", fighter);
        characterCount--;
        if (fighter is null)
            return;
        activeCharacters.Remove(fighter);
        // Deactivates the hero at once, because a destroyed object still receives events until the end of the frame.
        fighter.SetActive(false);
        Destroy(fighter);
    }

    void ReportWhenComplete()
    {
        if (characterCount == 0)
            DungeonManager.GiveUp("No hero could enter the dungeon.");
        else if (characters.Count == characterCount)
            EventManager.PlayableGroupInstantiated(characters);
    }

    /// <summary>Removes all heroes, including the dead ones.</summary>
    void DestroyCharacters(bool isCompleted, bool isInvaded) => activeCharacters.ForEach(static hero => Destroy(hero));
}
