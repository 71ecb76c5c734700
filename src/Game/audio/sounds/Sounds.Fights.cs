/*
 * Registers the sounds of fights as recipes, in four groups that don't depend on each other:
 * steps, weapons, magic and creatures. A recipe is a chain of calls on a synth, in which layers
 * such as Noise, Thump and Strike come first, and Drive, filters and Room follow, so that they
 * work on the layers before them. Recipes given to AddTakes also receive a pitch factor, by which
 * they multiply chosen frequencies, while those given to Add and AddStrike have fixed frequencies
 * apart from random draws. Names are plain strings, so a renamed sound must also be renamed
 * wherever it is asked for.
 */
namespace Game;

// Sounds of fights: footsteps, weapons, magic and creatures.
partial class Sounds
{
    static void AddSteps()
    {
        // Only the start of the first noise follows the pitch, while its end stays at 520. A
        // factor of 1.1 thus widens the fall from 1200-520 to 1320-520, so takes differ in shape
        // as well as in height. The second noise, at .06, follows the first contact like the roll
        // of a foot.
        AddTakes("FootstepStone", 4, .3f, Steps, (sound, pitch) =>
            sound.Noise(0, 1.2f, .001f, .1f, 1200 * pitch, 520, 1.2f).Thump(0, .35f, .12f, 92 * pitch)
            .Strike(0, .22f, .08f, 420 * pitch, Timbre.Wood).Noise(.06f, .2f, .004f, .1f, 2300 * pitch, 1600, 1.3f)
            .Room(.35f, .25f), "FootstepStone");
        AddTakes("FootstepDirt", 4, .3f, Steps, (sound, pitch) =>
            sound.Noise(0, .8f, .003f, .13f, 620 * pitch, 330, 1.6f).Thump(0, .4f, .1f, 78 * pitch)
            .Scatter(.02f, .12f, 7, static (sound, at, share, random) =>
                sound.Noise(at, .25f * share, .001f, .025f, random.Between(1800, 4200))).LowPass(6000), "FootstepDirt");
        AddTakes("FootstepGrass", 4, .32f, Steps, (sound, pitch) => sound.Noise(0, .55f, .012f, .17f, 2300 * pitch, 1500, 1.6f)
            .Noise(.05f, .2f, .02f, .15f, 3900 * pitch, 2900, 1.4f).Thump(0, .3f, .09f, 82 * pitch).LowPass(8000), "FootstepGrass");
        // The first noise falls in frequency, but the noise at .07 and the tone at .1 rise, to
        // 1250 and 560, like a foot that is pulled out.
        AddTakes("FootstepMud", 4, .34f, Steps, (sound, pitch) => sound.Noise(0, .8f, .006f, .14f, 420 * pitch, 210, 1.2f).Thump(0, .3f, .1f, 70)
            .Noise(.07f, .5f, .02f, .12f, 380 * pitch, 1250, .25f).Tone(.1f, .08f, .01f, .07f, 240 * pitch, 560, .05f)
            .Noise(0, .3f, .002f, .12f, 1500 * pitch, 800, 1), "FootstepMud");
        AddTakes("FootstepSand", 4, .32f, Steps, (sound, pitch) => sound.Noise(0, .5f, .015f, .2f, 2300 * pitch, 1300, 2.4f)
            .Noise(.07f, .25f, .02f, .14f, 3400 * pitch, 2600, 2).Thump(0, .25f, .08f, 74).LowPass(6500), "FootstepSand");
        // The crunch consists of 22 short grains. The fixed part of their level keeps the weakest
        // audible: it is .3 for a share of 0 and .6 for a share of 1. This lambda can't be static,
        // because it captures the pitch.
        AddTakes("FootstepSnow", 4, .34f, Steps, (sound, pitch) => sound
            .Scatter(0, .17f, 22, (sound, at, share, random) =>
                sound.Noise(at, .3f + .3f * share, .001f, .03f, random.Between(1100, 2600) * pitch, 0, .5f))
            .Noise(0, .3f, .01f, .18f, 900 * pitch, 600, 1.5f).Thump(0, .2f, .08f, 80), "FootstepSnow");
        AddTakes("FootstepHeavy", 3, .6f, Blows, (sound, pitch) => sound.Thump(0, .8f, .3f, 60 * pitch)
            .Noise(0, 1, .002f, .25f, 560 * pitch, 210, 1.5f)
            .Scatter(.03f, .3f, 8,
                static (sound, at, share, random) => sound.Noise(at, .2f * share, .001f, .04f, random.Between(900, 2600))).Room(.6f, .35f));
    }

