/*
 * Decides, each time the section is enabled, which of its two panels to show: the event depends on
 * the invasion of island 0, and the claim panel on the amount waiting in all mines. The claim
 * panel reads that amount again for its own label, and hides itself once the player has collected.
 */
namespace Game;

/// <summary>The parts of the quest menu that invasions unlock: the community event, and the Darizavare from all mines.</summary>
public sealed class QuestMenuCommunityEventsContainerPanel : Component
{
    public SceneObject darizavareClaimPanel, communityEventPanel;

    public static QuestMenuCommunityEventsContainerPanel Build(Ui ui) => ui.Section<QuestMenuCommunityEventsContainerPanel>("Community", part =>
    {
        // The search includes inactive objects, so the menu is found even if it is hidden while
        // this is built.
        part.communityEventPanel = CommunityMissionPanel.Build(ui, part.GetInParents<QuestMenuPanel>(inactive: true)!.Object).Hidden();
        part.darizavareClaimPanel = QuestMenuDarizavareClaimPanel.Build(ui).Object;
    }, hidden: true);

    protected override void Enabled()
    {
        if (EventManager.IsIslandInInvasionMode(0))
            communityEventPanel.SetActive(true);
        // Hide the panel as long as there is hardly anything to collect.
        darizavareClaimPanel.SetActive(EventManager.GetDarizavareAmount(QuestMenuDarizavareClaimPanel.AllIslands) > 1);
    }
}

/// <summary>Lets the player collect the Darizavare from all mines at once.</summary>
public sealed class QuestMenuDarizavareClaimPanel : Component
{
    public const int AllIslands = InvasionGeneralData.AllIslands;

    public SceneObject panel;
    public Label rewardAmountText;
    public Transform particleStartTransform;

    public static QuestMenuDarizavareClaimPanel Build(Ui ui) => ui.Section<QuestMenuDarizavareClaimPanel>("Mined", claim => ui.Row(() =>
    {
        // The panel is the component's own object, so hiding it after a claim removes the whole
        // section.
        claim.panel = claim.Object;
        ui.Picture(new ModelSprite("Crystals"), 50, outline: 1.4f);
        ui.Column(() =>
        {
            ui.Label("Waiting in the mines", Text.Label, Anchor.MiddleLeft);
            claim.rewardAmountText = ui.Label("", Text.Gold.Sized(24), Anchor.MiddleLeft);
        }, gap: 3).Wide();
        claim.particleStartTransform = ui.Button("Collect", claim.ClickClaim, Theme.Confirm, height: 46).Wide(120).Transform;
    }), Pieces.Panel, hidden: true);

    /// <summary>
    /// The panel stays hidden after a claim until the container is enabled again and finds more
    /// than 1 to collect.
    /// </summary>
    public void ClickClaim()
    {
        EventManager.ClaimDarizavare(AllIslands);
        EventManager.PlayClaimCurrencyParticle(particleStartTransform, CurrencyType.Darizavare);
        panel.SetActive(false);
    }

    protected override void Enabled()
    {
        // The amount is read once and captured by the text, so the number stays the same until the
        // panel is enabled again.
        double amount = EventManager.GetDarizavareAmount(AllIslands);
        rewardAmountText.Say(() => "<size=65%><voffset=0.19em><sprite=34></voffset></size>" + Writing.Short(amount));
    }
}
