/*
 * Builds creatures by hand through the factories of the scene's container. Add makes an object
 * from the template of its kind and passes it to Spawn, which creates a model and a squad of one
 * for it. Spawn also serves alone, for an object that is there already. Both need a main scene
 * with a SceneContext.
 */
namespace Shoalkin.Game.Tests;

/// <summary>Lets single creatures into the main scene, without a squad that tells them what to do.</summary>
internal static class Newcomer
{
    public static Container Container => Scenes.FindFirst<SceneContext>()!.Container;

    public static Npc Add(string archetypeId, Vector3 position, NpcRank rank = NpcRank.Simple, int reinforceLevel = 0, FamilyMemberModel? member = null, float strength = 1)
    {
        var archetype = NpcManager.Required.ArchetypeIdToConfig[archetypeId];
        var npc = Container.Create(archetype.template, null, position).Get<Npc>();
        Spawn(npc, position, new NpcScheme(archetypeId, rank, reinforceLevel, strength), member);
        return npc;
    }

    /// <summary>A creature's object takes a new life.</summary>
    public static void Spawn(Npc npc, Vector3 position, NpcScheme scheme, FamilyMemberModel? member = null)
    {
        var model = Container.Resolve<NpcModelFactory>().Create(scheme, position, Quaternion.Identity);
        // Tied to the family before the creature spawns, so the link is there when its new life
        // begins.
        if (member is not null) { Container.Resolve<FamilyModel>().npcToFamilyMemberModel.Add(model, member); }
        var squad = Container.Resolve<SquadModelFactory>().Create([model], [scheme], scheme.rank);
        npc.Spawn(NpcManager.Required.ArchetypeIdToConfig[scheme.archetypeId], model, squad, squad: null!);
    }
}
