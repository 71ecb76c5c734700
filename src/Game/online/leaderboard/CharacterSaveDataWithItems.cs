namespace Game;

/// <summary>A hero of another player's party, with all that it wears.</summary>
public class CharacterSaveDataWithItems;
