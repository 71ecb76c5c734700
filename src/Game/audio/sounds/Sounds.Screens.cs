/*
 * Holds the recipes for menus, crafting, heroes, equipment, rewards and the boss timer, grouped
 * into one method for each area. Each method passes a name, a length in seconds, a loudness
 * relative to a shared constant, and a recipe that draws on a Synth. AddHeroes leaves the repeated
 * parts to AddGear and AddGreeting, which wrap one recipe into two opposite sounds. Melodies are
 * given as steps of a scale in which five steps make an octave, so 1, 6 and 11 are the same note
 * in three octaves. Names are built from strings here, so a renamed sound must be renamed where it
 * is looked up too.
 */
namespace Game;

// Sounds of screens, the forge, heroes and rewards, of the timer in boss fights, and of the end of a fight.
partial class Sounds
{
    static void AddScreens()
    {
        // Click sounds. Their order matters, because buttons choose one by its index.
        Add("Click1", .18f, Screens, static sound => sound.Click(Note(5), .8f));
        // Goes up from step 6 to step 8, while Click3 goes down from 4 to 2, so the two can be
        // told apart by direction.
        Add("Click2", .3f, Screens + 1, static sound => sound.Click(Note(6), .9f).Strike(.06f, .5f, .2f, Note(8), Timbre.Marimba));
        Add("Click3", .25f, Screens, static sound => sound.Click(Note(4), .8f).Strike(.05f, .4f, .14f, Note(2), Timbre.Marimba));
        Add("Click4", .15f, Screens - 1, static sound => sound.Click(Note(8), .5f));
        Add("CameraWhoosh1", 1, Screens + 1, static sound => sound.Noise(0, .8f, .3f, .6f, 260, 1100, 1)
            .Noise(.08f, .3f, .3f, .45f, 1400, 3200, 1.2f).Room(.8f, .3f));
        // The same sweep as CameraWhoosh1 with the same timing, but about seven percent higher in
        // all its pitches except the final 3200. Keep the two in step when changing either.
        Add("CameraWhoosh2", 1, Screens + 1, static sound => sound.Noise(0, .8f, .3f, .6f, 280, 1180, 1)
            .Noise(.08f, .3f, .3f, .45f, 1500, 3200, 1.2f).Room(.8f, .3f));
        // The marimba notes fall at 0, .08 and .16, and the glass strike at .16 doubles the last
        // one at the same pitch to make it ring.
        Add("PopupSuccess", .9f, Screens + 3, static sound => sound.Noise(0, .1f, .02f, .1f, 2800, 0, 1)
            .Rise(0, .08f, .5f, [6, 8, 11], Timbre.Marimba)
            .Strike(.16f, .25f, .6f, Note(11), Timbre.Glass).Room(.7f, .25f));
        // Falls from step 2 to step 0. The tone at step -5, an octave below, and the thump share
        // the second note's start of .11, which puts the weight on the end.
        Add("PopupFail", .6f, Screens + 3, static sound => sound.Strike(0, .6f, .25f, Note(2), Timbre.Marimba)
            .Strike(.11f, .7f, .35f, Note(0), Timbre.Marimba)
            .Tone(.11f, .15f, .004f, .25f, Note(-5), 0, .1f, .8f).Thump(.11f, .5f, .14f, 98).LowPass(3800).Room(.4f, .15f));
        Add("IslandUnlock", 2.4f, Rewards, static sound => sound.Noise(0, .6f, .5f, .9f, 180, 900, 1.2f)
            .Thump(.45f, .8f, .5f, 55).Fanfare(.5f, 1, [-4, 1, 3])
            .Shimmer(.7f, .9f, 9, 11, Timbre.Glass).Room(1.7f, .4f));
        Add("Expedition", 1.3f, Screens + 4, static sound => sound.Noise(0, .4f, .2f, .5f, 500, 1900, .9f)
            .Rise(.1f, .1f, .4f, [1, 3, 6, 8], Timbre.Marimba)
            .Horn(.1f, .2f, .1f, .5f, Note(1), .6f, .4f).Room(1, .3f));
        Add("Reroll", .8f, Screens + 3, static sound => sound
            .Scatter(0, .4f, 10, static (sound, at, share, random) =>
                sound.Strike(at, .2f + .3f * share, .06f, random.Between(600, 1300), Timbre.Wood, 60))
            .Strike(.46f, .45f, .35f, Note(8), Timbre.Marimba).Room(.5f, .2f));
        Add("GuideSpeaks", .8f, Screens + 1, static sound => sound.Rise(0, .09f, .35f, [6, 8], Timbre.Bell).Room(.6f, .25f));
        Add("GuideCheers", 1.2f, Screens + 3, static sound => sound.Rise(0, .07f, .35f, [3, 6, 8, 11], Timbre.Bell)
            .Harp(0, .07f, [1, 3, 6]).Room(.9f, .3f));
        AddTakes("Talk", 3, .12f, Screens - 2, (sound, pitch) => sound.Tone(0, .5f, .008f, .09f, 330 * pitch, 290 * pitch, .06f, .7f)
            .Noise(0, .2f, .005f, .05f, 1300 * pitch, 0, .5f));
    }

