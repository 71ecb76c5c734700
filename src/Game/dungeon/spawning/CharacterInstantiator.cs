namespace Game;

/// <summary>Brings the party into the dungeon once the enemies stand, and takes it out again for the result.</summary>
public sealed class CharacterInstantiator : Component
{
    /// <summary>In the order of their slots. The dead stay listed.</summary>
    public List<SceneObject> activeCharacters = [];

    /// <summary>In the order in which their models came. This list goes to everybody who hears of the party.</summary>
    public List<PlayableCharacter_Base> characters = [];

    /// <summary>None where the layout lacks one.</summary>
    public List<Transform?> instantiatePositions = [];

    /// <summary>Heroes that are waited for, the next slot to look at, and how many places are taken.</summary>
    public int characterCount, ctr, instantiatedCount;
    public Character_Data? currentCharacter;

    static List<Character_Data?> Party => GlobalVariables.Instance.selectedCharacterGroup;

    /// <summary>The list is the caller's, so they may die while it is walked.</summary>
    public static List<PlayableCharacter_Base> LivingHeroes() => [.. PlayableCharacter_Base.Party.Where(static hero => !hero.isDead)];

    /// <summary>Every hero that isn't there yet takes the next free place.</summary>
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
        // It would still hear of the party until the frame ends.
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

    /// <summary>Goes by the list that still has the dead.</summary>
    void DestroyCharacters(bool isCompleted, bool isInvaded) => activeCharacters.ForEach(static hero => Destroy(hero));
}
