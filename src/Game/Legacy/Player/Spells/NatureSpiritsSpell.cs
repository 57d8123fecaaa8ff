/// <summary>Spirits that heal the player, its family and its companions. A prayer spends them at once.</summary>
public sealed class NatureSpiritsSpell(NatureSpiritsData natureSpiritsData) : Spell(natureSpiritsData)
{
    /// <summary>Whom the spirits are with, in the order in which they came, and how they are seen.</summary>
    private readonly List<DamageTaker_Legacy> flockMemberDamageTakers = [];
    /// <summary>
    /// Has the same keys as the list above; Add and Remove keep the two in step. The value is null
    /// while the spell has no level, or if the member has nothing to carry an effect.
    /// </summary>
    private readonly Dictionary<DamageTaker_Legacy, VFXEffect?> flockMemberToEffect = [];
    /// <summary>
    /// Expired means that no sound is waiting. Its first length does not matter, as
    /// PlayAppearEffect sets the delay on each restart.
    /// </summary>
    private readonly Timer appearSfxForFlockTimer = new(1, Timer.StartState.Expired);

    public delegate void HealEventHandler(object sender, DamageTaker_Legacy healed, float health);

    public static event HealEventHandler? Healed;

    public NatureSpiritsData NatureSpiritsData => natureSpiritsData;

    protected override float Pace => Player.DamageDealer.IsInCombat ? natureSpiritsData.fightPace : 1;

    private static PlayerDamageTaker_Legacy PlayerHealth => Player.DamageTaker;

    private bool IsActiveForPlayer =>
        IsEnabled && PlayerHealth.IsAlive && PlayerHealth.CurHealth < PlayerHealth.MaxHealth;

    private bool IsActiveForFlock => FindNearestToHeal() is not null;

    /// <summary>
    /// False for anybody who is not with the player, and for the injured, even if health is
    /// missing.
    /// </summary>
    public bool NeedHeal(DamageTaker_Legacy member) =>
        IsEnabled
        && flockMemberToEffect.ContainsKey(member)
        && member.IsAlive
        && member.CurHealth < member.MaxHealth
        && !member.IsInjured;

    /// <summary>
    /// These events belong to types and not to objects, so they would go on calling the spell, and
    /// keep it in memory, if it stayed subscribed.
    /// </summary>
    public override void Destroy()
    {
        FamilySpawner_Legacy.spawnEvent -= OnFamilyMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent -= OnFamilyMemberUnspawned;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
        PlayerDamageTaker_Legacy.PrayActivated -= OnPrayActivated;
    }

    protected override void OnInitialize()
    {
        // Those who are already there are taken in by hand, since the events below only tell of
        // later ones.
        Add(PlayerHealth);
        foreach (var member in FamilySpawner_Legacy.Instance?.SpawnedFamily ?? [])
        {
            Add(member.DamageTaker);
        }
        foreach (var squad in AllySpawner.Instance?.CompanionSquadTimers.Keys ?? (IEnumerable<Squad_Legacy>)[])
        {
            AddAll(squad);
        }
        FamilySpawner_Legacy.spawnEvent += OnFamilyMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent += OnFamilyMemberUnspawned;
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        PlayerDamageTaker_Legacy.PrayActivated += OnPrayActivated;
    }

    protected override void OnLevelChange(int prevLevel, int curLevel)
    {
        // Level 0 ends the effects and forgets them. Any other level keeps an effect that still
        // exists and starts only the missing ones, so a rise from 1 to 2 does not restart the
        // spirits.
        foreach (var member in flockMemberDamageTakers)
        {
            if (curLevel == 0)
            {
                flockMemberToEffect[member].OrNull()?.Stop();
                flockMemberToEffect[member] = null;
            }
            else { flockMemberToEffect[member] = flockMemberToEffect[member].OrNull() ?? ShowSpirits(member); }
        }
    }

    protected override void OnChangeCurActiveState() { }

    protected override void OnUpdate(float deltaTime)
    {
        if (!IsEnabled) { return; }
        foreach (var member in flockMemberDamageTakers)
        {
            if (!NeedHeal(member)) { continue; }
            float percent = natureSpiritsData.HealthRegen * (member == PlayerHealth ? 1 : SpellManager.Required.natureSpiritsFlockHealMult);
            // HealthRegen is spread over the whole time of the spell. With 150 percent, a time of
            // 60 seconds and a pace of 1, each second brings 2.5 percent of the member's maximum.
            Heal(member, Pace * percent * deltaTime / natureSpiritsData.time);
        }
        if (appearSfxForFlockTimer.Expired) { return; }
        appearSfxForFlockTimer.Tick(deltaTime);
        // Reached only while a sound waits, so it is heard once, in the update in which the delay
        // ends. Who is nearest is decided now and not when the delay began; if nobody needs
        // healing any more, it is left out.
        if (appearSfxForFlockTimer.Expired) { FindNearestToHeal()?.Find<VFXTarget>()?.Apply(natureSpiritsData.appearSFX); }
    }

