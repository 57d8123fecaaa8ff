/*
 * Takes one squad through death, loss of sight, patrol, noticing, joining, flight and combat.
 * Start builds the scene, puts the player far off and lets half a second pass; the tests then read
 * the squad as scene objects through Squad and as models through Model and Npcs. Encounters follow
 * a fixed order: Pose, then PlacePlayer, which measures from the spot where Pose puts the members,
 * then Step for one frame of a sixtieth of a second. Look moves the camera alone, and with it
 * decides whether the creatures have objects in the scene.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>One squad of two on a flat seabed, with the player far away until the test moves it.</summary>
public class SquadTests : WorldTest
{
    private const float Side = 400;

    private EnemySpawner spawner = null!;

    private static NpcSystemModel Npcs => Newcomer.Container.Resolve<NpcSystemModel>();

    private static PlayerModel Player => Newcomer.Container.Resolve<PlayerModel>();

    private static NpcTargetDetectionConfig Senses => NpcManager.Required.npcTargetDetectionConfig;

    /// <summary>
    /// Looked up anew at each read, and Single throws unless there is exactly one squad, so tests
    /// that end the squad check the collections instead.
    /// </summary>
    private static SquadModel Model => Npcs.Squads.Single();

    /// <summary>
    /// Finds active objects only, so it fails while the squad is switched off.
    /// </summary>
    private static Squad Squad => Scenes.FindAll<Squad>().Single();

    [Fact]
    public void Members_leave_when_they_are_dead_and_the_last_takes_the_squad_along()
    {
        Start();
        var (first, second) = (Squad.AliveMembers[0], Squad.AliveMembers[1]);
        first.DamageTaker.Die();
        // Death moves a member from the living to the dying at once, while the model keeps it
        // until the dying is over, well within the ten seconds that follow.
        Assert.Equal([second], Squad.AliveMembers);
        Assert.Equal([first], Squad.DyingMembers);
        Frames(600);
        Assert.Equal([second.NpcModel], Model.members);
        Assert.Empty(Squad.DyingMembers);

        second.DamageTaker.Die();
        Frames(600);
        Assert.Empty(Npcs.Squads);
        Assert.Empty(Npcs.Npcs);
        Assert.Empty(Scenes.FindAll<Squad>(inactive: true));
        // The habitat must be given back with the last member, or no other squad could settle
        // there.
        Assert.All(HabitatArea.Instances, static habitat => Assert.True(habitat.IsFree));
    }

    [Fact]
    public void Nobody_recovers_from_the_first_blow_before_the_fight()
    {
        Start();
        var victim = Squad.AliveMembers[0];
        // Three metres behind the victim, against its forward direction, so that it does not have
        // the player in view.
        Player.movement.Position = victim.Transform.Position - (victim.Transform.Forward * 3);
        // Taken before the blow; the full 20 must be missing three frames later, with nothing
        // healed.
        float health = victim.DamageTaker.CurHealth - 20;
        var blow = new DamageInfo(20, DamageType.Physical, Player.combat.damageDealer, victim.DamageTaker.DamageTakerModel);
        victim.DamageTaker.TakeDamage(ref blow);
        Frames(3);
        Assert.Equal(health, victim.DamageTaker.CurHealth);
    }

    [Fact]
    public void Whoever_dies_out_of_sight_does_not_come_back()
    {
        Start();
        var survivor = Squad.AliveMembers[1].NpcModel;
        // An odd, low value proves later that the same model came back and not a fresh creature at
        // full health. The check allows up to 8 for a little recovery.
        survivor.combat.damageTaker.CurHealth = 7;
        Squad.AliveMembers[0].DamageTaker.Die();
        Look(away: true);
        // Out of sight the objects are gone but the survivor's model lives on; the dead one's
        // model goes at once, without waiting for the end of its dying.
        Assert.Empty(Npcs.SpawnedNpcs);
        Assert.Equal([survivor], Npcs.Npcs);
        Look(away: false);
        Assert.Equal([survivor], Squad.AliveMembers.Select(static npc => npc.NpcModel));
        Assert.InRange(survivor.combat.damageTaker.CurHealth, 7, 8);

        // Now the last member dies as well, so nothing is left that could return.
        Squad.AliveMembers[0].DamageTaker.Die();
        Look(away: true);
        Assert.DoesNotContain(survivor, Npcs.Npcs);
        // Both objects wait for others.
        Assert.Equal(2, Scenes.FindAll<Npc>(inactive: true).Count);
    }

    [Fact]
    public void It_can_be_taken_away_when_somebody_else_has_ended_its_model()
    {
        Start();
        Squad.AliveMembers[0].DamageTaker.Die();
        // Kept in a variable because the property needs a living squad at each read, and Despawn
        // is called twice.
        var squad = Squad;
        Newcomer.Container.Resolve<SquadModelFactory>().Destroy(Model);
        squad.Despawn(needDestroyModel: true);
        // A second call must change nothing: neither throw nor hand the creatures back twice.
        squad.Despawn(needDestroyModel: true);
        Frames(1);
        Assert.Empty(Scenes.FindAll<Squad>(inactive: true));
        Assert.Empty(Npcs.SpawnedNpcs);
        Assert.Empty(Npcs.SpawnedSquads);
        // Both creature objects are kept for reuse, also that of the member that was still dying.
        Assert.Equal(2, Scenes.FindAll<Npc>(inactive: true).Count);
    }

    [Fact]
    public void It_roams_its_habitat_and_keeps_together()
    {
        Start();
        var zone = HabitatArea.Instances.Single().PatrolZones.Single();
        var heights = NpcManager.Required.patrolConfig.groundOffsetRange;
        // Fifteen seconds to spread out before anything is measured.
        Frames(900);
        var seen = new HashSet<(int, int)>();
        for (int second = 0; second < 1800; second++)
        {
            // Thirty frames of a thirtieth make one second, so the loop covers half an hour of
            // patrol at half the usual frame count.
            Frames(30, 1 / 30f);
            foreach (var member in Model.members)
            {
                // Local coordinates take out the zone's turn of 30 degrees and its size of 40, so
                // its edges lie at 0.5. The limit of 0.55 lets a member stray two metres.
                var inZone = zone.Transform.ToLocal(member.movement.Position);
                Assert.InRange(MathF.Max(MathF.Abs(inZone.X), MathF.Abs(inZone.Z)), 0, 0.55f);
                Assert.InRange(member.movement.Position.Y, heights.min - 0.1f, heights.max + 0.1f);
                // Quarters of the zone's side give 4 by 4 cells of ten metres; 0.3 falls into
                // floor(1.2) = 1. Beyond an edge other cells begin, so more than 16 would also
                // betray straying.
                seen.Add(((int)MathF.Floor(inZone.X * 4), (int)MathF.Floor(inZone.Z * 4)));
            }
            // Both members aim at similar heights, at most a metre apart, which keeps the squad
            // together vertically.
            Assert.InRange(MathF.Abs(Model.members[0].movement.TargetGroundOffset - Model.members[1].movement.TargetGroundOffset), 0, 1.001f);
        }
        Assert.InRange(seen.Count, 12, 16);
        Assert.Equal(SquadState.Id.Patroling, Squad.CurStateId);
    }

    [Fact]
    public void It_moves_in_larger_steps_while_it_is_far_behind_the_eye()
    {
        Start();
        // Nobody swims out of it meanwhile.
        NpcManager.Required.graphicConfig.graphicRange = 110;
        var eye = Engine.Graphics.Camera.Main!.Transform;
        // The eye looks along positive Z and the habitat lies around Z = 0. From -70 the squad is
        // in view and moves in all 60 frames; from 70 it is far behind and moves in 10, every
        // sixth; from 30 it is behind but near, and moves in 60 again.
        foreach (var (place, steps) in new[] { (-70, 60), (70, 10), (-70, 60), (30, 60) })
        {
            eye.Position = new Vector3(20, 0, place);
            // Lets the squad adapt to the new place before counting starts.
            Frames(10);
            int moves = 0;
            for (int frame = 0; frame < 60; frame++)
            {
                var places = Squad.AliveMembers.ConvertAll(static member => (member.Transform.Position, member.GraphicGo.Transform.Rotation));
                Step();
                // A frame counts when a position or a visible rotation of either member has
                // changed.
                if (!places.SequenceEqual(Squad.AliveMembers.ConvertAll(static member => (member.Transform.Position, member.GraphicGo.Transform.Rotation)))) { moves++; }
            }
            // The place is compared with itself so that a failure names the row.
            Assert.Equal((place, steps), (place, moves));
        }
    }

    /// <summary>Eyes over it warn whoever comes near, and only as long as that helps.</summary>
    [Theory]
    [InlineData(0, 1.3f, true, true)]
    [InlineData(0, 0.9f, false, true)]
    [InlineData(0, 2, false, false)]
    [InlineData(180, 0.9f, false, true)]
    public void It_is_seen_to_watch_before_it_notices(float yaw, float distance, bool isWatching, bool isDanger)
    {
        Start();
        Pose();
        // Distances are multiples of the configured hearing. Ahead at 1.3 the squad watches; at
        // 0.9 it has noticed the player, so the warning ends while the danger stays. From behind,
        // 0.9 is dangerous without being watched.
        PlacePlayer(yaw, distance * Senses.hearing.Minimum);
        Step();
        Assert.Equal((isWatching, isDanger), (Model.isWatching, Model.isDanger));
    }

    [Theory]
    [InlineData(0, 0.95f, true)]
    [InlineData(0, 1.05f, false)]
    [InlineData(55, 0.95f, true)]
    [InlineData(65, 0.95f, false)]
    [InlineData(180, 0.3f, false)]
    public void It_notices_who_is_near_and_in_front(float yaw, float distance, bool isNoticed)
    {
        Start();
        Pose();
        // The rows at 55 and 65 degrees enclose the edge of the field of view, those at 0.95 and
        // 1.05 the edge of the range. Behind its back even 0.3 goes unnoticed.
        PlacePlayer(yaw, distance * Senses.hearing.Minimum);
        Step();
        Assert.Equal(isNoticed, Model.hasDetectedCombatTarget);
        Assert.Equal(isNoticed ? SquadState.Id.Combat : SquadState.Id.Patroling, Squad.CurStateId);

        // Whoever was heard once is heard from behind, and farther away.
        Pose();
        PlacePlayer(170, 0.95f * Senses.hearingMaximum.Minimum);
        Step();
        // The larger range holds only for a squad that is already fighting; one that had noticed
        // nobody still notices nobody.
        Assert.Equal(isNoticed, Model.hasDetectedCombatTarget);
        PlacePlayer(170, 1.05f * Senses.hearingMaximum.Minimum);
        Step();
        Assert.False(Model.IsInCombat);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_joins_the_fight_of_others_late_and_that_of_a_beginner_not_at_all(bool isBeginner)
    {
        Start();
        // The choice of talents would stop the time.
        TalentManager.Required.lastTalentChooseLevel = Player.progress.level = isBeginner ? Senses.joiningMinLevel - 1 : Senses.joiningMinLevel;
        Player.combat.IsInCombat = true;
        // The two waits end half a second before and half a second after joiningTime, so the
        // change must fall between them.
        Wait(Senses.joiningTime - 0.5f);
        Assert.Equal((!isBeginner, false), (Model.isJoining, Model.IsInCombat));
        Wait(1);
        Assert.Equal((false, !isBeginner), (Model.isJoining, Model.IsInCombat));

        Player.combat.IsInCombat = false;
        if (!isBeginner) { return; }
        // Now it comes, unless the player leaves.
        Wait(1);
        Assert.True(Model.isJoining);
        // Just outside the hearing range, which breaks off the joining before it becomes a fight.
        PlacePlayer(0, Senses.hearing.Minimum * 1.1f);
        Step();
        Assert.Equal((false, false), (Model.isJoining, Model.IsInCombat));

        void Wait(float seconds)
        {
            // Both sides are put back each frame, since otherwise the members would swim off and
            // change the distance. At ten metres a squad normally fights within one frame, so the
            // delay comes from the player's own fight.
            for (int i = 0; i < seconds * 60; i++)
            {
                Pose();
                PlacePlayer(0, 10);
                Step();
            }
        }
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.9f, false)]
    public void Whom_the_player_has_outgrown_flees_or_is_beaten_soon(float strength, bool isAfraid)
    {
        Start();
        // The strength goes into the composition as well as into the health and attack of the
        // living members, so that both tell the same story.
        Model.initialComposition = [Model.initialComposition[0] with { reinforceCoeff = strength }];
        foreach (var member in Model.members)
        {
            member.combat.damageTaker.ChangeMaxHealth(Player.combat.damageTaker.MaxHealth * strength);
            member.combat.damageDealer.attackPower = Player.combat.damageDealer.attackPower * strength;
        }
        Pose();
        PlacePlayer(0, 6);
        Frames(180);
        Assert.Equal((isAfraid, !isAfraid), (Model.isAfraid, Model.IsInCombat));
        if (!isAfraid) { return; }
        // The player has stood still six metres away for three seconds, so a distance of nine or
        // more was gained by the squad alone.
        Assert.All(Model.members, static member => Assert.InRange(Vector3.Distance(member.movement.Position, Player.movement.Position), 9, 30));
        // At bay it bites.
        var blow = new DamageInfo(1, DamageType.Physical, Player.combat.damageDealer, Model.members[0].combat.damageTaker);
        // One point of damage is enough to turn fear into combat.
        Squad.AliveMembers[0].DamageTaker.TakeDamage(ref blow);
        Step();
        Assert.True(Model.IsInCombat);
    }

    [Fact]
    public void It_gives_up_on_who_flees_and_is_hard_of_hearing_afterwards()
    {
        Start();
        Pose();
        PlacePlayer(0, 10);
        Step();
        Assert.True(Model.IsInCombat);

        var combat = Player.combat;
        // Puts both members among the targets that the player can escape from.
        combat.escapeSectorTargets = [.. Model.members.Select(static member => member.combat.damageTaker)];
        Flee(Senses.combatExitTime - 0.5f);
        Assert.True(Model.IsInCombat);
        // Whoever stands still does not get away.
        Frames(300);
        // The pause must have reset the time: without that, this second flight would end the fight
        // after half a second.
        Flee(Senses.combatExitTime - 0.5f);
        Assert.True(Model.IsInCombat);
        Flee(seconds: 1);
        Assert.False(Model.hasDetectedCombatTarget);

        Pose();
        // Eight metres no longer suffice, though ten did at the start; six still do.
        PlacePlayer(0, 8);
        Step();
        Assert.False(Model.IsInCombat);
        PlacePlayer(0, 6);
        Step();
        Assert.True(Model.IsInCombat);

        void Flee(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                Pose();
                PlacePlayer(0, 10);
                // The player is put back to ten metres each frame, so the flight shows in the
                // speed away from the squad and in the input, not in a growing distance.
                Player.movement.CurVelocity = new Vector3(0, 0, 7);
                Tovik.Input.MoveInput = Vector2.UnitY;
                Step();
            }
            Player.movement.CurVelocity = Vector3.Zero;
        }
    }

    [Fact]
    public void Two_who_fight_each_other_strike_and_sink_to_the_ground_together()
    {
        Start();
        var (one, other) = (Model.members[0], Model.members[1]);
        one.combat.combatTarget = other.combat.damageTaker;
        other.combat.combatTarget = one.combat.damageTaker;
        // None is to fall.
        Model.members.ForEach(static member => member.combat.damageTaker.ChangeMaxHealth(500));
        // They start well apart and at different heights, so that meeting and sinking are both
        // work of the fight.
        Squad.AliveMembers[0].NavAgent.Teleport(new Vector3(-8, 0, 0));
        Squad.AliveMembers[0].NavAgent.CurGroundOffset = 4;
        Squad.AliveMembers[1].NavAgent.CurGroundOffset = 3.5f;
        // Reports a blow from the other member, since setting the targets alone tells the squad of
        // no fight.
        one.combat.damageTaker.NotifyDamageTaken(new(new DamageInfo(1, DamageType.Physical, other.combat.damageDealer, one.combat.damageTaker), 1));
        for (int i = 0; i < 480; i++)
        {
            // As long as they hear the player they make no peace.
            Player.movement.Position = one.movement.Position + new Vector3(0, 0, 5);
            Step();
        }
        Assert.InRange(Vector3.Distance(one.movement.Position, other.movement.Position), 0.5f, 3);
        Assert.InRange(one.movement.Center.Y - other.movement.Center.Y, -0.1f, 0.1f);
        float lowest = NpcManager.Required.patrolConfig.groundOffsetRange.min;
        Assert.InRange(one.movement.CurGroundOffset, lowest - 0.1f, lowest + 0.1f);
        // Below 95 percent both have been struck; from 1 percent up neither has fallen.
        Assert.All(Model.members, static member => Assert.InRange(member.combat.damageTaker.CurHealthPerc, 1, 95));
    }

    [Fact]
    public void A_squad_of_the_scene_finds_its_kind_and_its_habitat()
    {
        // Without a spawned squad the one built here is the only one, as Squad and Model require.
        Start(squads: 0);
        var root = Newcomer.Container.Create(EnemySquads.Squad);
        foreach (string kind in new[] { "Shark", "Turtle" })
        {
            // The names carry a suffix, as copies in a scene do, and the kind must be found all
            // the same.
            Newcomer.Container.Create(NpcManager.Required.ArchetypeIdToConfig[kind].template, root.Transform).Name = kind + " (1)";
        }
        Frames(1);
        Assert.Equal(["Shark", "Turtle"], Model.members.Select(static member => member.ArchetypeId));
        Assert.Same(HabitatArea.Instances[0], Squad.Habitat);
        Assert.True(Squad.IsEnemy);
        Assert.Equal(NpcManager.Required.ArchetypeIdToConfig["Shark"].maxHealth, Model.members[0].combat.damageTaker.MaxHealth);

        root.SetActive(false);
        Assert.Empty(Npcs.SpawnedNpcs);
        root.SetActive(true);
        // Switching off takes the creatures out of the spawned ones, switching on brings both
        // back.
        Assert.Equal(2, Npcs.SpawnedNpcs.Count);
        // Its last members are about to die when it is switched off.
        foreach (var member in Squad.AliveMembers.ToArray()) { member.DamageTaker.Die(); }
        root.SetActive(false);
        Frames(2);
        Assert.Empty(Npcs.Squads);
        Assert.Empty(Npcs.SpawnedSquads);
        // The squad may have removed its object by itself; if not, destroying it now must leave
        // the models just as empty.
        if (root.Exists()) { root.DestroyNow(); }
        Assert.Empty(Npcs.Squads);
        Assert.Empty(Npcs.Npcs);
    }

    private void Start(int squads = 1)
    {
        Field.Start(Side, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            new SceneObject("Camera").Add<Engine.Graphics.Camera>();
            // The unit square becomes 40 by 40 metres around X = 20, turned by 30 degrees so that
            // mistakes between local and world axes show up.
            var habitat = new SceneObject("Habitat") { Transform = { Position = new Vector3(20, 0, 0), LocalScale = new Vector3(40, 1, 40), LocalRotation = Angles.FromEuler(0, 30) } };
            habitat.Add<NPCPatrolZone>();
            habitat.Add<HabitatArea>();
            spawner = EnemySquads.AddSpawner();
            // A single kind with no mini bosses keeps the squad the same from run to run.
            spawner.archetypesPriorities = [new("Bannerfish", 1)];
            // Mighty enough for two.
            (spawner.mightRange, spawner.mightBySquadSizePriority) = (new FloatRange(-40, 50), 100);
            spawner.minibossCountMax = new IntPBI(0, 0);
            spawner.squadCountMax = new IntPBI(squads, squads);
        });
        // Far out of hearing before the squad appears, so it begins on patrol.
        Player.movement.Position = new Vector3(0, 0, -190);
        Frames(30);
    }

    private static void Look(bool away)
    {
        // From 180 the habitat is some 160 metres off, from 0 it is 20. The player stays where it
        // is.
        Engine.Graphics.Camera.Main!.Transform.Position = new Vector3(away ? 180 : 0, 0, 0);
        Frames(10);
    }

    /// <summary>Both members at one place, looking north.</summary>
    private static void Pose()
    {
        // The pose is held by the transform and by the model, and both are set so that they agree
        // when the next frame begins.
        foreach (var member in Squad.AliveMembers)
        {
            member.Transform.SetPose(new Vector3(0, 2, 0), Quaternion.Identity);
            member.NpcModel.movement.Position = member.Transform.Position;
            member.NpcModel.movement.Rotation = Quaternion.Identity;
        }
    }

    /// <summary>
    /// Yaw 0 lies straight ahead of a posed squad and 180 behind it; yaw 0 with distance 10 gives
    /// (0, 2, 10).
    /// </summary>
    private static void PlacePlayer(float yaw, float distance) =>
        Player.movement.Position = new Vector3(0, 2, 0) + (Vector3.UnitZ.Rotate(yaw, Vector3.UnitY) * distance);

    private static void Step() => Frames(1);
}
