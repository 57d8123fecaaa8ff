/// <summary>Goes to its food and eats it.</summary>
/// <param name="foodToEat">Reserved already.</param>
/// <param name="endCallback">Hears once whether it was eaten.</param>
public sealed class FamilyMemberEatState(IFood foodToEat, Action<bool, IFood>? endCallback) : FamilyMemberState
{
    /// <summary>Food that somebody is on its way to without having reserved it.</summary>
    public static HashSet<IFood> DelayedHold { get; } = [];

    public IFood FoodToEat { get; } = foodToEat;

    public Action<bool, IFood>? EndCallback { get; } = endCallback;

    public bool IsEatEnded { get; private set; }

    public override Id GetId() => Id.Eat;

    public void CompleteEatingInstantly() => throw new NotImplementedException();

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}
