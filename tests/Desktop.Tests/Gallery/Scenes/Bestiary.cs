using Game;

namespace Desktop.Tests;

/// <summary>All enemies except bosses, as minions. Large ones are shrunk, so that the small ones can be judged, too.</summary>
public sealed class Bestiary : Exhibit
{
    const int Columns = 6;

    public override void Build()
    {
        Light(Mood.Stage);
        var lineup = new Lineup(8.4f);
        foreach (var row in Figures.Enemies.Where(static enemy => !Bosses.IsBoss(enemy)).Chunk(Columns))
            lineup.AddRow(1, [.. row.Select(Minion)]);
        lineup.Show();
    }

    static Animator Minion(Model enemy)
    {
        var figure = Fighter(enemy.Name, default, enemy.Skeleton.Frame is "beast" ? 48 : 18, ring: .4f);
        figure.Transform.LocalScale = new(MathF.Min(1, 1.25f / enemy.Size) * (enemy.Skeleton.Frame is "biped" or "box" ? 1 : .8f));
        return figure;
    }
}
