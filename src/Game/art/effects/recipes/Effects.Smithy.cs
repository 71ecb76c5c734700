namespace Game;

// Effects of the smithy. The heights of effects on the anvil are counted from its top.
partial class Effects
{
    static void AddSmithy()
    {
        AddOwned("Furnace", static it => it.GoesOn().Embers(Tint.Fire, 7, .35f, static embers => embers.StartSize = (.05f, .11f)));
        AddPooled("Smith's Tap", static it => it.Flash(Tint.Fire, .9f, .16f).Sparks(Tint.Fire, 12, 4, Spray)
            .At(0, .3f).Lamp(Tint.Fire, 4, .25f, 1.2f));
        AddPooled("Smith's Blow", static it => it.At(0, .05f).Flash(Tint.Gold, 2.2f, .2f).Wave(Tint.Fire, 1.1f, .3f)
            .Sign(ParticleLook.Star, Tint.Gold, 1.1f, .16f, static star => (star.StartTurn, star.ColourOverLife) = ((0, 90), Tint.Gold.Hot))
            .Sparks(Tint.Fire, 34, 8, Spray).Sparks(Tint.Gold, 16, 5, Spray).At(0, .5f).Lamp(Tint.Fire, 7, .35f, 3.5f));
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var (worth, tint) = ((int)rarity, Tint.Of(rarity));
            AddPooled($"Crafted {rarity}", it =>
            {
                it.Beam(tint, .6f + .1f * worth, 3.2f + .5f * worth, 1.25f).Wave(tint, 2.4f, .6f).At(0, .4f).Flash(tint, 2.6f, .6f)
                    .Sparks(tint, 22 + 9 * worth, 8, Spray).At(0, .7f, .9f).Lamp(tint, 9, 1.7f, 4)
                    .At(0, 0).For(.9f).Embers(tint, 16 + 8 * worth, .8f).Signs(ParticleLook.Star, tint, 5 + 4 * worth, .26f, .9f).For(0);
                if (rarity >= Rarity.Epic)
                    it.At(0, -.78f).Mark(ParticleLook.Rune, tint, 1.7f, 1.3f, static rune => rune.Spin = 70).After(.25f).Wave(tint, 4, .7f);
            });
        }
    }

    /// <summary>Makes sparks small, and lets them fly up and fall, as from an anvil.</summary>
    static void Spray(ParticleSystem sparks)
    {
        (sparks.Shape, sparks.Way, sparks.Angle, sparks.Gravity, sparks.Drag) = (ParticleShape.Cone, Vector3.UnitY, 75, 1.1f, 1.2f);
        (sparks.StartSize, sparks.Lifetime) = ((.07f, .14f), (.35f, .75f));
    }
}
