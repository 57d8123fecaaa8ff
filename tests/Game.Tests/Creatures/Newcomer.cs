using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Lets single creatures into the main scene, without a squad that tells them what to do.</summary>
internal static class Newcomer
{
    public static Container Container => Scenes.FindFirst<SceneContext>()!.Container;

    public static Npc Add(string archetypeId, Vector3 position, NpcRank rank = NpcRank.Simple, int reinforceLevel = 0)
    {
        var archetype = NpcManager.Instance.ArchetypeIdToConfig[archetypeId];
        var npc = Container.Create(archetype.template, null, position).Get<Npc>();
        Spawn(npc, archetype, position, new NpcScheme(archetypeId, rank, reinforceLevel, 1));
        return npc;
    }

    /// <summary>A creature's object takes a new life.</summary>
    public static void Spawn(Npc npc, NpcArchetype archetype, Vector3 position, NpcScheme scheme)
    {
        var model = Container.Resolve<NpcModelFactory>().Create(scheme, position, Quaternion.Identity);
        var squad = Container.Resolve<SquadModelFactory>().Create([model], [scheme], scheme.rank);
        npc.Spawn(archetype, model, squad, squad: null!);
    }
}
