/*
 * Describes the sounds of coins, loot, chests, cards and dungeon objects as recipes. AddTreasure
 * and AddPlaces hand a name, a length, a loudness and a recipe to Add, AddTakes or AddStrike, and
 * the recipe layers noises, thumps and struck notes on the Synth it gets. Phrases such as Drop,
 * Rise, Creak and Shatter change that Synth and return it, so they chain. An AddTakes recipe also
 * gets a pitch, which it works into its notes or noises. Room stands last in each chain that uses
 * it.
 */
namespace Game;

// Sounds of treasure, and of things in dungeons, such as doors, vases and bats.
partial class Sounds
{
    static void AddTreasure()
    {
        AddTakes("CoinDrop", 3, .9f, Coins, (sound, pitch) => sound.Noise(0, .35f, .002f, .1f, 1100, 700, 1.4f)
            .Scatter(0, .5f, 11, (sound, at, share, random) =>
                sound.Strike(at, .15f + .4f * share, random.Between(.1f, .24f), random.Between(1050, 1900) * pitch, Timbre.Coin, 30))
                    .LowPass(6500).Room(.4f, .15f), "CoinDropSfx");
        // The coins of a pile arrive almost at the same time, so the sound of each one is very quiet.
        AddTakes("CoinPickUp", 6, .3f, Coin, static (sound, pitch) => sound.Noise(0, .25f, .004f, .05f, 2100 * pitch, 1500, 1.2f)
            .Strike(.004f, .4f, .12f, Note(pitch > 1 ? 8 : 6), Timbre.Coin, 20)
            .Strike(.03f, .35f, .16f, Note(pitch > 1 ? 10 : 9), Timbre.Marimba).LowPass(5000).Room(.4f, .2f), "CoinPickUpSfx");

        // The number in a LootDrop name is not its rank. From plain to grand the order is 3, 1, 2,
        // 4: the lengths grow from .7 to 2.2, the loudness from Loot - 1 to Loot + 1.5, and the
        // run from two notes to five.
        AddStrike("LootDrop3", .7f, Loot - 1, static sound => sound.Drop().Strike(.05f, .35f, .4f, Note(5), Timbre.Marimba)
            .Strike(.11f, .4f, .5f, Note(8), Timbre.Marimba)
            .Room(.6f, .25f), "LootDrop3");
        AddStrike("LootDrop1", 1.2f, Loot, static sound => sound.Drop().Rise(.05f, .065f, .35f, [5, 8, 10], Timbre.Glass)
            .Horn(.05f, .18f, .08f, .3f, Note(0), .6f, .4f)
            .Noise(.05f, .12f, .1f, .5f, 3800, 6500, .7f).Room(1.1f, .35f), "LootDrop1");
        AddStrike("LootDrop2", 1.6f, Loot + 1, static sound => sound.Drop().Rise(.05f, .065f, .35f, [6, 8, 9, 11], Timbre.Bell)
            .Horn(.05f, .3f, .06f, .5f, Note(1), .9f, .5f).Horn(.05f, .25f, .06f, .5f, Note(3), .9f, .5f)
            .Shimmer(.3f, .6f, 7, 11, Timbre.Glass).Room(1.4f, .4f), "LootDrop2");
        // The five notes start .075 apart, so the last one falls at .05 + 4 * .075 = .35, just
        // before the shimmer at .4. Moving one means moving the other.
        AddStrike("LootDrop4", 2.2f, Loot + 1.5f, static sound => sound.Drop().Thump(.03f, .9f, .7f, 49)
            .Rise(.05f, .075f, .35f, [5, 8, 10, 13, 15], Timbre.Bell)
            .Horn(.03f, .35f, .05f, .9f, Note(-5), 1.1f, .7f).Horn(.05f, .3f, .08f, .9f, Note(-2), 1, .7f)
            .Horn(.08f, .3f, .1f, .9f, Note(1), .9f, .7f)
            .Shimmer(.4f, .9f, 12, 12, Timbre.Glass).Room(1.8f, .45f), "LootDrop4");

        // The creak covers .06 to .41, and the thump and the wooden strike share .43, so the lid
        // seems to land once the hinges are quiet. The notes wait until .5.
        AddTakes("ChestOpen", 2, 1.7f, Loot - 4, (sound, pitch) => sound.Strike(0, .45f, .16f, 700 * pitch, Timbre.Steel, 30)
            .Creak(.06f, .35f, 260 * pitch, 430 * pitch).Thump(.43f, .7f, .2f, 76).Strike(.43f, .5f, .14f, 175 * pitch, Timbre.Wood)
            .Rise(.5f, .075f, .3f, [3, 6, 8, 11], Timbre.Glass).Shimmer(.7f, .5f, 8, 10, Timbre.Coin).Room(1, .3f), "ChestOpenSfx");
        // One sound for each currency, in the order of CurrencyType.
        for (int currency = 0; currency < 4; currency++)
        {
            // Declared inside the loop so that each recipe captures its own pitch. The loop
            // variable is shared by all rounds, so a recipe that read it later would find 4.
            // Pitches needs at least four entries.
            float pitch = Pitches[currency];
            AddStrike($"CurrencyArrives{currency + 1}", .6f, Screens, sound => sound.Strike(0, .4f, .35f, Note(9) * pitch, Timbre.Glass)
                .Strike(.05f, .3f, .4f, Note(11) * pitch, Timbre.Coin).Noise(0, .15f, .02f, .1f, 3600, 5200, .8f).Room(.6f, .25f));
        }
        AddTakes("CardWoosh", 3, .35f, Screens - 1, (sound, pitch) => sound.Noise(0, .8f, .05f, .15f, 1300 * pitch, 4200 * pitch, .8f)
            .Noise(.06f, .4f, .002f, .05f, 2300 * pitch, 1500, 1.4f));
        Add("RewardBurst", .7f, Screens, static sound => sound.Noise(0, .5f, .03f, .2f, 700, 2600, .7f)
            .Scatter(.02f, .3f, 9, static (sound, at, share, random) =>
                sound.Strike(at, .12f + .25f * share, .2f, Note(random.Next(10, 15)), Timbre.Coin)).Room(.6f, .25f));
    }

