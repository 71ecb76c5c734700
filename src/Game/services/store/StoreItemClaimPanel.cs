namespace Game;

/// <summary>Reveals what a pack or a gift held.</summary>
public sealed class StoreItemClaimPanel : Component
{
    public void Init(Pack_Random_SO? pack, PackCharacterResult? result_character, PackItemResult? result_item, Action? claimAction) { }
}
