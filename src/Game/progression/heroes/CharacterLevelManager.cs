namespace Game;

/// <summary>Turns the experience of heroes into levels. Each level gives a skill point.</summary>
public sealed class CharacterLevelManager : Component
{
    protected override void Enabled()
    {
        EventManager.OnAddXp += AddXp;
        EventManager.OnSetRequiredXpForNextLevelAtStart += SetRequiredXpForNextLevel;
    }

    protected override void Disabled()
    {
        EventManager.OnAddXp -= AddXp;
        EventManager.OnSetRequiredXpForNextLevelAtStart -= SetRequiredXpForNextLevel;
    }

    /// <summary>Adds experience, which can raise the hero by several levels. At the highest level, new experience is lost.</summary>
    public void AddXp(Character_Data character_Data, float amount)
    {
        var level = character_Data.levelData;
        if (level.currentLevel >= level.maxLevel)
            return;
        level.currentXpAmount += amount;
        if (ShouldLevelUp(character_Data))
            LevelUp(character_Data);
    }

    public bool ShouldLevelUp(Character_Data character_Data) =>
        character_Data.levelData.currentXpAmount >= character_Data.levelData.requiredXpAmountToLevelUp;

    /// <summary>
    /// Raises the hero by one level. Experience that is left over counts towards the next level, and may raise him again.
    /// </summary>
    public void LevelUp(Character_Data character_Data)
    {
        var level = character_Data.levelData;
        float left = level.currentXpAmount - level.requiredXpAmountToLevelUp;
        character_Data.skillPoints++;
        level.currentLevel++;
        level.currentXpAmount = 0;
        SetRequiredXpForNextLevel(character_Data);

        EventManager.HeroLeveledUp(character_Data);
        EventManager.AddNotification(InGameNotificationType.SkillPointAvailable, 1, (uint)character_Data.characterId);
        AnalyticsManager.Instance.CharacterLevelUp(level.currentLevel);
        AddXp(character_Data, left);
    }

    public void SetRequiredXpForNextLevel(Character_Data character_Data) =>
        character_Data.levelData.requiredXpAmountToLevelUp = RequiredXp(character_Data.levelData.currentLevel);

    /// <summary>Returns the experience needed to get from this level to the next.</summary>
    public static int RequiredXp(int currentLevel)
    {
        // A damaged save may contain a level below 1. Without this minimum, such a level would need no experience at all.
        float level = Math.Max(currentLevel, 1);
        return (int)(MathF.Sqrt(level) * level * 100);
    }
}
