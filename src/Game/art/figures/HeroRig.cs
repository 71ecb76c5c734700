namespace Game;

/// <summary>Builds the model of a hero, which contains all pieces in all variants. At first only the bare body is shown.</summary>
static class HeroRig
{
    /// <summary>Name of the model that all heroes get their skeleton and default colours from.</summary>
    public const string Body = "Hero";

    public static void Build(SceneObject model)
    {
        var body = Model.Get(Body);
        var animator = ModelLimbs.AddTo(model, body);
        var combined = new SceneObject("Combined Mesh", model.Transform).Add<FigureRenderer>(renderer => renderer.Material = new("Hero"));
        model.Add<MeshCombiner>(combiner => (combiner.Body, combiner.Combined) = (body, combined));
        model.Add<MeshCombineTagCopier>();
        model.Get<Character_Object_References>()!.shader.Add(combined);

        var rig = model.Add<ModularCharacterManager>();
        var nodes = new Dictionary<string, Transform>();
        foreach (var group in ModularCharacterManager.Groups)
        {
            string node = group.Node ?? "Torso_Attachment";
            if (nodes.ContainsKey(node))
                continue;
            nodes[node] = new SceneObject(node, model.Transform).Transform;
            var side = HeroParts.KindOf(group.Part).side;
            foreach (var variant in HeroParts.Of(group.Part))
            {
                new SceneObject(variant.Name, nodes[node]).Add<FigurePart>(part =>
                    (part.Model, part.Side, part.IsSlender) = (variant, side, group.Gender == Gender.Female));
            }
        }
        rig.torsoAttachmentParts = [.. nodes["Torso_Attachment"].Children.Select(static part => part.Object)];
        rig.SetupNewCharacter(Gender.Male, BareMaterial(body));
        model.Add<EquipmentManager>();
        model.Add<WeaponTrailController>();
    }

    /// <summary>Returns the colours of a hero who has no look and no armour yet.</summary>
    static Material BareMaterial(Model body)
    {
        var material = new Material("Hero");
        foreach (var (paint, property) in FigurePart.Surfaces)
            material.Set(property, body.Paints[paint]);
        return material;
    }
}
