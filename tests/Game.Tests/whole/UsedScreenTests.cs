using System.Text.RegularExpressions;
using Tests;

namespace Game.Tests;

public sealed partial class UsedScreenTests
{
    /// <summary>Marks parts of a screen that move by themselves. They aren't compared.</summary>
    const string Moving = "moves";

    static readonly Dictionary<string, string[]> Heroes = HeroTour.Ways, Forge = ForgeTour.Ways;

    static readonly string[] Contracts = ["Quests", "Tabs/Contracts"], Settings = ["Settings Button"];

    /// <summary>What a player does to use a screen, and the way from the camp to the same screen without using it.</summary>
    static readonly (string[] deeds, string[] way)[] Uses =
    [
        ([.. Heroes["OtherItem"], "Equip", "Unequip", "Equip", "CloseButton", "Item Card(Clone)"], Heroes["OtherItem"]),
        ([.. Heroes["OtherItem"], "Equip", "CloseButton"], Heroes["Stash"]),
        ([.. Heroes["WornItem"], "Unequip", "Equip", "Unequip", "Equip"], Heroes["WornItem"]),
        ([.. Heroes["WornItem"], "Unequip", "CloseButton"], Heroes["SlotList"]),
        ([.. Heroes["WornItem"], "Enhance", "CloseButton"], Heroes["SlotList"]),
        ([.. Heroes["WornItem"], "Unequip", "CloseButton", "CloseButton"], Heroes["Equipment"]),
        ([.. Heroes["Equipment"], "Unequip all"], Heroes["Equipment"]),
        ([.. Heroes["Party"], "Party Slot 3/Remove", "Party Slot 3", "Hero Card(Clone)", "Assign", "Party Slot 1"], Heroes["Party"]),
        ([.. Heroes["Training"], "Train Button", "Train Button"], Heroes["Training"]),
        ([.. Heroes["DetailsTraining"], "CloseButton"], Heroes["Roster"]),
        ([.. Heroes["BasicSkill"], "Spend", "Spend"], Heroes["BasicSkill"]),
        ([.. Heroes["PassiveSkill"], "Spend", "CloseButton"], Heroes["SkillTree"]),
        ([.. Heroes["PassiveSkill"], "Spend", "CloseButton", "CloseButton"], Heroes["Skills"]),
        ([.. Heroes["SkillReset"], "Window/Reset", "Confirm"], Heroes["Skills"]),
        ([.. Heroes["LegacyUpgrade"], "Buy", "CloseButton"], Heroes["Legacy"]),
        ([.. Heroes["LegacyUpgrade"], "Buy", "CloseButton", "CloseButton"], []),
        ([.. Heroes["Retire"], "Column/Retire", "Confirm", .. Heroes["Retire"]], Heroes["Retire"]),
        ([.. Forge["Result"], "Continue"], Forge["Empty"]),
        ([.. Forge["Reforged"], "Continue", "Clear"], Forge["Reforge"]),
        ([.. Forge["Selection"], "Salvage Button", "Confirm"], Forge["Salvage"]),
        ([.. Contracts, "Accept"], Contracts),
        ([.. Contracts, "CloseButton", "Quests"], ["Quests"]),
        ([.. Settings, "Screen shake", "Screen shake"], Settings),
    ];

    [Fact, Trait("Speed", "Slow")]
    public void AScreenThatHasBeenUsedLooksLikeAFreshOne()
    {
        using var game = RealGame.InCamp();
        ForgeTour.StockUp();
        List<string> faults = [];
        foreach (var (deeds, way) in Uses)
        {
            ForgeTour.ForgetReforging();
            game.State.selectedCharacterGroup.ForEach(static hero => hero?.equippedItems.AutoEquip());
            var used = After(deeds);
            var fresh = After(way);
            faults.AddRange(fresh.Keys.Union(used.Keys)
                .Select(part => (part, used: used.GetValueOrDefault(part), fresh: fresh.GetValueOrDefault(part)))
                .Where(static one => one.used != one.fresh && one.used != Moving && one.fresh != Moving)
                .Select(one => $"{string.Join(", ", deeds)}\n  {one.part}\n    used:  {one.used}\n    fresh: {one.fresh}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Loads the camp again, taps these controls, and returns how everything on the screen looks then.</summary>
    static Dictionary<string, string> After(string[] taps)
    {
        Scenes.Load(GameManager.MainScene);
        World.Advance(seconds: 1.5, frame: .1);
        foreach (string step in taps)
        {
            for (int tries = 0; tries < 10 && ForgeTour.Reach(step) is null; tries++)
                World.Advance(seconds: .5, frame: .05);
            ForgeTour.Walk(step);
            World.Advance(seconds: .4, frame: .05);
        }
        World.Advance(seconds: 2, frame: .05);
        var look = Look();
        foreach (double later in (double[])[.13, .41, .77])
        {
            World.Advance(later, frame: .01);
            foreach (var (part, now) in Look())
            {
                if (look.GetValueOrDefault(part) != now)
                    look[part] = Moving;
            }
        }
        return look;
    }

    static Dictionary<string, string> Look()
    {
        List<Appearance> seen = [];
        Appearances.Collect(seen);
        // Leaves out everything behind a full screen, because it isn't updated.
        int front = seen.FindLastIndex(static one => one.Graphic is Image { Sprite: Piece { Name: "Backdrop" } });
        return seen.Skip(front).Where(static one => one.Graphic is not CanvasParticles)
            .GroupBy(static one => $"{one.Graphic.Object.Path} ({one.Graphic.GetType().Name})")
            .ToDictionary(static part => part.Key, static part => string.Join(" / ", part.Select(Describe)));
    }

    static string Describe(Appearance one)
    {
        string what = one.Graphic switch
        {
            Label label => Countdown().Replace(label.PlainText, ""),
            Image { Sprite: ModelSprite picture } => picture.Model,
            Image image => $"{image.Sprite?.Name}",
            _ => "",
        };
        var (place, size) = (one.ToPixel, one.Graphic.Rect.Size);
        return $"{what} at {place.M31:0} {place.M32:0}, {size.X * place.M11:0} x {size.Y * place.M11:0}, "
            + $"{one.Graphic.Colour with { A = one.Graphic.Opacity * one.Alpha }}, dim {one.Dim}, sunk {one.Sink:0.#}";
    }

    [GeneratedRegex(@"\d+ ?[dhms]\b")]
    private static partial Regex Countdown();
}
