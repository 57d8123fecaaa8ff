/*
 * Binds a bar to one creature at a time, so that a panel can be reused. Spawn stores the creature,
 * has the subclass listen to it and sets the bar; its events then lead to Show, until Unspawn or
 * destruction ends the tie.
 */
using Tovik.UI;

/// <summary>The health of one creature after the other.</summary>
public abstract class ActorHealthPanelBase<TTaker> : Component where TTaker : class
{
    private TTaker? damageTaker;

    public required Bar Bar { get; init; }

    public void Spawn(TTaker damageTaker)
    {
        // A creature still bound is let go first, or its events would go on moving this bar.
        if (this.damageTaker is not null)
        {
            Log.Error("ActorHealthPanel не была сброшена перед переиспользованием");
            Unspawn();
        }
        this.damageTaker = damageTaker;
        Listen(damageTaker);
        ShowAtOnce();
    }

    public void Unspawn()
    {
        // Makes a second call harmless, such as OnDestroy after an earlier Unspawn.
        if (damageTaker is null) { return; }
        StopListening(damageTaker);
        damageTaker = null;
    }

    /// <summary>
    /// May come before any Spawn; ShowAtOnce then does nothing.
    /// </summary>
    protected override void OnEnable() => ShowAtOnce();

    protected override void OnDestroy() => Unspawn();

    /// <summary>To losses and gains.</summary>
    protected abstract void Listen(TTaker damageTaker);

    protected abstract void StopListening(TTaker damageTaker);

    protected abstract (float Current, float Maximum) HealthOf(TTaker damageTaker);

    protected void ShowAtOnce()
    {
        if (damageTaker is null) { return; }
        var (current, maximum) = HealthOf(damageTaker);
        Bar.SetValueInstantly(current, maximum);
    }

    protected void Show()
    {
        // Needs a bound creature, so subclasses call it only from handlers that StopListening
        // removes.
        var (current, maximum) = HealthOf(damageTaker!);
        Bar.SetValue(current, maximum);
    }
}
