using Tests;

namespace Game.Tests;

public sealed class PlacesTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 7 });

    public PlacesTests()
    {
        string content = Shortcut.Content;
        Model.ReadAll(content);
        Assets.LoadContent(Path.Combine(content, "dungeons"), typeof(Place).Assembly);
    }

    public void Dispose() => _world.Dispose();

    static readonly Biome[] Landscapes = [Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery];

    public static IEnumerable<object[]> Everywhere =>
        from biome in Landscapes from island in Enumerable.Range(0, Climate.All.Count) select new object[] { biome, island };

    [Theory]
    [MemberData(nameof(Everywhere))]
    public void HardlyAnythingThatStaysHidesAHero(Biome biome, int island)
    {
        var place = Place.Of(biome, island);
        var plan = new Planner(place.Tiles, new Random(9 + island)).Draw(Assets.Get<DungeonFlow>(biome.ToString()), attempts: 20)!;
        var root = new SceneObject("[Dungeon]");
        _ = place.Build(plan, root.Transform, new Random(5)).Count();
        // This event marks the scenery as still.
        EventManager.DungeonGenerationFinished();
        Ground.Build(new GroundPlan().Include(root));

        // Ignores things that the camera can hide, flat things, and the wings of the door.
        var faces = root.GetAllInChildren<MeshRenderer>()
            .Where(static thing => thing.IsStill && thing.Shadows == ShadowMode.On && !thing.Get<HideableObject>().Exists())
            .SelectMany(static thing => Faces(thing.Shape!, thing.Transform.Matrix))
            .ToLookup(static face => ((int)MathF.Floor(face.a.X / 4), (int)MathF.Floor(face.a.Z / 4)));
        int free = 0, hidden = 0;
        foreach (var tile in plan.Tiles)
        {
            foreach (var (x, z) in tile.Cells)
            {
                var feet = new Vector3(x + .5f, 0, z + .5f);
                if (!Ground.Nearest(feet, .3f, out _))
                    continue;
                if (IsHidden(feet + new Vector3(0, .9f, 0)))
                    hidden++;
                else
                    free++;
            }
        }
        Assert.True(hidden * 30 < free, $"{hidden} of {hidden + free} places can't be seen.");

        bool IsHidden(Vector3 chest) =>
            Enumerable.Range(-1, 4).Any(x => Enumerable.Range(-1, 5).Any(z =>
                faces[((int)MathF.Floor(chest.X / 4) + x, (int)MathF.Floor(chest.Z / 4) + z)].Any(face => Crosses(chest, face))));
    }

    [Theory]
    [MemberData(nameof(Everywhere))]
    public void EveryTileHasWhatARunLooksFor(Biome biome, int island)
    {
        List<string> narrow = [];
        var place = Place.Of(biome, island);
        foreach (var tile in place.Tiles)
        {
            var planned = PlannedTile.Alone(tile, 3 + island, 2 + island);
            // Things may stand in front of a walled-up doorway, but they must not shut anybody in. To test that, only one doorway is left
            // open, on each island another one. On the first island, all of them are open.
            if (island > 0 && tile.Kind != TileKind.Passage)
                planned.Open.IntersectWith([tile.Doorways[island % tile.Doorways.Count]]);
            var root = new SceneObject("[Dungeon]");
            var built = place.Build(new([planned]), root.Transform, new Random(1)).First();
            Ground.Build(new GroundPlan().Include(root));

            string set = built.Get<DungeonTile>()!.TileSet;
            Assert.Equal(tile.Kind == TileKind.Passage, set.Contains("Corridor") || set.Contains("Corner"));
            string[] heroes = tile.Kind == TileKind.Start
                ? [.. Enumerable.Range(1, 3).Select(static i => "PlayableCharacterInstantiatePosition " + i)]
                : [];
            Assert.Equal(heroes, SceneObject.FindAllWithTag("PlayableCharacterSpawnPoint").Select(static point => point.Name).Order());
            Assert.Equal(tile.Kind == TileKind.Boss ? 1 : 0, SceneObject.FindAllWithTag("BossMonsterSpawnPoint").Count);
            Assert.NotEmpty(SceneObject.FindAllWithTag("MonsterSpawnPoint"));
            if (tile.Kind == TileKind.Boss)
                CheckBossRoom(built);
            if (tile.Kind == TileKind.Start)
                CheckFaces(built);

            // Taps can only hit these layers. Things that the camera can hide need a collider and at least one renderer.
            Assert.All(built.GetAllInChildren<Collider>().Where(static collider => !collider.IsTrigger),
                static collider => Assert.Contains(collider.Object.Layer, new[] { 9, 10, 20 }));
            Assert.All(built.GetAllInChildren<HideableObject>(),
                static hideable => Assert.True(hideable.Renderers is [not null, ..] && hideable.Collider.Exists()));
            var vases = SceneObject.FindAllWithTag("Vase");
            Assert.All(vases, static vase => Assert.True(vase.Get<VaseBreak>().Exists() && vase.Get<Collider>().Exists()));
            Assert.Equal(built.GetAllInChildren<ChestSpawnPosition>().Count > 0 ? vases.Count : 0,
                vases.Count(static vase => vase.Name == "vase_04_02"));

            // The party must be able to reach every fighter, or it can't win.
            var entry = Inside(planned, planned.Open.First());
            foreach (string tag in (string[])["PlayableCharacterSpawnPoint", "MonsterSpawnPoint", "BossMonsterSpawnPoint"])
                Assert.All(SceneObject.FindAllWithTag(tag), point => AssertWay(tile, entry, point.Transform.Position));
            foreach (var (x, z) in planned.Cells)
            {
                // Fighters can be pushed or summoned into any corner, so no part of the floor may be cut off.
                if (Ground.Nearest(new(x, 0, z), .3f, out var corner))
                    AssertWay(tile, entry, corner);
            }
            Assert.All(planned.Open, door => AssertWay(tile, entry, Inside(planned, door)));
            Assert.All(built.GetAllInChildren<ChestSpawnPosition>(), chest =>
            {
                // A mimic steps onto the nearest ground. If that is more than 1.5 metres away, it is on the other side of a wall.
                var place = chest.Transform.Position;
                Assert.True(Ground.Nearest(place, 1.5f, out var ground), $"{tile.Name}: no ground beside the chest at {place}.");
                AssertWay(tile, entry, ground);
            });

            // A gap of one metre may be open or closed, depending on where in the
            // world the tile lies. So there must also be a way without such gaps.
            Ground.Build(new GroundPlan().Include(root), radius: .6f);
            var path = new WalkPath();
            var places = ((string[])[Marks.PartyTag, Marks.MonsterTag, Marks.BossTag]).SelectMany(SceneObject.FindAllWithTag)
                .Select(static point => point.Transform.Position).Concat(planned.Open.Select(door => Inside(planned, door)));
            narrow.AddRange(places.Where(place => !Ground.FindPath(entry, place, path) || path.Status != PathStatus.Complete)
                .Select(place => $"{tile.Name} at {place.X - planned.X}, {place.Z - planned.Z}"));

            EngineObject.Destroy(root);
            World.Advance(.05);
        }
        Assert.True(narrow.Count == 0, "Only a narrow gap leads to " + string.Join("; ", narrow));
    }

    /// <summary>
    /// The first fight begins with a close-up of the heroes' faces, seen from the front. No rope or lamp may hang in the way.
    /// </summary>
    static void CheckFaces(SceneObject built)
    {
        var party = SceneObject.FindAllWithTag(Marks.PartyTag).ConvertAll(static point => point.Transform);
        var (middle, front) = (party.Aggregate(Vector3.Zero, static (sum, point) => sum + point.Position) / party.Count, party[0].Forward);
        Assert.DoesNotContain(built.GetAllInChildren<Lamp>().Select(lamp => lamp.Transform.Position - middle), way =>
            way.Y > 2 && Vector3.Dot(way, front) is > 0 and < 7 && MathF.Abs(Vector3.Dot(way, Vector3.Cross(front, Vector3.UnitY))) < 3);
    }

    [Theory]
    [InlineData(Biome.Deep_Dungeons)]
    [InlineData(Biome.Grasslands)]
    [InlineData(Biome.Cemetery)]
    public void NoTwoIslandsLookAlike(Biome biome)
    {
        var places = Enumerable.Range(0, Climate.All.Count).Select(island => Place.Of(biome, island)).ToArray();
        var grounds = Array.ConvertAll(places, GroundOf);
        Assert.Equal(places.Length, places.DistinctBy(static place => place.Mood.Sun).Count());
        for (int one = 0; one < places.Length; one++)
        {
            for (int other = 0; other < one; other++)
                Assert.True(Vector3.Distance(grounds[one], grounds[other]) > .05f, $"Islands {other} and {one} have nearly the same ground.");
        }

        // Returns the average colour of a room's floor. Large faces count more than small ones.
        static Vector3 GroundOf(Place place)
        {
            var tile = PlannedTile.Alone(place.Tiles.First(static tile => tile.Kind == TileKind.Room));
            var room = place.Build(new([tile]), new SceneObject("[Dungeon]").Transform, new Random(1)).First();
            var ground = room.GetAllInChildren<MeshRenderer>().Single(static thing => thing.Name == "Ground").Shape!;
            var sum = Vector4.Zero;
            foreach (var (i, (a, b, c)) in Faces(ground, Matrix4x4.Identity).Index())
            {
                var colour = ground.Colours[i];
                sum += new Vector4(colour.R, colour.G, colour.B, 1) * Vector3.Cross(b - a, c - a).Length();
            }
            return sum.AsVector3() / sum.W;
        }
    }

    /// <summary>
    /// Things that are wider than a cell also cover the next one. In a mirrored room, that is the cell on the other side.
    /// </summary>
    [Fact]
    public void NothingStandsInTheWallsOfAMirroredRoom()
    {
        var place = Place.Of(Biome.Deep_Dungeons);
        foreach (var tile in place.Tiles.Where(static tile => tile.Name is "Library" or "Armoury" or "Guardroom"))
        {
            var room = place.Build(new([PlannedTile.Alone(tile)]), new SceneObject("[Dungeon]").Transform, new Random(1)).First();
            var things = room.GetAllInChildren<MeshRenderer>().Single(static thing => thing.Name == "Things");
            float east = things.Shape!.Corners.Max(corner => Vector3.Transform(corner, things.Transform.Matrix).X);
            Assert.True(east < tile.Width - .5f, $"{tile.Name}, mirrored: {tile.IsMirrored}, reaches {east} of {tile.Width}.");
        }
    }

    static void CheckBossRoom(SceneObject room)
    {
        Assert.NotEmpty(Assert.Single(room.GetAllInChildren<BossRoomGate>()).obstacles);
        Assert.True(Assert.Single(room.GetAllInChildren<BossRoomCageHeroRescueSpawner>()).spawnPosition.Exists());
        var door = Assert.Single(room.GetAllInChildren<BossRoomDoor>());
        Assert.True(door.Get<Collider>()!.IsTrigger);
        Assert.Equal(2, door.Object.GetAllInChildren<TweenComponent>(inactive: true).Count);
        Assert.Equal(2, door.doorsParent!.Transform.Children.Count);

        // Doorposts and door wings hide a hero who has just entered, so the camera must be able to hide them.
        var vanishing = room.GetAllInChildren<HideableObject>()
            .Where(static thing => thing.Name == "Doorpost").SelectMany(static post => post.Renderers).ToList();
        Assert.All(door.doorsParent.GetAllInChildren<Renderer>(), leaf => Assert.Contains(leaf, vanishing));
    }

    /// <summary>Returns a point in the middle of a doorway, one metre inside the tile.</summary>
    static Vector3 Inside(PlannedTile tile, Doorway door)
    {
        float along = door.From + door.Width / 2f;
        var (x, z) = door.Side switch
        {
            Compass.North => (along, 1f),
            Compass.South => (along, tile.Tile.Depth - 1f),
            Compass.West => (1f, along),
            _ => (tile.Tile.Width - 1f, along),
        };
        return new(tile.X + x, 0, tile.Z + z);
    }

    static void AssertWay(Tile tile, Vector3 from, Vector3 to)
    {
        var path = new WalkPath();
        Ground.FindPath(from, to, path);
        Assert.True(path.Status == PathStatus.Complete, $"{tile.Name}: no way from {from} to {to}.");
    }

    [Fact]
    public void WhatBreaksFallsToPiecesAndWhatOpensOpens()
    {
        Effects.Register();
        Furnishings.Register();
        new SceneObject("Ground").Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -.5f, 0), new(40, 1, 40)));
        foreach (var template in Furnishings.Everything)
        {
            var thing = EngineObject.Instantiate(Assets.Get<Template>(Furnishings.AddressOf(template)), new(3, 0, 3), Quaternion.Identity);
            if (thing.Get<VaseBreak>() is { } vase)
            {
                Assert.Equal("Vase", thing.Tag);
                Assert.All(vase.vaseRigidbodyParts, static piece => Assert.Equal("VaseBrokenPart", piece.Object.Tag));
                Assert.True(vase.vaseWhole.Get<MeshRenderer>().Exists());
                vase.vasePieced.SetActive(true);
                var before = vase.vaseRigidbodyParts.ConvertAll(static piece => piece.Transform.Position);
                vase.vaseRigidbodyParts.ForEach(piece => piece.AddExplosionForce(150, thing.Transform.Position, 2));
                World.Advance(.5);
                Assert.All(vase.vaseRigidbodyParts.Zip(before),
                    static piece => Assert.True(Vector3.Distance(piece.First.Transform.Position, piece.Second) > .1f));
                World.Advance(2);
                // The pieces must fall to the ground, and not come to rest on the collider of the vase that broke.
                Assert.All(vase.vaseRigidbodyParts, static piece => Assert.InRange(piece.Transform.Position.Y, 0, .35f));
            }
            else if (thing.Get<ChestInGame>() is { } chest)
            {
                Assert.Equal("ChestInGame", thing.Tag);
                World.Advance(.2);
                chest.animator.SetTrigger("open");
                World.Advance(1.5);
                Assert.Equal("Lid", chest.animator.GetCurrentState(0).Name);
            }
            else if (thing.Get<HeroRescueCage>() is { } cage)
            {
                Assert.Same(cage, SceneObject.Find("SM_Prop_Cage_02_Cage_Whole")!.Transform.Parent!.Parent!.Object.Get<HeroRescueCage>());
            }
            EngineObject.Destroy(thing);
            World.Advance(.1);
        }
    }

    static IEnumerable<(Vector3 a, Vector3 b, Vector3 c)> Faces(Shape shape, Matrix4x4 place)
    {
        for (int i = 0; i < shape.Corners.Count; i += 3)
            yield return (Vector3.Transform(shape.Corners[i], place), Vector3.Transform(shape.Corners[i + 1], place),
                Vector3.Transform(shape.Corners[i + 2], place));
    }

    static bool Crosses(Vector3 from, (Vector3 a, Vector3 b, Vector3 c) face)
    {
        Vector3 ab = face.b - face.a, ac = face.c - face.a, side = Vector3.Cross(CameraInGame.ToCamera, ac);
        float size = Vector3.Dot(ab, side);
        if (MathF.Abs(size) < 1e-6f)
            return false;
        var way = from - face.a;
        var up = Vector3.Cross(way, ab);
        float u = Vector3.Dot(way, side) / size, v = Vector3.Dot(CameraInGame.ToCamera, up) / size;
        return u >= 0 && v >= 0 && u + v <= 1 && Vector3.Dot(ac, up) / size > .05f;
    }
}
