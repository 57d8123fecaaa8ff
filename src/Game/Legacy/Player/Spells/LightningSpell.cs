/// <summary>Lightning that strikes enemies nearby, and first of all who is about to strike the player.</summary>
public sealed class LightningSpell(LightningData lightningData) : Spell(lightningData)
{
    /// <summary>Seconds before and after a strike in which a new level needs no strike of its own.</summary>
    private const float strikeIsNear = 0.1f;

    // A strike that only shows the spell looks for the ground from above.
    private const float rayHeight = 5;
    /// <summary>
    /// Counted from rayHeight above the player's height, so ground down to 25 metres below it is
    /// found.
    /// </summary>
    private const float rayLength = 30;

    private readonly Timer hitCooldown = new(lightningData.HitCooldown, Timer.StartState.Expired);
    /// <summary>
    /// Filled anew by FindTargets for each strike and emptied after the choice; it holds nothing
    /// between updates.
    /// </summary>
    private readonly List<DamageTaker_Legacy> targets = [];

    public static event EventHandler? Killed;

    private static HashSet<NPC_Legacy> SpawnedNPCs => EnemySpawner_Legacy.Required.SpawnedNPCs;

    public override void Destroy() { }

    protected override void OnInitialize() { }

    /// <summary>The first strike comes at once.</summary>
    protected override void OnChangeCurActiveState() => hitCooldown.SetToZero();

    /// <summary>
    /// The time already passed is handed over, so a new level changes the length of the wait
    /// without starting it again.
    /// </summary>
    protected override void OnLevelChange(int prevLevel, int curLevel) => hitCooldown.Restart(lightningData.HitCooldown, hitCooldown.TimePassed);

    protected override void OnUpdate(float deltaTime)
    {
        if (!IsEnabled) { return; }
        hitCooldown.Tick(deltaTime);
        // With nobody to strike, the timer stays expired, and the strike falls in the first update
        // that finds a target.
        if (!hitCooldown.Expired || SpawnedNPCs.Count == 0) { return; }
        FindTargets();
        if (targets.Count == 0) { return; }
        // Whoever is a danger to the player goes first, otherwise chance decides. The list is not
        // empty here, which the draw by index relies on.
        var target = targets.Find(static target => target is NPCDamageTaker_Legacy { Npc.DamageDealer.IsDangerForPlayer: true }) ?? targets[Dice.Int(0, targets.Count)];
        targets.Clear();
        Strike(target);
        hitCooldown.Restart();
    }

    protected override void StartDemonstration()
    {
        // In a fight a real strike that is due, or less than 0.1 seconds away or past, already
        // shows the spell, so the mere show is left out.
        bool strikesAnyway = hitCooldown.Expired || hitCooldown.TimeLeft < strikeIsNear || hitCooldown.TimePassed < strikeIsNear;
        if (Player.DamageDealer.IsInCombat && SpawnedNPCs.Count > 0 && strikesAnyway) { return; }
        if (lightningData.lightningVFX is { } template) { VFXSpawner.Required.Spawn(template, FindPlaceAhead(), Quaternion.Identity).Play(); }
    }

    private void FindTargets()
    {
        targets.Clear();
        foreach (var npc in SpawnedNPCs)
        {
            // Enemies whose squad is not in combat are left alone, however near they are.
            bool isFoe = npc.Squad is { IsEnemy: true, IsInCombat: true } && npc.DamageTaker.IsAlive;
            if (isFoe && (npc.Transform.Position - Player.Transform.Position).IsShorter(lightningData.hitRadius)) { targets.Add(npc.DamageTaker); }
        }
    }

    private void Strike(DamageTaker_Legacy target)
    {
        // Must be read before the damage is dealt: Killed is raised only if this very strike ended
        // the target's life.
        bool wasAlive = target.IsAlive;
        Player.DamageDealer.DealDamage(target, DamageTaker_Legacy.DamageTypes.Lightning, lightningData.Damage * SpellManager.Required.spellPower, DamageTaker_Legacy.DamageCause.LoseHealth);
        // The value is cut to a whole number, so anything below 1 means no stun. A target already
        // bent on its blow is not stunned.
        if ((int)SpellManager.Required.lightningMiniStun > 0 && target is not NPCDamageTaker_Legacy { Npc.StunController.IsBentOnBlow: true })
        {
            Player.StunController.Stun(target, isMiniStun: true, PlayerManager_Legacy.Required.miniStunDuration);
        }
        if (wasAlive && !target.IsAlive) { Killed?.Invoke(this, EventArgs.Empty); }
        target.Find<VFXTarget>()?.Apply(lightningData.lightningVFX, Player.VfxTarget);
    }

    private Vector3 FindPlaceAhead()
    {
        float distance = Dice.Float(lightningData.demoOffsetRange.min, lightningData.demoOffsetRange.max);
        // A sector of 90 degrees gives an angle from -45 to 45 around the camera's look, whose
        // height is dropped first.
        float angle = Dice.Float(-lightningData.demoSectorAngle / 2, lightningData.demoSectorAngle / 2);
        var ahead = (Player.PersonCamera.Transform.Forward with { Y = 0 }).Rotate(angle, Vector3.UnitY);
        var place = Player.Transform.Position + (ahead * distance);
        var above = place + (Vector3.UnitY * rayHeight);
        // If the ray meets no ground, the place stays at the player's own height.
        return Physics.CastRay(above, -Vector3.UnitY, rayLength, PlayerManager_Legacy.Required.ColliderLayerMask, out var hit) ? hit.Point : place;
    }
}
