/*
 * Registers the effects of monsters, their missiles and a few large events, in the same way as
 * AddBlades: each name gets a recipe that sets place and time on the kit and then adds parts. Most
 * recipes are a single chain, but some use a loop and drop the result of each chain, which works
 * because the calls change the kit itself. Punch, Liquid and Rush are shared with AddBlades, so a
 * change to them shows in both.
 */
namespace Game;

// What comes from the other side, and what is too large for anybody.
partial class Effects
{
    static void AddMonsters()
    {
        Add("Arrow", static it => it.At(0, Chest).Thing(EffectShapes.Arrow).At(0, Chest, -.4f).Trail(Tint.Steel, .12f).GoesOn(), Chest);
        Add("Stone", static it => it.At(0, Chest).Thing(EffectShapes.Boulder).Trail(Tint.Dust, .25f).GoesOn(), Chest);
        Add("Stone Hit", static it => it.At(0, Chest).Puffs(Tint.Dust, 6, .6f, .2f).Chips(Tint.Stone, 8, 4), Chest);
        // Liquid replaces the look of the chips, so that they fly as drops.
        AddMissile("Spit", Tint.Venom, .5f, static it => it.Flash(Tint.Venom, 1.3f).Chips(Tint.Venom, 12, 4, Liquid));
        AddMissile("Curse", Tint.Shadow, .65f, static it => it.Flash(Tint.Shadow, 1.9f).Puffs(Tint.Shadow, 6, .7f, .3f).At(0, 2.1f).Sign(ParticleLook.Skull, Tint.Shadow, .9f, .6f, Punch));

        Add("Overhead Blow", static it => it.Reaches(1.5f).Shakes(.6f).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.2f, .9f).Wave(Tint.Steel, 1.7f, .35f)
            .Puffs(Tint.Dust, 8, .8f, .5f, Rush).Chips(Tint.Stone, 10, 5));
        Add("Ground Slam", static it => it.Reaches(3).Shakes(1).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 2.7f, 1.2f).Wave(Tint.Gold, 3.4f, .45f)
            .Puffs(Tint.Dust, 16, 1.2f, 1.5f, Rush).Spikes(EffectShapes.Stone, 8, 2.3f, 1.1f).Chips(Tint.Stone, 14, 6));
        // Hollow keeps the flames near the rim, so that they form a ring and not a disc. For(0)
        // then lets the embers and the flash come at once instead of over .7 seconds.
        Add("Ring of Embers", static it => it.Reaches(3).At(0, .06f).Wave(Tint.Fire, 3.4f, .6f).For(.7f).Flames(Tint.Fire, 110, 2.6f, 1.15f, static fire => fire.Hollow = .85f).For(0).At(0, .3f)
            .Embers(Tint.Fire, 26, 2.6f).Flash(Tint.Fire, 3.4f).Lamp(Tint.Fire, 7, .8f));
        // Each of the five steps is later, farther and larger: the first comes at once, .9 metres
        // ahead with size .9, and the last after .28 seconds, 4.3 metres ahead with size 1.62.
        Add("Shards of Winter", static it =>
        {
            // A line of ice that runs towards the enemy.
            for (int i = 0; i < 5; i++)
                it.After(i * .07f).At(0, 0, .9f + i * .85f).Spikes(EffectShapes.Ice, 3, .4f, .9f + i * .18f);
            // The loop leaves a delay of .28 seconds, which After(0) takes back. The frost starts
            // at 2.6 metres, the middle between the first and the last spikes.
            it.After(0).At(0, .1f, 2.6f).For(.35f).Puffs(Tint.Frost, 26, .8f, 1.2f);
        });
        Add("Storm Spikes", static it =>
        {
            it.Reaches(2.6f).At(0, .06f).Mark(ParticleLook.Rune, Tint.Storm, 2.6f, .9f);
            // The farthest place is about 2.06 metres from the centre, so all bolts strike inside
            // the rune and the reach of 2.6.
            ReadOnlySpan<(float x, float z)> places = [(0, .3f), (1.7f, -.9f), (-1.8f, -.5f), (.9f, 1.7f), (-1, 1.8f)];
            // The bolts strike one after another, from .1 to .46 seconds, so the rune is seen
            // before the first.
            for (int i = 0; i < places.Length; i++)
                it.After(.1f + i * .09f).At(places[i].x, 0, places[i].z).Bolt(Tint.Storm, 4.2f, .22f).Flash(Tint.Storm, 1.5f, .22f).Sparks(Tint.Storm, 6, 6);
            // One lamp in the middle serves all five bolts and starts with the first.
            it.After(.1f).At(0, 1).Lamp(Tint.Storm, 8, .5f);
        });
        // The breath leaves the mouth slightly downwards, .15 metres per metre, and drag slows it.
        // The bubbles rise .2 seconds later where it arrives, 3 metres ahead.
        Add("Plague Breath", static it => it.At(0, 1.1f, .5f).For(.9f).Puffs(Tint.Venom, 40, 1.7f, .2f, static breath =>
            {
                (breath.Shape, breath.Way, breath.Angle) = (ParticleShape.Cone, Vector3.Normalize(new(0, -.15f, 1)), 17);
                (breath.StartSpeed, breath.Drag, breath.StartColour) = ((6, 8), 1.6f, Colour.White.Cover(.6f));
            })
            .After(.2f).At(0, .3f, 3).Signs(ParticleLook.Bubble, Tint.Venom, 12, .4f, 1.3f));
        Add("Dark Prayer", static it => it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 1.7f, 1.1f, static rune => rune.Spin = -70)
            .At(0, .2f).Beam(Tint.Shadow, 2.3f, 3.6f, .8f).Embers(Tint.Shadow, 22, 1.2f)
            .At(0, 2.5f).Sign(ParticleLook.Skull, Tint.Shadow, 1.1f, .9f, Punch));
        Add("Charge", static it => it.GoesOn().At(0, .15f, -.3f).Puffs(Tint.Dust, 20, .9f, .3f).At(0, Chest, .7f).Add(ParticleLook.Spark, Tint.Steel, 22, .2f, .5f));
        Add("Charge Hit", static it => it.At(0, Chest).Flash(Tint.Gold, 2.6f).Sparks(Tint.Steel, 16, 8).Sign(ParticleLook.Star, Tint.Gold, 2.2f, .3f, Punch), Chest);
        Add("Summon", static it => it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 1.3f, 1.2f, static rune => rune.Spin = 120).Beam(Tint.Shadow, 1.8f, 4.2f, .9f)
            .Puffs(Tint.Shadow, 9, .9f, .6f).Embers(Tint.Shadow, 18, .9f));
        Add("Enrage", static it => it.GoesOn().At(0, .06f).Mark(ParticleLook.Ring, Tint.Rage, 1.5f, .7f).Flames(Tint.Rage, 15, 1.1f, .9f, static fire => fire.Hollow = .8f)
            .At(0, .2f).Embers(Tint.Rage, 16, 1.2f));

        Add("Explosion", static it => it.Reaches(3).Shakes(1).At(0, .06f).Wave(Tint.Fire, 3.2f, .4f).At(0, .7f).Flash(Tint.Fire, 5, .35f).Puffs(Tint.Dust, 9, 1.4f, .5f)
            .Flames(Tint.Fire, 11, .9f, 1.4f).Sparks(Tint.Fire, 20, 10).Chips(Tint.Stone, 9, 7).Lamp(Tint.Fire, 8, .5f));
        // After(0) lets the dust and the flash start with the first wave, not with the smaller
        // second one.
        Add("Shockwave", static it => it.Reaches(3.5f).Shakes(.8f).At(0, .07f).Wave(Tint.Guard, 3.8f, .5f).After(.08f).Wave(Tint.Steel, 3.2f, .5f)
            .After(0).Puffs(Tint.Dust, 12, .8f, .8f, Rush).At(0, .5f).Flash(Tint.Guard, 2.6f));
        Add("Arrival", static it => it.Shakes(1.4f).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 3, 1.6f).Wave(Tint.Dust, 5, .6f).Puffs(Tint.Dust, 22, 1.7f, 1.4f, Rush).Chips(Tint.Stone, 20, 8));
    }
}
