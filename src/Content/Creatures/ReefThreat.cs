using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>A creature of the reef, as the player has to fear it.</summary>
internal sealed class ReefThreat : Threat
{
    public override SkinnedMeshRenderer Body => Npc.MeshRenderer;

    public override Sprite? Portrait => Npc.Archetype.icon;

    /// <summary>Whoever has not chosen yet comes for the player, and nobody wants to lose sight of a champion.</summary>
    public override bool IsAfterPlayer => Npc.SquadModel.isJoining || (IsFighting && (Combat.combatTarget is null || Combat.combatTarget == Player || IsChampion));

    public override bool IsAboutToStrike => Dealer.Victim is { } victim && victim == Player;

    /// <summary>Quick at first: when one sees the ring half shut there is still time to get away.</summary>
    public override float Progress => 1 - ((1 - Dealer.Warning) * (1 - Dealer.Warning));

    public override int BlowsLeft => Dealer.BlowsLeft;

    protected override bool IsOpen => PlayerSpawner.Player?.PlayerModel.combat.exposed is { } exposed && exposed == Combat.damageTaker;

    public override bool IsChampion => Npc.NpcModel.scheme.rank == NpcRank.MiniBoss;

    public override bool IsSought =>
        QuestPanel.Instance is { FoldingPanel.TargetState: FoldingPanel.State.Opened } && !QuestRegion.IsLeadingRound
        && QuestSpawner.Instance is { HasActiveQuest: true, ActiveQuest: HuntQuest { Goal: { } goal } }
        && goal == Npc.NpcModel;

    private static DamageTakerModel? Player => PlayerSpawner.Player?.DamageTaker.DamageTakerModel;

    private Npc Npc => field ??= SceneObject.Get<Npc>();

    private NpcDamageDealer Dealer => field ??= SceneObject.Get<NpcDamageDealer>();

    private NpcCombatModel Combat => Npc.NpcModel.combat;

    private bool IsFighting => Npc is { FamilyMember: null, SquadModel.IsInCombat: true } && Combat.damageTaker.IsAlive;
}
