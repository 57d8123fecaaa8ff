/// <summary>The sounds of the player's bites and meals.</summary>
public sealed class PlayerSound : ActorSound, IInitializable
{
    private PlayerModel playerModel = null!;
    private Player player = null!;

    public SoundEffectsList HitAttackSounds { get; init; } = new();

    public SoundEffectsList MissAttackSounds { get; init; } = new();

    public SoundEffectsList EatingSounds { get; init; } = new();

    public float EatingPitch { get; init; } = 0.75f;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public void Initialize()
    {
        player = SceneObject.Get<Player>();
        playerModel.combat.damageDealer.AttackStarted += OnAttackStarted;
    }

    protected override void OnUpdate()
    {
        var command = player.InputHandler.CurCommand;
        var source = player.AudioSources.ContinuousAction;
        if (command is not { IsExecuting: true })
        {
            if (source.IsPlaying) { source.Stop(); }
            return;
        }
        if (command.Id == PlayerCommandId.Eat && command.GetExecutedTimePart() is > 0 and < 1) { PlayContinuousAction(source, EatingSounds, EatingPitch); }
    }

    protected override void OnDestroy() => playerModel.combat.damageDealer.AttackStarted -= OnAttackStarted;

    private void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args)
    {
        bool isMiss = (args.damageInfo.damageTypeFlags & DamageType.Miss) != 0;
        var list = isMiss ? MissAttackSounds : HitAttackSounds;
        PlayRandomOneShot(list.sounds, player.AudioSources.Common, list.Volume);
    }
}
