namespace Game;

/// <summary>
/// The large health bar at the top of the screen. Of all bosses and minibosses
/// who have noticed the party, it shows the one with the least health.
/// </summary>
public sealed partial class BossHealthBarUi : Component, IFollowsLanguage
{
    /// <summary>Seconds after which the bar is updated even if nobody was hit, because an enemy can also disappear.</summary>
    const float retargetCheckInterval = .35f;

    /// <summary>Share of a dungeon's difficulty that is shown as the recommended party rating.</summary>
    const double RecommendedShare = .8;

    /// <summary>Recommended party rating that is shown in the very first fight.</summary>
    const int FirstFightPower = 999999;

    static readonly Colour BossColour = Colour.Hex(0xdf112d), MinibossColour = Colour.Hex(0xa77f31);

    /// <summary>Parent of both texts and the bar.</summary>
    public SceneObject panel;
    public Label hpText, infoText;
    public Slider slider;
    public Image fill;

    /// <summary>Decoration that is only shown for a boss.</summary>
    public SceneObject accent;

    readonly List<Enemy_Base> charactersInGame = [];
    float _retargetCheckTimer;

    public Enemy_Base? CurrentTarget { get; private set; }

    protected override void Enabled()
    {
        EventManager.OnActivateBossHealthBar += ActivateBossHealthBar;
        EventManager.OnPlayInGameTimeline += StartTimeline;
        EventManager.OnBossEnrageStateChanged += ShowEnragedPower;
    }

    protected override void Disabled()
    {
        EventManager.OnActivateBossHealthBar -= ActivateBossHealthBar;
        EventManager.OnPlayInGameTimeline -= StartTimeline;
        EventManager.OnBossEnrageStateChanged -= ShowEnragedPower;
        Deactivate();
    }

    protected override void Frame()
    {
        if (!panel.ActiveSelf || (_retargetCheckTimer += Clock.Delta) < retargetCheckInterval)
            return;
        _retargetCheckTimer = 0;
        UpdateHpBar();
    }

    /// <summary>Updates the texts after a change of language, because they aren't localised labels.</summary>
    void IFollowsLanguage.LanguageChanged()
    {
        _described = default;
        if (panel.ActiveSelf)
            UpdateHpBar();
    }

    void ActivateBossHealthBar(Enemy_Base character)
    {
        if (character != null && !charactersInGame.Contains(character))
        {
            charactersInGame.Add(character);
            character.damageListener += UpdateHpBar;
        }
        panel.SetActive(true);
        UpdateHpBar();
    }

    void ShowEnragedPower(Enemy_Boss boss, bool isEnraged)
    {
        if (isEnraged && panel.ActiveSelf)
            UpdateHpBar();
    }

    void StartTimeline(int index)
    {
        if (index == InGameTimelineController.Ending)
            Deactivate();
    }

    void Deactivate()
    {
        foreach (var enemy in charactersInGame)
            enemy.damageListener -= UpdateHpBar;
        charactersInGame.Clear();
        (CurrentTarget, _retargetCheckTimer) = (null, 0);
        panel.SetActive(false);
        StopEnrageDisplay();
    }

    void UpdateHpBar()
    {
        if ((CurrentTarget = Weakest()) is not { } target)
        {
            Deactivate();
            return;
        }
        if (target.enemySO.enemyType is EnemyType.Boss or EnemyType.MiniBoss)
        {
            fill.Sprite = Pieces.Bar(target.enemySO.IsBoss ? BossColour : MinibossColour);
            accent.SetActive(target.enemySO.IsBoss);
        }
        slider.Value = (float)(target.currentHealth / target.maxHealth);
        string left = Math.Truncate(target.currentHealth).ToStringWithThousandSeperators();
        hpText.Text = $"{left}/{target.maxHealth.ToStringWithThousandSeperators()}";
        RefreshEnrageTimer(target as Enemy_Boss);
        if (GlobalVariables.Instance.currentDungeon_SO is not { } dungeon)
            return;
        int power = RecommendedPower(dungeon, target);
        if (_described != (target, power))
            (_described, infoText.Text) = ((target, power), Describe(target, power));
    }

    /// <summary>
    /// The enemy and the recommended rating in the current text. Saved so that the text isn't created again with every hit.
    /// </summary>
    (Enemy_Base? target, int power) _described;

    /// <summary>Returns the living enemy with the least health, and removes dead enemies from the list.</summary>
    Enemy_Base? Weakest()
    {
        Enemy_Base? weakest = null;
        for (int i = charactersInGame.Count - 1; i >= 0; i--)
        {
            var enemy = charactersInGame[i];
            if (enemy.IsDestroyed || enemy.currentHealth <= 0)
            {
                enemy.damageListener -= UpdateHpBar;
                charactersInGame.RemoveAt(i);
            }
            else if (weakest is null || enemy.currentHealth <= weakest.currentHealth)
            {
                weakest = enemy;
            }
        }
        return weakest;
    }

    static int RecommendedPower(DungeonData_SO dungeon, Enemy_Base target)
    {
        if (dungeon.id == -1)
            return FirstFightPower;
        double power = Math.Round(dungeon.GetVisualDifficulty() * RecommendedShare);
        return (int)(target is Enemy_Boss { isEnraged: true } ? Math.Round(power * (1 + target.enemySO.enrageDamageIncreasePercent / 100.0)) : power);
    }

    static string Describe(Enemy_Base target, int power)
    {
        string element = "", wanted = power.ToStringWithThousandSeperators();
        var name = new LocalizedString(LocalizationTable.Dungeons, target.enemySO.monsterName);
        foreach (var row in GameConstants.Instance.elementUiProperties)
        {
            if (target.resistances is [var first, ..] && row.elementType == first.resistanceType)
                element = $"<sprite={row.spriteId}> ";
        }
        return GlobalVariables.Instance.GetPartyRating() < power
            ? $"{element}{name}   <nobr><sprite=7 color=#DF112D> <color=#DF112D>{wanted}</color></nobr>"
            : $"{element}{name}   <nobr><sprite=7 color=#C2A466> {wanted}</nobr>";
    }
}
