/// <summary>Stands still and looks at the player.</summary>
public sealed class AllyWatchState : SquadState_Legacy
{
    /// <summary>
    /// Raised at each entry with the state as sender. It is static, so a listener hears of every
    /// squad and stays referenced until it unsubscribes.
    /// </summary>
    public static event EventHandler? Entered;

    public override void Update(float deltaTime, float time)
    {
        foreach (var member in Squad.AliveMembers)
        {
            member.StateController.LookAt(FollowedPlayer.Position, deltaTime);
        }
    }

    public override Id GetId() => Id.Watch;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        foreach (var member in Squad.AliveMembers)
        {
            // Update only turns them, so a path left from before would carry them on.
            member.NavMeshAgent_Legacy.ResetPath();
        }
        Entered?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnExit() { }
}
