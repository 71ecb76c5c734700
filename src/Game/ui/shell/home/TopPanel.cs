namespace Game;

/// <summary>The top edge of the main scene: the wallet and the way to the settings.</summary>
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

/// <summary>A single counter that comes for a few seconds, where the bar is hidden.</summary>
public sealed class ContextualCurrencyPanel : Component
{
    public CurrencyTextSetter currencyTextSetter;

    public void Init(CurrencyType currencyType)
    {
        currencyTextSetter.ActivateExternally(currencyType);
        Object.SetActive(true);
    }
}
