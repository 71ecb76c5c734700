namespace Game;

/// <summary>The colours and props of one landscape on one island.</summary>
public sealed class Attire(Climate climate, string landscape)
{
    readonly Dictionary<string, ShelvedShape> _props = [];

    public Climate Climate => climate;

    /// <summary>Name of the palette that gives props the island's colours.</summary>
    public string Palette { get; } = climate.Name + landscape;

    /// <summary>The island's own liquid, in pools and hollows.</summary>
    public Pools.Liquid Flood
    {
        get
        {
            var flood = this["flood"] with { A = 1 - (climate.Flood ?? .4f) };
            return new(flood.Shade(.72f), Colour.Mix(flood.Shade(1.2f), Find("shine") ?? Colour.White, .25f) with { A = flood.A },
                Find("stone") ?? Colour.Hex(0x9c9ca8));
        }
    }

    public Colour this[string paint] =>
        Find(paint) ?? throw new ContentException($"The palette {Palette} has no paint \"{paint}\"; add it in climates.model.");

    /// <summary>Returns a colour, made a little lighter or darker at random.</summary>
    public Colour Any(string paint, Random random, float by = .09f) => this[paint].Shade(1 + random.Between(-by, by));

    /// <summary>Returns a model in the island's colours. The shape is shared: copy it before changing it.</summary>
    public Shape Prop(string model)
    {
        if (!_props.TryGetValue(model, out var shape))
            _props[model] = shape = Shelve(model);
        return shape.Take();
    }

    ShelvedShape Shelve(string model) => new(() =>
        climate.Cover == 0 || Model.Get(model).Has("bare") ? Props.Get(model, Palette) : Settle(new Shape().Join(Props.Get(model, Palette))));

    /// <summary>Paints snow or moss on the upper sides of a shape, if the island has any. The pattern depends on the place.</summary>
    public Shape Settle(Shape shape, Vector3 place = default)
    {
        if (climate.Cover == 0)
            return shape;
        var cover = this["cover"];
        return shape.Paint((middle, normal, colour) =>
        {
            if (normal.Y < .5f || colour.A < 1)
                return colour;
            float thickness = climate.Cover * 2 - Noise((middle.X + place.X) * .5f, (middle.Z + place.Z) * .5f);
            return Colour.Mix(colour, cover, MathF.Min(thickness, climate.Cover) * MathF.Min(1, normal.Y * 1.3f));
        });
    }

    Colour? Find(string paint) => Model.Get(Palette).Paints.TryGetValue(paint, out var colour) ? colour : null;
}
