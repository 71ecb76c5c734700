namespace Game;

/// <summary>Trains a hero for free and without a limit. Only for developers: it is opened from the test panel.</summary>
public sealed class CharacterUpgradePanel : Component
{
    public List<UpgradeButton> upgradeButtons = [];
    public SceneObject panel;
    public Character_Data? character;

    protected override void Enabled() => EventManager.OnOpenCharacterUpgradePanel += Init;

    protected override void Disabled() => EventManager.OnOpenCharacterUpgradePanel -= Init;

    public static CharacterUpgradePanel Build(Ui ui) => ui.Part<CharacterUpgradePanel>("Character Upgrade Panel", screen =>
    {
        screen.Fill();
        screen.panel = ui.Popup<CanvasGroup>("Panel", popup =>
        {
            ui.Label("Training", Text.Heading);
            Label text = null!;
            var button = ui.Button("", null, Theme.Spend, more: () => text = ui.Label("", Text.Value)).Named("Train");
            screen.upgradeButtons.Add(button.Object.Add<UpgradeButton>(made => made.text = text));
            button.Clicked.Bind(screen.upgradeButtons[0].OnClick);
            ui.WindowCloser(popup.Object);
        }, hidden: true).Object;
    });

    public void Init(Character_Data? character)
    {
        if (character is null)
            return;
        SetCharacter(character);
        foreach (var button in upgradeButtons)
            button.Init(character);
        panel.SetActive(true);
    }

    public void SetCharacter(Character_Data character) => this.character = character;
}

/// <summary>A button that trains a hero by one step. It takes no price and saves nothing.</summary>
public sealed class UpgradeButton : Component
{
    public Label text;

    /// <summary>Amount that the player must own for the button to be enabled. Currently always 0.</summary>
    public double price;

    Character_Data? character;

    Upgrade First => character!.upgrades[0];

    protected override void Enabled() => EventManager.OnCurrencyAmountChanged += CurrencyAmountChanged;

    protected override void Disabled() => EventManager.OnCurrencyAmountChanged -= CurrencyAmountChanged;

    public void Init(Character_Data character)
    {
        this.character = character;
        CurrencyAmountChanged(First.currencyType);
        SetText();
    }

    public void OnClick()
    {
        EventManager.Upgrade(character!);
        SetText();
    }

    public void CurrencyAmountChanged(CurrencyType type)
    {
        if (character is not null && type == First.currencyType)
            Get<Button>()!.Interactable = price <= EventManager.GetCurrency(type).amount;
    }

    void SetText() => text.Text = $"Level : {First.upgradeLevel} Price : {Writing.Number(First.upgradePrice)}";
}
