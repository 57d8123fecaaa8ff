/// <summary>The sounds of the player's bites and meals.</summary>
public sealed class PlayerSound : ActorSound, IInitializable
{
    private PlayerModel playerModel = null!;
    private Player player = null!;

    public SoundEffectsList HitAttackSounds { get; init; } = new();

    public SoundEffectsList MissAttackSounds { get; init; } = new();

    public SoundEffectsList EatingSounds { get; init; } = new();

    /// <summary>
    /// Goes only to the chewing sound; the sounds of bites are played without it.
    /// </summary>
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
        // Nobody chews on the way to its next food.
        bool isChewing = command is { IsExecuting: true, Id: PlayerCommandId.Eat } && command.GetExecutedTimePart() > 0;
        // Decided anew on each update. With no command, a command other than Eat, or an executed
        // part of 0, the condition is false and a source that still plays is stopped, so chewing
        // ends on the first update after the meal does.
        if (isChewing) { PlayContinuousAction(source, EatingSounds, EatingPitch); }
        else if (source.IsPlaying) { source.Stop(); }
    }

    protected override void OnDestroy() => playerModel.combat.damageDealer.AttackStarted -= OnAttackStarted;

    private void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args)
    {
        // Tests the one bit, so an attack that carries Miss together with other damage flags still
        // counts as a miss.
        bool isMiss = (args.damageInfo.damageTypeFlags & DamageType.Miss) != 0;
        var list = isMiss ? MissAttackSounds : HitAttackSounds;
        PlayRandomOneShot(list.sounds, player.AudioSources.Common, list.Volume);
    }
}
