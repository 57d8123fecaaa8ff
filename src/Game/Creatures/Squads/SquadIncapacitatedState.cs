/// <summary>A badly wounded member of the family limps away from the player and waits there until it has recovered.</summary>
public sealed class SquadIncapacitatedState(PlayerModel playerModel, FamilyManager familyManager) : SquadState
{
    public override Id GetId() => Id.Incapacitated;

    public override void Update(float deltaTime, float time) { }

    protected override void OnEnter()
    {
        if (Squad.AliveMembers is not [var member, ..]) { return; }
        var position = member.Transform.Position;
        var retreat = (position - playerModel.movement.Position).Normalized() * familyManager.retreatDistance;
        member.NavAgent.SetDestination(position + retreat, asyncPathCalculation: false, samplePosition: true);
        member.NavAgent.Speed = familyManager.lameSpeed;
    }
}
