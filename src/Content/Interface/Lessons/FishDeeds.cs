namespace Shoalkin.Content;

/// <summary>What a newcomer to the sea has done and lived through.</summary>
internal sealed class FishDeeds : Deeds
{
    private PlayerModel player = null!;

    /// <summary>How many fights it has had since the game was started. In each of the first ones there is something to learn.</summary>
    public int Fights { get; private set; }

    /// <summary>It swam away from its last fight with wounds.</summary>
    public bool HasEscaped { get; private set; }

    public override HashSet<string> Known => GuideManager.Required.shownHints;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnStart()
    {
        player.satiety.EatingFinished += OnEaten;
        player.combat.IsInCombatStateChanged += OnCombatChanged;
        player.combat.damageDealer.HitInflicted += OnHit;
        player.combat.damageTaker.DamageTaken += OnDamageTaken;
        // Whoever has come further than this knows how to live.
        if (player.progress.level == 1) { return; }
        Learn("Move", "Look", "Depth", "Eat", "Bite", "Ambush");
        Fights = int.MaxValue;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Practise("Depth", Tovik.Input.isAscending || Tovik.Input.isDescending, 0.25f);
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        player.satiety.EatingFinished -= OnEaten;
        player.combat.IsInCombatStateChanged -= OnCombatChanged;
        player.combat.damageDealer.HitInflicted -= OnHit;
        player.combat.damageTaker.DamageTaken -= OnDamageTaken;
    }

    private void OnEaten(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => Learn("Eat");

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        Learn("Bite");
        if ((args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0) { Learn("Ambush"); }
        GuideSystem.Required.RemoveId(GuideElementId.Defend, GuideContext.Player);
    }

    /// <summary>Whoever is bitten and has yet to bite is shown where.</summary>
    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (!Has("Bite") && args.damageInfo.damageDealer is not null) { GuideSystem.Required.AddId(GuideElementId.Defend, GuideContext.Player); }
    }

    private void OnCombatChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        HasEscaped = args.cause == PlayerCombatModel.ChangeCombatStateCause.EscapedFight && player.combat.damageTaker.CurHealthPerc < 80;
        if (!player.combat.IsInCombat && Fights < int.MaxValue) { Fights++; }
    }
}
