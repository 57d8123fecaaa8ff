/// <summary>Finds whom the player can attack, and rates all by how near and how straight ahead they are. <see cref="PlayerOpponent"/> chooses.</summary>
public sealed class PlayerTargetDetector : Component
{
    /// <summary>Beyond this distance being nearer counts for nothing.</summary>
    public const float TargetGraphicRange = 90;

    /// <summary>
    /// Reused in each frame, so that the search allocates nothing. The ten places are for hit
    /// boxes, not for combatants.
    /// </summary>
    private readonly Collider[] attackTargetColliders = new Collider[10];

    private PlayerCombatModel playerCombatModel = null!;
    private PlayerMovementModel playerMovementModel = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private PlayerTargetSelectionConfig targetSelectionConfig = null!;
    private NpcSystemModel npcSystemModel = null!;
    private PlayerCombatConfig playerCombatConfig = null!;
    private PlayerModel playerModel = null!;
    private PlayerMovementConfig playerMovementConfig = null!;

    public required LayerMask TargetLayerMask { get; init; }

    public void Construct(
        PlayerCombatModel playerCombatModel,
        PlayerMovementModel playerMovementModel,
        CombatEntityRegistry combatEntityRegistry,
        PlayerTargetSelectionConfig targetSelectionConfig,
        NpcSystemModel npcSystemModel,
        PlayerCombatConfig playerCombatConfig,
        PlayerModel playerModel,
        PlayerMovementConfig playerMovementConfig)
    {
        this.playerCombatModel = playerCombatModel;
        this.playerMovementModel = playerMovementModel;
        this.combatEntityRegistry = combatEntityRegistry;
        this.targetSelectionConfig = targetSelectionConfig;
        this.npcSystemModel = npcSystemModel;
        this.playerCombatConfig = playerCombatConfig;
        this.playerModel = playerModel;
        this.playerMovementConfig = playerMovementConfig;
    }

    protected override void OnUpdate()
    {
        // Both steps empty and refill collections of the combat model. PlayerOpponent joins them:
        // somebody counts as within reach there only with a rating from the first step and a place
        // in the list of the second.
        RateTargets();
        FindTargetsInReach();
    }

    /// <summary>
    /// Rates everybody with a movement model but the player, allies and the dead included; who may
    /// be attacked is sorted out in the search for those in reach.
    /// </summary>
    private void RateTargets()
    {
        playerCombatModel.targetToPriority.Clear();
        playerCombatModel.targetToAngle.Clear();
        playerCombatModel.escapeSectorTargets.Clear();
        // Height is left out: somebody right ahead but far below is rated as if it swam level with
        // the player.
        var position = Level(playerMovementModel.Position);
        var forward = Level(playerMovementModel.Forward);
        // The sector lies behind the player, and the setting is its full width: with 90 degrees,
        // half of it is 45, and whoever is more than 135 degrees off the nose is in it.
        float escapeAngle = 180 - (playerMovementConfig.escapeSectorAngle / 2);
        foreach (var (target, movement) in combatEntityRegistry.DamageTakerToMovementModel)
        {
            if (target == playerCombatModel.damageTaker) { continue; }
            var way = Level(movement.Position) - position;
            float angle = Angles.Between(forward, way);
            playerCombatModel.targetToAngle[target] = angle;
            // Each part runs from 0 to 1 before its weight. At 45 degrees and 45 metres the angle
            // gives 1 - 0.25 = 0.75, and the distance 1 - 2025 / 8100 = 0.75, too. As the distance
            // is squared, a metre counts for less close by than far off.
            playerCombatModel.targetToPriority[target] =
                ((1 - Math.Clamp(angle / 180, 0, 1)) * targetSelectionConfig.angleWeight)
                + ((1 - MathF.Min(way.LengthSquared() / (TargetGraphicRange * TargetGraphicRange), 1)) * targetSelectionConfig.distanceWeight);
            if (angle > escapeAngle) { playerCombatModel.escapeSectorTargets.Add(target); }
        }
    }

    private void FindTargetsInReach()
    {
        playerCombatModel.attackRangeTargets.Clear();
        // Measured from the player's centre, so its own radius is added to the range of the
        // attack.
        float reach = playerModel.navigation.NavObstacleRadius + playerCombatConfig.attackRange;
        int count = Physics.FindInSphere(Transform.Position, reach, TargetLayerMask, attackTargetColliders, triggers: true);
        for (int i = 0; i < count; i++)
        {
            // The layer may hold colliders that belong to no combatant.
            if (!combatEntityRegistry.HitBoxDamageTakerMap.TryGetValue(attackTargetColliders[i], out var target)) { continue; }
            if (target.IsAlive && !IsAlly(target) && !IsCovered(target)) { playerCombatModel.attackRangeTargets.Add(target); }
        }
        // The array outlives the frame and would otherwise hold on to colliders of bodies that are
        // gone.
        Array.Clear(attackTargetColliders);
    }

    /// <summary>
    /// The player's own hit box can lie in the sphere, so it counts as an ally. Whoever has no NPC
    /// model is none.
    /// </summary>
    private bool IsAlly(DamageTakerModel target) =>
        target == playerCombatModel.damageTaker
        || (npcSystemModel.DamageTakerToNpcModel.TryGetValue(target, out var npc)
            && npcSystemModel.ArchetypeIdToRelation.GetValueOrDefault(npc.ArchetypeId) == NpcRelation.Ally);

    /// <summary>
    /// Without a movement model there is no place to check, and the target counts as uncovered.
    /// </summary>
    private bool IsCovered(DamageTakerModel target) =>
        combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement)
        && Cover.IsBetween(playerMovementModel, movement, playerMovementConfig.colliderLayerMask);

    private static Vector2 Level(Vector3 point) => new(point.X, point.Z);
}
