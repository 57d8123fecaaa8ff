/// <summary>Appears beside the player, unseen until there is room.</summary>
/// <param name="isTeleportToFollowPosition">Where the member belongs, and not with the spouse or the player itself.</param>
public sealed class FamilyMemberTeleportState(bool isTeleportToFollowPosition) : FamilyMemberState
{
    /// <summary>What stands in this part of a metre above the ground keeps the place.</summary>
    private const float roomHeight = 0.5f;

    private readonly Timer attemptCooldown = new(1, Timer.StartState.Expired);

    public bool TeleportEnded { get; private set; }

    private Vector3 Target
    {
        get
        {
            if (isTeleportToFollowPosition) { return Player.FollowerPositions.GetFollowPosition(FamilyMember.Transform); }
            bool isSpouse = FamilyMember.SaveData.schemeId == FamilyMemberScheme_Legacy.Id.Spouse;
            return isSpouse ? Player.Transform.Position : FamilySpawner_Legacy.Required.SpawnedSpouse!.Position;
        }
    }

    public override Id GetId() => Id.Teleport;

    public override void Update(float deltaTime)
    {
        if (TeleportEnded) { return; }
        attemptCooldown.Tick(deltaTime);
        if (!attemptCooldown.Expired) { return; }
        attemptCooldown.Restart();
        TryTeleport();
    }

    protected override void OnEnter() => Show(false);

    /// <summary>Whatever takes it from here, it is seen.</summary>
    protected override void OnExit() => Show(true);

    private void TryTeleport()
    {
        // Without any ground near the player there is no better place than the one where it is.
        if (!NavMeshUtils.SamplePositionIterative(Target, out var place, 5, 100, 4, NPCManager_Legacy.Required.GroundNavArea)) { return; }
        if (Physics.AnyInSphere(place.Position + new Vector3(0, roomHeight, 0), 0.01f, PlayerManager_Legacy.Required.ColliderLayerMask)) { return; }
        FamilyMember.StateController.StopTraverseNavLink();
        Agent.Warp(place.Position);
        FamilyMember.Transform.Rotation = Angles.FromEuler(0, Player.GraphicGO.Transform.Yaw);
        FamilyMember.Graphic.UpdateTransformIntantly();
        Show(true);
        TeleportEnded = true;
    }

    private void Show(bool isShown) => FamilyMember.AdultRenderer.Enabled = FamilyMember.CubRenderer.Enabled = isShown;
}
