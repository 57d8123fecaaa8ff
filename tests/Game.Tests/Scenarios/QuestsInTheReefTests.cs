using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody in the real reef who does whatever it is asked to do. It is never hungry and cannot die.</summary>
public class QuestsInTheReefTests : WorldTest
{
    private const int FramesPerSecond = 20;

    private readonly List<Quest> done = [];
    private int earned;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static Vector3 Place => Model.player.movement.Position;

    [Fact]
    public void Ten_minutes_bring_many_quests_that_can_all_be_done()
    {
        Dice.Seed(3);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        PlayerManager.Instance.deadpool = true;
        var somebody = new SimplePlayer(Model);
        Quest.Completed += quest =>
        {
            done.Add(quest);
            earned += quest.Reward.Coins;
        };

        for (int i = 0; i < 10 * 60 * FramesPerSecond; i++)
        {
            SimplePlayer.TakeTalents();
            Model.player.satiety.CurSatiety = Model.player.satiety.maxSatiety;
            Tovik.Input.MoveInput = Vector2.Zero;
            if (NextGoal() is { } goal) { somebody.SwimTo(goal); }
            Frames(1, 1f / FramesPerSecond);
        }

        Assert.InRange(done.Count, 7, 20);
        Assert.True(done.OfType<FindCoinsQuest>().Any() && done.OfType<HuntArchetypeQuest>().Any());
        Assert.InRange(Model.currencySystem.CurCoins, earned, int.MaxValue);
        Assert.InRange(Model.player.progress.level, 3, 12);
        Assert.Equal([], Faults);
    }

    /// <summary>Where there is something for the quest. Whoever is near enough strikes by itself.</summary>
    private static Vector3? NextGoal()
    {
        var goals = QuestSpawner.Instance.ActiveQuest switch
        {
            _ when Model.player.combat.IsInCombat => Places(static _ => true),
            HuntArchetypeQuest hunt => Places(npc => npc.ArchetypeId == hunt.ArchetypeId),
            HuntMinibossQuest => Places(static npc => npc.scheme.rank == NpcRank.MiniBoss),
            FindCoinsQuest => ResourceSpawnPoint.Instances.Where(static point => point.IsBusy).Select(static point => point.Transform.Position),
            _ => [],
        };
        var nearest = goals.Select(static goal => (Vector3?)goal).MinBy(static goal => Vector3.DistanceSquared(goal!.Value, Place));
        return nearest is { } place && Vector3.Distance(place, Place) > 2.5f ? place : null;
    }

    /// <summary>Of living wild creatures.</summary>
    private static IEnumerable<Vector3> Places(Func<NpcModel, bool> isWanted) => Model.npcSystem.Npcs
        .Where(static npc => npc.combat.damageTaker.CurLifeState == EntityLifeState.Active && !Model.player.family.npcToFamilyMemberModel.ContainsKey(npc))
        .Where(isWanted)
        .Select(static npc => npc.movement.Position);
}
