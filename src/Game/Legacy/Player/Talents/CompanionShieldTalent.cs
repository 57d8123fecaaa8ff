/// <summary>Shields a companion as long as the player fights.</summary>
public sealed class CompanionShieldTalent : CompanionTalent
{
    /// <summary>
    /// Combat is asked for on top of being acquired and in company. Its changes arrive through
    /// OnInCombatStateChanged, which has the state worked out again.
    /// </summary>
    protected override bool TargetActiveState =>
        base.TargetActiveState && PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    /// <summary>
    /// Searched for on each call; the first ShieldData found lends its tag, and without one the tag
    /// is empty.
    /// </summary>
    private static string ShieldTag => SpellManager.Required.SpellDatas.Find(static data => data is ShieldData) is ShieldData shield ? shield.vFXTag : "";

    protected override void OnStart()
    {
        base.OnStart();
        // Tells the manager whose companion carries the shield, whether or not the talent is
        // acquired yet.
        AllyManager.Required.companionWithShieldScheme = requiredCompanion.Scheme;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        AllySpawner.CompanionLeft += OnCompanionLeft;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
    }

    protected override void OnCurActiveStateChanged()
    {
        if (AllySpawner.Instance is not { } allies) { return; }
        // Goes through all companion squads, since ShowShield itself leaves out those of another
        // scheme.
        foreach (var squad in allies.CompanionSquadTimers.Keys)
        {
            ShowShield(squad, CurActiveState);
        }
    }

    private void ShowShield(Squad_Legacy squad, bool isShown)
    {
        // The first living member stands for the squad; a squad with nobody alive, or a member
        // without a VfxTarget, is passed over.
        if (squad.AliveMembers.Count == 0 || squad.AliveMembers[0] is not { VfxTarget: { } target } companion) { return; }
        if (companion.AllyScheme != requiredCompanion.Scheme) { return; }
        if (isShown) { target.Play(ShieldTag); }
        else { target.Stop(ShieldTag); }
    }

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) => UpdateActiveState();

    /// <summary>
    /// Stops the effect on the leaving squad directly, whatever the active state is by then.
    /// </summary>
    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args) => ShowShield(args.squad, isShown: false);
}