    static void AddForge()
    {
        // Three hammer blows at 0, .42 and .84. Each Anvil call builds a Synth of its own, which
        // is then mixed in at the given time, and the slightly different pitches keep the blows
        // from sounding like copies.
        Add("Crafting", 1.9f, Rewards - 1, static sound => sound.Add(Anvil(1), 0, .75f).Add(Anvil(1.02f), .42f, .85f).Add(Anvil(.98f), .84f)
            .Noise(.95f, .35f, .08f, .8f, 5200, 2800, 1.5f).Room(.8f, .2f));
        // The rarer the crafted item, the longer and grander its sound.
        Add("CraftCommon", .9f, Rewards - 3, static sound => sound.Add(Anvil(1), 0, .4f)
            .Rise(.07f, .08f, .35f, [3, 5], Timbre.Marimba).Room(.7f, .25f));
        Add("CraftRare", 1.2f, Rewards - 2, static sound => sound.Add(Anvil(1), 0, .4f).Rise(.07f, .08f, .35f, [3, 6, 8], Timbre.Glass).Room(1, .3f));
        Add("CraftEpic", 1.7f, Rewards - 1, static sound => sound.Add(Anvil(1), 0, .4f).Fanfare(.08f, .6f, [-2, 1])
            .Rise(.08f, .08f, .35f, [3, 6, 8, 11], Timbre.Bell).Room(1.3f, .35f));
        // The anvil gets lower as the rarity rises: pitch 1 up to epic, .9 here and .8 for mythic.
        // A short chord at .08 leads into the long one at .3, where the bells start too.
        Add("CraftLegendary", 2.5f, Rewards, static sound => sound.Add(Anvil(.9f), 0, .5f)
            .Fanfare(.08f, .16f, [-4, -2, 1]).Fanfare(.3f, 1, [-4, 1, 3])
            .Rise(.3f, .08f, .3f, [6, 8, 9, 11], Timbre.Bell).Shimmer(.6f, .9f, 10, 11, Timbre.Glass).Room(1.6f, .4f));
        // Two short chords at .08 and .28 lead to a five-note chord at .5 that lasts 1.7. The
        // second thump and the bells share that .5, so shift them together.
        Add("CraftMythic", 3.4f, Rewards + 1, static sound => sound.Add(Anvil(.8f), 0, .6f).Thump(.02f, 1, .8f, 46).Fanfare(.08f, .14f, [-5, -2, 0])
            .Fanfare(.28f, .14f, [-5, 0, 2]).Fanfare(.5f, 1.7f, [-9, -4, 1, 3, 6]).Rise(.5f, .09f, .3f, [6, 8, 9, 11, 13, 16], Timbre.Bell)
            .Shimmer(.9f, 1.4f, 18, 11, Timbre.Glass).Thump(.5f, 1, .8f, 43).Room(2, .42f));
        Add("Reforge1", 1.2f, Rewards - 2, static sound => sound.Add(Anvil(1.05f), 0, .6f).Noise(.05f, .5f, .3f, .35f, 500, 2900, .5f)
            .Strike(.42f, .4f, .5f, Note(5), Timbre.Marimba).Room(.9f, .3f));
        // Matches Reforge1 up to .42 except for loudness and room. There, Reforge1 plays a single
        // marimba note, while this one opens into a fanfare, bells and a shimmer.
        Add("Reforge2", 2, Rewards, static sound => sound.Add(Anvil(1.05f), 0, .6f)
            .Noise(.05f, .5f, .3f, .35f, 500, 2900, .5f).Fanfare(.42f, .7f, [-4, 1, 3])
            .Rise(.42f, .075f, .35f, [6, 8, 11, 13], Timbre.Bell).Shimmer(.7f, .7f, 9, 11, Timbre.Glass).Room(1.4f, .38f));
        Add("ItemUpgrade", 1.1f, Rewards - 2, static sound => sound.Add(Anvil(1.1f), 0, .5f).Noise(.02f, .3f, .12f, .3f, 900, 3600, .6f)
            .Rise(.08f, .07f, .35f, [4, 6, 9], Timbre.Glass).Room(.9f, .3f));
    }

