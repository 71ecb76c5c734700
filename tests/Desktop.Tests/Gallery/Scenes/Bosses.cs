using Game;

namespace Desktop.Tests;

/// <summary>
/// Everybody who leads a dungeon, at his true size, by day and from where a player looks at him: his sign must tell him, and his face must show.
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

    /// <summary>Wears a sign of his own.</summary>
    internal static bool IsBoss(Model enemy) => enemy.Word("crown") is not (null or "BossHorns");
}
