/// <summary>Tells the creature's model where the creature is.</summary>
public sealed class NpcMovement : Component, IInitializable
{
    private Npc npc = null!;

    public void Initialize() => npc = SceneObject.Get<Npc>();

    protected override void OnUpdate()
    {
        var model = npc.NpcModel.movement;
        model.Position = Transform.Position;
        model.Center = npc.MeshRenderer.WorldBounds.Center;
        model.Rotation = Transform.Rotation;
    }
}
