namespace Game;

partial class DungeonInvasionModeData
{
    /// <summary>Higher tiers bring the dungeons closer together, far above those of the first.</summary>
    public float CalculateDifficultyForTier(DungeonData_SO dung, int tier) => tier switch
    {
        1 => dung.GetRealDifficulty(),
        2 => MathF.Pow(dung.GetRealDifficulty() + 8, .32f) * 1260,
        3 => MathF.Pow(dung.GetRealDifficulty() + 8, .18f) * 11500,
        _ => 0,
    };

    public void SetDungeonValues() => throw new NotImplementedException("Invasions can't be tuned yet.");

    public void SetDifficulty() => throw new NotImplementedException("Invasions can't be tuned yet.");
}
