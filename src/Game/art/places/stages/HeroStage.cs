namespace Game;

/// <summary>The camp's second camera and its scenery: a dark hall with a stand for one hero, lit in the colour of his rarity.</summary>
public sealed class HeroStage : Component
{
    /// <summary>Place of the hero on the details screen. It's far away from everything else on the same layer.</summary>
    public static readonly Vector3 DetailsSpot = At(120, 0, 0);

    public HeroHall? hall;

    Rarity _rarity;

    /// <summary>Creates the stage, which is hidden at first. Its camera shows the hero in the upper half of the screen.</summary>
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

    /// <summary>Lights the hall in the colour of the hero's rarity. Does nothing if the hero stands on another stage.</summary>
    public void Welcome(PlayableCharacter_InHeroDetailsPanel hero)
    {
        if (FlatDistance(hero.Transform.Position, DetailsSpot) > 1)
            return;
        _rarity = hero.characterSO.characterRarity;
        hall?.Tint(Theme.Rarity[(int)_rarity]);
    }

    /// <summary>Builds the hall when the stage is first shown, and not before, because most visits to the camp never open it.</summary>
    protected override void Created()
    {
        hall = HeroHall.Build(Transform);
        hall.Object.SetLayer(SceneLayers.Stage);
        hall.Tint(Theme.Rarity[(int)_rarity]);
    }
}
