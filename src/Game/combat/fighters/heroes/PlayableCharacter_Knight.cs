namespace Game;

/// <summary>A warrior during a run.</summary>
public class PlayableCharacter_Knight : PlayableCharacter_Base;
