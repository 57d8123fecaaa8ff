/// <summary>The sounds of a creature's attacks.</summary>
public sealed class NpcSound : ActorSound, IInitializable, ISpawnable
{
    private Npc npc = null!;

    public SoundEffectsList AttackSounds { get; init; } = new();

    public void Initialize() => npc = SceneObject.Get<Npc>();

    public void Spawn() => npc.NpcModel.combat.damageDealer.AttackStarted += OnAttackStarted;

    public void Despawn() => npc.NpcModel.combat.damageDealer.AttackStarted -= OnAttackStarted;

    private void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args) =>
        PlayRandomOneShot(AttackSounds.sounds, npc.AudioSource, AttackSounds.Volume);
}
