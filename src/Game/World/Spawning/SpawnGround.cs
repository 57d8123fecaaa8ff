/// <summary>Finds places where things may come to lie: on the right ground, dry, not too steep, and with room for them.</summary>
public sealed class SpawnGround
{
    public required LayerMask Surface { get; init; }

    /// <summary>Of the surface only what is tagged like this.</summary>
    public required List<string> Tags { get; init; }

    /// <summary>Nothing lies on or in these either.</summary>
    public LayerMask Obstacles { get; init; }

    public LayerMask Water { get; init; }

    /// <summary>Steepest ground, degrees.</summary>
    public float MaxAngle { get; init; } = 180;

    /// <summary>Where the older generation's player can go with dry feet.</summary>
    public static SpawnGround OnLand(LayerMask surface, List<string> tags, float maxAngle) => new()
    {
        Surface = surface,
        Tags = tags,
        Obstacles = PlayerManager_Legacy.Required.ColliderLayerMask,
        Water = PlayerManager_Legacy.Required.WaterLayerMask,
        MaxAngle = maxAngle,
    };

    /// <summary>Tries places at random within a circle.</summary>
    /// <param name="middle">Of the circle.</param>
    /// <param name="radius">Ground is searched as far up and down as well.</param>
    /// <param name="attempts">At least one is made.</param>
    /// <param name="extents">Half the size of what shall lie there.</param>
    /// <param name="rotation">How it will lie.</param>
    /// <param name="place">On the ground.</param>
    public bool TryFindAround(Vector3 middle, float radius, int attempts, Vector3 extents, Quaternion rotation, out Vector3 place)
    {
        do
        {
            var way = Vector3.UnitZ.Rotate(Dice.Float(0, 360), Vector3.UnitY) * (radius * Dice.Float(0, 1));
            if (TryFindAt(middle + way, radius, extents, rotation, out place)) { return true; }
        }
        while (--attempts > 0);
        return false;
    }

    /// <summary>Looks straight below and above.</summary>
    /// <param name="origin">Near the ground.</param>
    /// <param name="reach">How far up and down the ground may be.</param>
    /// <param name="extents">Half the size of what shall lie there.</param>
    /// <param name="rotation">How it will lie.</param>
    /// <param name="place">On the ground.</param>
    public bool TryFindAt(Vector3 origin, float reach, Vector3 extents, Quaternion rotation, out Vector3 place)
    {
        place = default;
        var solid = Surface | Obstacles;
        var top = origin + new Vector3(0, reach, 0);
        if (Physics.AnyInBox(top, extents, rotation, solid)) { return false; }
        if (!Physics.CastRay(top, -Vector3.UnitY, 2 * reach, solid, out var ground)) { return false; }
        if (!Water.IsEmpty && Physics.CastRay(top, -Vector3.UnitY, ground.Distance, Water, out _, triggers: true)) { return false; }
        place = ground.Point;
        var surface = ground.Collider.SceneObject;
        return Surface.Contains(surface.Layer) && Tags.Contains(surface.Tag) && Angles.Between(ground.Normal, Vector3.UnitY) <= MaxAngle;
    }
}
