using Game;

namespace Desktop.Tests;

/// <summary>Every enemy, as a minion.</summary>
public sealed class Bestiary : Exhibit
{
    public override void Build()
    {
        Light(Mood.Stage);
        const int Columns = 6;
        Look(new(0, 13, 46), new(0, 7.2f, 0), 17.6f);
        int at = 0;
        foreach (var enemy in Figures.Enemies)
        {
            var place = new Vector3((at % Columns - (Columns - 1) / 2f) * 1.32f, (7 - at / Columns) * 1.78f, 0);
            var figure = Fighter(enemy.Name, place, enemy.Skeleton.Frame is "beast" ? 48 : 18, ring: .4f);
            // One size for all, so that small ones can be judged too.
            figure.Transform.LocalScale = new(MathF.Min(1, 1.25f / enemy.Size) * (enemy.Skeleton.Frame is "biped" or "box" ? 1 : .8f));
            at++;
        }
    }
}
