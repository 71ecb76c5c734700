using System.Runtime.InteropServices;

namespace Game;

// These fields are the saved format: never rename or reorder them. Entries of the leaderboard are made from these records, too.

public record struct UpgradeSaveData
{
    public int upgradeLevel;
    public int upgradeType;
}

public record struct SkillSaveData
{
    public int skillId;
    public int skillLevel;
}

public record struct SelectedSkillSaveData
{
    public int skillId;
    public int skillSlot;
}

public record struct CharacterEquippedItemSaveData
{
    public int slotType;

    /// <summary>Id of the item in the slot; 0 if the slot is empty.</summary>
    public uint itemId;
}

/// <summary>A list that is equal to another list if all their entries are equal.</summary>
public sealed class SavedList<T> : List<T>, IEquatable<SavedList<T>> where T : struct, IEquatable<T>
{
    public bool Equals(SavedList<T>? other) =>
        other is not null && CollectionsMarshal.AsSpan(this).SequenceEqual(CollectionsMarshal.AsSpan(other));

    public override bool Equals(object? other) => Equals(other as SavedList<T>);

    public override int GetHashCode() => Count;

    /// <summary>Replaces all entries. The list keeps its memory, which saves allocations.</summary>
    internal void Replace<TSource>(List<TSource> sources, Func<TSource, T> describe)
    {
        Clear();
        foreach (var source in sources)
            Add(describe(source));
    }
}

/// <summary>The saved data of one hero. Stats aren't saved, because they are calculated when the hero is initialised.</summary>
public sealed record CharacterSaveData
{
    public int characterId;
    public int characterClass;
    public int characterLevel;
    public float xpAmount;
    public int characterRarity;
    public string characterName = "";
    public int skillPoints;
    public int modularCharacterId;
    public float stageCharacterCreatedAt;
    public int skillResetUsedAmount;
    public SavedList<UpgradeSaveData> upgradeSaveDatas = [];
    public SavedList<SkillSaveData> skillSaveDatas = [];
    public SavedList<SelectedSkillSaveData> selectedSkillSaveDatas = [];
    public SavedList<CharacterEquippedItemSaveData> equippedItemsSaveDatas = [];

    public void CreateSaveData(Character_Data character)
    {
        characterId = character.characterId;
        characterClass = (int)character.characterClass;
        characterLevel = character.levelData.currentLevel;
        xpAmount = character.levelData.currentXpAmount;
        characterRarity = (int)character.characterRarity;
        characterName = character.characterName;
        skillPoints = character.skillPoints;
        modularCharacterId = character.modularCharacterId;
        stageCharacterCreatedAt = character.stageCharacterCreatedAt;
        skillResetUsedAmount = character.skillResetUsedAmount;
        upgradeSaveDatas.Replace(character.upgrades,
            static upgrade => new() { upgradeLevel = upgrade.upgradeLevel, upgradeType = (int)upgrade.upgradeType });
        skillSaveDatas.Replace(character.skillDatas, static skill => new() { skillId = skill.skillId, skillLevel = skill.skillLevel });
        selectedSkillSaveDatas.Clear();
        for (int slot = 0; slot < character.selectedSkills.Count; slot++)
        {
            if (character.selectedSkills[slot] is { } skill)
                selectedSkillSaveDatas.Add(new() { skillId = skill.skillId, skillSlot = slot });
        }
        equippedItemsSaveDatas.Replace(character.equippedItems.slotsAndItems,
            static slot => new() { slotType = (int)slot.slotType, itemId = slot.item?.Id ?? 0 });
    }
}

/// <summary>The saved data of all heroes.</summary>
public sealed class CharacterSaveDatas
{
    internal const string Key = "characterSaveDatas";

    /// <summary>The highest skill level that is accepted from a save. A higher number must be damaged.</summary>
    const int MostSkillLevels = 10_000;

    /// <summary>Temporary record of the hero who is being saved. If it differs from his last record, it becomes his new record.</summary>
    static CharacterSaveData _draft = new();

    public List<CharacterSaveData> characterSaveDatas = [];

    /// <summary>
    /// Makes the records of all heroes. Unchanged heroes keep their last record, which saves time. A changed hero gets a new record,
    /// because another thread may still be converting the last one to text.
    /// </summary>
    public void CreateSaveData(List<Character_Data> characters)
    {
        characterSaveDatas = characters.ConvertAll(static character =>
        {
            _draft.CreateSaveData(character);
            if (character.description != _draft)
                (character.description, _draft) = (_draft, new());
            return character.description;
        });
    }

