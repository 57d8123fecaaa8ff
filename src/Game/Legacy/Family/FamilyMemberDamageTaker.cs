/*
 * Lets a family member lose health only down to the point where it gives up, and brings it back
 * over time. ApplyDamageAbsorption trims each blow to that floor, and OnUpdate heals unless the
 * player is down or the member is injured in a running fight. The player's respawn also respawns
 * the member.
 */
using Shoalkin.Engine.Animation;

/// <summary>The health of a member of the family, which is hurt but never killed.</summary>
public sealed class FamilyMemberDamageTaker : DamageTaker_Legacy, IInitializable
{
    public AnimatorTriggerSelector takeDamageTriggerSelector = new();
    public AnimatorTriggerSelector dieTriggerSelector = new();

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    /// <summary>That of its stage.</summary>
    public override float MaxHealth
    {
        get => FamilyMember.Scheme.MaxHealth;
        // Assignments are dropped, since the scheme alone decides.
        set { }
    }

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => FamilyMember.Animator;

    public override bool CanBeInjured => FamilyMember.DamageDealer.IsInCombat || IsPlayerInjuredOrDying;

    /// <summary>
    /// SurrenderHealth is a percentage: 20 with a maximum of 150 gives 30.
    /// </summary>
    public override float InjureHealth => NPCManager_Legacy.Required.SurrenderHealth / 100 * MaxHealth;

    /// <summary>Enemies may turn to it.</summary>
    public bool CanTakeDamage => FamilyMember.Scheme.canBeTarget;

    private static bool IsPlayerInjuredOrDying => PlayerSpawner_Legacy.Player.OrNull()?.DamageTaker is { IsBeaten: true };

    public void Initialize() => SetupCurHealth(MaxHealth);

    protected override void OnTakerStart() => PlayerSpawner_Legacy.PlayerRespawned += Respawn;

    protected override void OnTakerDestroy() => PlayerSpawner_Legacy.PlayerRespawned -= Respawn;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsPlayerInjuredOrDying) { return; }
        bool isInCombat = PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat;
        // Once injured, it stays so until the fight is over.
        if (isInCombat && IsInjured) { return; }
        var manager = NPCManager_Legacy.Required;
        // Rates are percent of the maximum per second: 2 with a maximum of 150 heals 3 each
        // second.
        Heal((isInCombat ? manager.playerFlockCombatHealthRegen : manager.playerFlockHealthRegen) / 100 * MaxHealth * Time.Delta);
    }

    /// <summary>
    /// A stunned body shows no flinch, which keeps the stun animation undisturbed.
    /// </summary>
    protected override string? GetTakeDamageTrigger() =>
        FamilyMember.StunController.IsStunned ? null : takeDamageTriggerSelector.GetPriorityTrigger();

    protected override string? GetDieTrigger() => dieTriggerSelector.GetPriorityTrigger();

    protected override string? GetRespawnTrigger() => null;

    /// <summary>Nobody is beaten further than to where it gives up, and nobody at all while the player is down.</summary>
    protected override float ApplyDamageAbsorption(DamageCause cause, float damage, DamageDealer_Legacy? attacker)
    {
        if (IsPlayerInjuredOrDying) { return 0; }
        float floor = InjureHealth + (PlayerManager_Legacy.Required.deadpool ? 1 : 0);
        // At health 35 and floor 30, a blow of 20 takes 5 and the next one 0. Below the floor the
        // inner Max prevents a negative result.
        return Math.Min(damage, Math.Max(CurHealth - floor, 0));
    }
}
