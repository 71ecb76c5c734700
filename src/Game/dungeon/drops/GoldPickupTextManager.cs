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

    /// <summary>The party leaves its gold behind, and the camera goes with it: what it was worth is told at the edge of the picture.</summary>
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
