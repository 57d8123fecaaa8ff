/// <summary>Burning balls that circle around the player and hit every enemy that they touch. A leap flings them far out.</summary>
public sealed class FireballSpell(FireballData fireballData) : Spell(fireballData)
{
    /// <summary>
    /// OnInitialize makes this many balls up front, and SetupBalls only shows or hides them. A
    /// higher CurBallsCount shows no more than these.
    /// </summary>
    private const int ballsMax = 10;

    /// <summary>How many times as far out as usual they fly while the player is in the air.</summary>
    private const float fling = 2.4f;

    /// <summary>How quickly they fly out and come home.</summary>
    private const float flingRate = 8;

    private readonly List<Ball> balls = [];
    /// <summary>
    /// One entry at most for a pair of ball and target, because OnTriggerEntered turns a pair away
    /// while its entry runs.
    /// </summary>
    private readonly List<HitCooldown> hitCooldowns = [];
    /// <summary>
    /// The handler is shared by the balls, so the sender's trigger is what tells which ball has
    /// hit.
    /// </summary>
    private readonly Dictionary<TriggerEvents, int> triggerEventsToBallIndex = [];
    private Transform fireballParent = null!;
    /// <summary>
    /// Factor on the radius, eased in OnUpdate between 1 and fling. With a radius of 2 a ball flies
    /// up to 4.8 metres out.
    /// </summary>
    private float spread = 1;

    public event EventHandler<HitEventArgs>? Hit;

    /// <summary>Each ball by the anchor of its effects.</summary>
    public Dictionary<VFXTarget, SceneObject> VfxTargetToBallTrigger { get; } = [];

    public Dictionary<SceneObject, int> BallToIndex { get; } = [];

    public FireballData FireballData => fireballData;

    public bool NeedBallsGraphic => IsEnabled || IsDemonstrationActive;

    private static Vector3 RotationCenter => Player.Center.Position;

    private static Vector3 RotationUp => Player.GraphicGO.Transform.Up;

    /// <summary>From the world's up to that of the player.</summary>
    private static Quaternion Upright => QuaternionUtils.GetRotation(Vector3.UnitY, RotationUp, 180);

    /// <summary>
    /// Takes back the subscriptions made in OnInitialize. The keys are exactly the triggers that
    /// were subscribed to.
    /// </summary>
    public override void Destroy()
    {
        foreach (var trigger in triggerEventsToBallIndex.Keys)
        {
            trigger.TriggerEntered -= OnTriggerEntered;
        }
    }

    /// <summary>Where a ball is at a time, and how it flies.</summary>
    public (Vector3 Position, Quaternion Rotation) CalculateBallTransform(float time, int index, int count)
    {
        bool turnsWithPlayer = fireballData.isSelfSpace;
        // The parent must be turned before its Up and Forward are read below. Either it takes the
        // player's rotation itself, or it stays unturned and Upright leans both axes, so that the
        // circle follows the player's tilt but not its heading.
        fireballParent.Rotation = turnsWithPlayer ? Player.GraphicGO.Transform.Rotation : Quaternion.Identity;
        var lean = turnsWithPlayer ? Quaternion.Identity : Upright;
        var axis = Vector3.Transform(fireballParent.Up, lean);
        var start = Vector3.Transform(fireballParent.Forward, lean);

        // By angle the gap is fixed: at 30 degrees, balls 0, 1 and 2 sit at 0, 30 and 60.
        // Otherwise the round is shared out, 90 degrees each for four. The Max keeps a count of
        // zero from dividing by zero.
        float spacing = fireballData.ballDistribution == FireballData.Distribution.Angle ? fireballData.angle : 360f / Math.Max(count, 1);
        float circleTime = fireballData.CircleTime;
        // The remainder of the time gives the share of the round. At 1.2 seconds with a circle
        // time of 0.5, 0.2 is left over, which is 0.4 of a round or 144 degrees; ball 2 at a
        // spacing of 30 is then at 204.
        var direction = start.Rotate((time % circleTime / circleTime * 360) + (spacing * index), axis).Normalized();
        return (RotationCenter + (direction * fireballData.radius * spread), LookAlong(Vector3.Cross(direction, RotationUp)));
    }

    protected override void OnInitialize()
    {
        fireballParent = new SceneObject("Fireballs", Player.SpellController.SpellsParent).Transform;
        // Without a template the list stays empty, and the loops over the balls have nothing to
        // do.
        if (fireballData.ballTemplate is not { } template) { return; }
        for (int i = 0; i < ballsMax; i++)
        {
            var ball = template.Create(fireballParent);
            ball.Transform.Position = RotationCenter;
            var target = ball.Get<VFXTarget>();
            balls.Add(new Ball(ball, target));
            VfxTargetToBallTrigger.Add(target, ball);
            BallToIndex.Add(ball, i);
            var trigger = ball.FindInChildren<TriggerEvents>(inactive: true)!;
            triggerEventsToBallIndex.Add(trigger, i);
            trigger.TriggerEntered += OnTriggerEntered;
            ball.SetActive(false);
        }
    }

    protected override void OnLevelChange(int prevLevel, int curLevel) => SetupBalls();

