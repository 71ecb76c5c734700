namespace Game;

// Mythic affixes at work. The rarer the moment, the larger the effect: what saves a life fills the picture, what comes with every blow is a
// glint. Whatever lasts keeps to the ground and the edge of the body, so that three heroes in full gear can still be seen.
partial class Effects
{
    /// <summary>Seconds: in an effect that goes on, an opening that comes again so late comes once.</summary>
    const float Once = 600;

    static void AddAffixes()
    {
        // A life is saved.
        Add("Last Breath", static it => it.Sounds("ShieldUp")
            .Every(Once).At(0, .06f).Wave(Tint.Guard, 2.6f, .5f).At(0, Chest).Flash(Tint.Guard, 3).Sparks(Tint.Guard, 18, 7)
            .Every(0).Sign(ParticleLook.Bubble, Tint.Guard, 2.7f, 1, Clear).At(0, .06f).Mark(ParticleLook.Ring, Tint.Guard, 1.2f, 1));
        Add("Not Today", static it => it.Sounds("HolyCast")
            .Every(Once).Beam(Tint.Gold, 1.6f, 4.4f, .6f).At(0, .06f).Wave(Tint.Gold, 2.8f, .5f).At(0, 2.5f).Sign(ParticleLook.Shield, Tint.Gold, 1.1f, 1.1f)
            .Every(0).At(0, Chest).Sign(ParticleLook.Bubble, Tint.Gold, 2.7f, 1, Clear).At(0, .2f).Embers(Tint.Gold, 10, .8f));
        Add("Stone Skin", static it => it.Sounds("ShieldHit")
            .Every(Once).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.5f, 1.4f).Wave(Tint.Dust, 2, .4f).At(0, .3f).Chips(Tint.Stone, 16, 5)
            .Every(0).At(0, 0).Spikes(EffectShapes.Stone, 9, .95f, .6f, static ring => ring.Hollow = .9f)
            .At(0, Chest).Around(ParticleLook.Shield, Tint.Dust, 2, .55f, .85f));
        Add("Cornered", static it => it.Sounds("Roar")
            .At(0, .06f).Wave(Tint.Rage, 2.8f, .45f).Mark(ParticleLook.Rune, Tint.Rage, 1.3f, 1.5f, static rune => rune.Spin = 140)
            .At(0, Chest).Flash(Tint.Rage, 2.8f).At(0, .1f).For(1.1f).Flames(Tint.Rage, 22, .75f, .9f, Behind)
            .At(0, .5f).For(.5f).Signs(ParticleLook.Plus, Tint.Life, 12, .45f, .7f));

        // Faster, for a while.
        Add("Blood Rush", static it => it.Sounds("SwingHeavy")
            .Every(Once).At(0, .06f).Wave(Tint.Blood, 1.6f, .35f)
            .Every(0).At(0, .2f).Signs(ParticleLook.Chevron, Tint.Blood, 5, .42f, .7f, static sign => (sign.Hollow, sign.StartSpeed) = (.9f, (2, 2.8f))));
        Add("Rising Storm", static it => it.Sounds("LightningCast")
            .Every(Once).Bolt(Tint.Storm, 6, .25f).At(0, .06f).Wave(Tint.Storm, 2, .4f)
            .Every(0).At(0, .1f).Add(ParticleLook.Bolt, Tint.Storm, 9, .16f, .9f, static bolt =>
                (bolt.Shape, bolt.Radius, bolt.Facing, bolt.StartTurn, bolt.Nearer) = (ParticleShape.Ring, .75f, ParticleFacing.Upright, (-25, 25), 0)));
        Add("Red Cape", static it => it.GoesOn().At(0, .6f).Around(ParticleLook.Leaf, Tint.Blood, 3, .5f, .8f));
        Add("Slip Away", static it => it.Sounds("Dodge")
            .Every(Once).At(0, .3f).Puffs(Tint.Shadow, 6, .8f, .4f)
            .Every(0).At(0, .15f).Add(ParticleLook.Smoke, Tint.Shadow, 10, .7f, .6f, static smoke => (smoke.Shape, smoke.Radius, smoke.Nearer) = (ParticleShape.Ring, .5f, 0))
            .At(0, Chest).Around(ParticleLook.Star, Tint.Shadow, 1, .6f, .7f));

        // Again and again.
        Add("Feeding Frenzy", static it => it.At(0, 2.1f).Signs(ParticleLook.Skull, Tint.Blood, 1, .75f, 0).At(0, .06f).Wave(Tint.Blood, 1.2f, .3f));
        Add("Marching Song", static it => it.Sounds("BuffUp").At(0, .06f).Wave(Tint.Gold, 3.6f, .7f, Clear)
            .At(0, 1.6f).Signs(ParticleLook.Chevron, Tint.Gold, 2, .45f, .6f));
        Add("Hardened", static it => it.At(0, Chest).Sign(ParticleLook.Shield, Tint.Steel, .7f, .35f, Clear));
        Add("Echo", static it => it.Sounds("ArcaneCast").At(0, Chest).Sign(ParticleLook.Ring, Tint.Shadow, 1.5f, .25f)
            .After(.15f).Sign(ParticleLook.Ring, Tint.Shadow, 2.1f, .25f).After(.3f).Sign(ParticleLook.Ring, Tint.Shadow, 2.7f, .25f));
        Add("Kindling", static it => it.At(0, .1f).For(.35f).Flames(Tint.Fire, 24, .7f, .6f, Behind).Embers(Tint.Fire, 24, .6f));
        Add("Festering Wounds", static it => it.Sounds("PoisonHit").At(0, 1.7f).Signs(ParticleLook.Skull, Tint.Venom, 1, .7f, 0)
            .At(0, Chest).Chips(Tint.Venom, 7, 3, static drops => (drops.Look, drops.StartTurn, drops.Spin) = (ParticleLook.Drop, 0, 0)));

        static void Clear(ParticleSystem system) => system.StartColour = Colour.White.Cover(.6f);

        static void Behind(ParticleSystem system) => (system.Hollow, system.Nearer) = (.85f, 0);
    }

    /// <summary>So many signs that run around the part's place, evenly spread.</summary>
    static EffectKit Around(this EffectKit kit, ParticleLook look, Tint tint, int count, float size, float radius)
    {
        for (int i = 0; i < count; i++)
            kit.Circling(look, tint, size, radius, (float)i / count);
        return kit;
    }
}
