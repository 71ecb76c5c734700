namespace Game;

/// <summary>Brings the party into the dungeon.</summary>
public sealed class CharacterInstantiator : Component
{
    public List<SceneObject> activeCharacters = [];
    public List<PlayableCharacter_Base> characters = [];
}
