using System.Threading;
using System.Threading.Tasks;

/// <summary>Lets the player hunger, starve and eat. All that others want to know of it stands in the satiety model.</summary>
public sealed class PlayerEater : Component, IInitializable
{
    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");

    private readonly CancelableTask eatingTask = new();
    private PlayerSatietyModel playerSatiety = null!;
    private DamageTakerModel playerDamageTaker = null!;
    private PlayerMovementModel playerMovement = null!;
    private PlayerSatietyConfig satietyConfig = null!;
    private Player player = null!;
    private Action<bool, FoodModel?>? eatingFinishedCallback;

    public void Construct(
        PlayerSatietyModel playerSatiety,
        PlayerCombatModel playerCombat,
        PlayerMovementModel playerMovement,
        PlayerSatietyConfig satietyConfig)
    {
        this.playerSatiety = playerSatiety;
        playerDamageTaker = playerCombat.damageTaker;
        this.playerMovement = playerMovement;
        this.satietyConfig = satietyConfig;
    }

    public void Initialize()
    {
        player = SceneObject.Get<Player>();
        UpdateEatAbility();
    }

    /// <param name="callback">Told at the end whether the food was eaten; at once, and without food, when there is nothing to eat.</param>
    public void EatNearestFood(Action<bool, FoodModel?>? callback)
    {
        if (playerSatiety.isEating || playerSatiety.NearestFoodToEat is not { } food)
        {
            callback?.Invoke(false, null);
            return;
        }
        eatingFinishedCallback = callback;
        eatingTask.Start(cancellation => Eat(food, cancellation));
    }

    public void CancelEating() => CompleteEat(success: false);

    /// <summary>Returns the change that there was room for.</summary>
    public float ChangeSatiety(float delta)
    {
        float satiety = playerSatiety.CurSatiety;
        playerSatiety.CurSatiety = Math.Clamp(satiety + delta, 0, playerSatiety.maxSatiety);
        return playerSatiety.CurSatiety - satiety;
    }

    protected override void OnUpdate()
    {
        if (playerDamageTaker.CurLifeState == EntityLifeState.Active && Time.Delta > 0)
        {
            Hunger();
            Starve();
        }
        UpdateEatAbility();
    }

    protected override void OnDestroy()
    {
        if (playerSatiety.isEating) { CancelEating(); }
    }

    private void Hunger()
    {
        if (playerSatiety.CurSatiety <= 0 || playerSatiety.isEating) { return; }
        ChangeSatiety(-Time.Delta / satietyConfig.satietyTime * playerSatiety.maxSatiety);
    }

    private void Starve()
    {
        if (playerSatiety.CurSatiety != 0) { return; }
        float damage = Time.Delta / satietyConfig.hungerTime * playerDamageTaker.MaxHealth;
        var hit = new DamageInfo(damage, DamageType.Physical, damageDealer: null, playerDamageTaker);
        player.DamageTaker.TakeDamage(ref hit);
    }

    private void UpdateEatAbility() =>
        playerSatiety.CanEat = playerDamageTaker.CurLifeState == EntityLifeState.Active && playerSatiety.NearestFoodToEat is not null;

    private async Task Eat(FoodModel food, CancellationToken cancellation)
    {
        playerSatiety.consumedFood = food;
        playerSatiety.isEating = true;
        playerSatiety.NotifyEatingStarted(food);

        var way = food.Center - playerMovement.Position;
        while (Time.Delta == 0 || player.Movement.RotateToward(way, Time.Delta, satietyConfig.eatRotationSpeed))
        {
            await Wait.Frame(cancellation);
        }

        player.EngineAnimator.OrNull()?.SetTrigger(eatHash);
        player.EngineAnimator.OrNull()?.SetBool(isEatingHash, true);
        while (playerSatiety.normalizedEatTime < 1)
        {
            playerSatiety.normalizedEatTime = Math.Min(playerSatiety.normalizedEatTime + (Time.Delta / satietyConfig.eatTime), 1);
            await Wait.Frame(cancellation);
        }
        CompleteEat(success: true);
    }

    private void CompleteEat(bool success)
    {
        eatingTask.Cancel();
        playerSatiety.isEating = false;
        playerSatiety.normalizedEatTime = 0;
        player.EngineAnimator.OrNull()?.SetBool(isEatingHash, false);
        if (playerSatiety.consumedFood is not { } food) { return; }

        if (success)
        {
            food.Eat();
            float satietyDelta = ChangeSatiety(food.satiety);
            player.DamageTaker.Heal(food.hp);
            playerSatiety.NotifyEatingFinished(food, satietyDelta);
        }
        else { playerSatiety.NotifyEatingCanceled(food); }

        var callback = eatingFinishedCallback;
        eatingFinishedCallback = null;
        callback?.Invoke(success, food);
        playerSatiety.consumedFood = null;
    }
}
