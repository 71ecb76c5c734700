namespace Game;

partial class PopUp_DailyReward
{
    const int Days = 7;
    const float DayHeight = 54, DayGap = 5, Track = 26;

    public static PopUp_DailyReward Build(Ui ui) => Build<PopUp_DailyReward>(ui, "Daily Gifts", Game.PopupId.DailyReward, popup =>
    {
        ui.Headline(Theme.Danger, ui.Label("Daily gifts", Text.Title));
        ui.Box("Days", () => popup.BuildDays(ui)).Tall(Days * (DayHeight + DayGap) - DayGap);
        ui.Row(() =>
        {
            ui.Picture(Signs.Clock, 15, Theme.Gold);
            popup.remainingTimeText = ui.Localized(Text.Label.Of(Theme.Cream));
        }, name: "Countdown");
        ui.Row(() =>
        {
            ui.Button("Close", popup.ClosePopup, height: 48).Wide(96);
            popup.claimBtn = ui.Button("Claim", popup.Claim, Theme.Confirm, height: 48)
                .SaysWhy("The next gift isn't ready yet").WaitsForTheTime();
        }, gap: 8);
    });

    void BuildDays(Ui ui)
    {
        const float Step = DayHeight + DayGap, Middle = DayHeight / 2;
        ui.Shade(Pieces.BarBack).At(6, Middle, 6, (Days - 1) * Step);
        for (int day = 1; day < Days; day++)
            sections.Add(ui.Shade(Pieces.Bar(Reached)).At(5, Middle + (day - 1) * Step, 8, Step).Object);
        for (int day = 0; day < Days; day++)
        {
            var dot = ui.Picture(Signs.Dot, colour: Theme.Edge, outline: 1.5f).At(-3, Middle + day * Step - 12, 24, 24);
            ui.Within(dot.Transform, () => ui.Picture(Signs.Star, outline: 1).Fill(new(6)));
            indicators.Add(dot.Object);
            dailyRewardUis.Add(DailyRewardUi.Build(ui).Fill(new(Track, 0, day * Step, (Days - 1 - day) * Step)));
        }
    }
}
