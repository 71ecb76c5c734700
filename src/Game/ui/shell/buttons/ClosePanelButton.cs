namespace Game;

/// <summary>Closes a screen. Before that, runs the actions that were set since the screen was opened.</summary>
public sealed class ClosePanelButton : Component
{
    public SceneObject? panelToClose;

    /// <summary>Another button that closes the screen, too.</summary>
    public Button? secondCloseButton;

    Action? closeActions;

    /// <summary>
    /// Builds the button, on an object called "CloseButton". Handlers that the layout binds to the button run before the screen closes.
    /// </summary>
    /// <param name="sign">Icon of the button. If null, the back arrow is used.</param>
    public static ClosePanelButton Build(Ui ui, SceneObject? panelToClose, Sign? sign = null, float size = 40) =>
        On(ui.SignButton(sign ?? Signs.Back, null, size: size).Named("CloseButton"), panelToClose);

    /// <summary>Turns an existing button into one that closes a screen.</summary>
    public static ClosePanelButton On(Button button, SceneObject? panelToClose)
    {
        button.Get<ButtonOnClickSfx>()?.sfxId = ButtonOnClickSfx.Back;
        return button.Object.Add<ClosePanelButton>(close => close.panelToClose = panelToClose);
    }

    /// <summary>
    /// Adds an action to run once, when this button closes the screen. Actions run in the order in which they were added, and are dropped
    /// if the screen closes in another way.
    /// </summary>
    public void SetCloseAction(Action action)
    {
        closeActions += action;
        CustomDebug.Log("Set close action : " + action.Method.Name);
    }

    public void OnClick()
    {
        if (closeActions is { } actions)
        {
            CustomDebug.Log("Parent name : " + Transform.Parent?.Object.Name);
            closeActions = null;
            actions();
        }
        panelToClose.OrNull()?.SetActive(false);
    }

    protected override void Created()
    {
        Get<Button>()!.Clicked.Add(OnClick);
        secondCloseButton?.Clicked.Add(OnClick);
    }

    protected override void Disabled() => closeActions = null;
}
