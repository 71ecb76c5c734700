using System.Runtime;
using Game;

namespace Desktop;

/// <summary>Avoids full garbage collections in dungeons, because they would interrupt the game.</summary>
sealed class Collector : IDisposable
{
    /// <summary>Bytes by which the heap may grow in a dungeon before full collections are allowed again.</summary>
    const long MostGrowth = 128 << 20;

    readonly GCLatencyMode _usual = GCSettings.LatencyMode;
    long? _limit;

    /// <summary>Adapts the garbage collector to what the game is doing. Meant to be called in every frame.</summary>
    public void Follow()
    {
        var run = InGameStats.Instance is { dungeonCompleted: false } ? GlobalVariables.Instance.gameState : GameState.NA;
        bool isFighting = run == GameState.InGameScene;
        _limit = isFighting ? _limit ?? GC.GetTotalMemory(false) + MostGrowth : null;
        var mode = isFighting && GC.GetTotalMemory(false) < _limit ? GCLatencyMode.LowLatency
            // No background collections while a dungeon loads: one of them could still be running when the fight begins.
            : run == GameState.LoadingGameScene ? GCLatencyMode.Batch
            : _usual;
        if (GCSettings.LatencyMode != mode)
            GCSettings.LatencyMode = mode;
    }

    public void Dispose() => GCSettings.LatencyMode = _usual;
}