    static void AddWeapons()
    {
        // Both ends of the sweep are multiplied by the pitch, so its span keeps the same ratio in
        // each take.
        AddTakes("SwingLight", 3, .35f, Blows, (sound, pitch) => sound.Swing(.06f, .17f, 900 * pitch, 3400 * pitch));
        AddTakes("SwingHeavy", 3, .55f, Blows, (sound, pitch) => sound.Swing(.12f, .28f, 320 * pitch, 1500 * pitch)
            .Noise(.03f, .5f, .1f, .25f, 140 * pitch, 420, 1.2f));

        AddTakes("WarriorHit", 4, .65f, HeroBlows, (sound, pitch) => sound.Blow(72 * pitch, 2300 * pitch)
            .Strike(.004f, .3f, .4f, 540 * pitch, Timbre.Steel, 25)
            .Noise(.02f, .35f, .002f, .13f, 900 * pitch, 500, .8f).Drive(1.8f).Room(.5f, .2f), "WarriorHitSfx");
        // The impact starts at .02, with noise and thump together and the steel .002 later. Move
        // these three together, or the hit falls apart.
        AddTakes("RogueHit", 4, .5f, HeroBlows, (sound, pitch) => sound.Swing(.012f, .07f, 3000 * pitch, 4800)
            .Noise(.02f, 1, .001f, .09f, 2600 * pitch, 1100, 1.1f)
            .Thump(.02f, .9f, .14f, 112 * pitch).Strike(.022f, .16f, .26f, 1180 * pitch, Timbre.Steel, 25)
            .Drive(1.4f).Room(.4f, .18f), "RogueHitSfx");
        AddTakes("MageHit", 3, .7f, Blows, (sound, pitch) => sound.Blow(88 * pitch, 1500 * pitch)
            .Tone(0, .35f, .002f, .3f, 1250 * pitch, 260, .14f, .3f)
            .Strike(.01f, .14f, .5f, Note(8) * pitch, Timbre.Glass).Room(.7f, .3f));

        AddTakes("ClubHit", 3, .5f, Blows, (sound, pitch) => sound.Blow(58 * pitch, 900 * pitch)
            .Strike(0, .5f, .13f, 210 * pitch, Timbre.Wood, 30).Drive(1.7f).Room(.4f, .15f));
        // Three noises, spread over the first .07 seconds, stand for the separate claws.
        AddTakes("ClawHit", 3, .45f, Blows, (sound, pitch) => sound
            .Scatter(0, .07f, 3, (sound, at, share, random) => sound.Noise(at, .9f, .002f, .1f, random.Between(2300, 3100) * pitch, 1100, .7f))
            .Thump(.015f, .6f, .13f, 96 * pitch).Drive(1.8f).Room(.35f, .15f));
        // There are two stages: a short snap at 0, and then the bite itself at .05, where noise,
        // thump and clay start together.
        AddTakes("BiteHit", 2, .4f, Blows, (sound, pitch) => sound.Noise(0, .5f, .003f, .05f, 2700 * pitch, 1700, .8f)
            .Noise(.05f, 1, .001f, .08f, 1250 * pitch, 600, 1.1f).Thump(.05f, .8f, .12f, 105 * pitch)
            .Strike(.05f, .25f, .06f, 950 * pitch, Timbre.Clay).Drive(1.6f));
        AddTakes("ShieldHit", 3, .6f, Blows, (sound, pitch) => sound.Blow(82 * pitch, 1300 * pitch).Strike(0, .5f, .5f, 335 * pitch, Timbre.Steel, 20)
            .Strike(0, .3f, .1f, 190 * pitch, Timbre.Wood).Room(.5f, .2f));

        AddTakes("BowShot", 3, .45f, Blows, (sound, pitch) => sound.Pluck(0, .9f, .16f, 98 * pitch, .75f)
            .Strike(0, .3f, .06f, 330 * pitch, Timbre.Wood)
            .Noise(.01f, .55f, .03f, .2f, 1900 * pitch, 4300, .7f));
        // The tone glides from 150 * pitch to a fixed 138, so its fall shrinks as the pitch drops.
        // At a factor of .92 both ends are 138, and below that the glide would rise.
        AddTakes("ArrowHit", 3, .4f, Blows, (sound, pitch) =>
            sound.Noise(0, 1.2f, .001f, .12f, 2500 * pitch, 1000, 1.2f).Thump(0, .35f, .11f, 128 * pitch)
            .Strike(0, .35f, .14f, 410 * pitch, Timbre.Wood, 20).Tone(.02f, .12f, .004f, .16f, 150 * pitch, 138, .1f, .6f));
        // Set 3 below the common value of the blows, so it moves along when Blows is changed.
        AddTakes("Dodge", 2, .3f, Blows - 3, (sound, pitch) => sound.Noise(0, .8f, .05f, .14f, 1300 * pitch, 700, .9f)
            .Noise(.03f, .3f, .03f, .1f, 4200, 3000, 1.5f));
    }

