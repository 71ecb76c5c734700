namespace Game;

/// <summary>A mage during a run.</summary>
public class PlayableCharacter_Mage : PlayableCharacter_Base;
