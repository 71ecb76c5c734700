namespace Game;

public enum CharacterAnimationType { NA, Idle, Menu_Idle, Menu_Relaxed, Menu_RelaxedToIdle }

/// <summary>
/// Shows a hero's model for a screen that has its own camera, on the layer <see cref="SceneLayers.Stage"/>. Don't place it at the origin of
/// the world: <see cref="CharacterModelInstantiator"/> treats models there as misplaced and removes them.
/// </summary>
public sealed class PlayableCharacter_InHeroDetailsPanel : HeroModelHolder
{
    public static readonly Template Template = new("Screen Hero", static hero =>
        hero.Add<PlayableCharacter_InHeroDetailsPanel>(holder => holder.AddParts(hero)));

    public Character_Data characterSO;
    public CharacterAnimationType animationType;

    public Character_Data CharacterSO => characterSO;

    public void Init(Character_Data characterSO, CharacterAnimationType animationType)
    {
        (this.characterSO, this.animationType) = (characterSO, animationType);
        Scenes.Find<HeroStage>(inactive: true)?.Welcome(this);
        Load(characterSO);
    }

    protected override void Enabled() => Pose();

    protected override void ModelLoaded(SceneObject model)
    {
        SetLayer(model, SceneLayers.Stage);
        model.Get<Animator>()!.Moveset = Moveset.Get("OnStage");
        Pose();
    }

    void Pose()
    {
        if (animationType is CharacterAnimationType.NA or CharacterAnimationType.Menu_Idle)
            animatorController?.InstantIdle();
        else if (animationType == CharacterAnimationType.Menu_Relaxed)
            animatorController?.Relaxed();
    }
}
