/*
 * Lets the wolf and its family live in a forest made from a seed, and checks that the pack
 * follows, leaps, fights, drinks, learns, sleeps and comes back after a restart. A test calls
 * Enter first, and RaiseAll where it needs the grown pack. It then moves the wolf by walker,
 * teleport, key or input call, while Wilds.Run and Wilds.Until let time pass and call back into
 * the test. Those callbacks often call EndFights, because a fight would keep the pack from what is
 * tested. Wolf, family and manager are static lookups shared by tests and helpers.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf's family in the forest as it ships.</summary>
public class PackInTheForestTests : WorldTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so no walk is carried over from one
    /// case to the next.
    /// </summary>
    private readonly WolfWalker walker = new();

    /// <summary>
    /// Looked up at each use, like the two below: a reference kept over a respawn or a restart
    /// could be to a wolf or a family that is gone.
    /// </summary>
    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static FamilySpawner_Legacy Family => FamilySpawner_Legacy.Required;

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    /// <summary>Between trees, uphill, through brook and pond, past whoever lives there.</summary>
    [Theory, Seeds(1)]
    public void The_whole_pack_keeps_up_and_nobody_is_in_the_way_or_appears_from_nowhere(int seed)
    {
        Enter(seed);
        RaiseAll();
        // Whoever is hurt on the way limps.
        PlayerManager_Legacy.Required.deadpool = true;
        var random = new Random(seed);
        var watch = new PackWatch();
        for (int way = 0; way < 24; way++)
        {
            var goal = Wilds.FindPlace(random);
            // Now and then somebody is lost.
            var lost = Family.SpawnedFamily[way % Family.SpawnedFamily.Count];
            // Ways 0, 3, 6 and so on, eight of the 24. With five members, ways 0, 3, 6, 9 and 12
            // would lose members 0, 3, 1, 4 and 2, so that everyone gets a turn.
            if (way % 3 == 0)
            {
                // Has to come before the warp, which would otherwise look like somebody appearing
                // from nowhere.
                watch.Forget(lost);
                // A leap would end where it was to end.
                lost.StateController.StopTraverseNavLink();
                lost.NavMeshAgent.Warp(Wilds.FindPlace(random));
            }
            float start = Time.Now;
            // The wolf walks for 20 seconds at most and stops sooner if it arrives. The rest of
            // the minute is for the pack to catch up, including whoever was lost.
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
        Assert.InRange(watch.InHeaps, 0, 0.001f);
        Assert.InRange(watch.InTheWay, 0, 0.03f);
        Assert.InRange(watch.BeforeTheEye, 0, 0.02f);
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void Where_the_wolf_leaps_over_a_fallen_tree_its_pack_leaps_after_it(int seed)
    {
        Enter(seed);
        RaiseAll();
        // The one in the south: past others there is a way round the roots.
        var tree = Scenes.FindAll<NavLink>().ConvertAll(static link => link.Transform).MinBy(static tree => tree.Position.Z)!;
        // Points across the trunk. Places are measured along it from the tree: the wolf starts at
        // -5.5, and anything above 0 is on the far side.
        var way = tree.Right;
        // Nearer than a trunk that stands in the way.
        Wolf.Movement.TeleportAndGround(tree.Position - (way * 5.5f) + new Vector3(0, 4, 0), Angles.Look(way));
        Wilds.Run(4, EndFights);
        // Nobody has strolled to the other side.
        Family.SpawnedFamily.ForEach(static member => member.StateController.TeleportToPlayer());
        Wilds.Run(0.5f);
        // A set, since a member in the air is seen in many frames and must count once.
        var leapers = new HashSet<FamilyMember>();
        void Count()
        {
            EndFights();
            leapers.UnionWith(Family.SpawnedFamily.Where(static member => member.StateController.IsJumping));
        }
        Wilds.Run(3, () =>
        {
            WolfWalker.Head(way);
            if ((tree.Position - Wolf.Transform.Position).IsShorter(2.2f)) { Tovik.Input.OnJump(); }
            Count();
        });
        WolfWalker.Stop();
        // Counting goes on after the wolf has stopped, because those behind it leap later.
        Wilds.Run(4, Count);
        // Three have to be seen in the air, but the check below wants all of them on the far side,
        // by whatever way they got there.
        Assert.True(leapers.Count >= 3, $"{leapers.Count} have leapt");
        Assert.True(Vector3.Dot(Wolf.Transform.Position - tree.Position, way) > 2);
        Assert.All(Family.SpawnedFamily, member => Assert.True(Vector3.Dot(member.Position - tree.Position, way) > 0));
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void The_pack_fights_beside_the_wolf_and_whoever_is_hurt_limps_away_and_recovers(int seed)
    {
        Enter(seed);
        RaiseAll();
        GoWithPack(new Vector3(-6, 25, -12));
        // Picked by its greatest possible health among the enemies, whatever its kind. The rest of
        // its squad is killed next, from a copy of the list, since a death may change the list
        // while it is being walked through.
        var bear = EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc.IsEnemy).MaxBy(static npc => npc.DamageTaker.MaxHealth)!;
        // Whoever has wandered off on its own loses the wolf again.
        foreach (var friend in bear.Squad!.AliveMembers.Where(npc => npc != bear).ToArray()) { Wilds.Hit(friend, 10_000); }
        // So near that it sees even a wolf that has learned to go quietly.
        bear.NavMeshAgent_Legacy.Warp(Wolf.Transform.Position + new Vector3(0, 0, 10));
        // It stands 10 further along Z than the wolf, so looking along negative Z turns it towards
        // the wolf.
        bear.Transform.Rotation = Angles.Look(-Vector3.UnitZ);
        Assert.True(Wilds.Until(static () => Wolf.DamageDealer.IsInCombat, 20));

        // It takes its time, and nobody becomes restless.
        var grownUps = Family.SpawnedFamily.FindAll(static member => member.Scheme.canAttack);
        // Each change of the mate's state during the fight. More than eight before everyone has
        // bitten would mean that it wavers between states.
        var doings = new List<FamilyMemberState.Id>();
        var fighters = new HashSet<object?>();
        Family.SpawnedSpouse!.StateController.changeStateEvent += (_, state) => doings.Add(state);
        // Each bite by one of the pack heals both the bear and the wolf, so that neither dies
        // before the last of the grown ones has had its turn.
        grownUps.ForEach(member => member.DamageDealer.HitOccured += (dealer, _) =>
        {
            fighters.Add(dealer);
            bear.DamageTaker.HealFully();
            Wolf.DamageTaker.HealFully();
        });
        Assert.True(Wilds.Until(() => fighters.Count == grownUps.Count, 40), $"{fighters.Count} fight");
        Assert.InRange(doings.Count, 0, 8);

        var mate = Family.SpawnedSpouse!;
        var wounds = mate.Transform.FindChild("Wounds_VFX")!.SceneObject.Get<VFXEffect>();
        mate.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10_000, null);
        float near = Vector3.Distance(mate.Position, Wolf.Transform.Position);
        // A moment for the state, the limp and the wounds to set in, because from then on they are
        // checked at every callback for six seconds.
        Wilds.Run(0.3f);
        Wilds.Run(6, () =>
        {
            Wolf.DamageTaker.HealFully();
            Assert.Equal((FamilyMemberState.Id.Injured, true, true), (mate.StateController.CurStateId, mate.Animator!.GetBool(new AnimatorHash("IsLame")), wounds.IsPlaying));
            // The small addition allows for rounding in the length of the velocity.
            Assert.InRange(mate.NavMeshAgent.Velocity.Length(), 0, Manager.LameSpeed + 0.01f);
        });
        Assert.True(Vector3.Distance(mate.Position, Wolf.Transform.Position) > near + 2);

        // With the fights ended, half a minute must be enough for the mate to recover, lose limp
        // and wounds, and come back to within 12 of the wolf.
        Wilds.Run(30, EndFights);
        Assert.True(mate.StateController.IsNotBusy);
        Assert.Equal((false, false), (mate.DamageTaker.IsInjured, wounds.IsPlaying));
        Assert.True((mate.Position - Wolf.Transform.Position).IsShorter(12));
        Assert.InRange(mate.HealthPart, 0.1f, 1);
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void A_cub_asks_learns_to_dig_grows_up_and_makes_room_for_the_next(int seed)
    {
        Enter(seed);
        var level = PlayerManager_Legacy.Required;
        Assert.True(Wilds.Until(static () => Family.SpawnedChildren.Count == 1, 10));
        var cub = Family.SpawnedChildren[0];
        Assert.Equal("Mushroom", cub.DemandsController.CurrentDemand);

        // The nearest mushroom that the forest has.
        var mushroom = FoodSpawner_Legacy.Required.SpawnDatas.Where(static food => food.id == ItemTypeId.Mushroom)
            .MinBy(static food => Vector3.DistanceSquared(food.GetPosition(), Wolf.Transform.Position))!.GetPosition();
        float grown = cub.SaveData.ScaleMult;
        Assert.True(GoUntil(mushroom, static () => Wolf.FlockFeeder is { NeedToFeedChild: true, CanFeedFlock: true }));
        Press(KeyCode.G);
        // Waiting for the meal to begin comes first: the cub is also not busy before it starts, so
        // the second wait alone could end at once.
        Assert.True(UntilAtPeace(() => cub.StateController.CurStateId == FamilyMemberState.Id.Eat, 5));
        Assert.True(UntilAtPeace(() => cub.StateController.IsNotBusy, 30));
        Assert.True(cub.SaveData.ScaleMult > grown);

        (level.level, cub.DemandsController.CurrentDemand) = (3, FamilyMemberDemandsController.DigDemandId);
        // The wish was set by hand just before, and its time is set to 100 so that it does not run
        // out on the way to the heap.
        cub.DemandsController.DemandTimer.Restart(100);
        // A chest within reach of whoever digs would be opened first, and one may come while the wolf is on its way.
        float reach = HeapManager.Required.InteractionRange + ChestManager.Required.interactionRange;
        var heap = HeapSpawner.Required.SpawnDatas
            .Where(record => ChestSpawnPoint.Instances.All(place => (place.Position - record.spawnPosition).IsLonger(reach)))
            .MinBy(static record => Vector3.DistanceSquared(record.spawnPosition, Wolf.Transform.Position))!;
        Assert.True(GoUntil(heap.spawnPosition, static () => Wolf.Digger.CanDig));
        // Nobody presses a button in the frame in which it appears.
        Wilds.Run(0.2f);
        bool isSatisfied = false;
        FamilyMemberDemandsController.DemandSatisfied += (_, _) => isSatisfied = true;
        Press(KeyCode.E);
        Assert.True(UntilAtPeace(() => cub.StateController.CurStateId == FamilyMemberState.Id.LearnDig, 5));
        Assert.True(UntilAtPeace(() => isSatisfied, 30));
        // It comes to show how glad it is.
        Assert.True(UntilAtPeace(() => cub.StateController.IsNotBusy, 10));

        Manager.AddExperience(10_000, cub.SaveData);
        Assert.True(cub.SaveData.IsAdult);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, Manager.NewChildCost, ResourceOrigin.Other);
        Wilds.Run(1);
        Press(KeyCode.C);
        int actors = 0;
        // The single & is needed: it calls SeeBirth at each try, even while there is still one
        // child. With && the scene would go by uncounted and actors would stay 0. The wait ends
        // only when the second child is there and the window has closed.
        Assert.True(Wilds.Until(() => Family.SpawnedChildren.Count == 2 & !SeeBirth(), 10));
        // The parents and the new one, and none of the pack that rests in the menu.
        Assert.Equal(3, actors);

        // Says whether the window is open, and on the way counts the skinned bodies within 5 of
        // the camera. The highest count is kept, as not all need be there from the first frame.
        bool SeeBirth()
        {
            if (!MakingChildWindow.Required.IsOpened) { return false; }
            var eye = Camera.Main!.Transform.Position;
            int seen = 0;
            foreach (var body in Renderer.Active) { seen += body is SkinnedMeshRenderer && Vector3.Distance(body.WorldBounds.Center, eye) < 5 ? 1 : 0; }
            actors = Math.Max(actors, seen);
            return true;
        }
        Assert.Equal(Family.SpawnedChildren[1].SaveData, Manager.GrowingChild);
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void At_the_brook_the_pack_drinks_along(int seed)
    {
        Enter(seed);
        RaiseAll();
        GoWithPack(new Vector3(35, 30, 54));
        Wilds.Run(3, EndFights);
        // Gathered over eight seconds, since the members need not all drink at the same time.
        var drinkers = new HashSet<FamilyMember>();
        // Makes the wolf thirsty, without which it might have no reason to drink.
        Wolf.Drinker.SaturationTimer.SetToZero();
        Assert.True(Wilds.Until(static () => Wolf.Drinker.CanDrink, 5));
        Press(KeyCode.E);
        Wilds.Run(8, () =>
        {
            EndFights();
            drinkers.UnionWith(Family.SpawnedFamily.Where(static member => member.StateController.CurStateId == FamilyMemberState.Id.Drink));
        });
        // For one of them there may be no room on the bank.
        Assert.InRange(drinkers.Count, Family.SpawnedFamily.Count - 1, Family.SpawnedFamily.Count);
        Assert.True(Wolf.Drinker.IsSaturated);
    }

    [Theory, Seeds(2)]
    public void A_cub_that_wants_to_see_a_fox_hunted_does_not_care_for_hares(int seed)
    {
        Enter(seed);
        Assert.True(Wilds.Until(static () => Family.SpawnedChildren.Count == 1, 10));
        var cub = Family.SpawnedChildren[0];
        Manager.AddExperience(Manager.ChildCurStageUpExp, cub.SaveData);
        var wishes = cub.Scheme.demands.ConvertAll(static demand => demand.id);
        Assert.Contains("AMedium", wishes);

        cub.DemandsController.CurrentDemand = "Fox";
        cub.DemandsController.DemandTimer.Restart(100);
        Kill("Hare");
        Assert.Equal("Fox", cub.DemandsController.CurrentDemand);
        // Taken after the hare, so that only the fox counts. If it were 120 and the wish worth 50,
        // between 170 and 175 would pass.
        float learned = cub.SaveData.experience;
        Kill("Fox");
        Assert.False(cub.DemandsController.HasDemand);
        // It learns a little from just being there, too.
        Assert.InRange(cub.SaveData.experience - learned, Manager.DemandExp, Manager.DemandExp + 5);

        // Looks among the spawned animals before each move, so prey that is already there is taken
        // without travelling. Otherwise the wolf goes from one habitat to the next and waits a
        // moment in each.
        static void Kill(string kind)
        {
            NPC_Legacy? prey = null;
            foreach (var home in HabitatArea_Legacy.Instances)
            {
                prey = EnemySpawner_Legacy.Required.SpawnedNPCs.FirstOrDefault(npc => npc.EnemyScheme?.Id == kind);
                if (prey is not null) { break; }
                Wolf.Movement.TeleportAndGround(home.Transform.Position + new Vector3(0, 3, 0), Quaternion.Identity);
                Wilds.Run(0.3f);
            }
            Wilds.Hit(prey!, 10_000);
        }
    }

    [Theory, Seeds(1)]
    public void All_lie_down_with_the_wolf_and_all_get_up(int seed)
    {
        Enter(seed);
        RaiseAll();
        PlayerManager_Legacy.Required.deadpool = true;
        var home = Wolf.Transform.Position;
        for (int night = 0; night < 4; night++)
        {
            PlayerManager_Legacy.Required.sleepTimer = 0;
            Assert.True(UntilAtPeace(static () => Wolf.SleepController.CanSleep, 20), $"It cannot sleep in night {night}: fights {Wolf.DamageDealer.IsInCombat}, swims {Wolf.WaterFinder.IsInWater}, at {Wolf.Transform.Position}; {DescribePack()}");
            int asleep = 0;
            // Runs when the sleep event is raised and notes how many are asleep at that very
            // moment, so all of them have to sleep at once. It is taken off the static event
            // afterwards, as each night has its own count.
            void Count() => asleep = Family.SpawnedFamily.Count(static member => member.StateController.IsAsleep);
            PlayerSleepController.sleepEvent += Count;
            Press(KeyCode.Z);
            Assert.True(Wilds.Until(() => asleep > 0, 40), $"It does not fall asleep in night {night}: {DescribePack()}");
            PlayerSleepController.sleepEvent -= Count;
            Assert.Equal(Family.SpawnedFamily.Count, asleep);
            // The young have just grown up, and come to show it first.
            Assert.True(UntilAtPeace(static () => Family.SpawnedFamily.TrueForAll(static member => member.StateController.IsNotBusy), 40), $"Night {night}: {DescribePack()}");
            Assert.False(Wolf.SleepController.IsSleeping);
            // Another seed for each night, so that the wolf lies down in different places.
            var goal = Wilds.FindPlace(new Random(seed + night));
            Wilds.Run(20, () => walker.GoTo(goal));
            WolfWalker.Stop();
            Wilds.Run(8, EndFights);
            // Nobody sleeps in the pond.
            if (Wolf.WaterFinder.IsInWater) { GoWithPack(home); }
            Wolf.DamageTaker.HealFully();
        }
        Ledger.CheckForest();
    }

    /// <summary>Whatever happens to it in whatever order among those who live there.</summary>
    [Theory, Seeds(1)]
    public void Half_an_hour_of_everything_leaves_nobody_hanging_and_nothing_reserved(int seed)
    {
        Enter(seed);
        RaiseAll();
        // Victims, places, ideas and pauses are all drawn from this one generator, so the seed
        // settles the order of events.
        var random = new Random(seed);
        FamilyMember Anybody() => Family.SpawnedFamily[random.Next(Family.SpawnedFamily.Count)];
        Action[] ideas =
        [
            () => Anybody().DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 500, null),
            () => Anybody().Eat(Larder.Serve(ItemTypeId.Berries, Wolf.Transform.Position + new Vector3(random.Next(-4, 5), 0, random.Next(-4, 5))), null),
            () => Anybody().StateController.Drink(Wolf.Transform.Position, null),
            () => Anybody().StateController.TeleportToPlayer(),
            () => Anybody().NavMeshAgent.Warp(Wilds.FindPlace(random)),
            () => Wolf.Movement.TeleportAndGround(Wilds.FindPlace(random) + new Vector3(0, 3, 0), Quaternion.Identity),
            static () => PlayerManager_Legacy.Required.sleepTimer = 0,
            Tovik.Input.OnSleepPressed, Tovik.Input.OnDig, Tovik.Input.OnFeedFlock, Tovik.Input.OnAttack, Tovik.Input.OnJump,
            static () =>
            {
                // A new wolf may stand there after the respawn, which is why the ideas ask for
                // Wolf each time instead of keeping it.
                Wolf.DamageTaker.Die(withAnimation: false);
                PlayerSpawner_Legacy.Required.Respawn();
            },
        ];
        var goal = Wilds.FindPlace(random);
        // Has no step of its own: the clock moves on inside Wilds.Run. Pauses of 0 to 8 seconds, 4
        // on average, make about 450 ideas in the 1800 seconds.
        for (float start = Time.Now; Time.Now < start + (30 * 60);)
        {
            ideas[random.Next(ideas.Length)]();
            if (random.Next(3) == 0) { goal = Wilds.FindPlace(random); }
            Wilds.Run(random.NextSingle() * 8, () => walker.GoTo(goal));
            Wolf.DamageTaker.HealFully();
            // Checked after each idea and not just at the end, so that a failure shows up close to
            // what caused it.
            Ledger.CheckForest();
        }
        WolfWalker.Stop();
        Wilds.Run(8, EndFights);
        // Everyone must come to rest with no command left within two minutes. The description is
        // put together after the wait, since arguments are evaluated in order, and so tells how
        // the pack stands at its end.
        Assert.True(
            Wilds.Until(static () => Family.SpawnedFamily.TrueForAll(static member => member.StateController is { IsNotBusy: true } and var brain && !brain.HasCommands()), 120),
            DescribePack());
        Assert.All(Family.SpawnedFamily, static member => Assert.True(member.MeshRenderer.Enabled && (member.Position - Wolf.Transform.Position).IsShorter(25)));
        // What the wolf itself carries would count as held, so it is put down before the checks
        // for leftovers.
        Wolf.PutDown();
        Wilds.Run(2);
        Assert.Empty(Holder.HeldTotal);
        Assert.Empty(FamilyMemberEatState.DelayedHold);
        Ledger.CheckForest();
    }

    [Theory, Seeds(2)]
    public void After_a_restart_the_pack_is_the_same(int seed)
    {
        Enter(seed);
        RaiseAll();
        // Gives the growing child some progress, so that a family made afresh would not match the
        // saved one.
        Manager.AddExperience(73, Manager.GrowingChild!);
        SaveManager_Legacy.Required.SaveToLocal();
        string saved = Describe();
        int members = Family.SpawnedFamily.Count;

        EndProgram();
        // Another seed, so that what is the same afterwards comes from the save and not from the
        // forest.
        Enter(seed + 1);
        Assert.Equal(saved, Describe());
        Assert.Equal(members, Family.SpawnedFamily.Count);
        Assert.Equal(Manager.familySaveData, Family.SpawnedFamily.Select(static member => member.SaveData));

        // Compared as text, because after the restart the data are other objects, which can be
        // equal only by their content.
        static string Describe() => Newtonsoft.Json.JsonConvert.SerializeObject(new { Manager.familySaveData, Manager.wasVeryFirstDemandUsed }, Newtonsoft.Json.Formatting.Indented);
    }

    /// <summary>Walks to a place, and says whether that brought something about.</summary>
    private bool GoUntil(Vector3 goal, Func<bool> isSo)
    {
        // Steps of a thirtieth of a second, for 90 seconds at most, which is up to about 2700
        // steps. The condition is asked before each one, so the wolf does not move at all if it
        // already holds.
        for (float time = 0; time < 90 && !isSo(); time += 1 / 30f)
        {
            Wolf.DamageTaker.HealFully();
            EndFights();
            // Being at the goal may not be enough, so from there the wolf keeps pushing straight
            // towards it until the condition holds.
            if (walker.GoTo(goal)) { WolfWalker.Head(goal - Wolf.Transform.Position); }
            Wilds.Run(1 / 30f);
        }
        WolfWalker.Stop();
        // Asked once more after stopping, so the answer holds for the wolf where it was told to
        // stop.
        return isSo();
    }

    /// <summary>
    /// Wilds.Until with the attackers removed before each time the condition is asked.
    /// </summary>
    private static bool UntilAtPeace(Func<bool> isSo, float longest) => Wilds.Until(
        () =>
        {
            EndFights();
            return isSo();
        },
        longest);

    /// <summary>Whoever attacks would keep the pack from all else.</summary>
    private static void EndFights()
    {
        // Works on a copy, since killing somebody may change the list of the spawned ones during
        // the loop.
        foreach (var npc in EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc.Squad is { IsEnemy: true, IsInCombat: true }).ToArray()) { Wilds.Hit(npc, 10_000); }
    }

    private static void GoWithPack(Vector3 place)
    {
        // The wolf has to move first, because the members teleport to wherever it is then.
        Wolf.Movement.TeleportAndGround(place, Quaternion.Identity);
        Family.SpawnedFamily.ForEach(static member => member.StateController.TeleportToPlayer());
        Wilds.Run(3);
    }

    private static string DescribePack() => string.Join(", ", Family.SpawnedFamily.Select(static member => $"{member.SaveData.schemeId} in {member.StateController.CurStateId}"));

    /// <summary>Four children, of whom the youngest is still small.</summary>
    private static void RaiseAll()
    {
        PlayerManager_Legacy.Required.level = 10;
        // The growing child is raised before the next is made, and nobody raises the last one,
        // which therefore stays small. With one child at the start and room for four, that takes
        // three rounds. The level is set before any of it.
        while (Manager.CurChildCount < Manager.MaxChildCount)
        {
            if (Manager.GrowingChild is { } child) { Manager.AddExperience(10_000, child); }
            Manager.MakeChild();
        }
        Wilds.Run(3);
    }

    private static void Enter(int seed)
    {
        Wilds.EnterForest(seed);
        // Time for the wolf and those around it to be there before a test looks for them.
        Wilds.Run(4);
    }
}
