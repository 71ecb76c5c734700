namespace Game;

partial class NetworkStatusCanvas
{
    /// <summary>
    /// Seconds before the window "Connecting" becomes visible. If the answer comes sooner, the player doesn't notice the wait.
    /// </summary>
    const float Delay = .5f;

    /// <summary>Most seconds that one frame adds to the wait. While the game starts, a single frame can last much longer.</summary>
    const float LongestFrame = .1f;

    public static NetworkStatusCanvas Build(Transform? parent, OnlineServicesBootstrap? onlineServices)
    {
        var ui = Ui.Canvas("Network Status", CanvasOrder.Connection, parent);
        return ui.Here.Object.Add<NetworkStatusCanvas>(canvas =>
            canvas.networkStatusPanel = ui.Screen<NetworkStatusPanel>("Network Status Panel", panel =>
            {
                panel.onlineServicesBootstrap = onlineServices;
                panel.Object.Add<StopsFights>();
                panel.loadingIndicator = Waiting(ui);
                panel.failedPanel = ui.Popup<CanvasGroup>("No Connection", _ =>
                {
                    ui.Picture(new ModelSprite("StormCloud"), 76);
                    ui.Label("No connection", Text.Heading.Sized(25));
                    ui.Label("NoConnectionMessage", Text.Sentence);
                    ui.Row(() =>
                    {
                        ui.Button("Cancel", panel.OnClickCancel);
                        ui.Button("Retry", panel.OnClickRetry, Theme.Confirm);
                    }).Tall(44);
                }, hidden: true).Object;
            }, hidden: true));
    }

    static SceneObject Waiting(Ui ui) => ui.Popup<AppearsLate>("Waiting Sign", sign =>
    {
        ui.Label("Connecting", Text.Heading);
        Curtain.Dots(ui);
        sign.Object.Add<CanvasGroup>();
    }, width: 200).Object;

    /// <summary>Keeps the window invisible for a moment. Meanwhile, the pointer ignores the window.</summary>
    sealed class AppearsLate : Component
    {
        float _waited;

        protected override void Enabled() => _waited = Get<CanvasGroup>()!.Opacity = 0;

        protected override void Frame()
        {
            // Limits a long frame, because an answer that arrives during this frame is only handled in the next one.
            _waited += Math.Min(Clock.RealDelta, LongestFrame);
            Get<CanvasGroup>()!.Opacity = Math.Clamp((_waited - Delay) * 5, 0, 1);
        }
    }
}
