namespace Game;

/// <summary>The light around a figure that has something to say: violet sparks for an elite, its element for a miniboss, embers for a boss.</summary>
public static class RankLight
{
    static readonly Colour Elite = Colour.Hex(0xb45cff), Miniboss = Colour.Hex(0x3fc8f0), Boss = Colour.Hex(0xff7a2c);

    /// <summary>What everything that shines about a figure is coloured in. The element is that of a miniboss.</summary>
    public static Colour ColourOf(Rank rank, Colour? element) => rank switch
    {
        Rank.Minion => Tint.Steel.Main,
        Rank.Elite => Elite,
        Rank.Boss => Boss,
        _ => element ?? Miniboss,
    };

    /// <summary>Hangs it below a model. None for a minion.</summary>
    /// <param name="model">Its scale is the size of race and rank.</param>
    /// <param name="rank">The higher, the more is to be seen from afar.</param>
    /// <param name="height">Of the figure as it stands, in units of the world.</param>
    /// <param name="element">Colour of a miniboss.</param>
    public static SceneObject? AddTo(SceneObject model, Rank rank, float height, Colour? element = null)
    {
        if (rank == Rank.Minion)
            return null;
        var colour = ColourOf(rank, element);
        float size = model.Transform.Scale.X;
        var light = new SceneObject("Rank Light", model.Transform);
        light.Transform.LocalPosition = new(0, height * .45f / size, 0);
        // Behind the figure, so that its face keeps its own colours.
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
