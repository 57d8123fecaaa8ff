/// <summary>How long a creature of the older generation can go on running.</summary>
public sealed class NPCStaminaController : Component, IInitializable, IReleasable
{
    /// <summary>
    /// The squad whose event is being listened to. It is kept here because Npc.Squad may have
    /// changed by the time the handler has to come off the old one.
    /// </summary>
    private Squad_Legacy? squad;

    public event Action<ChangeStaminaSituation>? changeStaminaEvent;

    /// <summary>Seconds of running.</summary>
    public float MaxStamina { get; init; } = 5;

    /// <summary>Stamina that a fleeing animal loses by a hit, in percent of the share of its health that the hit takes.</summary>
    public float StaminaHealthFallMod { get; init; } = 100;

    public float CurStamina { get; private set; }

    private NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public void Initialize()
    {
        // Makes a repeated call harmless: the old handlers go first, and removing one that was
        // never added does nothing.
        Release();
        CurStamina = MaxStamina;
        squad = Npc.Squad;
        if (squad is not null) { squad.changeStateEvent += OnSquadChangeState; }
        Npc.DamageTaker.DamageTaken += OnDamageTaken;
    }

    public void Release()
    {
        if (squad is not null) { squad.changeStateEvent -= OnSquadChangeState; }
        squad = null;
        Npc.DamageTaker.DamageTaken -= OnDamageTaken;
    }

    protected override void OnDestroy() => Release();

    protected override void OnUpdate()
    {
        if (Time.Delta == 0 || squad is null) { return; }
        // An escape costs stamina even while standing still, a fight only while the agent moves.
        bool isRunning = squad.IsEscaping || (squad.CurrentStateId == SquadState_Legacy.Id.Combat && Npc.NavMeshAgent_Legacy.Velocity != Vector3.Zero);
        if (isRunning) { Change(CurStamina - Time.Delta, ChangeStaminaSituation.FallWhenRunning); }
    }

    private void Change(float stamina, ChangeStaminaSituation situation)
    {
        // Stops at 0, yet listeners are told even if nothing was left to lose.
        CurStamina = Math.Max(stamina, 0);
        changeStaminaEvent?.Invoke(situation);
    }

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        if (squad is not { IsEscaping: true }) { return; }
        // With the default values, a hit for 20 of 100 health gives 0.2, which takes 1 of the 5
        // seconds.
        float lostPart = args.damage / Npc.DamageTaker.MaxHealth * StaminaHealthFallMod / 100;
        Change(CurStamina - (lostPart * MaxStamina), ChangeStaminaSituation.FallWhenWasHitted);
    }

    private void OnSquadChangeState(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState)
    {
        // Going from Combat to Escape or back refills nothing. Coming from any other state sets
        // stamina by health, whatever was left: at half health, 2.5 of 5 seconds.
        if (!IsRun(prevState) && IsRun(newState)) { Change(Npc.DamageTaker.CurHealthPart * MaxStamina, ChangeStaminaSituation.Regeneration); }

        static bool IsRun(SquadState_Legacy.Id state) => state is SquadState_Legacy.Id.Combat or SquadState_Legacy.Id.Escape;
    }
}
