namespace Engine;

/// <summary>The address of an asset that is loaded when it is needed. Two references are equal when their addresses are.</summary>
public readonly record struct AssetReference(string Address)
{
    public override string ToString() => Address ?? "";
}
