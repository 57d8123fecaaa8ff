/// <summary>The chance of the older generation's player to get up again.</summary>
public sealed class PlayerSecondBreath : Component, IInitializable
{
    /// <summary>Metres and seconds in which the light dazes whoever has won: nobody gets up into the next blow.</summary>
    private const float lightReach = 15, lightDaze = 2.5f;

    /// <summary>The part of their wounds that closes meanwhile to whoever has won: the second round is a fight, and no gift.</summary>
    private const float enemiesRecovery = 0.5f;

    public VFXEffect? secondBreathVfx;

    private readonly Timer secondBreathCooldownTimer = new(Cooldown, Timer.StartState.Expired);

    public static event EventHandler? SecondBreathAttempting;

    public static event EventHandler? SecondBreathFailed;

    public bool IsAttempting { get; private set; }

    public bool CanBeActivated
    {
        get
        {
            if (!AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded] || !secondBreathCooldownTimer.Expired) { return false; }
            var dealer = SceneObject.Get<PlayerDamageDealer_Legacy>();
            return !dealer.IsInCombat || PlayerManager_Legacy.Required.secondBreathInBossFight || !dealer.IsBossFight();
        }
    }

    private static float Cooldown => AdManager_Legacy.Required.secondBreathCooldown * 60;

    public void Initialize() => RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;

    /// <summary>Offers the chance, or says that there is none.</summary>
    public void AttemptSecondBreath()
    {
        IsAttempting = CanBeActivated;
        (IsAttempting ? SecondBreathAttempting : SecondBreathFailed)?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>All who go with the player are well again, too, and its enemies have rested.</summary>
    public void AcceptSecondBreath()
    {
        secondBreathVfx?.Play();
        PlayerManager_Legacy.Required.HealAll();
        LetEnemiesRecover();
        SceneObject.Get<PlayerStunController_Legacy>().StunAround(lightReach, lightDaze);
        IsAttempting = false;
        secondBreathCooldownTimer.Restart(Cooldown);
    }

    public void DeclineSecondBreath()
    {
        IsAttempting = false;
        SecondBreathFailed?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnUpdate() => secondBreathCooldownTimer.Tick(Time.Delta);

    protected override void OnDestroy() => RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;

    private static void LetEnemiesRecover()
    {
        if (EnemySpawner_Legacy.Instance is not { } spawner) { return; }
        foreach (var squad in spawner.SpawnedSquads)
        {
            if (squad is not { IsEnemy: true, IsInCombat: true }) { continue; }
            foreach (var member in squad.AliveMembers) { member.DamageTaker.Heal((member.MaxHealth - member.DamageTaker.CurHealth) * enemiesRecovery); }
        }
    }

    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args) => secondBreathCooldownTimer.Interval = Cooldown;
}
