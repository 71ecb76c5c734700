namespace Game;

/// <summary>
/// Where the party stands when the run is over: three stands on a terrace, in the morning after a victory or in the embers of a defeat.
/// </summary>
public sealed partial class ResultStage : Component
{
    static readonly Colour WonSky = Colour.Hex(0x1f2e24), LostSky = Colour.Hex(0x2e201f),
        WonLight = Colour.Hex(0xa3e5ca), LostLight = Colour.Hex(0xd44333);

    public Camera secondaryCam;

    /// <summary>Where the camera comes to rest, and where it comes from.</summary>
    public SceneObject secondaryVcam, secondaryFadeInVcam;
    public Light secondaryCamBacklightColor;
    public Sunlight sun;

    /// <summary>By party slot.</summary>
    public List<Transform> characterSpawnPositions = [];

    /// <summary>What falls from the sky after a victory, and after a defeat.</summary>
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

        // One after the other, for as long as anybody looks.
        float start = .5f + .22f * ((place + 2) % 3);
        var pose = new AnimationTrack("Pose") { Binding = model };
        if (_isWon)
            pose.Clip(start, start + 1.1f, "Cheer").Clip(start + 1.1f, float.MaxValue, place == 0 ? "Salute" : "Triumph", 1 + .07f * place);
        else
            pose.Clip(0, float.MaxValue, "Weary", 1 + .07f * place);
        model.Add<Timeline>(timeline => timeline.Add(pose));
    }

    /// <summary>Nobody is honoured by an empty stand, so it comes with its hero.</summary>
    static IEnumerator<Wait> BuildStandUnder(PlayableCharacter_InHeroDetailsPanel hero, Transform spot, Rarity rarity)
    {
        yield return Wait.Until(() => hero.animatorController is not null);
        BuildStand(spot, rarity);
    }

    /// <returns>Game seconds until the camera has come to rest.</returns>
    public float Open()
    {
        StartRoutine(MoveIn());
        return secondaryCam.Get<CameraBrain>()!.DefaultBlend;
    }

    IEnumerator<Wait> MoveIn()
    {
        // A taller window shows more sky and floor, never less of the heroes.
        secondaryVcam.Get<VirtualCamera>()!.FieldOfView *= PhoneFrame.Size.Y / PhoneFrame.LeastHeight;
        secondaryFadeInVcam.SetActive(true);
        secondaryCam.Object.SetActive(true);
        yield return Wait.EndOfFrame;
        secondaryVcam.SetActive(true);
    }
}
