namespace Game;

/// <summary>
/// Makes the enemies or heroes in the next dungeon invulnerable. Only affects those who are placed before the fight begins.
/// </summary>
public sealed class TestSceneModifier
{
    public readonly bool bossInvulnerable, heroInvulnerable;

    public TestSceneModifier(bool bossInvulnerable, bool heroInvulnerable)
    {
        (this.bossInvulnerable, this.heroInvulnerable) = (bossInvulnerable, heroInvulnerable);
        Listen(true);
    }

    void Listen(bool listens)
    {
        if (bossInvulnerable)
            EventManager.Listen(ref EventManager.OnEnemySpawned, EnemySpawned, listens);
        if (heroInvulnerable)
            EventManager.Listen(ref EventManager.OnPlayableGroupInstantiated, PartyPlaced, listens);
        EventManager.Listen(ref EventManager.OnStartDungeonGameplay, End, listens);
        // Also ends when the camp is loaded. Otherwise a fight that never began would leave the change to the next one.
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, End, listens);
    }

    void EnemySpawned(Enemy_Base enemy) => enemy.SetTestMode(true);

    void PartyPlaced(List<PlayableCharacter_Base> party) => party.ForEach(static hero => hero.SetTestMode(true));

    void End() => Listen(false);
}
