/// <summary>A shelter in the rocks, where the player comes into the world.</summary>
public sealed class Cave : Component
{
    public static List<Cave> SimpleCaves { get; } = [];

    public static List<Cave> BossCaves { get; } = [];

    public bool ForBoss { get; init; }

    /// <summary>Below this level the player appears elsewhere, if it can.</summary>
    public int MinPlayerLevel { get; set; } = 1;

    public required PlayerSpawnPoint PlayerSpawnPoint { get; init; }

    /// <summary>The older generation's creatures flee from here to <see cref="NPCEscapeEndPoint"/>.</summary>
    public SceneObject? NPCEscapeStartPoint { get; init; }

    public SceneObject? NPCEscapeEndPoint { get; init; }

    private List<Cave> Kind => ForBoss ? BossCaves : SimpleCaves;

    protected override void OnCreate() => Kind.Add(this);

    protected override void OnDestroy() => Kind.Remove(this);
}
