using Shoalkin.Engine.Graphics;
using Tovik;

/// <summary>
/// Whom or what the key that bites and eats is for: an opponent, a meal or nothing. It leads up to the opponent and bites it, the
/// camera keeps that in sight, and its panel wears the mark. This is decided here alone: once in a frame, and at once when the key
/// goes down.
/// </summary>
public sealed class PlayerOpponent : Component
{
    /// <summary>Metres from which on an opponent is given up in a fight.</summary>
    private const float farthest = 24;

    /// <summary>Metres within which the player sets out for whom it sees, and follows it behind a rock.</summary>
    private const float sight = 40;

    /// <summary>Seconds without the key after which an opponent is forgotten.</summary>
    private const float longestPause = 3;

    /// <summary>Degrees by which the player turns away from an opponent that it does not mean any more.</summary>
    private const float leastTurn = 45;

    /// <summary>Seconds for which it has to: one steers aside for many a reason.</summary>
    private const float turnTime = 0.3f;

    /// <summary>Metres ahead at which the player looks for whom it means: who is there comes before who is as far away to the side.</summary>
    private const float focus = 2;

    /// <summary>Metres from there within which somebody is meant in a fight.</summary>
    private const float nearness = 3;

    /// <summary>Metres within which the hungry go for somebody, too, and begin no meal.</summary>
    private const float nearby = 16;

    /// <summary>Metres by which it has to come nearer once the key was for a meal: else that would do now this and now that.</summary>
    private const float steadiness = 3;

    /// <summary>Metres by which an attacker has to be nearer than an opponent out of reach to come first: of two at hand the first falls first.</summary>
    private const float muchNearer = 5;

    /// <summary>Whoever is slower has stopped, metres per second.</summary>
    private const float leastSpeed = 1;

    /// <summary>Whoever is faster has set out again, and not only moved a bit nearer to its food, metres per second.</summary>
    private const float startingSpeed = 3;

    /// <summary>Seconds after which whoever has stopped wants to eat: before that the player presses the key for whom it has just shown.</summary>
    private const float stopTime = 0.5f;

    /// <summary>The share of its satiety or its health below which the player is hungry.</summary>
    private const float fullness = 0.8f;

    private PlayerCombatModel combat = null!;
    private PlayerSatietyModel satiety = null!;
    private NpcSystemModel creatures = null!;
    private CombatEntityRegistry combatants = null!;
    private PlayerMovementConfig movementConfig = null!;
    private MightManager might = null!;
    private Player player = null!;
    private BiteKey key = null!;
    private Func<NpcModel, bool> isLookedAt = null!;
    private Func<NpcModel, bool> isSeen = null!;
    private Func<NpcModel, bool> isAround = null!;
    private Func<NpcModel, bool> isNear = null!;
    private Func<NpcModel, bool> isAttacker = null!;

    /// <summary>Seconds for which the player has been turned away from its opponent. Whoever presses the key anew need not wait.</summary>
    private float turnedAwayFor;

    /// <summary>It turned away from its opponent as that struck: whoever gets out of the way of a blow does not choose where to.</summary>
    private bool isDodging;

    /// <summary>When the player last swam.</summary>
    private float swamAt;

    /// <summary>Why it is this one: the first of these that holds for anybody.</summary>
    public enum Reason
    {
        /// <summary>With the key held or in a fight: the player steers or looks to it, and not to the one before, nor only out of the way of a blow.</summary>
        TurnedTo = 1,

        /// <summary>It attacks the player, and is much nearer than the opponent before, who is out of reach.</summary>
        Attacker,

        /// <summary>It is the opponent already. It stays so until it is dead or far away, or the key rests: in a fight for a moment longer.</summary>
        Kept,

        /// <summary>It is nobody: the player eats, or will with the next press.</summary>
        Meal,

        /// <summary>It is within reach, whether it fights or not, and the nearest and straightest ahead of those who are.</summary>
        WithinReach,

        /// <summary>In a fight: it is the nearest who fights.</summary>
        NearestFighter,

        /// <summary>With the key held: the player has set out for it, since it looks at it or sees nobody else, and is not there yet.</summary>
        Hunted,

        /// <summary>There is nobody, and the key bites the water.</summary>
        None = 0,
    }

    public bool IsKeyHeld => key.IsHeld;

    public IMovementModel? Movement => combat.opponent is { } opponent ? combatants.DamageTakerToMovementModel.GetValueOrDefault(opponent) : null;

    public SkinnedMeshRenderer? Skin => combat.opponent is { } opponent ? BodyOf(opponent)?.SceneObject.Find<Npc>()?.MeshRenderer : null;

    private Vector3 Place => player.Transform.Position;

    private bool IsMealShown => combat.opponentReason == Reason.Meal;

    private bool IsMeatNear => satiety.NearestFoodToEat is { foodType: FoodType.FishMeat } && !IsMealFar;

    /// <summary>Only the held key leads to it, and only if there is nobody to bite.</summary>
    private bool IsMealFar => satiety.NearestFoodToEat is { } food && (food.Center - Place).IsLonger(PlayerFoodFinder.LongestReach);

