namespace Game;

// How a fighter takes damage.
partial class Character_InGame
{
    protected const float MaxResistancePercentage = 90;

    /// <summary>Seconds for which a fighter lights up when he is hit.</summary>
    const float FlashTime = .1f;

    public List<ResistanceData> resistances = [];

    /// <summary>Extra damage of every hit on this fighter, in per cent.</summary>
    public float reduceArmorAmount;

    public Vector3 damageNumberSpawnPosition;

    /// <summary>Called when the fighter's health may have changed.</summary>
    public Action? damageListener;

    /// <summary>Whether the fighter is lit up by a hit at the moment.</summary>
    public bool isDamageEffectActive;
    float _flashLeft;

    public bool testMode, testInvulnerable;

    public List<ResistanceData> Resistances => resistances;

    public void SetTestMode(bool invulnerable) => (testMode, testInvulnerable) = (true, invulnerable);

    public virtual void TakeDamage(DamageData damageData)
    {
        if (isDead)
            return;
        ApplyDebugMultipliers(damageData);
        damageData.damage = TakeDamageAfterResitance(damageData);
        if (reduceArmorAmount > 0)
            damageData.damage = TakeDamageAfterArmorReduction(damageData.damage);
        damageData.damage = TakeDamageAfterBonusStats(damageData);
        if (ShouldBlock())
        {
            damageData.damage = ApplyBlockToDamage(damageData.damage);
            itemBonusStatController?.DamageBlocked(damageData);
        }
        if (ShouldDodge())
        {
            (damageData.damage, damageData.combatTextType) = (0, CombatTextType.Dodge);
            itemBonusStatController?.Dodge(damageData);
        }
        if (IsImmuneToDamage())
            damageData.damage = 0;
        itemBonusStatController?.TakeDamage(damageData);

        currentHealth = testMode && testInvulnerable ? maxHealth : Math.Clamp(currentHealth - damageData.damage, 0, maxHealth);
        CountForRun(damageData);
        damageListener?.Invoke();
        SetDamageNumberSpawnPosition();
        if (currentHealth <= 0)
        {
            Die();
            damageData.killingBlowCallback?.Invoke();
        }
        damageData.damageDealtCallback?.Invoke(damageData);
    }

    /// <summary>
    /// Returns the damage that is left after resistances. If a hit has several elements, the last matching resistance is used, multiplied
    /// by the share of the elements that the fighter resists.
    /// </summary>
    public int TakeDamageAfterResitance(DamageData damageData)
    {
        int withstood = 0;
        var last = ElementType.NA;
        foreach (var resistance in resistances)
        {
            if (damageData.elementalTypes.Contains(resistance.resistanceType))
                (withstood, last) = (withstood + 1, resistance.resistanceType);
        }
        if (withstood == 0)
            return Math.Max(damageData.damage, 0);
        float amount = damageData.damage, percent = Math.Clamp(GetResistance(last), 0, MaxResistancePercentage);
        return Math.Max((int)(amount + (float)withstood / damageData.elementalTypes.Count * (amount / -100 * percent)), 0);
    }

    /// <summary>Returns the resistance to an element in per cent.</summary>
    public float GetResistance(ElementType element)
    {
        foreach (var resistance in resistances)
        {
            if (resistance.resistanceType == element)
                return resistance.resistancePercentage;
        }
        return 0;
    }

    public int TakeDamageAfterArmorReduction(float amount) => Math.Max((int)(amount + amount / 100 * MathF.Max(reduceArmorAmount, 0)), 0);

    public int TakeDamageAfterBonusStats(DamageData damageData) =>
        itemBonusStatController?.DamageReductionFromBonusStats(damageData) ?? damageData.damage;

    public virtual bool ShouldBlock() => Passes(blockChance);

    public virtual bool ShouldDodge() => Passes(dodgeChance);

    public int ApplyBlockToDamage(int amount) => amount / 2;

    public bool IsImmuneToDamage() => itemBonusStatController?.IsImmuneToDamage() ?? false;

    public virtual void SetDamageNumberSpawnPosition() { }

    void ApplyDebugMultipliers(DamageData hit)
    {
        if (hit.damageDealer is not { } dealer || (dealer.characterData is null) == (characterData is null))
            return;
        var options = DebugOptions.Current;
        if (characterData is null ? options.HeroDamageMultiplierEnabled : options.EnemyDamageMultiplierEnabled)
            hit.damage = (int)((characterData is null ? options.HeroDamageMultiplier : options.EnemyDamageMultiplier) * hit.damage);
    }

    void CountForRun(DamageData hit)
    {
        if (InGameStats.Instance is not { } stats)
            return;
        if (hit.damageDealer is null)
            stats.TapDamageDone(hit.damage);
        else if (hit.damageDealer.characterData is { } dealer)
            stats.DealDamage(dealer, hit.damage);
        else if (characterData is not null)
            stats.TakeDamage(characterData, hit.damage);
    }

    // ------------------------------------------------------------ the flash of a hit

    /// <summary>Lights the fighter up for a moment. Another hit during that time doesn't make it longer.</summary>
    protected void Flash()
    {
        if (isDamageEffectActive || !IsRunning)
            return;
        _flashLeft = FlashTime;
        SetFlash(true);
    }

    /// <summary>Counts down the time of the flash, and ends the flash when it is over.</summary>
    void FadeFlash(float seconds)
    {
        if (isDamageEffectActive && (_flashLeft -= seconds) < 1e-4f)
            SetFlash(false);
    }

    protected virtual void SetFlash(bool isOn)
    {
        isDamageEffectActive = isOn;
        foreach (var renderer in Surfaces)
            renderer.Material.Set("_FresnelPower", isOn ? 1f : 0f);
    }

    static readonly List<Renderer> NoSurfaces = [];

    List<Renderer> Surfaces => character_object_references.OrNull()?.shader ?? NoSurfaces;
}
