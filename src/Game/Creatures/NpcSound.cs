/// <summary>The sounds of a creature's attacks.</summary>
public sealed class NpcSound : ActorSound, IInitializable, ISpawnable
{
    private Npc npc = null!;

    public SoundEffectsList AttackSounds { get; init; } = new();

    /// <summary>Of blows that meet nobody.</summary>
    public SoundEffectsList MissSounds { get; init; } = new();

    public void Initialize() => npc = SceneObject.Get<Npc>();

    /// <summary>
    /// Needs the creature found by Initialize. The handlers hang on the damage dealer of the model
    /// that it has at this moment.
    /// </summary>
    public void Spawn()
    {
        var attacks = npc.NpcModel.combat.damageDealer;
        attacks.AttackStarted += OnAttackStarted;
        attacks.DelayedHitCanceled += OnMissed;
    }

    /// <summary>
    /// Must run while the creature still has the model it spawned with; otherwise the handlers stay
    /// on the former damage dealer, and its attacks go on sounding here.
    /// </summary>
    public void Despawn()
    {
        var attacks = npc.NpcModel.combat.damageDealer;
        attacks.AttackStarted -= OnAttackStarted;
        attacks.DelayedHitCanceled -= OnMissed;
    }

    private void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args) =>
        PlayRandomOneShot(AttackSounds.sounds, npc.AudioSource, AttackSounds.Volume);

    private void OnMissed(object? sender, DamageDealerModel.DelayedHitCanceledArgs args) =>
        PlayRandomOneShot(MissSounds.sounds, npc.AudioSource, MissSounds.Volume);
}
