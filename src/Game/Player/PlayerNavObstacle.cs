/// <summary>Keeps others at a distance that suits the player's size, on the ground below it.</summary>
public sealed class PlayerNavObstacle : Component
{
    private NavigationModel navigationModel = null!;
    private PlayerMovementModel movementModel = null!;
    private Player player = null!;

    public void Construct(PlayerModel playerModel) => (navigationModel, movementModel) = (playerModel.navigation, playerModel.movement);

    public void UpdateNavObstacleRadius()
    {
        navigationModel.avoidanceRadius = player.NavObstacleScaledRadius;
        navigationModel.colliderRadius = player.ColliderScaledRadius;
    }

    protected override void OnStart()
    {
        player = SceneObject.Get<Player>();
        UpdateNavObstacleRadius();
        Player.SkinConnected += OnSkinConnected;
    }

    protected override void OnLateUpdate()
    {
        // Far above any ground there is nobody to keep away.
        float height = MathF.Min(movementModel.CurGroundOffset, 1000);
        player.AvoidanceObstacle.Center = new Vector3(0, -height / Transform.Scale.Y, 0);
    }

    protected override void OnDestroy() => Player.SkinConnected -= OnSkinConnected;

    private void OnSkinConnected(object? sender, EventArgs args) => UpdateNavObstacleRadius();
}
