/*
 * Times three list panels, each opened twice in one world, so that the first opening can be
 * compared with a repeated one. Run fills the roster and the stash, then hands each panel and the
 * call that opens it to Time. Time builds its numbers from Frame, which runs an action and one
 * game step under the same stopwatch.
 */
using System.Diagnostics;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures the frames in which long lists of heroes and items open and scroll,
/// for a player with 300 heroes and 2,000 items. Drawing isn't included.
/// </summary>
sealed class LongLists : Benchmark
{
    const int Heroes = 300, Items = 2000;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        Shortcut.Return();
        GameStart.Begin(Shortcut.Content);
        World.Advance(10);
        for (int i = 0; i < Heroes; i++)
            HeroTour.Hire(CharacterClass.Warrior, (Rarity)(i % 5));
        // Many of the items are equal, which makes sorting them as slow as possible.
        while (PlayerInventory.Items.Stacks.Count < Items)
            HeroTour.Find(CharacterClass.Warrior, ItemType.Weapon, (Rarity)Dice.Range(0, 4), Dice.Range(1, 4));
        World.Advance(20);

        var screens = Scenes.Find<MainCanvas_OpenPanelsByEvent>()!;
        var hero = GlobalVariables.Instance.allCharacters[0];
        foreach (string when in (string[])["first", "again"])
        {
            Time($"roster, {when}", screens.heroSelectPanel,
                () => EventManager.OpenHeroSelectPanel(0, HeroSelectPanelOpenPurpose.HeroSelectForGroup, null));
            Time($"stash, {when}", screens.itemSelectPanel, () => EventManager.OpenStashPanel(hero, null));
            Time($"weapons, {when}", screens.itemSelectPanelList, () => EventManager.OpenItemSelectPanelList(EquipmentSlotType.Weapon, hero, null));
        }
    }

    static void Time(string what, Component screen, Action open)
    {
        // Opening is the sum of two frames: the one that makes the call, and an empty one after it
        // that catches work put off until the next step.
        double opening = Frame(open) + Frame(static () => { });
        var content = screen.GetInChildren<PooledList>()!.View.Content;
        // The offsets add up: 120 frames of 60 units scroll the list by 7,200. Only the slowest
        // frame counts.
        double worst = Enumerable.Range(0, 120).Max(_ => Frame(() => content.AnchoredPosition += new Vector2(0, 60)));
        // Hidden again, so that this list doesn't add to the next measurement and the second round
        // really has to open it.
        screen.Object.SetActive(false);
        Console.WriteLine($"{what}: opens in {opening:0.0} ms, the worst frame of a fast scroll takes {worst:0.0}");
    }

    static double Frame(Action before)
    {
        long start = Stopwatch.GetTimestamp();
        before();
        World.Step(1 / 60.0);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
