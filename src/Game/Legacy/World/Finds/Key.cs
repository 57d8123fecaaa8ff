/// <summary>Opens a chest.</summary>
public sealed class Key : Resource_Legacy
{
    // A key looks like one of them.
    public SceneObject graphic1GO = null!;
    public SceneObject graphic2GO = null!;

    public override void Spawn(ResourceSpawnData spawnData, ResourceSpawnPoint? spawnPoint, UnspawnHandler unspawnCallback, ResourceOrigin origin)
    {
        // Both looks are set on every spawn, so none stays on from an earlier number; a number
        // other than 0 or 1 shows neither.
        graphic1GO.SetActive(spawnData.keyModelNumber == 0);
        graphic2GO.SetActive(spawnData.keyModelNumber == 1);
        base.Spawn(spawnData, spawnPoint, unspawnCallback, origin);
    }
}
