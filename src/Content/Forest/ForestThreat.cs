using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>An animal of the forest, as the wolf has to fear it.</summary>
internal sealed class ForestThreat : Threat
{
    public override SkinnedMeshRenderer Body => Npc.MeshRenderer;

    public override Sprite? Portrait => UIManager_Legacy.Required.GetEnemySprite(Npc.EnemyScheme) ?? UIManager_Legacy.Required.GetNPCIcon(Npc.Archetype).Sprite;

    public override bool IsAfterPlayer => Dealer.IsInCombat && TargetDistributor_Legacy.Instance?.IsAfterPlayer(Dealer) == true;

    /// <summary>Nobody has to look out for a blow who has lost already.</summary>
    public override bool IsAboutToStrike => Dealer.IsDangerForPlayer && PlayerSpawner_Legacy.Player is { DamageTaker.IsBeaten: false };

    public NPCDamageDealer_Legacy Dealer => Npc.DamageDealer;

    protected override bool IsBroad => true;

    private NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();
}
