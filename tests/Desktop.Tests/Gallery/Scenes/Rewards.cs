/*
 * Lays out enemies, items and gold on a dungeon floor, and lets combat numbers pop up a second
 * later. Build registers the assets first, because Make fetches its templates by address, and then
 * places the objects in rows. Move waits for the time of the numbers and plays them once, guarded
 * by a flag. The picture is taken at Moment, shortly after that.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// What players see around the fighters: numbers of every kind, dropped items of every rarity, gold, and enemies with their health bars and
/// the signs of their resistances.
/// </summary>
public sealed class Rewards : Exhibit
{
    /// <summary>Seconds until the numbers appear. By then, the items have landed.</summary>
    const float NumbersAppearAt = 1;

    /// <summary>
    /// At 1.4 seconds, the numbers have been playing for .4 seconds.
    /// </summary>
    public override float Moment => NumbersAppearAt + .4f;

    /// <summary>
    /// Set when the numbers are created, so that later calls of Move don't create them again.
    /// </summary>
    bool _showsNumbers;

    public override void Build()
    {
        StringTables.Load(Shortcut.Content);
        Figures.Register();
        Effects.Register();
        Drops.Register();
        Numbers.Register();
        Icons.Register();
        Light(Mood.Dungeon);
        Look(new(0, 14, 11), new(0, .4f, -.5f), 40);
        // The fixed seed gives the floor the same pattern in every run.
        var random = new Random(3);
        Still(Masonry.Floor(-8, -12, 16, 24, 1, (_, _) => Colour.Hex(random.Pick<uint>(0x59566b, 0x625f74, 0x514e63)), random),
            shadows: ShadowMode.Off);
        // The box is 1 high and centred at -.5, so its upper face lies at height 0, where Make
        // puts things.
        new SceneObject("Floor") { Layer = Game.Marks.FloorLayer }.Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -.5f, 0), new(30, 1, 40)));

        string[] enemies = ["Goblin", "Troll Elite", "Skeleton Miniboss Fire"];
        ElementType[] resistances = [ElementType.Cold, ElementType.Poison, ElementType.Fire];
        // From left to right, the enemies stand at x -2.6, 0 and 2.6 with 85, 55 and 25 as health.
        for (int i = 0; i < enemies.Length; i++)
        {
            var enemy = Make("figures/" + enemies[i], (i - 1) * 2.6f, -4.2f);
            enemy.Transform.Rotation = Euler(0, 20, 0);
            var health = enemy.GetInChildren<HpBar>()!;
            health.meshRenderer.IsEnabled = true;
            health.rend.Material.Set("_Health", 85 - i * 30);
            health.resIcon.SharedMaterial = Assets.Get<Material>($"materials/resistance/{resistances[i]}");
            health.resIcon.Object.SetActive(true);
        }
        foreach (var rarity in Enum.GetValues<Rarity>())
            Make("drops/Item", ((int)rarity - 2) * 1.5f, 3.4f).GetInChildren<ItemDropParticleTrigger>()!.SetRarity(rarity);
        // The first gold stays as it was instantiated, the second shows its gold object, and the
        // third its collecting effect.
        for (int i = 0; i < 3; i++)
        {
            var gold = Make("drops/Gold", (i - 1) * 2.2f, 1).Get<Drop_Gold>()!;
            if (i == 1)
                gold.goldObj.SetActive(true);
            else if (i == 2)
                gold.goldCollectParticle.SetActive(true);
        }
    }

    public override void Move(float time)
    {
        if (_showsNumbers || time < NumbersAppearAt)
            return;
        _showsNumbers = true;
        double[] amounts = [31, 18, 248, 85, 2, 0];
        // The kinds start at value 1, so amounts[0] belongs to the kind with value 1. Subtracting
        // 2.5 centres the six numbers around x 0.
        for (int i = 0; i < amounts.Length; i++)
            Make($"numbers/{(CombatTextType)(i + 1)}", (i - 2.5f) * 1.25f, -1.2f).Get<CombatText>()!.Play(amounts[i]);
        Make("numbers/Gold", 0, 0).Get<Gold_3D_Text>()!.Play(1250);
    }

    static SceneObject Make(string address, float x, float z) =>
        EngineObject.Instantiate(Assets.Get<Template>(address), new(x, 0, z), Quaternion.Identity);
}
