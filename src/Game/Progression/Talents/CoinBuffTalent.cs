/// <summary>A coin found in the sea heals the player and makes it faster for a while.</summary>
public sealed class CoinBuffTalent : Talent
{
    /// <summary>Seconds.</summary>
    public float buffDuration = 5;

    /// <summary>Percent of the maximum health.</summary>
    public float hp = 20;

    /// <summary>Percent.</summary>
    public float speedMod = 30;

    /// <summary>
    /// Starts expired, so OnUpdate does nothing until the first coin.
    /// </summary>
    private readonly Timer buffTimer = new(1, Timer.StartState.Expired);
    private DamageTakerModel health = null!;
    private CurrencySystemModel currencySystemModel = null!;
    private ModChar[] speeds = [];

    public void Construct(PlayerModel playerModel, PlayerMovementConfig movement, CurrencySystemModel currencySystemModel)
    {
        health = playerModel.combat.damageTaker;
        speeds = [movement.speedMedium, movement.maxAscendSpeed, movement.maxDescendSpeed];
        this.currencySystemModel = currencySystemModel;
    }

    /// <summary>
    /// Listens at every level of the talent, even 0; the handler itself asks whether it is
    /// acquired.
    /// </summary>
    protected override void OnStart() => currencySystemModel.CurrencyAcquired += OnCurrencyAcquired;

    protected override void OnDestroy() => currencySystemModel.CurrencyAcquired -= OnCurrencyAcquired;

    protected override void OnUpdate()
    {
        // Lets RemoveBuff run once, in the update in which the time runs out, and not in each one
        // after it.
        if (buffTimer.Expired) { return; }
        buffTimer.Tick(Time.Delta);
        if (buffTimer.Expired) { RemoveBuff(); }
    }

    /// <summary>
    /// Ends a running buff at once when the talent is lost, for instance with a change of skin.
    /// </summary>
    protected override void OnCurActiveStateChanged() => RemoveBuff();

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args)
    {
        if (!IsAcquired || args.origin != ResourceOrigin.Forest) { return; }
        // Another coin starts the time anew instead of adding to it, but heals again: with a
        // maximum of 200, 20 percent gives 40 health each time.
        buffTimer.Restart(buffDuration);
        health.CurHealth += hp / 100 * health.MaxHealth;
        foreach (var speed in speeds)
        {
            // RemoveBuff must use the same name and level to find this modifier. The base class
            // adds " Talent" to the name of its own.
            speed.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, speedMod);
        }
    }

    private void RemoveBuff()
    {
        buffTimer.SetToZero();
        foreach (var speed in speeds)
        {
            speed.RemoveModifier(Name, ModChar.ModLevel.Cur);
        }
    }
}
