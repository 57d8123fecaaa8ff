/// <summary>Goes to what the player has given it, and eats it.</summary>
public sealed class CompanionEatState : CompanionState, IDiner
{
    /// <summary>
    /// Set in OnBegin, so IsOver and CompleteEatingInstantly must not be used before the state is
    /// entered.
    /// </summary>
    private Meal meal = null!;
    private Action<bool, IFood>? endCallback;
    private AvoidanceQuality prevAvoidance;
    private float prevAcceleration;

    public IFood FoodToEat { get; private set; } = null!;

    /// <summary>
    /// True once the meal finds no place to eat from, loses the food to somebody else, or is eaten
    /// or out of time and the eating animation has stopped.
    /// </summary>
    public override bool IsOver => meal.IsEnded;

    NavAgent IDiner.Agent => Agent;

    Holder IDiner.Holder => Companion.Holder;

    float IDiner.Radius => Companion.NavAgentScaledRadius;

    float IDiner.EatDistanceOffset => Companion.AllyScheme!.eatDistanceOffset;

    bool IDiner.IsEatingAnimation => Companion.AnimatorController.IsEatingAnimation;

    void IDiner.PlayEatAnimation() => Companion.AnimatorController.PlayEatAnimation();

    void IDiner.StopEatAnimation() => Companion.AnimatorController.StopEatAnimation();

    public override Id GetId() => Id.Eat;

    /// <summary>For a companion that has something better to do. The food counts as eaten.</summary>
    public void CompleteEatingInstantly() => meal.CompleteInstantly();

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        // The state can only be entered with its own kind of arguments; others fail at this cast.
        var args = (StateEnterArgs)enterArgs;
        (FoodToEat, endCallback) = (args.FoodToEat, args.EndCallback);
        (prevAcceleration, prevAvoidance) = (Agent.Acceleration, Agent.Avoidance);
        meal = new Meal(this, FoodToEat);
        // Has to follow the saving of the agent's values: Begin sets the avoidance to None, and
        // OnExit would otherwise restore that.
        meal.Begin(Squad.MoveNavAreaMask);
        Agent.Speed = Companion.SpeedMaximum;
        Agent.Acceleration = Companion.StateController.Acceleration;
        Agent.AutoBraking = true;
    }

    protected override void OnUpdate(float deltaTime) => meal.Update(deltaTime);

    protected override void OnExit()
    {
        (Agent.Acceleration, Agent.Avoidance) = (prevAcceleration, prevAvoidance);
        // Ends the meal before the callback, which therefore hears of food that the holder has
        // already let go. Left after 3 of 4 seconds of eating, progress is 0.75 and the callback
        // gets false; only full progress gives true.
        bool isEaten = meal.End();
        endCallback?.Invoke(isEaten, FoodToEat);
    }

    /// <param name="foodToEat">Where it goes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    public sealed class StateEnterArgs(IFood foodToEat, Action<bool, IFood>? endCallback) : DefaultStateEnterArgs
    {
        public IFood FoodToEat { get; } = foodToEat;

        public Action<bool, IFood>? EndCallback { get; } = endCallback;
    }
}
