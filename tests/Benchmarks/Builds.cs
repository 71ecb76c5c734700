using Game;
using Game.Tests;
using static System.FormattableString;

namespace Benchmarks;

/// <summary>
/// Compares ways to build a hero: each build fights in the same dungeons, and the victories are
/// counted. The rest of the party is the one that the simulated player has there. A difference of two
/// victories is chance. "class=Rogue", "way=poison" and "runs=2" shorten the benchmark.
/// </summary>
sealed class Builds : Benchmark
{
    static readonly int[] Dungeons = [22, 26, 32, 36, 39];

    /// <summary>
    /// The skills of each build, in the order in which they are learned. A hero fights with the first three and his ultimate. Skills with a
    /// "+" are only learned because others need them.
    /// </summary>
    static readonly (CharacterClass kind, string name, string[] skills)[] Ways =
    [
        (CharacterClass.Warrior, "usual", FairParty.Favourites[CharacterClass.Warrior]),
        (CharacterClass.Warrior, "tank", ["Shield Bash", "Battle Roar", "Brace", "Iron Skin", "Rallying Banner", "Earthbreaker"]),
        (CharacterClass.Warrior, "swings", ["Cleave", "Reaping Swing", "Leaping Slam", "Weapon Master", "Whirlwind"]),
        (CharacterClass.Warrior, "fire", ["Ember Strike", "Sunder", "Shield Bash", "Iron Skin", "Earthbreaker", "+Cleave", "+Leaping Slam"]),
        (CharacterClass.Mage, "usual", FairParty.Favourites[CharacterClass.Mage]),
        (CharacterClass.Mage, "mirror", ["Fire Bolt", "Mirror Ward", "Mending Light", "Quick Thinking", "Kindling", "Falling Stars", "+Frost Nova"]),
        (CharacterClass.Mage, "cold", ["Frost Nova", "Mending Light", "Fire Bolt", "Shared Insight", "Endless Winter", "+Mirror Ward"]),
        (CharacterClass.Mage, "storm", ["Chain Spark", "Ball Lightning", "Mending Light", "Quick Thinking", "Falling Stars",
            "+Fire Bolt", "+Frost Nova", "+Mirror Ward"]),
        (CharacterClass.Rogue, "usual", FairParty.Favourites[CharacterClass.Rogue]),
        (CharacterClass.Rogue, "poison", ["Poisoned Edge", "Open Vein", "Shadow Step", "Quick Hands", "Black Rain", "+Twin Fangs"]),
        (CharacterClass.Rogue, "knives", ["Knife Fan", "Frost Flask", "Hamstring", "Eye for Gaps", "Black Rain", "+Shadow Step"]),
        (CharacterClass.Rogue, "mood", ["Twin Fangs", "Killing Mood", "Knife Fan", "Quick Hands", "Pack Tactics", "Black Rain"]),
    ];

    public override void Run()
    {
        int runs = Option("runs", 3);
        foreach (var (kind, name, skills) in Ways.Where(static way =>
            (Option("class") ?? $"{way.kind}") == $"{way.kind}" && (Option("way") ?? way.name) == way.name))
        {
            int won = 0, fallen = 0;
            double lowest = 0, seconds = 0;
            foreach (int dungeon in Dungeons)
            {
                for (int run = 0; run < runs; run++)
                {
                    using var world = World.Start(new() { Seed = 1000 * run + dungeon + 1, IsUnseen = true });
                    Arena.StartGame();
                    var referee = new Arena { Dungeon = dungeon, Builds = new() { [kind] = skills } }.Enter().Watch();
                    won += referee.IsWon ? 1 : 0;
                    fallen += referee.Heroes.Count(static hero => hero.isDead);
                    (lowest, seconds) = (lowest + referee.LowestHealth, seconds + referee.Seconds);
                }
            }
            double all = runs * Dungeons.Length;
            Console.WriteLine(Invariant($"{kind + ", " + name,-18}{won,3} of {all} won, {fallen / all:0.0} fallen, ")
                + Invariant($"lowest health {lowest / all:0%}, {seconds / all:0} s"));
        }
    }
}
