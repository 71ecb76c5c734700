namespace Game;

/// <summary>Keeps the merged figure of a dressed hero on the layer of its model, so that the same cameras see it.</summary>
public sealed class MeshCombineTagCopier : Component
{
    public void CopyTagAndLayer(IReadOnlyList<Renderer> renderers)
    {
        for (int i = 0; i < renderers.Count; i++)
            (renderers[i].Object.Tag, renderers[i].Object.Layer) = (Object.Tag, Object.Layer);
    }

    protected override void Created() => Get<MeshCombiner>()!.Updated += CopyTagAndLayer;

    protected override void Disabled() => Get<MeshCombiner>()?.Updated -= CopyTagAndLayer;
}
