namespace Game;

// Building blocks that several sounds share.
partial class Sounds
{
    static Synth Swing(this Synth sound, float rise, float fall, float from, float to) => sound
        .Noise(0, .9f, rise, fall, from, to, .55f).Noise(rise * .3f, .35f, rise, fall * .7f, from * 2.1f, to * 1.7f, 1);

    /// <summary>Adds a blow: a heavy thump, a crack and a short rush.</summary>
    static Synth Blow(this Synth sound, float weight, float crack) => sound
        .Thump(0, 1, .2f, weight).Noise(0, 1, .001f, .17f, crack, crack * .35f, 1.3f).Noise(0, .6f, .0005f, .03f, crack * 2.2f, 0, 2);

    static Synth Embers(this Synth sound, float at, float length, int count) => sound.Scatter(at, length, count, static (sound, at, share, random) =>
        sound.Noise(at, .15f + .35f * share, .0005f, random.Between(.01f, .04f), random.Between(1400, 5200), 0, .8f));

    static Synth Sparks(this Synth sound, float at, float length, int count) => sound.Scatter(at, length, count, static (sound, at, share, random) =>
        sound.Noise(at, .4f + .6f * share, .0005f, random.Between(.008f, .05f), random.Between(2600, 7500), 1800, 1.4f));

    static Synth Bubbles(this Synth sound, float at, float length, int count, float pitch) =>
        sound.Scatter(at, length, count, (sound, at, share, random) =>
        {
            float from = random.Between(240, 620) * pitch;
            sound.Tone(at, .2f + .2f * share, .006f, .09f, from, from * 2.1f, .06f, .1f);
        });

    /// <summary>
    /// Adds a growl: a rough, low voice whose pitch falls. <c>mouth</c> is the pitch of its noise in hertz: the lower it is, the darker the
    /// growl.
    /// </summary>
    static Synth Growl(this Synth sound, float rise, float length, float from, float to, float mouth) => sound
        .Tone(0, .8f, rise, length * 1.6f, from, to, length, 1).Tone(0, .6f, rise, length * 1.5f, from * 1.51f, to * 1.47f, length, 1)
        .Noise(0, 1.5f, rise, length * 1.5f, mouth, mouth * .55f, .45f).Noise(0, .9f, rise, length * 1.3f, mouth * 2.4f, mouth * 1.6f, .4f)
        .Drive(3).LowPass(mouth * 7);

    /// <summary>Adds the sound of something that lands softly.</summary>
    static Synth Drop(this Synth sound) => sound.Thump(0, .6f, .14f, 92).Noise(0, .5f, .002f, .07f, 1200, 500, 1.4f);

    /// <summary>Adds the creaking of old wood or hinges, which consists of many fast ticks.</summary>
    static Synth Creak(this Synth sound, float at, float length, float from, float to)
    {
        int ticks = (int)(length * 46);
        for (int i = 0; i < ticks; i++)
        {
            float share = i / (float)ticks, swell = MathF.Sin(share * MathF.PI);
            sound.Strike(at + length * (share + .3f * share * (1 - share)), .05f + .2f * swell, .07f,
                float.Lerp(from, to, share) * 1.7f, Timbre.Wood, 45);
        }
        return sound;
    }

    /// <summary>Adds the sound of pieces that burst apart and fall.</summary>
    static Synth Shatter(this Synth sound, float length, int pieces, float lowest, float highest, Timbre timbre) =>
        sound.Scatter(0, length, pieces, (sound, at, share, random) =>
            sound.Strike(at, (.12f + .45f * share * share) * random.Between(.5f, 1), random.Between(.07f, .2f),
                random.Between(lowest, highest), timbre, 90));

    static Synth Click(this Synth sound, float pitch, float weight) => sound
        .Strike(0, .6f, .08f, pitch, Timbre.Wood, 30).Strike(0, .3f, .1f, pitch, Timbre.Marimba)
        .Thump(0, .3f * weight, .07f, 165).Noise(0, .9f, .0005f, .05f, 2700, 1800, 1);

    static Synth Anvil(float pitch) => new Synth(1).Thump(0, .5f, .09f, 125).Noise(0, .6f, .0005f, .04f, 3900, 2400, 1.4f)
        .Strike(0, .55f, .75f, 1046 * pitch, Timbre.Steel, 8).Strike(0, .2f, .12f, 330 * pitch, Timbre.Steel, 8);

    /// <summary>Adds horns that play several notes of the scale at once.</summary>
    static Synth Fanfare(this Synth sound, float at, float length, ReadOnlySpan<int> steps)
    {
        foreach (int step in steps)
            sound.Horn(at, .75f / (steps.Length + 1), .035f, length, Note(step), 1, Math.Min(.5f, .12f + length * .4f));
        return sound;
    }

    static Synth Harp(this Synth sound, float at, float every, ReadOnlySpan<int> steps)
    {
        for (int i = 0; i < steps.Length; i++)
            sound.Pluck(at + i * every, .6f, 1.3f, Note(steps[i]), .55f);
        return sound;
    }

    /// <summary>Adds soft, random notes of the scale, from the lowest step up to one octave above.</summary>
    static Synth Shimmer(this Synth sound, float at, float length, int count, int lowest, Timbre timbre) =>
        sound.Scatter(at, length, count, (sound, at, share, random) =>
            sound.Strike(at, .08f + .12f * share, .5f, Note(lowest + random.Next(6)), timbre));

    /// <summary>Adds notes of the scale, one after the other.</summary>
    static Synth Rise(this Synth sound, float at, float every, float level, ReadOnlySpan<int> steps, Timbre timbre, float decay = .9f)
    {
        for (int i = 0; i < steps.Length; i++)
            sound.Strike(at + i * every, level, decay, Note(steps[i]), timbre);
        return sound;
    }
}
