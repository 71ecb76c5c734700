namespace Game;

/// <summary>Gives the merged mesh of a hero the tag and layer of his model, so that the same cameras show it.</summary>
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
