/// <summary>Lets a combatant stun and be stunned.</summary>
public abstract class StunController : Component
{
    public StunModel StunModel { get; private set; } = null!;

    public void Setup(StunModel stunModel, DamageTakerModel damageTakerModel, DamageDealerModel damageDealerModel) => throw new NotImplementedException();

    public void InflictStun(DamageTakerModel target, StunModel.StunType stunType, float time) => throw new NotImplementedException();

    public void InflictStun(StunModel receiver, StunModel.StunType stunType, float time) => throw new NotImplementedException();

    public void RemoveStun() => throw new NotImplementedException();
}
