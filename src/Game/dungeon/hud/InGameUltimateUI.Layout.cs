/*
 * Stacks the button's layers from back to front: empty socket, charge, dimmed icon, glare and, on
 * top, the part that takes the tap. Init supplies the sprites, WatchCharge the fill, and ShowReady
 * switches the glare and the tap part together.
 */
namespace Game;

partial class InGameUltimateUI
{
    static readonly Piece Socket = Pieces.Medallion(Theme.Panel, Theme.Inset);

    public static InGameUltimateUI Build(Ui ui) => ui.Part<InGameUltimateUI>("Ultimate", ultimate =>
    {
        ultimate.bg = ui.Layer(Socket, "Empty");
        ultimate.slider = ui.Layer(Socket, "Charge");
        (ultimate.slider.Form, ultimate.slider.FillWay, ultimate.slider.Fill) = (ImageForm.Filled, FillWay.Clockwise, 0);
        ultimate.slider.Colour = Colour.White.Shade(.75f);
        // Has no sprite yet, so it stays disabled until Init gets a skill. An empty slot shows
        // just the socket.
        ultimate.ultimateButtonBottomImage = ui.Layer(null, "Waiting").Fill(new(6));
        (ultimate.ultimateButtonBottomImage.IsEnabled, ultimate.ultimateButtonBottomImage.Colour) = (false, Colour.White.Shade(.7f));

        var glare = ui.Rays(Theme.Gold, count: 10, glow: .9f).Fill(new(-30));
        glare.Speed = .15f;
        ultimate.ultimateGlare = glare.Hidden();
        ultimate.ultimateButton = ui.Box("Ultimate Button", () =>
        {
            // An invisible border makes the button easier to hit in a hurry.
            ui.Shade(Socket).Fill(new(-16, -6, -16, -8)).Colour = Colour.Clear;
            ultimate.fg = ui.Layer(Socket, "Field");
            ultimate.ultimateButtonTopImage = ui.Layer(null, "Ready").Fill(new(4));
            Ui.Pressable(ui.Here, ultimate.OnClick);
            // Runs on real time, so the pulse goes on while the fight is paused.
            ui.Here.Object.Sways(TweenTarget.Scale, 1.06f, 1.22f, .45f, TweenClock.Real);
        }).Fill().Hidden();
    });
}
