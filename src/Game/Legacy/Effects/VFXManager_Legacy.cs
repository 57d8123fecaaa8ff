/// <summary>
/// Shows what happens in the older generation's world on whom it happens: hits, stuns, coins, friends and finds. An effect that
/// is not set is left out.
/// </summary>
public sealed class VFXManager_Legacy : ManagerSingleton<VFXManager_Legacy>
{
    /// <summary>Of what a body shows as long as it is beaten.</summary>
    public const string SurrenderTag = "OnSurrender";
    public const string BattleStartTag = "OnBattleStart";
    public const string BattleEndTag = "OnBattleEnd";

    // On creatures of the forest, and on everybody else.
    public Template? robotTakeDamageTemplate;
    /// <summary>
    /// Also used on creatures of the forest as long as robotTakeDamageTemplate is not set.
    /// </summary>
    public Template? animalTakeDamageTemplate;

    // Dealt by creatures of the forest, and by everybody else.
    public Template? robotCritTemplate;
    public Template? animalCritTemplate;

    public Template? robotGetStunTemplate;
    public Template? animalGetStunTemplate;
    public Template? miniStunTemplate;
    public Template? collectCoinVfxTemplate;
    public Template? companionJoinVfxTemplate;

    /// <summary>For experience out of a chest.</summary>
    public List<(Quality Quality, Template Template)> chestRewardVfxTemplates = [];

    /// <summary>Seconds between the effects of several coins.</summary>
    public float collectCoinVfxDelay = 0.1f;

    // How fast a fall must be for all of its effect.
    public float fallGroundVfxFallSpeed = 25;
    public float fallWaterVfxFallSpeed = 15;

    /// <summary>The family shows the player's cheerfulness, too.</summary>
    public bool cheerfulBuffVfxOnFamily = true;

    /// <summary>Creatures throw a spot on the ground below them.</summary>
    public bool characterShadows = true;

    /// <summary>
    /// Tag of the effects that OnNpcSpawned starts and OnLifeStateChanged stops.
    /// </summary>
    private const string lifetime = "Lifetime";

    /// <summary>
    /// The running effect of each stunned controller. OnGotStunned enters it and StopStun takes it
    /// out, so there is at most one for each.
    /// </summary>
    private readonly Dictionary<StunController_Legacy, VFXEffect> stunControllerToEffect = [];

    /// <summary>Goes with whoever is in water.</summary>
    public Template? SwimVfxTemplate { get; set; }

    /// <summary>
    /// Null without a player or without an anchor on it; coins and chests then show nothing.
    /// </summary>
    private static VFXTarget? PlayerAnchor => PlayerSpawner_Legacy.Player.OrNull()?.Find<VFXTarget>();

    /// <summary>
    /// These events belong to types and outlive the manager, so each subscription needs its
    /// counterpart in OnManagerDestroy. Dealers, takers and stun controllers are reached only
    /// through their spawn events, so the manager must be initialised before they spawn.
    /// </summary>
    protected override void OnManagerInitialize()
    {
        DamageDealer_Legacy.Spawned += OnDealerSpawned;
        DamageDealer_Legacy.Unspawned += OnDealerUnspawned;
        StunController_Legacy.Spawned += OnStunControllerSpawned;
        StunController_Legacy.Unspawned += OnStunControllerUnspawned;
        DamageTaker_Legacy.spawnEvent += OnTakerSpawned;
        DamageTaker_Legacy.unspawnEvent += OnTakerUnspawned;
        EnemySpawner_Legacy.NpcSpawned += OnNpcSpawned;
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        AllySpawner.CompanionJoined += OnCompanionJoined;
        PlayerChestController.ChestLooted += OnChestLooted;
    }

    protected override void OnManagerDestroy()
    {
        DamageDealer_Legacy.Spawned -= OnDealerSpawned;
        DamageDealer_Legacy.Unspawned -= OnDealerUnspawned;
        StunController_Legacy.Spawned -= OnStunControllerSpawned;
        StunController_Legacy.Unspawned -= OnStunControllerUnspawned;
        DamageTaker_Legacy.spawnEvent -= OnTakerSpawned;
        DamageTaker_Legacy.unspawnEvent -= OnTakerUnspawned;
        EnemySpawner_Legacy.NpcSpawned -= OnNpcSpawned;
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        PlayerChestController.ChestLooted -= OnChestLooted;
    }

    private void OnDealerSpawned(object? sender, EventArgs args)
    {
        var dealer = (DamageDealer_Legacy)sender!;
        dealer.HitOccured += OnHit;
        dealer.FakeHitOccured += OnFakeHitOccurred;
    }

    /// <summary>
    /// Must mirror OnDealerSpawned: a dealer that spawns again with its old handlers would show
    /// each hit twice.
    /// </summary>
    private void OnDealerUnspawned(object? sender, EventArgs args)
    {
        var dealer = (DamageDealer_Legacy)sender!;
        dealer.HitOccured -= OnHit;
        dealer.FakeHitOccured -= OnFakeHitOccurred;
    }

    private void OnHit(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        // Chosen by who strikes, whereas the ordinary effect is chosen by who is struck.
        var critical = hit.attacker is NPCDamageDealer_Legacy ? robotCritTemplate : animalCritTemplate;
        // Ordinary hits, and critical ones without a template of their own, get the effect of a
        // plain hit.
        if (!hit.isCritical || critical is null)
        {
            OnFakeHitOccurred(sender, hit);
            return;
        }
        // Nobody sees where a blow from hiding came from.
        bool isHidden = hit.attacker is PlayerDamageDealer_Legacy && (hit.damageTypes & DamageTaker_Legacy.DamageTypes.StealthCrit) != 0;
        // A critical blow from hiding shows nothing at all, as the plain effect was already passed
        // over above.
        if (!isHidden) { Show(critical, hit); }
    }

