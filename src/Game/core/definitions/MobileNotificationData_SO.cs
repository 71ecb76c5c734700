namespace Game;

/// <summary>A reminder that the system shows while the game is closed.</summary>
public class MobileNotificationData_SO : DataAsset
{
    public int notificationID;
    public float delayInMinutes;
    public string title;
    public string text;

    // Names of icons.
    public string smallIcon;
    public string largeIcon;
}
