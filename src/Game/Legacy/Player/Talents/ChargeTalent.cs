/// <summary>The first hit after a long run is harder.</summary>
public sealed class ChargeTalent : Talent_Legacy
{
    /// <summary>Seconds of running that it takes, and for which it lasts.</summary>
    private const float runTime = 0.8f;

    /// <summary>Metres per second from which on one runs.</summary>
    private const float runningSpeed = 4.5f;

    /// <summary>Percent, and how many more there are for each further level.</summary>
    public (float First, float More) strength = (80, 25);

    public Template? hitVfxTemplate;

    private readonly PlayerAttackerHook hook;
    private float run;
    private bool isCharged;

    public ChargeTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    private static ModChar AttackPower => PlayerManager_Legacy.Required.attackPower;

    protected override void OnStart() => hook.Start();

    protected override void OnDestroy() => hook.Stop();

    protected override void OnUpdate()
    {
        if (!IsAcquired || PlayerSpawner_Legacy.Player.OrNull() is not { } player) { return; }
        bool isRunning = player.Movement.CurForwardMoveSpeed > runningSpeed;
        run = Math.Clamp(run + (isRunning ? Time.Delta : -Time.Delta), 0, runTime);
        if (run == runTime) { SetCharged(true); }
        else if (run == 0) { SetCharged(false); }
    }

    private void SetCharged(bool isOn)
    {
        if (isOn == isCharged) { return; }
        isCharged = isOn;
        if (isOn) { AttackPower.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, strength.First + (strength.More * (CurLevel - 1))); }
        else { AttackPower.RemoveModifier(Name, ModChar.ModLevel.Cur); }
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (!isCharged) { return; }
        run = 0;
        SetCharged(false);
        hit.target?.Find<VFXTarget>()?.Apply(hitVfxTemplate, PlayerSpawner_Legacy.Player!.VfxTarget);
    }
}
