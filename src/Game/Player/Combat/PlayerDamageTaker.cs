/*
 * Fits the general rules for health, wounds and dying to the player, with armour, hunger and its
 * own animation triggers. Construct and Initialize must both have run before the first update or
 * hit, as the properties read what they store. The base class calls the overrides while it handles
 * a hit, a death or a revival.
 */
using Shoalkin.Engine.Animation;

/// <summary>The player's health.</summary>
public sealed class PlayerDamageTaker : PersonDamageTaker, IInitializable
{
    public string[] takeDamageTriggers = ["TakeDamage"];
    public string[] dieTriggers = ["Die"];
    public string[] respawnTriggers = ["Respawn"];
    /// <summary>
    /// Left empty, a wounded player dies with one of the ordinary triggers.
    /// </summary>
    public string lameDieTrigger = "LameDie";

    private PlayerCombatModel playerCombatModel = null!;
    private PlayerModel playerModel = null!;
    private PlayerManager playerManager = null!;
    private Player player = null!;

    public override DamageTakerModel DamageTakerModel => playerCombatModel.damageTaker;

    public override IncapacitationModel IncapacitationModel => playerCombatModel.incapacitation;

    public override Animator Animator => player.EngineAnimator;

    public override bool HasDieAnimation => true;

    public override bool IsInCombat => playerCombatModel.IsInCombat;

    /// <summary>
    /// At 0 the base class's healing does nothing, so a starving player keeps its health but
    /// regains none.
    /// </summary>
    public override float HealthRegenPerc => playerModel.satiety.IsStarving ? 0 : playerManager.combatConfig.healthRegen;

    public override float CombatHealthRegenPerc => playerModel.satiety.IsStarving ? 0 : playerManager.combatConfig.combatHealthRegen;

    public bool IsStunned => playerCombatModel.stun.IsStunned;

    /// <summary>Percentage of incoming damage that is absorbed.</summary>
    public float Armor => playerManager.combatConfig.armor;

    public void Construct(PlayerCombatModel playerCombatModel, PlayerModel playerModel, PlayerManager playerManager)
    {
        this.playerCombatModel = playerCombatModel;
        this.playerModel = playerModel;
        this.playerManager = playerManager;
    }

    public void Initialize() => player = SceneObject.Get<Player>();

    protected override void ApplyDamageAbsorption(ref DamageInfo damageInfo)
    {
        base.ApplyDamageAbsorption(ref damageInfo);
        // Armour of 30 turns 50 damage into 35. The clamp keeps armour above 100 from healing and
        // negative armour from adding damage.
        damageInfo.damage *= 1 - Math.Clamp(Armor / 100, 0, 1);
        // Comes last, so that it judges the final damage: with 30 health, a hit of 45 becomes 29
        // and leaves 1.
        if (playerManager.deadpool && CurHealth - damageInfo.damage < 1) { damageInfo.damage = MathF.Max(CurHealth - 1, 0); }
    }

    /// <summary>
    /// Null sets no trigger, so a stunned player is hurt without flinching.
    /// </summary>
    protected override string? GetTakeDamageTrigger() => IsStunned ? null : takeDamageTriggers.Random();

    protected override string? GetDieTrigger() =>
        IncapacitationModel.IsIncapacitated && lameDieTrigger.Length > 0 ? lameDieTrigger : dieTriggers.Random();

    protected override string? GetRespawnTrigger() => respawnTriggers.Random();
}
