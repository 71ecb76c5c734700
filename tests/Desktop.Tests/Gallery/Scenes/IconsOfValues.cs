/*
 * Looks up sprites by address and shows them in one column of five grids and a line of text. The
 * content has to be read first, because the lookups and the constants table come after it. Many
 * addresses are put together from a prefix and names listed here, so an image that gets a new
 * address in the content needs the same change here. The class icons follow the names of the enum
 * instead, and the flags come from the constants table.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>Icons, frames, badges, banners and flags that data files and screens find by their addresses.</summary>
public sealed class IconsOfValues : Exhibit
{
    /// <summary>
    /// The last part of the address of a frame. There are nine names and the grid of frames has
    /// nine columns, so one rarity fills exactly one row. Whoever adds a name must also widen that
    /// grid.
    /// </summary>
    static readonly string[] Frames =
        ["outline", "background", "accent", "cardOutline", "cardBG", "cardAccent", "backgroundItemCardBig", "accentItemCardBig", "badge"];

    public override void Build()
    {
        GameStart.ReadContent(Shortcut.Content);
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        var table = GameConstants.Instance;
        ui.Column(() =>
        {
            ui.Grid(12, 28, 28, () =>
            {
                // The cast gives the collection expression a type, without which foreach couldn't
                // go through it. The class names come from the enum, so a new class needs an icon
                // under its exact name; NA is left out.
                foreach (string address in (IEnumerable<string>)[
                    .. Enum.GetNames<CharacterClass>().Where(static name => name != "NA").Select(static name => "classes/" + name),
                    "attacks/Melee", "attacks/Ranged", "attacks/Magic",
                    "stats/Damage", "stats/Defence", "stats/Health", "stats/CriticalStrikeChance",
                    "stats/CriticalStrikeDamage", "stats/AttackSpeed", "stats/BlockChance", "stats/DodgeChance",
                    "types/Helm", "types/Gloves", "types/Chest", "types/Boots", "types/Weapon", "types/Shield", "types/Misc",
                    "elements/Normal", "elements/Fire", "elements/Cold", "elements/Lightning", "elements/Poison",
                    "elements/Normal/back", "elements/Fire/back", "elements/Cold/back", "elements/Lightning/back", "elements/Poison/back",
                    "currencies/Gold", "currencies/Diamonds", "currencies/Medal", "currencies/Darizavare"])
                    ui.Picture(Assets.Get<Sprite>("icons/" + address), outline: 1);
            }, gap: 4);
            // Sprite tags put pictures into running text. The amounts beside them show how the
            // pictures line up with digits.
            ui.Label("<sprite=0> 120  <sprite=1> 4  <sprite=2> 7  <sprite=34> 2  <sprite=7> 318  "
                + "<sprite=8> <sprite=10> <sprite=11>  <sprite=9> 12  <sprite=25>", Text.Value).Tall(24);
            ui.Grid(9, 38, 40, () =>
            {
                foreach (string rarity in (string[])["Common", "Rare", "Epic", "Legendary", "Mythic", "Plain"])
                {
                    foreach (string part in Frames)
                        ui.Picture(Assets.Get<Sprite>($"frames/{rarity}/{part}"));
                }
            }, gap: 4);
            // Holds 3 * 5 pictures of tiers, 3 * 2 of buttons and 2 * 2 of markers. These 25 fill
            // two rows of ten and half of a third, so a row can mix the groups.
            ui.Grid(10, 34, 30, () =>
            {
                for (int tier = 1; tier <= 3; tier++)
                {
                    foreach (string part in (string[])["icon", "banner", "map", "indicator", "small"])
                        ui.Picture(Assets.Get<Sprite>($"tiers/{tier}/{part}"));
                }
                foreach (var colour in (string[])["Red", "Blue", "Green"])
                {
                    ui.Picture(Assets.Get<Sprite>($"buttons/ultimate/{colour}/front"));
                    ui.Picture(Assets.Get<Sprite>($"buttons/ultimate/{colour}/back"));
                }
                foreach (string rarity in (string[])["Rare", "Legendary"])
                {
                    ui.Picture(Assets.Get<Sprite>($"markers/{rarity}/back"));
                    ui.Picture(Assets.Get<Sprite>($"markers/{rarity}/arrow"));
                }
            }, gap: 4);
            ui.Grid(2, 186, 34, () =>
            {
                foreach (string banner in (string[])["Victory", "Defeat"])
                    ui.Picture(Assets.Get<Sprite>("banners/" + banner));
            });
            ui.Grid(13, 26, 19, () =>
            {
                foreach (var flag in table.Flags)
                    ui.Picture(flag);
            }, gap: 3);
        }, gap: 7).Fill(new(8, 8, 8, 0));
    }
}
