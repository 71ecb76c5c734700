namespace Game;

/// <summary>Ids of the mythic affixes. The file content/items/mythic-affixes.json describes what they do.</summary>
public static class MythicAffix
{
    public const int WarRhythm = 100, KillersCalm = 101, LastBreath = 102, PowderKeg = 103, Encore = 104, SecondWind = 105, BloodRush = 106,
        ClockworkMind = 107, Weatherproof = 108, Thorns = 109, RisingStorm = 110, HeavyTread = 111, StoneSkin = 112, FeedingFrenzy = 113,
        SpikedRim = 114, RedHarvest = 115, MarchingSong = 116, ThirdTime = 117, Hardened = 118, Untouched = 119, SuddenIdea = 120,
        ManyColours = 121, NotToday = 122, GatheringThunder = 123, FireWithin = 124, Echo = 125, ChangeOfWind = 126, ShortTemper = 127,
        CinderTrail = 128, Matador = 129, FesteringWounds = 130, Obsession = 131, Cornered = 132, Drumbeat = 133, SlipAway = 134,
        BadBlood = 135, FifthHammer = 136, Epidemic = 137, GuildContract = 138;
}
