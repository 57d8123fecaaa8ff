/// <summary>One find in the world, in sight or not.</summary>
public sealed class ResourceSpawnData : SpawnObjectData<Resource>, IMapObject
{
    public ResourceType type;

    /// <summary>Whether one could see something at a place.</summary>
    public Func<Vector3, bool> isInSight = null!;

    /// <summary>None for what was dropped.</summary>
    public ResourceSpawnPoint? spawnPoint;

    public Vector3 spawnPosition;
    public Quaternion spawnRotation;
    public bool wasDropped;

    /// <summary>It waits for the player for ever.</summary>
    public bool isRewardForBoss;

    /// <summary>Game time at which the drop came to rest; 0 before that.</summary>
    public float dropEndTime;

    /// <summary>The find is gone as soon as its view is.</summary>
    public bool needDestroy;

    public ResourceOrigin resourceOrigin;

    /// <summary>The spell that a scroll grants.</summary>
    public SpellManager.ScrollData? scrollData;

    /// <summary>Which of the two looks a key has; -1 for everything else.</summary>
    public int keyModelNumber = -1;

    /// <summary>A drop that has lain for too long.</summary>
    public bool IsExpired(float lifetime) => !isRewardForBoss && dropEndTime > 0 && Time.Now - dropEndTime > lifetime;

    public void Fill(ResourceSpawnPoint? point, Vector3 position, Quaternion rotation, ResourceType resourceType, bool forDrop, ResourceOrigin origin)
    {
        (spawnPoint, spawnPosition, spawnRotation) = (point, position, rotation);
        (type, resourceOrigin, wasDropped) = (resourceType, origin, forDrop);
        (isRewardForBoss, dropEndTime, needDestroy) = (false, 0, false);
        scrollData = type == ResourceType.Scroll ? Scroll.SelectSpell(origin) : null;
        keyModelNumber = type == ResourceType.Key ? Dice.Int(0, 2) : -1;
    }

    public override bool CheckVisibility() => spawnedObject is { GraphicSwitcher: var view }
        ? view.CurIsVisible || view.TargetIsVisible
        : isInSight(spawnPosition);

    public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);

    public Vector3 GetWorldPosition() => spawnedObject?.GetPosition() ?? spawnPosition;
}
