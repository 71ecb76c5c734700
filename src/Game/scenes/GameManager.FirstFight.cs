namespace Game;

// The party for the scripted first fight: strong heroes who know all skills, and who don't belong to the player.
partial class GameManager
{
    /// <summary>Classes of the heroes, and ids of their items. The rogue's dagger is there twice, once for each hand.</summary>
    internal static readonly (CharacterClass characterClass, List<uint> items)[] FirstParty =
    [
        (CharacterClass.Mage, [0xAB97998E, 0xF9B2BD98, 0xA5831A0E, 0xDB9B5A86, 0x2275E2FB, 0x8355FFC3]),
        (CharacterClass.Warrior, [0x320B8CC2, 0xD28E28F3, 0x4C7A4470, 0xA9FF77C3, 0xA095F87B, 0xA9873842, 0xEB7A068E]),
        (CharacterClass.Rogue, [0xE8D914D8, 0x8EC8AC23, 0xFEAA36B1, 0x05A1A2A7, 0x92DAAF49, 0x92DAAF49, 0x3A51FCA2]),
    ];

    /// <summary>Id of the skill that the mage of the first fight gets in place of <see cref="HiddenMageSkill"/>.</summary>
    internal const int ShownMageSkill = 52;

    /// <summary>Id of a skill that the mage doesn't use in the first fight.</summary>
    internal const int HiddenMageSkill = 57;

    public void SetFirstStartingScene()
    {
        var heroes = FirstParty.Select(member => new CharacterCreator().CreateCharacterForStartingScene(member.characterClass)).ToArray();
        for (int i = 0; i < heroes.Length; i++)
        {
            Manager<Character_Initer>().InitCharacterForFirstScene(heroes[i], FirstParty[i].items);
            foreach (var skill in heroes[i].skillDatas)
                EventManager.UpgradeSkill(heroes[i], skill);
            SelectSkills(heroes[i]);
        }
        State.isFirstFightScene = true;
        // First removes the player's own hero from the party. Otherwise, he would keep the bonuses from the other heroes' passive skills.
        for (int i = 0; i < heroes.Length; i++)
            State.AddCharacterToSelectedCharacters(null, i);
        for (int i = 0; i < heroes.Length; i++)
            State.AddCharacterToSelectedCharacters(heroes[i], i);
    }

    static void SelectSkills(Character_Data hero)
    {
        var selected = hero.selectedSkills;
        for (int slot = 0; slot < selected.Count; slot++)
        {
            if (slot == Skills.UltimateSlot)
                selected[slot] = hero.skillDatas.FindLast(skill => skill.skillType == SkillType.Ultimate);
            else if (hero.characterClass == CharacterClass.Rogue)
                selected[slot] = hero.skillDatas.Find(IsFree);
            else
                selected[slot] = hero.skillDatas.FindLast(IsFree);
        }
        if (hero.characterClass != CharacterClass.Mage)
            return;
        for (int slot = 0; slot < selected.Count; slot++)
        {
            if (selected[slot]?.skillId == HiddenMageSkill)
                selected[slot] = hero.skillDatas.Find(skill => skill.skillId == ShownMageSkill);
        }

        // Returns whether this is a melee or ranged skill that isn't in any slot yet.
        bool IsFree(Skill_Data skill) => skill.skillType is SkillType.Melee or SkillType.Ranged && !selected.Contains(skill);
    }
}
