using Shoalkin.Engine.Animation;

/// <summary>The health of a creature of the older generation. Bosses and companions give up before they die.</summary>
public sealed class NPCDamageTaker_Legacy : DamageTaker_Legacy
{
    /// <summary>A hit has brought a boss or a companion down to where it gives up.</summary>
    public static event EventHandler<SurrenderHealthReachedArgs>? SurrenderHealthReached;

    /// <summary>By what hits have to touch.</summary>
    public static Dictionary<Collider, DamageTaker_Legacy> TriggerToDamageTaker { get; } = [];

    public AnimatorTriggerSelector TakeDamageTriggers { get; init; } = new();

    public AnimatorTriggerSelector DieTriggers { get; init; } = new();

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override float MaxHealth { get; set; } = 100;

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => Npc.Animator;

    public override bool CanBeInjured => false;

    public override float InjureHealth => 0;

    /// <summary>How it died.</summary>
    public string? LastDieTrigger { get; private set; }

    public bool IsCompanion => Npc.Squad is { IsCompanion: true };

    public bool IsBoss => Npc.Squad is { IsBoss: true };

    public bool IsLastBoss => IsBoss && EnemySpawner_Legacy.Instance.IsLastBossNumber;

    /// <summary>Percentage of its health at which it gives up.</summary>
    public float SurrenderHealthPerc => throw new NotImplementedException();

    public bool HasReachedSurrenderHealth => (IsCompanion || IsBoss) && CurHealthPerc <= SurrenderHealthPerc;

    public bool CanTakeDamage => throw new NotImplementedException();

    /// <summary>Percentage of a hit that its shield keeps off.</summary>
    public float Armor => throw new NotImplementedException();

    /// <summary>Percent of the maximum per second.</summary>
    public float HealthRegen => throw new NotImplementedException();

    public float CombatHealthRegen => throw new NotImplementedException();

    public bool CanRegenerate => throw new NotImplementedException();

    /// <summary>Takes its maximum from its kind; whoever grows is healed by as much.</summary>
    public void Configure() => throw new NotImplementedException();

    protected override void OnTakerStart() { }

    protected override void OnTakerDestroy() { }

    protected override string? GetTakeDamageTrigger() => throw new NotImplementedException();

    protected override string? GetDieTrigger() => throw new NotImplementedException();

    protected override string? GetRespawnTrigger() => throw new NotImplementedException();

    public readonly record struct SurrenderHealthReachedArgs(Squad_Legacy squad, NPC_Legacy npc);
}
