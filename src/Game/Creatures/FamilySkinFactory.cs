/// <summary>Dresses the creatures of the family.</summary>
public sealed class FamilySkinFactory
{
    /// <param name="skin">What to wear.</param>
    /// <param name="npc">Who wears it.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    public SceneObject Create(Skin skin, Npc npc, SceneObject? curSkin) => throw new NotImplementedException();

    public void Destroy(SceneObject skinGo, Npc npc) => throw new NotImplementedException();
}
