namespace Game;

/// <summary>Whatever the store sells has a model of its name or id: "Store.IronChest", "Store.gem_3".</summary>
public static class StorePictures
{
    public static string ModelOf(string ware) => "Store." + ware.Replace(" ", "");

    /// <summary>None when there is no such model.</summary>
    public static Sprite? Of(string ware) => Model.Find(ModelOf(ware)) is { } model ? new ModelSprite(model.Name) : null;
}
