namespace Game;

/// <summary>The second camera and what it sees: a dark hall with a stand for one hero, lit in the colour of his rarity.</summary>
public sealed class HeroStage : Component
{
    /// <summary>Where the hero of the details screen stands, far from everything else on its layer.</summary>
    public static readonly Vector3 DetailsSpot = At(120, 0, 0);

    public HeroHall? hall;

    Rarity _rarity;

    /// <summary>Hidden. The hero stands in the upper half of the picture.</summary>
    public static SceneObject Build()
    {
        var stage = new SceneObject("Second Camera") { Transform = { Position = DetailsSpot } };
        var eye = new SceneObject("Eye", stage.Transform) { Transform = { LocalPosition = At(0, 2.7f, 12) } };
        eye.Transform.LookAt(DetailsSpot + At(0, .2f, 0));
        eye.Add<Camera>(static camera => (camera.FieldOfView, camera.CullingMask, camera.Far) = (26.5f, 1 << SceneLayers.Stage, 40));
        stage.Add<HeroStage>();
        stage.SetActive(false);
        return stage;
    }

    /// <summary>Takes on the colour of a hero who stands here. Those of other stages change nothing.</summary>
    public void Welcome(PlayableCharacter_InHeroDetailsPanel hero)
    {
        if (FlatDistance(hero.Transform.Position, DetailsSpot) > 1)
            return;
        _rarity = hero.characterSO.characterRarity;
        hall?.Tint(Theme.Rarity[(int)_rarity]);
    }

    /// <summary>Most visits to the camp never come here, so the hall is built when it is first seen.</summary>
    protected override void Created()
    {
        hall = HeroHall.Build(Transform);
        hall.Object.SetLayer(SceneLayers.Stage);
        hall.Tint(Theme.Rarity[(int)_rarity]);
    }
}
