namespace Game;

/// <summary>
/// Marks all meshes on and below this object as motionless when the dungeon has been built, so that they can be merged for drawing. They
/// must not move after that.
/// </summary>
public sealed class StaticBatcher : Component
{
    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += Batch;

    protected override void Disabled() => EventManager.OnDungeonGenerationFinished -= Batch;

    void Batch() => MeshRenderer.KeepStill(Object);
}
