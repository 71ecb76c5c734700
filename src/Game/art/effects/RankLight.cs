namespace Game;

/// <summary>
/// The glow around enemies of a higher rank: violet for an elite, the element's colour for a miniboss, orange for a boss.
/// </summary>
public static class RankLight
{
    static readonly Colour Elite = Colour.Hex(0xb45cff), Miniboss = Colour.Hex(0x3fc8f0), Boss = Colour.Hex(0xff7a2c);

    /// <summary>Returns the colour for the glow and the weapon trail of an enemy. The element only matters for a miniboss.</summary>
    public static Colour ColourOf(Rank rank, Colour? element) => rank switch
    {
        Rank.Minion => Tint.Steel.Main,
        Rank.Elite => Elite,
        Rank.Boss => Boss,
        _ => element ?? Miniboss,
    };

    /// <summary>Adds the glow to an enemy's model and returns the glow. Returns null for a minion, which has none.</summary>
    /// <param name="model">The model, already scaled for race and rank.</param>
    /// <param name="rank">Decides the colour.</param>
    /// <param name="height">Height of the standing enemy, in metres.</param>
    /// <param name="element">Colour of the element. Only used for a miniboss.</param>
    public static SceneObject? AddTo(SceneObject model, Rank rank, float height, Colour? element = null)
    {
        if (rank == Rank.Minion)
            return null;
        var colour = ColourOf(rank, element);
        float size = model.Transform.Scale.X;
        var light = new SceneObject("Rank Light", model.Transform);
        light.Transform.LocalPosition = new(0, height * .45f / size, 0);
        // The haze is behind the enemy, so that it doesn't tint the face.
        light.Add<Glow>(haze => (haze.Size, haze.Colour, haze.Behind) = (height * 1.35f, colour.Cover(.36f), height * .5f));
        var sparks = new SceneObject("Sparks", light.Transform);
        sparks.Transform.LocalPosition = new(0, -height * .42f / size, 0);
        sparks.Add<ParticleSystem>(system =>
        {
            (system.Loops, system.IsPrewarmed, system.Duration, system.Rate) = (true, true, 2, 13);
            (system.Shape, system.Radius) = (ParticleShape.Ring, height * .32f / size);
            (system.Lifetime, system.StartSpeed, system.Gravity, system.Turbulence) = ((1.1f, 2.1f), (.02f, .2f), -.075f, .25f);
            system.StartSize = (height * .03f / size, height * .075f / size);
            (system.StartColour, system.StartColourTo, system.ColourOverLife) = (colour, Colour.Hex(0xfff0d0), Gradient.FadeInOut);
        });
        return light;
    }
}
