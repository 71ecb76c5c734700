namespace Game;

/// <summary>Shortens the cooldown of one of the hero's skills every few seconds, until the run is won or lost.</summary>
public sealed class ItemBonusStatSkillCooldownReductionByTime
{
    /// <summary>Seconds between two reductions.</summary>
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
            // Also runs if the hero leaves before the end of the run.
            EventManager.OnDungeonCompleted -= OnDungeonCompleted;
        }
    }

    void OnDungeonCompleted(bool isSuccesfull, int dungeonId) => isDungeonCompleted = true;
}
