/*
 * Builds the panel's screens once, all hidden, and stores the objects that the rest of the class
 * later shows, hides or fills in. Build creates the canvas and hands each screen to a Lay method,
 * which places the contents and connects the buttons to the click handlers. Nothing here decides
 * when a screen opens: ShowPanel, LoadCloud and LoadCloudSaveComplete do that by switching the
 * stored objects on and off.
 */
namespace Game;

partial class CloudSavePanel
{
    /// <param name="mark">Builds the label that says what kind of cloud is used, such as a simulated one.</param>
    public static CloudSavePanel Build(Transform? parent, GameManager game, Func<Ui, RectTransform> mark)
    {
        var ui = Ui.Canvas("Cloud Save", CanvasOrder.CloudSave, parent);
        return ui.Here.Object.Add<CloudSavePanel>(panel =>
        {
            panel.gameManager = game;
            // The three screens must start hidden, because IsOpen reads their active state: a
            // visible one would count as an open offer and hold back uploads.
            panel.cloudSavePanel = ui.Screen<CanvasGroup>("Decision Screen", _ =>
            {
                Curtain.Night(ui);
                SideWalls.Build(ui);
                // Kept apart from the curtain and walls, so that hiding the content after a choice
                // leaves the backdrop up during the download.
                panel.infoPanel = ui.Box("Info", () => panel.LayDecision(ui, mark)).Fill().Object;
            }, hidden: true).Object;
            panel.cloudSavePromptPanel = CloudSavePromptPanel.Build(ui);
            panel.failPanel = ui.Popup<CanvasGroup>("Failure Screen", _ => panel.LayFailure(ui), hidden: true).Object;
            panel.waitingPanel = ui.Popup<CanvasGroup>("Waiting Screen", _ => LayWaiting(ui), width: 300, hidden: true).Object;
            foreach (var screen in (ReadOnlySpan<SceneObject>)[panel.cloudSavePanel, panel.failPanel, panel.waitingPanel])
                screen.Add<StopsFights>();
        });
    }

    void LayDecision(Ui ui, Func<Ui, RectTransform> mark)
    {
        ui.Rays(Theme.Gold, 16, .5f).At(Anchor.UpperCenter, 0, -150, 480, 480);
        Treasure(ui).At(Anchor.UpperCenter, 0, 20, 220, 132);
        ui.Banner("Welcome back!", Theme.Travel).Transform.Parent!.Object.Rect.At(Anchor.UpperCenter, 0, 142, 370, 59);
        // Only a starting text: ShowPanel switches it to "CloudSaveRescue" if this device has lost
        // its items.
        _reasonText = ui.Localized(Text.Sentence.Sized(16).Of(Theme.Cream), "CloudSaveFound").Top(42, down: 204, aside: 56);
        ui.Column(() =>
        {
            saveDetailsPanel_Cloud = SaveDetailsPanel.Build(ui, isCloud: true);
            ui.Button("Load the cloud save", OnClickRestoreCloud, Theme.Confirm, Signs.Down, height: 52);
        }, name: "Cloud").Top(162, down: 254, aside: 22);
        // Starts 20 below the cloud column, which ends at 254 + 162 = 416.
        ui.Column(() =>
        {
            saveDetailsPanel_Local = SaveDetailsPanel.Build(ui, isCloud: false);
            ui.Button("Keep this device's save", OnClickKeepLocal, height: 44);
        }, name: "Local").Top(154, down: 436, aside: 22);
        ui.Box("Whereabouts", () =>
        {
            ui.Shade(Pieces.Inset);
            ui.Label("CloudIsAFolder", Text.Sentence.Sized(14)).Fill(new(34, 34, 14, 6));
            mark(ui).At(Anchor.UpperCenter, 0, -11, 104, 22);
        }).Bottom(62, up: 28, aside: 22);
    }

    void LayFailure(Ui ui)
    {
        ui.Box("Storm", () =>
        {
            ui.Picture(new ModelSprite("StormCloud"), outline: 1.6f).At(Anchor.UpperCenter, 0, -34, 160, 160);
            ui.Picture(Signs.Bolt, colour: Theme.Gold, outline: 1.6f).At(Anchor.LowerCenter, 0, 0, 50, 50);
        }).Tall(112);
        ui.Label("The cloud save couldn't be loaded", Text.Heading.Sized(23));
        // Shown after a failed load only while forceOpenCloudSavePanel is set. ShowPanel clears
        // that flag, so the note stays hidden if the player chose the cloud save himself.
        _brokenSaveNote = ui.Label("LocalSaveBroken", Text.Sentence.Of(Theme.Worse)).Object;
        ui.Label("CloudLoadFailed", Text.Sentence).Tall(42);
        ui.Row(() =>
        {
            // Keeps this game but pauses uploads, until a later load succeeds or the game
            // restarts.
            ui.Button("Cancel", OnClickCancelFromRetryPanel);
            ui.Button("Retry", OnClickRetryFromFailPanel, Theme.Confirm);
        }).Tall(44);
    }

    /// <summary>
    /// Has no buttons, and LoadCloud treats this screen being active as a sign that a download is
    /// running.
    /// </summary>
    static void LayWaiting(Ui ui)
    {
        Treasure(ui).Tall(132);
        ui.Label("Loading your game", Text.Heading.Sized(23));
        Curtain.Dots(ui);
    }

    /// <summary>Builds the picture of a treasure chest on a cloud.</summary>
    static RectTransform Treasure(Ui ui) => ui.Box("Treasure", () =>
    {
        ui.Picture(new ModelSprite("Cloud"), outline: 1.6f).At(Anchor.UpperCenter, 0, -16, 216, 216);
        ui.Picture(new ModelSprite("Chest"), outline: 1.6f).At(Anchor.UpperCenter, 0, 2, 100, 100);
    });
}
