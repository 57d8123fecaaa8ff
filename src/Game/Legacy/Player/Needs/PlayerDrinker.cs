/// <summary>How the older generation's player quenches its thirst: at a shore, and then not again for a while.</summary>
public sealed class PlayerDrinker : Component, IInitializable
{
    /// <summary>The part of a drink after which the thirst is gone.</summary>
    private const float enough = 0.9f;

    /// <summary>Part of a drink that is left when there is room for more.</summary>
    private const float full = 0.9f;

    /// <summary>Seconds in which somebody sees that it can drink, and presses a key.</summary>
    private const float noticeTime = 0.6f;

    /// <summary>Metres above the water from which ground is looked for.</summary>
    private const float searchHeight = 4;

    /// <summary>Seconds of thirst after which it comes to mind, again and again, and for how long.</summary>
    private const float longingPeriod = 120;
    private const float longingTime = 20;

    private static readonly AnimatorHash drinkHash = new("Drink");
    private static readonly AnimatorHash isDrinkingHash = new("IsDrinking");
    private static readonly AnimatorHash drinkEnterHash = new("DrinkEnter");

    private readonly List<(Collider Water, Vector3 Place, float Distance)> waters = [];

    /// <summary>Runs out when it would be thirsty if it drank no sooner: whoever drinks often loses nothing by it.</summary>
    private readonly Timer fill = new(Manager.drinkCooldown, Timer.StartState.Expired);
    private Player_Legacy player = null!;
    private PlayerIntake intake = null!;
    private Action? endDrinkingCallback;
    private bool prevCanDrink;
    private float thirstTime;

    /// <summary>Each drink asks once.</summary>
    private bool wasAdAsked;

    public static event Action? drinkingEvent;

    /// <summary>A drink is over, and perhaps too soon.</summary>
    public static event Action? drankEvent;

    public static event Action? updateDrinkAbilityEvent;

    public static event EventHandler? SaturatedStateChanged;

    /// <summary>It has drunk just now, and not before the game was left. Told once in the time in which thirst comes back.</summary>
    public static event Action? Quenched;

    public bool CanDrink => player is { WaterFinder: { HasDrinkWater: true, IsSwimming: false } } && (IsThirsty || SaturationTimer.TimeLeft < full * Manager.drinkCooldown);

    /// <summary>Whoever runs into deep water swims before anybody has pressed a key.</summary>
    public bool IsDrinkOffered => CanDrink && !(player.Movement is { IsMoving: true } way && IsDeepAt(Transform.Position + (way.ForwardVelocity * noticeTime)));

    public bool IsDrinking => intake is { IsRunning: true };

    /// <summary>Progress of the drink, 0..1.</summary>
    public float NormalizedDrinkTime => intake?.Progress ?? 0;

    /// <summary>It has drunk, and is not thirsty again yet.</summary>
    public bool IsSaturated { get; internal set; }

    public bool IsThirsty => !IsSaturated;

    /// <summary>It is thirsty and thinks of it. In between nobody need care.</summary>
    public bool IsLongingForWater => thirstTime % longingPeriod > longingPeriod - longingTime;

