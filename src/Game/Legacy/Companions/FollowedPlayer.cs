/// <summary>The older generation's player, as those see it who go with it.</summary>
public static class FollowedPlayer
{
    public static Vector3 Position => Player.Transform.Position;

    /// <summary>Where it is heading; its object stays as it is.</summary>
    public static Quaternion Rotation => Player.Find<PlayerMovement>()?.Rotation ?? Player.Transform.Rotation;

    /// <summary>Where its camera looks.</summary>
    public static Vector3 View => (CameraUtils.MainCamera?.Transform ?? Player.Transform).Forward;

    /// <summary>Below 0 while it steps back.</summary>
    public static float ForwardSpeed => Player.Find<PlayerMovement>()?.CurForwardMoveSpeed ?? 0;

    /// <summary>It neither moves nor wants to.</summary>
    public static bool IsStopped => ForwardSpeed.NearlyEqual(0) && Tovik.Input.VertAxis.NearlyEqual(0);

    public static bool IsDigging => Player.Digger is { IsDigging: true };

    /// <summary>The room that it takes.</summary>
    public static float Radius
    {
        get
        {
            var scale = Player.Transform.Scale;
            return PlayerManager_Legacy.Required.ObstacleRadius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
        }
    }

    /// <summary>So far from the player its spouse strolls about at present, and with it everybody else.</summary>
    public static float WalkSpace =>
        FamilySpawner_Legacy.Instance?.SpawnedSpouse.OrNull()?.StateController.CurWalkSpace ?? FamilyManager_Legacy.Required.walkSpaceMaximum;

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;
}
