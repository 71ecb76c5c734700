namespace Game;

/// <summary>The card of a hero in a fight: his face, his health and his skills.</summary>
public sealed partial class HeroInGamePanel : Component
{
    /// <summary>Share of the full health at which the bar changes its colour.</summary>
    const float Wounded = .5f;

    /// <summary>Share of the full health at which the card begins to flash.</summary>
    const float InDanger = .25f;

    public Image healthBar, bg, characterImg, classIcon, outline, accentR, accentL;
    public AddressableImage characterAddressableImg;
    public Label nameText;
    public CustomLocalizedText levelText;

    /// <summary>Backgrounds of the card, indexed by rarity.</summary>
    public List<Sprite> heroCardBg = [];
    public List<IngameSmallSkillUI> skillUis = [];
    public InGameUltimateUI ultimateUi;
    public TweenComponent healthWarningTween;
    public Material characterDeadMaterial;

    Character_InGame character_InGame;

    /// <summary>The hero on the card, or null until the card is filled.</summary>
    public Character_Data? Hero => character_InGame?.characterData;

    float Health => (float)character_InGame.currentHealth / (float)character_InGame.maxHealth;

    public void Init(Character_InGame fighter)
    {
        character_InGame = fighter;
        fighter.damageListener += SetHealthBar;
        fighter.damageListener += SetHealthWarning;

        var hero = fighter.characterData!;
        var frames = hero.characterRarity.Frames();
        characterAddressableImg.ShowPortrait(hero);
        classIcon.ShowClassIcon(hero);
        (bg.Sprite, outline.Sprite) = (heroCardBg[(int)hero.characterRarity], frames.outline);
        accentR.Sprite = accentL.Sprite = frames.accent;
        nameText.Say(() => hero.FirstName());
        levelText.Apply(LocalizationTable.UI, "LevelShort", ("XX", hero.levelData.currentLevel));
        Object.SetActive(true);

        for (int slot = 0; slot < skillUis.Count; slot++)
            skillUis[slot].Init(hero.selectedSkills[slot], fighter);
        ultimateUi.Init(hero.selectedSkills[Skills.UltimateSlot], fighter);
    }

    void SetHealthBar()
    {
        healthBar.Fill = Health;
        healthBar.Sprite = Pieces.Bar(Health > Wounded ? Theme.Health : Theme.Wounded);
        var look = Health <= 0 ? characterDeadMaterial : null;
        characterImg.Material = bg.Material = classIcon.Material = outline.Material = accentL.Material = accentR.Material = look;
    }

    void SetHealthWarning()
    {
        bool warns = Health is > 0 and <= InDanger;
        if (warns && !healthWarningTween.IsPlaying)
            healthWarningTween.Restart();
        else if (!warns && healthWarningTween.IsPlaying)
            healthWarningTween.Rewind();
    }
}
