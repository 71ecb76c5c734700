namespace Game;

/// <summary>
/// Pictures of the store's products. Their models are named after the product or its id: "Store.IronChest", "Store.gem_3".
/// </summary>
public static class StorePictures
{
    public static string ModelOf(string ware) => "Store." + ware.Replace(" ", "");

    /// <summary>Returns the picture of a product, or null if it has no model.</summary>
    public static Sprite? Of(string ware) => Model.Find(ModelOf(ware)) is { } model ? new ModelSprite(model.Name) : null;
}
