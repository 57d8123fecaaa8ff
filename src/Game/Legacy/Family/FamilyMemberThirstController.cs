/// <summary>Lets a member of the family drink.</summary>
public sealed class FamilyMemberThirstController : Component, IInitializable
{
    public event Action? quenchThirstEvent;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public bool CanDrink => FamilyMember.StateController.IsNotBusy;

    public bool IsDrinking => FamilyMember.StateController.CurStateId == FamilyMemberState.Id.Drink;

    public void Initialize() { }

    /// <summary>Whoever has something else to do goes thirsty.</summary>
    public void Drink(Vector3 drinkPosition)
    {
        if (CanDrink) { FamilyMember.StateController.Drink(drinkPosition, _ => quenchThirstEvent?.Invoke()); }
    }
}
