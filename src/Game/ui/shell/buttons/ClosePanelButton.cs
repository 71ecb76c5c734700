namespace Game;

/// <summary>Closes a screen, after whatever that screen has asked to be done when it was opened.</summary>
public sealed class ClosePanelButton : Component
{
    public SceneObject? panelToClose;

    /// <summary>Does the same, such as the veil around a window.</summary>
    public Button? secondCloseButton;

    Action? closeActions;

    /// <summary>Its object is "CloseButton". What the layout binds to it comes before the closing.</summary>
    /// <param name="sign">None: the arrow that leads back.</param>
    public static ClosePanelButton Build(Ui ui, SceneObject? panelToClose, Sign? sign = null, float size = 40) =>
        On(ui.SignButton(sign ?? Signs.Back, null, size: size).Named("CloseButton"), panelToClose);

    /// <summary>Any button can be one.</summary>
    public static ClosePanelButton On(Button button, SceneObject? panelToClose)
    {
        button.Get<ButtonOnClickSfx>()?.sfxId = ButtonOnClickSfx.Back;
        return button.Object.Add<ClosePanelButton>(close => close.panelToClose = panelToClose);
    }

    /// <summary>Runs once, at the next close, after those that were set before it.</summary>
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
