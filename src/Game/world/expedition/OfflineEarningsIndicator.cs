namespace Game;

/// <summary>
/// Marker of the expedition's island. It shows whether the expedition is running, and an icon with which the player claims the gold.
/// </summary>
public sealed partial class OfflineEarningsIndicator : ExpeditionTimerUi
{
    public CustomLocalizedText expeditionStatusText;
    public Image img;
    public SceneObject goldIcon;
    public CanvasGroup group;

    OfflineEarningsTile Tile => field ??= Get<Marker>()!.Target.Get<OfflineEarningsTile>()!;

    public void UpdateUi()
    {
        ShowState(img, expeditionStatusText);
        goldIcon.SetActive(ServerTimeManager.Instance.IsKnown && Expedition.GetAccumulatedTime() >= TimeSpan.FromMinutes(1));
    }

    public void OnClick()
    {
        if (!DungeonMarker.IsMeantAbove(this))
            Tile.OnClick();
    }

    public void OnClickClaimGold()
    {
        CustomDebug.Log("Clicked");
        Expedition.ClaimEarnings(withRewarded: false);
        EventManager.PlayClaimCurrencyParticle(goldIcon.Transform, CurrencyType.Gold);
    }

    protected override void Refresh() => UpdateUi();

    /// <summary>Hides the marker while the card of a dungeon is open.</summary>
    protected override void LateFrame() => (group.Opacity, group.BlocksPointer) = Tile.isAnyMapTileSelected ? (0, false) : (1, true);
}

/// <summary>Plays an animation and a sound when the marker is seen for the first time ever.</summary>
public sealed class OfflineEarningsIndicatorOnscreen : Component
{
    const string SeenKey = "OfflineEarningsIndicatorOpenedBefore";

    public SoundClip firstOpenSfx;

    protected override void Started()
    {
        if (Preferences.GetInt(SeenKey) == 1)
        {
            TweenComponent.CompleteAll(Object);
            return;
        }
        TweenComponent.RestartAll(Object);
        MainSceneAudioManager.Instance?.PlayCustomSfx(firstOpenSfx, 1);
        Preferences.Set(SeenKey, 1);
    }
}
