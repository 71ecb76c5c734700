namespace Game;

/// <summary>
/// Shows the party in the camp. Raises <see cref="EventManager.MainSceneLoaded"/> once every hero who is in the party at the start has
/// appeared or couldn't be loaded.
/// </summary>
public sealed class MainSceneCharacterInstantiator : Component
{
    /// <summary>Places where the heroes stand, one for each slot of the party.</summary>
    public List<Transform> spawnPoints = [];

    /// <summary>Template of a hero in the camp, with the component <see cref="PlayableCharacter_InMenu"/>.</summary>
    public Template characterObj;

    public List<SceneObject?> instantiatedCharacters = [null, null, null];

    /// <summary>Whether <see cref="EventManager.MainSceneLoaded"/> still has to be raised.</summary>
    public bool isStart = true;
    public int shouldBeInstantiatedCount;
    public int instantiatedCount;

    protected override void Created() => Init();

    protected override void Enabled() => EventManager.OnCharacterInSelectedGroupChanged += CharacterChanged;

    protected override void Disabled() => EventManager.OnCharacterInSelectedGroupChanged -= CharacterChanged;

    public void Init()
    {
        var party = GlobalVariables.Instance.selectedCharacterGroup;
        shouldBeInstantiatedCount = party.Count(IsShown);
        if (shouldBeInstantiatedCount == 0)
        {
            Announce();
            return;
        }
        for (int slot = 0; slot < party.Count; slot++)
        {
            if (IsShown(party[slot]))
                InstantiateCharacter(party[slot]!, slot);
        }
    }

    public void InstantiateCharacter(Character_Data data, int slot)
    {
        var place = spawnPoints[slot];
        var hero = instantiatedCharacters[slot] = Instantiate(characterObj, place.Position, place.Rotation);
        hero.Get<PlayableCharacter_InMenu>()!.Init(data, this);
    }

    /// <summary>Called when a hero's model is loaded, or when loading it has failed.</summary>
    public void CharacterInstantiated()
    {
        if (isStart && ++instantiatedCount == shouldBeInstantiatedCount)
            Announce();
    }

    public void CharacterChanged(Character_Data? characterData, int slotIndex)
    {
        Destroy(instantiatedCharacters[slotIndex]);
        instantiatedCharacters[slotIndex] = null;
        GlobalVariables.Instance.AddCharacterToSelectedCharacters(characterData, slotIndex);
        if (IsShown(characterData))
            InstantiateCharacter(characterData!, slotIndex);
    }

    void Announce()
    {
        isStart = false;
        EventManager.MainSceneLoaded();
        GlobalVariables.Instance.isMainMenuOpenedForTheFirstTimeThisSession = false;
    }

    static bool IsShown(Character_Data? hero) => hero is { characterClass: not CharacterClass.NA };
}
