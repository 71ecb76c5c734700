namespace Game;

// What the router calls of screens that aren't built yet. Whoever brings one takes it out of here.

public sealed class MapPanel : Component { public void Init(int dungeonId, int type) { } }


public sealed class MapHeroSelectPanel : Component
{
    public void OpenMapUi() { }
    public void CloseMapUi() { }
}
