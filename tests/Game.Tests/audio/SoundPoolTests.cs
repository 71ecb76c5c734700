/*
 * Checks how InGameAudioManager lends audio sources from its pools and gets them back, and which
 * clip and volume each request leads to. Each pool has a number and keeps its sources in an active
 * and an inactive list. A request moves a source to the active one, and it returns once its sound
 * is over, which takes world time. The constructor sets up the static game data before it builds
 * the manager, and Dispose clears it again.
 */
namespace Game.Tests;

public sealed class SoundPoolTests : IDisposable
{
    /// <summary>
    /// The fixed seed makes random choices, such as the take of a sound, the same in each run.
    /// </summary>
    readonly IDisposable _world = World.Start(new() { Seed = 5 });
    readonly InGameAudioManager _sound;
    readonly Transform _place = new SceneObject("Place").Transform;

    public SoundPoolTests()
    {
        Sounds.Register();
        GlobalVariables.instance = new() { currentDungeon_SO = new() { biome = Biome.Cemetery } };
        // Gives the Cemetery grass, which is why the footsteps below are expected to be
        // FootstepGrass.
        GameConstants.Instance = new() { biomes = [new() { biomeType = Biome.Cemetery, environment = SoundEnvironment.Grass }] };
        _sound = InGameAudioManager.Build();
        World.Advance(.2);
    }

    /// <summary>
    /// The two instances are static and outlive the test, so they are cleared here. Otherwise the
    /// next test would start with this dungeon.
    /// </summary>
    public void Dispose()
    {
        _world.Dispose();
        GlobalVariables.instance = null;
        GameConstants.Instance = null!;
    }

    SfxPool Pool(int id) => _sound.audioPooler.pooledAudios[id];

    /// <summary>
    /// Counts busy and free sources together, so it changes only when the pool itself grows.
    /// </summary>
    int Size(int id) => Pool(id).activePool.Count + Pool(id).inactivePool.Count;

    [Fact]
    public void PoolsGrowOnlyWhileAllSourcesAreBusyAndGetEveryOneBack()
    {
        int start = Size(3);
        for (int round = 0; round < 4; round++)
        {
            // Asks for two sources more than the pool has. The first round makes it grow by two,
            // and the later ones must manage with the same sources.
            for (int i = 0; i < start + 2; i++)
                _sound.PlayCoinDrop(_place);
            Assert.Equal(start + 2, Pool(3).activePool.Count);
            Assert.Equal(start + 2, Sound.Playing.Count);
            World.Advance(1.5);
            Assert.Empty(Pool(3).activePool);
            Assert.Equal(start + 2, Size(3));
        }
    }

    [Fact]
    public void ALongFightOfAttackSoundsKeepsItsPoolSmall()
    {
        var clip = Sounds.Get("FireHit1");
        for (int i = 0; i < 600; i++)
        {
            // Only each third request has a clip, and each second one a delay of .1 s. The 400
            // requests without a clip must not keep a source either, or the pool would grow far
            // beyond 8 during these 60 s.
            _sound.PlayEmptyAudioSource(_place, i % 3 == 0 ? clip : null, i % 2 * .1f, null);
            World.Step(.1);
        }
        World.Advance(2);
        Assert.Equal(8, Size(0));
        Assert.Empty(Pool(0).activePool);
    }

    /// <summary>
    /// If the machine stalls for a moment, a whole sound passes within one frame. Its audio source must still return to the pool.
    /// </summary>
    [Fact]
    public void ASoundThatNobodySawPlayingComesBackToo()
    {
        int start = Size(3);
        for (int i = 0; i < 8; i++)
        {
            _sound.PlayCoinDrop(_place);
            _sound.PlayEmptyAudioSource(_place, Sounds.Get("FireHit1"), .2f, null);
            // A single frame of 2.5 s, in which the coin ends and the other sound passes both its
            // delay and its whole length. The short frame after it lets the pool notice that.
            World.Step(2.5);
            World.Step(.1);
        }
        Assert.Equal((start, 8), (Size(3), Size(0)));
        Assert.Empty(Pool(3).activePool);
        Assert.Empty(Pool(0).activePool);
    }

