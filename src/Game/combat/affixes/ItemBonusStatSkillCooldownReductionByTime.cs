namespace Game;

/// <summary>Brings one of a hero's skills closer every so often, until the run is decided.</summary>
public sealed class ItemBonusStatSkillCooldownReductionByTime
{
    /// <summary>Seconds.</summary>
    const float Every = 10;

    readonly Character_InGame characterInGame;
    bool isDungeonCompleted;

    public ItemBonusStatSkillCooldownReductionByTime(Character_InGame characterInGame)
    {
        this.characterInGame = characterInGame;
        characterInGame.StartRoutine(Timer());
    }

    IEnumerator<Wait> Timer()
    {
        EventManager.OnDungeonCompleted += OnDungeonCompleted;
        try
        {
            while (!isDungeonCompleted)
            {
                yield return Wait.Seconds(Every);
                float percent = characterInGame.characterData!.equippedItems.GetBonusStatValue(MythicAffix.ClockworkMind, 0, true);
                if (characterInGame.attackControler.GetRandomSkillOnCooldown() is { } skill)
                    ItemBonusStatController.CutCooldown(characterInGame, skill, skill.skill_SO.cooldown / 100 * percent);
            }
        }
        finally
        {
            // Also when the hero goes before the run is decided.
            EventManager.OnDungeonCompleted -= OnDungeonCompleted;
        }
    }

    void OnDungeonCompleted(bool isSuccesfull, int dungeonId) => isDungeonCompleted = true;
}
