/*
 * Registers scenes in which the wolf hunts by itself. An act sets up the world second by second,
 * as a rule through Grow, Summon or Meet, and Approach. What it chooses goes into the static
 * Hunter.Quarry. A Hunter component in the same scene reads that in each frame and steers the
 * wolf, while a Reader confirms whatever window halts the game. Quarry has to be set before
 * ApproachQuarry or HealAll, and Rest clears it.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Game.Tests;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Gallery;

/// <summary>The wolf meets those who are rare, or takes part in what seldom happens. It is steered by the keys of a player.</summary>
internal static class HuntPage
{
    private static EnemySpawner_Legacy Enemies => EnemySpawner_Legacy.Required;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        // Wants an ordinary squad: none led by a boss or miniboss, no convoy and no allies.
        Add("squad", static second => Meet(second, 5, 40, static record => record is { IsMinibossSquad: false, IsBossSquad: false, IsConvoySquad: false, isAlly: false }));
        Add("fight", static second => Fight(second, level: 6, distance: 10, ("Boar", 1), ("Lynx", 0)));
        // Its equal and two that it has outgrown: does one see that?
        Add("prey", static second => Fight(second, level: 6, distance: 8, ("Boar", 2), ("Boar", -2), ("Fox", -2)));
        Add("first-fox", static second =>
        {
            // The wolf is not grown here, unlike in the other fights, so it meets the fox with the
            // level that it starts with.
            if (second != 2) { return; }
            Summon(null, ("Fox", 0));
            ApproachQuarry(9);
        });
        Add("melee", static second =>
        {
            if (second == 1) { GrowPack(); }
            if (second == 3)
            {
                foreach (var spell in Wolf.SpellController.Spells) { spell.LevelUp(4, ResourceOrigin.Other); }
                Summon(null, ("Boar", 2), ("Lynx", 2), ("Goat", 2));
                ApproachQuarry(10);
            }
            // Only the wolf is healed, not its quarry, so this fight can be won, unlike those that
            // use HealAll.
            if (second > 3) { Wolf.DamageTaker.HealFully(); }
        });
        Add("among-trees", FightAmongTrees());
        Add("in-water", static second =>
        {
            if (second == 1) { Grow(6); }
            if (second == 2)
            {
                // The squad is placed in the shallow water instead of its habitat, and the wolf
                // comes from dry or wet ground alike.
                Summon(FindFord(), ("Boar", 1));
                ApproachQuarry(8);
            }
            if (second > 2) { HealAll(); }
        });
        // All in one coat, against wolves: where am I, and whom do I bite?
        foreach (var (name, coat) in new[] { ("grey", "Wolf"), ("white", "SnowWolf"), ("black", "NightWolf") })
        {
            Add($"{name}-pack", second =>
            {
                if (second == 1)
                {
                    GrowPack();
                    SkinManager_Legacy.Required.CheatGetAllSkins();
                    // All coats are unlocked first, then one is given to everybody. The family
                    // already exists by then.
                    SkinManager_Legacy.Required.SetSkinForAll(SkinManager_Legacy.Required.FindSkin(coat)!);
                }
                if (second == 2)
                {
                    // Rest must come before Summon, because it clears the quarry that Summon sets.
                    // It also fixes the place and heading from which the seven steps ahead are
                    // measured.
                    Rest();
                    Summon(Wolf.Transform.Position + (Wolf.Movement.Forward * 7), ("Stray", 2), ("Stray", 1), ("Stray", 0));
                }
                if (second > 2) { HealAll(); }
            });
        }
        Add("thorns", static second =>
        {
            if (second == 2) { Approach(BossBlock.Instances[0].Transform.Position, 45); }
        });
        Add("miniboss", static second => Meet(second, 10, 25, static record => record.IsMinibossSquad));
        Add("boss", static second => Meet(second, Enemies.BossUnlockLevel, 30, static record => record.IsBossSquad));
        // It gives up, and goes.
        Add("beaten-boss", static second =>
        {
            Meet(second, Enemies.BossUnlockLevel, 8, static record => record.IsBossSquad);
            // Meet has brought the boss near in second 2. The damage is far beyond any health, so
            // one blow ends the fight.
            if (second == 5) { Wolf.DamageDealer.DealDamage(Enemies.Boss!.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, 1e6f, DamageTaker_Legacy.DamageCause.AttackedByOther); }
        });
        // It has learned something by then.
        Add("third-boss", static second =>
        {
            if (second == 1)
            {
                Enemies.CurBossNumber = 2;
                // The boss is exchanged before anything else. Meet therefore runs one second late
                // and gets its own 1 in second 2, so it looks for the squad only after the change.
                Enemies.NextBoss();
            }
            if (second > 1) { Meet(second - 1, Enemies.BossUnlockLevel, 10, static record => record.IsBossSquad); }
        });
        Add("last-boss", static second =>
        {
            if (second == 1)
            {
                Enemies.CurBossNumber = Enemies.MaxBossNumber - 1;
                Enemies.NextBoss();
            }
            // The delay is the same as for the third boss: growing in second 2, the approach in
            // second 3.
            if (second > 1) { Meet(second - 1, PlayerManager_Legacy.Required.endLevel, 25, static record => record.IsBossSquad); }
            // It goes into its den to die.
            if (second != 18) { return; }
            var (post, den) = (BossSpawnPoint.Instances[0].Position, BossDeathPoint.Instances[0].Position);
            // Halfway between post and den, looking at the den. If the den lies due positive X of
            // the post, Atan2 gives 90 degrees.
            ForestScreenPage.GoTo(Vector3.Lerp(post, den, 0.5f) + new Vector3(0, 3, 0), MathF.Atan2(den.X - post.X, den.Z - post.Z) * Angles.ToDegrees);
        });
        foreach (string kind in new[] { "Bear", "Tusker", "Lynx", "Stray", "Wolverine", "Bison" }) { Add(kind.ToLowerInvariant(), second => Fight(second, level: 8, distance: 6, (kind, 1))); }
        // What it leaves behind flies to all sides.
        Add("fallen", static second =>
        {
            Fight(second, level: 8, distance: 6, ("Tusker", 1));
            // Fight heals the squad earlier in this same second, so the deadly blow has to come
            // after it.
            if (second == 5) { Wolf.DamageDealer.DealDamage(Enemies.SpawnedNPCs.First(static animal => animal.Rank == EnemyRank.MiniBoss).DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, 1e6f, DamageTaker_Legacy.DamageCause.AttackedByOther); }
        });
        foreach (var (kind, state, time) in new[] { ("Bear", "DrawSweep", 0.8f), ("Tusker", "DrawRunDown", 0.8f), ("Tusker", "RunDown", 0.2f), ("Stag", "DrawLunge", 0.8f) })
        {
            Add($"{kind}-{state}".ToLowerInvariant(), second =>
            {
                // One runs only at whoever keeps away.
                Hunter.IsWaiting = state.EndsWith("RunDown", StringComparison.Ordinal);
                Fight(second, level: 8, distance: Hunter.IsWaiting ? 8 : 6, (kind, 1));
                // Freezes the picture once the animal is in the wanted state, past the given share
                // of it and dangerous to the wolf. With 0.8 that is after 80 percent of the
                // wind-up, just before the strike.
                if (second == 2) { Hunter.IsMoment = animal => animal.Animator!.CurrentState is { State.Name: var name, NormalizedTime: var now } && name == state && now > time && animal.DamageDealer.IsDangerForPlayer; }
            });
        }
        Add("skirmish", static second => Meet(second, 5, 28, static record => AllySpawner.Required.SkirmishEnemySpawnDatas.Contains(record)));
        Add("companion", Befriend());
        Add("return", Return());
        Add("second-breath", static second =>
        {
            // Fight stops after second 5, since its healing would otherwise make good the loss of
            // health that follows.
            if (second < 6) { Fight(second, level: 8, distance: 6, ("Bear", 1), ("Lynx", 1)); }
            if (second == 6) { Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 1000, null); }
        });

        // Registers under "hunt-" and gives each scene three objects: the Moment that runs the
        // act, and the two components that stand in for a player's hands.
        void Add(string name, Action<int> act) => scenes.Add($"hunt-{name}", _ =>
        {
            new SceneObject("Moment").Add(new Moment(GameScenes.Forest, act, "English"));
            new SceneObject("Hunter").Add<Hunter>();
            new SceneObject("Reader").Add<Reader>();
        });
    }

    /// <summary>Comes to the nearest squad of some sort from a little way off.</summary>
    private static void Meet(int second, int level, float distance, Func<SquadSpawnData, bool> isWanted)
    {
        if (second == 1) { Grow(level); }
        if (second != 2) { return; }
        // Measured to the first member's recorded position, so squads count even before they are
        // spawned. At least one must match: MinBy gives null for none, and the approach needs a
        // quarry.
        Hunter.Quarry = Enemies.SpawnDatas.Where(isWanted).MinBy(static record => Vector3.DistanceSquared(record.squadMembersData[0].position, Wolf.Transform.Position));
        ApproachQuarry(distance);
    }

    /// <summary>It lasts, so that one sees how such animals strike.</summary>
    private static void Fight(int second, int level, float distance, params (string Kind, int Reinforcement)[] squad)
    {
        if (second == 1) { Grow(level); }
        if (second == 2)
        {
            Summon(null, squad);
            ApproachQuarry(distance);
        }
        // Heals from second 3 on, after the quarry was set in second 2. HealAll cannot do without
        // one.
        if (second > 2) { HealAll(); }
    }

    /// <summary>Brings a new squad into the world, and hunts it.</summary>
    /// <param name="place">Unset for a place in its habitat.</param>
    /// <param name="squad">How often each was reinforced stands beside its kind.</param>
    private static void Summon(Vector3? place, params (string Kind, int Reinforcement)[] squad)
    {
        // The kind must be a key of IdToScheme. A negative reinforcement makes an animal weaker
        // than its kind, as the outgrown prey uses it.
        List<(EnemyScheme, int)> members = [.. squad.Select(static one => (EnemyManager_Legacy.Required.IdToScheme[one.Kind], one.Reinforcement))];
        var home = Enemies.HabitatAreas.Find(static habitat => habitat.IsFree);
        Hunter.Quarry = place is { } there
            ? Enemies.SpawnSquad(members, there, home, forSkirmish: false)
            : Enemies.SpawnSquad(members, home, forSkirmish: false);
    }

    /// <summary>A gift wins a friend, who fights, eats, and leaves when its time is up.</summary>
    private static Action<int> Befriend()
    {
        int? joined = null;
        return second =>
        {
            if (second == 1) { Grow(5); }
            if (!AllySpawner.Required.PlayerHasCompanions && joined is null)
            {
                // Hands Give the numbers 1 to 7, which choose the wish and fetch the berries. The
                // gift itself follows below and is repeated until it is accepted.
                if (second is > 1 and < 9) { ForestScreenPage.Give(second - 1); }
                // It has gone its own way meanwhile.
                if (second > 8 && second % 2 == 1) { ForestScreenPage.GoToFriend(); }
                if (second > 8 && second % 2 == 0) { Tovik.Input.OnGiveGift(); }
                return;
            }
            // Counts from the second of joining: joined in second 10, that second gives 0 and
            // second 19 gives 9. Once set, joined keeps this branch even after the friend has
            // left.
            ShareLife(second - (joined ??= second));
        };
    }

    private static void ShareLife(int second)
    {
        // Give has removed the enemies to keep the peace, so the world is filled again before Meet
        // searches it. The friend must not be part of that.
        if (second == 9) { Enemies.FullRespawn(withCompanions: false); }
        // The fixed 2 skips the growing and goes directly to the search.
        if (second == 10) { Meet(2, 5, 30, IsMatch); }
        // A fight that lasts, so that one sees who bites.
        if (second is > 10 and < 28) { HealAll(); }
        if (second == 32) { Rest(); }
        // Goes on only with a squad that has a living member. Before the friend joins fully, or
        // after it is gone, the feeding below is skipped.
        if (AllySpawner.Required.CompanionSquadTimers.Keys.FirstOrDefault() is not { AliveMembers: [var friend, ..] } squad) { return; }
        if (second > 32) { ForestScreenPage.KeepPeace(); }
        // Whoever is nearest to the food eats it.
        if (second is 36 or 44)
        {
            // Half of its health makes the friend hungry. The mushroom lies right at its feet, so
            // it is nearer to the food than the wolf, and the key follows a second later.
            friend.DamageTaker.SetupCurHealth(friend.DamageTaker.MaxHealth / 2);
            ForestScreenPage.GoTo(friend.Position + new Vector3(-1, 2, -0.5f), 0);
            FoodSpawner_Legacy.Required.SpawnAtPosition(ItemTypeId.Mushroom, friend.Position, Quaternion.Identity);
        }
        if (second is 37 or 45) { Tovik.Input.OnFeedFlock(); }
        if (second == 54) { AllySpawner.Required.ReleaseCompanion(squad); }
    }

    /// <summary>A squad is wounded, left alone for a while, and met again.</summary>
    private static Action<int> Return()
    {
        SquadSpawnData? hunted = null;
        return second =>
        {
            Meet(second, 5, 16, IsMatch);
            // Takes the squad over from Meet and clears the quarry in one step, so the Hunter
            // stops and the squad is left alone.
            if (second == 2) { (hunted, Hunter.Quarry) = (Hunter.Quarry, null); }
            if (second == 6) { hunted!.spawnedObject!.AliveMembers.ForEach(static prey => prey.DamageTaker.SetupCurHealth(prey.DamageTaker.MaxHealth / 2)); }
            if (second == 12) { Rest(); }
            if (second != 18) { return; }
            // Uses the recorded position directly, because Quarry is still empty after Rest. It is
            // set only afterwards, so the Hunter starts from the new place.
            Approach(hunted!.squadMembersData[0].position, 8);
            Hunter.Quarry = hunted;
        };
    }

    /// <summary>Every twelve seconds beside another trunk, from thick to thin: who is who, and what stands before the eye?</summary>
    private static Action<int> FightAmongTrees()
    {
        List<Vector3> trunks = [];
        return second =>
        {
            if (second == 1)
            {
                GrowPack();
                trunks = [.. Scenes.FindAll<CapsuleCollider>().FindAll(static trunk => trunk.Name == "Trunk").OrderByDescending(static trunk => trunk.Radius).Select(static trunk => trunk.Transform.Position)];
            }
            if (second > 2) { Wolf.DamageTaker.HealFully(); }
            // Lets seconds 3, 15, 27 and so on through, one in twelve.
            if (second < 3 || second % 12 != 3) { return; }
            // The former squad is removed, so that only one fights at a time.
            if (Hunter.Quarry is { } last) { Enemies.Destroy(last); }
            // Each turn moves 15 trunks on: second 3 gives index 0, second 15 gives 15, second 27
            // gives 30. The remainder wraps around, so with 40 trunks second 39 gives 5, back
            // among the thick ones.
            var place = trunks[second / 12 * 15 % trunks.Count];
            Summon(place, ("Boar", 2), ("Lynx", 2), ("Goat", 2));
            Approach(place, 9);
        };
    }

    /// <summary>Where the pond is knee-deep.</summary>
    private static Vector3 FindFord()
    {
        var pond = new Vector3(54, 9.6f, 4);
        // Walks from the pond towards negative X in steps of 0.2 and casts a ray down at each. The
        // first ground above 9.25, which is 9.6 less 0.35, is returned. The loop has no other end,
        // so it relies on the bank rising that way.
        for (float distance = 2; ; distance += 0.2f)
        {
            var place = pond + new Vector3(-distance, 0, 0);
            if (Physics.CastRay(place + new Vector3(0, 2, 0), -Vector3.UnitY, 20, Layers.Solid, out var ground) && ground.Point.Y > pond.Y - 0.35f) { return ground.Point; }
        }
    }

    private static void GrowPack()
    {
        Grow(12);
        var family = FamilyManager_Legacy.Required;
        for (int i = 0; i < 3; i++)
        {
            family.MakeChild();
            // Experience is added until no child is growing any more, so each is adult before the
            // next is made, and the pack has no cub that would need care.
            while (family.GrowingChild is { } cub) { family.AddExperience(1000, cub); }
        }
    }

    private static void HealAll()
    {
        // A squad that has not spawned, or is gone, counts as empty. The quarry itself must be
        // set.
        foreach (var prey in Hunter.Quarry!.spawnedObject?.AliveMembers ?? []) { prey.DamageTaker.HealFully(); }
        PlayerManager_Legacy.Required.HealAll();
    }

    /// <summary>Where nobody is.</summary>
    private static void Rest()
    {
        Hunter.Quarry = null;
        ForestScreenPage.GoTo(new Vector3(-6, 25, -12), 30);
    }

    /// <summary>Strong enough for what is to come.</summary>
    private static void Grow(int level)
    {
        // Each child brings a new world with it.
        Wolf.FamilyCreator.Enabled = false;
        var player = PlayerManager_Legacy.Required;
        player.Level = level;
        // Equal to the level, so no choice of talents is left open to halt the game. Health is
        // filled last, when the new level already applies.
        TalentManager_Legacy.Required.lastTalentChooseLevel = level;
        Wolf.DamageTaker.HealFully();
    }

    private static bool IsMatch(SquadSpawnData record) => record is { IsSimple: true, IsOutgrown: false };

    private static void ApproachQuarry(float distance) => Approach(Hunter.Quarry!.squadMembersData[0].position, distance);

    /// <summary>From the side with the longest free view.</summary>
    private static void Approach(Vector3 place, float distance)
    {
        // A view of -1 lets any spot that is found win, even one with no free view. If none is
        // found, the wolf is put at the place itself.
        var (start, yaw, view) = (place, 0f, -1f);
        for (float angle = 0; angle < 360; angle += 20)
        {
            var back = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, angle)) * distance;
            // Tries 18 directions, 20 degrees apart, and passes over those without walkable ground
            // nearby.
            if (!NavMeshUtils.SamplePositionIterative(place + back, out var ground, 1, 4, 2, NPCManager_Legacy.Required.GroundNavArea)) { continue; }
            var eye = ground.Position + new Vector3(0, 1.5f, 0);
            // The ray runs from the height of the eye to just above the target's ground. With
            // nothing solid in between, the whole distance counts as free.
            float free = Physics.CastRay(eye, place + new Vector3(0, 1, 0) - eye, distance, Layers.Solid, out var hit) ? hit.Distance : distance;
            // Only a longer view replaces the last, so the first of equals stays. Adding 180 turns
            // the wolf around: at angle 0 it stands towards positive Z and looks back along 180.
            if (free > view) { (start, yaw, view) = (ground.Position, angle + 180, free); }
        }
        ForestScreenPage.GoTo(start + new Vector3(0, 2, 0), yaw);
    }

    /// <summary>Holds the keys that lead to the nearest of its quarry.</summary>
    private sealed class Hunter : Component
    {
        /// <summary>
        /// Static, so that acts can set it without knowing the component. The same holds for the
        /// two below, and their values last until something sets them again.
        /// </summary>
        public static SquadSpawnData? Quarry { get; set; }

        public static bool IsWaiting { get; set; }

        /// <summary>The picture stops there.</summary>
        public static Func<NPC_Legacy, bool> IsMoment { get; set; } = static _ => false;

        protected override void OnUpdate()
        {
            if (Quarry?.spawnedObject?.AliveMembers.Exists(new Predicate<NPC_Legacy>(IsMoment)) == true) { Time.Scale = 0; }
            // Lets go of the keys when told to wait, or when the squad is not spawned, dead or
            // friendly. The branch below can thus count on at least one living member.
            if (IsWaiting || Quarry?.spawnedObject is not { } squad || squad.AliveMembers.Count == 0 || squad.IsFriendly) { WolfPilot.Stop(); }
            else { WolfPilot.Hunt(squad.AliveMembers.MinBy(static member => Vector3.DistanceSquared(member.Position, Wolf.Transform.Position))!); }
        }
    }

    /// <summary>Agrees to whatever is offered, once there was time to look at it. The game stands still meanwhile.</summary>
    private sealed class Reader : Component
    {
        private float nextPress = 3;

        protected override void OnUpdate()
        {
            // While the game runs, the next press is pushed ahead, so three full seconds must pass
            // after it halts. Unscaled time is needed because the scaled clock stands still then.
            if (Time.Scale > 0) { nextPress = Time.UnscaledNow + 3; }
            if (Time.UnscaledNow < nextPress) { return; }
            // A press lasts one frame: if the game halts at 10 and stays halted, Enter goes down
            // at 13, up in the next frame, and down again about three seconds later.
            if (Keys.IsHeld(KeyCode.Enter))
            {
                Keys.Release(KeyCode.Enter);
                nextPress = Time.UnscaledNow + 3;
            }
            else { Keys.Press(KeyCode.Enter); }
        }
    }
}
