using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf's family in the forest as it ships.</summary>
public class PackInTheForestTests : WorldTest
{
    private readonly WolfWalker walker = new();

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static FamilySpawner_Legacy Family => FamilySpawner_Legacy.Instance;

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Instance;

    /// <summary>Between trees, uphill, through brook and pond, past whoever lives there.</summary>
    [Fact]
    public void The_whole_pack_keeps_up_and_nobody_is_in_the_way_or_appears_from_nowhere()
    {
        Enter(1);
        RaiseAll();
        var random = new Random(1);
        var watch = new PackWatch();
        for (int way = 0; way < 24; way++)
        {
            var goal = FindPlace(random);
            // Now and then somebody is lost.
            var lost = Family.SpawnedFamily[way % Family.SpawnedFamily.Count];
            if (way % 3 == 0)
            {
                watch.Forget(lost);
                lost.NavMeshAgent.Warp(FindPlace(random));
            }
            float start = Time.Now;
            Wilds.Run(60, () =>
            {
                watch.Look();
                if (Time.Now - start < 20 && !walker.GoTo(goal)) { return; }
                WolfWalker.Stop();
            });
            Wolf.DamageTaker.HealFully();
            Assert.All(Family.SpawnedFamily, member => Assert.True((member.Position - Wolf.Transform.Position).IsShorter(25), $"{member.SaveData.schemeId} stays behind in {member.StateController.CurStateId} on way {way}"));
        }
        Assert.Empty(watch.Apparitions);
        Assert.InRange(watch.InTheWay, 0, 0.03f);
        Assert.InRange(watch.BeforeTheEye, 0, 0.02f);
        Assert.Empty(Faults);
    }

    private static Vector3 FindPlace(Random random)
    {
        var anywhere = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 200;
        return Navigation.FindNearest(anywhere with { Y = 15 }, 60, out var place) ? place.Position : Vector3.Zero;
    }

    /// <summary>Four children, of whom the youngest is still small.</summary>
    private static void RaiseAll()
    {
        PlayerManager_Legacy.Instance.level = 10;
        while (Manager.CurChildCount < Manager.MaxChildCount)
        {
            if (Manager.GrowingChild is { } child) { Manager.AddExperience(10_000, child); }
            Manager.MakeChild();
        }
        Wilds.Run(3);
    }

    private static void Enter(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Wilds.Run(4);
    }
}