    static void AddMagic()
    {
        // The casts here use Skills as it is and the elemental hits use Skills - 1, so one change
        // to Skills shifts both and keeps their distance.
        AddTakes("FireCast", 2, .9f, Skills, (sound, pitch) => sound.Noise(0, .9f, .2f, .45f, 260 * pitch, 1500, 1.2f)
            .Noise(.1f, .35f, .15f, .4f, 2600 * pitch, 4200, 1.6f).Embers(.1f, .5f, 16).Room(.5f, .2f));
        AddTakes("FireHit", 3, 1.1f, Skills - 1, (sound, pitch) => sound.Blow(52 * pitch, 1400 * pitch)
            .Noise(0, 1, .004f, .7f, 1100 * pitch, 170, 1.5f).Embers(.06f, .7f, 24)
            .Drive(1.8f).Room(.8f, .3f));

        AddTakes("FrostCast", 2, .9f, Skills, (sound, pitch) => sound.Noise(0, .4f, .2f, .4f, 3600 * pitch, 6500, .7f)
            .Shimmer(0, .45f, 10, 11, Timbre.Glass).Room(.9f, .35f));
        AddTakes("FrostHit", 3, 1, Skills - 1, (sound, pitch) => sound.Blow(92 * pitch, 3800 * pitch)
            .Scatter(0, .35f, 14, (sound, at, share, random) =>
                sound.Strike(at, .1f + .2f * share, .16f, random.Between(1500, 4300) * pitch, Timbre.Glass, 60)).Room(.8f, .3f));

        // HighPass comes after Drive and so also thins out the driven tone, which starts at 130 *
        // pitch, below the limit of 180.
        AddTakes("LightningCast", 2, .8f, Skills, (sound, pitch) => sound.Tone(0, .25f, .3f, .25f, 130 * pitch, 390, .45f, 1)
            .Sparks(0, .55f, 26).Drive(2.4f).HighPass(180)
            .Room(.5f, .2f));
        AddTakes("LightningHit", 3, 1.1f, Skills - 1, (sound, pitch) => sound.Blow(60 * pitch, 4600 * pitch)
            .Noise(.01f, .8f, .001f, .55f, 2100 * pitch, 190, 1.7f)
            .Sparks(0, .3f, 18).Drive(2.6f).Room(1.1f, .35f));

        AddTakes("PoisonCast", 2, .8f, Skills, (sound, pitch) => sound.Noise(0, .35f, .15f, .45f, 4100 * pitch, 2600, 1.3f)
            .Bubbles(0, .5f, 9, pitch).Room(.4f, .2f));
        AddTakes("PoisonHit", 2, .8f, Skills - 1, (sound, pitch) => sound.Noise(0, .9f, .002f, .16f, 700 * pitch, 320, 1).Thump(0, .5f, .13f, 90)
            .Noise(.04f, .3f, .04f, .45f, 5200, 3200, 1.4f).Bubbles(.03f, .45f, 12, pitch).Room(.4f, .2f));

        // The horns stay on Note(1) and Note(3), because the recipe makes no use of the pitch. The
        // second enters .06 later.
        AddTakes("HolyCast", 2, 1.2f, Skills, (sound, pitch) => sound.Horn(0, .3f, .25f, .5f, Note(1), .4f, .5f)
            .Horn(.06f, .25f, .25f, .45f, Note(3), .4f, .5f)
            .Shimmer(.05f, .5f, 5, 8, Timbre.Glass).Room(1.4f, .45f));
        AddStrike("Heal", 1.3f, Skills - 1, static sound => sound.Rise(0, .075f, .3f, [5, 6, 8, 10], Timbre.Glass)
            .Noise(0, .12f, .3f, .6f, 3000, 6000, .7f)
            .Horn(0, .2f, .3f, .5f, Note(1), .3f, .5f).Room(1.3f, .45f));
        // The second tone starts 1.2% above the first and ends 1% below it, so the two beat
        // against each other and cross on the way down. The pitch changes only a noise, which
        // leaves the tones on their notes.
        AddTakes("ShadowCast", 2, 1, Skills, (sound, pitch) => sound.Tone(0, .4f, .2f, .6f, Note(-5), Note(-7), .6f, .8f)
            .Tone(0, .3f, .25f, .6f, Note(-5) * 1.012f, Note(-7) * .99f, .6f, .8f).Noise(0, .5f, .3f, .45f, 900 * pitch, 350, .4f)
            .Noise(.1f, .2f, .2f, .4f, 2700, 1900, .35f).Room(1.3f, .45f));
        AddTakes("ShadowHit", 2, 1, Skills - 1, (sound, pitch) => sound.Blow(48 * pitch, 700 * pitch)
            .Tone(0, .5f, .003f, .6f, 320 * pitch, 62, .3f, .7f)
            .Noise(.03f, .4f, .05f, .5f, 1700 * pitch, 420, .5f).Drive(1.6f).Room(1.2f, .4f));
        AddTakes("ArcaneCast", 2, .9f, Skills, (sound, pitch) => sound.Tone(0, .2f, .2f, .4f, 420 * pitch, 1300, .5f, .25f)
            .Noise(0, .4f, .25f, .35f, 900 * pitch, 3600, .35f).Rise(.05f, .055f, .18f, [3, 5, 7, 8], Timbre.Marimba).Room(.9f, .35f));

        AddStrike("ShieldUp", .9f, Skills - 1, static sound => sound.Noise(0, .5f, .08f, .4f, 500, 1900, .6f)
            .Horn(0, .35f, .06f, .3f, Note(-2), .7f, .4f)
            .Strike(.06f, .3f, .7f, Note(3), Timbre.Steel).Room(.8f, .3f));
        AddStrike("BuffUp", .8f, Skills - 1, static sound => sound.Noise(0, .35f, .2f, .3f, 500, 2600, .7f)
            .Rise(.03f, .07f, .3f, [1, 3, 4, 6], Timbre.Marimba).Room(.8f, .3f));
        // Rise plays its list in the given order, so 4, 2, 0 makes a falling figure. The other
        // lists here ascend.
        AddStrike("CurseDown", .9f, Skills - 1, static sound => sound.Noise(0, .35f, .05f, .5f, 2000, 300, .6f)
            .Tone(0, .25f, .02f, .6f, Note(-2), Note(-5), .5f, .7f)
            .Rise(0, .085f, .3f, [4, 2, 0], Timbre.Marimba).Room(.9f, .35f));
        // Next excludes 12, so the strikes use Note(8) to Note(11). The added .06 keeps strikes
        // with a small share audible.
        AddStrike("Stun", .9f, Skills - 1, static sound => sound.Thump(0, .7f, .15f, 110)
            .Scatter(.02f, .5f, 7, static (sound, at, share, random) =>
                sound.Strike(at, .25f * share + .06f, .22f, Note(random.Next(8, 12)), Timbre.Glass)).Room(.5f, .25f));
        // The thump and the second noise start at .3, just as the first noise has swelled for .3,
        // so the arrival lands on the peak. Change these times together.
        AddStrike("Teleport", .9f, Skills - 1, static sound => sound.Noise(0, .8f, .3f, .08f, 400, 5200, .4f)
            .Thump(.3f, .7f, .3f, 70).Noise(.3f, .7f, .002f, .35f, 4200, 500, .6f)
            .Tone(0, .2f, .28f, .1f, 220, 1400, .3f, .3f).Room(.9f, .35f));
        AddStrike("Explosion", 1.6f, Skills + 1, static sound => sound.Thump(0, 1.2f, .7f, 38).Noise(0, 1.3f, .002f, 1, 1600, 110, 1.8f)
            .Noise(.02f, .7f, .002f, .3f, 3600, 900, 1.6f).Embers(.1f, 1, 26).Drive(2.6f).Room(1.3f, .3f));
        Add("Revive", 1.8f, Skills, static sound => sound.Horn(0, .35f, .4f, .8f, Note(-4), .6f, .6f).Horn(.1f, .3f, .4f, .7f, Note(-2), .6f, .6f)
            .Noise(0, .3f, .5f, .5f, 500, 4200, .6f).Rise(.35f, .09f, .35f, [3, 4, 6, 8], Timbre.Bell)
            .Shimmer(.7f, .5f, 6, 10, Timbre.Glass).Room(1.6f, .45f));
    }

