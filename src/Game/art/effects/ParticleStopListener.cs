namespace Game;

/// <summary>Calls its actions when the particles on the same object have ended.</summary>
public sealed class ParticleStopListener : Component
{
    public Action? action;
    public Action<SceneObject>? actionWithObj;

    /// <summary>Sets the action to call, which replaces the previous action.</summary>
    public void Listen(Action action) => this.action = action;

    protected override void ParticlesStopped()
    {
        action?.Invoke();
        actionWithObj?.Invoke(Object);
    }
}
