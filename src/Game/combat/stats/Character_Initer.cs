namespace Game;

public sealed class Character_Initer : Component
{
    public void InitCharacter(Character_Data hero, bool isFirstRun) { }

    public void InitCharacterForFirstScene(Character_Data hero, List<uint> items) { }
}
