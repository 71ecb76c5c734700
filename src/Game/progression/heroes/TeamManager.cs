namespace Game;

public sealed class TeamManager : Component
{
    public void Init() { }
}