    /// <summary>The key was held for it. Another opponent may be somebody who only looks on.</summary>
    private bool IsOpponentChosen => combat.opponentReason is Reason.TurnedTo or Reason.Kept or Reason.Hunted;

    public bool IsHungry => satiety.NormalizedSatiety < fullness || combat.damageTaker.CurHealth < combat.damageTaker.MaxHealth * fullness;

    public void Construct(PlayerCombatModel playerCombatModel, PlayerSatietyModel playerSatietyModel, NpcSystemModel npcSystemModel, CombatEntityRegistry combatEntityRegistry, PlayerMovementConfig playerMovementConfig, MightManager mightManager) =>
        (combat, satiety, creatures, combatants, movementConfig, might) = (playerCombatModel, playerSatietyModel, npcSystemModel, combatEntityRegistry, playerMovementConfig, mightManager);

    /// <summary>The player has a kill beside it that will be food in a moment.</summary>
    public bool IsSomebodyDyingHere()
    {
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (npc.combat.damageTaker.CurLifeState == EntityLifeState.Collapsing && (npc.movement.Position - Place).IsShorter(PlayerFoodFinder.LongestReach)) { return true; }
        }
        return false;
    }

    /// <summary>To be called in each frame in which the key to bite is held.</summary>
    public void Press()
    {
        bool isNew = !key.IsHeld;
        key.Press();
        if (!isNew) { return; }
        if (turnedAwayFor > 0) { turnedAwayFor = turnTime; }
        Choose();
    }

    protected override void OnCreate()
    {
        player = SceneObject.Get<Player>();
        key = new BiteKey(SceneObject.Get<PlayerDamageDealer>());
        isLookedAt = npc => IsMeant(npc, sight, isMiddleFree: false);
        isSeen = npc => IsMeant(npc, sight, isMiddleFree: true);
        isAttacker = npc => npc.combat.combatTarget == combat.damageTaker;
        isAround = npc => IsFair(npc) && (npc.movement.Position - Place).IsShorter(farthest) && !Cover.IsBetween(player.PlayerModel.movement, npc.movement, movementConfig.colliderLayerMask);
        isNear = npc => IsMeant(npc, nearby, isMiddleFree: true);
    }

    protected override void OnUpdate()
    {
        if (player.PlayerModel.movement.CurSpeed >= (IsMealShown ? startingSpeed : leastSpeed)) { swamAt = Time.Now; }
        Choose();
        combat.AttackTarget = combat.opponent is { } opponent && combat.attackRangeTargets.Contains(opponent) ? opponent : null;
    }

    private void Choose() => (combat.opponent, combat.opponentReason) = Weigh();

    private (DamageTakerModel? Opponent, Reason Why) Weigh()
    {
        if (satiety.consumedFood is not null) { return (null, Reason.Meal); }
        if (FindTurnedTo() is { } other) { return (other, Reason.TurnedTo); }
        if (IsThere(combat.opponent))
        {
            if (FindNearerAttacker() is { } attacker) { return (attacker, Reason.Attacker); }
            bool isOnTheWay = combat.opponentReason == Reason.Hunted && !combat.attackRangeTargets.Contains(combat.opponent!);
            // The hungry and the wounded do not swim past meat.
            if (isOnTheWay && IsHungry && !combat.IsInCombat && IsMeatNear) { return (null, Reason.Meal); }
            if (key.IsHeld || (combat.IsInCombat && key.RestsFor < longestPause && !isOnTheWay)) { return (combat.opponent, isOnTheWay ? Reason.Hunted : Reason.Kept); }
        }
        if (IsMealFirst()) { return (null, Reason.Meal); }
        if (FindWithinReach() is { } near) { return (near, Reason.WithinReach); }
        if (combat.IsInCombat && creatures.FindNearestFighter(Place) is { } fighter) { return (fighter.combat.damageTaker, Reason.NearestFighter); }
        if ((key.IsHeld || player.InputHandler.IsKeyHeld) && FindPrey() is { } prey) { return (prey.combat.damageTaker, Reason.Hunted); }
        return (null, IsMealFar ? Reason.Meal : Reason.None);
    }

    /// <summary>
    /// In a fight only while nobody is near. Else the hungry hold the key to eat, or the player waits for its kill to become food, or
    /// it has stopped at meat or holds the key on for it, hungry at any food or right at it, or it is hungry and on its way to meat, or
    /// it looks at nobody to go for.
    /// </summary>
    private bool IsMealFirst()
    {
        bool hasFood = satiety.NearestFoodToEat is not null && !IsMealFar;
        if (combat.IsInCombat) { return hasFood && HasTimeToEat(creatures.FindNearestFighter(Place)); }
        if ((player.InputHandler.IsHeldToEat && IsHungry) || IsSomebodyDyingHere()) { return true; }
        if (!hasFood) { return false; }
        bool isStill = Time.Now - swamAt > stopTime;
        bool isMeat = IsMeatNear;
        // Whoever has stopped with its mouth at somebody means that, and no plankton beside it.
        if (!isMeat && satiety.nearbyFood.Count == 0 && FindWithinReach() is { } near && combat.targetToAngle[near] < leastTurn) { return false; }
        // The full who began with a bite do not end up among plankton.
        if (!isMeat && !IsHungry && player.InputHandler.IsHeldToBite) { return false; }
        // Since its victory or a meal: whoever presses the key anew means whom it looks at.
        bool isHeldOn = player.InputHandler.IsKeyHeld && !key.IsHeld;
        return (isStill ? isMeat || IsHungry || satiety.nearbyFood.Count > 0 : isMeat && (IsHungry || isHeldOn)) || HasTimeToEat(FindAhead(isLookedAt) ?? (IsHungry ? null : FindAhead(isNear)));
    }

    /// <summary>The full go for the other in any case, the hungry if it is near.</summary>
    private bool HasTimeToEat(NpcModel? other) =>
        other is null || (IsHungry && !(other.movement.Position - Place).IsShorter(IsMealShown ? nearby - steadiness : nearby));

    /// <summary>Nobody goes on to somebody out of reach while another bites it.</summary>
    private DamageTakerModel? FindNearerAttacker()
    {
        if (!combat.IsInCombat || combat.attackRangeTargets.Contains(combat.opponent!) || Movement is not { } opponent) { return null; }
        var attacker = creatures.FindNearestEnemy(Place, isAttacker, isFighting: true);
        return attacker is not null && (attacker.movement.Position - Place).IsShorter((opponent.Position - Place).Length() - muchNearer) ? attacker.combat.damageTaker : null;
    }

    private DamageTakerModel? FindTurnedTo()
    {
        var way = FindWish();
        bool isTurnedAway = way is { } wish && !IsWayToOpponent(wish);
        isDodging = isTurnedAway && (isDodging || IsOpponentStriking());
        if (!isTurnedAway || isDodging || !(key.IsHeld || combat.IsInCombat))
        {
            turnedAwayFor = 0;
            return null;
        }
        turnedAwayFor += Time.Delta;
        // Before its first bite it may look at now this and now that one.
        if (turnedAwayFor < turnTime || !(key.IsHeld || IsOpponentChosen)) { return null; }
        var middle = Place + (way!.Value * focus);
        return creatures.FindNearestEnemy(middle, isFighting: combat.IsInCombat) is { } npc && (npc.movement.Position - middle).IsShorter(nearness) ? npc.combat.damageTaker : null;
    }

    private bool IsOpponentStriking() => combat.opponent is { } opponent && creatures.DamageTakerToNpcModel.TryGetValue(opponent, out var npc) && npc.combat.stun.isStriking;

    private bool IsWayToOpponent(Vector3 way) =>
        IsOpponentChosen
        && Movement is { } opponent
        && Angles.Between(way, (opponent.Position - Place) with { Y = 0 }) < leastTurn;

    /// <summary>Where the player steers or has turned the camera to. In a fight that also turns by itself, and to nobody else.</summary>
    private Vector3? FindWish()
    {
        var push = player.IsLed ? Vector2.Zero : Input.MoveInput;
        if (push == Vector2.Zero && IsOpponentChosen && !player.PersonCamera.Fight.IsLeftToHand) { return null; }
        return player.Movement.WayOf(push == Vector2.Zero ? Vector2.UnitY : push).Normalized();
    }

    /// <summary>The one with the highest rating.</summary>
    private DamageTakerModel? FindWithinReach()
    {
        DamageTakerModel? best = null;
        float highest = 0;
        foreach (var (target, priority) in combat.targetToPriority)
        {
            if ((best is null || priority > highest) && combat.attackRangeTargets.Contains(target)) { (best, highest) = (target, priority); }
        }
        return best;
    }

    /// <summary>The full who hold the key on go for somebody out of the picture, too: they may have backed off from it. Whoever swims on does not mean it.</summary>
    private NpcModel? FindPrey() => FindAhead(isLookedAt) ?? FindAhead(isSeen) ?? (IsHungry || key.IsTap || Input.MoveInput != Vector2.Zero ? null : FindAhead(isAround));

    private bool IsMeant(NpcModel npc, float farthest, bool isMiddleFree) =>
        IsFair(npc) && Glance.Means(player, npc.movement.Position, farthest, movementConfig.colliderLayerMask, isMiddleFree);

    /// <summary>To whomever a sign warns of leads only a new press, and no key that is still held after a meal or a fight.</summary>
    private bool IsFair(NpcModel npc) => !player.InputHandler.IsHeldOn || !creatures.NpcToSquad.TryGetValue(npc, out var squad) || might.IsFair(squad);

    private NpcModel? FindAhead(Func<NpcModel, bool> suits) =>
        creatures.FindNearestEnemy(Place + (player.Movement.WayOf(Vector2.UnitY).Normalized() * focus), suits);

    private bool IsThere(DamageTakerModel? other) =>
        other is { IsAlive: true } && BodyOf(other) is { } body && (body.Transform.Position - Place).IsShorter(combat.opponentReason == Reason.Hunted ? sight : farthest);

    private DamageTaker? BodyOf(DamageTakerModel other) => combatants.DamageTakerModelControllerMap.GetValueOrDefault(other).OrNull();
}
