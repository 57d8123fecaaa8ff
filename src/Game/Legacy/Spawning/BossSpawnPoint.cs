/// <summary>Where the boss stands, with places for its convoy to both sides.</summary>
public sealed class BossSpawnPoint : OwnableObject<SquadSpawnData, BossSpawnPoint>
{
    /// <summary>Children of the point. Each stands for its mirror image, too.</summary>
    public List<SceneObject> ConvoyPointGOs { get; init; } = [];

    public override Vector3 Position => Transform.Position;

    /// <summary>The places take turns on both sides. Whoever comes after the last stands where the first does.</summary>
    public (Vector3 Position, Quaternion Rotation) GetConvoyPoint(int index)
    {
        if (ConvoyPointGOs.Count == 0) { return (Position, Transform.Rotation); }
        var marker = ConvoyPointGOs[index / 2 % ConvoyPointGOs.Count].Transform;
        if (index % 2 == 0) { return (marker.Position, marker.Rotation); }
        var mirrored = marker.LocalPosition with { X = -marker.LocalPosition.X };
        return (Transform.ToWorld(mirrored), Transform.Rotation * Angles.FromEuler(0, -Angles.ToEuler(marker.LocalRotation).Y));
    }

    /// <summary>The markers are nothing to be seen.</summary>
    protected override void OnStart()
    {
        foreach (var child in Transform.Children)
        {
            child.SceneObject.SetActive(false);
        }
    }
}
