/*
 * Shows a pulsing glow with a heartbeat as long as at least one boss is enraged. Build creates the
 * image, its material and the sound, and connects them to the ScreenEdgeEffect. While enabled, the
 * component follows the bosses' rage through an event and keeps the enraged ones in a set, whose
 * count decides between showing and hiding.
 */
namespace Game;

/// <summary>Makes the edges of the screen pulse like a heart while any boss is enraged.</summary>
public sealed class BossEnrageScreenEffect : Component
{
    public ScreenEdgeEffect screenEdgeEffect;

    /// <summary>
    /// As a set, it counts a boss once even if his rage is announced twice. If one of two enraged
    /// bosses calms down, one remains and the glow stays.
    /// </summary>
    readonly HashSet<Enemy_Boss> enragedBosses = [];

    public static BossEnrageScreenEffect Build(Ui ui) => ui.Part<BossEnrageScreenEffect>("Enrage Glow", glow =>
    {
        var band = new Material("Enrage") { Shader = Shader.ScreenEdge };
        band.Set("_Color", Colour.Hex(0xff1c14));
        band.Set("_EffectOpacity", .85f);
        band.Set("_EdgeWidth", 52);
        // The image must not catch the pointer, or it would block taps meant for what lies below.
        glow.Object.Add<Image>(image => (image.Material, image.CatchesPointer) = (band, false));
        var heart = SoundSources.OneShots(glow.Transform, "Heartbeat");
        (heart.PlaysWhenShown, heart.Clip) = (false, Sounds.Get("EdgePulse"));
        glow.screenEdgeEffect = glow.Object.Add<ScreenEdgeEffect>(edge => (edge.pulseAudio, edge.beatsPerLoop) = (heart, 4));
    }).Fill();

    protected override void Enabled() => EventManager.OnBossEnrageStateChanged += BossEnrageStateChanged;

    protected override void Disabled()
    {
        EventManager.OnBossEnrageStateChanged -= BossEnrageStateChanged;
        // Changes are missed while disabled, so a boss left in the set could keep the glow on
        // after the next start.
        enragedBosses.Clear();
        screenEdgeEffect.Hide(instant: true);
    }

    void BossEnrageStateChanged(Enemy_Boss boss, bool isEnraged)
    {
        if (isEnraged)
            enragedBosses.Add(boss);
        else
            enragedBosses.Remove(boss);
        if (enragedBosses.Count > 0)
            screenEdgeEffect.Show(instant: false);
        else
            screenEdgeEffect.Hide(instant: false);
    }
}