    static void AddHeroes()
    {
        Add("HeroUpgrade", 1.3f, Rewards - 1, static sound => sound.Thump(0, .6f, .2f, 82).Fanfare(0, .45f, [-4, -2])
            .Rise(.05f, .08f, .35f, [1, 3, 6, 8], Timbre.Marimba)
            .Room(1, .32f));
        Add("SkillUnlock", 1.4f, Rewards - 1, static sound => sound.Strike(0, .4f, .12f, 820, Timbre.Steel, 30)
            .Noise(.04f, .5f, .15f, .35f, 600, 3400, .5f)
            .Rise(.1f, .07f, .35f, [5, 7, 8, 10], Timbre.Bell).Shimmer(.4f, .5f, 6, 11, Timbre.Glass).Room(1.2f, .36f));
        Add("SkillUpgrade", 1, Rewards - 2, static sound => sound.Noise(0, .4f, .12f, .3f, 700, 2900, .5f)
            .Rise(.05f, .065f, .4f, [5, 8, 10], Timbre.Glass).Room(.9f, .32f));
        // The five harp notes start .17 apart, so the last falls at .68 and the bell at .85 takes
        // the place of a sixth. RetireHeroLegendary relies on the same count for its bell and its
        // fanfare.
        Add("RetireHero", 2.4f, Rewards - 1, static sound => sound.Harp(0, .17f, [8, 6, 5, 3, 1]).Strike(.85f, .3f, 1.6f, Note(1), Timbre.Bell)
            .Horn(.2f, .2f, .5f, 1, Note(-4), .35f, .8f).Room(1.8f, .4f));
        Add("RetireHeroLegendary", 3.2f, Rewards, static sound => sound.Fanfare(.85f, 1.3f, [-9, -4, 1, 3]).Harp(0, .17f, [8, 6, 5, 3, 1])
            .Strike(.85f, .35f, 2, Note(1), Timbre.Bell).Shimmer(1.2f, 1.2f, 12, 11, Timbre.Glass).Room(2, .42f));
        Add("HeroAssign", .7f, Screens + 4, static sound => sound.Thump(0, .5f, .13f, 96)
            .Noise(0, .3f, .004f, .08f, 1700, 900, 1.3f).Harp(.03f, .075f, [1, 3, 6]).Room(.6f, .25f));
        Add("HeroUnassign", .6f, Screens + 3, static sound => sound.Noise(0, .35f, .03f, .1f, 1700, 700, 1.1f).Harp(0, .08f, [3, 0]).Room(.5f, .22f));

        // A gear recipe gives only the material, without a Room of its own, because AddGear adds
        // the closing note and the Room.
        AddGear("Weapon", static sound => sound.Noise(0, .5f, .09f, .12f, 3100, 6800, .35f).Strike(.1f, .4f, .6f, 880, Timbre.Steel, 12));
        AddGear("Armour", static sound => sound.Thump(0, .5f, .1f, 112).Strike(0, .45f, .2f, 410, Timbre.Steel, 50)
            .Strike(.06f, .35f, .16f, 560, Timbre.Steel, 50)
            .Noise(0, .4f, .004f, .1f, 1500, 800, 1.4f));
        AddGear("Cloth", static sound => sound.Noise(0, .7f, .05f, .12f, 1900, 3100, 1.5f)
            .Noise(.1f, .6f, .03f, .1f, 2700, 1600, 1.4f).Strike(.14f, .25f, .07f, 620, Timbre.Wood));
        AddGear("Shield", static sound => sound.Thump(0, .8f, .16f, 88).Strike(0, .5f, .14f, 205, Timbre.Wood, 20)
            .Strike(.01f, .3f, .3f, 352, Timbre.Steel, 20));
        AddGear("Trinket", static sound => sound.Strike(0, .35f, .25f, Note(10), Timbre.Coin).Strike(.05f, .3f, .3f, Note(12), Timbre.Glass)
            .Strike(.1f, .25f, .3f, Note(13), Timbre.Coin));

        AddGreeting("Warrior", static sound => sound.Strike(0, .35f, .25f, 392, Timbre.Steel, 40).Thump(0, .35f, .12f, 96)
            .Noise(0, .45f, .003f, .1f, 1300, 700, 1.3f), [-2, 1], Timbre.Marimba);
        AddGreeting("Mage", static sound => sound.Noise(0, .4f, .12f, .25f, 900, 3300, .35f), [5, 8], Timbre.Glass);
        AddGreeting("Rogue", static sound => sound.Noise(0, .6f, .03f, .08f, 2900, 6300, .5f)
            .Strike(.04f, .16f, .25f, 1420, Timbre.Steel), [0, 3], Timbre.Wood);
    }

