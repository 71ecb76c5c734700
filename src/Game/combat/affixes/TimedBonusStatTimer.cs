namespace Game;

/// <summary>Keeps track of which of a hero's timed affixes are active, and which are on cooldown.</summary>
public sealed class TimedBonusStatTimer
{
    const string Prefix = "bonusStat", CooldownSuffix = "Cooldown";

    readonly List<int> idsActive = [], idsCooldown = [];
    readonly Dictionary<int, string> _names = [];
    readonly PlayableCharacter_Base playableCharacter_Base;
    readonly ItemBonusStatController itemBonusStatController;
    readonly TimerListener _activeEnd, _cooldownEnd;

    /// <summary>Whether timed affixes can be activated. False once the hero has left the run.</summary>
    bool shouldWork = true;

    public TimedBonusStatTimer(PlayableCharacter_Base playableCharacter_Base, ItemBonusStatController itemBonusStatController)
    {
        (this.playableCharacter_Base, this.itemBonusStatController) = (playableCharacter_Base, itemBonusStatController);
        (_activeEnd, _cooldownEnd) = (new() { timerEnd = ActiveEnd }, new() { timerEnd = CooldownEnd });
    }

    static TimerManager Timers => TimerManager.Instance;

    public bool IsBonusStatActive(int id) => idsActive.Contains(id);

    public bool IsBonusStatInCooldown(int id) => idsCooldown.Contains(id);

    public List<int> GetActiveIds() => [.. idsActive];

    /// <summary>Returns for how many seconds the affix stays active.</summary>
    public float GetLength(ItemStatBonusMythicSO bonusStat) => bonusStat.setTimeFromBonus
        ? playableCharacter_Base.characterData!.equippedItems.GetBonusStatValue(bonusStat.id, bonusStat.bonusIndexForTimer, false)
        : bonusStat.duration;

    /// <summary>
    /// Activates an affix and starts its timer, unless the affix is already active or the hero has left the run. If the length of the affix
    /// is 0, it ends at once. If the length is negative, it never ends.
    /// </summary>
    public void ActivateBonusStat(ItemStatBonusMythicSO bonusStat)
    {
        if (!shouldWork || IsBonusStatActive(bonusStat.id))
            return;
        string name = NameOf(bonusStat.id);
        float seconds = GetLength(bonusStat);
        idsActive.Add(bonusStat.id);
        if (seconds > 0)
            Timers.StartTimer(name, seconds, false);
        Timers.ListenTimer(name, _activeEnd);
        CustomDebug.Log("Bonus stat active : " + bonusStat.id);
        if (seconds == 0)
            ActiveEnd(TimerEndState.Successful, name);
    }

    public void RestartBonusStatTimer(ItemStatBonusMythicSO bonusStat)
    {
        if (shouldWork)
            Timers.RestartTimer(NameOf(bonusStat.id));
    }

    /// <summary>Stops all timers without raising their end events.</summary>
    public void CleanupAllTimers()
    {
        shouldWork = false;
        idsActive.ForEach(id => Stop(NameOf(id), _activeEnd));
        idsCooldown.ForEach(id => Stop(NameOf(id) + CooldownSuffix, _cooldownEnd));
        idsActive.Clear();
        idsCooldown.Clear();

        static void Stop(string name, TimerListener listener)
        {
            Timers.StopListenTimer(name, listener);
            Timers.StopTimer(name);
        }
    }

    void ActiveEnd(TimerEndState endState, string name)
    {
        idsActive.Remove(IdOf(name));
        Timers.StopListenTimer(name, _activeEnd);
        CustomDebug.Log("Bonus stat end : " + name);
        itemBonusStatController.BonusStatTimeEnd(IdOf(name));
        StartCooldown(name);
    }

    void StartCooldown(string name)
    {
        int id = IdOf(name);
        if (!shouldWork || IsBonusStatInCooldown(id) || GameConstants.Instance.FindAffix(id) is not ItemStatBonusMythicSO { cooldown: > 0 } affix)
            return;
        idsCooldown.Add(id);
        Timers.StartTimer(name + CooldownSuffix, affix.cooldown, false);
        Timers.ListenTimer(name + CooldownSuffix, _cooldownEnd);
        CustomDebug.Log("Bonus stat cooldown : " + name);
    }

    void CooldownEnd(TimerEndState endState, string name)
    {
        idsCooldown.Remove(IdOf(name));
        Timers.StopListenTimer(name, _cooldownEnd);
        CustomDebug.Log("Bonus stat cooldown end : " + name);
    }

    /// <summary>Returns the name of an affix's timer. It includes the hero, because two heroes may have the same affix.</summary>
    string NameOf(int id) =>
        _names.TryGetValue(id, out string? name) ? name : _names[id] = $"{Prefix}{id}_{playableCharacter_Base.InstanceId}";

    static int IdOf(string name) => int.Parse(name.AsSpan(Prefix.Length..name.IndexOf('_')));
}
