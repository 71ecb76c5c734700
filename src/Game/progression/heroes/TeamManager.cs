namespace Game;

/// <summary>
/// Gives a new player his first hero. If the player has only one hero and an empty party,
/// puts that hero into the party, unless he is away on an expedition or in a mine.
/// </summary>
public sealed class TeamManager : Component
{
    const int MiddleSlot = 1;

    /// <summary>Must be called before the heroes are initialised, because it may create one.</summary>
    public void Init()
    {
        CustomDebug.Log("team manager init - start");
        var state = GlobalVariables.Instance;
        if (state.allCharacters.Count == 0)
        {
            new CharacterCreator().CreateCharacter(CharacterClass.Warrior, Rarity.Common, -1);
            state.selectedCharacterGroup[MiddleSlot] = state.allCharacters[0];
        }
        if (state.allCharacters is [var onlyHero])
        {
            CustomDebug.Log("girdiiixx");
            if (state.selectedCharacterGroup.TrueForAll(hero => hero is null))
            {
                CustomDebug.Log("liste bostu");
                if (!onlyHero.IsOnExpedition() && !InvasionManager.IsSavedInMine(onlyHero))
                    state.AddCharacterToSelectedCharacters(onlyHero, MiddleSlot);
            }
        }
        CustomDebug.Log("team manager init - complete");
    }
}
