/// <summary>A chest of the older generation.</summary>
public sealed class Chest : Component
{
    /// <summary>Those that are in the world.</summary>
    public static List<Chest> Spawned { get; } = [];

    public void OpenAndUnspawn() => SceneObject.Destroy();

    protected override void OnEnable() => Spawned.Add(this);

    protected override void OnDisable() => Spawned.Remove(this);
}
