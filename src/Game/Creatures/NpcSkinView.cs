/// <summary>Lets a wild creature wear the skin that it is born with: the first child of its visible body.</summary>
public sealed class NpcSkinView : Component, INpcSkinView, ISpawnable
{
    private VfxTargetRegistry vfxTargetRegistry = null!;
    private Npc npc = null!;

    public void Construct(VfxTargetRegistry vfxTargetRegistry) => this.vfxTargetRegistry = vfxTargetRegistry;

    public void Initialize()
    {
        if (npc is not null) { return; }
        npc = SceneObject.Get<Npc>();
        var skin = npc.GraphicGo.Transform.Children[0].SceneObject;
        npc.ConnectSkin(skin);
        SkinFactory.Align(skin, Transform.Position.Y);
    }

    public void Spawn() => vfxTargetRegistry.Register(npc.VfxTarget, SkinWearer.Of(npc));

    public void Despawn() => vfxTargetRegistry.Unregister(npc.VfxTarget, SkinWearer.Of(npc));
}
