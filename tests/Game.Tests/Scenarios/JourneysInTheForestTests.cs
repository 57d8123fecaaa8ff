using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Quests that lead the wolf to the sights of the forest.</summary>
public class JourneysInTheForestTests : WorldTest
{
    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    [Theory, Seeds(2)]
    public void Coins_lead_on_foot_to_each_sight_and_treasure_waits_there(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Wilds.Run(1);
        PlayerManager_Legacy.Required.level = 16;
        PlayerManager_Legacy.Required.deadpool = true;
        var way = new NavPath();
        var trails = QuestManager.Required.Quests.OfType<FindCoinsQuest_Legacy>().ToList();
        Assert.NotEmpty(trails);
        int treasure = 0;
        ResourceSpawner_Legacy.resourceDataSpawned += (_, args) => treasure += args.spawnData.resourceOrigin == ResourceOrigin.Quest ? 1 : 0;
        foreach (var trail in trails)
        {
            treasure = 0;
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
            var home = Cave.SimpleCaves.Select(static cave => cave.Transform.Position + Vector3.UnitY).First(place =>
            {
                Wolf.Movement.TeleportAndGround(place, Quaternion.Identity);
                Wilds.Run(0.1f);
                return trail.CanBeStarted;
            });
            QuestSpawner.Required.StartNewQuest(trail);
            Assert.True(trail.IsInProgress, trail.Name);
            var last = home;
            for (int step = 0; step < 20 && trail.IsInProgress; step++)
            {
                var next = trail.FindNearest(Wolf.Transform.Position);
                Assert.True(next is not null, $"{trail.Name}: nothing after {trail.CurProgress} coins of {trail.MaxProgress}");
                last = next.Value;
                Assert.True(Navigation.FindPath(home, last, 1 << NavAreas.Walkable, way) && way.Status == PathStatus.Complete, $"{trail.Name}: no way to {last}");
                Wolf.Movement.TeleportAndGround(last + Vector3.UnitY, Quaternion.Identity);
                Wilds.Run(2);
            }
            Assert.False(trail.IsInProgress, trail.Name);
            Assert.InRange(Vector2.Distance(new Vector2(last.X, last.Z), trail.Sight!.Value), 0, trail.Arrival);
            Assert.True(treasure > 0, $"{trail.Name}: no treasure");
        }
    }
}
