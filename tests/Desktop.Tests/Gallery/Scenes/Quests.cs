using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The home screen with a full list of quests, and with a toast about a completed contract.</summary>
public class QuestSummary : Visit
{
    protected static QuestMenuPanel Menu => Scenes.Find<QuestMenuPanel>(inactive: true)!;

    protected override void Play()
    {
        var contracts = EventManager.GetAllContracts();
        contracts[..3].ForEach(static contract => contract.isActive = true);
        contracts[0].OnComplete();
        EventManager.OpenMainMenu();
    }
}

public sealed class QuestsAtTheStart : Visit
{
    protected override void Play() => EventManager.OpenQuestMenuPanel();
}

/// <summary>The quest menu with a side quest, while the Diamonds of a reward fly to their counter.</summary>
public sealed class QuestsClaimed : Visit
{
    protected override void Play()
    {
        Win(10);
        Scenes.Find<QuestManager>()!.mainQuestDatas[0].isClaimed = true;
        EventManager.SaveGame(SaveType.SaveMainQuestData);
        Scenes.Find<QuestManager>()!.Init();
        World.Advance(seconds: 8, frame: .1);
        EventManager.OpenQuestMenuPanel();
        var card = Scenes.Find<QuestMenuMainQuestUi>()!;
        card.CallLater(1, card.OnClickClaim);
    }
}

public class QuestContracts : QuestSummary
{
    protected override void Play()
    {
        base.Play();
        World.Advance(seconds: 4, frame: .1);
        EventManager.OpenQuestMenuPanel();
        Hand.Tap("Contracts");
    }
}

public sealed class QuestExchange : QuestContracts
{
    protected override void Play()
    {
        base.Play();
        Menu.panels.Find(static row => !row.contract.isActive)!.OnClickReroll();
    }
}

public sealed class QuestsFinished : Visit
{
    protected override void Play()
    {
        HeroTour.FinishQuests();
        QuestMenuMainQuestUi.showCompleteUiThisSession = true;
        EventManager.OpenQuestMenuPanel();
    }
}

/// <summary>The home screen with everything at once: the guild's event, a quest, contracts with long texts, and a toast.</summary>
public class QuestsCrowded : GuildVisit
{
    protected override void Look()
    {
        Simulation.Tell("backend.hoursAhead", $"{7 * 24 * Week + 106}");
        ServerTimeManager.Instance.FetchTimeFromServer();
        World.Advance(seconds: 3, frame: .1);
        var manager = Scenes.Find<ContractManager>()!;
        manager.contracts.RemoveAll(static contract => !contract.isBonusContract);
        foreach (int kind in (int[])[ContractKind.NamedDungeonInTime, ContractKind.NamedBoss, ContractKind.CombinedItem, ContractKind.NamedDungeon])
            manager.contracts.Add(manager.contractSOs[kind - 1].CreateNewContract());
        manager.contracts[..4].ForEach(static contract => contract.isActive = true);
        EventManager.OpenMainMenu();
        World.Advance(seconds: 8, frame: .1);
        EventManager.SideQuestStarted(QuestBook.Instance.sideQuests[0]);
    }
}

public sealed class QuestsCrowdedMenu : QuestsCrowded
{
    protected override void Look()
    {
        base.Look();
        EventManager.OnGetDarizavareAmount = static _ => 1234;
        EventManager.OpenQuestMenuPanel();
        var menu = Scenes.Find<QuestMenuPanel>()!;
        menu.scrollRect.SnapTo(menu.sideQuestContainer.Rect, 0, 60);
    }
}

public sealed class QuestsCrowdedContracts : QuestsCrowded
{
    protected override void Look()
    {
        base.Look();
        EventManager.OpenQuestMenuPanel();
        Scenes.Find<QuestMenuPanel>()!.OnSelectTabContracts(true);
        World.Advance(seconds: 4, frame: .1);
        Scenes.Find<ContractManager>()!.contracts[1].OnComplete();
    }
}

/// <summary>The four kinds of toasts, one after the other. The one about a contract has its longest text.</summary>
public sealed class QuestToasts : Visit
{
    float _start;

    public override float[] Moments => [.. Enumerable.Range(0, 4).Select(toast => _start + 2.5f + 3.75f * toast)];

    protected override void Play()
    {
        Simulation.Tell("achievements", "never");
        Win(18);
        // The toast about a completed quest only appears when the camp is loaded. The one about an invasion never appears twice, unless its
        // record is deleted.
        Preferences.Delete("lastSeenInvasionNotification_0");
        Scenes.Load("MainScene");
        World.Advance(seconds: 1.5, frame: .1);
        Scenes.Find<ContractManager>()!.contractSOs[ContractKind.NamedDungeonInTime - 1].CreateNewContract().OnComplete();
        EventManager.SideQuestStarted(QuestBook.Instance.sideQuests[0]);
        _start = (float)Clock.Time;
    }
}

/// <summary>The quest menu while all four currencies fly to their counters.</summary>
public sealed class QuestBursts : Visit
{
    float _start;

    public override float[] Moments => [.. ((float[])[.1f, .3f, .5f, .7f, .85f, 1, 1.15f, 1.3f, 3.6f]).Select(second => _start + second)];

    protected override void Play()
    {
        EventManager.OpenQuestMenuPanel();
        var card = Scenes.Find<QuestMenuMainQuestUi>()!;
        Transform[] places = [card.rewardImg.Transform, card.goToMapBtn.Transform, card.headerText.Transform, card.explanationText.Transform];
        _start = (float)Clock.Time + 1.6f;
        card.CallLater(1.6f, () =>
        {
            foreach (var (currency, place) in Enum.GetValues<CurrencyType>().Zip(places))
            {
                EventManager.IncreaseCurrency(currency, 120);
                EventManager.PlayClaimCurrencyParticle(place, currency);
            }
        });
    }
}
