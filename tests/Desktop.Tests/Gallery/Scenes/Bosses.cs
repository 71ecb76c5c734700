using Game;

namespace Desktop.Tests;

/// <summary>
/// All bosses at their true size, by day and from the camera of a fight. Each must be recognisable by what he wears on his head, and his
/// face must be visible.
/// </summary>
public sealed class Bosses : Exhibit
{
    const int Columns = 4;
    const float Wide = 5, High = 5.3f, Distance = 60;

    public override void Build()
    {
        Light(Mood.Day with { FogFrom = 900, FogTo = 1000, Backdrop = Mood.Stage.Backdrop });
        var towards = Vector3.Normalize(ToFightCamera);
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards));
        var up = Vector3.Cross(towards, aside);
        float turn = float.RadiansToDegrees(MathF.Atan2(towards.X, towards.Z));
        var rows = Figures.Enemies.Where(IsBoss).Chunk(Columns).ToList();
        for (int row = 0; row < rows.Count; row++)
        {
            for (int column = 0; column < rows[row].Length; column++)
            {
                var body = Figure.Add(rows[row][column].Name, null, Rank.Boss).Transform;
                body.Position = aside * (Wide * (column - (Columns - 1) / 2f)) + up * (High * ((rows.Count - 1) / 2f - row));
                body.Rotation = Euler(0, turn, 0);
            }
        }
        var middle = Vector3.UnitY * 2.4f;
        float seen = MathF.Max(rows.Count * High + 1, Columns * Wide * GalleryWindow.Height / GalleryWindow.Width);
        Look(middle + towards * Distance, middle, LensFor(seen, Distance));
    }

    /// <summary>Returns whether a model belongs to a boss. Only bosses wear something of their own on their heads.</summary>
    internal static bool IsBoss(Model enemy) => enemy.Word("crown") is not (null or "BossHorns");
}
