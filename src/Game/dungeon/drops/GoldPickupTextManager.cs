namespace Game;

/// <summary>Shows how much each pile of gold was.</summary>
public sealed class GoldPickupTextManager : Component
{
    const int FirstTexts = 20;

    /// <summary>It waits hidden, and hides again when it has risen.</summary>
    public Template goldAmountText;
    public List<Gold_3D_Text> goldAmountTexts = [];

    public void SetGoldText(Vector3 position, double amount)
    {
        var text = goldAmountTexts.Find(static text => !text.Object.ActiveInHierarchy) ?? AddText();
        text.Transform.Position = position;
        text.Play(amount);
    }

    protected override void Enabled() => EventManager.OnSetGoldPickupText += SetGoldText;

    protected override void Disabled() => EventManager.OnSetGoldPickupText -= SetGoldText;

    protected override void Started()
    {
        while (goldAmountTexts.Count < FirstTexts)
            AddText();
    }

    Gold_3D_Text AddText()
    {
        goldAmountTexts.Add(Instantiate<Gold_3D_Text>(goldAmountText, Transform));
        return goldAmountTexts[^1];
    }
}
