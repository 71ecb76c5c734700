namespace Game;

public sealed class CharacterCreator
{
    public Character_Data CreateCharacterForStartingScene(CharacterClass characterClass) => new() { characterClass = characterClass };
}
