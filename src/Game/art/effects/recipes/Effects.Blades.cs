/*
 * Registers the sparks of a swinging weapon and the skill effects under their names, each as a
 * chain of calls on one kit. At, Turned, After and For set a state that holds for the parts behind
 * them, which is why chains put it back with Turned(0, 0), After(0) or For(0). Parts behind OnHit
 * belong to the moment of the hit, and those before it to the wind-up. The small methods at the
 * end are callbacks that adjust a single particle system.
 */
namespace Game;

// Effects of the warrior's and the rogue's skills, which are placed on the ground below the attacker or the target.
partial class Effects
{
    /// <summary>
    /// PlaysWhenShown is false because SwingTrail copies the sparks' IsEmitting to its ribbon in
    /// each late frame. Sparks that played as soon as they were shown would draw a ribbon without a
    /// swing.
    /// </summary>
    static void AddBlades()
    {
        // Sparks at the tip of a weapon, played while the weapon swings. SwingTrail adds the ribbon.
        Add("Weapon Trail", static it => it.GoesOn().Tagged("WeaponTrail").Sparks(Tint.Steel, 30, .6f, static sparks =>
            (sparks.Look, sparks.StartSize, sparks.PlaysWhenShown) = (ParticleLook.Glow, (.06f, .13f), false)));
        AddWarriorSkills();
        AddRogueSkills();
    }