    static void AddPlaces()
    {
        AddTakes("VaseBreak", 3, .8f, Broken + .5f, (sound, pitch) => sound.Noise(0, 1, .001f, .09f, 2100 * pitch, 1000, 1.5f)
            .Thump(0, .4f, .09f, 125)
            .Shatter(.45f, 20, 820 * pitch, 2600 * pitch, Timbre.Clay).Room(.5f, .2f), "VaseBreakSfx");
        // Same build as the vase, but with fewer and lower pieces: 14 of wood from 210 to 740
        // instead of 20 of clay from 820 to 2600.
        AddTakes("PropBreak", 3, .8f, Broken, (sound, pitch) => sound.Noise(0, 1, .001f, .11f, 1500 * pitch, 600, 1.5f).Thump(0, .8f, .18f, 78)
            .Noise(.025f, .7f, .001f, .07f, 2500 * pitch, 1200, 1.1f)
            .Shatter(.4f, 14, 210 * pitch, 740 * pitch, Timbre.Wood).Drive(1.4f).Room(.5f, .2f));
        AddTakes("TapInGame", 2, .3f, HeroBlows - 2, (sound, pitch) => sound.Thump(0, .4f, .12f, 150 * pitch)
            .Noise(0, .9f, .001f, .09f, 2600 * pitch, 1300, 1.2f)
            .Strike(0, .4f, .09f, 640 * pitch, Timbre.Wood, 40).Strike(0, .25f, .15f, Note(5) * pitch, Timbre.Marimba), "TapInGameSfx");

        Add("Bats", 2.6f, -26, static sound => sound
            .Scatter(0, 2.2f, 70, static (sound, at, share, random) =>
                sound.Noise(at, .15f + .5f * share, .012f, .06f, random.Between(500, 1300), 0, 1.1f))
            .Scatter(.1f, 1.6f, 7, static (sound, at, share, random) =>
                sound.Tone(at, .03f + .04f * share, .005f, .07f, Note(random.Next(17, 20)), 2900, .05f))
            .Room(.7f, .2f));
        // The scattered grinding stops at 1.7 and the creak at 1.4, so the heavy thump at 1.8 is
        // heard as the door coming to rest.
        Add("DoorOpen", 2.6f, Bosses, static sound => sound.Noise(0, .8f, .3f, 2.6f, 110, 170, 1.2f).Noise(0, .4f, .4f, 2.4f, 620, 430, 1.3f)
            .Scatter(0, 1.7f, 44, static (sound, at, share, random) =>
                sound.Noise(at, random.Between(.15f, .5f), .004f, .07f, random.Between(240, 1100), 0, .8f))
            .Creak(.2f, 1.2f, 92, 128).Thump(1.8f, 1.3f, .6f, 42).Noise(1.8f, .7f, .002f, .3f, 500, 150, 1.6f).Room(1.6f, .35f));
        AddTakes("CageHit", 3, .9f, Broken + 3, (sound, pitch) => sound.Thump(0, .6f, .14f, 88).Noise(0, .6f, .001f, .06f, 2500, 1100, 1.3f)
            .Strike(0, .6f, .8f, 268 * pitch, Timbre.Steel, 18).Strike(.03f, .2f, .3f, 780 * pitch, Timbre.Steel, 40).Room(.7f, .25f));
        // Deeper than CageHit, with steel at 196 instead of 268, and 2 higher in loudness, so the
        // last blow stands out from the hits before it.
        Add("CageBreak", 1.7f, Broken + 5, static sound => sound.Thump(0, 1.1f, .3f, 60).Noise(0, 1.1f, .001f, .16f, 1900, 600, 1.6f)
            .Strike(0, .8f, 1.1f, 196, Timbre.Steel, 20).Strike(.02f, .5f, .8f, 331, Timbre.Steel, 30)
            .Shatter(.8f, 13, 480, 1500, Timbre.Steel).Drive(1.3f).Room(1, .25f));
    }
}
