namespace Game;

/// <summary>The health of an enemy above its head, and the element that it withstands. Both are hidden until there is something to tell.</summary>
public class HpBar : Component
{
    public Character_InGame? character_InGame;

    /// <summary>The bar, and what reads "_Health" from its material.</summary>
    public Renderer meshRenderer, rend;

    /// <summary>Takes the material of the element.</summary>
    public Renderer resIcon;

    bool _isInCutScene;

    protected override void Enabled()
    {
        EventManager.OnPlayInGameTimeline += TimelinePlay;
        EventManager.OnInGameTimelineFinished += TimelineFinished;
    }

    protected override void Disabled()
    {
        EventManager.OnPlayInGameTimeline -= TimelinePlay;
        EventManager.OnInGameTimelineFinished -= TimelineFinished;
    }

    public void Init(Character_InGame character)
    {
        Hide();
        character_InGame = character;
        character.damageListener += HpUpdated;
        character.deathListeners += Dead;
        if (character.characterData is null && character.resistances is [var first, ..])
            StartRoutine(SetResIcon(character, first.resistanceType));
    }

    IEnumerator<Wait> SetResIcon(Character_InGame character, ElementType element)
    {
        resIcon.SharedMaterial = GameConstants.Instance.LookOf(element).resIconInGameMaterial;
        var body = character.GetInChildren<FigureRenderer>();
        yield return Wait.Until(() => body == null || Camera.AnySees(body));
        resIcon.Object.SetActive(!character.isDead);
    }

    void HpUpdated()
    {
        // The last blow tells of the death first, and of itself afterwards.
        if (_isInCutScene || character_InGame is not { isDead: false } character)
            return;
        meshRenderer.IsEnabled |= character.currentHealth != character.maxHealth;
        rend.Material.Set("_Health", (float)character.currentHealth / (float)character.maxHealth * 100);
    }

    void Dead() => Hide();

    void Hide()
    {
        meshRenderer.IsEnabled = false;
        resIcon.Object.SetActive(false);
    }

    void TimelinePlay(int index) => (_isInCutScene, meshRenderer.IsEnabled) = (true, false);

    /// <summary>The next blow shows the bar again.</summary>
    void TimelineFinished(int index) => _isInCutScene = false;
}
