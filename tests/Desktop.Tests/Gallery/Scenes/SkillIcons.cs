/*
 * Lays out one canvas that shows icons in labelled groups, so that a missing or unsuitable picture
 * stands out. Build registers the icons, shades the canvas and fills a single column from top to
 * bottom. The skills and upgrades go through Things, which puts each picture on a coloured plate,
 * while the other groups draw their sprites directly into a grid. Sprites are looked up by
 * address, so the texts in the lists are keys as well as names.
 */
using Game;

namespace Desktop.Tests;

/// <summary>What stands for skills, for the upgrades that Medals buy, and for values, elements and world tiers.</summary>
public sealed class SkillIcons : Exhibit
{
    public override void Build()
    {
        // Comes before the first Assets.Get below, as all the sprites of this scene are fetched
        // while the column is being filled.
        Icons.Register();
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        ui.Column(() =>
        {
            ui.Label("Skills", Text.Heading);
            Things(ui, "icons/skills/", Theme.Travel,
                "Shield Bash", "Cleave", "Iron Skin", "Battle Roar", "Ember Strike", "Weapon Master", "Sunder", "Brace", "Reaping Swing", "Leaping Slam",
                "Rallying Banner", "Whirlwind", "Earthbreaker", "Fire Bolt", "Frost Nova", "Quick Thinking", "Chain Spark", "Mending Light", "Kindling",
                "Venom Cloud", "Mirror Ward", "Ball Lightning", "Shared Insight", "Falling Stars", "Endless Winter", "Twin Fangs", "Knife Fan", "Quick Hands",
                "Poisoned Edge", "Hamstring", "Eye for Gaps", "Open Vein", "Frost Flask", "Killing Mood", "Shadow Step", "Pack Tactics", "Dance of Knives", "Black Rain");
            ui.Label("Upgrades", Text.Heading);
            Things(ui, "icons/retire/", Theme.Spend,
                "Old Master's Notes", "Heavier Practice Swords", "A Bigger Library", "Anatomy Lessons", "Better Breakfast", "Padded Bunks", "Dancing Classes",
                "Herb Garden", "Campfire Stories", "Target Dummies", "Battle Horn", "Mine Carts", "Travelling Teacher", "Veterans' Medals", "Quickstep Drills",
                "Good Shoes", "Meditation Hut", "Lucky Coin", "Deeper Pockets", "Treasure Nose", "Honest Work", "Steady Hammer", "Friends at the Forge", "Starmetal Anvil");
            ui.Label("Values, classes, elements and tiers", Text.Heading);
            ui.Grid(9, 38, 38, () =>
            {
                // Each entry is the rest of an address, with its group in front: "stats/Damage"
                // becomes "icons/stats/Damage".
                foreach (string address in (string[])[
                    "stats/Damage", "stats/Defence", "stats/Health", "stats/CriticalStrikeChance", "stats/CriticalStrikeDamage", "stats/AttackSpeed", "stats/BlockChance",
                    "stats/DodgeChance", "classes/Warrior", "classes/Mage", "classes/Rogue", "elements/Normal", "elements/Fire", "elements/Cold", "elements/Lightning",
                    "elements/Poison", "attacks/Ranged", "attacks/Magic"])
                    ui.Picture(Assets.Get<Sprite>("icons/" + address), 30, outline: 1);
            }, gap: 4);
            ui.Grid(5, 60, 44, () =>
            {
                // The parts belong to tier 2 alone: "banner" is fetched as "tiers/2/banner".
                foreach (string part in (string[])["icon", "banner", "map", "indicator", "small"])
                    ui.Picture(Assets.Get<Sprite>("tiers/2/" + part));
            });
        }, gap: 5).Fill(new(10, 10, 10, 0));
    }

    /// <summary>
    /// Joins folder and name without a separator, so the folder must end with a slash:
    /// "icons/skills/" and "Cleave" give "icons/skills/Cleave". Spaces and apostrophes in a name
    /// count too.
    /// </summary>
    static void Things(Ui ui, string folder, Colour colour, params string[] names) => ui.Grid(9, 38, 38, () =>
    {
        foreach (string name in names)
            ui.Box(name, () => ui.Picture(Assets.Get<Sprite>(folder + name)).Fill(new(3))).Object.Add<Image>(image => image.Sprite = Pieces.Skill(colour));
    }, gap: 4);
}
