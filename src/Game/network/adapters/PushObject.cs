/// <summary>Starts the service for messages from the server. A desktop has none, so it reports that the registration failed.</summary>
public sealed class PushServiceSettings : Component
{
    public KeyInfo production_ = new();
    public KeyInfo development_ = new();

    /// <summary>The error, or null for a registration that worked.</summary>
    public static event Action<string?>? Registered;

    public static event Action? NotificationReceived;

    /// <summary>The set in use.</summary>
    public KeyInfo Keys => production_;

    /// <summary>The door through which a push service would hand a message in.</summary>
    public static void Receive() => NotificationReceived?.Invoke();

    protected override void Start() => Registered?.Invoke("there is no push service on this machine");

    /// <summary>What a push service knows the game by.</summary>
    public sealed class KeyInfo
    {
        public string ApplicationKey = "";
        public string ClientKey = "";
        public string AndroidSenderId = "";
    }
}

/// <summary>Logs what the push service reports.</summary>
public sealed class PushObject : Immortal<PushObject>
{
    protected override void OnCreated()
    {
        if (Existing == this) base.OnCreated();
        else GameObject.Destroy();
    }

    protected override void OnEnabled()
    {
        PushServiceSettings.Registered += OnRegistration;
        PushServiceSettings.NotificationReceived += OnNotificationReceived;
    }

    protected override void OnDisabled()
    {
        PushServiceSettings.Registered -= OnRegistration;
        PushServiceSettings.NotificationReceived -= OnNotificationReceived;
    }

    private void OnRegistration(string? error) => Log.Info(error == null ? "OnRegistrationSucceeded" : $"OnRegistrationFailed:{error}");

    private void OnNotificationReceived() => Log.Info("OnNotificationReceived");
}
