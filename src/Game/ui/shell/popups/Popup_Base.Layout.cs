namespace Game;

// Layout parts that the popups share.
partial class Popup_Base
{
    /// <summary>Builds a hidden popup in a hidden parent of its own. The popup springs open when it is shown.</summary>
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

    /// <summary>Adds a picture in front of sunbeams.</summary>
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
