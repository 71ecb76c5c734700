namespace Game;

/// <summary>
/// Logs the player in to the game's server with an id of this device, and asks the server for the time. Doesn't repeat failed requests.
/// </summary>
public sealed class BackendSessionManager : Component
{
    const string NameKey = "username", CountryKey = "countryCode", DeviceKey = "deviceId";

    public static BackendSessionManager? instance;

    public string? displayname, countryCode;

    IBackend _backend;

    // Callbacks of the latest login and of the latest request for the time. Each new request replaces the older callback.
    Action<bool>? _loginAction;
    Action<bool, DateTime>? _timeResult;

    public string? CountryCode => countryCode;

    /// <summary>Random id of this device. It is created on first use and says nothing about the device itself.</summary>
    static string DeviceId
    {
        get
        {
            if (Preferences.GetText(DeviceKey) == "")
                Preferences.Set(DeviceKey, Guid.NewGuid().ToString("N"));
            string id = Preferences.GetText(DeviceKey);
            Secrets.Learn(id);
            return id;
        }
    }

    public void LoginIfNotLoggedIn(Action<bool> action)
    {
        if (_backend.IsLoggedIn)
            action(true);
        else
            Login(action);
    }

    public void Login(Action<bool>? loginAction)
    {
        _loginAction = loginAction;
        _backend.Login(DeviceId, OnLoginSuccess, OnLoginFail);
    }

    public void GetServerTime(Action<bool, DateTime> timeResult)
    {
        _timeResult = timeResult;
        _backend.GetTime(GetServerTimeComplete, GetServerTimeFail);
    }

    public void UpdateUsername(string username) => _backend.SetDisplayName(username, OnDisplayNameUpdated, OnDisplayNameUpdateFailed);

    public void LoadName()
    {
        displayname = Preferences.GetText(NameKey) is { Length: > 0 } name ? name : null;
        Secrets.Learn(displayname);
    }

    protected override void Created()
    {
        instance = instance.OrNull() ?? this;
        _backend = Outside.Service<IBackend>();
    }

    protected override void Enabled()
    {
        LoadName();
        if (Preferences.Has(CountryKey))
            GlobalVariables.Instance.CountryCode = countryCode = Preferences.GetText(CountryKey);
    }

    void OnLoginSuccess(BackendLogin result)
    {
        if (result.IsNewAccount)
            UpdateUsername("Player_" + Dice.Range(10_000_000, 90_000_000));
        if (result.Locations is [var country, ..])
        {
            GlobalVariables.Instance.CountryCode = countryCode = country;
            if (country is null)
                Preferences.Delete(CountryKey);
            else
                Preferences.Set(CountryKey, country);
            Preferences.FlushLater();
        }
        _loginAction?.Invoke(true);
    }

    void OnLoginFail(string error)
    {
        CustomDebug.Log("Login failed: " + error);
        _loginAction?.Invoke(false);
    }

    void OnDisplayNameUpdated(string name)
    {
        Preferences.Set(NameKey, name);
        LoadName();
    }

    static void OnDisplayNameUpdateFailed(string error) => CustomDebug.Log("The name could not be changed: " + error);

    void GetServerTimeFail(string error) => _timeResult!(false, DateTime.MinValue);

    void GetServerTimeComplete(DateTime time)
    {
        _timeResult!(true, time);
        CustomDebug.Log($"Server time: {time:O}");
    }
}
