/*
 * Shows shared buttons in rows on a canvas of their own, above a backdrop. Play first changes the
 * player's state, with gold and notifications, and then builds the rows, so that the buttons find
 * that state when they are initialised. Prices, Videos, Entries and Hero each fill a part of the
 * same column. Hero also changes the data of the first character, which its later rows then
 * display.
 */
using Game;

namespace Desktop.Tests;

/// <summary>The buttons that screens share, in all their states.</summary>
public class SharedButtons : Visit
{
    protected override void Play()
    {
        // This gold alone covers each of the gold prices below, the highest of which is 1500.
        EventManager.IncreaseCurrency(CurrencyType.Gold, 5000);
        EventManager.AddNotification(InGameNotificationType.QuestComplete, 1, 0);
        EventManager.AddNotification(InGameNotificationType.Warrior_Helm, 1, 77);
        var ui = Ui.Canvas("Buttons", order: 60);
        ui.Shade(Pieces.Backdrop);
        ui.Column(() =>
        {
            Prices(ui);
            Videos(ui);
            Entries(ui);
            Hero(ui, State.allCharacters[0]);
        }, gap: 9).Fill(new(10, 10, 10, 0));
    }

    static void Prices(Ui ui)
    {
        ui.Row(() =>
        {
            BuyButton.Build(ui, height: 38).Init(1500, null);
            // A price of zero, as a case of its own.
            BuyButton.Build(ui, height: 38).Init(0, null);
            BuyButton.Build(ui, currency: CurrencyType.Medal, height: 38).Init(12, null);
            var two = BuyButton.Build(ui, height: 38).Wide(130);
            // The second currency has to be known before Init gets the two prices, here 1500 and
            // 20.
            two.currencyType2 = CurrencyType.Diamonds;
            two.Init(1500, 20, null);
        });
        ui.Row(() =>
        {
            BuyButtonCraftPanel.Build(ui, "Craft", CurrencyType.Gold, "NotEnoughDarizavare", 38).Init(900, null);
            BuyButtonCraftPanel.Build(ui, "Craft", CurrencyType.Darizavare, "NotEnoughDarizavare", 38).Init(900, null);
        });
    }

    static void Videos(Ui ui)
    {
        ui.Row(() =>
        {
            Video(ui, "Open");
            var usedUp = Video(ui, "Used Up");
            // Reports as many watched videos as the limiter allows, which uses it up. The loop
            // reads the limit from the limiter, so it follows if the number given in Video
            // changes.
            for (int i = 0; i < usedUp.maxWatchCount; i++)
                usedUp.OnAdWatched();
            var none = AdButton.Build(ui, "Claim", "None");
            // This button has no limiter. It is told that no video is available, and is then
            // disabled as well.
            none.Init(null);
            none.RewardedAvailabilityChanged(false);
            none.IsEnabled = false;
            none.Wide(150);
        });

        static AdLimiter Video(Ui ui, string id)
        {
            // The button is initialised before the limiter is built around it. The id differs
            // between the calls, so the used up videos of one aren't counted under the id of the
            // other.
            var button = AdButton.Build(ui, "Claim", id);
            button.Init(null);
            return AdLimiter.Build(ui, button, id, 3);
        }
    }

    static void Entries(Ui ui) => ui.Row(() =>
    {
        ClosePanelButton.Build(ui, null);
        NotificationUI.Build(ui, ui.PictureButton("Quests", new ModelSprite("Scroll"), null, height: 65),
            InGameNotificationType.QuestComplete);
        // The callback sets the required stage while the button is being built.
        LockedButton.Build(ui, ui.PictureButton("Forge", new ModelSprite("AnvilAndHammer"), null, height: 65),
            static it => it.requiredStage = 4);
        ChangeTierButton.Build(ui, static () => { });
    }).Object.Get<LineGroup>()!.FillsAcross = false;

    static void Hero(Ui ui, Character_Data hero)
    {
        ui.Row(() =>
        {
            foreach (var slot in (EquipmentSlotType[])[EquipmentSlotType.Helm, EquipmentSlotType.Weapon, EquipmentSlotType.Offhand])
                EquipmentSlotButton.Build(ui, slot).Init(null, hero, CharacterPanelOpenedFrom.HeroesPanel);
            // Two slots for combining items, the first open and the second locked, both without an
            // item.
            foreach (bool isLocked in (bool[])[false, true])
                EquipmentSlotButton.Build(ui).InitForCombine(null!, isLocked, null, null);
        }, gap: 12);
        // Raises the skill to level 3 and puts it in the hero's selected slot 2. This has to
        // precede the skill buttons, which get the same hero or skill.
        var skill = hero.skillDatas[0];
        (skill.skillLevel, hero.selectedSkills[2]) = (3, skill);
        ui.Row(() =>
        {
            SkillSelectSlotButton.Build(ui, 2).Init(null!, skill, CharacterPanelOpenedFrom.HeroInspectPanel);
            // Slot 3 gets no skill, to show the empty form beside the filled one.
            SkillSelectSlotButton.Build(ui, 3).Init(null!, null, CharacterPanelOpenedFrom.HeroInspectPanel);
        });
        EngineObject.Instantiate<SkillSelectPanelSkillSelectButtonUI>(SkillSelectPanelSkillSelectButtonUI.Basic, ui.Here)
            .Init(null!, hero, skill);
        ui.Row(() =>
        {
            // The same hero is offered for two purposes, one pair of buttons for each.
            foreach (var purpose in (HeroDetailsPanelOpenPurpose[])[HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine,
                HeroDetailsPanelOpenPurpose.HeroSelectForGroup])
                CharacterEquipUnequipButtons.Build(ui, 38).Init(hero, purpose, 0, null!);
        });
    }
}

public sealed class SharedButtonsTurkish : SharedButtons
{
    protected override string Language => "tr";
}
