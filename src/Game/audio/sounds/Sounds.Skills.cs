/*
 * Builds the sound recipes for skills and for the extra attacks of mythic affixes. Register calls
 * AddSkills, which runs the hero groups and the affix group, then adds a few more skills itself.
 * Each entry goes through AddStrike or AddTakes, which store clips in the shared list and register
 * them by name. At that point a recipe is only stored; it runs when the clip's samples are made,
 * by Prepare or on first play. The order of the calls therefore decides which sounds Prepare makes
 * first.
 */
namespace Game;

// Sounds of skills when they strike, and of the extra attacks that mythic affixes trigger.
partial class Sounds
{
    /// <summary>
    /// A sound's random seed is computed from its name with the take number, so renaming an entry
    /// changes its random details as well as its key. In the recipes here Drive, LowPass and Room
    /// come after the calls that add sound, with Room last where it is used.
    /// </summary>
    static void AddSkills()
    {
        AddWarriorSkills();
        AddRogueSkills();
        AddMageSkills();
        AddStrikes();

        // Registers GroundSlam1 at synth pitch 1 and GroundSlam2 at 1.07, and the plain name
        // GroundSlam for the first clip. Both belong to one family of takes, so asking for the
        // plain name can play either.
        AddStrike("GroundSlam", 1.2f, Skills, static sound => sound.Blow(42, 620).Thump(.01f, 1, .55f, 40)
            .Shatter(.6f, 12, 260, 900, Timbre.Clay).Drive(2).Room(.9f, .3f));
        // Loudness is in negative LUFS, so subtracting makes a sound quieter: Skills - 1 is -22.5
        // against the usual -21.5.
        AddStrike("Chain", .8f, Skills - 1, static sound => sound.Blow(90, 2400).Shatter(.5f, 18, 900, 2100, Timbre.Steel).Room(.4f, .2f));
        // The two notes are exactly an octave apart. Step -2 is in octave -1 at index 3 (7
        // semitones), which gives 220 Hz, and step -7 gives 110 Hz.
        AddStrike("Siphon", .7f, Skills - 1, static sound => sound.Noise(0, .6f, .25f, .25f, 2400, 500, .3f)
            .Tone(0, .3f, .2f, .35f, Note(-2), Note(-7), .45f, .7f).Room(.6f, .3f));
        // The second tone begins 3 per cent above the first, about half a semitone (719 against
        // 698 Hz), so the two voices rub against each other instead of blending.
        AddStrike("Wail", 1.8f, Skills, static sound => sound.Tone(0, .4f, .12f, 1.4f, Note(6), Note(1), 1.1f, .5f)
            .Tone(0, .3f, .15f, 1.3f, Note(6) * 1.03f, Note(0), 1.1f, .5f).Noise(0, .6f, .15f, 1.1f, 2200, 700, .25f).Room(1.6f, .5f));
        AddStrike("Knell", 2.2f, Skills, static sound => sound.Strike(0, 1, 2, Note(-5), Timbre.Bell).Blow(55, 1200).Room(1.6f, .4f));
    }

    static void AddWarriorSkills()
    {
        AddStrike("Cleave", .7f, Skills, static sound => sound.Swing(.02f, .26f, 1900, 420).Blow(70, 1900)
            .Strike(.05f, .3f, .4f, 610, Timbre.Steel, 20).Drive(1.6f).Room(.5f, .2f));
        AddStrike("ReapingSwing", .8f, Skills, static sound => sound.Swing(.03f, .2f, 2600, 700).Noise(.12f, .9f, .04f, .25f, 3100, 800, .5f)
            .Blow(80, 2600)
            .Bubbles(.1f, .25f, 4, .7f).Room(.5f, .2f));
        AddStrike("ShieldBash", .9f, Skills, static sound => sound.Blow(62, 1100).Strike(0, .7f, .7f, 262, Timbre.Steel, 15)
            .Rise(.12f, .07f, .1f, [10, 8, 11], Timbre.Glass, .3f).Room(.6f, .25f));
        AddStrike("Sunder", .9f, Skills, static sound => sound.Blow(66, 2900).Strike(0, .5f, .3f, 440, Timbre.Steel, 40)
            .Shatter(.45f, 10, 700, 1900, Timbre.Steel)
            .Drive(1.7f).Room(.5f, .2f));
        AddStrike("EmberStrike", 1, Skills, static sound => sound.Blow(68, 2100).Strike(0, .3f, .35f, 520, Timbre.Steel, 20)
            .Noise(.02f, .9f, .04f, .6f, 380, 1300, 1.4f)
            .Embers(.08f, .6f, 20).Drive(1.6f).Room(.6f, .25f));
        AddStrike("LeapingSlam", 1.1f, Skills + 1, static sound => sound.Blow(48, 900).Thump(0, 1, .45f, 46)
            .Strike(0, .25f, .4f, 330, Timbre.Steel, 25)
            .Shatter(.5f, 9, 320, 1100, Timbre.Clay).Drive(2).Room(.8f, .3f));
        AddStrike("BattleRoar", 1.3f, Skills, static sound => sound.Growl(.05f, .55f, 150, 118, 1000).Horn(.02f, .3f, .05f, .45f, Note(-5))
            .Room(1, .3f));
        // AddTakes leaves the synth's pitch at 1 and hands the factor to the recipe, so only
        // values multiplied by it change. In take 2 the steel goes from 690 to about 738 Hz, while
        // the thump keeps its 84.
        AddTakes("Whirlwind", 2, .6f, Ultimates - 1, (sound, pitch) => sound.Swing(.05f, .3f, 1500 * pitch, 380 * pitch).Thump(.02f, .5f, .14f, 84)
            .Strike(.03f, .2f, .3f, 690 * pitch, Timbre.Steel, 25).Room(.4f, .2f));
        AddStrike("Earthbreaker", 2.2f, Ultimates, static sound => sound.Blow(38, 1500).Thump(0, 1.3f, 1, 34)
            .Noise(.02f, 1.2f, .01f, 1.5f, 800, 90, 1.8f)
            .Shatter(1.1f, 22, 200, 800, Timbre.Clay).Embers(.15f, 1.3f, 30).Drive(2.6f).Room(1.5f, .35f));
    }

