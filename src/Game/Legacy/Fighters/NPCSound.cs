/// <summary>The sounds of an older creature's hits.</summary>
public sealed class NPCSound : ActorSound, IInitializable, IReleasable
{
    /// <summary>
    /// Null until Initialize has run, which is how OnDestroy knows whether there are handlers to
    /// take off.
    /// </summary>
    private NPC_Legacy npc = null!;

    public SoundEffectsList AttackSounds { get; init; } = new();

    /// <summary>Heard as soon as it draws back for a blow at the player.</summary>
    public SoundEffectsList ThreatSounds { get; init; } = new();

    /// <summary>
    /// Every call adds both handlers, so a second one needs a Release before it, or each hit would
    /// sound twice.
    /// </summary>
    public void Initialize()
    {
        npc = SceneObject.Get<NPC_Legacy>();
        npc.DamageDealer.HitOccured += OnHitOccured;
        npc.DamageDealer.AttackStarted += OnAttackStarted;
    }

    public void Release()
    {
        npc.DamageDealer.HitOccured -= OnHitOccured;
        npc.DamageDealer.AttackStarted -= OnAttackStarted;
    }

    protected override void OnDestroy()
    {
        if (npc is not null) { Release(); }
    }

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, DamageDealer_Legacy.HitEventArgs? delayedHit)
    {
        // A null target fails the type test and stays silent. willHit is not asked, so a blow that
        // is going to miss is heard too.
        if (target is PlayerDamageTaker_Legacy) { PlayRandomOneShot(ThreatSounds.sounds, npc.AudioSource, ThreatSounds.Volume); }
    }

    /// <summary>
    /// Unlike the threat, this plays whoever was hit.
    /// </summary>
    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit) =>
        PlayRandomOneShot(AttackSounds.sounds, npc.AudioSource, AttackSounds.Volume);
}