    /// <summary>
    /// Returns the saved heroes, or null if there is nothing to load. The items must be loaded first, because the heroes wear them.
    /// </summary>
    public List<Character_Data>? LoadData(string json)
    {
        if (!SavedText.TryRead(Json.Records, Key, json, out CharacterSaveDatas? saved))
            return null;
        characterSaveDatas = saved.characterSaveDatas;
        var characters = new List<Character_Data>();
        var worn = new HashSet<uint>();
        SavedText.TakeEach(Key, json, characterSaveDatas, data =>
        {
            if (!Enum.IsDefined((CharacterClass)data.characterClass) || data.characterClass == 0 || !Enum.IsDefined((Rarity)data.characterRarity))
                SavedText.Skip(Key, json, $"the hero {data.characterId} of an unknown class or rarity");
            else if (characters.Exists(hero => hero.characterId == data.characterId))
                SavedText.Skip(Key, json, $"the hero {data.characterId} a second time");
            else
                characters.Add(Load(data, json, worn));
        });
        return characters;
    }

    /// <summary>Gives the hero all skills of his class, none of them learned.</summary>
    public void SetSkillDatas(Character_Data character_SO) => new CharacterCreator().SetSkillDatas(character_SO);

    /// <param name="worn">Ids of the items that heroes already wear. The items of this hero are added.</param>
    Character_Data Load(CharacterSaveData data, string json, HashSet<uint> worn)
    {
        var character = new Character_Data
        {
            characterId = data.characterId,
            characterClass = (CharacterClass)data.characterClass,
            levelData = new()
            {
                currentLevel = ReadLevel(data.characterLevel, $"the hero {data.characterId}", json),
                currentXpAmount = data.xpAmount,
            },
            characterName = data.characterName,
            characterRarity = (Rarity)data.characterRarity,
            skillPoints = data.skillPoints,
            modularCharacterId = data.modularCharacterId,
            stageCharacterCreatedAt = data.stageCharacterCreatedAt,
            skillResetUsedAmount = data.skillResetUsedAmount,
            upgrades = [.. Enum.GetValues<UpgradeType>().Select(type => new Upgrade(ReadTraining(data, type, json), type))],
        };
        character.equippedItems.Init(character);
        SetSkillDatas(character);
        LoadSkills(character, data, json);
        foreach (var equipped in data.equippedItemsSaveDatas)
        {
            if (equipped.itemId == 0)
                continue;
            if (PlayerInventory.Items.Find(equipped.itemId) is not { } item)
                SavedText.Skip(Key, json, $"an item that the player no longer has ({equipped.itemId}) on the hero {data.characterId}");
            else if (!worn.Add(item.Id))
                SavedText.Skip(Key, json, $"an item that is worn already ({item.Id}) on the hero {data.characterId}");
            else
                character.equippedItems.EquipItem((EquipmentSlotType)equipped.slotType, item);
        }
        return character;
    }

    /// <summary>Returns the hero's saved level in one kind of training, or 1 if the save lacks it.</summary>
    static int ReadTraining(CharacterSaveData data, UpgradeType type, string json)
    {
        int level = data.upgradeSaveDatas.Find(upgrade => upgrade.upgradeType == (int)type).upgradeLevel;
        return ReadLevel(level, $"the {type} of the hero {data.characterId}", json);
    }

    /// <summary>Returns the level, but at least 1. A training level below 1 would make the hero's stats NaN.</summary>
    static int ReadLevel(int level, string owner, string json)
    {
        if (level >= 1)
            return level;
        SavedText.Skip(Key, json, $"level {level} for {owner}");
        return 1;
    }

    static void LoadSkills(Character_Data character, CharacterSaveData data, string json)
    {
        foreach (var saved in data.skillSaveDatas)
        {
            var skill = Find(saved.skillId);
            if (skill is not null && saved.skillLevel is >= 0 and <= MostSkillLevels)
                skill.skillLevel = saved.skillLevel;
            else
                SavedText.Skip(Key, json, $"level {saved.skillLevel} of the skill {saved.skillId} for the hero {data.characterId}");
        }
        foreach (var selected in data.selectedSkillSaveDatas)
        {
            if (selected.skillSlot >= 0 && selected.skillSlot < character.selectedSkills.Count)
                character.selectedSkills[selected.skillSlot] = Find(selected.skillId);
            else
                SavedText.Skip(Key, json, $"the skill slot {selected.skillSlot} of the hero {data.characterId}");
        }

        Skill_Data? Find(int id) => character.skillDatas.Find(skill => skill.skillId == id);
    }
}
