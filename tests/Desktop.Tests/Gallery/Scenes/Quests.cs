using Game;

namespace Desktop.Tests;

/// <summary>The home screen with a full summary and a toast.</summary>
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

/// <summary>With the side quest, and Diamonds on their way to the counter.</summary>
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
        global::Tests.HeroTour.FinishQuests();
        QuestMenuMainQuestUi.showCompleteUiThisSession = true;
        EventManager.OpenQuestMenuPanel();
    }
}

/// <summary>Everything at once: an event, full mines, the side quest, the contracts with the longest texts, and a toast.</summary>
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
