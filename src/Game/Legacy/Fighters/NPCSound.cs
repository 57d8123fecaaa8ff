/// <summary>The sounds of an older creature's hits.</summary>
public sealed class NPCSound : ActorSound, IInitializable, IReleasable
{
    private NPC_Legacy npc = null!;

    public SoundEffectsList AttackSounds { get; init; } = new();

    public void Initialize()
    {
        npc = SceneObject.Get<NPC_Legacy>();
        npc.DamageDealer.HitOccured += OnHitOccured;
    }

    public void Release() => npc.DamageDealer.HitOccured -= OnHitOccured;

    protected override void OnDestroy()
    {
        if (npc is not null) { Release(); }
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit) =>
        PlayRandomOneShot(AttackSounds.sounds, npc.AudioSource, AttackSounds.Volume);
}
