/*
 * Checks which signs hang over creatures, food, chests and heaps, how they give way to each other,
 * and what they cost in a long fight. The tests start the wilds or a clearing, place the wolf, and
 * let time run so that the panels can choose targets and fade. Shown then gives the active panels
 * of one type, and ExternalTarget tells what a panel belongs to. A panel can be active and yet
 * nearly invisible, so several checks look at its alpha instead of its presence.
 */
using System.Linq;
using Shoalkin.Content;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>The signs over whatever matters in the forest.</summary>
public class OlderPanelTests : WorldTest
{
    /// <summary>
    /// Searches under the common parent of the signs. The filter runs when the result is
    /// enumerated, so a result kept across frames would mix old panels with new states; the callers
    /// ask again after each run.
    /// </summary>
    private static IEnumerable<T> Shown<T>() where T : Component =>
        Scenes.FindFirst<ExternalPanels_Legacy>()!.SceneObject.FindAllInChildren<T>().Where(static panel => panel.SceneObject.IsActive);

    [Fact]
    public void A_miniboss_is_seen_from_afar_while_the_cub_asks_for_one()
    {
        Start([new Vector3(30, 0, 0)], static (enemies, _) => enemies.minibossCountMax = new(1, 1));
        // Before that there is none for a cub to ask for.
        PlayerManager_Legacy.Required.Level = 4;
        // The first spawning happened at the level the game started with, so the forest is filled
        // anew for level 4.
        Enemies.FullRespawn(withCompanions: false);
        PlayerManager_Legacy.Required.deadpool = true;
        // The miniboss's home is at 30, so the wolf is about 170 away, where a fake object takes
        // the creature's place.
        Go(new Vector3(-140, 0, 0));
        Run(2);
        var fake = Assert.Single(Enemies.NPCFakeGOToGuid).Key;
        Assert.Empty(Shown<NPCPanel_Legacy>());

        var cub = new FamilyManager_Legacy.FamilyMemberData { schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage, CurDemand = "AMiniBoss" };
        FamilyManager_Legacy.Required.familySaveData.Add(cub);
        // The wish was written straight into the data, so the event has to be raised by hand.
        OlderEvents.Raise<FamilyMemberDemandsController>("DemandChanged", null, EventArgs.Empty);
        Run(2);
        var panel = Assert.Single(Shown<NPCPanel_Legacy>());
        Assert.Equal((fake, true, true), (panel.ExternalTarget, panel.DistancePanel.SceneObject.IsActive, panel.FindInChildren<GuideElement>()!.IsActive));
        // Leaves room on both sides of the 170 between wolf and home, as the creature need not
        // stand exactly on its spot.
        Assert.InRange(panel.DistancePanel.Distance, 130, 200);
        // No other sign may lie on the number.
        Assert.True(panel.ScreenPlace.Contains(panel.DistancePanel.CountText.Rectangle.ScreenRect.Center));

        // No event is raised this time: the sign has to go by itself once the wish is gone.
        cub.CurDemand = null;
        Run(2);
        Assert.Empty(Shown<NPCPanel_Legacy>());
    }

