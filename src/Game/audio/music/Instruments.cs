namespace Game;

/// <summary>The band. All have soft attacks and few harmonics: blows and rewards are hard and bright, and must stand out from the music.</summary>
static class Instruments
{
    public static readonly IReadOnlyDictionary<string, Instrument> ByName = new Dictionary<string, Instrument>
    {
        // Melodies.
        ["Flute"] = new([1, .42f, .2f, .07f], [1, .26f, .1f, .03f]) { Attack = .07f, Release = .16f, Fading = 4, Vibrato = .004f },
        ["Ocarina"] = new([1, .14f, .16f, .02f], [1, .05f, .07f]) { Attack = .04f, Release = .12f, Fading = 2.6f, Vibrato = .003f },
        ["Reed"] =
            new([1, .08f, .55f, .1f, .26f, .04f, .08f], [1, .05f, .4f, .06f, .14f]) { Attack = .06f, Release = .14f, Fading = 4, Vibrato = .0015f },
        ["Horn"] =
            new([1, .3f, .08f], [1, .7f, .4f, .2f, .09f, .04f]) { Attack = .1f, Mellowing = .15f, Fading = 4, Vibrato = .001f, Chorus = .0012f },
        ["Bassoon"] = new([.7f, 1, .65f, .22f, .1f, .04f], [.8f, 1, .4f, .1f]) { Attack = .07f, Release = .16f, Fading = 4, Vibrato = .002f },
        ["Fiddle"] = new([1, .55f, .36f, .2f, .12f, .05f]) { Attack = .08f, Release = .15f, Fading = 3, Vibrato = .005f, Chorus = .001f },
        ["Cello"] = new([1, .75f, .45f, .36f, .2f, .14f, .07f, .04f]) { Attack = .13f, Fading = 5, Vibrato = .0045f, Chorus = .0015f },
        ["Voice"] = new([1, .45f, .1f, .03f, .04f]) { Attack = .18f, Release = .35f, Fading = 5, Vibrato = .006f, Chorus = .002f },
        ["Glass"] = new([1, .1f, .02f, .13f], [1, .04f]) { Attack = .05f, Release = .7f, Fading = 2.6f, Mellowing = .6f, Vibrato = .002f },

        // Chords.
        ["Harp"] = new([1, .55f, .28f, .16f, .08f, .04f], [1, .16f, .03f]) { Attack = .012f, Release = .5f, Fading = .85f, Mellowing = .25f },
        ["Lute"] = new([1, .85f, .6f, .3f, .25f, .12f, .06f], [1, .4f, .12f]) { Attack = .012f, Release = .3f, Fading = .55f, Mellowing = .16f },
        ["MuffledLute"] = new([1, .7f, .4f, .18f, .06f], [1, .25f, .05f]) { Attack = .018f, Fading = .4f, Mellowing = .12f },
        ["Zither"] = new([1, .6f, .45f, .22f, .1f, .05f], [1, .25f, .08f]) { Attack = .014f, Fading = .5f, Mellowing = .14f, Chorus = .002f },
        ["Lyre"] = new([1, .25f, .2f, .05f], [1, .08f, .03f]) { Attack = .02f, Release = .7f, Fading = 1.5f, Mellowing = .4f },
        ["Strings"] = new([1, .55f, .33f, .2f, .12f, .07f, .04f]) { Attack = .6f, Release = .9f, Fading = 14, Vibrato = .002f, Chorus = .004f },
        ["Choir"] = new([1, .5f, .24f, .05f]) { Attack = .8f, Release = 1.1f, Fading = 14, Vibrato = .003f, Chorus = .005f },

        // Basses. Their harmonics carry them through small speakers.
        ["Bass"] = new([1, .6f, .28f, .1f], [1, .35f, .08f]) { Attack = .03f, Fading = 1.6f },
        ["PluckedBass"] = new([1, .75f, .4f, .16f], [1, .3f, .05f]) { Attack = .02f, Fading = .55f, Mellowing = .15f },
        ["Drone"] = new([1, .7f, .45f, .25f, .12f]) { Attack = .25f, Release = .5f, Fading = 5, Chorus = .003f },
        ["Hum"] = new([1, .45f, .12f]) { Attack = .5f, Release = .8f, Fading = 5 },
    };
}
