namespace Game;

/// <summary>
/// Makes enemies or heroes in the next dungeon invulnerable. Fighters who appear after the beginning of the fight aren't affected.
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
        // Also ends when the camp is loaded. Otherwise, if the fight never began, the fighters of the next dungeon would be invulnerable.
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, End, listens);
    }

    void EnemySpawned(Enemy_Base enemy) => enemy.SetTestMode(true);

    void PartyPlaced(List<PlayableCharacter_Base> party) => party.ForEach(static hero => hero.SetTestMode(true));

    void End() => Listen(false);
}
