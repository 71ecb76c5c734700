namespace Game;

/// <summary>A light source, such as a torch.</summary>
/// <param name="Paint">Name of the light's colour. Each island has its own shade of it.</param>
/// <param name="Flame">Place of the flame, relative to the model.</param>
/// <param name="Strength">How bright the light looks. The same value looks equally bright in every colour.</param>
public sealed record Fixture(string Model, string Paint, Vector3 Flame, float Strength, float Halo)
{
    public static readonly Fixture
        Torch = new("Torch", "flame", At(0, .15f, .12f), 1.7f, 2.7f) { IsOnAWall = true },
        FireBowl = new("FireBowl", "flame", At(0, 1.5f, 0), 1.6f, 2.4f),
        Brazier = new("Brazier", "glow", At(0, 1.6f, 0), .9f, 2.4f),
        Lantern = new("Lantern", "flame", At(.44f, 1.64f, 0), 2.1f, 2.2f),
        Campfire = new("LitCampfire", "flame", At(0, .7f, 0), .9f, 1.7f),
        Candles = new("Candles", "flame", At(0, .4f, 0), .7f, 1.1f),
        Daylight = new("ShaftRope", "shine", At(0, 2.4f, 0), 1.8f, 0) { Pool = 5.4f },
        Crystal = new("GlowingCrystal", "ore", At(0, .9f, 0), .8f, 2.2f);

    bool IsOnAWall { get; init; }

    /// <summary>Width of the lit patch of ground, in metres, if the light falls from high above. Otherwise 0.</summary>
    float Pool { get; init; }

    public void Put(Site site, Vector3 place, float turn = 0, float size = 1)
    {
        site.Put(Model, place, turn, size);
        var lamp = site.Lamp(place + Vector3.Transform(Flame * size, TurnY(turn)), site.Attire![Paint], Strength, Halo);
        lamp.HaloNearer = IsOnAWall ? Halo * .6f : Halo * .2f;
        if (Pool == 0)
            return;
        site.Patch(place + At(0, .08f, 0), Pool, site.Attire[Paint].Cover(.8f));
        for (int i = 0; i < 7; i++)
            site.Glow(place + At(0, .8f + i, 0), Pool * (.5f - i * .03f), site.Attire[Paint].Cover(.13f));
    }
}
