namespace Game;

/// <summary>Offers to take back all skills of a hero for Diamonds.</summary>
public sealed partial class SkillResetPanel : Component
{
    /// <summary>Every reset after the first costs so many times more.</summary>
    const int LaterResets = 5;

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
        // "Free" on a dead button would promise something.
        buyButton.priceText!.Object.SetActive(CalculatePrice() > 0);
        panel.SetActive(true);
    }

    public double CalculatePrice() => Levels * (character.skillResetUsedAmount == 0 ? 1 : LaterResets);

    /// <summary>The button has taken the price.</summary>
    public void ResetSkillTree()
    {
        EventManager.ResetSkillTree(character);
        character.skillResetUsedAmount++;
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        // The tree may never have been opened, or for somebody else.
        if (skillsPanel.skillTreePanel.characterData == character)
            skillsPanel.skillTreePanel.Refresh();
        skillsPanel.UpdateSkillPointsPanel();
        panel.SetActive(false);
    }
}
