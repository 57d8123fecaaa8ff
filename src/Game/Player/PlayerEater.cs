using System.Threading;
using System.Threading.Tasks;
using Shoalkin.Engine.Animation;

/// <param name="success">Whether the food was eaten.</param>
/// <param name="food">Unset if there was nothing to eat.</param>
public delegate void EatingFinishedHandler(bool success, FoodModel? food);

/// <summary>Lets the player hunger, starve and eat. All that others want to know of it stands in the satiety model.</summary>
public sealed class PlayerEater : Component, IInitializable
{
    /// <summary>Metres to an opponent within which a meal is broken off.</summary>
    private const float dangerousDistance = 6;

    /// <summary>Seconds without getting nearer after which food is given up: something is in the way.</summary>
    private const float approachTime = 2.5f;

    /// <summary>Metres that count as getting nearer.</summary>
    private const float leastProgress = 0.5f;

    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");

    private readonly CancelableTask eatingTask = new();
    private PlayerSatietyModel playerSatiety = null!;
    private DamageTakerModel playerDamageTaker = null!;
    private PlayerMovementModel playerMovement = null!;
    private PlayerSatietyConfig satietyConfig = null!;
    private PlayerCombatModel playerCombat = null!;
    private NpcSystemModel npcSystemModel = null!;
    private Player player = null!;
    private EatingFinishedHandler? eatingFinishedCallback;

    public Animator? Animator => player.EngineAnimator.OrNull();

    /// <summary>Degrees per second.</summary>
    public float EatRotationSpeed => satietyConfig.eatRotationSpeed;

    /// <summary>Seconds that a meal takes.</summary>
    public float EatTime => satietyConfig.eatTime;

    /// <summary>Seconds in which a full player gets hungry.</summary>
    public float SatietyTime => satietyConfig.satietyTime;

    /// <summary>Seconds in which a healthy player starves.</summary>
    public float HungerTime => satietyConfig.hungerTime;

    public bool IsEating
    {
        get => playerSatiety.isEating;
        private set => playerSatiety.isEating = value;
    }

    /// <summary>How much of the meal is done, 0..1.</summary>
    public float NormalizedEatTime
    {
        get => playerSatiety.normalizedEatTime;
        private set => playerSatiety.normalizedEatTime = value;
    }

    public FoodModel? ConsumedFood
    {
        get => playerSatiety.consumedFood;
        private set => playerSatiety.consumedFood = value;
    }

    public void Construct(
        PlayerSatietyModel playerSatiety,
        PlayerCombatModel playerCombat,
        PlayerMovementModel playerMovement,
        PlayerSatietyConfig satietyConfig,
        NpcSystemModel npcSystemModel)
    {
        this.playerCombat = playerCombat;
        this.npcSystemModel = npcSystemModel;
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

    /// <param name="callback">Called at the end; at once when there is nothing to eat.</param>
    public void EatNearestFood(EatingFinishedHandler? callback)
    {
        if (ConsumedFood is not null || playerSatiety.NearestFoodToEat is not { } food)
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
        if (ConsumedFood is not null && IsInDanger()) { CancelEating(); }
        UpdateEatAbility();
    }

    protected override void OnDestroy()
    {
        if (IsEating) { CancelEating(); }
    }

    private void Hunger()
    {
        if (playerSatiety.CurSatiety <= 0 || IsEating) { return; }
        ChangeSatiety(-Time.Delta / SatietyTime * playerSatiety.maxSatiety);
    }

    private void Starve()
    {
        if (playerSatiety.CurSatiety != 0) { return; }
        float damage = Time.Delta / HungerTime * playerDamageTaker.MaxHealth;
        var hit = new DamageInfo(damage, DamageType.Physical, damageDealer: null, playerDamageTaker);
        player.DamageTaker.TakeDamage(ref hit);
    }

    /// <summary>A held key would begin the meal anew as soon as it is broken off, and never bite.</summary>
    private void UpdateEatAbility() =>
        playerSatiety.CanEat = playerDamageTaker.CurLifeState == EntityLifeState.Active && playerSatiety.NearestFoodToEat is not null && !IsInDanger();

    private bool IsInDanger() =>
        playerCombat.IsInCombat && npcSystemModel.FindNearestFighter(playerMovement.Position) is { } fighter && (fighter.movement.Position - playerMovement.Position).IsShorter(dangerousDistance);

    private async Task Eat(FoodModel food, CancellationToken cancellation)
    {
        ConsumedFood = food;
        float nearest = float.PositiveInfinity;
        for (float time = 0; time < approachTime && !playerSatiety.nearbyFood.Contains(food); time += Time.Delta)
        {
            float distance = Vector3.Distance(food.Center, playerMovement.Position);
            if (distance < nearest - leastProgress) { (nearest, time) = (distance, 0); }
            await Wait.Frame(cancellation);
        }
        if (!playerSatiety.nearbyFood.Contains(food))
        {
            CompleteEat(success: false);
            return;
        }
        IsEating = true;
        playerSatiety.NotifyEatingStarted(food);

        var way = food.Center - playerMovement.Position;
        while (Time.Delta == 0 || player.Movement.RotateToward(way, Time.Delta, EatRotationSpeed))
        {
            await Wait.Frame(cancellation);
        }

        Animator?.SetTrigger(eatHash);
        Animator?.SetBool(isEatingHash, true);
        while (NormalizedEatTime < 1)
        {
            NormalizedEatTime = Math.Min(NormalizedEatTime + (Time.Delta / EatTime), 1);
            await Wait.Frame(cancellation);
        }
        CompleteEat(success: true);
    }

    private void CompleteEat(bool success)
    {
        eatingTask.Cancel();
        IsEating = false;
        NormalizedEatTime = 0;
        Animator?.SetBool(isEatingHash, false);
        if (ConsumedFood is not { } food) { return; }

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
        ConsumedFood = null;
    }
}
