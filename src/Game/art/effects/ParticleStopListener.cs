namespace Game;

/// <summary>Tells when the particles beside it have ended.</summary>
public sealed class ParticleStopListener : Component
{
    public Action? action;
    public Action<SceneObject>? actionWithObj;

    /// <summary>Only the last one who asked hears of it.</summary>
    public void Listen(Action action) => this.action = action;

    protected override void ParticlesStopped()
    {
        action?.Invoke();
        actionWithObj?.Invoke(Object);
    }
}
