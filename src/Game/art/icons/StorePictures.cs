namespace Game;

/// <summary>
/// Pictures of the store's products. Each model is named after a product or its id, as in "Store.IronChest" or "Store.gem_3".
/// </summary>
public static class StorePictures
{
    public static string ModelOf(string ware) => "Store." + ware.Replace(" ", "");

    /// <summary>Returns the picture of a product, or null if it has no model.</summary>
    public static Sprite? Of(string ware) => Model.Find(ModelOf(ware)) is { } model ? new ModelSprite(model.Name) : null;
}
