namespace Game;

/// <summary>What a hero of the main scene says to being picked.</summary>
public class ClickOnCharacterSfxData
{
    public CharacterClass characterClass;

    /// <summary>The hero steps back instead of forward.</summary>
    public bool moveBackwards;
    public SoundClip clip;
}

/// <summary>Putting on and taking off the things of some slots.</summary>
public class ItemEquipSfxData
{
    public List<EquipmentSlotType> slotType = [];
    public SoundClip equipClip, unequipClip;
}

/// <summary>Every sound effect of the main scene: menus, heroes, items, the map.</summary>
public partial class MainSceneAudioManager : Component
{
    public static MainSceneAudioManager? Instance { get => field.OrNull(); private set; }

    public List<ClickOnCharacterSfxData> clickOnCharacterSfxDatas = [];
    public List<ItemEquipSfxData> itemEquipSfxDatas = [];

    /// <summary>Two clips: a hero joins the party, a hero leaves it.</summary>
    public List<SoundClip> characterEquipAudioSources = [];
    public List<AudioSource> clickOnCharacterAudioSources = [];

    /// <summary>Two sources: putting on, taking off.</summary>
    public List<AudioSource> itemEquipAudioSources = [];
    public SoundClip itemUpgradeSfx, characterUpgradeSfx;
    public AudioSource UpgradeSource;

    /// <summary>An ordinary result, then a perfect one.</summary>
    public List<SoundClip> reforgeSfx = [];
    public SoundClip craftingSfx;
    public AudioSource craftingAudioSource, craftingRarityAudioSource;

    /// <summary>By rarity.</summary>
    public List<SoundClip> craftRaritySfxs = [];
    public List<SoundClip> clickButtonSfxs = [];
    public List<SoundClip> cameraWhooshSfx = [];
    public AudioSource clickButtonAudioSource;
    public SoundClip skillunlockSfx, skillUpgradeSfx;
    public AudioSource skillAudioSource;
    public SoundClip retireHeroSfx, retireHeroLegendarySfx;
    public AudioSource generalAudioSource, retireUpgradesAudioSource;

    public void PlayClickSound(int id) => clickButtonAudioSource.PlayOneShot(clickButtonSfxs.At(id));

    public void PlayCameraTransitionSound(int id) => PlayCustomSfx(cameraWhooshSfx.At(id), .5f);

    public void PlayCustomSfx(SoundClip? clip, float volume)
    {
        generalAudioSource.Volume = volume;
        generalAudioSource.PlayOneShot(clip);
    }

    public void PlayRetireHero(bool isLegendary) => PlayCustomSfx(isLegendary ? retireHeroLegendarySfx : retireHeroSfx, 1);

    public void PlayItemUpgrade() => UpgradeSource.PlayOneShot(itemUpgradeSfx);

    public void PlayCharacterUpgrade() => UpgradeSource.PlayOneShot(characterUpgradeSfx);

    public void PlaySkillUpgrade() => skillAudioSource.PlayOneShot(skillUpgradeSfx);

    public void PlaySkillUnlock() => skillAudioSource.PlayOneShot(skillunlockSfx);

    public void PlayRetireUpgrade() => retireUpgradesAudioSource.PlayOneShot(skillUpgradeSfx);

    public void PlayCraft() => craftingAudioSource.Show(craftingSfx);

    public void PlayCraftRarity(Rarity rarity) => craftingRarityAudioSource.Show(craftRaritySfxs.At((int)rarity));

    public void PlayReforge(bool isPerfectAffix) => craftingAudioSource.Show(reforgeSfx.At(isPerfectAffix ? 1 : 0) ?? craftingAudioSource.Clip);

    public void PlayItemEquip(bool equipped, EquipmentSlotType slotType)
    {
        if (itemEquipSfxDatas.Find(data => data.slotType.Contains(slotType)) is { } data)
            PlayEquip(equipped, equipped ? data.equipClip : data.unequipClip);
    }

    public void PlayCharacterEquip(bool equipped) => PlayEquip(equipped, characterEquipAudioSources.At(equipped ? 0 : 1));

    public void PlayCharacterOnClickAudio(bool moveBackwards, CharacterClass characterClass)
    {
        var source = clickOnCharacterAudioSources[0];
        source.Stop();
        source.Clip = clickOnCharacterSfxDatas.Find(data => data.characterClass == characterClass && data.moveBackwards == moveBackwards)?.clip;
        source.Play();
    }

    protected override void Created()
    {
        Destroy(Instance);
        Instance = this;
    }

    void PlayEquip(bool equipped, SoundClip? clip)
    {
        itemEquipAudioSources[equipped ? 1 : 0].Stop();
        itemEquipAudioSources[equipped ? 0 : 1].Show(clip);
    }
}