    [Fact]
    public void Minibosses_nearby_take_no_sign_from_those_afar()
    {
        Start([], static (_, _) => { }, side: 500);
        PlayerManager_Legacy.Required.deadpool = true;
        Go(new Vector3(0, 0, -100));
        var bear = EnemyManager_Legacy.Required.Schemes.Find(static scheme => scheme.rank == EnemyRank.MiniBoss)!;
        // From the wolf at -100 three are 40 to 60 away, and two are 200 and 220 away. The near
        // ones come first, so they would be the first to use up signs if all shared them.
        foreach (int z in (ReadOnlySpan<int>)[-60, -50, -40, 100, 120]) { Enemies.SpawnSquad([(bear, 0)], new Vector3(0, 0, z), null, forSkirmish: false); }
        FamilyManager_Legacy.Required.familySaveData.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage, CurDemand = bear.archetypeId });
        Run(2);
        Assert.All(Enemies.NPCFakeGOToGuid.Keys, static miniboss => Assert.Contains(miniboss, Shown<NPCPanel_Legacy>().Select(static panel => panel.ExternalTarget!)));
    }

    [Fact]
    public void Poison_has_no_sign_from_afar()
    {
        Start([], static (_, _) => Larder.Add([]));
        Go(Vector3.Zero);
        var mushroom = Larder.Serve(ItemTypeId.Mushroom, new Vector3(2, 0, 12));
        var poison = Larder.Serve(ItemTypeId.InedibleMushroom, new Vector3(-2, 0, 12));
        Run(2);
        // Both mushrooms are equally far, about 12, so what tells them apart is that one is
        // poisonous.
        Assert.Equal([mushroom.SceneObject], Shown<FoodPanel_Legacy>().Select(static panel => panel.ExternalTarget!));
        // Stops 0.8 short of the poison, near enough for its sign and for picking it up.
        Go(poison.Transform.Position - new Vector3(0, 0, 0.8f));
        Run(2);
        Assert.Contains(poison.SceneObject, Shown<FoodPanel_Legacy>().Select(static panel => panel.ExternalTarget!));

        // What is in the wolf's mouth needs none.
        Tovik.Input.OnPick();
        Run(0.1f);
        Assert.Equal(poison, Wolf.Picker.PickedItem);
        Assert.DoesNotContain(poison.SceneObject, Shown<FoodPanel_Legacy>().Select(static panel => panel.ExternalTarget!));
    }

    [Fact]
    public void Signs_that_would_lie_on_each_other_make_room_for_the_nearer_one()
    {
        Start([], static (_, _) => Larder.Add([]));
        Go(Vector3.Zero);
        var near = Larder.Serve(ItemTypeId.Mushroom, new Vector3(2, 0, 10));
        // Seen from the origin it lies in almost the same direction as the first, 10.6 away
        // against 10.2, so their signs would cover each other.
        Larder.Serve(ItemTypeId.Mushroom, new Vector3(2.05f, 0, 10.4f));
        var apart = Larder.Serve(ItemTypeId.Mushroom, new Vector3(-2, 0, 10));
        Run(2);
        Assert.Equal(3, Shown<FoodPanel_Legacy>().Count());
        // All three panels stay active, but the one behind is faded to 0.15 or less. Sets are
        // compared because the order of the panels does not matter.
        Assert.Equal(
            new[] { near.SceneObject, apart.SceneObject }.ToHashSet(),
            Shown<FoodPanel_Legacy>().Where(static panel => panel.CurAlpha > 0.15f).Select(static panel => panel.ExternalTarget!).ToHashSet());
    }

    [Fact]
    public void Two_wishes_are_never_written_over_each_other()
    {
        Start([new Vector3(4, 0, 12), new Vector3(-4, 0, 12)], static (_, allies) => allies.hungryCountMax = 2);
        Go(Vector3.Zero);
        Run(2);
        var neighbours = Enemies.SpawnedNPCs.Where(static npc => npc.IsAlly).ToArray();
        Assert.Equal(2, neighbours.Length);
        int seen = 0;
        for (int i = 0; i < 240; i++)
        {
            // One walks past behind the other.
            neighbours[0].Transform.Position = new Vector3(0, 0, 11);
            // Goes from -6 to almost 6 in 240 frames, 0.05 at a time, and so passes right behind
            // the one at 0.
            neighbours[1].Transform.Position = new Vector3(-6 + (i / 20f), 0, 12);
            Run(1 / 60f, frame: 1 / 60f);
            var signs = Shown<AllyPanel>().Where(static panel => panel.CurAlpha > 0.3f && panel.DemandInfo.IsShown).ToArray();
            // Matches when exactly two signs are readable. They may touch, but not share an area
            // more than 10 wide and more than 10 high.
            if (signs is [var one, var other]) { Assert.False(one.ScreenPlace.Intersection(other.ScreenPlace) is { Width: > 10, Height: > 10 }); }
            seen += signs.Length;
        }
        // Each alone, and for a while both.
        Assert.InRange(seen, 300, 400);
    }

    /// <summary>The same name may stand over a match and over prey.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(20, true)]
    public void A_great_wolf_sees_by_the_pale_bar_who_is_no_match_for_it(int level, bool isPale)
    {
        Start([new Vector3(0, 0, 8)], static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(1, 1));
        PlayerManager_Legacy.Required.deadpool = true;
        PlayerManager_Legacy.Required.Level = level;
        var fox = EnemyManager_Legacy.Required.Schemes.Find(static scheme => scheme.Id == "Fox")!;
        Enemies.SpawnSquad([(fox, 0)], new Vector3(0, 0, 8), null, forSkirmish: false);
        Go(Vector3.Zero);
        Run(1);
        // The home has a squad of its own whose sign may be there as well, so the fox's is looked
        // up by its kind.
        var panel = Shown<NPCPanel_Legacy>().First(panel => panel.ExternalTarget!.Get<NPC_Legacy>().EnemyScheme == fox);
        Assert.Equal(isPale ? panel.PreyColor : panel.EnemyColor, panel.HealthImage.Color);
    }

    [Fact]
    public void Who_is_attacked_has_a_sign_until_the_wolf_helps()
    {
        Start([new Vector3(30, 0, 0)], static (_, allies) => allies.skirmishCountMax = 1);
        PlayerManager_Legacy.Required.deadpool = true;
        Run(2);
        var record = Assert.Single(Allies.SkirmishAllySpawnDatas);
        var (ally, enemies) = (record.spawnedObject!, record.skirmishTarget!.spawnedObject!);
        // The one sign hangs over the attacked ally and replaces the usual signs of both sides.
        Assert.Equal(ally.SceneObject, Assert.Single(Shown<DefendPanel>()).ExternalTarget);
        Assert.Empty(Shown<NPCPanel_Legacy>());
        Assert.Empty(Shown<AllyPanel>());

        // Stands 4 beyond the ally on the side away from the enemies, so that the ally is between
        // them and the wolf.
        Go(ally.Center + (Vector3.Normalize(ally.Center - enemies.Center) * 4));
        Assert.True(Until(() => ally.IsInCombat && enemies.IsInCombat));
        Run(1);
        Assert.Empty(Shown<DefendPanel>());
        Assert.Equal(ally.SceneObject, Assert.Single(Shown<AllyPanel>()).ExternalTarget);
        // Once the wolf takes part, the ordinary signs return: one over the ally and one over each
        // enemy still alive.
        Assert.Equal(enemies.AliveMembers.Select(static npc => npc.SceneObject).ToHashSet(), Shown<NPCPanel_Legacy>().Select(static panel => panel.ExternalTarget!).ToHashSet());
    }

    [Fact]
    public void Behind_a_wall_chests_and_heaps_have_signs_only_for_a_skilled_finder()
    {
        Clearing.Start(fill: static () =>
        {
            new SceneObject("Place") { Transform = { Position = new Vector3(-2, 0, 11) } }.Add<ChestSpawnPoint>();
            new SceneObject("Place") { Transform = { Position = new Vector3(2, 0, 11), LocalScale = Vector3.One } }.Add(new HeapSpawnPoint { AllowedHeapsMask = HeapType.Ground });
            ForestHeaps.AddSpawner();
            ForestChests.AddSpawner();
        });
        Run(3);
        var (chest, heap) = (Assert.Single(Shown<ChestPanel>()), Assert.Single(Shown<HeapPanel>()));
        Assert.True(chest.CurAlpha > 0.3f && heap.CurAlpha > 0.3f, $"{chest.CurAlpha}, {heap.CurAlpha}");

        var wall = new SceneObject("Wall") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(0, 0, 7) } };
        // Reaches 10 to either side of the middle, and so hides both places, which lie at 2 and -2
        // behind it.
        wall.Add(new BoxCollider { Size = new Vector3(20, 20, 1) });
        Run(2);
        // The panels found before are kept and asked for their alpha, since signs behind the wall
        // fade out completely.
        Assert.Equal((0, 0), (chest.CurAlpha, heap.CurAlpha));
        ChestManager.Required.chestsVisibleThroughObstacles.StartValue = 1;
        Run(2);
        // The skill works for chests: the chest shows through the wall again, while the heap stays
        // hidden.
        Assert.Equal((true, 0), (chest.CurAlpha > 0.1f, heap.CurAlpha));
    }

    [Fact]
    public void A_fight_with_twenty_signs_in_view_allocates_nothing_from_frame_to_frame()
    {
        // Twenty-four homes, 15 degrees apart, close a full circle of radius 9 around the wolf, so
        // there are signs in whatever direction it looks.
        var homes = Enumerable.Range(0, 24).Select(static i => Vector3.Transform(new Vector3(0, 0, 9), Angles.FromEuler(0, i * 15))).ToArray();
        Start(homes, static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(24, 24));
        PlayerManager_Legacy.Required.deadpool = true;
        // All pools are full after a while, and by then the game has been saved: it is every two minutes.
        Fight(245);
        int bites = 0;
        // Attached after the long first fight, so just the bites of the measured 20 seconds add to
        // the allowance.
        Wolf.DamageDealer.AttackStarted += (_, _, _, _) => bites++;
        var allocations = Fight(20);
        Assert.InRange(Shown<NPCPanel_Legacy>().Count(), 20, 24);
        Assert.True(Enemies.SpawnedSquads.Count(static squad => squad.IsInCombat) > 15);
        // Only what there has never been so much of at once is made anew, and a trifle for each bite of the wolf's own.
        Assert.True(allocations.Count(static bytes => bytes > 0) <= 3 + bites, $"{bites} bites: {string.Join(' ', allocations.Where(static bytes => bytes > 0))}");

        static List<long> Fight(float seconds)
        {
            var allocations = new List<long>();
            for (float time = 0; time < seconds; time += 1 / 30f)
            {
                // Nobody falls, so that it goes on.
                foreach (var npc in Enemies.SpawnedNPCs) { npc.DamageTaker.HealFully(); }
                Tovik.Input.OnAttack();
                // Just the step of the loop is measured. Healing and the attack come before this
                // reading, and the list grows after the second one, so neither is charged to the
                // frame.
                long before = GC.GetAllocatedBytesForCurrentThread();
                Loop.Step(1 / 30f);
                allocations.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }
            return allocations;
        }
    }
}
