/*
 * Composes pictures of 88 by 81 in layers: sky, glow, ground, two side models and a middle model.
 * Of looks up a dungeon's landmark in Islands.Stops and keeps one collage for each pair of biome
 * and landmark in Made, so dungeons without a landmark share the picture of their biome. Camp is
 * built once and bypasses that cache.
 */
namespace Game;

/// <summary>Builds small pictures of landscapes from models.</summary>
static class Vistas
{
    /// <summary>
    /// Must stay above Camp, because static fields are initialised in textual order and View reads
    /// Size.
    /// </summary>
    static readonly Vector2 Size = new(88, 81);

    public static readonly Collage Camp = View(0x1a1850, 0x7a48b8, 0x5c9c4c, 0x2c5c38, "LitCampfire", "NightPine", "TribeTent");

    static readonly Dictionary<(Biome, string?), Collage> Made = [];

    /// <summary>Returns the picture of a dungeon. A dungeon of the campaign is shown with its landmark from the map.</summary>
    public static Sprite Of(DungeonData_SO dungeon)
    {
        // An id beyond the end of Stops gives a default Spot, whose Model is null, so the dungeon
        // falls back to its biome's own middle model.
        string? landmark = GlobalVariables.Instance.allDungeons.Contains(dungeon)
            ? Islands.Stops.ElementAtOrDefault(dungeon.id).landmark.Model
            : null;
        return Made.GetValueOrDefault((dungeon.biome, landmark)) ?? (Made[(dungeon.biome, landmark)] = Of(dungeon.biome, landmark));
    }

    static Collage Of(Biome biome, string? landmark) => biome switch
    {
        Biome.Deep_Dungeons => View(0x1c1440, 0x7a44c8, 0x59566b, 0x2c2840, landmark ?? "Keep", "Stalagmite", "Stalagmite"),
        Biome.Cemetery => View(0x141848, 0x3c6c9c, 0x2c6458, 0x183430, landmark ?? "Crypt", "DeadTree", "Grave"),
        Biome.OfflineEarnings => View(0x24346c, 0xf0a070, 0x2ca8c4, 0x1764b4, "Belfry", "Palm", "Ship"),
        _ => View(0x4aa0e8, 0xc8ecf4, 0x6cbc44, 0x3c8430, landmark ?? "Tower", "Pine", "AppleTree"),
    };

    /// <summary>
    /// The middle model spans x 13 to 75, so its centre is 44, half the width. It overlaps the side
    /// models, which span 2 to 28 and 63 to 86.
    /// </summary>
    static Collage View(uint sky, uint horizon, uint far, uint near, string middle, string left, string right) => new(middle, Size,
        new(new Piece("Sky", new(default, 8, Theme.Edge.Lighter(.1f)), new(new(2), 6, Colour.Hex(sky), Colour.Hex(horizon))),
            new(0, 0, Size.X, Size.Y), Colour.White),
        new(new Piece("Light", new Field(default, 0, Colour.Hex(horizon).Lighter(.5f).Cover(.7f)) { IsGlow = true }), new(8, 12, 72, 64),
            Colour.White),
        new(Ground(Colour.Hex(far), Colour.Hex(near)), new(2, 2, Size.X - 4, 28), Colour.White),
        new(new ModelSprite(left), new(2, 25, 26, 26), Colour.White),
        new(new ModelSprite(right), new(63, 25, 23, 23), Colour.White),
        new(new ModelSprite(middle), new(13, 5, 62, 68), Colour.White));

    /// <summary>Builds the ground. Only its lower corners are round, because the horizon is straight.</summary>
    static Piece Ground(Colour far, Colour near) =>
        new("Ground", new(default, 6, far, near), new(default, 0, far, Colour.Mix(far, near, .3f)) { HeightShare = .3f });
}
