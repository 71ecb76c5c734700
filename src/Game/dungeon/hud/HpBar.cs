namespace Game;

/// <summary>The health of an enemy above its head, and the element that it withstands. Both are hidden until there is something to tell.</summary>
public class HpBar : Component
{
    public Character_InGame? character_InGame;

    /// <summary>The bar, and what reads "_Health" from its material.</summary>
    public Renderer meshRenderer, rend;

    /// <summary>Takes the material of the element.</summary>
    public Renderer resIcon;

    public void Init(Character_InGame character_InGame) => this.character_InGame = character_InGame;
}
