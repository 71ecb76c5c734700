namespace Game;

/// <summary>Shows how much gold a pile is worth when its coins take off.</summary>
public sealed class GoldPickupTextManager : Component
{
    const int FirstTexts = 20;

    /// <summary>
    /// Template for the texts. Each text starts inactive and is deactivated again after its animation, so that it can be reused.
    /// </summary>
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

    /// <summary>Keeps the texts inside the view while the camera moves on.</summary>
    protected override void LateFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        foreach (var text in goldAmountTexts)
        {
            if (!text.Object.ActiveSelf)
                continue;
            var (least, most) = DamageNumbersManager.RoomAround(text.Transform.Position, text.Extent, camera);
            var aside = Vector2.Clamp(default, least, most);
            text.Transform.Position += camera.Transform.Right * aside.X + camera.Transform.Up * aside.Y;
        }
    }

    Gold_3D_Text AddText()
    {
        goldAmountTexts.Add(Instantiate<Gold_3D_Text>(goldAmountText, Transform));
        return goldAmountTexts[^1];
    }
}
