/*
 * Builds the paired sounds of four cut-scenes: a chest, a royal chest, a tavern and a guild.
 * AddReveals adds the first sound of a pair under the scene's name and the second under that name
 * plus "Opens", 2 higher in loudness. The first swells or knocks towards its end, and the second
 * starts with a blow at time 0, so they are meant to be played back to back. The helpers below
 * place small motifs at a given time on the Synth and return it for chaining.
 */
namespace Game;

// Sounds of the store's cut-scenes. Each cut-scene has two sounds: one until the chest or door opens, and one that starts then.
partial class Sounds
{
    static void AddReveals()
    {
        // The second rattle is louder and higher than the first. The last noise starts at 1.1,
        // climbs for .48 and dies in .06, so the tension peaks near 1.58, shortly before the sound
        // ends at 1.9.
        Add("RevealChest", 1.9f, Rewards - 2, static sound => sound.Noise(0, .35f, .36f, .06f, 2400, 500, .7f)
            .Thump(.4f, 1.1f, .3f, 58).Strike(.4f, .6f, .2f, 170, Timbre.Wood, 30).Rattle(.85f, .6f, 1).Rattle(1.2f, .85f, 1.15f)
            .Noise(1.1f, .4f, .48f, .06f, 500, 4200, .6f).Room(.7f, .22f));
        Add("RevealChestOpens", 2, Rewards, static sound => sound.Thump(0, .9f, .3f, 70).Strike(0, .5f, .2f, 700, Timbre.Steel, 30)
            .Creak(0, .25f, 300, 520)
            .Fanfare(.05f, .6f, [-4, 1, 3]).Rise(.05f, .07f, .35f, [6, 8, 11, 13], Timbre.Bell).CoinShower(.1f, 1, 18).Room(1.3f, .35f));

        Add("RevealRoyalChest", 3.1f, Rewards - 1, static sound =>
        {
            // Harp, fires, drum roll and noise overlap to build up. The roll starts at 1.4 and its
            // last beat falls near 2.42; the noise peaks at 1.4 + 1.15 = 2.55.
            sound.Horn(0, .25f, .9f, 2.2f, Note(-9), .4f, .3f).Horn(.6f, .2f, .9f, 1.7f, Note(-4), .5f, .3f)
                .Harp(0, .13f, [13, 11, 9, 8, 6, 4, 3, 1])
                .Kindle(.45f).Kindle(.9f).DrumRoll(1.4f, 1.05f).Noise(1.4f, .55f, 1.15f, .06f, 300, 5200, .6f);
            // Lands just after that peak. The result of the statement above can be dropped because
            // each phrase changes the Synth in place.
            sound.Thump(2.62f, 1.3f, .3f, 46).Room(1.2f, .3f);
        });
        Add("RevealRoyalChestOpens", 3.4f, Rewards + 1, static sound => sound.Thump(0, 1.3f, .8f, 44).Noise(0, .3f, .003f, 1.5f, 5200, 3800, 1.8f)
            .Fanfare(0, .14f, [-4, -2, 1]).Fanfare(.18f, .14f, [-4, 1, 3]).Fanfare(.36f, 1.5f, [-9, -4, 1, 3, 6])
            .Rise(.36f, .08f, .3f, [6, 8, 9, 11, 13, 16], Timbre.Bell).CoinShower(.1f, 1.6f, 34).Room(1.9f, .4f));

        Add("RevealTavern", 1.6f, Rewards - 2, static sound => sound.Harp(0, .09f, [1, 3]).Knock(.35f, .6f).Knock(.6f, .75f).Knock(.85f, 1)
            .Creak(1, .3f, 240, 420).Room(.6f, .22f));
        // The footfalls come at .35, .61, .87 and 1.13, and the fanfare at 1.25 follows the last
        // one. Another footfall would land at 1.39, inside the fanfare.
        Add("RevealTavernOpens", 2.6f, Rewards, static sound => sound.Knock(0, 1).Noise(0, .4f, .05f, .4f, 700, 2600, .8f)
            .Harp(.05f, .085f, [1, 3, 4, 6, 8, 11])
            .Footfalls(.35f, 4).Fanfare(1.25f, .6f, [-4, 1, 3]).Shimmer(1.3f, .5f, 6, 11, Timbre.Glass).Room(1.2f, .33f));

        Add("RevealGuild", 2.9f, Rewards - 1, static sound => sound.Strike(0, .6f, 2, Note(-4), Timbre.Bell)
            .Horn(.1f, .28f, .6f, 2, Note(-9), .5f, .3f)
            .Kindle(.3f).Kindle(.8f).DrumRoll(1.3f, 1.15f).Rise(1.3f, .14f, .25f, [1, 3, 4, 6, 8, 9, 11, 13], Timbre.Glass)
            .Noise(1.3f, .5f, 1.18f, .06f, 300, 5200, .6f).Room(1.3f, .32f));
        Add("RevealGuildOpens", 4, Rewards + 1, static sound => sound.Thump(0, 1.3f, .8f, 44).Shatter(.5f, 16, 900, 3200, Timbre.Glass)
            .Fanfare(.3f, .3f, [-4, 1]).Fanfare(.7f, .13f, [-4, 1]).Fanfare(.9f, .13f, [-2, 3]).Fanfare(1.1f, .35f, [-2, 1, 4])
            .Fanfare(1.6f, 1.2f, [-9, -4, 1, 4, 6]).Thump(1.6f, 1, .6f, 49).Shimmer(1.7f, 1, 14, 11, Timbre.Glass).Room(1.9f, .4f));
    }