    protected override void PlayAppearEffect(AppearSituation situation)
    {
        if (natureSpiritsData.appearSFXOnScrollOnly && situation == AppearSituation.ByConditions) { return; }
        if (IsActiveForPlayer || situation != AppearSituation.ByConditions) { Player.VfxTarget.Apply(natureSpiritsData.appearSFX); }
        // A scroll lets the sound be heard at the player only. The flock's sound also needs
        // somebody there who can be healed.
        if (situation != AppearSituation.ByScroll && natureSpiritsData.appearSFXForFlock && IsActiveForFlock)
        {
            appearSfxForFlockTimer.Restart(natureSpiritsData.appearSFXFlockDelay);
        }
    }

    /// <param name="percent">Of the member's maximum.</param>
    private void Heal(DamageTaker_Legacy member, float percent)
    {
        // The gain is measured and not taken from the request, so Healed reports what really
        // arrived and is silent if nothing did. OnUpdate is walking the list of members at that
        // time, so listeners must not cause one to be added or removed.
        float before = member.CurHealth;
        member.Heal(percent / 100 * member.MaxHealth);
        if (member.CurHealth > before) { Healed?.Invoke(this, member, member.CurHealth - before); }
    }

    /// <summary>Of those who are with the player.</summary>
    private DamageTaker_Legacy? FindNearestToHeal()
    {
        DamageTaker_Legacy? nearest = null;
        float nearestDistance = float.MaxValue;
        foreach (var member in flockMemberDamageTakers)
        {
            if (member == PlayerHealth || !NeedHeal(member)) { continue; }
            // Squared distances order the members just as well and need no root.
            float distance = Vector3.DistanceSquared(member.Transform.Position, Player.Transform.Position);
            if (distance < nearestDistance) { (nearest, nearestDistance) = (member, distance); }
        }
        return nearest;
    }

    private void Add(DamageTaker_Legacy member)
    {
        // A member may be reported more than once, and a second entry in the list would heal it
        // twice per update.
        if (flockMemberToEffect.ContainsKey(member)) { return; }
        flockMemberDamageTakers.Add(member);
        // At level 0 the effect stays empty until OnLevelChange shows it.
        flockMemberToEffect.Add(member, CurLevel > 0 ? ShowSpirits(member) : null);
    }

    private void AddAll(Squad_Legacy squad)
    {
        foreach (var companion in squad.AliveMembers)
        {
            Add(companion.DamageTaker);
        }
    }

    private void Remove(DamageTaker_Legacy member)
    {
        // Unknown members are ignored. The dictionary hands out the effect while removing it, so
        // that it can still be stopped.
        if (!flockMemberToEffect.Remove(member, out var effect)) { return; }
        if (effect is { IsDestroyed: false, IsPlaying: true }) { effect.Stop(); }
        flockMemberDamageTakers.Remove(member);
    }

    private VFXEffect? ShowSpirits(DamageTaker_Legacy member) => member.Find<VFXTarget>()?.Apply(natureSpiritsData.natureSpiritsVFX);

    private void OnFamilyMemberSpawned(FamilyMember member) => Add(member.DamageTaker);

    private void OnFamilyMemberUnspawned(FamilyMember member) => Remove(member.DamageTaker);

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args) => AddAll(args.squad);

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        foreach (var companion in args.squad.AliveMembers)
        {
            Remove(companion.DamageTaker);
        }
    }

    /// <summary>What the spell has not used yet comes at once.</summary>
    private void OnPrayActivated(object? sender, EventArgs args)
    {
        // The share of time left is the share of healing left: 150 percent with 0.4 of the time to
        // go leaves 60. It must be read before Stop ends the spell. The extra of the prayer counts
        // even without a level, and the sum is held between 0 and 100 percent.
        float unused = CurLevel == 0 ? 0 : natureSpiritsData.HealthRegen * Timer.TimeLeftNormalized;
        Heal(PlayerHealth, Math.Clamp(unused + SpellManager.Required.prayExtraRegen, 0, 100));
        Stop();
        Player.VfxTarget.Apply(natureSpiritsData.prayVFX);
    }
}
