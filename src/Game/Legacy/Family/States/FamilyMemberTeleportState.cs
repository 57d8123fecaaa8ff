/// <summary>Appears beside the player.</summary>
/// <param name="isTeleportToFollowPosition">Where the member belongs, and not with the spouse or the player itself.</param>
public sealed class FamilyMemberTeleportState(bool isTeleportToFollowPosition) : FamilyMemberState
{
    public bool IsTeleportToFollowPosition { get; } = isTeleportToFollowPosition;

    public bool TeleportEnded { get; private set; }

    public override Id GetId() => Id.Teleport;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}
