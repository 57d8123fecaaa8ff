/// <summary>Tells the creature's model where the creature is.</summary>
public sealed class NpcMovement : Component, IInitializable
{
    private Npc npc = null!;

    public void Initialize() => npc = SceneObject.Get<Npc>();

    protected override void OnUpdate()
    {
        var model = npc.NpcModel.movement;
        model.Position = Transform.Position;
        // The whole box is worth its price only to whoever draws it, once all have moved.
        model.Center = npc.MeshRenderer.Transform.ToWorld(npc.MeshRenderer.LocalBounds.Center);
        model.Rotation = Transform.Rotation;
    }
}
