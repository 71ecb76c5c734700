namespace Game;

/// <summary>A hero during a run.</summary>
public class PlayableCharacter_Base : Character_InGame;
