/// <summary>Metres that the player has swum, not counting the way up and down.</summary>
public sealed class SwimAchievement : Achievement
{
    /// <summary>Nobody swims so far in one frame: the player was put somewhere else.</summary>
    private const float Leap = 5;

    private PlayerMovementModel movement = null!;
    private Vector3 prevPlayerPosition;
    private bool prevIsSwimming;

    public void Construct(PlayerMovementModel movement) => this.movement = movement;

    protected override void OnInitializeAchievement() { }

    protected override void OnDestroyAchievement() { }

    protected override void OnUpdate()
    {
        bool isSwimming = PlayerSpawner.IsPlayerSpawned;
        var position = isSwimming ? movement.Position : Vector3.Zero;
        var way = position - prevPlayerPosition;
        float distance = MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));
        if (isSwimming && prevIsSwimming && distance is > 0 and < Leap) { CurProgress += distance; }
        (prevPlayerPosition, prevIsSwimming) = (position, isSwimming);
    }
}
