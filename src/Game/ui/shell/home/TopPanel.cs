namespace Game;

/// <summary>The bar at the top of the camp's screens, with the player's money and the settings button.</summary>
public sealed partial class TopPanel : Component
{
    public SceneObject currencyPanel, optionsButton;
    public CurrencyTextSetter currencyTextSetterContextual;

    public void CloseTopCurrencyAndSettings(bool close)
    {
        currencyPanel.SetActive(!close);
        optionsButton.SetActive(!close);
    }

    public void OpenContextualCurrencyPanel(CurrencyType currencyType) => currencyTextSetterContextual.ActivateExternally(currencyType);

    protected override void Enabled()
    {
        EventManager.OnCloseTopCurrencyAndSettings += CloseTopCurrencyAndSettings;
        EventManager.OnOpenContextualCurrencyPanel += OpenContextualCurrencyPanel;
    }

    protected override void Disabled()
    {
        EventManager.OnCloseTopCurrencyAndSettings -= CloseTopCurrencyAndSettings;
        EventManager.OnOpenContextualCurrencyPanel -= OpenContextualCurrencyPanel;
    }
}

/// <summary>A single currency counter that appears for a few seconds.</summary>
public sealed class ContextualCurrencyPanel : Component
{
    public CurrencyTextSetter currencyTextSetter;

    public void Init(CurrencyType currencyType)
    {
        currencyTextSetter.ActivateExternally(currencyType);
        Object.SetActive(true);
    }
}