    /// <summary>
    /// The settings name volume, minDistance and the group, so maxDistance keeps its 500. After .4
    /// s of the .5 s delay the position is still 0, and after .7 s it is .2.
    /// </summary>
    [Fact]
    public void ADelayedClipTakesOnlyTheValuesItNames()
    {
        _sound.PlayEmptyAudioSource(_place, Sounds.Get("Roar1"), .5f, new() { volume = .3f, minDistance = 12, audioMixerGroup = Mixing.Weapon });
        var source = Assert.Single(Pool(0).activePool);
        Assert.Equal((.3f, 12, 500, Mixing.Weapon), (source.Volume, source.MinDistance, source.MaxDistance, source.Group));
        World.Advance(.4);
        Assert.Equal(0, source.PlayPosition);
        World.Advance(.3);
        Assert.Equal(.2f, source.PlayPosition, .02f);
    }

    /// <summary>
    /// The volume depends on the order in which characters begin to walk and not on their ids: 0
    /// gets .2 as the third, but .85 as the first after the reset. Character 7 keeps its .85 when
    /// it steps again.
    /// </summary>
    [Fact]
    public void WhoeverStepsFirstIsHeardBest()
    {
        float Step(int id)
        {
            _sound.PlayFootstep(id, _place);
            // The source that was taken last stands at the end of the active list.
            var source = Pool(1).activePool[^1];
            Assert.StartsWith("FootstepGrass", source.Object.Name);
            return source.Volume;
        }
        Assert.Equal([.85f, .35f, .2f, .85f], [Step(7), Step(8), Step(0), Step(7)]);
        _sound.firstWalkingCharacterId = -1;
        Assert.Equal([.85f, .35f], [Step(0), Step(7)]);
    }

    /// <summary>
    /// The request after .1 s is dropped. The one .3 s after the first sound is accepted although
    /// that still plays, so the limit is a short time and not the end of the sound.
    /// </summary>
    [Fact]
    public void TheSameVaseSoundIsNotHeardTwiceAtOnce()
    {
        _sound.PlayVaseBreak(_place);
        World.Advance(.1);
        _sound.PlayVaseBreak(_place);
        Assert.Single(Pool(9).activePool);
        World.Advance(.2);
        _sound.PlayVaseBreak(_place);
        Assert.Equal(2, Pool(9).activePool.Count);
    }

    [Theory]
    [InlineData(Rarity.Common, "LootDrop3")]
    [InlineData(Rarity.Rare, "LootDrop3")]
    [InlineData(Rarity.Epic, "LootDrop1")]
    [InlineData(Rarity.Legendary, "LootDrop2")]
    [InlineData(Rarity.Mythic, "LootDrop4")]
    public void RarityDecidesHowLootLandsAndNoTwoItemsInARowSoundTheSame(Rarity rarity, string clip)
    {
        for (int item = 0; item < 4; item++)
            _sound.PlayItemDrop(_place, rarity);
        // A take is chosen only when its sound becomes audible, so the names can't be read before
        // this step.
        World.Step(.1);
        string[] heard = [.. Sound.Playing.Select(static voice => voice.Clip.Name)];
        Assert.All(heard, name => Assert.StartsWith(clip, name));
        Assert.All(heard.Zip(heard[1..]), static pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void MagesStrikeWithoutAPooledSound()
    {
        _sound.PlayHitSound(_place, CharacterClass.Mage);
        Assert.Empty(Sound.Playing);
        _sound.PlayHitSound(_place, CharacterClass.Rogue);
        Assert.StartsWith("RogueHit", Assert.Single(Sound.Playing).Clip.Name);
    }

    [Fact]
    public void TheEndOfARunIsHeardEveryTime()
    {
        // Two wins in a row show that the same ending can be heard again, not only a different
        // one.
        foreach (bool isWin in (ReadOnlySpan<bool>)[true, true, false])
        {
            _sound.PlayWinLose(isWin);
            Assert.Equal(isWin ? "Victory" : "Defeat", Assert.Single(Sound.Playing).Clip.Name);
            World.Advance(5);
            Assert.Empty(Sound.Playing);
        }
    }
}
