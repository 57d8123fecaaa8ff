/// <summary>Dresses the player.</summary>
public sealed class PlayerSkinFactory
{
    /// <param name="skin">What to wear.</param>
    /// <param name="player">Who wears it.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    public SceneObject Create(Skin skin, Player player, SceneObject? curSkin) => throw new NotImplementedException();

    public void Destroy(SceneObject skinGo, Player player) => throw new NotImplementedException();
}
