namespace Game;

/// <summary>The sound of a hero at the camp who steps forward or back.</summary>
public class ClickOnCharacterSfxData
{
    public CharacterClass characterClass;

    /// <summary>Whether the sound is for a step back. Otherwise it is for a step forward.</summary>
    public bool moveBackwards;
    public SoundClip clip;
}

/// <summary>The sounds of equipping and unequipping items of certain slots.</summary>
public class ItemEquipSfxData
{
    public List<EquipmentSlotType> slotType = [];
    public SoundClip equipClip, unequipClip;
}

/// <summary>Plays sound effects of the main scene, such as those of menus, heroes, items and the map.</summary>
public partial class MainSceneAudioManager : Component
{
    public static MainSceneAudioManager? Instance { get => field.OrNull(); private set; }

    public List<ClickOnCharacterSfxData> clickOnCharacterSfxDatas = [];
    public List<ItemEquipSfxData> itemEquipSfxDatas = [];

    /// <summary>Two clips: the first for assigning a hero, the second for removing him.</summary>
    public List<SoundClip> characterEquipAudioSources = [];
    public List<AudioSource> clickOnCharacterAudioSources = [];

    /// <summary>Two audio sources: one for equipping, one for unequipping.</summary>
    public List<AudioSource> itemEquipAudioSources = [];
    public SoundClip itemUpgradeSfx, characterUpgradeSfx;
    public AudioSource UpgradeSource;

    /// <summary>Two clips: one for an ordinary result of reforging, one for a perfect result.</summary>
    public List<SoundClip> reforgeSfx = [];
    public SoundClip craftingSfx;
    public AudioSource craftingAudioSource, craftingRarityAudioSource;

    /// <summary>Sounds of a crafted item, one for each rarity.</summary>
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
