using System.Threading;
using System.Threading.Tasks;
using Shoalkin.Engine.Animation;

/// <param name="success">Whether the food was eaten.</param>
/// <param name="food">Unset if there was nothing to eat.</param>
public delegate void EatingFinishedHandler(bool success, FoodModel? food);

/// <summary>Lets the player hunger, starve and eat. All that others want to know of it stands in the satiety model.</summary>
public sealed class PlayerEater : Component, IInitializable
{
    /// <summary>Metres to somebody it goes for, within which the player does not eat: hungry or wounded, and content.</summary>
    private const float huntingDistance = 10, farthestHunt = 16;

    /// <summary>Metres to an enemy that it looks at, within which whoever is full swims to that and not to its food.</summary>
    private const float bitingDistance = 14;

    /// <summary>The same for whom its quest asks.</summary>
    private const float questDistance = 35;

    /// <summary>Satiety from which on the player is content, 0..1.</summary>
    private const float contentment = 0.5f;

    /// <summary>The same for who is full.</summary>
    private const float fullness = 0.8f;

    /// <summary>The share of its health up to which it has need of a meal.</summary>
    private const float health = 0.8f;

    /// <summary>Metres to an opponent within which the key bites, and begins no meal.</summary>
    private const float fightingDistance = 16;

    /// <summary>Metres to an opponent within which a meal is broken off.</summary>
    private const float dangerousDistance = 6;

    /// <summary>Seconds after which food that was not reached is given up: something is in the way.</summary>
    private const float approachTime = 1.5f;

    /// <summary>Cosine of the angle from straight ahead within which the player goes for somebody.</summary>
    private const float huntingSector = 0.7f;

    /// <summary>Who is no prey of its quest is so near to its way at most, metres.</summary>
    private const float stalkingWidth = 3.5f;

    /// <summary>Slower than this it stalks nobody, metres per second.</summary>
    private const float stalkingSpeed = 1;

    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");

    private readonly CancelableTask eatingTask = new();
    private PlayerSatietyModel playerSatiety = null!;
    private DamageTakerModel playerDamageTaker = null!;
    private PlayerMovementModel playerMovement = null!;
    private PlayerSatietyConfig satietyConfig = null!;
    private PlayerCombatModel playerCombat = null!;
    private NpcSystemModel npcSystemModel = null!;
    private PlayerMovementConfig movementConfig = null!;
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

    /// <summary>There is a meal, or will be in a moment: whoever is hungry or wounded waits for whom it has killed.</summary>
    public bool HasMeal => playerSatiety.CanEat || (IsInNeed && IsSomebodyDyingHere());

    public FoodModel? ConsumedFood
    {
        get => playerSatiety.consumedFood;
        private set => playerSatiety.consumedFood = value;
    }

    private bool IsInNeed => playerSatiety.NormalizedSatiety < contentment || playerDamageTaker.CurHealth <= playerDamageTaker.MaxHealth * health;

    public void Construct(
        PlayerSatietyModel playerSatiety,
        PlayerCombatModel playerCombat,
        PlayerMovementModel playerMovement,
        PlayerSatietyConfig satietyConfig,
        NpcSystemModel npcSystemModel,
        PlayerMovementConfig movementConfig)
    {
        this.movementConfig = movementConfig;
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
        if (ConsumedFood is not null && IsFighting(dangerousDistance)) { CancelEating(); }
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

    private void UpdateEatAbility() =>
        playerSatiety.CanEat = playerDamageTaker.CurLifeState == EntityLifeState.Active && playerSatiety.NearestFoodToEat is not null && !IsHunting();

    /// <summary>It fights, or swims up to somebody: the same key eats and bites. Whoever stops at its food can eat it.</summary>
    private bool IsHunting()
    {
        var place = playerMovement.Position;
        if (player.Opponent.IsKeyForSomebody) { return true; }
        if (playerCombat.IsInCombat) { return IsFighting(fightingDistance); }
        if (ConsumedFood is not null) { return false; }
        bool wantsFood = playerSatiety.nearbyFood.Count > 0 || playerSatiety.NormalizedSatiety < fullness || IsInNeed;
        var hunt = QuestSpawner.Instance is { HasActiveQuest: true, ActiveQuest: HuntQuest quest } ? quest : null;
        bool isStalking = playerMovement.CurSpeed > stalkingSpeed;
        float distance = IsInNeed ? huntingDistance : farthestHunt;
        foreach (var npc in npcSystemModel.SpawnedNpcs)
        {
            var way = npc.movement.Position - place;
            if (!way.IsShorter(questDistance) || npc.combat.damageTaker.CurLifeState != EntityLifeState.Active) { continue; }
            bool isWanted = hunt?.IsLivingPrey(npc) == true;
            if (!wantsFood && IsEnemy(npc) && Glance.Means(player, npc.movement.Position, isWanted ? questDistance : bitingDistance, movementConfig.colliderLayerMask)) { return true; }
            if (!way.IsShorter(distance)) { continue; }
            float ahead = Vector3.Dot(way, playerMovement.Forward);
            bool isSought = isWanted && ahead > huntingSector * way.Length() && way.IsShorter(huntingDistance);
            if (isSought || (isStalking && ahead > 0 && (way - (playerMovement.Forward * ahead)).IsShorter(stalkingWidth) && IsEnemy(npc))) { return true; }
        }
        return false;
    }

    private bool IsSomebodyDyingHere()
    {
        foreach (var npc in npcSystemModel.SpawnedNpcs)
        {
            if (!npc.combat.damageTaker.IsAlive && (npc.movement.Position - playerMovement.Position).IsShorter(dangerousDistance)) { return true; }
        }
        return false;
    }

    private bool IsFighting(float distance) =>
        playerCombat.IsInCombat && npcSystemModel.FindNearestFighter(playerMovement.Position) is { } fighter && (fighter.movement.Position - playerMovement.Position).IsShorter(distance);

    private bool IsEnemy(NpcModel npc) => npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) && npcSystemModel.IsEnemy(squad);

    private async Task Eat(FoodModel food, CancellationToken cancellation)
    {
        ConsumedFood = food;
        for (float time = 0; time < approachTime && !playerSatiety.nearbyFood.Contains(food); time += Time.Delta)
        {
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
