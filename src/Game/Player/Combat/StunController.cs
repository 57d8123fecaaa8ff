using System.Runtime.CompilerServices;

/// <summary>Lets a combatant stun with its hits, and wakes it from its own stun.</summary>
public abstract class StunController : Component
{
    /// <summary>Seconds from one stun to the next that comes by mere luck: whoever is bitten by many would never strike.</summary>
    private const float recovery = 5;

    /// <summary>Who can be stunned. It forgets combatants that are gone.</summary>
    private static readonly ConditionalWeakTable<DamageTakerModel, StunModel> damageTakerToStunModel = [];

    public StunModel StunModel { get; private set; } = null!;

    public DamageDealerModel DamageDealerModel { get; private set; } = null!;

    /// <summary>Chance that a hit stuns, percent.</summary>
    public abstract float StunChance { get; }

    /// <summary>Seconds.</summary>
    public abstract float StunDuration { get; }

    /// <summary>Connects the component with a combatant; a pooled one gets a new combatant each time.</summary>
    public void Setup(StunModel stunModel, DamageTakerModel damageTakerModel, DamageDealerModel damageDealerModel)
    {
        if (DamageDealerModel is not null) { DamageDealerModel.HitInflicted -= OnHitInflicted; }
        StunModel = stunModel;
        DamageDealerModel = damageDealerModel;
        damageTakerToStunModel.AddOrUpdate(damageTakerModel, stunModel);
        damageDealerModel.HitInflicted += OnHitInflicted;
    }

    public void InflictStun(DamageTakerModel target, StunModel.StunType stunType, float time)
    {
        if (!target.IsAlive || !damageTakerToStunModel.TryGetValue(target, out var receiver)) { return; }
        InflictStun(receiver, stunType, time);
    }

    /// <summary>Never shortens a stun that is under way.</summary>
    public void InflictStun(StunModel receiver, StunModel.StunType stunType, float time)
    {
        if (receiver.hasImmunity) { return; }
        float duration = (1 - receiver.NormalizedResistance) * time;
        if (receiver.stunTimer.TimeLeft >= duration) { return; }
        receiver.stunTimer.Restart(duration);
        (receiver.curStunType, receiver.stunnedAt) = (stunType, Time.Now);
        receiver.NotifyStunReceived(new StunModel.StunReceivedArgs(StunModel, receiver, duration, stunType));
        StunModel.NotifyStunInflicted(new StunModel.StunInflictedArgs(StunModel, receiver, duration, stunType));
    }

    public void RemoveStun()
    {
        if (!StunModel.IsStunned) { return; }
        StunModel.stunTimer.SetToZero();
        StunModel.NotifyStunEnded();
    }

    protected override void OnUpdate()
    {
        if (StunModel is not { IsStunned: true }) { return; }
        StunModel.stunTimer.Tick(Time.Delta);
        if (!StunModel.IsStunned) { StunModel.NotifyStunEnded(); }
        else if (StunModel.hasImmunity) { RemoveStun(); }
    }

    protected override void OnDestroy()
    {
        if (DamageDealerModel is not null) { DamageDealerModel.HitInflicted -= OnHitInflicted; }
    }

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (args.damageInfo.damageTaker is not { IsAlive: true } target) { return; }
        if (Dice.Float(0, 100) < StunChance && (StunChance >= 100 || !WithstandsLuck(target))) { InflictStun(target, StunModel.StunType.Standard, StunDuration); }
    }

    private static bool WithstandsLuck(DamageTakerModel target) =>
        damageTakerToStunModel.TryGetValue(target, out var stun) && (stun.isStriking || Time.Now - stun.stunnedAt < recovery);
}