    static void AddRogueSkills()
    {
        // With AddStrike the steel would stay at one pitch. Here the factor moves it too, from
        // 1560 to about 1669 Hz in the second take.
        AddTakes("TwinFangs", 2, .4f, Skills - 1, (sound, pitch) =>
            sound.Noise(0, 1, .001f, .08f, 3600 * pitch, 1600, .9f).Thump(0, .9f, .12f, 130 * pitch)
            .Strike(0, .25f, .2f, 1560 * pitch, Timbre.Steel, 20).Room(.3f, .15f));
        AddStrike("PoisonedEdge", .8f, Skills, static sound => sound.Swing(.01f, .09f, 5200, 2400).Thump(.01f, .5f, .1f, 120)
            .Noise(.06f, .3f, .05f, .4f, 5600, 3600, 1.2f)
            .Bubbles(.08f, .4f, 7, 1.2f).Room(.4f, .2f));
        AddStrike("OpenVein", .7f, Skills, static sound => sound.Blow(96, 3600).Noise(.02f, .8f, .02f, .24f, 2400, 600, .45f)
            .Bubbles(.1f, .2f, 3, .6f).Drive(1.7f).Room(.4f, .18f));
        AddStrike("Hamstring", .6f, Skills, static sound => sound.Swing(.01f, .12f, 3300, 900).Pluck(.03f, .8f, .22f, 147, .9f)
            .Thump(.03f, .6f, .14f, 88).Room(.4f, .15f));
        AddStrike("ShadowStep", .6f, Skills - 1, static sound => sound.Noise(0, .9f, .02f, .3f, 3600, 380, .5f)
            .Tone(0, .25f, .01f, .3f, 900, 150, .2f, .4f).Room(.7f, .35f));
        AddStrike("Backstab", .8f, Skills + 1, static sound => sound.Blow(74, 4200).Tone(0, .4f, .002f, .4f, 420, 70, .2f, .7f)
            .Strike(0, .2f, .3f, 1320, Timbre.Steel)
            .Drive(1.6f).Room(.8f, .3f));
        // The inner recipe runs for each scattered knife and draws its own noise and steel
        // pitches. The draws happen in the written order, so swapping the two calls would change
        // the result even with the same seed.
        AddStrike("KnifeFan", .7f, Skills, static sound => sound.Scatter(0, .25f, 9, static (sound, at, share, random) =>
            sound.Noise(at, .6f, .01f, .1f, random.Between(2200, 4000), 1500, .4f)
                .Strike(at, .12f, .15f, random.Between(900, 1600), Timbre.Steel)).Thump(0, .5f, .12f, 110).LowPass(7500).Room(.4f, .2f));
        AddStrike("FrostFlask", 1, Skills, static sound => sound.Thump(0, .5f, .1f, 130).Shatter(.35f, 16, 1900, 5200, Timbre.Glass)
            .Noise(.04f, .4f, .06f, .5f, 6200, 3400, 1)
            .Room(.6f, .3f));
        AddStrike("KillingMood", 1, Skills, static sound => sound.Noise(0, .5f, .12f, .2f, 3200, 6400, .25f)
            .Strike(.14f, .35f, .6f, 1760, Timbre.Steel)
            .Thump(.2f, .8f, .16f, 58).Thump(.42f, .6f, .18f, 52).Room(.6f, .25f));
        // Three takes use the factors 1, 1.07 and .93. Pitches holds six factors, so asking for
        // more than six takes would fail with an index out of range.
        AddTakes("KnifeDance", 3, .35f, Ultimates - 1, (sound, pitch) => sound.Swing(.02f, .1f, 3600 * pitch, 1400).Thump(.02f, .8f, .12f, 120)
            .Strike(.02f, .22f, .2f, Note(6) * pitch, Timbre.Steel, 15).LowPass(7000));
        AddStrike("BlackRain", 2, Ultimates, static sound => sound.Blow(50, 900).Noise(0, .6f, .1f, 1.6f, 4200, 2600, 2).Bubbles(.05f, 1.4f, 34, .9f)
            .Tone(0, .3f, .05f, 1.3f, Note(-7), Note(-10), 1, .8f).Room(1.2f, .35f));
    }