    /// <summary>Runs as long as that.</summary>
    public Timer SaturationTimer { get; } = new(Manager.drinkCooldown, Timer.StartState.Expired);

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private Vector3 Mouth => player.MouthDrinkPosition.Position;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        intake = new PlayerIntake(player, drinkHash, isDrinkingHash, drinkEnterHash);
        PlayerWaterFinder.updateNearWaterEvent += UpdateDrinkAbility;
        PlayerWaterFinder.SwimStateChanged += UpdateDrinkAbility;
        if (!Manager.saveSaturation || Manager.saturationTimeLeft <= 0) { return; }
        SaturationTimer.Restart(Manager.drinkCooldown, Manager.drinkCooldown - Manager.saturationTimeLeft);
        fill.Restart(Manager.drinkCooldown, SaturationTimer.TimePassed);
        SetSaturated(true);
    }

    /// <param name="callback">Called when the drink is over, or at once if there is none.</param>
    public void Drink(Action? callback)
    {
        if (!CanDrink || IsDrinking)
        {
            callback?.Invoke();
            return;
        }
        player.Picker.OrNull()?.PickedItem.OrNull()?.SwitchGraphic(false);
        endDrinkingCallback = callback;
        wasAdAsked = false;
        if (player.WaterFinder.Shore is { } shore)
        {
            var way = (shore - Transform.Position) with { Y = 0 };
            intake.Start(way, way.Length());
        }
        else
        {
            var (water, place) = ChooseWater();
            intake.Start(ChooseDirection(water, place));
        }
        drinkingEvent?.Invoke();
    }

    public void CancelDrink() => CompleteDrink();

    public void CompleteDrink()
    {
        if (IsDrinking) { EndDrinking(); }
        player.Picker.OrNull()?.PickedItem.OrNull()?.SwitchGraphic(true);
    }

    /// <summary>The thirst is gone, and takes a while to come back.</summary>
    public void Quench()
    {
        SaturationTimer.Restart();
        SetSaturated(true);
        if (!fill.Expired) { return; }
        fill.Restart();
        Quenched?.Invoke();
    }

    public void UpdateDrinkAbility()
    {
        if (CanDrink == prevCanDrink) { return; }
        prevCanDrink = !prevCanDrink;
        updateDrinkAbilityEvent?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (Time.Delta == 0) { return; }
        fill.Tick(Time.Delta);
        SaturationTimer.Tick(Time.Delta);
        Manager.saturationTimeLeft = SaturationTimer.TimeLeft;
        if (IsSaturated && SaturationTimer.Expired) { SetSaturated(false); }
        thirstTime = IsSaturated ? 0 : thirstTime + Time.Delta;
        UpdateDrinkAbility();
        if (!IsDrinking) { return; }
        if (intake.Update(Time.Delta, Manager.drinkTime)) { CompleteDrink(); }
        else if (!wasAdAsked && NormalizedDrinkTime > 0.5f && AdManager_Legacy.Required.drinkAd)
        {
            wasAdAsked = true;
            AdManager_Legacy.Required.ShowSkippableAd();
        }
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        if (IsDrinking) { CompleteDrink(); }
        PlayerWaterFinder.updateNearWaterEvent -= UpdateDrinkAbility;
        PlayerWaterFinder.SwimStateChanged -= UpdateDrinkAbility;
    }

    private void SetSaturated(bool isSaturated)
    {
        IsSaturated = isSaturated;
        SaturatedStateChanged?.Invoke(this, EventArgs.Empty);
        UpdateDrinkAbility();
    }

    private bool IsDeepAt(Vector3 place)
    {
        float surface = player.WaterFinder.Shore?.Y ?? player.WaterFinder.NearWater.Find(static water => !water.IsSwamp)!.SurfaceY;
        return !Physics.CastRay(place with { Y = surface + searchHeight }, -Vector3.UnitY, searchHeight + player.WaterFinder.SwimDepth, Manager.ColliderLayerMask, out _);
    }

    /// <summary>The nearest, and any of those that the mouth is over.</summary>
    private (Collider Water, Vector3 Place) ChooseWater()
    {
        waters.Clear();
        foreach (var water in player.WaterFinder.NearWater)
        {
            if (water.IsSwamp) { continue; }
            var place = water.Collider.ClosestPoint(Mouth);
            waters.Add((water.Collider, place, ((place - Mouth) with { Y = 0 }).LengthSquared()));
        }
        waters.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        int others = waters.FindIndex(static one => !one.Distance.NearlyEqual(0));
        int below = others < 0 ? waters.Count : others;
        var (chosen, point, _) = waters[below > 1 ? Dice.Int(0, below) : 0];
        return (chosen, point);
    }

    /// <summary>In which the mouth gets to the water.</summary>
    private Vector3 ChooseDirection(Collider water, Vector3 place)
    {
        var way = (place - Mouth) with { Y = 0 };
        var origin = Transform.Position;
        var turn = QuaternionUtils.GetRotation(player.Movement.Forward with { Y = 0 }, way, 180, Vector3.UnitY);
        var turned = origin + Vector3.Transform(Mouth - origin, turn);
        return (water.ClosestPoint(turned) - turned).IsShorter(1e-5f) ? way : (place - origin) with { Y = 0 };
    }

    private void EndDrinking()
    {
        bool isEnough = NormalizedDrinkTime > enough;
        intake.Stop();
        if (isEnough) { Quench(); }
        drankEvent?.Invoke();
        var callback = endDrinkingCallback;
        endDrinkingCallback = null;
        callback?.Invoke();
    }
}
