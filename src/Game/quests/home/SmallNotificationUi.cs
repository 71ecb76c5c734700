using static Game.LocalizationTable;

namespace Game;

/// <summary>Shows all toasts of one kind. A toast slides in from the left, stays for a while and slides out again.</summary>
public sealed class SmallNotificationUi : Component
{
    /// <summary>Duration of sliding in, and also of sliding out, in seconds.</summary>
    const float Slide = .35f;

    /// <summary>Seconds for which the toast stays in its place.</summary>
    const float Stay = 3;

    public int id;
    public Label text;
    public SmallNotificationData? notificationData;

    public object? Obj => notificationData?.obj;

    /// <summary>Shows the toast if it is of this kind. Otherwise does nothing.</summary>
    public void Init(SmallNotificationData data)
    {
        if (data.id != id)
            return;
        notificationData = data;
        if (Obj is Func<string> words)
            text.Say(words);
        Object.SetActive(true);
    }

    protected override void Enabled() => StartRoutine(ComeAndGo());

    protected override void Disabled()
    {
        if (notificationData is { } shown)
            GetInParents<QuestNotificationPanel>(inactive: true)?.NotificationEnded(shown);
        notificationData = null;
    }

    IEnumerator<Wait> ComeAndGo()
    {
        var (rect, veil) = (Object.Rect, Get<CanvasGroup>()!);
        (rect.AnchoredPosition, veil.Opacity) = (rect.AnchoredPosition with { X = -rect.Width }, 0);
        Go(Theme.Margin, 1, Ease.OutBack);
        yield return Wait.Seconds(Slide + Stay);
        Go(-rect.Width, 0, Ease.InQuad);
        yield return Wait.Seconds(Slide);
        Object.SetActive(false);

        // The toast also fades, because in a wide window, it would still be visible after sliding out.
        void Go(float x, float alpha, Ease ease)
        {
            Tweens.To(() => rect.AnchoredPosition.X, now => rect.AnchoredPosition = rect.AnchoredPosition with { X = now }, x, Slide)
                .With(ease).LivesWith(this);
            Tweens.Fade(veil, alpha, Slide).LivesWith(this);
        }
    }
}

/// <summary>Writes the text of the toast for a completed contract.</summary>
public sealed class ContractCompleteNotificationUi : Component
{
    public CustomLocalizedText text;

    protected override void Enabled()
    {
        if (Get<SmallNotificationUi>()!.Obj is Contract_Data_Base contract)
        {
            text.Apply(SmallNotificationData.Form("\n", 18), ("YY", new LocalizedString(UI, "ContractComplete")),
                ("XX", () => Localizer.GetLocalizedString(ContractsAndQuests, contract.explanationTextID,
                    contract.GetProgressTextLocalizerStringValue(contract.isActive))));
        }
    }
}

/// <summary>Writes the text of the toast for a completed main quest.</summary>
public sealed class QuestCompleteNotificationUi : Component
{
    public Label chapterText;
    public CustomLocalizedText questText;

    protected override void Enabled()
    {
        if (EventManager.GetMainQuest()?.questSo is not { } quest)
            return;
        chapterText.Text = $"{quest.index}";
        questText.Apply(SmallNotificationData.Form("\n", 18),
            ("YY", new LocalizedString(UI, "QuestComplete")), ("XX", new LocalizedString(ContractsAndQuests, quest.GetQuestNameKey())));
    }
}
