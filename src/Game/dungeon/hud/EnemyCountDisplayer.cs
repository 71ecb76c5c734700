namespace Game;

/// <summary>Shows how many enemies have died, and how many the run has had so far. Summoned enemies count as well.</summary>
public sealed class EnemyCountDisplayer : Component
{
    public Label text;

    int totalEnemyCount, totalEnemyDied;

    public static EnemyCountDisplayer Build(Ui ui) => ui.Part<EnemyCountDisplayer>("Enemy Count", counter =>
    {
        ui.Layer(Pieces.Panel, "Field");
        // The label is so narrow that the numbers wrap to a line below the skull.
        counter.text = ui.Label("", Text.Label.Of(Theme.Cream).Sized(16)).Named("Count").Fill(new(3, 3, 2, 2));
        (counter.text.Wraps, counter.text.LineHeight) = (true, 1.1f);
    });

    protected override void Enabled()
    {
        EventManager.OnAllEnemiesInstantiated += AllEnemiesInstantiated;
        EventManager.OnEnemyDied += EnemyDied;
    }

    protected override void Disabled()
    {
        EventManager.OnAllEnemiesInstantiated -= AllEnemiesInstantiated;
        EventManager.OnEnemyDied -= EnemyDied;
    }

    void AllEnemiesInstantiated()
    {
        totalEnemyCount = EventManager.GetSpawnedEnemyCount();
        Show();
    }

    void EnemyDied(Enemy_Base enemy)
    {
        totalEnemyDied++;
        Show();
    }

    void Show() => text.Text = $"<sprite=9 color=#C2A466> {totalEnemyDied}/{totalEnemyCount}";
}
