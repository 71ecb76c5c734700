namespace Game;

/// <summary>Keeps the progress of each achievement, from 0 to its target, and shows a notice when an achievement is earned.</summary>
public sealed class SimulatedAchievements() : StandIn<Dictionary<string, double>>("achievements"), IAchievements
{
    public SimulatedScreens screens;
    public IGameAccount account;

    public bool IsEarned(string id) => Progress(id) >= Target(id);

    public double Progress(string id) => Memory.GetValueOrDefault(id);

    public void ReportProgress(string id, double percent) => Change(id, before => Math.Max(before, Target(id) * percent / 100));

    public void Increment(string id, int steps) => Change(id, before => before + Math.Max(0, steps));

    void Change(string id, Func<double, double> change)
    {
        if (!account.IsSignedIn || IsEarned(id))
            return;
        Answer("report", () =>
        {
            if (IsEarned(id))
                return;
            Memory[id] = Math.Min(Target(id), change(Progress(id)));
            var now = Memory.ToArray();
            Remember(() => new(now));
            if (IsEarned(id))
                screens.Strip(new ModelSprite("Trophy"), Words("Achievement_" + id), Words($"Achievement_{id}_How"));
        });
    }

    static double Target(string id) => Math.Max(1, AchievmentsManager.All.First(one => one.GoogleId == id).Target);

    static string Words(string key) => Localizer.GetLocalizedString(LocalizationTable.Notifications, key);
}
