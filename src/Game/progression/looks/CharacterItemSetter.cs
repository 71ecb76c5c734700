namespace Game;

/// <summary>Shows a hero's looks, armour and weapons on the model, and updates them when the equipment changes.</summary>
public sealed class CharacterItemSetter : Component
{
    public CharacterLimbs characterLimbs;
    public Character_Data characterdata;

    /// <summary>Model of the weapon in the hero's main hand.</summary>
    public SceneObject? mainHand;

    /// <summary>Model of the shield or the second weapon in the hero's other hand.</summary>
    public SceneObject? offHand;

    /// <summary>
    /// Whether hidden parts of the model are destroyed. True for heroes in dungeons, who don't change their equipment there.
    /// </summary>
    public bool shouldDestroyUnusedParts;

    /// <summary>Unused: this callback is stored, but never called.</summary>
    public Action? combineAndEquipCompletedAction;

    protected override void Enabled() => EventManager.OnCharacterEquippedItemsChanged += EquippedItemChanged;

    protected override void Disabled() => EventManager.OnCharacterEquippedItemsChanged -= EquippedItemChanged;

    public void Init(Character_Data characterdata, CharacterLimbs characterLimbs, bool shouldDestroyUnusedParts,
        Action combineAndEquipCompletedAction)
    {
        (this.characterdata, this.characterLimbs) = (characterdata, characterLimbs);
        (this.shouldDestroyUnusedParts, this.combineAndEquipCompletedAction) = (shouldDestroyUnusedParts, combineAndEquipCompletedAction);
        characterLimbs.Get<MeshCombiner>()!.IsFar = shouldDestroyUnusedParts;
        SetModularCharacter();
        foreach (var slot in characterdata.equippedItems.slotsAndItems)
            InstantiateItem(slot.slotType, isInit: true);
        var equipment = characterLimbs.Get<EquipmentManager>()!;
        equipment.Init();
        if (shouldDestroyUnusedParts)
            StartRoutine(Rig.DestroyUnusedParts());
        equipment.UpdateAllCombinables();
    }

    public void EquippedItemChanged(Character_Data character, EquipmentSlotType equipmentSlot)
    {
        // A model that isn't loaded yet needs no change: it is dressed completely as soon as it is loaded.
        if (ReferenceEquals(character, characterdata) && characterLimbs.Exists())
            InstantiateItem(equipmentSlot, isInit: false);
    }

    public void InstantiateItem(EquipmentSlotType slotType, bool isInit)
    {
        switch (slotType)
        {
            case EquipmentSlotType.Helm or EquipmentSlotType.Gloves or EquipmentSlotType.Chest or EquipmentSlotType.Boots or EquipmentSlotType.Misc:
                EquipArmorParts(slotType, isInit);
                break;
            case EquipmentSlotType.Weapon:
                InstantiateWeaponMainHand();
                break;
            case EquipmentSlotType.Shield:
                InstantiateShield();
                break;
            case EquipmentSlotType.OffhandWeapon:
                InstantiateWeaponOffHand();
                break;
        }
    }

    // ------------------------------------------------------------ looks

    ModularCharacterManager Rig => characterLimbs.Get<ModularCharacterManager>()!;

    /// <summary>The hero's looks, or the first ones in the list if this version of the game doesn't have them.</summary>
    ModularCharacter_SO Look => GameConstants.Instance.modularCharacters.Find(look => look.ID == characterdata.modularCharacterId)
        ?? GameConstants.Instance.modularCharacters[0];

    void SetModularCharacter()
    {
        var (rig, look) = (Rig, Look);
        if (rig.characterGender != look.gender)
            rig.SwapGender(look.gender);
        SetFace(rig, look);
        // Inactive parts are included, because the hero's screen may have been closed while the model was loading.
        var parts = rig.GetAllInChildren<FigurePart>(inactive: true);
        var material = new Material(parts.Select(static part => part.SharedMaterial).OfType<Material>().First());
        material.Set("_Color_BodyArt", look.bodyArtColor);
        material.Set("_Color_Eyes", look.eyeColor);
        material.Set("_Color_Scar", look.scarColor);
        material.Set("_Color_Stubble", look.stubbleColor);
        material.Set("_Color_Skin", look.skinColor);
        material.Set("_Color_Hair", look.hairColor);
        rig.SetAllPartsMaterial(material);
    }

