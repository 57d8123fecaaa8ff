/// <summary>Eats what the player has given it.</summary>
public sealed class CompanionEatState : SquadState_Legacy
{
    public IFood? FoodToEat { get; private set; }

    public bool IsEatEnded { get; private set; }

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Eat;

    /// <summary>For a companion that has something better to do. The food counts as eaten.</summary>
    public void CompleteEatingInstantly() => throw new NotImplementedException();

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();

    /// <param name="foodToEat">Where it goes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    public sealed class StateEnterArgs(IFood foodToEat, Action<bool, IFood>? endCallback) : DefaultStateEnterArgs
    {
        public IFood FoodToEat { get; } = foodToEat;

        public Action<bool, IFood>? EndCallback { get; } = endCallback;
    }
}
