namespace Game;

/// <summary>Sees to it that a new player has a hero, and that an only hero is in the party.</summary>
public sealed class TeamManager : Component
{
    const int MiddleSlot = 1;

    /// <summary>Before the heroes are initialised.</summary>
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
