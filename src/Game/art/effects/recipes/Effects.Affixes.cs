namespace Game;

// Effects of mythic affixes. Rare events, such as a saved life, have large effects, and frequent events have small ones. Lasting effects
// stay on the ground and around the body, so that heroes with many affixes can still be seen. Don't use red rings here: they would look
// like the warnings before an enemy's strike.
partial class Effects
{
    /// <summary>
    /// Interval for <see cref="EffectKit.Every"/>, in seconds, that is longer than any effect lasts. A part with this interval plays once,
    /// while the rest of the effect goes on.
    /// </summary>
    const float Once = 600;

    static void AddAffixes()
    {
        // Affixes that save a hero's life.
        Add("Last Breath", static it => it.Sounds("ShieldUp")
            .Every(Once).At(0, .06f).Wave(Tint.Steel, 2.6f, .5f).At(0, Chest).Flash(Tint.Steel, 3).Sparks(Tint.Steel, 18, 7)
            .Every(0).Sign(ParticleLook.Bubble, Tint.Steel, 2.7f, 1, Clear).Around(ParticleLook.Star, Tint.Steel, 4, .7f, 1.35f));
        Add("Not Today", static it => it.Sounds("HolyCast")
            .Every(Once).Beam(Tint.Gold, 1.6f, 4.4f, .6f).At(0, .06f).Wave(Tint.Gold, 2.8f, .5f)
            .At(0, 2.5f).Sign(ParticleLook.Shield, Tint.Gold, 1.1f, 1.1f)
            .Every(0).At(0, Chest).Sign(ParticleLook.Bubble, Tint.Gold, 2.7f, 1, Clear).At(0, .2f).Embers(Tint.Gold, 10, .8f));
        Add("Stone Skin", static it => it.Sounds("ShieldHit")
            .Every(Once).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.9f, 1.4f).Wave(Tint.Steel, 2.2f, .4f)
            .At(0, 0).Spikes(EffectShapes.Stone, 9, 1.3f, 1.3f, Behind).At(0, .3f).Chips(Tint.Dust, 16, 5)
            .Every(0).At(0, .06f).Mark(ParticleLook.Ring, Tint.Steel, 1.2f, 1, Clear)
            .At(0, .7f).Around(ParticleLook.Shield, Tint.Steel, 3, .8f, 1.05f));
        Add("Cornered", static it => it.Sounds("Roar")
            .At(0, .06f).Wave(Tint.Life, 2.8f, .45f).Mark(ParticleLook.Rune, Tint.Fire, 1.3f, 1.5f, static rune => rune.Spin = 140)
            .At(0, Chest).Flash(Tint.Rage, 2.8f).At(0, .1f).For(1.1f).Flames(Tint.Rage, 26, 1.05f, 1.2f, Behind)
            .At(0, .5f).For(.5f).Signs(ParticleLook.Plus, Tint.Life, 12, .45f, .7f));

        // Affixes that strengthen a hero for a while.
        Add("Blood Rush", static it => it.Sounds("SwingHeavy")
            .Every(Once).At(0, Chest).Flash(Tint.Blood, 2.6f)
            .Every(0).At(0, .06f).Mark(ParticleLook.Glow, Tint.Blood, 1.2f, .9f)
            .At(0, .2f).Signs(ParticleLook.Chevron, Tint.Rage, 7, .7f, .95f,
                static sign => (sign.Hollow, sign.StartSpeed, sign.Nearer) = (.9f, (2, 2.8f), 0)));
        Add("Rising Storm", static it => it.Sounds("LightningCast")
            .Every(Once).Bolt(Tint.Storm, 6, .25f).At(0, .06f).Wave(Tint.Storm, 2, .4f)
            .Every(0).Mark(ParticleLook.Rune, Tint.Storm, 1.15f, 1, static rune => (rune.Spin, rune.StartColour) = (90, Colour.White.Cover(.7f)))
            .At(0, .7f).Add(ParticleLook.Bolt, Tint.Storm, 12, .2f, 1.2f, static bolt =>
                (bolt.Shape, bolt.Radius, bolt.StartTurn, bolt.Nearer) = (ParticleShape.Ring, .9f, (-25, 25), 0)));
        Add("Red Cape", static it => it.GoesOn().At(0, .45f).Slash(Tint.Blood, 1.2f, .5f, static cape => cape.Spin = -600)
            .At(0, .3f).Embers(Tint.Gold, 9, .8f));
        Add("Slip Away", static it => it.Sounds("Dodge")
            .Every(Once).At(0, .3f).Puffs(Tint.Shadow, 8, 1, .8f)
            .Every(0).At(0, .15f).Add(ParticleLook.Smoke, Tint.Shadow, 14, .7f, .8f,
                static smoke => (smoke.Shape, smoke.Radius, smoke.Nearer) = (ParticleShape.Ring, .8f, 0))
            .At(0, 1.1f).Around(ParticleLook.Star, Tint.Shadow, 2, .85f, .95f));

        // Affixes that take effect often.
        Add("Feeding Frenzy", static it => it.At(0, 2.1f).Signs(ParticleLook.Skull, Tint.Rage, 1, 1, 0)
            .At(0, 1.3f).Signs(ParticleLook.Chevron, Tint.Rage, 3, .5f, .8f));
        AddPooled("Marching Song", static it => it.Sounds("BuffUp").At(0, .06f).Wave(Tint.Gold, 3.6f, .7f, Clear)
            .At(0, 1.6f).Signs(ParticleLook.Chevron, Tint.Gold, 2, .45f, .6f));
        AddPooled("Hardened", static it => it.At(0, .45f).Sign(ParticleLook.Shield, Tint.Guard, .7f, .35f));
        Add("Echo", static it => it.Sounds("ArcaneCast").At(0, Chest).Sign(ParticleLook.Ring, Tint.Shadow, 1.5f, .25f)
            .After(.15f).Sign(ParticleLook.Ring, Tint.Shadow, 2.1f, .25f).After(.3f).Sign(ParticleLook.Ring, Tint.Shadow, 2.7f, .25f));
        Add("Kindling", static it => it.At(0, .06f).Mark(ParticleLook.Ring, Tint.Fire, 1.1f, .6f)
            .At(0, .1f).Flames(Tint.Fire, 12, 1, 1, Behind).For(.3f).Embers(Tint.Fire, 30, .8f));
        Add("Festering Wounds", static it => it.Sounds("PoisonHit").At(0, 1.5f).Signs(ParticleLook.Drop, Tint.Venom, 3, .7f, .5f)
            .At(0, Chest).Chips(Tint.Venom, 7, 3, static drops => (drops.Look, drops.StartTurn, drops.Spin) = (ParticleLook.Drop, 0, 0)));

        static void Clear(ParticleSystem system) => system.StartColour = Colour.White.Cover(.6f);

        static void Behind(ParticleSystem system) => (system.Hollow, system.Nearer) = (.85f, 0);
    }

    /// <summary>Adds several symbols that move in a circle, at equal distances from each other.</summary>
    static EffectKit Around(this EffectKit kit, ParticleLook look, Tint tint, int count, float size, float radius)
    {
        for (int i = 0; i < count; i++)
            kit.Circling(look, tint, size, radius, (float)i / count);
        return kit;
    }
}
