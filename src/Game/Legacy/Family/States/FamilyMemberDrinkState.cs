/// <summary>Drinks beside the player.</summary>
/// <param name="drinkPosition">From where the water can be reached.</param>
/// <param name="endCallback">Hears how far it got, 0..1.</param>
public sealed class FamilyMemberDrinkState(Vector3 drinkPosition, FamilyMemberDrinkState.DrinkEndHandler? endCallback) : FamilyMemberState
{
    public delegate void DrinkEndHandler(float drinkNormalizedTime);

    public Vector3 DrinkPosition { get; } = drinkPosition;

    public DrinkEndHandler? EndCallback { get; } = endCallback;

    public bool IsDrinkEnded { get; private set; }

    public override Id GetId() => Id.Drink;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}