    /// <summary>
    /// Turns one recipe into an Equip and an Unequip sound. The recipe is used by both, so it
    /// should not depend on how often it runs, and it returns nothing, so it must change the Synth
    /// it is given.
    /// </summary>
    static void AddGear(string kind, Action<Synth> recipe)
    {
        Add($"Equip{kind}", .7f, Screens + 3, sound =>
        {
            recipe(sound);
            sound.Strike(.12f, .2f, .3f, Note(6), Timbre.Marimba).Room(.5f, .2f);
        });
        // Taking gear off differs from putting it on by a closing note an octave lower, step 1
        // instead of 6, a low-pass that dulls it, a smaller room and a loudness 2 lower.
        Add($"Unequip{kind}", .6f, Screens + 1, sound =>
        {
            recipe(sound);
            sound.Strike(.12f, .2f, .25f, Note(1), Timbre.Marimba).LowPass(5200).Room(.4f, .15f);
        });
    }

    /// <summary>Adds the sounds of a hero at the camp: rising notes when he steps forward, falling notes when he steps back.</summary>
    static void AddGreeting(string heroClass, Action<Synth> recipe, int[] notes, Timbre timbre)
    {
        Add($"{heroClass}Forward", .8f, Screens + 4, sound =>
        {
            recipe(sound);
            sound.Rise(.07f, .09f, .4f, notes, timbre, .5f).Room(.7f, .28f);
        });
        // Plays the first two notes in reverse: [-2, 1] becomes 1, then -2. An array with fewer
        // than two notes would throw when this recipe runs, and a third note would be heard only
        // in the Forward sound.
        Add($"{heroClass}Back", .7f, Screens + 2, sound =>
        {
            recipe(sound);
            sound.Rise(.05f, .09f, .35f, [notes[1], notes[0]], timbre, .4f).LowPass(5200).Room(.6f, .25f);
        });
    }

