/*
 * Connects the pooled list to the ranking's cards: each data object carries one entry, and a
 * reused row passes it to its card, which replaces what the row showed before.
 */
namespace Game;

public sealed class PooledLeaderboardCardData(LeaderboardEntry entry) : CellData
{
    public LeaderboardEntry entry = entry;
}

public sealed class PooledLeaderboardCardView : CellView
{
    public static readonly Template Row = Ui.Template<PooledLeaderboardCardView>("Rank Row", static (ui, view) =>
        view.leaderboardOtherUserCard = LeaderboardOtherUserCard.Lay(ui, isOwn: false));

    public LeaderboardOtherUserCard leaderboardOtherUserCard;

    public override void SetData(CellData data)
    {
        base.SetData(data);
        // The cast needs data made by CreatePooledItemDataList.
        Init((PooledLeaderboardCardData)data);
    }

    public void Init(PooledLeaderboardCardData data) => leaderboardOtherUserCard.Init(data.entry);
}