    /// <summary>
    /// Serves fake hits and the plain ones that OnHit hands on. Only an NPC with an EnemyScheme
    /// counts as a creature of the forest here; other NPCs get the effect of everybody else.
    /// </summary>
    private void OnFakeHitOccurred(object? sender, DamageDealer_Legacy.HitEventArgs hit) =>
        Show(hit.target is NPCDamageTaker_Legacy { Npc.EnemyScheme: not null } ? robotTakeDamageTemplate ?? animalTakeDamageTemplate : animalTakeDamageTemplate, hit);

    private static void Show(Template? template, DamageDealer_Legacy.HitEventArgs hit)
    {
        // The target needs an anchor, since the effect is applied there. The attacker does not:
        // without one, the effect is applied with no sender.
        if (hit.target is not { } target || !VFXTarget.DamageTakerToVfxTarget.TryGetValue(target, out var anchor)) { return; }
        anchor.Apply(template, VFXTarget.DamageDealerToVfxTarget.GetValueOrDefault(hit.attacker));
    }

    private void OnStunControllerSpawned(object? sender, EventArgs args)
    {
        var stun = (StunController_Legacy)sender!;
        stun.GotStunned += OnGotStunned;
        stun.StunEnded += OnStunEnded;
    }

    private void OnStunControllerUnspawned(object? sender, EventArgs args)
    {
        var stun = (StunController_Legacy)sender!;
        stun.GotStunned -= OnGotStunned;
        stun.StunEnded -= OnStunEnded;
        // The effect will soon be worn by somebody else.
        StopStun(stun);
    }

    private void OnGotStunned(object? sender, StunController_Legacy.StunEventArgs args)
    {
        // A mini stun looks the same on everybody. For the others, an NPC_Legacy on the target
        // decides.
        var template = args.isMiniStun ? miniStunTemplate : args.target.Find<NPC_Legacy>() is not null ? robotGetStunTemplate : animalGetStunTemplate;
        if (template is null || args.target.Find<VFXTarget>() is not { } anchor) { return; }
        // A new stun may come before the last has ended. Its effect must be stopped first, because
        // the entry is overwritten below and the old effect could then no longer be found.
        StopStun(args.target);
        if (anchor.Apply(template, args.sender.OrNull()?.Find<VFXTarget>()) is { } effect) { stunControllerToEffect[args.target] = effect; }
    }

    private void OnStunEnded(object? sender, EventArgs args) => StopStun((StunController_Legacy)sender!);

    private void StopStun(StunController_Legacy stun)
    {
        // Taking the entry out while looking it up makes a second call harmless, as when a stun
        // ends and its controller unspawns afterwards.
        if (stunControllerToEffect.Remove(stun, out var effect)) { effect.OrNull()?.Stop(); }
    }

    private void OnTakerSpawned(DamageTaker_Legacy taker)
    {
        taker.Injured += OnInjured;
        taker.InjureRemoved += OnInjureRemoved;
        taker.changeLifeStateEvent += OnLifeStateChanged;
    }

    /// <summary>
    /// Must undo all that OnTakerSpawned did, or a taker that spawns again would call each handler
    /// twice.
    /// </summary>
    private void OnTakerUnspawned(DamageTaker_Legacy taker)
    {
        taker.Injured -= OnInjured;
        taker.InjureRemoved -= OnInjureRemoved;
        taker.changeLifeStateEvent -= OnLifeStateChanged;
    }

    /// <summary>Creatures come back in the bodies of others.</summary>
    private static void OnNpcSpawned(NPC_Legacy npc) => npc.Find<VFXTarget>()?.Play(lifetime);

    /// <summary>
    /// Ends what OnNpcSpawned began, as soon as an NPC is dying. Other takers are passed over,
    /// since nothing was started on them there.
    /// </summary>
    private static void OnLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState == DamageTaker_Legacy.LifeState.Dying && taker is NPCDamageTaker_Legacy) { taker.Find<VFXTarget>()?.Stop(lifetime); }
    }

    /// <summary>
    /// Goes on until OnInjureRemoved stops it, so both must use the same tag.
    /// </summary>
    private static void OnInjured(DamageTaker_Legacy taker) => taker.Find<VFXTarget>()?.Play(SurrenderTag);

    private static void OnInjureRemoved(object? sender, EventArgs args) => (sender as DamageTaker_Legacy)?.Find<VFXTarget>()?.Stop(SurrenderTag);

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        // Coins from cheats are left out, and so are all other resources.
        if (args.type != ResourceType.Coin || args.origin == ResourceOrigin.Cheat || PlayerAnchor is not { } anchor) { return; }
        // The player is target and sender at once. For 3 coins, 3 effects are asked for, by
        // default 0.1 seconds apart.
        anchor.ApplyMany(collectCoinVfxTemplate, anchor, args.amount, collectCoinVfxDelay);
    }

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        // Only the first living member shows the effect; a squad with nobody alive does not match
        // and shows none.
        if (args.squad.AliveMembers is [var friend, ..]) { friend.Find<VFXTarget>()?.Apply(companionJoinVfxTemplate); }
    }

    private void OnChestLooted(object? sender, PlayerChestController.ChestLootedEventArgs args)
    {
        // Where several entries have the quality, the first counts. Where none has it, Find gives
        // an empty pair whose Template is null, the same as an effect that is not set.
        if (args.reward.type == ChestRewardType.Experience) { PlayerAnchor?.Apply(chestRewardVfxTemplates.Find(entry => entry.Quality == args.reward.quality).Template); }
    }
}
