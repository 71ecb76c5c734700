namespace Game;

/// <summary>
/// The place where the party stands after a run: pedestals on a terrace, in morning light after a victory and in a red glow after a defeat.
/// </summary>
public sealed partial class ResultStage : Component
{
    static readonly Colour WonSky = Colour.Hex(0x1f2e24), LostSky = Colour.Hex(0x2e201f),
        WonLight = Colour.Hex(0xa3e5ca), LostLight = Colour.Hex(0xd44333);

    public Camera secondaryCam;

    /// <summary>Virtual camera at the end of the camera's move.</summary>
    public SceneObject secondaryVcam;

    /// <summary>Virtual camera at the start of the camera's move.</summary>
    public SceneObject secondaryFadeInVcam;
    public Light secondaryCamBacklightColor;
    public Sunlight sun;

    /// <summary>Places of the heroes, from left to right.</summary>
    public List<Transform> characterSpawnPositions = [];

    /// <summary>Two objects: the particles for a victory, and those for a defeat.</summary>
    public List<SceneObject> gameOverBannerAnims = [];

    bool _isWon;

    public void Set(bool isWon)
    {
        _isWon = isWon;
        Object.SetActive(true);
        sun.Mood = MoodOf(isWon);
        secondaryCamBacklightColor.Colour = isWon ? WonLight : LostLight;
        gameOverBannerAnims[isWon ? 0 : 1].SetActive(true);
        BuildTerrace();
    }

    public void Stand(Template character, Character_Data hero, int place)
    {
        var spot = characterSpawnPositions[place];
        var model = Instantiate(character, spot.Position, spot.Rotation, spot);
        var holder = model.Get<PlayableCharacter_InHeroDetailsPanel>()!;
        holder.Init(hero, CharacterAnimationType.Menu_Relaxed);
        StartRoutine(BuildStandUnder(holder, spot, hero.characterRarity));

        // After a victory, the heroes begin to celebrate one after the other, and go on for as long as the result is shown.
        float start = .5f + .22f * ((place + 2) % 3);
        var pose = new AnimationTrack("Pose") { Binding = model };
        if (_isWon)
            pose.Clip(start, start + 1.1f, "Cheer").Clip(start + 1.1f, float.MaxValue, place == 0 ? "Salute" : "Triumph", 1 + .07f * place);
        else
            pose.Clip(0, float.MaxValue, "Weary", 1 + .07f * place);
        model.Add<Timeline>(timeline => timeline.Add(pose));
    }

    /// <summary>Builds the pedestal of a hero when his model is loaded, so that no pedestal is empty.</summary>
    static IEnumerator<Wait> BuildStandUnder(PlayableCharacter_InHeroDetailsPanel hero, Transform spot, Rarity rarity)
    {
        yield return Wait.Until(() => hero.animatorController is not null);
        BuildStand(spot, rarity);
    }

    /// <summary>Starts the camera's move to the party. Returns the game seconds until the camera has come to rest.</summary>
    public float Open()
    {
        StartRoutine(MoveIn());
        return secondaryCam.Get<CameraBrain>()!.DefaultBlend;
    }

    IEnumerator<Wait> MoveIn()
    {
        // In a taller window, the camera sees more sky and floor, so that the heroes aren't cut off at the sides.
        secondaryVcam.Get<VirtualCamera>()!.FieldOfView *= PhoneFrame.Size.Y / PhoneFrame.LeastHeight;
        secondaryFadeInVcam.SetActive(true);
        secondaryCam.Object.SetActive(true);
        yield return Wait.EndOfFrame;
        secondaryVcam.SetActive(true);
    }
}
