namespace Game;

/// <summary>The store.</summary>
public sealed class InAppStorePanel : Component
{
    public void Init(StoreOpenState storeOpenState) { }
}
