namespace Game;

/// <summary>
/// Lets the window merge all meshes on and below this object when the dungeon has been built. They must not move after that.
/// </summary>
public sealed class StaticBatcher : Component
{
    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += Batch;

    protected override void Disabled() => EventManager.OnDungeonGenerationFinished -= Batch;

    void Batch() => MeshRenderer.KeepStill(Object);
}