    /// <summary>
    /// The cooldowns are dropped when the spell goes out, so that the next activation may hit
    /// everybody at once.
    /// </summary>
    protected override void OnChangeCurActiveState()
    {
        SetupBalls();
        if (!IsEnabled) { hitCooldowns.Clear(); }
    }

    protected override void StartDemonstration() => SetupBalls();

    protected override void StopDemonstration() => SetupBalls();

    protected override void PlayAppearEffect(AppearSituation situation)
    {
        if (fireballData.appearSFXOnScrollOnly && situation == AppearSituation.ByConditions) { return; }
        Player.VfxTarget.Apply(fireballData.appearSfxTemplate);
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (!NeedBallsGraphic) { return; }
        fireballParent.Position = RotationCenter;
        bool isInAir = Player is { Movement.IsGrounded: false, WaterFinder.IsInWater: false };
        spread = MathUtils.LerpByExpDecay(spread, isInAir ? fling : 1, flingRate, deltaTime);
        for (int i = 0; i < balls.Count; i++)
        {
            Place(i);
        }
        // Runs backwards because RemoveAt moves the later entries down. While the balls are only
        // demonstrated, the cooldowns stand still.
        for (int i = hitCooldowns.Count - 1; IsEnabled && i >= 0; i--)
        {
            // The entry is a value, so the shortened copy has to be written back.
            var cooldown = hitCooldowns[i] with { cooldown = hitCooldowns[i].cooldown - deltaTime };
            if (cooldown.cooldown > 0) { hitCooldowns[i] = cooldown; }
            else { hitCooldowns.RemoveAt(i); }
        }
    }

    /// <summary>
    /// The direction is first brought into the upright frame, the look is built there, and the
    /// result is tilted back to the player's up.
    /// </summary>
    private static Quaternion LookAlong(Vector3 direction) =>
        Upright * Angles.Look(Vector3.Transform(direction, Quaternion.Conjugate(Upright)));

    private void Place(int index)
    {
        var (position, rotation) = CalculateBallTransform(Time.Now, index, fireballData.CurBallsCount);
        var ball = balls[index].SceneObject.Transform;
        (ball.Position, ball.Rotation) = (position, rotation);
    }

    private void SetupBalls()
    {
        for (int i = 0; i < balls.Count; i++)
        {
            var ball = balls[i];
            bool isShown = NeedBallsGraphic && i < fireballData.CurBallsCount;
            // A ball is placed before it is switched on, so that it does not turn up where it was
            // last hidden.
            if (isShown) { Place(i); }
            // A ball that is already as wanted keeps its running effect, so a level change does
            // not restart the fire.
            if (ball.SceneObject.IsActiveSelf == isShown) { continue; }
            ball.SceneObject.SetActive(isShown);
            if (isShown) { ball.VfxEffect = ball.VfxTarget.Apply(fireballData.ballVfxTemplate); }
            else
            {
                ball.VfxEffect.OrNull()?.Stop();
                ball.VfxEffect = null;
            }
        }
    }

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        // Colliders that belong to no damage taker are ignored. Balls of a mere demonstration hurt
        // nobody, since they fly without IsEnabled.
        if (!IsEnabled || !NPCDamageTaker_Legacy.TriggerToDamageTaker.TryGetValue(args.OtherCollider, out var target)) { return; }
        // An NPC without a squad, or with one that is no enemy, is spared. A target without an
        // NPC_Legacy passes.
        if (!target.IsAlive || target.Find<NPC_Legacy>() is { Squad: not { IsEnemy: true } }) { return; }
        int index = triggerEventsToBallIndex[(TriggerEvents)sender!];
        // The cooldown holds for this ball alone; another one may hit the same target meanwhile.
        foreach (var running in hitCooldowns)
        {
            if (running.ballIndex == index && running.target == target) { return; }
        }
        var ball = balls[index];
        if (target.Find<VFXTarget>()?.Apply(fireballData.explosionTemplate, ball.VfxTarget) is { } explosion)
        {
            explosion.Transform.Position = ball.SceneObject.Transform.Position;
        }
        Player.DamageDealer.DealDamage(target, DamageTaker_Legacy.DamageTypes.Fire, fireballData.damage * SpellManager.Required.spellPower, DamageTaker_Legacy.DamageCause.LoseHealth);
        Hit?.Invoke(this, new HitEventArgs(index, target));
        // With a circle time of 0.5 seconds and a turnover of 50 this is 0.25 seconds, half a
        // round.
        hitCooldowns.Add(new HitCooldown(index, target, fireballData.CircleTime * fireballData.hitTurnover / 100));
    }

    public readonly record struct HitEventArgs(int ballIndex, DamageTaker_Legacy target);

    /// <summary>
    /// It has to be a reference type: SetupBalls sets the effect through a local variable, and the
    /// list must see it.
    /// </summary>
    private sealed record Ball(SceneObject SceneObject, VFXTarget VfxTarget)
    {
        /// <summary>The fire, while it flies.</summary>
        public VFXEffect? VfxEffect { get; set; }
    }

    /// <summary>Seconds until a ball may hit somebody again.</summary>
    private readonly record struct HitCooldown(int ballIndex, DamageTaker_Legacy target, float cooldown);
}
