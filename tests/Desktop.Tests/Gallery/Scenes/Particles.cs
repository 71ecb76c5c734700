/*
 * Lays out a grid of named tiles and puts one effect on each. Show takes the next free place,
 * builds the tile and its name, and returns an object above it. With a set-up function it also
 * adds a particle system with common defaults, which that function then changes; without one, the
 * caller adds its own renderer to the returned object. The order of the calls in Build is
 * therefore the order of the tiles. Afterwards Move keeps the comet circling, so that its trail
 * has a shape.
 */
using Game;

namespace Desktop.Tests;

/// <summary>Every kind of particle, each on its own tile. Then a trail, lines, mist, a decal, and the lights of two ranks.</summary>
public sealed class Particles : Exhibit
{
    /// <summary>
    /// Size of the grid, 30 places in all. Place uses both numbers to centre it, so a further row
    /// needs a higher Rows and a camera that sees more.
    /// </summary>
    const int Across = 5, Rows = 6;
    const float Apart = 3;

    /// <summary>
    /// Number of tiles so far, and so the index of the next free one. Only Show changes it.
    /// </summary>
    int _count;
    Transform _comet;

    public override float Moment => 2.4f;

    public override void Build()
    {
        // Without perspective, tiles at the far edge are as large as those in front, and the
        // effects can be compared.
        var camera = Look(new(0, 31, 17), new(0, 0, .5f));
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 13.6f);
        // The camera is about 35 units away. Moving the end of the fog out to 200 keeps the tiles
        // clear.
        Light(Mood.Dungeon with { FogTo = 200 });

