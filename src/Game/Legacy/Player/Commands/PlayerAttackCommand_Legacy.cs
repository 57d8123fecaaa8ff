/// <summary>Turns to a target, runs up to it and strikes it.</summary>
public sealed class PlayerAttackCommand_Legacy : PlayerAttackCommandBase
{
    /// <summary>Metres from its middle to its teeth: nearer than that it only treads on the other.</summary>
    private const float length = 1;

    /// <summary>Metres that it covers in the leap of the blow itself.</summary>
    private const float leap = 0.8f;

    /// <summary>Metres that it slides on after its last step.</summary>
    private const float slide = 0.35f;

    /// <summary>Seconds after which it strikes from where it is.</summary>
    private const float patience = 0.7f;

    /// <summary>Metres that it swims ashore by itself.</summary>
    private const float nearShore = 20;

    /// <summary>Metres from deep water at which it waits for whoever is in there.</summary>
    private const float brink = 0.5f;

    private NPC_Legacy? target;
    private float startTime;

    /// <summary>The stick at the press of the key: whoever pushes it no other way wants to bite first.</summary>
    private Vector2 oldPush;

    /// <summary>The stick as the key went down, unless it is held since the last blow.</summary>
    private Vector2? newPush;

    public override bool CanBeExecuted => Player.DamageDealer.CanAttack() || (IsSwimming && Player.Opponent.Current is not null);

    /// <summary>Whom it has set out for, until its teeth are in.</summary>
    public NPC_Legacy? Prey => IsExecuting && !WasHitRegistered && target is { DamageTaker.IsAlive: true } ? target : null;

    public override Vector2 Steering => IsExecuting && !WasHitRegistered && Input.MoveInput == oldPush ? Vector2.Zero : Input.MoveInput;

    /// <summary>Where it runs if nobody steers it: up to its target, until the blow has landed. Whoever runs from it turns round on the run.</summary>
    public Vector3? Approach
    {
        get
        {
            if (!IsExecuting || WasHitRegistered || Steering != Vector2.Zero || target is null) { return null; }
            // Who swims does not bite, however near the other is.
            if (IsSwimming && (IsTargetInReach || IsOutOfDepth(target))) { return WayAshore; }
            if (IsOutOfDepth(target) && IsAtBrink) { return null; }
            return !IsTargetInReach || GapTo(target) > slide || (!IsStanding && !IsFacingTarget) ? TargetDirection with { Y = 0 } : null;
        }
    }

    protected override PlayerMovement Movement => Player.Movement;

    protected override DualStickControlManager Controls => DualStickControlManager.Required;

    protected override Vector3 TargetDirection => target is null ? Movement.Forward : target.Position - Player.Transform.Position;

    protected override bool IsHeldUp => Player.StunController.IsStunned;

    /// <summary>A tap that had to wait sets out for it after it was decided in this frame why it is meant.</summary>
    protected override bool HasLostTarget =>
        target is not null && !IsTargetInReach && Player.Opponent.Why != PlayerOpponent_Legacy.Reason.Pursued && Time.Now > startTime;

    protected override bool IsInReach =>
        target is null || (!IsSwimming && IsTargetInReach && (GapTo(target) < leap || Time.Now - startTime > patience));

    /// <summary>It has to get ashore before it bites.</summary>
    private static bool IsSwimming => Player is { CanMove: true, WaterFinder.IsSwimming: true };

    /// <summary>To its target if there is no shore near.</summary>
    private Vector3 WayAshore
    {
        get
        {
            bool isShoreNear = Navigation.FindNearest(Player.Transform.Position, nearShore, out var shore, NPCManager_Legacy.Required.GroundNavArea);
            return (isShoreNear ? shore.Position - Player.Transform.Position : TargetDirection) with { Y = 0 };
        }
    }

    /// <summary>One more step towards its target, and it swims.</summary>
    private bool IsAtBrink
    {
        get
        {
            var step = (TargetDirection with { Y = 0 }).Normalized() * brink;
            return Player.WaterFinder.IsDeepAt((Player.Transform.Position + step) with { Y = target!.Position.Y });
        }
    }

    private bool IsTargetInReach => Player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(target!) is { IsInAttackBox: true };

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    /// <summary>Joining in with each blow would cost more than the blow.</summary>
    public void Listen(PlayerDamageDealer_Legacy dealer)
    {
        dealer.AttackEnded += OnAttackOver;
        dealer.HitOccured += OnHitOccured;
    }

    /// <summary>To be called in each frame in which the key is held. Whoever comes into sight while the wolf bites the air is meant by it.</summary>
    public void Press(bool isNew)
    {
        if (isNew) { newPush = Input.MoveInput; }
        if (IsExecuting && target is null) { TakeAim(); }
    }

    protected override void ChooseTarget()
    {
        if (PlayerManager_Legacy.Required.DropItemInCombat) { Player.PutDown(); }
        startTime = Time.Now;
        TakeAim();
    }

    protected override void Strike()
    {
        var dealer = Player.DamageDealer;
        // By now it may have lost the ground.
        if (!dealer.CanAttack())
        {
            CompleteExecution();
            return;
        }
        dealer.Attack(target?.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
    }

    protected override void OnEndExecution()
    {
        base.OnEndExecution();
        target = null;
    }

    private void TakeAim()
    {
        target = Player.Opponent.Current;
        // In a fight whoever holds both keys may just as well run away.
        bool isPreyMeant = target is not null && (newPush is not null || !Player.DamageDealer.IsInCombat);
        (oldPush, newPush) = (isPreyMeant ? newPush ?? Input.MoveInput : Vector2.Zero, null);
    }

    /// <summary>It can only be bitten when it has come ashore, as those do who fight.</summary>
    private static bool IsOutOfDepth(NPC_Legacy target) => !target.IsPrey && Player.WaterFinder.IsDeepAt(target.Position);

    /// <summary>From its teeth to the other's fur, metres. Whoever stands behind a tree is out of reach until it has run round.</summary>
    private static float GapTo(NPC_Legacy target)
    {
        var body = target.MeshRenderer;
        var center = body.WorldBounds.Center;
        if (Cover.IsBetween(Player.Transform.Position + Vector3.UnitY, center with { Y = target.Position.Y + 1 }, PlayerManager_Legacy.Required.movementConfig.colliderLayerMask)) { return leap; }
        var way = BodyStick.WayFrom(body, Player.Transform.Position with { Y = center.Y }, out float girth) with { Y = 0 };
        return way.Length() - girth - length;
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit) => WasHitRegistered = true;
}