    static void SetFace(ModularCharacterManager rig, ModularCharacter_SO look)
    {
        Show(ModularBodyPart.Head, look.headIndex);
        Show(ModularBodyPart.Ear, look.earIndex);
        Show(ModularBodyPart.Eyebrow, look.eyebrowIndex);
        Show(ModularBodyPart.FacialHair, look.facialHairIndex);
        Show(ModularBodyPart.Hair, look.hairIndex);

        void Show(ModularBodyPart part, int variant)
        {
            if (variant < 0)
                rig.DeactivatePart(part);
            else
                rig.ActivatePart(part, variant);
        }
    }

    // ------------------------------------------------------------ armour

    void EquipArmorParts(EquipmentSlotType slotType, bool isInit)
    {
        var armour = characterdata.equippedItems.GetItemBySlot(slotType) is { } item
            ? item.Get<ModularArmor>("ModularArmor")!
            : GameConstants.Instance.nakedBodyPartSO.Find(row => row.equipmentSlotType == slotType).modularArmor;
        characterLimbs.Get<EquipmentManager>()!.EquipItem(armour, combineMeshes: !isInit);
        if (armour.armorType == ModularArmorType.Helmet)
            SetHeadPartsForHeadWear(armour);
        if (armour.armorType == ModularArmorType.Cloak)
            DyeCape(armour);
    }

    /// <summary>Gives a cape the colours of the hero's class, even if the cape was made for another class.</summary>
    void DyeCape(ModularArmor cape)
    {
        if (cape.Name.Split(' ', 2) is not [_, var cut] || Assets.Find<ModularArmor>($"{characterdata.characterClass} {cut}") is not { } own)
            return;
        foreach (var part in cape.armorParts.Where(static part => part.partID >= 0))
        {
            Rig.SetPartColor(part.bodyType, part.partID, own.armorColors);
            characterLimbs.Get<EquipmentManager>()!.GetPartAndUpdateMeshCombine(part.bodyType, part.partID);
        }
    }

    /// <summary>Hides the parts of the head that headgear covers, for example the hair under a hat.</summary>
    void SetHeadPartsForHeadWear(ModularArmor armour)
    {
        var rig = Rig;
        SetFace(rig, Look);
        foreach (var part in armour.armorParts)
        {
            ReadOnlySpan<ModularBodyPart> hidden = (part.bodyType, part.partID) switch
            {
                (ModularBodyPart.Eyebrow, -1) => [ModularBodyPart.Eyebrow],
                (_, -1) => [],
                (ModularBodyPart.Helmet, _) => [ModularBodyPart.Hair, ModularBodyPart.FacialHair, ModularBodyPart.Head, ModularBodyPart.Ear],
                (ModularBodyPart.Hat or ModularBodyPart.HeadCovering, _) => [ModularBodyPart.Hair],
                (ModularBodyPart.Mask, _) => [ModularBodyPart.FacialHair],
                _ => [],
            };
            foreach (var piece in hidden)
                rig.DeactivatePart(piece);
        }
    }

    // ------------------------------------------------------------ hands

    void InstantiateWeaponMainHand() => mainHand = Attach(EquipmentSlotType.Weapon, mainHand, characterLimbs.weaponSlot, isWeapon: true);

    void InstantiateShield() => offHand = Attach(EquipmentSlotType.Shield, offHand, characterLimbs.offHandSlot, isWeapon: false);

    void InstantiateWeaponOffHand() =>
        offHand = Attach(EquipmentSlotType.OffhandWeapon, offHand, characterLimbs.offHandSlot, isWeapon: true);

    /// <summary>Puts the model of a slot's item into a hand, and removes the model that was there before.</summary>
    SceneObject? Attach(EquipmentSlotType slotType, SceneObject? before, SceneObject hand, bool isWeapon)
    {
        // The old model is only destroyed at the end of the frame, so it is hidden at once.
        before.OrNull()?.SetActive(false);
        Destroy(before);
        if (characterdata.equippedItems.GetItemBySlot(slotType) is not { } item)
            return null;
        var held = Instantiate(item.Get<Template>("InGamePrefab")!, hand.Transform);
        held.SetLayer(hand.Layer, wholeTree: isWeapon);
        if (isWeapon && GetInChildren<WeaponTrailController>(inactive: true) is { } trails)
            trails.trail.AddRange(held.GetAllInChildren<ParticleSystem>(inactive: true).Where(static trail => trail.Object.Tag == "WeaponTrail"));
        return held;
    }
}
