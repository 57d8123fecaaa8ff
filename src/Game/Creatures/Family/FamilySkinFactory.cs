/// <summary>Dresses the creatures of the family.</summary>
public sealed class FamilySkinFactory(Container container, VfxTargetRegistry vfxTargetRegistry) : SkinFactory(container, vfxTargetRegistry)
{
    /// <summary>The family wears its colours a little darker than the player, who may look just like it. Red loses least: the water takes enough of it.</summary>
    private static readonly Color shade = new(0.88f, 0.85f, 0.83f);

    /// <param name="skin">What to wear.</param>
    /// <param name="npc">Who wears it.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    public SceneObject Create(Skin skin, Npc npc, SceneObject? curSkin)
    {
        var skinGo = Create(skin, SkinWearer.Of(npc), npc.GraphicGo, curSkin);
        npc.SceneObject.Get<NavAgent>().Radius = skin.navAgentRadius;
        Align(skinGo, npc.Transform.Position.Y);
        npc.ConnectSkin(skinGo);
        npc.MeshRenderer.OwnMaterial.Color *= shade;
        return skinGo;
    }

    public void Destroy(SceneObject skinGo, Npc npc) => Destroy(skinGo, SkinWearer.Of(npc));
}
