namespace Game;

/// <summary>A reminder that the operating system shows after some time, even if the game is closed.</summary>
public class MobileNotificationData_SO : DataAsset
{
    public int notificationID;
    public float delayInMinutes;
    public string title;
    public string text;

    public string smallIcon;
    public string largeIcon;
}
