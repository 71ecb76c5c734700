/*
 * Builds the members of one family after another in a single seeded world, and prints a row of a
 * Markdown table for each family. Run pairs each list of members with a function that makes one
 * object, and Print does the measuring: it times that function, counts the shapes and playing
 * particle systems below the object, and destroys it before the next member. The helpers at the
 * end are such functions, so whatever they do counts as building time.
 */
using System.Diagnostics;
using Desktop.Tests;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Prints what figures, places, effects and sounds cost, by kind: triangles, separately
/// drawn pieces, and the milliseconds that it takes to build one for the first time.
/// </summary>
sealed class Families : Benchmark
{
    static readonly Biome[] Biomes = [Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery];

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        GameStart.ReadContent(Shortcut.Content);
        Console.WriteLine("| Family | Members | Triangles (most) | Pieces (most) | Milliseconds (most) |\n| --- | --- | --- | --- | --- |");

        // Dress takes these names apart again, so the order of the words matters: hero, rarity,
        // then an optional "2".
        string[] suits = [.. from hero in (string[])["Warrior", "Mage", "Rogue"] from rarity in Enum.GetNames<Rarity>()
            from cut in (string[])["", " 2"] select $"{hero} {rarity}{cut}"];
        Print("Heroes in a fight", suits, static suit => Dress(suit, isFar: true));
        Print("Heroes in camp", suits, static suit => Dress(suit, isFar: false));
        string[] enemies = [.. Figures.Enemies.Select(static enemy => enemy.Name)];
        foreach (string rank in (string[])["", " Elite", " Miniboss", " Boss"])
            Print("Enemies" + rank, enemies, enemy => Make($"figures/{enemy}{rank}"));
        Print("Things in the hand", Model.Everything.Where(static model => model.Has("hand")), static thing => Still(thing.Build()));
        Print("Furnishings", Furnishings.Everything, static thing => EngineObject.Instantiate(thing));
        // Tiles that share a name are measured once.
        foreach (var biome in Biomes)
            Print($"Tiles of {biome}", Place.Of(biome).Tiles.DistinctBy(static tile => tile.Name), tile => Build(Place.Of(biome), tile));
        foreach (var biome in Biomes)
            Print($"Dungeons of {biome}", Enumerable.Range(1, 10), seed => Build(biome, seed));
        Print("Effects", Effects.Names, static effect => Effects.Show(effect, default));
        Print("Models of skills and upgrades", Model.Everything.Where(static model => model.Has("field")), static thing => Still(thing.Build()));
        Print("Sounds", Sounds.Clips, static clip =>
        {
            // Reading the recording is the work to be timed. The empty object only gives Print
            // something to inspect and destroy, so sounds show 0 triangles and 0 pieces.
            _ = clip.Recording;
            return new SceneObject(clip.Name);
        });
    }

    /// <summary>
    /// A family needs at least one member, because Average and Max throw an exception for an empty
    /// list.
    /// </summary>
    static void Print<T>(string family, IEnumerable<T> members, Func<T, SceneObject> make)
    {
        List<double> triangles = [], pieces = [], times = [];
        foreach (var member in members)
        {
            long start = Stopwatch.GetTimestamp();
            var made = make(member);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Chosen once, right after building: a system that starts to play later is not
            // counted.
            var systems = made.GetAllInChildren<ParticleSystem>().FindAll(static system => system.IsPlaying);
            Shape[] shapes = [.. made.GetAllInChildren<MeshRenderer>().Select(static mesh => mesh.Shape!),
                // Some renderers have no shape yet, such as the one of the hero in a rescue cage.
                .. made.GetAllInChildren<FigureRenderer>().Select(static figure => figure.Shape).OfType<Shape>()];
            pieces.Add(shapes.Length + systems.Count);
            double most = 0;
            // The number of particles is highest some time after the start, so this
            // looks for the maximum within a second. Most particles are two triangles.
            for (int i = 0; i < 40 && systems.Count > 0; i++)
            {
                World.Step(.025);
                // Keeps the highest total of one moment, not a sum over time. A system can vanish
                // during these steps, hence the check. 50 particles without a mesh count as 100
                // triangles.
                most = Math.Max(most, systems.Where(static system => system.Exists())
                    .Sum(static system => system.Count * (system.Mesh?.Triangles ?? 2)));
            }
            triangles.Add(most + shapes.Sum(static shape => shape.Triangles));
            EngineObject.Destroy(made);
            World.Step(.02);
        }
        // The time of the first member includes compiling the code.
        if (times.Count > 1)
            times.RemoveAt(0);
        Console.WriteLine($"| {family} | {pieces.Count} | {triangles.Average():#,0} ({triangles.Max():#,0}) "
            + $"| {pieces.Average():0.#} ({pieces.Max():0}) | {times.Average():0.00} ({times.Max():0.0}) |");
    }

    static SceneObject Make(string address) => EngineObject.Instantiate(Assets.Get<Template>(address));

    static SceneObject Still(Shape shape)
    {
        var thing = new SceneObject("Thing");
        thing.Add<MeshRenderer>(renderer => renderer.Shape = shape);
        return thing;
    }

    static SceneObject Dress(string suit, bool isFar)
    {
        // "Rogue Mythic 2" gives "Dagger Mythic" for both hands; a mage's second hand stays empty.
        var (weapon, offHand) = suit[0] switch { 'W' => ("Sword", "Shield"), 'M' => ("Staff", null), _ => ("Dagger", "Dagger") };
        string rarity = suit.Split(' ')[1];
        var hero = Wardrobe.Hero(1, suit, weapon: $"{weapon} {rarity}", offHand: offHand is null ? null : $"{offHand} {rarity}", isFar: isFar);
        hero.Get<MeshCombiner>()!.Combine();
        // Returns the parent, so that Print counts and destroys everything below it, not just the
        // hero.
        return hero.Transform.Parent!.Object;
    }

    static SceneObject Build(Place place, Tile tile) =>
        place.Build(new([PlannedTile.Alone(tile, 3, 2)]), new SceneObject("Tiles").Transform, new Random(1)).First();

    static SceneObject Build(Biome biome, int seed)
    {
        // The planner and the building draw from the same random numbers, so changing their order
        // would change the dungeon of a seed.
        var (place, random, root) = (Place.Of(biome), new Random(seed), new SceneObject("Dungeon"));
        var plan = new Planner(place.Tiles, random).Draw(Assets.Get<DungeonFlow>(biome.ToString()), attempts: 20)!;
        // Count reads the sequence to its end, since a lazy one does its work only while it is
        // read; the number itself isn't needed.
        _ = place.Build(plan, root.Transform, random).Count();
        Ground.Build(new GroundPlan().Include(root));
        return root;
    }
}
