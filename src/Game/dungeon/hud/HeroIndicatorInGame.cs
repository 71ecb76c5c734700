namespace Game;

/// <summary>
/// Points from the edge of the screen to a hero who is out of view. A tap moves the camera to him, except during a boss fight.
/// </summary>
public sealed partial class HeroIndicatorInGame : Component
{
    /// <summary>Images of the marker's arrow, indexed by rarity.</summary>
    public List<Sprite> rarityArrows = [];

    /// <summary>Backgrounds of the marker, indexed by rarity.</summary>
    public List<Sprite> rarityBgs = [];
    public Image bg, arrow, classImg;

    Character_Data character;

    public void Init(Character_Data character)
    {
        this.character = character;
        (bg.Sprite, arrow.Sprite) = (rarityBgs[(int)character.characterRarity], rarityArrows[(int)character.characterRarity]);
        classImg.ShowClassIcon(character);
        classImg.Colour = Colour.FromHtml(character.characterRarity is Rarity.Rare or Rarity.Epic ? Writing.Light : Writing.Dark);
    }

    public void OnClick() => EventManager.CharacterIndicatorClickedInGame(character);
}
