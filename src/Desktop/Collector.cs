using System.Runtime;
using Game;

namespace Desktop;

/// <summary>
/// Keeps full collections out of fights. Little garbage alone would not: a track that is made beside the game, a large save or what has
/// survived the loading can each use up a budget of the runtime at any moment.
/// </summary>
sealed class Collector : IDisposable
{
    /// <summary>Bytes by which the heap may grow in a fight. Only one that goes on for hours gets there, and is then collected as usual.</summary>
    const long MostGrowth = 128 << 20;

    readonly GCLatencyMode _usual = GCSettings.LatencyMode;
    long? _limit;

    /// <summary>After every frame.</summary>
    public void Follow()
    {
        var run = InGameStats.Instance is { dungeonCompleted: false } ? GlobalVariables.Instance.gameState : GameState.NA;
        bool isFighting = run == GameState.InGameScene;
        _limit = isFighting ? _limit ?? GC.GetTotalMemory(false) + MostGrowth : null;
        var mode = isFighting && GC.GetTotalMemory(false) < _limit ? GCLatencyMode.LowLatency
            // One that was begun in the background would run on into the fight.
            : run == GameState.LoadingGameScene ? GCLatencyMode.Batch
            : _usual;
        if (GCSettings.LatencyMode != mode)
            GCSettings.LatencyMode = mode;
    }

    public void Dispose() => GCSettings.LatencyMode = _usual;
}
