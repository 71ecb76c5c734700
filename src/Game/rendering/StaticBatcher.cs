namespace Game;

/// <summary>Merges the meshes of all its child objects when the dungeon has been built. None of these objects may move.</summary>
public sealed class StaticBatcher : Component
{
    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += Batch;

    protected override void Disabled() => EventManager.OnDungeonGenerationFinished -= Batch;

    void Batch() => MeshRenderer.KeepStill(Object);
}
