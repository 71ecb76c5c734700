/*
 * Leads through screens of the game as tours or single scenes. A ShellTour lists actions in Stops;
 * Play sets the starting time, Move runs one action per second from then on, and Moments places a
 * picture shortly before the next action. State carries over from stop to stop, so their order
 * matters wherever a stop presses a button or closes a window that an earlier one has opened.
 * HomeScreen needs no stops and does its work in Play.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>Shows several screens of the real game one after the other, with a picture of each.</summary>
public abstract class ShellTour : Visit
{
    /// <summary>
    /// Game time of the first stop. Play sets it, so Moments is meaningful only afterwards.
    /// </summary>
    float _start;
    /// <summary>
    /// Index of the stop to run next.
    /// </summary>
    int _next;

    /// <summary>
    /// Stop 2 runs at _start + 2 and has its picture at _start + 2.95, just before stop 3 replaces
    /// it.
    /// </summary>
    public override float[] Moments => [.. Stops.Select((_, number) => _start + number + .95f)];

    /// <summary>
    /// Evaluated anew at each access, also while the tour runs, so it has to keep its length and
    /// order throughout.
    /// </summary>
    protected abstract Action[] Stops { get; }

    public override void Move(float time)
    {
        // At most one stop runs per call, even if time has jumped. The index advances before the
        // action is invoked, so an action that throws isn't repeated.
        if (_next < Stops.Length && time >= _start + _next)
            Stops[_next++]();
        // Some screens stop the game time. The gallery needs it for the times of its pictures, so let it go on.
        Scenes.FindAll<Component>().ForEach(Clock.LetGo);
    }

    /// <summary>
    /// Leaves 1.5 seconds before the first stop. Overrides that let time pass should call this
    /// last, or the stops would fall due too early.
    /// </summary>
    protected override void Play() => _start = (float)Clock.Time + 1.5f;

    protected static void Show(uint id, object? payload)
    {
        // Closes the popup found from the previous stop, if there is one, before the next opens.
        Scenes.Find<Popup_Base>()?.ClosePopup();
        EventManager.ShowPopup(id, payload);
    }

    /// <summary>Presses a button without letting time pass, unlike the methods of <see cref="Hand"/>.</summary>
    protected static void Press(string what) => Hand.Find(what).GetInParents<Button>()!.Clicked.Raise();
}

/// <summary>The home screen with a quest, badges and locked buttons.</summary>
public class HomeScreen : Visit
{
    /// <summary>
    /// The state is filled while the main menu is there, which is then closed and opened again to
    /// show it.
    /// </summary>
    protected override void Play()
    {
        Win(3);
        // The hired heroes take the places 0 and 2 of the group.
        EventManager.CharacterInSelectedGroupChanged(HeroTour.Hire(CharacterClass.Mage, Rarity.Epic), 0);
        EventManager.CharacterInSelectedGroupChanged(HeroTour.Hire(CharacterClass.Rogue, Rarity.Rare), 2);
        State.lastEnteredDungeonId = State.allDungeons[3].id;
        foreach (var (currency, amount) in ((CurrencyType, double)[])[(CurrencyType.Gold, 12_400), (CurrencyType.Diamonds, 385)])
            EventManager.IncreaseCurrency(currency, amount);
        EventManager.AddNotification(InGameNotificationType.QuestComplete, 1, 0);
        EventManager.AddNotification(InGameNotificationType.ExpeditionComplete, 1, 0);
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
        // This much gold earns an achievement. Wait until the message about it has disappeared.
        World.Advance(seconds: 3, frame: .1);
    }
}

public sealed class HomeScreenTurkish : HomeScreen
{
    protected override string Language => "tr";
}

/// <summary>The five popups of the camp. The one about the guild's event is shown in all its forms.</summary>
public class Popups : ShellTour
{
    /// <summary>
    /// Data that a popup displays is set before Show opens it.
    /// </summary>
    protected override Action[] Stops =>
    [
        static () =>
        {
            (OfflineEarningsManager.Instance.expeditionData.accumulatedGold, State.lastCloseTime) = (48_250, Clock.UtcNow.AddHours(-7.5));
            Show(PopupId.OfflineEarnings, null);
        },
        static () => Show(PopupId.Reward, new PopUpRewardData
        {
            header1Text = "A refund", header2Text = "The forge has changed", footerText = "What you have paid too much comes back.",
            infoText = "For three items", rewardText = "<sprite=0>1.2M", buttonText = "Thank you",
        }),
        static () =>
        {
            // Starts the calendar over, so that the popup doesn't depend on earlier rewards.
            Calendar.DebugResetEvent();
            Show(PopupId.DailyReward, Calendar);
        },
        static () => Show(PopupId.Notification, Calendar.GetRewardSoForDay(1)),
        static () => Event(CommunityEventRewardType.Currency, weeksAgo: 1),
        static () => Event(CommunityEventRewardType.Item, weeksAgo: 2),
        static () =>
        {
            // These assignments replace the handlers and aren't undone, so they also hold for the
            // two stops that follow.
            EventManager.OnDoesCommunityEventRewardHasRemainingTime = static () => true;
            EventManager.OnGetCommunityEventRewardRemainingDuration = static () => TimeSpan.FromHours(47);
            Event(CommunityEventRewardType.Timed, weeksAgo: 3);
        },
        static () => Event(CommunityEventRewardType.Chest, weeksAgo: 4),
        static () => Event(null, weeksAgo: 5),
    ];

    static DailyRewardManager Calendar => Scenes.Find<DailyRewardManager>()!;

    /// <param name="kind">Kind of the reward. Null if the guild has failed, so that there is none.</param>
    static void Event(CommunityEventRewardType? kind, int weeksAgo)
    {
        // Differs from stop to stop: 124 for one week ago, 620 for five.
        CommunityEventManager.Instance!.communityEventSaveData.lastJoinedEventContributionAmount = 124 * weeksAgo;
        Show(PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
        {
            communityEventReward = Assets.All<CommunityEventReward_SO>().FirstOrDefault(reward => reward.rewardType == kind),
            isSuccesfull = kind is not null,
            leaderboardVersion = $"{Clock.UtcNow.AddDays(-7 * weeksAgo):yyyy-MM-dd}",
        });
        // The popup must already be open here. The finished task supplies the percentage without a
        // server: 83.4 for a failed event, otherwise 100.
        _ = Scenes.Find<PopUp_CommunityEventReward>()!.SetCompletePercentage(Task.FromResult(kind is null ? 83.4 : 100));
    }
}

public sealed class PopupsTurkish : Popups
{
    protected override string Language => "tr";
}

/// <summary>The settings, and the windows of the simulated services.</summary>
public class SettingsAndServices : ShellTour
{
    /// <summary>
    /// A chain in which most stops first answer or close the window that the previous one left
    /// open. Moving or removing one makes the Press calls after it look for buttons that aren't
    /// there.
    /// </summary>
    protected override Action[] Stops =>
    [
        static () => Press("Settings Button"),
        static () => Press("Links/Support"),
        static () =>
        {
            // The support window lies within the settings, so it is closed first, then the
            // settings, and then the consent window opens.
            Press("Link/Window/OK");
            Press("Settings Panel/Window/CloseButton");
            Scenes.Find<ConsentManager>()!.ShowFirstLayer();
        },
        static () => Press("Details"),
        static () =>
        {
            Press("Save");
            EventManager.RequestPermission();
            AchievmentsManager.Instance!.KillSurpriseBoss();
        },
        static () =>
        {
            Press("Allow");
            // First the backend doesn't answer, and in the next stop it fails, so that both states
            // of the connection get their picture.
            Simulation.Tell("backend", "never");
            ServerTimeManager.Instance.FetchTimeFromServer();
        },
        static () =>
        {
            Simulation.Tell("backend", "fail");
            ServerTimeManager.Instance.FetchTimeFromServer();
        },
        static () =>
        {
            Press("Cancel");
            EventManager.ShowRewardedAd(static () => { }, "Gallery");
        },
    ];
}

public sealed class SettingsAndServicesTurkish : SettingsAndServices
{
    protected override string Language => "tr";
}

/// <summary>The loading screen for each landscape, and for the return to the camp.</summary>
public class LoadingScreens : ShellTour
{
    /// <summary>
    /// Pictures are taken .4 seconds after each stop instead of .95.
    /// </summary>
    public override float[] Moments => [.. base.Moments.Select(static moment => moment - .55f)];

    /// <summary>
    /// Keeps the first dungeon of each biome. The appended one adds a stop only if its biome hasn't
    /// occurred yet, and the last stop has no dungeon.
    /// </summary>
    protected override Action[] Stops =>
    [
        .. State.allDungeons.Append(OfflineEarningsManager.Instance.dungeons[0].dungeonSO).DistinctBy(static dungeon => dungeon.biome)
            .Select(Towards),
        Towards(null),
    ];

    /// <summary>
    /// Returns an action and opens nothing itself, so that the panel appears when its stop is due.
    /// </summary>
    static Action Towards(DungeonData_SO? dungeon) => () => EventManager.OpenLoadingPanel("MainScene", dungeon);
}

public sealed class LoadingScreensTurkish : LoadingScreens
{
    protected override string Language => "tr";
}

/// <summary>The pause menu with all six forms of its card about the current dungeon, and then the settings in front of it.</summary>
public class Pause : ShellTour
{
    /// <summary>
    /// The pause menu opened by the first stop stays open for the cards, which are redrawn in it,
    /// and for the settings at the end.
    /// </summary>
    protected override Action[] Stops =>
    [
        static () => Press("Status Panel/Pause"),
        static () =>
        {
            static MainQuest Quest() => new(new() { dungeonId = State.allDungeons[1].id, index = 14 }, new());
            // The quest is supplied only while this card is drawn. Without the removal, the
            // handler would still answer during the later cards.
            EventManager.OnGetMainQuest += Quest;
            Card(State.allDungeons[1], static _ => { });
            EventManager.OnGetMainQuest -= Quest;
        },
        static () => Card(OfflineEarningsManager.Instance.dungeons[0].dungeonSO, static _ => { }),
        static () => Card(State.allDungeons[2], static it =>
            (it.isInInvasionMode, it.isInvaded, it.highestCompletedTier, it.lastCompletedTier) = (true, true, 1, 0)),
        static () => Card(State.allDungeons[3], static it =>
            (it.isInInvasionMode, it.highestCompletedTier, it.lastCompletedTier) = (true, 0, 0)),
        static () => Card(State.allDungeons[4], static it =>
            (it.isInInvasionMode, it.highestCompletedTier, it.lastCompletedTier) = (true, 1, 1)),
        static () => Press("Settings"),
    ];

    protected override void Play()
    {
        // The pause button belongs to a running dungeon, so one is started and given 5 seconds
        // before the base class sets the time of the first stop.
        EventManager.StartDungeon(State.allDungeons[0]);
        World.Advance(seconds: 5, frame: .05);
        base.Play();
    }

    static void Card(DungeonData_SO dungeon, Action<DungeonInvasionModeData> prepare)
    {
        // The dungeon's own invasion data is changed, and before Show, which picks the form of the
        // card. Each stop uses a different dungeon, so the changes don't mix.
        prepare(dungeon.InvasionModeData);
        Scenes.Find<PauseMenuLocationIndicator>()!.Show(dungeon);
    }
}

public sealed class PauseTurkish : Pause
{
    protected override string Language => "tr";
}
