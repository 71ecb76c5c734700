/*
 * Shows the event's progress and the time left at a small, fixed size. The base class calls Fill
 * when the event data changes and ShowTime each second.
 */
namespace Game;

/// <summary>Small card with the event's progress and the time left.</summary>
public sealed class CommunityMissionPanelSmall : CommunityEventCard
{
    /// <summary>
    /// The time ends 15 + 16 = 31 below the top and the bar 6 + 15 = 21 above the bottom, which
    /// uses up the height of 52.
    /// </summary>
    public const float Width = 120, Height = 52;

    public Label eventRemainingTime;

    public static CommunityMissionPanelSmall Build(Ui ui) => ui.Part<CommunityMissionPanelSmall>("Event Card", card =>
    {
        ui.Shade(Pieces.GoldPanel);
        ui.Picture(new ModelSprite("Trophy"), outline: 1.3f).At(-3, -7, 38, 38);
        ui.Label("Guild event", Text.Small.Sized(12), Anchor.MiddleRight).At(Anchor.UpperRight, 8, 4, 78, 13);
        card.eventRemainingTime = ui.Label("", Text.Gold.Sized(15), Anchor.MiddleRight).At(Anchor.UpperRight, 8, 15, 78, 16);
        card.LayBar(ui, 15).Bottom(15, up: 6, aside: 6);
    }).Wide(Width).Tall(Height);

    protected override void Fill() => ShowProgress();

    /// <summary>
    /// The flag can be ignored, because the text is empty while the time is unknown.
    /// </summary>
    protected override void ShowTime(Func<string> left, bool isKnown) => eventRemainingTime.Say(left);
}
