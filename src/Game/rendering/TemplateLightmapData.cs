namespace Game;

/// <summary>Unused. Stores the baked lightmaps of a template, and adds them to the lightmaps of the scene.</summary>
public sealed class TemplateLightmapData : Component
{
    /// <param name="lightmapIndex">Index in the template's own list of lightmaps.</param>
    public record struct RendererInfo(Renderer renderer, int lightmapIndex, Vector4 lightmapOffsetScale);

    public record struct LightInfo(Light light, int lightmapBaketype, int mixedLightingMode);

    public List<RendererInfo> m_RendererInfo = [];
    public List<Sprite?> m_Lightmaps = [], m_LightmapsDir = [], m_ShadowMasks = [];
    public List<LightInfo> m_LightInfo = [];

    public void Init()
    {
        if (m_RendererInfo.Count == 0)
            return;
        List<Lightmap> known = [.. LightingData.Lightmaps], combined = [.. known];
        bool hasDirections = m_LightmapsDir.Count == m_Lightmaps.Count, hasMasks = m_ShadowMasks.Count == m_Lightmaps.Count;
        int[] offsets = new int[m_Lightmaps.Count];
        for (int i = 0; i < offsets.Length; i++)
        {
            offsets[i] = known.FindLastIndex(lightmap => ReferenceEquals(lightmap.Colour, m_Lightmaps[i]));
            if (offsets[i] >= 0)
                continue;
            offsets[i] = combined.Count;
            combined.Add(new(m_Lightmaps[i], hasDirections ? m_LightmapsDir[i] : null, hasMasks ? m_ShadowMasks[i] : null));
        }
        LightingData.Mode = hasDirections && !m_LightmapsDir.Contains(null) ? LightmapMode.CombinedDirectional : LightmapMode.NonDirectional;
        ApplyRendererInfo(m_RendererInfo, offsets, m_LightInfo);
        LightingData.Lightmaps = combined;
    }

    public static void ApplyRendererInfo(List<RendererInfo> infos, int[] lightmapOffsetIndex, List<LightInfo> lightsInfo)
    {
        foreach (var (renderer, index, place) in infos)
            (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (lightmapOffsetIndex[index], place);
        foreach (var (light, bakeType, mixedMode) in lightsInfo)
            light.Baking = new(IsBaked: true, bakeType, mixedMode, OcclusionMaskChannel: 0, ProbeOcclusionLightIndex: 0);
    }

    protected override void Created() => Init();

    protected override void Enabled() => Scenes.Loaded += SceneLoaded;

    protected override void Disabled() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, LoadMode mode) => Init();
}
