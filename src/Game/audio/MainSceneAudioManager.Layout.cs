/*
 * Creates the main scene's sound manager with the clips and sources that its play methods use.
 * Clicks and upgrades get one-shot sources, whose sounds may overlap, while equipping and crafting
 * get hidden sources, where a different clip cuts off the current one. Several lists are read by
 * index or first match, so their order must agree with those lookups.
 */
namespace Game;

partial class MainSceneAudioManager
{
    /// <summary>Builds the sound manager of the main scene, with its audio sources and clips.</summary>
    public static MainSceneAudioManager Build(Transform? parent = null)
    {
        var top = new SceneObject("Main Scene Audio Manager", parent);
        var at = top.Transform;
        return top.Add<MainSceneAudioManager>(sound =>
        {
            foreach (var hero in (ReadOnlySpan<CharacterClass>)[CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue])
            {
                // Clips are found by class and direction together, so each class needs both
                // entries, such as "WarriorForward" and "WarriorBack".
                sound.clickOnCharacterSfxDatas.Add(new() { characterClass = hero, clip = Sounds.Get($"{hero}Forward") });
                sound.clickOnCharacterSfxDatas.Add(new() { characterClass = hero, moveBackwards = true, clip = Sounds.Get($"{hero}Back") });
            }
            sound.clickOnCharacterAudioSources = [SoundSources.OneShots(at, "Hero Source")];

            sound.itemEquipSfxDatas =
            [
                Gear("Weapon", EquipmentSlotType.Weapon, EquipmentSlotType.OffhandWeapon, EquipmentSlotType.TwoHandedSecondHand),
                Gear("Armour", EquipmentSlotType.Helm, EquipmentSlotType.Chest),
                Gear("Cloth", EquipmentSlotType.Gloves, EquipmentSlotType.Boots),
                Gear("Shield", EquipmentSlotType.Shield),
                Gear("Trinket", EquipmentSlotType.Offhand, EquipmentSlotType.Misc),
            ];
            sound.characterEquipAudioSources = [Sounds.Get("HeroAssign"), Sounds.Get("HeroUnassign")];
            // Index 0 equips and 1 unequips, as in the clip list above. PlayEquip stops the
            // opposite source before showing the chosen one.
            sound.itemEquipAudioSources = [SoundSources.Shown(at, "Equip Source"), SoundSources.Shown(at, "Unequip Source")];

            (sound.itemUpgradeSfx, sound.characterUpgradeSfx) = (Sounds.Get("ItemUpgrade"), Sounds.Get("HeroUpgrade"));
            sound.UpgradeSource = SoundSources.OneShots(at, "Upgrade Source");

            (sound.reforgeSfx, sound.craftingSfx) = (Sounds.Row("Reforge"), Sounds.Get("Crafting"));
            // PlayCraftRarity uses the rarity's number as index, so the enum values must run from
            // 0 without gaps.
            sound.craftRaritySfxs = [.. Enum.GetNames<Rarity>().Select(rarity => Sounds.Get($"Craft{rarity}"))];
            // Crafting and reforging share this source. The rarity sound has its own, so it can
            // play over the crafting sound.
            sound.craftingAudioSource = SoundSources.Shown(at, "Crafting Source");
            sound.craftingRarityAudioSource = SoundSources.Shown(at, "Crafting Rarity Source");

            (sound.clickButtonSfxs, sound.cameraWhooshSfx) = (Sounds.Row("Click"), Sounds.Row("CameraWhoosh"));
            sound.clickButtonAudioSource = SoundSources.OneShots(at, "Click Source");

            (sound.skillunlockSfx, sound.skillUpgradeSfx) = (Sounds.Get("SkillUnlock"), Sounds.Get("SkillUpgrade"));
            sound.skillAudioSource = SoundSources.OneShots(at, "Skill Source");

            (sound.retireHeroSfx, sound.retireHeroLegendarySfx) = (Sounds.Get("RetireHero"), Sounds.Get("RetireHeroLegendary"));
            sound.generalAudioSource = SoundSources.OneShots(at, "General Source");
            sound.retireUpgradesAudioSource = SoundSources.OneShots(at, "Retire Upgrades Source");
        });
    }

    /// <summary>
    /// The kind completes both clip names: "Shield" gives "EquipShield" and "UnequipShield". The
    /// first group containing a slot wins, and a slot in no group stays silent.
    /// </summary>
    static ItemEquipSfxData Gear(string kind, params EquipmentSlotType[] slots) => new()
    {
        slotType = [.. slots],
        equipClip = Sounds.Get($"Equip{kind}"),
        unequipClip = Sounds.Get($"Unequip{kind}"),
    };
}
