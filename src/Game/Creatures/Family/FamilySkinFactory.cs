/// <summary>Dresses the creatures of the family.</summary>
public sealed class FamilySkinFactory(Container container, VfxTargetRegistry vfxTargetRegistry) : SkinFactory(container, vfxTargetRegistry)
{
    /// <param name="skin">What to wear.</param>
    /// <param name="npc">Who wears it.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    public SceneObject Create(Skin skin, Npc npc, SceneObject? curSkin)
    {
        var skinGo = Create(skin, SkinWearer.Of(npc), npc.GraphicGo, curSkin);
        npc.SceneObject.Get<NavAgent>().Radius = skin.navAgentRadius;
        Align(skinGo, npc.Transform.Position.Y);
        npc.ConnectSkin(skinGo);
        return skinGo;
    }

    public void Destroy(SceneObject skinGo, Npc npc) => Destroy(skinGo, SkinWearer.Of(npc));
}
