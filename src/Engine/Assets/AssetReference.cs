namespace Engine;

/// <summary>The address of an asset that is loaded only when it is needed.</summary>
public readonly record struct AssetReference(string Address)
{
    public override string ToString() => Address ?? "";
}
