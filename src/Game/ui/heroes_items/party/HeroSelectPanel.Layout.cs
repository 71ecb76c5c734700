/*
 * Builds the roster screen, hidden at first, with rows of three hero cards below a head for the
 * count and the sort order.
 */
namespace Game;

partial class HeroSelectPanel
{
    public static HeroSelectPanel Build(Ui ui) => ui.Screen<HeroSelectPanel>("Hero Select Panel", roster =>
    {
        ui.WideBackdrop();
        roster.HerosScrollRect = ui.List(PooledHeroCardView.Card, 3, HeroCardUi.Width, HeroCardUi.Height, gap: 7, new(0, 0, 8, 12))
            .Fill(new(0, 0, ScreenParts.BelowHead, 0));
        // The panel itself supplies the list's entries, through GetData.
        roster.HerosScrollRect.Provider = roster;
        roster.closeButton = ui.BackButton(roster);
        roster.heroCountText = ui.ListHead("Heroes", roster.SortOrderChanged, ScreenParts.OrdersOfHeroes);
    }, hidden: true);
}
