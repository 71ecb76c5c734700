namespace Game;

/// <summary>Makes those invulnerable who are placed in the next dungeon before its fight begins. Then it is gone.</summary>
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
        // A fight that never begins must not leave this to a real one.
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, End, listens);
    }

    void EnemySpawned(Enemy_Base enemy) => enemy.SetTestMode(true);

    void PartyPlaced(List<PlayableCharacter_Base> party) => party.ForEach(static hero => hero.SetTestMode(true));

    void End() => Listen(false);
}