    static void AddCreatures()
    {
        // The thump and the noise both start at .72, late in the growl, as the fall of the body.
        // They need the same start to sound like one impact.
        AddTakes("DeathLarge", 2, 1.6f, Bosses, (sound, pitch) => sound.Growl(.06f, .75f, 92 * pitch, 43 * pitch, 620).Thump(.72f, 1.3f, .5f, 44)
            .Noise(.72f, .7f, .003f, .35f, 420, 140, 1.6f).Room(1, .25f));
        AddStrike("DeathBones", .9f, Blows, static sound => sound
            .Scatter(0, .6f, 16, static (sound, at, share, random) =>
                sound.Strike(at, .2f + .4f * share, .08f, random.Between(520, 1500), Timbre.Wood, 80))
            .Thump(.02f, .4f, .12f, 95).Room(.5f, .2f));
        AddStrike("DeathSpirit", 1.3f, Blows, static sound => sound.Noise(0, .7f, .15f, .8f, 1500, 420, .2f)
            .Noise(.05f, .5f, .2f, .7f, 2300, 700, .18f)
            .Tone(0, .12f, .1f, .8f, Note(3), Note(-2), .8f, .4f).Room(1.6f, .5f));
        // There is no pitch factor here, so Bubbles gets a fixed .8 where the poison sounds pass
        // on theirs.
        AddStrike("DeathSlime", .7f, Blows, static sound => sound.Noise(0, 1, .004f, .2f, 380, 900, .5f)
            .Thump(0, .6f, .16f, 85).Bubbles(.05f, .4f, 8, .8f));
        AddTakes("Roar", 3, 1.7f, Bosses, (sound, pitch) => sound.Growl(.18f, 1, 68 * pitch, 50 * pitch, 820)
            .Noise(.1f, .3f, .2f, .8f, 1900 * pitch, 1200, .8f).Room(1.3f, .3f));
        // The tone climbs from Note(-8) to Note(-5), and the bell then strikes that same Note(-5)
        // at .55, together with the thump. If the end of the glide changes, the bell has to
        // follow.
        Add("Summon", 1.3f, Skills, static sound => sound.Noise(0, .6f, .5f, .3f, 160, 900, .7f).Tone(0, .35f, .5f, .4f, Note(-8), Note(-5), .6f, .8f)
            .Thump(.55f, 1, .4f, 52).Strike(.55f, .25f, .9f, Note(-5), Timbre.Bell).Room(1.2f, .4f));
    }
}
