namespace Game;

// Particles for status effects, such as poison, and for events, such as a level-up. The particles of a status effect are small, because a
// fighter can have several status effects at the same time.
partial class Effects
{
    static void AddStates()
    {
        Add("Bleeding", static it => it.GoesOn().At(0, .9f).Chips(Tint.Blood, 12, 2.2f, static drops =>
            (drops.Look, drops.StartTurn, drops.Spin, drops.StartSize) = (ParticleLook.Drop, 0, 0, (.24f, .36f))));
        Add("Poisoned", static it => it.GoesOn().At(0, .5f).Signs(ParticleLook.Bubble, Tint.Venom, 7, .42f, .45f)
            .At(0, .05f).Mark(ParticleLook.Glow, Tint.Bog, .9f, .9f));
        // Many small flames instead of a few large ones, which would hide the fighter.
        Add("Burning", static it => it.GoesOn().At(0, .1f).Flames(Tint.Fire, 28, .5f, .55f, static fire => fire.Nearer = .6f)
            .At(0, .6f).Embers(Tint.Fire, 9, .4f));
        Add("Electrified", static it => it.GoesOn().At(0, .8f)
            .Add(ParticleLook.Bolt, Tint.Storm, 9, .12f, .9f, static bolt => (bolt.Shape, bolt.Radius) = (ParticleShape.Sphere, .4f))
            .Sparks(Tint.Storm, 14, 3));
        Add("Slowed", static it => it.GoesOn()
            .At(0, .06f).Mark(ParticleLook.Flake, Tint.Frost, .95f, 1.2f, static ice => (ice.Spin, ice.StartColour) = (25, Colour.White.Cover(.6f)))
            .At(0, .3f).Signs(ParticleLook.Flake, Tint.Frost, 4, .32f, .5f));
        Add("Sundered", static it => it.GoesOn().At(0, 3).Signs(ParticleLook.Chevron, Tint.Rage, 2, .65f, .2f,
            static sign => (sign.StartTurn, sign.Way, sign.StartSpeed) = (180, -Vector3.UnitY, 1)));
        // The effects "Stunned" and "Taunted" are attached to the head instead of the feet.
        Add("Stunned", static it => it.Sounds("Stun").GoesOn().At(0, 1.95f).Around(ParticleLook.Star, Tint.Gold, 3, .62f, .5f), Head);
        Add("Taunted", static it => it.GoesOn().At(0, 2.25f).Sign(ParticleLook.Shout, Tint.Rage, .75f, .8f), Head);

        Add("Revive", static it => it.Sounds("Revive").Beam(Tint.Gold, 2.2f, 5, 1.3f)
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Gold, 1.3f, 1.4f, static rune => rune.Spin = 60).Wave(Tint.Gold, 2.4f, .6f)
            .At(0, .2f).For(.8f).Embers(Tint.Gold, 34, .9f).For(0).Lamp(Tint.Gold, 6, 1));
        Add("Level Up", static it => it.Beam(Tint.Gold, 1.8f, 4.6f, 1.1f).At(0, .06f).Wave(Tint.Gold, 1.9f, .5f)
            .After(.15f).Wave(Tint.Gold, 1.9f, .5f).After(0)
            .At(0, .3f).For(.5f).Signs(ParticleLook.Chevron, Tint.Gold, 12, .52f, .8f)
            .Signs(ParticleLook.Star, Tint.Gold, 16, .45f, .9f).For(0).Lamp(Tint.Gold, 5, .9f));
        Add("Upgrade", static it => it.At(0, .06f).Wave(Tint.Guard, 1.6f)
            .At(0, .2f).For(.4f).Signs(ParticleLook.Chevron, Tint.Guard, 16, .5f, .7f).Embers(Tint.Guard, 24, .8f));
        Add("Teleport", static it => it.Beam(Tint.Shadow, 1.4f, 3.6f, .45f).At(0, .9f).Flash(Tint.Shadow, 2.6f).Sparks(Tint.Shadow, 16, 6)
            .At(0, .1f).Puffs(Tint.Shadow, 7, .8f, .4f));
    }
}
