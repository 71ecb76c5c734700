namespace Game;

// What all popups share.
partial class Popup_Base
{
    /// <summary>A hidden window that springs open, in a hidden parent of its own.</summary>
    private protected static T Build<T>(Ui ui, string name, uint id, Action<T> build) where T : Popup_Base, new()
    {
        T made = null!;
        var parent = ui.Box(name + " Holder", () => made = ui.Popup<T>(name, popup =>
        {
            popup.popupId = id;
            build(popup);
            ui.Here.Object.Pops(from: .92f, seconds: .22f, clock: TweenClock.Real);
        }, hidden: true));
        parent.Fill().Object.SetActive(false);
        return made;
    }

    /// <summary>A thing in sunbeams, which end before the ribbon above it.</summary>
    private protected static Image Treasure(Ui ui, Sprite? picture, float height = 116)
    {
        Image image = null!;
        ui.Box("Treasure", () =>
        {
            ui.Rays(Theme.Gold).At(Anchor.MiddleCenter, 0, 0, height * 1.6f, height * 1.6f);
            image = ui.Picture(picture, outline: 1.8f).Fill();
        }).Tall(height);
        return image;
    }
}
