/// <summary>The meat on what is left of a creature. A large one feeds several.</summary>
public sealed class Carcass : FoodSource
{
    /// <summary>Half the width of a muzzle, metres.</summary>
    private const float lane = 0.15f;

    public override FoodTemplate_Legacy TemplateFood => FoodManager_Legacy.Required.IdToFoodTemplate[ItemTypeId.Meat];

    public override Vector3 Position => Body.Position;

    public override Vector3 Center => Body.MeshRenderer.WorldBounds.Center;

    private NPCDeadBody Body => field ??= SceneObject.Get<NPCDeadBody>();

    /// <summary>To the flesh that lies in the eater's way. Thin legs on the ground do not count.</summary>
    public override float ReachTowards(Vector3 eater)
    {
        if (Body.MeshRenderer.Mesh is not { } mesh) { return 0; }
        var middle = Center;
        var way = ((eater - middle) with { Y = 0 }).Normalized();
        var body = Body.MeshRenderer.Transform;
        float reach = 0;
        foreach (var vertex in mesh.Vertices)
        {
            var place = body.ToWorld(vertex) - middle;
            float aside = (place.X * way.Z) - (place.Z * way.X);
            if (place.Y > 0 && MathF.Abs(aside) < lane) { reach = MathF.Max(reach, Vector3.Dot(place, way)); }
        }
        return reach;
    }
}
