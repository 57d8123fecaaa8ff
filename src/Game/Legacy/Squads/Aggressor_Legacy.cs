/// <summary>
/// One of the older generation who can fight, as <see cref="TargetDistributor_Legacy"/> sees it. Everybody asks about
/// everybody, so each is looked at once before targets are shared out.
/// </summary>
public sealed class Aggressor_Legacy(DamageDealer_Legacy damageDealer, DamageTaker_Legacy damageTaker) : AggressorBase<Aggressor_Legacy>
{
    /// <summary>Metres from the player within which the family fights anybody.</summary>
    private const float side = 7;

    /// <summary>Metres within which one of the family fights off an attacker farther away, too, unless that is mighty: from those all run together.</summary>
    private const float defence = 3;

    private bool isFriendly;
    private bool isEnemy;
    private bool isInCombat;
    private bool canHaveTarget;
    private bool canBeTarget;
    private bool isWithinBossPursuit;
    private bool isAtPlayersSide;
    private bool isHarmless;

    /// <summary>It goes for the player, which does not want it to be bitten yet.</summary>
    private bool isStalked;

    /// <summary>Of the player: only those come near it there whom it can hit.</summary>
    private bool isOutInWater;

    /// <summary>Of a creature.</summary>
    private bool canBeHitByPlayer;

    private Vector3 position;

    public DamageDealer_Legacy DamageDealer => damageDealer;

    public DamageTaker_Legacy DamageTaker => damageTaker;

    public NPC_Legacy? Npc { get; } = (damageDealer as NPCDamageDealer_Legacy)?.Npc;

    public FamilyMember? FamilyMember { get; } = (damageDealer as FamilyMemberDamageDealer)?.Find<FamilyMember>();

    public override Vector3 Position => position;

    public override bool IsPlayer => Npc is null && FamilyMember is null;

    public override bool IsFriendly => isFriendly;

    public override bool IsEnemy => isEnemy;

    /// <summary>When it was last looked at.</summary>
    public override bool IsInCombat => isInCombat;

    public override bool CanHaveTarget => canHaveTarget;

    public override bool IsBoss => Npc is { Rank: EnemyRank.Boss };

    /// <summary>Somebody beside the player whom all of its pack should fight before any hare.</summary>
    public bool IsDanger => isEnemy && canBeTarget && isAtPlayersSide && !isHarmless;

    public override bool HelpsPlayer => FamilyMember is { SaveData.Scheme: { canAttack: true, canBeTarget: false } };

    private bool IsMighty => Npc is { Rank: not EnemyRank.Simple };

    public void Observe(Player_Legacy player)
    {
        var squad = Npc?.Squad;
        isFriendly = squad is null || squad.IsFriendly;
        isEnemy = squad is { IsEnemy: true };
        isInCombat = damageDealer.IsInCombat;
        position = damageTaker.Transform.Position;
        canHaveTarget = isInCombat && CheckCanFight(squad);
        canBeTarget = canHaveTarget && CheckCanBeFought(squad, player);
        if (!canHaveTarget) { return; }
        isStalked = isEnemy && Target is { IsPlayer: true } && SkillQuest_Legacy.IsStalked(damageTaker);
        isHarmless = Npc is { DamageDealer.IsHarmless: true };
        isAtPlayersSide = (position - player.Transform.Position).IsShorter(side);
        isWithinBossPursuit = BossZone.Instance is not { } zone || zone.IsWithinPursuit(position);
        canBeHitByPlayer = Npc is not null && player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(Npc) is { IsInAttackBox: true };
        isOutInWater = IsPlayer && player.WaterFinder.IsInWater && !IsOnLand(2);
    }

    /// <param name="attacker">Without one it is about anybody.</param>
    /// <param name="isPlayerInDanger">Its pack has no time for hares.</param>
    public bool CanBeTargetOf(Aggressor_Legacy? attacker, bool isPlayerInDanger) =>
        canBeTarget
        && !((isStalked || (isPlayerInDanger && isHarmless)) && attacker is { IsFriendly: true, IsPlayer: false })
        && (!isOutInWater || attacker is { canBeHitByPlayer: true })
        && (isAtPlayersSide || attacker?.FamilyMember is null || (!IsMighty && (position - attacker.Position).IsShorter(defence)))
        && (isWithinBossPursuit || attacker?.Npc is not { Rank: EnemyRank.Boss or EnemyRank.Convoy });

    private bool CheckCanFight(Squad_Legacy? squad) =>
        damageTaker.IsAlive
        && (IsPlayer || !damageTaker.IsInjured)
        && FamilyMember is not { SaveData.Scheme.canAttack: false }
        && (squad is null || (squad.IsVisible && !Npc!.DamageTaker.HasReachedSurrenderHealth && squad.CurrentStateId != SquadState_Legacy.Id.Disappear));

    /// <summary>Only near the player, and nobody who swims. Allies are left in peace until they join the player.</summary>
    private bool CheckCanBeFought(Squad_Legacy? squad, Player_Legacy player)
    {
        if (squad is { IsAlly: true } || (position - player.Transform.Position).IsLonger(NPCManager_Legacy.Required.TargetDistributionRadius)) { return false; }
        if (IsPlayer) { return !player.WaterFinder.IsSwimming; }
        if (damageTaker.Find<WaterFinder>() is { IsSwimming: true }) { return false; }
        return FamilyMember is null || (FamilyMember.SaveData.Scheme.canBeTarget && IsOnLand(0.1f));
    }

    /// <summary>Unless there is water within reach, and no land as near.</summary>
    private bool IsOnLand(float reach)
    {
        var areas = NPCManager_Legacy.Required;
        return !Navigation.FindNearest(position, reach, out var water, areas.WaterNavArea)
            || (Navigation.FindNearest(position, reach, out var land, areas.GroundNavArea) && land.Distance <= water.Distance);
    }
}
