/*
 * Registers boss attacks in AddBosses and the small affix attacks in AddStrikes, each as a recipe
 * that is found by its name. A chain first states facts about the attack, such as its reach,
 * warning or thrown object, then adds the parts of the wind-up and, behind OnHit, those of the
 * impact. Round, Punch, Liquid and Rush are shared with the skills of the warrior and the rogue,
 * so a change to them shows in both places.
 */
namespace Game;

// Effects of the attacks of individual bosses, and of extra attacks that come from mythic affixes.
partial class Effects
{
    /// <summary>
    /// Wherever Warns is used, it has the same number as Reaches, so that players see the area that
    /// the attack covers. Keep the two equal.
    /// </summary>
    static void AddBosses()
    {
        // The slashes start half an interval apart, .25 of .5 seconds, so one of them begins every
        // quarter of a second.
        Add("Highway Dance", static it => it.Reaches(3.2f).Breaks().With<Pursuit>().Every(.5f)
            .At(0, 1.2f).Slash(Tint.Gold, 3.2f, .5f, Round).After(.25f).At(0, .8f).Slash(Tint.Rage, 2.8f, .5f, Round)
            .OnHit().Sounds("SwingHeavy").At(0, 1).Chips(Tint.Gold, 6, 6, Coins).At(0, .06f).Wave(Tint.Rage, 3.2f, .35f, Faint));
        Add("A Lot of Stabs", static it => it.OnHit().Sounds("TwinFangs")
            .At(0, Chest).Cut(Tint.Rage, 3, 20, .2f).After(.05f).Cut(Tint.Steel, 3, -55, .2f).After(.1f).Cut(Tint.Rage, 3, 80, .2f)
            .Sparks(Tint.Rage, 10, 5));
        // Rubble receives the kit after OnHit has been called, so what it adds belongs to the
        // impact, while the boulders start to fall .75 seconds into the wind-up.
        Add("Cave-In", static it => Rubble(it.Reaches(1.6f).Warns(1.6f).Shakes(.8f).Breaks()
            .After(.75f).At(0, 7).Falling(EffectShapes.Boulder, 1, .01f, 4, .45f).Falling(EffectShapes.Boulder, 4, 1.2f, 1.3f, .5f)
            .OnHit().Sounds("GroundSlam"), 1.8f));
        // The inner spikes come first and the outer ones .08 seconds later, so the bones seem to
        // break out from the centre. The outer 2.4 equals the reach.
        Add("Bone Spikes", static it => it.Reaches(2.4f).Warns(2.4f).Shakes(.6f).OnHit().Sounds("DeathBones")
            .At(0, 0).Spikes(EffectShapes.Bone, 7, 1.2f, 1.9f).After(.08f).Spikes(EffectShapes.Bone, 12, 2.4f, 1.3f)
            .After(0).At(0, .06f).Mark(ParticleLook.Rune, Tint.Blood, 2.4f, 1).Chips(Tint.Dust, 14, 6));
        // The negative speed draws the blood inwards: from a radius of 3.4 it moves 8 * .4 = 3.2
        // and fades .2 from the centre. Drag must stay 0 for this to work out, and a longer
        // lifetime would carry it past the centre.
        Add("Last Supper", static it => it.Reaches(3.6f).Warns(3.6f).OnHit().Sounds("Siphon")
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Blood, 3.6f, 1, static rune => rune.Spin = -90)
            .At(0, 1.4f).Flash(Tint.Blood, 3.4f, .5f).For(.5f).Sparks(Tint.Blood, 90, 8, static blood =>
                (blood.Shape, blood.Radius, blood.StartSpeed, blood.Lifetime, blood.Drag, blood.Shines) =
                    (ParticleShape.Ring, 3.4f, -8, .4f, 0, false))
            .Signs(ParticleLook.Plus, Tint.Blood, 12, .7f, 1));
        // Throw creates this object, moves it in each frame and destroys it when it is disabled,
        // so the effect goes on and needs no end of its own.
        Add("Bomb Flight", static it => it.At(0, Chest).Thing(EffectShapes.Bomb, size: 1.8f).GoesOn()
            .Sparks(Tint.Fire, 30, 2).Trail(Tint.Fire, .2f), Chest);
        // An arc of 3 lifts the bomb 4 * 3 * .5 * .5 = 3 above the straight line at half way.
        // Throw lets go after .36 seconds and fits the flight into the rest of the time, so the
        // attack's fixed hit time must be greater than that.
        Add("Powder Barrage", static it => it.Reaches(1.6f).Warns(1.6f).Shakes(.7f).Breaks().Throws("Bomb Flight", arc: 3).OnHit().Sounds("FireHit")
            .At(0, .06f).Wave(Tint.Fire, 1.8f, .35f)
            .At(0, .5f).Flash(Tint.Fire, 3, .3f).Flames(Tint.Fire, 8, .6f, 1.2f).Puffs(Tint.Crack, 5, 1, .4f).Sparks(Tint.Fire, 14, 8));
        Add("Web Flight", static it => it.GoesOn()
            .At(0, Chest).Sign(ParticleLook.Cracks, Tint.Steel, 1.6f, .4f, Prewarm).Trail(Tint.Steel, .14f, .6f), Chest);
        // The cracks form the threads of the web and the three rings its cross threads. They share
        // the time 2.4, so that the web disappears as a whole.
        Add("Web Trap", static it => it.Reaches(2.8f).Warns(2.8f).Throws("Web Flight", arc: 2).OnHit().Sounds("DeathSlime")
            .At(0, .06f).Mark(ParticleLook.Cracks, Tint.Steel, 3.1f, 2.4f).Mark(ParticleLook.Ring, Tint.Steel, 2.7f, 2.4f, Faint)
            .Mark(ParticleLook.Ring, Tint.Steel, 1.8f, 2.4f, Faint).Mark(ParticleLook.Ring, Tint.Steel, 1, 2.4f, Faint)
            .At(0, .3f).Chips(Tint.Steel, 14, 5, Liquid));
        Add("Gloaming Wail", static it => it.Reaches(8).Shakes(.9f)
            .At(0, 1.6f).For(.45f).Sparks(Tint.Shadow, 60, 4, Inwards)
            .OnHit().Sounds("Wail").At(0, .08f).Wave(Tint.Shadow, 8, .8f).After(.15f).Wave(Tint.Frost, 8, .8f).After(.3f).Wave(Tint.Shadow, 8, .8f)
            .After(0).At(0, .6f).Signs(ParticleLook.Skull, Tint.Shadow, 12, .9f, 5).At(0, 2).Flash(Tint.Shadow, 4, .5f).Lamp(Tint.Shadow, 11, .9f));
        Add("Thunderclap", static it =>
        {
            // The result of this chain is dropped and the loop goes on with the same kit, so the
            // code relies on each call changing the kit itself.
            it.Reaches(3.8f).Warns(3.8f).Shakes(1.3f).Breaks().OnHit().Sounds("BallLightning")
                .At(0, .06f).Wave(Tint.Storm, 4.2f, .45f).At(0, 2).Flash(Tint.Storm, 5, .3f).Lamp(Tint.Storm, 11, .5f);
            // Steps of 1.05 radians are close to a sixth of a circle, so six bolts stand evenly on
            // a radius of 3, inside the reach of 3.8. The remainder gives delays of 0, .06, .12,
            // 0, .06 and .12, so opposite bolts, such as 0 and 3, strike together.
            for (int i = 0; i < 6; i++)
                it.After(i % 3 * .06f)
                    .At(3 * MathF.Cos(i * 1.05f), 0, 3 * MathF.Sin(i * 1.05f)).Bolt(Tint.Storm, 5.5f, .26f).Sparks(Tint.Storm, 6, 7);
        });
        Add("Skyfall", static it => it.Reaches(3).Warns(3).Shakes(1.5f).Breaks().OnHit().Sounds("EndlessWinter")
            .At(0, .06f).Mark(ParticleLook.Cracks, Tint.Frost, 2.8f, 1.4f).Wave(Tint.Frost, 3.6f, .5f)
            .Spikes(EffectShapes.Ice, 12, 3, 1.6f).Puffs(Tint.Frost, 14, 1.1f, 1.4f, Rush).At(0, .6f).Flash(Tint.Frost, 4.5f, .3f));
        Add("Waking Roar", static it => it.Reaches(4.4f).Warns(4.4f).Shakes(1.4f).Breaks().OnHit().Sounds("Roar")
            .At(0, .08f).Wave(Tint.Gold, 4.6f, .5f).After(.14f).Wave(Tint.Steel, 4.6f, .5f).After(.28f).Wave(Tint.Gold, 4.6f, .5f)
            .After(0).Puffs(Tint.Dust, 18, 1.1f, 1.8f, Rush).At(0, .5f).Signs(ParticleLook.Leaf, Tint.Life, 18, .5f, 3.6f)
            .At(0, 3.8f).Sign(ParticleLook.Shout, Tint.Gold, 1.6f, .8f, Punch));
        Add("Uprooting", static it => Row(it.ReachesAhead(2.2f, 8).Shakes(1).Breaks().OnHit().Sounds("GroundSlam"), EffectShapes.Root, Tint.Dust));
        Add("Call of the Pack", static it => it.At(0, 4.2f).Sign(ParticleLook.Bubble, Tint.Frost, 2.4f, 1.5f)
            .Sign(ParticleLook.Glow, Tint.Steel, 3.4f, 1.5f)
            .After(.55f).At(0, .08f).Wave(Tint.Frost, 6, .9f).Lamp(Tint.Frost, 9, 1));
        // The red ring has a head start of .6 seconds, which warns players before the ground
        // burns.
        Add("Molten Ground", static it => it.Reaches(2.4f).GoesOn()
            .At(0, .07f).Mark(ParticleLook.Ring, Tint.Rage, 2.6f, .8f)
            .After(.6f).At(0, .06f).Mark(ParticleLook.Glow, Tint.Fire, 3, 1).Mark(ParticleLook.Cracks, Tint.Fire, 2.4f, 1.2f)
            .Flames(Tint.Fire, 60, 2.1f, 1.2f).Embers(Tint.Fire, 24, 2.2f)
            .At(0, .6f).Lamp(Tint.Fire, 6, 1, 1.6f).OnHit().Sounds("FireCast"));
        Add("Death Knell", static it =>
        {
            // Each new ring is a stroke of the bell: the listener makes the attack strike whenever a ring appears.
            it.Reaches(6).Shakes(.8f).Breaks().At(0, .08f).Wave(Tint.Gold, 6, .7f, static rings =>
            {
                (rings.Bursts, rings.Duration) = ([new(.5f, 1, Times: 3, Every: .9f)], 3);
                // The listener watches these very rings, so Bursts decides when the attack
                // strikes: at .5, 1.4 and 2.3 seconds. The last ring lives for .7 seconds and ends
                // with the Duration of 3. Changing the bursts changes the hits, not just the
                // picture.
                rings.Object.Add<ParticleEmissionHitListener>(listener => listener._particleSystem = rings);
            });
            it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Gold, 2.6f, 3.2f, static rune => rune.Spin = 40)
                .OnHit().Sounds("Knell").At(0, 2.4f).Flash(Tint.Gold, 4, .4f);
        });
        // The ring warns for .5 seconds before coins fall. Splashes wait until .9, which gives the
        // first coins .4 seconds to come down from a height of 5.
        Add("Rain of Coins", static it => it.Reaches(2.6f).GoesOn().At(0, .07f).Mark(ParticleLook.Ring, Tint.Rage, 2.8f, .8f)
            .After(.5f).At(0, 5).Rain(Tint.Gold, 44, 2.5f, static coins =>
                (coins.Look, coins.Facing, coins.ColourOverLife, coins.StartSize, coins.Spin) =
                    (ParticleLook.Coin, ParticleFacing.Camera, Brass, .5f, (-400, 400)))
            .After(.9f).At(0, .08f).Splashes(Tint.Gold, 20, 2.4f).Chips(Tint.Gold, 16, 3.5f, Coins)
            .OnHit().Sounds("CoinDrop"));
    }

    /// <summary>
    /// Adds the effects of extra attacks that come from mythic affixes. These attacks are frequent, so their effects are small and short.
    /// </summary>
    static void AddStrikes()
    {
        Add("Short Temper", static it => it.OnHit().Sounds("ShortTemper")
            .At(0, Chest).Cut(Tint.Rage, 2.6f, 80).Sparks(Tint.Rage, 9, 6).At(0, 1.9f).Sign(ParticleLook.Shout, Tint.Rage, .8f, .4f, Punch));
        Add("Cinder Trail", static it => it.OnHit().Sounds("CinderTrail")
            .At(0, 0).Beam(Tint.Fire, 1.3f, 3, .45f).At(0, .1f).Flames(Tint.Fire, 8, .5f, 1.1f).Embers(Tint.Fire, 12, .6f));
        Add("Matador", static it => it.OnHit().Sounds("Matador")
            .At(0, 1, -.8f).Turned(0, 0, -30).Slash(Tint.Blood, 1.5f, .28f).Turned(0, 0)
            .At(0, Chest).Signs(ParticleLook.Star, Tint.Gold, 5, .45f, .4f));
        // The two waves, .1 seconds apart, make a double beat. After(0) lets the ring start with
        // the first.
        Add("Drumbeat", static it => it.OnHit().Sounds("Drumbeat")
            .At(0, .07f).Wave(Tint.Gold, 1.4f, .3f).After(.1f).Wave(Tint.Gold, 1.4f, .3f)
            .After(0).At(0, Chest).Sign(ParticleLook.Ring, Tint.Gold, 1.9f, .28f, Punch));
        Add("Bad Blood", static it => it.OnHit().Sounds("BadBlood")
            .At(0, Chest).Flash(Tint.Venom, 2).Chips(Tint.Venom, 14, 5, Liquid).At(0, 1.9f).Sign(ParticleLook.Skull, Tint.Venom, .9f, .5f, Punch));
        Add("Fifth Hammer", static it => it.Shakes(.4f).OnHit().Sounds("FifthHammer")
            .At(0, 0).Bolt(Tint.Guard, 4.4f, .24f).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Guard, 1.1f, .7f).Wave(Tint.Guard, 1.5f, .3f)
            .At(0, Chest).Sparks(Tint.Guard, 14, 8));
    }
}
