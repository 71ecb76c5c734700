/*
 * Registers the effects of warriors and rogues by name, each with a recipe that runs on an effect
 * kit. In a recipe, calls such as At, After, For and Turned set the place, delay, length and turn,
 * and the calls after them add parts with those settings. A setting holds until it is set again,
 * so the order of calls matters. The small methods at the end adjust the particle system of a
 * single part, and AddMonsters uses some of them too.
 */
namespace Game;

// What warriors and rogues do with steel. These stand on the ground where the fighter or the victim stands.
partial class Effects
{
    static void AddBlades()
    {
        // At the tip of a weapon, played while it swings; SwingTrail adds the rest.
        Add("Weapon Trail", static it => it.GoesOn().Tagged("WeaponTrail").Sparks(Tint.Steel, 30, .6f, static sparks =>
            (sparks.Look, sparks.StartSize, sparks.PlaysWhenShown) = (ParticleLook.Glow, (.06f, .13f), false)));

        Add("Cleave", static it => it.Reaches(2.5f).At(0, .8f).Slash(Tint.Steel, 2.1f, .3f).At(0, .05f).Puffs(Tint.Dust, 7, .5f, 1.5f)
            .At(0, .8f, 1.6f).Sparks(Tint.Steel, 9, 5));
        // The second slash is turned by 170 degrees, so it sweeps from almost the opposite side.
        // Turned(0, 0) takes the turn back, but the delay stays, so the blood flies with the
        // second slash.
        Add("Reaping Swing", static it => it.Reaches(2.5f).At(0, .75f).Slash(Tint.Blood, 2.3f, .32f).After(.1f).Turned(0, 170).Slash(Tint.Blood, 2.1f, .32f)
            .Turned(0, 0).At(0, .9f).Chips(Tint.Blood, 14, 4, static drops => (drops.Look, drops.Radius) = (ParticleLook.Drop, 1.5f)));
        // Punch lets the sign overshoot: in a life of .35 seconds it is largest, at 1.2 times its
        // size, after .07 seconds, and settles after about .16.
        Add("Shield Bash", static it => it.At(0, Chest).Flash(Tint.Guard, 2.4f).Sign(ParticleLook.Shield, Tint.Guard, 1.1f, .35f, Punch)
            .Sparks(Tint.Steel, 14, 7).At(0, .06f).Wave(Tint.Guard, 1.4f, .35f));
        Add("Sunder", static it => it.At(0, Chest).Cut(Tint.Steel, 3, -28).After(.08f).Flash(Tint.Gold, 1.6f)
            .Chips(Tint.Steel, 12, 5).At(0, 1.5f).Sign(ParticleLook.Chevron, Tint.Rage, .7f, .6f, static sign => (sign.StartTurn, sign.StartSpeed, sign.Way) = (180, .8f, -Vector3.UnitY)));
        Add("Ember Strike", static it => it.At(0, .9f).Turned(-25, 0, 18).Slash(Tint.Fire, 1.7f, .3f).Turned(0, 0).At(0, .7f, .9f).After(.08f)
            .Flash(Tint.Fire, 2.4f, .35f).Flames(Tint.Fire, 9, .5f, .8f).Sparks(Tint.Fire, 16, 6).Lamp(Tint.Fire, 5));
        Add("Leaping Slam", static it => it.Reaches(3).Shakes(1).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.8f, 1.1f).Wave(Tint.Steel, 3).After(.05f).Puffs(Tint.Dust, 14, 1, 1.2f, Rush)
            .Chips(Tint.Stone, 18, 6).At(0, .5f).Flash(Tint.Gold, 2.6f, .2f));
        // The second slash starts after .18 seconds, half of the period of .36, so the slashes
        // follow each other evenly. Change both numbers together. Round derives the spin from the
        // longest lifetime: .4 seconds give -360 / .4 = -900 degrees per second, which is one full
        // turn.
        Add("Whirlwind", static it => it.Reaches(2.5f).Every(.36f).At(0, .6f).Slash(Tint.Steel, 2.3f, .4f, Round).After(.18f).At(0, 1).Slash(Tint.Steel, 1.9f, .4f, Round).After(0)
            .At(0, .1f).Puffs(Tint.Dust, 4, .6f, 1.4f));
        // For(.5f) spreads only the flames over time. For(0) ends that, so that stones, flash and
        // sparks burst out at once.
        Add("Earthbreaker", static it => it.Reaches(6).Shakes(1.6f).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Fire, 4.6f, 1.6f).Wave(Tint.Fire, 6, .6f)
            .After(.06f).Spikes(EffectShapes.Stone, 9, 3.2f, 1.5f)
            .For(.5f).Flames(Tint.Fire, 44, 3.4f, 1.3f).For(0).Chips(Tint.Stone, 20, 8, static rocks => rocks.Radius = 2.5f)
            .At(0, .6f).Flash(Tint.Fire, 6, .4f).Sparks(Tint.Fire, 24, 10).Lamp(Tint.Fire, 11, .8f, 4));
        // After(0) is needed before the shout, which would otherwise wait for the third wave at
        // .24 seconds.
        Add("Battle Roar", static it => it.Reaches(5).At(0, 1.2f).Flash(Tint.Rage, 2.2f).At(0, .08f).Wave(Tint.Rage, 5, .55f).After(.12f).Wave(Tint.Rage, 5, .55f).After(.24f).Wave(Tint.Rage, 5, .55f)
            .After(0).At(0, 2.7f).Sign(ParticleLook.Shout, Tint.Rage, 1, .8f, Punch));

        Add("Twin Fangs", static it => it.At(0, Chest).Cut(Tint.Steel, 2.5f, 42, .2f).After(.08f).Cut(Tint.Steel, 2.5f, -42, .2f).Sparks(Tint.Steel, 9, 5));
        Add("Poisoned Edge", static it => it.At(0, Chest).Cut(Tint.Venom, 3, 60, .28f).After(.06f).Chips(Tint.Venom, 10, 3.6f, Liquid)
            .Puffs(Tint.Venom, 4, .6f, .3f));
        Add("Open Vein", static it => it.At(0, Chest).Cut(Tint.Blood, 3.3f, -55, .26f).Flash(Tint.Blood, 1.5f).Chips(Tint.Blood, 18, 5, Liquid));
        Add("Hamstring", static it => it.At(0, .35f).Slash(Tint.Steel, 1.2f, .22f).After(.05f).Puffs(Tint.Dust, 5, .5f, .3f).Chips(Tint.Blood, 6, 3, Liquid));
        Add("Shadow Step", static it => it.At(0, .1f).Puffs(Tint.Shadow, 12, 1, .35f).Embers(Tint.Shadow, 12, .5f).At(0, Chest).After(.1f).Cut(Tint.Shadow, 3.2f, 35, .26f)
            .Flash(Tint.Shadow, 2));
        // Without drag and gravity, a knife flies 15 * .33 = 4.95 metres, which just fills the
        // reach of 5. Speed, lifetime and reach belong together.
        Add("Knife Fan", static it => it.Reaches(5).At(0, Chest, .2f).Flash(Tint.Steel, 1.1f, .15f).Sparks(Tint.Steel, 11, 15, static knives =>
            (knives.Shape, knives.Way, knives.Box, knives.StartSpeed, knives.StartSize, knives.Drag, knives.Gravity, knives.Lifetime, knives.Stretch, knives.Shines) =
                (ParticleShape.Ring, Vector3.UnitZ, Vector3.Zero, 15, .3f, 0, 0, .33f, .05f, false)));
        // Three slashes divide both the period of .3 seconds and the full circle into thirds: 0,
        // .1 and .2 seconds at 0, 120 and 240 degrees. The sparks keep the last delay.
        Add("Dance of Knives", static it => it.Reaches(2.5f).Every(.3f).At(0, Chest).Turned(0, 0, 35).Slash(Tint.Shadow, 1.7f, .3f, Round)
            .After(.1f).Turned(0, 120, 35).Slash(Tint.Steel, 1.5f, .3f, Round)
            .After(.2f).Turned(0, 240, 35).Slash(Tint.Shadow, 1.7f, .3f, Round).Turned(0, 0).Sparks(Tint.Shadow, 5, 6));
        Add("Black Rain", static it => it.Reaches(6).At(0, .05f).Mark(ParticleLook.Glow, Tint.Bog, 5.5f, 2.2f).At(0, 5).For(1.3f).Rain(Tint.Venom, 120, 5, static rain => rain.StartSize = (.4f, .6f))
            .After(.3f).At(0, .08f).Splashes(Tint.Venom, 34, 5.2f));
    }

    // ------------------------------------------------------------ small changes that several effects make

    /// <summary>Hits the eye large and settles.</summary>
    static void Punch(ParticleSystem sign) => sign.SizeOverLife = new((0, .3f), (.2f, 1.2f), (.45f, 1), (1, 1));

    /// <summary>All the way round.</summary>
    static void Round(ParticleSystem slash) => slash.Spin = -360 / slash.Lifetime.Most;

    /// <summary>Drops instead of splinters.</summary>
    static void Liquid(ParticleSystem chips) => chips.Look = ParticleLook.Drop;

    /// <summary>Dust that is driven away over the ground.</summary>
    static void Rush(ParticleSystem dust) => (dust.StartSpeed, dust.Drag) = ((2.5f, 5), 4.5f);
}
