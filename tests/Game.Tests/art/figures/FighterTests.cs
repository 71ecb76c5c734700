using Tests;

namespace Game.Tests;

public sealed class FighterTests : IDisposable
{
    readonly IDisposable _world = World.Start(new());

    public FighterTests()
    {
        GameConstants.Instance = null!;
        GlobalVariables.instance = null;
        Assert.Empty(ContentCheck.Problems(Shortcut.Content));
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// A fighter's body must have one collider only, because areas list a victim once for every collider.
    /// It must have no children, because the first child has to be the model, which is added later.
    /// </summary>
    [Fact]
    public void EverybodyInTheContentHasABodyForTheModelAlone()
    {
        foreach (var enemy in Assets.All<Enemy_SO>())
            Check(enemy.Name, enemy.enemyInGame, enemy.monsterAdress, "Enemy");
        foreach (var hero in Assets.All<Character_Class_Data_SO>())
            Check(hero.Name, hero.classInGameObj, hero.classPrefabAddressable, "PlayableCharacter");
    }

    [Fact]
    public void AnAreaListsEveryEnemyInsideOnce()
    {
        SceneObject Stand(string body, float x) =>
            EngineObject.Instantiate(Assets.Get<Template>("fighters/" + body), new(x, 0, 0), Quaternion.Identity);
        var (near, far, hero) = (Stand("Minion/Slasher", 2), Stand("Boss/Caster", 9), Stand("Warrior", -1));
        var area = Effects.Show("Venom Cloud", default).Get<AoeTrigger>()!;
        World.Advance(.1);
        Assert.Equal([near.Transform], area.TargetsCurrentlyInTrigger);
        (near.Transform.Position, far.Transform.Position) = (far.Transform.Position, near.Transform.Position);
        World.Advance(.1);
        Assert.Equal([far.Transform], area.TargetsCurrentlyInTrigger);
        area.SetDamageToEnemy(false);
        hero.Transform.Position = new(20, 0, 0);
        World.Advance(.1);
        hero.Transform.Position = default;
        World.Advance(.1);
        Assert.Contains(hero.Transform, area.TargetsCurrentlyInTrigger);
    }

    /// <summary>If the move of a skill never ended, the hero would stand still for eight seconds after it.</summary>
    [Fact]
    public void EverySkillHasAMoveThatEnds()
    {
        var moves = Moveset.Get("biped");
        foreach (var skill in Assets.All<Skill_Data_SO>().Where(static skill => skill.skillType != SkillType.Passive))
        {
            var numbers = (skill.skill_SO.triggerNumber, skill.skill_SO.actionNumber);
            var move = moves.States.FirstOrDefault(move => move.Numbers == numbers);
            Assert.True(move is not null, $"{skill.Name} asks for {numbers}, which nobody can do.");
            Assert.True(move.Until is not null || move.Clip.Events.Any(static happening => happening.Name == "AttackEnd"),
                $"{skill.Name} never ends.");
            Assert.Equal(skill.isUltimate ? ("UltimateStart", "UltimateEnd") : (null, null), (move.Entering, move.Leaving));
        }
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
