namespace Game;

/// <summary>A cage with a hero in it. Three taps break it.</summary>
public class HeroRescueCage : Component
{
    public bool isClickable = true, isForTutorial;
    public int clickCount;
    public Animator? animator;
    public SceneObject cageIntact, cageBroken, brokenCageEffect;

    /// <summary>The figure that steps out, and where.</summary>
    public Template? hero;
    public Transform heroSpawnPoint;
    public SoundClip? breakSound;
    public List<SoundClip> hitSounds = [];
    public bool isVisible;
}