    static void AddMageSkills()
    {
        AddStrike("FrostNova", 1.3f, Skills, static sound => sound.Blow(70, 2800).Noise(0, .6f, .02f, .7f, 1500, 6200, .8f)
            .Shatter(.5f, 16, 1200, 3600, Timbre.Glass)
            .Room(1.1f, .35f));
        AddStrike("BallLightning", 1.6f, Skills + 1, static sound => sound.Blow(46, 5200).Sparks(0, .6f, 34).Noise(.06f, 1, .02f, 1.1f, 420, 80, 1.8f)
            .Tone(0, .25f, .005f, .5f, 110, 98, .4f, 1).Drive(2.8f).Room(1.3f, .35f));
        AddStrike("MirrorWard", 1.3f, Skills - 1, static sound => sound.Rise(0, .06f, .3f, [3, 8, 10, 13], Timbre.Glass)
            .Horn(0, .25f, .15f, .45f, Note(-2), .3f, .5f).Room(1.3f, .45f));
        // The bell is scaled along with the blow and the noise: Note(10) is two octaves above step
        // 0, about 1175 Hz, and about 1257 Hz in take 2.
        AddTakes("FallingStar", 2, 1.3f, Ultimates - 1, (sound, pitch) => sound.Blow(44 * pitch, 1700)
            .Noise(0, 1, .004f, .8f, 1300 * pitch, 140, 1.6f)
            .Strike(0, .25f, .9f, Note(10) * pitch, Timbre.Bell).Embers(.05f, .7f, 18).Drive(2).Room(1, .3f));
        AddStrike("EndlessWinter", 2.4f, Ultimates, static sound => sound.Blow(44, 3200).Noise(0, .8f, .15f, 1.9f, 700, 1900, .35f)
            .Shatter(1, 30, 900, 4200, Timbre.Glass)
            .Horn(0, .25f, .1f, 1, Note(-5), .5f, .8f).Room(1.8f, .45f));
    }

    /// <summary>Adds the sounds of the extra attacks that mythic affixes trigger.</summary>
    static void AddStrikes()
    {
        // Affix sounds are set relative to Blows, not Skills: Blows + 1 is -24, which is 2.5 below
        // an ordinary skill, and Blows + 2 is -23.
        AddStrike("ShortTemper", .5f, Blows + 1, static sound => sound.Growl(.01f, .14f, 190, 150, 1200).Blow(84, 1500).Room(.3f, .15f));
        AddStrike("CinderTrail", .7f, Blows + 1, static sound => sound.Noise(0, 1, .02f, .4f, 300, 1900, 1.1f)
            .Thump(0, .5f, .14f, 76).Embers(.04f, .4f, 14));
        AddStrike("Matador", .6f, Blows + 1, static sound => sound.Swing(.02f, .14f, 1100, 3600)
            .Strike(.06f, .5f, .06f, 1250, Timbre.Wood).Strike(.14f, .5f, .06f, 1400, Timbre.Wood)
            .Thump(.03f, .5f, .1f, 110).Room(.4f, .2f));
        // Each of the two beats is a thump and a noise with the same start, 0 and .1 seconds. Move
        // both together, or the beat falls apart.
        AddStrike("Drumbeat", .7f, Blows + 1, static sound => sound.Thump(0, 1, .3f, 78).Thump(.1f, .8f, .3f, 98)
            .Noise(0, .5f, .001f, .1f, 1100, 600, 1.4f)
            .Noise(.1f, .5f, .001f, .1f, 1300, 700, 1.4f).Room(.5f, .25f));
        AddStrike("BadBlood", .7f, Blows + 1, static sound => sound.Noise(0, 1, .003f, .18f, 420, 1300, .4f)
            .Thump(0, .5f, .12f, 96).Bubbles(.02f, .35f, 10, .75f));
        // Anvil is called inside the recipe, so it runs for each take when the samples are made,
        // not during registration.
        AddStrike("FifthHammer", 1.1f, Blows + 2, static sound => sound.Add(Anvil(.75f)).Blow(56, 1800).Room(.7f, .25f));
        // AffixObjects looks up an Attack_Particle_SO under this same name, so a search for the
        // name finds both the sound and the attack.
        AddStrike("Shockwave", 1, Blows + 2, static sound => sound.Thump(0, 1.2f, .5f, 48)
            .Noise(0, .9f, .01f, .55f, 1500, 190, .7f).Drive(1.8f).Room(.8f, .3f));
    }
}
