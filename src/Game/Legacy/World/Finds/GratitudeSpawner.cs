/// <summary>Keeps the bags in which allies hand over their thanks.</summary>
public sealed class GratitudeSpawner : Singleton<GratitudeSpawner>
{
    public Template template = null!;

    private readonly HashSet<SceneObject> spawned = [];
    private readonly Stack<SceneObject> pool = [];

    public Vector3 BagScale => template.Original.Transform.LocalScale;

    public SceneObject Spawn(Vector3 position, Quaternion rotation)
    {
        // The bag put away last is reused first; a new one is created under this spawner only when
        // the pool is empty.
        if (!pool.TryPop(out var bag)) { bag = template.Create(Transform); }
        bag.Transform.SetPose(position, rotation);
        bag.SetActive(true);
        spawned.Add(bag);
        return bag;
    }

    public void Unspawn(SceneObject bag)
    {
        // Only a bag that is out now gets past this, so a second call for the same bag cannot push
        // it twice and hand it to two callers.
        if (!spawned.Remove(bag)) { return; }
        bag.SetActive(false);
        pool.Push(bag);
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