        // Sets no look, so this tile shows the one that a new particle system has. The slightly
        // negative gravity lets the embers rise.
        Show("Glow", 26, ember => (ember.Shape, ember.Way, ember.Gravity, ember.StartColour, ember.Turbulence) =
            (ParticleShape.Disc, Vector3.UnitY, -.05f, Colour.Hex(0xff7a2c), .3f));
        Show("Spark", 40, spark =>
        {
            (spark.Look, spark.Shape, spark.Way, spark.Angle, spark.Facing) =
                (ParticleLook.Spark, ParticleShape.Cone, Vector3.UnitY, 35, ParticleFacing.Motion);
            (spark.StartSpeed, spark.Gravity, spark.StartSize, spark.StartColour, spark.Radius) = ((3, 5), 1, .09f, Colour.Hex(0xff9028), .1f);
        });
        Show("Shard", 22, shard =>
        {
            (shard.Look, shard.Shape, shard.Way, shard.Angle, shard.Shines) = (ParticleLook.Shard, ParticleShape.Cone, Vector3.UnitY, 40, false);
            (shard.StartSpeed, shard.Gravity, shard.StartSize, shard.Spin, shard.StartColour) =
                ((2, 4), 1, (.15f, .35f), (-400, 400), Colour.Hex(0x9fd8ff));
        });
        // Negative gravity makes the smoke rise, while it grows from 0.5 to 1.4 times its size and
        // fades in and out.
        Show("Smoke", 9, smoke =>
        {
            (smoke.Look, smoke.Shines, smoke.StartSize, smoke.Gravity, smoke.Spin) = (ParticleLook.Smoke, false, (.7f, 1.1f), -.08f, (-30, 30));
            (smoke.StartColour, smoke.ColourOverLife, smoke.SizeOverLife) = (Colour.Hex(0xb8b0c8, .7f), Gradient.FadeInOut, new((0, .5f), (1, 1.4f)));
        });
        Show("Star", 9, star =>
        {
            (star.Look, star.StartSize, star.StartSpeed, star.Spin, star.Radius) = (ParticleLook.Star, (.3f, .8f), 0, 40, .9f);
            (star.ColourOverLife, star.StartColour) = (Gradient.FadeInOut, Colour.Hex(0xfff0a0));
        });
        Show("Coin", 14, coin =>
        {
            (coin.Look, coin.Shape, coin.Way, coin.Angle, coin.Shines) = (ParticleLook.Coin, ParticleShape.Cone, Vector3.UnitY, 22, false);
            (coin.StartSpeed, coin.Gravity, coin.StartSize, coin.StartColour, coin.Radius) = ((4, 5), 1, .32f, Colour.Hex(0xffd050), .1f);
        });
        // Leaves start 2.2 above the tile instead of 0.2, because they move down and need room to
        // fall.
        Show("Leaf", 12, leaf =>
        {
            (leaf.Look, leaf.Shape, leaf.Box, leaf.Way, leaf.Shines) = (ParticleLook.Leaf, ParticleShape.Box, new(2, .2f, 2), -Vector3.UnitY, false);
            (leaf.StartSpeed, leaf.StartSize, leaf.Spin, leaf.Turbulence, leaf.StartColour, leaf.StartColourTo) =
                (.9f, .32f, (-160, 160), .6f, Colour.Hex(0x8fd04a), Colour.Hex(0xe8a030));
        }, height: 2.2f);
        // At a rate of 1.6 a new ring starts about every 0.6 seconds. It lies flat and grows from
        // a tenth to its full size of 2.6, just inside the tile, which is 2.7 wide.
        Show("Ring", 1.6f, ring =>
        {
            (ring.Look, ring.Facing, ring.Shape, ring.StartSpeed, ring.StartSize) =
                (ParticleLook.Ring, ParticleFacing.Ground, ParticleShape.Point, 0, 2.6f);
            (ring.SizeOverLife, ring.StartColour) = (new((0, .1f), (1, 1)), Colour.Hex(0x40ffe0));
        });
        Show("Mesh", 8, rock =>
        {
            (rock.Look, rock.Mesh, rock.Shape, rock.Way, rock.Angle) =
                (ParticleLook.Mesh, Props.Get("Barrel"), ParticleShape.Cone, Vector3.UnitY, 25);
            (rock.StartSpeed, rock.Gravity, rock.StartSize, rock.Spin, rock.Shines) = ((4, 5), 1, .32f, (-300, 300), false);
        });
        // All other looks, such as signs. Each tile shows a single large particle, again and again in the same place.
        for (var look = ParticleLook.Mesh + 1; Enum.IsDefined(look); look++)
        {
            // The loop stops at the first value after Mesh that the enum doesn't define, so a look
            // that is added without a gap gets its tile by itself. The function captures the loop
            // variable, not a copy, and must therefore run inside Show, before the variable moves
            // on.
            Show(look.ToString(), 1, sign =>
                (sign.Look, sign.Shape, sign.StartSpeed, sign.StartSize, sign.Lifetime, sign.Shines, sign.StartColour) =
                    (look, ParticleShape.Point, 0, 1.7f, 1.6f, false, Colour.Hex(0x9fd8ff)),
                height: .8f);
        }
        // The comet is a child of the object above its tile, so Move can give positions relative
        // to that tile. No set-up function means no particles here, and the rate of 0 has no
        // effect.
        _comet = Thing("Comet", default, Show("Trail", 0, null).Transform).Transform;
        _comet.Object.Add<Glow>(static head => (head.Size, head.Colour) = (.9f, Colour.Hex(0x5a78ff)));
        _comet.Object.Add<TrailRenderer>(static tail =>
            (tail.Lifetime, tail.Width, tail.ColourOverLength) =
                (.6f, .5f, new((0, Colour.White), (.3f, Colour.Hex(0x5a78ff, .8f)), (1, Colour.Hex(0x5a78ff, 0)))));
        // The points are local, so they are measured from the object above the tile and not from
        // the middle of the world.
        Show("Line", 0, null).Add<LineRenderer>(beam =>
        {
            (beam.IsLocal, beam.StartWidth, beam.EndWidth, beam.Shines, beam.ColourOverLength) =
                (true, .5f, .2f, true, new((0, Colour.Hex(0xff5a9a)), (1, Colour.Hex(0x7a8aff))));
            beam.SetPoints(At(-1, .3f, .8f), At(-.3f, .9f, -.2f), At(.2f, .5f, .4f), At(1, 1, -.8f));
        });
        Show("Dots", 0, null).Add<LineRenderer>(way =>
        {
            (way.IsLocal, way.StartWidth, way.EndWidth) = (true, .26f, .26f);
            way.Material.Set("_Dots", .5f);
            way.SetPoints(At(-1.1f, .06f, .7f), At(0, .06f, -.2f), At(1.1f, .06f, -.6f));
        });
        Show("Patch", 0, null).Add<Patch>(mist => mist.Size = 2.8f);
        Show("Decal", 0, null).Add<DecalRenderer>(Drape);
        foreach (var rank in (ReadOnlySpan<Rank>)[Rank.Elite, Rank.Miniboss])
        {
            Show(rank.ToString(), 0, null);
            // Show has already counted the new tile, so its index is one less than the count.
            RankLight.AddTo(Fighter("Goblin", Place(_count - 1), 0, rank: rank, ring: .45f).Object, rank, 1.6f);
        }
    }

    /// <summary>Gives a decal a wavy shape, as if it lay on uneven ground.</summary>
    static void Drape(DecalRenderer decal)
    {
        // Corners along one side. The mesh has 81 corners and 8 * 8 = 64 squares, which makes 128
        // triangles and 384 entries in the order.
        const int Side = 9;
        var mesh = decal.SharedMesh = new();
        var corners = new Vector3[Side * Side];
        var places = new Vector2[Side * Side];
        var order = new List<int>();
        for (int i = 0; i < corners.Length; i++)
        {
            // The whole-number division gives the row and the remainder the column, both scaled to
            // 0 to 1. Corner 40 is in column 4 of row 4, gets (0.5, 0.5) and so lies in the middle
            // of the decal.
            places[i] = new Vector2(i % Side, i / Side) / (Side - 1);
            // The height follows a sine along x and stays between 0.02 and 0.22, so the wave never
            // dips below the object's own height.
            corners[i] = At(places[i].X * 2.2f - 1.1f, .12f + .1f * MathF.Sin(places[i].X * 9), 1.1f - places[i].Y * 2.2f);
            // Corners in the last column or row have no neighbour to the right or below, so no
            // square starts there. The others add two triangles that share the diagonal from i + 1
            // to i + Side and turn the same way.
            if (i % Side < Side - 1 && i / Side < Side - 1)
                order.AddRange([i, i + 1, i + Side, i + 1, i + Side + 1, i + Side]);
        }
        mesh.SetCorners(corners);
        mesh.SetPicturePlaces(places);
        // The span looks straight into the list's memory, so the list must not grow while it is in
        // use.
        mesh.SetOrder(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(order));
        // Comes after the corners are set, because the bounds are worked out from them.
        mesh.RecomputeBounds();
        decal.Material.Set("_Look", (float)ParticleLook.Ring);
        decal.Material.Set("_Color", Colour.Hex(0xe0584a));
    }

    /// <summary>
    /// Fills rows from left to right, centred on the origin. Columns are 3 apart and rows 3.9,
    /// which leaves room for the names. Index 0 gives (-6, -9.75), and index 5 starts the next row
    /// at (-6, -5.85).
    /// </summary>
    static Vector3 Place(int index) => At((index % Across - (Across - 1) / 2f) * Apart, 0, (index / Across - (Rows - 1) / 2f) * (Apart + .9f));

    SceneObject Show(string name, float rate, Action<ParticleSystem>? setUp, float height = .2f)
    {
        // Uses the count as index first and raises it afterwards, so the first tile gets place 0.
        var place = Place(_count++);
        Still(new Shape().Box(At(-1.35f, -.3f, -1.35f), At(1.35f, 0, 1.35f), Colour.Hex(0x4a4660)), place, shadows: ShadowMode.Off);
        Words(name, place + At(0, .1f, 1.8f), .62f, 0xcfc4ee);
        var tile = Thing(name, place + At(0, height, 0));
        if (setUp is not null)
        {
            // The defaults come first, so that the set-up function only has to name what differs.
            // Prewarmed systems look as if they had been running for a while, so the tiles are
            // already full at the start.
            tile.Add<ParticleSystem>(system =>
            {
                (system.Loops, system.IsPrewarmed, system.Rate, system.Duration, system.Shape, system.Radius) =
                    (true, true, rate, 2, ParticleShape.Sphere, .5f);
                (system.Lifetime, system.StartSpeed, system.StartSize) = ((.8f, 1.5f), (.2f, .6f), (.12f, .3f));
                setUp(system);
            });
        }
        return tile;
    }

    /// <summary>
    /// Goes round at 5 radians a second, about 1.26 seconds a turn, while the height swings between
    /// 0.4 and 0.8. The trail lasts 0.6 seconds and so covers 3 radians, nearly half the circle.
    /// </summary>
    public override void Move(float time) => _comet.LocalPosition = OnCircle(time * 5, .85f, .6f + .2f * MathF.Sin(time * 3));
}