    static void AddRewards()
    {
        // The five harp notes run from 0 to .26 and the noise swells for .3, so both lead up to
        // .33, where the fanfare and the bell come in together.
        Add("LevelUp", 1.9f, Rewards, static sound => sound.Noise(0, .3f, .3f, .4f, 500, 4200, .6f)
            .Fanfare(.33f, .8f, [-4, 1, 3]).Harp(0, .065f, [1, 3, 4, 6, 8])
            .Strike(.33f, .3f, 1.1f, Note(11), Timbre.Bell).Shimmer(.5f, .6f, 7, 11, Timbre.Glass).Room(1.3f, .38f));
        AddStrike("RevealRare", 1, Rewards - 2, static sound => sound.Noise(0, .4f, .1f, .2f, 900, 3200, .6f)
            .Rise(.06f, .07f, .4f, [6, 8, 11], Timbre.Glass).Room(1, .32f));
        AddStrike("RevealEpic", 1.5f, Rewards - 1, static sound => sound.Noise(0, .5f, .12f, .25f, 700, 3400, .6f).Fanfare(.08f, .5f, [-4, 1])
            .Rise(.08f, .07f, .4f, [6, 8, 11, 13], Timbre.Bell).Room(1.3f, .36f));
        AddStrike("RevealLegendary", 2.3f, Rewards, static sound => sound.Noise(0, .6f, .2f, .3f, 400, 3600, .6f)
            .Thump(.2f, 1, .5f, 55).Fanfare(.2f, 1, [-9, -4, 1, 3])
            .Rise(.2f, .07f, .35f, [6, 8, 9, 11, 13], Timbre.Bell).Shimmer(.5f, .9f, 12, 11, Timbre.Glass).Room(1.7f, .4f));

        // Three short fanfares and a long one, in F major.
        Add("Victory", 4.2f, Rewards + 1, static sound =>
        {
            sound.Fanfare(0, .13f, [-2, 1, 4]);
            sound.Fanfare(.2f, .13f, [-2, 1, 4]);
            sound.Fanfare(.4f, .13f, [-2, 3, 4]);
            // The short chords start .2 apart and last .13, which leaves gaps between them. This
            // one takes the next place in that rhythm, .6, and the thump, noise and bells below
            // start with it.
            sound.Fanfare(.6f, 2, [-9, -4, 1, 4, 6]);
            sound.Thump(0, .7f, .3f, 62).Thump(.4f, .5f, .25f, 62).Thump(.6f, 1.2f, .7f, 49).Noise(.6f, .22f, .003f, 1.5f, 5200, 3800, 1.8f)
                .Rise(.6f, .09f, .3f, [6, 8, 9, 11], Timbre.Bell, 1.6f);
            sound.Shimmer(1, 1.3f, 14, 11, Timbre.Glass).Room(2, .38f);
        });
        Add("Defeat", 4.2f, Rewards, static sound =>
        {
            ReadOnlySpan<int> fall = [3, 2, 1, 0];
            for (int i = 0; i < fall.Length; i++)
            {
                // Index 3 is the last note of fall, which is held; the others last .42 of their .5
                // slot, leaving a small gap. Adding a note means changing this index and the 1.5
                // starts below, which equal 3 * .5.
                float length = i == 3 ? 1.5f : .42f;
                // Two horns per note, the second five steps and so one octave lower: 3 with -2,
                // down to 0 with -5.
                sound.Horn(i * .5f, .45f, .09f, length, Note(fall[i]), .9f, .6f).Horn(i * .5f, .25f, .12f, length, Note(fall[i] - 5), .9f, .6f);
            }
            sound.Horn(1.5f, .3f, .2f, 1.5f, Note(-9), .4f, .7f).Thump(0, .8f, .5f, 52).Thump(1.5f, 1.1f, .9f, 43)
                .Strike(1.5f, .3f, 2, Note(-5), Timbre.Bell)
                .LowPass(4500).Room(2.2f, .42f);
        });
    }

    static void AddBossFight()
    {
        // Each tick is a little higher and louder than the one before.
        for (int tick = 0; tick < 4; tick++)
        {
            // Gives steps -5 to -2 for ticks 0 to 3. It is a copy because the recipe below
            // captures it: the loop variable is shared by all rounds and would read 4 in a recipe
            // that runs after the loop.
            int step = tick - 5;
            Add($"EnrageTick{tick + 1}", .7f, Skills - 1 + tick, sound => sound.Thump(0, .6f, .2f, 76).Strike(0, .8f, .16f, Note(step), Timbre.Wood)
                .Strike(0, .4f, .5f, Note(step), Timbre.Steel).Noise(0, .3f, .001f, .04f, 2600, 0, 1.2f).Room(.9f, .3f));
        }
        // The second horn plays 1.06 times the pitch of the first, about a semitone higher, so the
        // two clash and beat against each other.
        AddTakes("Enrage", 2, 2.4f, Bosses, (sound, pitch) => sound.Growl(.25f, 1.3f, 58 * pitch, 47 * pitch, 760).Thump(.2f, 1.2f, .7f, 41)
            .Horn(.1f, .5f, .3f, 1.1f, Note(-10), .8f, .6f).Horn(.1f, .4f, .3f, 1.1f, Note(-10) * 1.06f, .8f, .6f).Room(1.6f, .32f));
        // Four heartbeats, played in a loop. The glow at the edges of the screen pulses in time with them.
        Add("EdgePulse", 3.2f, Blows, static sound =>
        {
            // Beats start at 0, .8, 1.6 and 2.4, each with a softer second thump .2 later. Four
            // times .8 is exactly the length of 3.2, so the loop returns to the first beat on
            // time; change the spacing, the count and the length together, and the glow with them.
            for (int beat = 0; beat < 4; beat++)
                sound.Thump(beat * .8f, 1, .3f, 72).Noise(beat * .8f, .6f, .004f, .14f, 420, 190, 1.2f).Thump(beat * .8f + .2f, .65f, .26f, 62);
        });
    }
}
