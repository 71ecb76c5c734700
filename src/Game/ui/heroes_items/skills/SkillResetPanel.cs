namespace Game;

/// <summary>Lets the player reset all skills of a hero for Diamonds.</summary>
public sealed partial class SkillResetPanel : Component
{
    /// <summary>Factor on the price of every reset after the first one.</summary>
    const int LaterResetFactor = 5;

    public SceneObject panel;
    public BuyButton buyButton;
    public Label returnedPointsText;
    public SkillsPanel skillsPanel;

    public Character_Data character;

    int Levels => character.skillDatas.Sum(static skill => skill.skillLevel);

    public void Init(Character_Data character)
    {
        this.character = character;
        returnedPointsText.Text = $"<sprite=3 color={Writing.Accent}> +{Levels}";
        buyButton.Init(CalculatePrice(), ResetSkillTree);
        buyButton.OverrideInteractableFalse(CalculatePrice() == 0);
        // Hides the price if there is nothing to reset, because the disabled button would say "Free".
        buyButton.priceText!.Object.SetActive(CalculatePrice() > 0);
        panel.SetActive(true);
    }

    public double CalculatePrice() => Levels * (character.skillResetUsedAmount == 0 ? 1 : LaterResetFactor);

    /// <summary>Resets all skills of the hero. Called by the button, after it has taken the price.</summary>
    public void ResetSkillTree()
    {
        EventManager.ResetSkillTree(character);
        character.skillResetUsedAmount++;
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        // The skill tree may never have been opened, or it may show another hero.
        if (skillsPanel.skillTreePanel.characterData == character)
            skillsPanel.skillTreePanel.Refresh();
        skillsPanel.UpdateSkillPointsPanel();
        panel.SetActive(false);
    }
}
