namespace Game;

/// <summary>
/// The icon of a skill that a hero uses by himself. During the cooldown, the icon is grey and shows the remaining seconds.
/// </summary>
public sealed class IngameSmallSkillUI : Component
{
    static readonly Piece Socket = new("Socket", new Field(new(1.5f), 6, Theme.Ink.Cover(.55f)));

    public SceneObject outline;
    public Label counterText;
    public Image skillImage;
    public Material skillDeactiveMat;

    readonly TimerListener _cooldown;
    string? _timerName;
    int _shownSeconds = -1;

    public IngameSmallSkillUI() => _cooldown = new() { timerStart = TimerStart, timerUpdate = TimerUpdate, timerEnd = TimerEnd };

    public static IngameSmallSkillUI Build(Ui ui) => ui.Part<IngameSmallSkillUI>("Skill", skill =>
    {
        skill.skillDeactiveMat = HeroInGamePanel.Greyed();
        ui.Layer(Socket, "Socket");
        skill.outline = ui.Box("Learned", () => skill.skillImage = ui.Layer(null, "Picture")).Fill().Object;
        skill.counterText = ui.Label("", Text.Value.Sized(16)).Named("Seconds").Fill();
    });

    /// <param name="skillData">The skill, or null for an empty slot.</param>
    /// <param name="characterInGame">The hero who has the skill.</param>
    public void Init(Skill_Data? skillData, Character_InGame characterInGame)
    {
        outline.SetActive(skillData is not null);
        counterText.Object.SetActive(false);
        if (skillData is null)
            return;
        skillImage.Sprite = skillData.skillImage;
        _timerName = AttackController.SkillCooldownName(characterInGame, skillData.skill_SO);
        TimerManager.Instance.ListenTimer(_timerName, _cooldown);
        if (TimerManager.Instance.GetTimerWithName(_timerName) is not { isCounting: true } timer)
            return;
        TimerStart();
        TimerUpdate(timer.timerData.remainingTime);
    }

    protected override void Disabled()
    {
        if (_timerName is not null)
            TimerManager.Instance.StopListenTimer(_timerName, _cooldown);
    }

    void TimerStart() => ShowWaiting(true);

    void TimerUpdate(float remainingTime)
    {
        if ((int)remainingTime == _shownSeconds)
            return;
        _shownSeconds = (int)remainingTime;
        counterText.Text = _shownSeconds > 0 ? _shownSeconds.ToString() : "";
    }

    void TimerEnd(TimerEndState endState, string timerName) => ShowWaiting(false);

    void ShowWaiting(bool waits)
    {
        counterText.Object.SetActive(waits);
        // The icon is also darkened, so that the white number stands out.
        (skillImage.Material, skillImage.Colour) = waits ? (skillDeactiveMat, Colour.White.Shade(.55f)) : (null, Colour.White);
    }
}
