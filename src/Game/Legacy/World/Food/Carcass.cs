/// <summary>The meat on what is left of a creature. A large one feeds several.</summary>
public sealed class Carcass : FoodSource
{
    public override FoodTemplate_Legacy TemplateFood => FoodManager_Legacy.Required.IdToFoodTemplate[ItemTypeId.Meat];

    public override Vector3 Position => Body.Position;

    public override Vector3 Center => Body.MeshRenderer.WorldBounds.Center;

    private NPCDeadBody Body => field ??= SceneObject.Get<NPCDeadBody>();
}