    /// <summary>
    /// Where an effect sets Reaches, here and among the rogue's skills, a wave or slash has the
    /// same size, such as 2.5 in Cleave, so that the picture matches the reach. Change both numbers
    /// together.
    /// </summary>
    static void AddWarriorSkills()
    {
        Add("Cleave", static it => it.Reaches(2.5f).OnHit().Sounds("Cleave")
            .At(0, .8f).Slash(Tint.Steel, 2.6f, .3f).Turned(0, 150).After(.06f).Slash(Tint.Steel, 2.4f, .3f).Turned(0, 0).After(0)
            .At(0, .05f).Wave(Tint.Steel, 2.5f, .3f).Puffs(Tint.Dust, 7, .5f, 1.5f).At(0, .8f, 1.6f).Sparks(Tint.Steel, 9, 5));
        // After(.1) is not put back, so the drops fly with the second slash, .1 seconds after the
        // first.
        Add("Reaping Swing", static it => it.Reaches(2.8f).OnHit().Sounds("ReapingSwing")
            .At(0, .75f).Slash(Tint.Blood, 2.8f, .36f, Round).After(.1f).Turned(0, 170).Slash(Tint.Blood, 2.4f, .32f)
            .Turned(0, 0).At(0, .9f).Chips(Tint.Blood, 14, 4, static drops => (drops.Look, drops.Radius) = (ParticleLook.Drop, 1.5f)));
        // Punch works by share of life: a shield that lives .4 seconds grows from .3 to 1.2 times
        // its size in .08 seconds and is back at normal size after .18.
        Add("Shield Bash", static it => it.Shakes(.35f).OnHit().Sounds("ShieldBash")
            .At(0, Chest).Flash(Tint.Guard, 2.4f).Sign(ParticleLook.Shield, Tint.Guard, 1.3f, .4f, Punch).Sparks(Tint.Steel, 14, 7)
            .At(0, .06f).Wave(Tint.Guard, 1.4f, .35f));
        Add("Sunder", static it => it.OnHit().Sounds("Sunder")
            .At(0, Chest).Cut(Tint.Steel, 3, -28).After(.08f).Flash(Tint.Gold, 1.6f).Chips(Tint.Steel, 12, 5)
            .At(0, 1.5f).Sign(ParticleLook.Chevron, Tint.Rage, .9f, .6f, static sign =>
                (sign.StartTurn, sign.StartSpeed, sign.Way) = (180, .8f, -Vector3.UnitY)));
        Add("Ember Strike", static it => it.OnHit().Sounds("EmberStrike")
            .At(0, .9f, -1.1f).Turned(-25, 0, 18).Slash(Tint.Fire, 1.9f, .3f).Turned(0, 0)
            .At(0, .7f).After(.05f).Flash(Tint.Fire, 2.6f, .35f).Flames(Tint.Fire, 9, .5f, 1).Sparks(Tint.Fire, 16, 6).Lamp(Tint.Fire, 5));
        Add("Leaping Slam", static it => it.Reaches(3).Shakes(.8f).Breaks().OnHit().Sounds("LeapingSlam")
            .At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.8f, 1.1f).Wave(Tint.Steel, 3)
            .After(.05f).Puffs(Tint.Dust, 14, 1, 1.2f, Rush).Chips(Tint.Stone, 18, 6).At(0, .5f).Flash(Tint.Gold, 2.6f, .2f));
        // The waves start .12 seconds apart and grow to the same size, so they follow each other
        // outwards. Without After(0) the shout would come .24 seconds late.
        Add("Battle Roar", static it => it.Reaches(5).Shakes(.4f).OnHit().Sounds("BattleRoar")
            .At(0, 1.2f).Flash(Tint.Rage, 2.2f)
            .At(0, .08f).Wave(Tint.Rage, 5, .55f).After(.12f).Wave(Tint.Rage, 5, .55f).After(.24f).Wave(Tint.Rage, 5, .55f)
            .After(0).At(0, 2.7f).Sign(ParticleLook.Shout, Tint.Rage, 1, .8f, Punch));
        // The second slash starts after .18 seconds, half of the .36 interval, so the two colours
        // alternate evenly. Round divides a full turn by the longest lifetime: a slash that lives
        // .4 seconds spins at -900 degrees per second.
        Add("Whirlwind", static it => it.Reaches(3).Shakes(.25f).Breaks().With<Pursuit>().Every(.36f)
            .At(0, .6f).Slash(Tint.Steel, 2.9f, .4f, Round).After(.18f).At(0, 1).Slash(Tint.Rage, 2.3f, .4f, Round).After(0)
            .At(0, .1f).Puffs(Tint.Dust, 4, .6f, 1.8f)
            .OnHit().Sounds("Whirlwind").At(0, .06f).Wave(Tint.Rage, 3, .35f));
        // For(.5) spreads the flames over half a second, and For(0) lets the stones burst out at
        // once again.
        Add("Earthbreaker", static it => it.Reaches(6).Shakes(1.6f).Breaks()
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Fire, 1.8f, 1, static rune => rune.Spin = 160).For(.8f).Embers(Tint.Fire, 40, 1.6f)
            .OnHit().Sounds("Earthbreaker")
            .Mark(ParticleLook.Cracks, Tint.Fire, 4.6f, 1.6f).Wave(Tint.Fire, 6, .6f)
            .After(.06f).Spikes(EffectShapes.Stone, 9, 3.6f, 1.5f)
            .For(.5f).Flames(Tint.Fire, 44, 4, 1.3f).For(0).Chips(Tint.Stone, 20, 8, static rocks => rocks.Radius = 2.5f)
            .At(0, .6f).Flash(Tint.Fire, 6, .4f).Sparks(Tint.Fire, 24, 10).Lamp(Tint.Fire, 11, .8f, 4));
    }

    static void AddRogueSkills()
    {
        Add("Twin Fangs", static it => it.OnHit().Sounds("TwinFangs")
            .At(0, Chest).Cut(Tint.Steel, 2.5f, 42, .2f).After(.04f).Cut(Tint.Steel, 2.5f, -42, .2f).Sparks(Tint.Steel, 9, 5));
        Add("Poisoned Edge", static it => it.OnHit().Sounds("PoisonedEdge")
            .At(0, Chest).Cut(Tint.Venom, 3, 60, .28f).After(.06f).Chips(Tint.Venom, 10, 3.6f, Liquid).Puffs(Tint.Venom, 4, .6f, .3f));
        Add("Open Vein", static it => it.OnHit().Sounds("OpenVein")
            .At(0, Chest).Cut(Tint.Blood, 3.3f, -55, .26f).Flash(Tint.Blood, 1.5f).Chips(Tint.Blood, 18, 5, Liquid));
        Add("Hamstring", static it => it.OnHit().Sounds("Hamstring")
            .At(0, .35f, -.7f).Slash(Tint.Steel, 1.5f, .26f).At(0, .35f).Cut(Tint.Frost, 2.4f, 90)
            .After(.05f).Puffs(Tint.Dust, 5, .5f, .3f).Chips(Tint.Blood, 6, 3, Liquid));
        // The smoke is fetched by name for the ShadowStep component, so a new name must be entered
        // both here and where Shadow Smoke is added.
        Add("Shadow Step", static it => it.With<ShadowStep>(static step => step.smoke = Get("Shadow Smoke"))
            .At(0, .1f, -1.3f).Puffs(Tint.Shadow, 7, .8f, .35f)
            .OnHit().Sounds("Backstab").At(0, Chest).Cut(Tint.Shadow, 3.4f, 35, .26f).Flash(Tint.Shadow, 2.2f).Sparks(Tint.Shadow, 12, 7));
        Add("Shadow Smoke", static it => it.At(0, .2f).Puffs(Tint.Shadow, 12, 1, .35f).Embers(Tint.Shadow, 12, .5f));
        // Without drag and gravity a knife flies 13 * .38 = 4.94 from where it starts, which fits
        // the reach of 5. Change speed, lifetime and reach together.
        Add("Knife Fan", static it => it.Reaches(5).OnHit().Sounds("KnifeFan")
            .At(0, Chest).Flash(Tint.Fire, 1.4f, .15f).Sparks(Tint.Fire, 22, 15, static knives =>
            {
                (knives.Shape, knives.StartSpeed, knives.StartSize, knives.Lifetime) = (ParticleShape.Ring, 13, .34f, .38f);
                (knives.Drag, knives.Gravity, knives.Stretch, knives.Shines) = (0, 0, .05f, false);
            })
            .At(0, .06f).Wave(Tint.Fire, 5, .4f, Faint));
        // The slashes are 120 degrees and .1 seconds apart, so three of them fill the .3 interval
        // and the next round follows without a gap.
        Add("Dance of Knives", static it => it.Reaches(2.8f).With<Pursuit>().Every(.3f)
            .At(0, Chest).Turned(0, 0, 35).Slash(Tint.Shadow, 2.3f, .3f, Round)
            .After(.1f).Turned(0, 120, 35).Slash(Tint.Steel, 1.9f, .3f, Round)
            .After(.2f).Turned(0, 240, 35).Slash(Tint.Shadow, 2.3f, .3f, Round).Turned(0, 0)
            .OnHit().Sounds("KnifeDance").Sparks(Tint.Shadow, 8, 8).At(0, .06f).Wave(Tint.Shadow, 2.8f, .28f, Faint));
        // The dark patch appears at .3 seconds and the rain at .55, so the ground darkens before
        // the first drops. Rain and splashes use 5.4, a little less than the reach of 6.
        Add("Black Rain", static it => it.Reaches(6).Shakes(.6f)
            .After(.3f).At(0, .05f).Mark(ParticleLook.Glow, Tint.Bog, 6, 2.6f)
            .After(.55f).At(0, 5).For(1.4f).Rain(Tint.Venom, 120, 5.4f, static rain => rain.StartSize = (.4f, .6f))
            .OnHit().Sounds("BlackRain").At(0, .08f).Wave(Tint.Venom, 6, .6f).For(1.3f).Splashes(Tint.Venom, 34, 5.4f)
            .For(0).At(0, 1).Lamp(Tint.Venom, 10, 1.2f, 1.6f));
    }

    // ------------------------------------------------------------ adjustments that several effects share

    /// <summary>Makes a symbol pop up larger than normal and then shrink to its normal size.</summary>
    static void Punch(ParticleSystem sign) => sign.SizeOverLife = new((0, .3f), (.2f, 1.2f), (.45f, 1), (1, 1));

    /// <summary>Makes a slash sweep a full circle.</summary>
    static void Round(ParticleSystem slash) => slash.Spin = -360 / slash.Lifetime.Most;

    /// <summary>Turns splinters into drops.</summary>
    static void Liquid(ParticleSystem chips) => chips.Look = ParticleLook.Drop;

    /// <summary>Lets dust rush outwards over the ground.</summary>
    static void Rush(ParticleSystem dust) => (dust.StartSpeed, dust.Drag) = ((2.5f, 5), 4.5f);
}
