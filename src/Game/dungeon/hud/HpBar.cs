namespace Game;

/// <summary>
/// The health bar above an enemy's head, and the icon of the element that he
/// resists. The bar is hidden until he is hurt, the icon until he comes into view.
/// </summary>
public class HpBar : Component
{
    public Character_InGame? character_InGame;

    /// <summary>Renderer of the whole bar.</summary>
    public Renderer meshRenderer;

    /// <summary>Renderer whose material shows the health, by its value "_Health".</summary>
    public Renderer rend;

    /// <summary>Icon of the element that the enemy resists.</summary>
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
        // The bar stays hidden during cut-scenes and after the enemy's death.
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

    /// <summary>Allows the bar to be shown again. It appears when the enemy's health changes.</summary>
    void TimelineFinished(int index) => _isInCutScene = false;
}