    /// <summary>Adds the sound of a chest that hops, with its lid clapping shut again.</summary>
    static Synth Rattle(this Synth sound, float at, float level, float pitch) => sound
        .Strike(at, .4f * level, .1f, 560 * pitch, Timbre.Steel, 40).CoinShower(at, .15f, 3).Knock(at + .2f, .8f * level);

    static Synth Knock(this Synth sound, float at, float level) => sound
        .Thump(at, level, .14f, 92).Strike(at, .7f * level, .12f, 215, Timbre.Wood, 30).Noise(at, .4f * level, .001f, .04f, 1500, 700, 1.3f);

    static Synth Footfalls(this Synth sound, float at, int count)
    {
        for (int step = 0; step < count; step++)
            sound.Thump(at + .26f * step, .3f, .08f, 110).Noise(at + .26f * step, .15f, .002f, .05f, 1200, 600, 1.3f);
        return sound;
    }

    /// <summary>Adds the sound of a fire that starts to burn.</summary>
    static Synth Kindle(this Synth sound, float at) => sound.Noise(at, .6f, .04f, .4f, 260, 900, 1.3f).Thump(at, .4f, .2f, 74).Embers(at, .4f, 5);

    static Synth DrumRoll(this Synth sound, float at, float length)
    {
        // Steps of .065 give 16 beats, the last at share .975, whatever the length; a longer roll
        // is therefore slower, not denser. Over the roll the level grows from .2 to about .74 and
        // the pitch from 68 to about 89.
        for (float share = 0; share < 1; share += .065f)
            sound.Thump(at + share * length, .2f + .55f * share, .12f, 68 + 22 * share);
        return sound;
    }

    /// <summary>
    /// Draws steps 11 to 15, since the upper bound of Next is exclusive. Taking steps of the scale
    /// instead of free pitches keeps the coins in tune with the fanfares they accompany.
    /// </summary>
    static Synth CoinShower(this Synth sound, float at, float length, int count) =>
        sound.Scatter(at, length, count, static (sound, at, share, random) =>
        sound.Strike(at, .1f + .15f * share, .2f, Note(random.Next(11, 16)), Timbre.Coin));
}
