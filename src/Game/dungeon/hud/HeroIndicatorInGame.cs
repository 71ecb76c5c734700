namespace Game;

/// <summary>Points from the edge of the screen to a hero who is out of sight. A tap brings the camera there.</summary>
public sealed partial class HeroIndicatorInGame : Component
{
    static readonly Colour Light = Colour.Hex(0xd3d1c6), Dark = Colour.Hex(0x1c1b1f);

    /// <summary>By rarity.</summary>
    public List<Sprite> rarityArrows = [], rarityBgs = [];
    public Image bg, arrow, classImg;

    Character_Data character;

    public void Init(Character_Data character)
    {
        this.character = character;
        (bg.Sprite, arrow.Sprite) = (rarityBgs[(int)character.characterRarity], rarityArrows[(int)character.characterRarity]);
        classImg.Sprite = GameConstants.Instance.characterSmallClassIcons.Find(row => row.characterClass == character.characterClass).characterSmallClassIcon;
        classImg.Colour = character.characterRarity is Rarity.Rare or Rarity.Epic ? Light : Dark;
    }

    public void OnClick() => EventManager.CharacterIndicatorClickedInGame(character);
}
