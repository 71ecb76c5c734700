namespace Game;

/// <summary>Has everything below it merged when the dungeon is finished. Nothing that moves may lie there.</summary>
public sealed class StaticBatcher : Component
{
    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += Batch;

    protected override void Disabled() => EventManager.OnDungeonGenerationFinished -= Batch;

    void Batch() => MeshRenderer.KeepStill(Object);
}
