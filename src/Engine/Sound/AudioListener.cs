namespace Engine;

/// <summary>Marks the position from which the player hears the world. Without an active listener, the main camera is used.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> Listening = [];

    internal static Transform? Ears => Listening.Count > 0 ? Listening[^1].Transform : Camera.Main?.Transform;

    protected override void Enabled() => Listening.Add(this);

    protected override void Disabled() => Listening.Remove(this);
}
