/*
 * Checks which clips MainSceneAudioManager plays, by making a request and then reading the voices
 * in Sound.Playing. The constructor gives each test its own world and registers the sounds before
 * it builds the manager. Time passes only when a test steps or advances the world, so a request
 * can be checked at once and its end after a chosen time. Dispose ends the world again.
 */
namespace Game.Tests;

public sealed class MainSceneSoundTests : IDisposable
{
    readonly IDisposable _world = World.Start();
    readonly MainSceneAudioManager _sound;

    public MainSceneSoundTests()
    {
        Sounds.Register();
        _sound = MainSceneAudioManager.Build();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Filters by IsHeard, so a voice that is still listed but silenced doesn't count. The names
    /// keep the order of Sound.Playing.
    /// </summary>
    static string[] Heard => [.. Sound.Playing.Where(voice => voice.IsHeard).Select(voice => voice.Clip.Name)];

    [Fact]
    public void EveryRequestIsHeardAndEnds()
    {
        var requests = new (Action play, string clip)[]
        {
            (() => _sound.PlayClickSound(0), "Click1"),
            (() => _sound.PlayCameraTransitionSound(0), "CameraWhoosh1"),
            (() => _sound.PlayRetireHero(true), "RetireHeroLegendary"),
            (_sound.PlayItemUpgrade, "ItemUpgrade"),
            (_sound.PlayCharacterUpgrade, "HeroUpgrade"),
            (_sound.PlaySkillUnlock, "SkillUnlock"),
            (_sound.PlayRetireUpgrade, "SkillUpgrade"),
            (_sound.PlayCraft, "Crafting"),
            (() => _sound.PlayCraftRarity(Rarity.Mythic), "CraftMythic"),
            (() => _sound.PlayReforge(true), "Reforge2"),
            (() => _sound.PlayItemEquip(true, EquipmentSlotType.Helm), "EquipArmour"),
            (() => _sound.PlayItemEquip(false, EquipmentSlotType.Weapon), "UnequipWeapon"),
            (() => _sound.PlayCharacterEquip(true), "HeroAssign"),
            (() => _sound.PlayCharacterOnClickAudio(true, CharacterClass.Mage), "MageBack"),
        };
        foreach (var (play, clip) in requests)
        {
            play();
            Assert.Equal([clip], Heard);
            // Four seconds outlast each clip of the list. A voice left over here would show up as
            // a second name after the next request.
            World.Advance(4);
            Assert.Empty(Sound.Playing);
        }
    }

    [Fact]
    public void TakingOffSilencesPuttingOn()
    {
        _sound.PlayItemEquip(true, EquipmentSlotType.Helm);
        World.Step(.1);
        // Comes only .1 s after the first request, while that sound would still be running, so a
        // single name in Heard proves that it was cut off.
        _sound.PlayItemEquip(false, EquipmentSlotType.Helm);
        World.Step(.1);
        Assert.Equal(["UnequipArmour"], Heard);
    }

    [Fact]
    public void AReforgeWithoutItsOwnSoundRepeatsTheLastOne()
    {
        // Without the entry at index 1 there is no Reforge2, and the second request has to fall
        // back on Reforge1.
        _sound.reforgeSfx.RemoveAt(1);
        _sound.PlayReforge(false);
        World.Advance(3);
        _sound.PlayReforge(true);
        Assert.Equal(["Reforge1"], Heard);
    }

    [Fact]
    public void ANewManagerTakesOver()
    {
        var next = MainSceneAudioManager.Build();
        World.Step(.1);
        Assert.Same(next, MainSceneAudioManager.Instance);
        Assert.True(_sound.IsDestroyed);
        Assert.False(next.IsDestroyed);
    }
}
