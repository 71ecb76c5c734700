namespace Engine;

/// <summary>The player's ears. Where none is switched on, they are at the main camera.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> Listening = [];

    internal static Transform? Ears => Listening.Count > 0 ? Listening[^1].Transform : Camera.Main?.Transform;

    protected override void Enabled() => Listening.Add(this);

    protected override void Disabled() => Listening.Remove(this);
}
