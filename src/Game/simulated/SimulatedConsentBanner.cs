namespace Game;

/// <summary>
/// Asks for the player's consent and saves the answer. The setting "consent.answer = accept" or "refuse" answers the question of the first
/// launch.
/// </summary>
public sealed class SimulatedConsentBanner() : StandIn<Dictionary<string, bool>>("consent"), IConsentBanner
{
    const float Width = 372;

    static readonly BannerStyle Usual = new(20, 14, Theme.White, Theme.Gold, "");

    public SimulatedScreens screens;

    public IReadOnlyList<(string id, bool isGiven)> Decisions =>
        [.. Services.Select(service => (service.id, Memory.GetValueOrDefault(service.id)))];

    static ServiceSettings Ids => ServiceSettings.Instance;

    static (string id, string words)[] Services =>
    [
        (Ids.analyticsConsentId, "App analytics"), (Ids.attributionConsentId, "Ad tracking"), (Ids.socialConsentId, "Social networks"),
        (Ids.onlineConsentId, "Online services"),
    ];

    public void Initialize(Action<bool> ready, Action<string> failed) => Answer("start", () =>
    {
        if (Memory.Count == 0 && Told.Text("consent.answer") is "accept" or "refuse")
            Decide(_ => Told.Text("consent.answer") == "accept");
        ready(Memory.Count == 0);
    }, failed);

    public void ShowFirstLayer(BannerStyle? style, Action dismissed) => screens.Dialog("Consent Banner", (ui, close) =>
    {
        style ??= Usual;
        var done = close + dismissed;
        if (Assets.Find<Sprite>(style.HeaderImage) is { } header)
            ui.Picture(header).Wide().Tall(100);
        ui.Label("Your privacy", Text.Heading.Sized(style.TitleSize).Of(style.Text), Anchor.MiddleLeft);
        // The style is made for the screen of a phone. Here, its message would be too small and its link too dark, so both are adjusted.
        ui.Label("ConsentMessage", Text.Sentence.Sized(Math.Max(style.MessageSize, Usual.MessageSize)).Of(style.Text), Anchor.UpperLeft);
        ui.Button("", () => ShowSwitches(saved: done, closed: null), Theme.Panel, Signs.Cog, height: 34,
            more: () => ui.Label("Choose for each service", Text.Label.Of(style.Link.Lighter(.6f)))).Named("Details");
        ui.Row(() =>
        {
            ui.Button("Decline", () => Conclude(_ => false, done));
            ui.Button("Accept", () => Conclude(_ => true, done), Theme.Confirm);
        }).Tall(44);
    }, Width);

    public void ShowSecondLayer(Action dismissed) => ShowSwitches(dismissed, dismissed);

    public void PromptForTracking(Action<TrackingStatus> answer) =>
        Answer("tracking", () => answer(TrackingStatus.Authorized), _ => answer(TrackingStatus.Denied));

    void ShowSwitches(Action saved, Action? closed) => screens.Dialog("Consent Details", (ui, close) =>
    {
        ui.Label("Who may receive your data?", Text.Heading).Tall(30);
        ui.SignButton(Signs.Close, close + closed, Theme.Danger, 38).At(Anchor.UpperRight, -8, -12, 38, 39);
        var switches = Services.ToDictionary(
            static service => service.id, service => ui.Switch(service.words, isOn: Memory.GetValueOrDefault(service.id)));
        ui.Button("Save", () => Conclude(id => switches[id].IsOn, close + saved), Theme.Confirm);
    }, Width);

    void Conclude(Func<string, bool> isGiven, Action then)
    {
        Decide(isGiven);
        then();
    }

    void Decide(Func<string, bool> isGiven)
    {
        foreach (var (id, _) in Services)
            Memory[id] = isGiven(id);
        Remember();
    }
}
