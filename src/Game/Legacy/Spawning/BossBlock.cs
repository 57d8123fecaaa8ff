using System.Globalization;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Keeps a player out of the land of a boss that it is not grown enough for. Who is inside already may leave.</summary>
public sealed class BossBlock : Component
{
    /// <summary>Distances over which the label fades.</summary>
    public Vector2 visibilityLerpRange = new(20, 80);

    private int prevLevel;

    public static List<BossBlock> Instances { get; } = [];

    /// <summary>The label, whose object is only there while it has something to say.</summary>
    public CanvasGroup? CanvasGroup { get; init; }

    /// <summary>They say the level that the player needs.</summary>
    public TextParameters? LevelLockParams { get; init; }

    private SceneObject? Barrier => field ??= FindInChildren<Collider>(inactive: true)?.SceneObject;

    private float DistanceToCamera => ((CameraPosition - Transform.Position) with { Y = 0 }).Length();

    private static Vector3 CameraPosition => CameraUtils.MainCamera?.Transform.Position ?? default;

    private static int BlockLevel => EnemySpawner_Legacy.Instance?.BossUnlockLevel ?? 0;

    private bool NeedsToBeActive =>
        PlayerSpawner_Legacy.IsPlayerSpawned
        && DistanceToCamera < (CameraUtils.MainCamera?.Find<PlayerCamera>()?.ViewDistance ?? float.MaxValue)
        && PlayerManager_Legacy.Required.level < BlockLevel
        && EnemySpawner_Legacy.Required.IsBossSpawned;

    protected override void OnStart()
    {
        Instances.Add(this);
        Refresh();
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDestroy() => Instances.Remove(this);

    private void Refresh()
    {
        if (BlockLevel != prevLevel)
        {
            prevLevel = BlockLevel;
            LevelLockParams?.Set("var", prevLevel.ToString(CultureInfo.InvariantCulture));
        }
        bool isActive = NeedsToBeActive;
        Barrier?.SetActive(isActive && BossZone.Instance is not { IsPlayerInside: true });
        if (CanvasGroup is null) { return; }
        CanvasGroup.SceneObject.SetActive(isActive);
        float range = visibilityLerpRange.Y - visibilityLerpRange.X;
        CanvasGroup.Alpha = range == 0 ? 1 : 1 - Math.Clamp((DistanceToCamera - visibilityLerpRange.X) / range, 0, 1);
    }
}
