namespace Game.Tests;

public sealed class FighterTests : IDisposable
{
    readonly IDisposable _world = World.Start(new());

    public FighterTests() => Assert.Empty(ContentCheck.Problems(Path.Combine(AppContext.BaseDirectory, "content")));

    public void Dispose() => _world.Dispose();

    /// <summary>Areas list a victim once for every tagged collider, and whoever looks for the model takes the first child.</summary>
    [Fact]
    public void EverybodyInTheContentHasABodyForTheModelAlone()
    {
        foreach (var enemy in Assets.All<Enemy_SO>())
            Check(enemy.Name, enemy.enemyInGame, enemy.monsterAdress, "Enemy");
        foreach (var hero in Assets.All<Character_Class_Data_SO>())
            Check(hero.Name, hero.classInGameObj, hero.classPrefabAddressable, "PlayableCharacter");
    }

    static void Check(string name, Template? body, string model, string tag)
    {
        Assert.True(body is not null && Assets.Has<Template>(model), $"{name} has no body or no model.");
        var fighter = EngineObject.Instantiate(body);
        Assert.Equal((tag, Marks.CharacterLayer, 0), (fighter.Tag, fighter.Layer, fighter.Transform.ChildCount));
        Assert.Single(fighter.GetAllInChildren<Collider>(inactive: true));
        Assert.True(fighter.Get<Character_InGame>().Exists() && fighter.Get<WalkAgent>().Exists(), name);
        EngineObject.Destroy(fighter);
        World.Step(.02);
    }
}
