/// <summary>Goes to its food and eats it.</summary>
/// <param name="foodToEat">What the player has given it.</param>
/// <param name="endCallback">Hears once whether it was eaten.</param>
public sealed class FamilyMemberEatState(IFood foodToEat, Action<bool, IFood>? endCallback) : FamilyMemberState, IDiner
{
    private Meal meal = null!;

    /// <summary>Food that somebody is on its way to without having reserved it.</summary>
    public static HashSet<IFood> DelayedHold { get; } = [];

    public bool IsEatEnded => meal.IsEnded;

    NavAgent IDiner.Agent => Agent;

    Holder IDiner.Holder => FamilyMember.Holder;

    float IDiner.Radius => FamilyMember.NavAgentScaledRadius;

    float IDiner.EatDistanceOffset => FamilyMember.Scheme.eatDistanceOffset;

    bool IDiner.IsEatingAnimation => Animator.IsEatingAnimation;

    void IDiner.PlayEatAnimation() => Animator.PlayEatAnimation();

    void IDiner.StopEatAnimation() => Animator.StopEatAnimation();

    public override Id GetId() => Id.Eat;

    public void CompleteEatingInstantly() => meal.CompleteInstantly();

    public override void Update(float deltaTime)
    {
        meal.Update(deltaTime);
        if (!Agent.IsStopped) { UpdateSpeed(PlayerManager_Legacy.Required.speedMaximum, deltaTime); }
    }

    protected override void OnEnter()
    {
        if (!FamilyMember.Holder.CheckIsHeld(foodToEat)) { DelayedHold.Add(foodToEat); }
        meal = new Meal(this, foodToEat);
        meal.Begin(FamilyMember.StateController.MoveNavAreaMask);
        Agent.Speed = PlayerManager_Legacy.Required.speedMaximum;
    }

    protected override void OnExit()
    {
        Agent.Avoidance = AvoidanceQuality.High;
        bool isEaten = meal.End();
        DelayedHold.Remove(foodToEat);
        endCallback?.Invoke(isEaten, foodToEat);
    }
}
