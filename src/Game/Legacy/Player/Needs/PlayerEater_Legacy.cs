/// <summary>How the older generation's player eats. It knows no hunger: food heals it, and poison hurts.</summary>
public sealed class PlayerEater_Legacy : Component, IInitializable
{
    /// <summary>So deep the teeth go into the meat, metres.</summary>
    private const float bite = 0.15f;

    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");
    private static readonly AnimatorHash eatEnterHash = new("EatEnter");

    private Player_Legacy player = null!;
    private PlayerIntake meal = null!;
    private EatEventHandler? endEatingCallback;
    private (bool CanEat, bool IsHungry) ability;
    private bool wasAdAsked;

    /// <param name="food">What it was.</param>
    /// <param name="satietyDelta">None: there is no hunger.</param>
    /// <param name="thirstDelta">None either.</param>
    /// <param name="wasCured">The player is better off than before.</param>
    public delegate void AteFoodHandler(IFood food, float satietyDelta, float thirstDelta, bool wasCured);

    public delegate void EatEventHandler(bool success, IFood food);

    public static event EventHandler<EatingEventArgs>? eating;

    public static event AteFoodHandler? ateEvent;

    public static event EventHandler? eatingCanceled;

    public static event Action? updateEatAbilityEvent;

    /// <summary>Only the wounded are.</summary>
    public bool IsHungry => !player.DamageTaker.CurHealthPart.NearlyEqual(1);

    public bool IsEating => FoodBeingEaten is not null;

    /// <summary>Progress of the meal, 0..1.</summary>
    public float NormalizedEatTime => meal?.Progress ?? 0;

    public IFood? FoodBeingEaten { get; private set; }

    /// <summary>How far before the player its mouth comes to the ground.</summary>
    private float MouthReach => ((player.MouthDrinkPosition.Position - player.Transform.Position) with { Y = 0 }).Length();

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        meal = new PlayerIntake(player, eatHash, isEatingHash, eatEnterHash);
        FoodSpawner_Legacy.Unspawned += OnItemUnspawned;
        FoodSource.changeActiveStateEvent += OnFoodSourceSwitched;
    }

    /// <summary>There is food at the player's feet or in its mouth, and ground below them.</summary>
    public bool CanEat() =>
        player.Movement.IsGrounded
        && (player.FoodFinder.HasAvailableFood || (player.Picker.PickedItem is Food_Legacy food && player.FoodFinder.CanBeEaten(food)));

    /// <param name="food">Near the player.</param>
    /// <param name="callback">Hears whether it was eaten.</param>
    public void Eat(IFood food, EatEventHandler? callback)
    {
        if (IsEating || !player.FoodFinder.CanBeEaten(food))
        {
            callback?.Invoke(false, food);
            return;
        }
        (endEatingCallback, FoodBeingEaten) = (callback, food);
        wasAdAsked = false;
        var way = (food.Center - player.Transform.Position) with { Y = 0 };
        float reach = food.ReachTowards(player.Transform.Position);
        float steps = way.Length() - reach - MouthReach;
        // What one can stand over may as well lie between the paws.
        meal.Start(way, reach > 0 ? steps + bite : MathF.Max(steps, 0));
        eating?.Invoke(this, new EatingEventArgs(food as Food_Legacy));
    }

    public void CancelEat() => CompleteEat(false);

    public void CompleteEat(bool success)
    {
        if (FoodBeingEaten is not { } food) { return; }
        FoodBeingEaten = null;
        meal.Stop();
        if (success)
        {
            food.CountAsEaten();
            ApplyFoodEffect(food);
        }
        else { eatingCanceled?.Invoke(this, EventArgs.Empty); }
        var callback = endEatingCallback;
        endEatingCallback = null;
        callback?.Invoke(success, food);
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        if (meal.Update(Time.Delta, Tuning.eatTime)) { CompleteEat(true); }
        if (AdManager_Legacy.Instance is { eatAd: true } ads && !wasAdAsked && NormalizedEatTime > 0.5f)
        {
            wasAdAsked = true;
            ads.ShowSkippableAd();
        }
        // Whoever is healed has no use for a meal that still lies there.
        var now = (CanEat(), IsHungry);
        if (now == ability) { return; }
        ability = now;
        updateEatAbilityEvent?.Invoke();
    }

    protected override void OnDestroy()
    {
        FoodSpawner_Legacy.Unspawned -= OnItemUnspawned;
        FoodSource.changeActiveStateEvent -= OnFoodSourceSwitched;
        CancelEat();
    }

    private void ApplyFoodEffect(IFood food)
    {
        var body = player.DamageTaker;
        float health = body.CurHealth;
        float change = food.Health * body.MaxHealth / 100;
        if (change > 0) { body.Heal(change); }
        else if (change < 0) { body.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.Poison, -change, null); }
        ateEvent?.Invoke(food, 0, 0, body.CurHealth > health);
    }

    /// <summary>Somebody took it away from under its nose.</summary>
    private void OnItemUnspawned(Item item)
    {
        if (item == FoodBeingEaten) { CancelEat(); }
    }

    private void OnFoodSourceSwitched(FoodSource source)
    {
        if (source == FoodBeingEaten && !source.IsActive) { CancelEat(); }
    }

    /// <param name="food">None when it comes out of a <see cref="FoodSource"/>.</param>
    public readonly record struct EatingEventArgs(Food_Legacy? food);
}
