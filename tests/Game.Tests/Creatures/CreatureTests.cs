/*
 * Puts real creatures into a small world and watches them swim, fight, die, turn into food and
 * come back from the pool. Start builds the field, what the test adds to it, the navigation
 * surface and the meat spawner; Newcomer then adds creatures and gives access to the container.
 * Nothing moves or strikes by itself in most scenes: Send sets an agent on its way, and Attack is
 * called directly on a damage dealer. Results are read after a number of frames, sixty to the
 * second, so many limits are times or speeds in disguise.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Game.Tests;

public class CreatureTests : WorldTest
{
    /// <summary>
    /// Looked up at every use, because a static field would be set once and keep the system of the
    /// first test for the later ones.
    /// </summary>
    private static NpcSystemModel System => Newcomer.Container.Resolve<NpcSystemModel>();

    [Fact]
    public void It_swims_where_it_looks_and_comes_to_rest_at_its_goal()
    {
        Start();
        var npc = Newcomer.Add("Shark", Vector3.Zero);
        Send(npc, new Vector3(0, 0, -30), speed: 5);

        int frames = 0;
        for (; !npc.NavAgent.HasArrived && frames < 1000; frames++)
        {
            var before = npc.Transform.Position;
            Frames(1);
            var way = npc.Transform.Position - before;
            // A step below 0.02 m is too short to give a reliable direction. A dot product of 0.97
            // allows about 14 degrees between the way it moves and the way it faces.
            if (way.Length() > 0.02f) { Assert.InRange(Vector3.Dot(Vector3.Normalize(way), npc.GraphicGo.Transform.Forward), 0.97f, 1.001f); }
        }
        // Its goal lay behind it: it needs a moment to turn.
        Assert.InRange(frames / 60f, 30 / 5f, 9);

        Frames(60);
        // The goal lies on the ground, but the creature hovers 2 m above it.
        Assert.InRange(Vector3.Distance(npc.Transform.Position, new Vector3(0, 2, -30)), 0, 0.1f);
        // The model is a copy of the position that other code reads, so it must agree with the
        // transform at rest.
        Assert.Equal(npc.Transform.Position, npc.NpcModel.movement.Position);
        Assert.Equal(0, npc.EngineAnimator.GetFloat("AbsoluteWalkMultiplier"));
    }

    [Theory]
    [InlineData("Bannerfish", 2.5f)]
    [InlineData("Shark", 9)]
    public void It_takes_little_notice_of_bumps_but_never_touches_the_ground(string kind, float speed)
    {
        Start(AddHills);
        var hills = Scenes.FindAll<Terrain>().Single(static terrain => terrain.Name == "Hills");
        var npc = Newcomer.Add(kind, new Vector3(0, 10, -40));
        Send(npc, new Vector3(0, 0, 40), speed);

        var heights = new List<float>();
        // Ends at z = 20, well before the goal at 40, so that braking does not enter the
        // measurements.
        for (float lastRise = 0, z = -40; z < 20; z = npc.Transform.Position.Z)
        {
            float before = npc.Transform.Position.Y;
            Frames(1);
            // The difference of one frame times 60 is the climbing speed in m/s. It may change by
            // 1.5 at most from one frame to the next, which rules out jerks.
            float rise = (npc.Transform.Position.Y - before) * 60;
            Assert.InRange(rise - lastRise, -1.5f, 1.5f);
            lastRise = rise;
            heights.Add(npc.Transform.Position.Y - hills.HeightAt(npc.Transform.Position));
        }
        // The usual height is 2 m. Smoothing the way over the ridges may bring it down to 0.9 for
        // a moment, but the average has to stay near 2.
        Assert.InRange(heights.Min(), 0.9f, 2);
        Assert.InRange(heights.Average(), 1.7f, 2.3f);
    }

    [Fact]
    public void Nobody_pushes_the_dead_about()
    {
        Start();
        var dead = Newcomer.Add("Bannerfish", Vector3.Zero);
        Frames(2);
        // Taken after two frames, so that settling in after the spawn does not count as being
        // pushed.
        var place = dead.Transform.Position;
        dead.DamageTaker.Die();
        // The shark appears about 0.7 m away and its way leads right across the body.
        var shark = Newcomer.Add("Shark", new Vector3(0.5f, 0, 0.5f));
        Send(shark, new Vector3(-10, 0, -10), speed: 2);
        Frames(50);
        // Makes sure that the body is still there and collapsing while the shark passes; otherwise
        // the distance would prove nothing.
        Assert.Equal(EntityLifeState.Collapsing, dead.DamageTaker.CurLifeState);
        Assert.InRange(Vector3.Distance(dead.Transform.Position, place), 0, 0.1f);
    }

    [Fact]
    public void The_dead_do_not_stand_on_their_heads_to_look_down_at_their_opponent()
    {
        Start();
        var shark = Newcomer.Add("Shark", Vector3.Zero);
        // Both offsets are set, so that the shark is at 8 m at once instead of climbing there. The
        // turtle is only 2 m ahead but far below, which forces a steep look down.
        shark.NavAgent.CurGroundOffset = shark.NavAgent.TargetGroundOffset = 8;
        shark.NpcModel.combat.combatTarget = Newcomer.Add("Turtle", new Vector3(0, 0, 2)).NpcModel.combat.damageTaker;
        Frames(60);
        Assert.InRange(shark.GraphicGo.Transform.Forward.Y, -0.9f, -0.3f);
        shark.DamageTaker.Die();
        Frames(60);
        // A vertical part near 0 means that the body lies level again, although the target is
        // still set.
        Assert.InRange(shark.GraphicGo.Transform.Forward.Y, -0.1f, 0.1f);
    }

    [Fact]
    public void No_dead_head_sticks_in_the_sand()
    {
        Start();
        // Eight metres between neighbours keep the bodies apart.
        var all = Cast.Wild.Select(static (kind, i) => Newcomer.Add(kind.Id, new Vector3((i - 4) * 8, 0, 0))).ToList();
        Frames(2);
        foreach (var npc in all) { npc.DamageTaker.Die(); }
        Frames(130);
        Assert.All(all, static npc =>
        {
            var skin = npc.MeshRenderer;
            // The nose is the foremost vertex of the unposed mesh. Its index is then looked up in
            // the baked mesh, because in the pose of death another vertex may be foremost.
            var nose = skin.Mesh!.Vertices.Index().MaxBy(static vertex => vertex.Item.Z);
            Assert.InRange(skin.Transform.ToWorld(skin.Bake().Vertices[nose.Index]).Y, 0.2f, 2);
        });
    }

    [Fact]
    public void It_strikes_and_is_hurt_and_dies_and_lies_as_meat_until_that_is_eaten()
    {
        Start();
        var shark = Newcomer.Add("Shark", Vector3.Zero);
        var prey = Newcomer.Add("Turtle", new Vector3(0, 0, 2));
        var food = Newcomer.Container.Resolve<FoodSystemModel>();
        int deaths = 0;
        NpcModel.Died += (_, args) => deaths += args.npc == prey.NpcModel ? 1 : 0;

        var health = prey.NpcModel.combat.damageTaker;
        // Attack is called in every frame, and the dealer itself decides when a new blow begins.
        // The limit of 900 frames is 15 s, which must cover the fight and the time until the body
        // is gone.
        for (int i = 0; i < 900 && health.CurLifeState != EntityLifeState.Destroyed; i++)
        {
            shark.DamageDealer.Attack(health, shark.NpcModel.combat.damageDealer, DamageType.Physical);
            Frames(1);
            // After a second and a half the prey must have been hurt, by 17 at least, but not
            // killed.
            if (i == 90) { Assert.InRange(health.CurHealth, 1, health.MaxHealth - 17); }
        }
        // Blows go on while the body collapses, so the count also shows that dying is reported
        // once.
        Assert.Equal((EntityLifeState.Destroyed, 1), (health.CurLifeState, deaths));

        var meat = food.Food.Single();
        // The meat is worth the might of the creature's kind, not what was left of its health.
        Assert.Equal(MightManager.Required.CalculateSimpleNpcMight(prey.Archetype, 0), meat.satiety);
        Assert.InRange(Vector3.Distance(meat.Position, prey.MeshRenderer.WorldBounds.Center), 0, 0.01f);
        var remains = Newcomer.Container.Resolve<FoodRegistry>().FoodModelToController[meat].MeshRenderers[0];
        Assert.Same(prey.MeshRenderer.Material.Texture, remains.Material.Texture);
        // One sees its colours in the shade, too, and it stays so when its body lives again.
        prey.MeshRenderer.OwnMaterial.Glow = 0;
        Assert.InRange(remains.Material.Glow, 0.1f, 0.3f);
        // It hangs in the water as it died.
        Assert.NotEqual(prey.MeshRenderer.Mesh!.Vertices, remains.Mesh!.Vertices);

        // The body goes back to the pool while its meat remains, so the meat must not depend on
        // the creature any longer.
        prey.Despawn(withDestroy: false);
        Assert.DoesNotContain(prey.NpcModel, System.Npcs);
        Frames(60);
        meat.Eat();
        // Eating clears both the model's list and the list of what is spawned in the world.
        Assert.Empty(food.Food);
        Assert.Empty(food.SpawnedFood);
    }

    [Fact]
    public void Nobody_is_seen_within_a_dead_body()
    {
        // Out of sight it would not matter.
        Start(PlayerBody.AddSpawner);
        var turtle = Newcomer.Add("Turtle", new Vector3(5, 0, 5));
        Frames(2);
        turtle.DamageTaker.Die();
        var food = Newcomer.Container.Resolve<FoodSystemModel>();
        // The meat appears some time after the death; ten seconds are the most it may take.
        for (int i = 0; i < 600 && food.SpawnedFood.Count == 0; i++) { Frames(1); }
        var meat = food.SpawnedFood.Single();
        turtle.Despawn(withDestroy: false);

        // The height is given through the ground offset, current and target alike, so that the
        // fish starts in the very middle of the meat and has to find its own way out.
        var fish = Newcomer.Add("Bannerfish", meat.Center with { Y = 0 });
        fish.NavAgent.CurGroundOffset = fish.NavAgent.TargetGroundOffset = meat.Center.Y;
        Frames(60);
        float distance = BodyStick.WayFrom(fish.MeshRenderer, meat.Center, out float girth).Length();
        // The distance is measured from the centre of the meat to the fish's body, so it has to
        // exceed the girth there; 0.2 m of free water come on top.
        Assert.True(distance > girth + 0.2f, $"{distance} between them, with a girth of {girth}.");
    }

    [Fact]
    public void Its_last_bite_does_not_land_after_its_death()
    {
        Start();
        var shark = Newcomer.Add("Shark", new Vector3(0, 0, 20));
        var turtle = Newcomer.Add("Turtle", new Vector3(0, 0, 23)).NpcModel.combat.damageTaker;
        Frames(2);
        shark.DamageDealer.Attack(turtle, shark.NpcModel.combat.damageDealer, DamageType.Physical);
        Frames(4);
        // Confirms that the blow is under way but has not landed after four frames. Without this,
        // a full health bar at the end could just mean that no attack had begun.
        Assert.True(shark.DamageDealer.IsAttackingWithHit);
        shark.DamageTaker.Die();
        Frames(60);
        Assert.Equal(turtle.MaxHealth, turtle.CurHealth);
    }

    [Fact]
    public void A_pooled_creature_knows_nothing_of_its_last_life()
    {
        Start();
        var npc = Newcomer.Add("Turtle", Vector3.Zero, NpcRank.MiniBoss);
        // Despawning and spawning give the creature a new model, so the old one is kept here to
        // check that nothing refers to it later.
        var former = npc.NpcModel;
        Assert.Equal(NpcManager.Required.minibossScale, npc.Transform.LocalScale.X);
        var effects = Newcomer.Container.Resolve<VfxTargetRegistry>();
        Assert.Same(npc.VfxTarget, effects.StunToVfxTarget[former.combat.stun]);

        npc.DamageTaker.Die();
        Frames(5);
        npc.Despawn(withDestroy: false);
        // A second despawn must change nothing; the creature is used again below and has to be
        // listed once.
        npc.Despawn(withDestroy: false);
        npc.NavAgent.Teleport(new Vector3(10, 0, 10));
        Newcomer.Spawn(npc, new Vector3(10, 0, 10), new NpcScheme("Turtle", NpcRank.Simple, 0, 1));
        Frames(300);

        var health = npc.NpcModel.combat.damageTaker;
        Assert.Equal((EntityLifeState.Active, health.MaxHealth), (health.CurLifeState, health.CurHealth));
        Assert.Equal(Animator.Hash("Idle"), npc.EngineAnimator.CurrentState.TagHash);
        // The scale is back from that of a miniboss to 1, and the height is the usual 2 m.
        Assert.Equal((1, 2), (npc.Transform.LocalScale.X, MathF.Round(npc.Transform.Position.Y, 3)));
        Assert.Equal([npc.NpcModel], System.SpawnedNpcs);
        Assert.DoesNotContain(former, System.Npcs);
        // The registry is keyed by the model's stun, so the old key has to go and the new one lead
        // to the same target object.
        Assert.False(effects.StunToVfxTarget.ContainsKey(former.combat.stun));
        Assert.Same(npc.VfxTarget, effects.StunToVfxTarget[npc.NpcModel.combat.stun]);
        Assert.Equal([npc.HitBox], Newcomer.Container.Resolve<CombatEntityRegistry>().HitBoxDamageTakerMap.Keys);
    }

    [Fact]
    public void A_member_of_the_family_wears_its_own_skin_and_grows_with_experience()
    {
        Start(PlayerBody.AddSpawner);
        var skins = SkinManager.Required;
        var child = new FamilyMemberModel { scheme = FamilyMemberScheme.GrowingChild, skinId = skins.Skins[0].Id };
        var npc = Newcomer.Add("GrowingChild", new Vector3(5, 0, 5), member: child);
        // The animator bears the id of the skin, which shows what is worn. Without experience the
        // child has the smallest scale.
        Assert.Equal((skins.Skins[0].Id, FamilyManager.Required.childScaleRange.min), (npc.EngineAnimator.Name, npc.Transform.LocalScale.X));

        skins.AcquiredSkins.Add(skins.Skins[1]);
        skins.SetSkin(child, skins.Skins[1]);
        child.xp = FamilyManager.Required.childXpMaximum;
        Frames(2);
        // Experience at its maximum gives the largest scale, and both changes arrive without a new
        // spawn.
        Assert.Equal((skins.Skins[1].Id, FamilyManager.Required.childScaleRange.max), (npc.EngineAnimator.Name, npc.Transform.LocalScale.X));
        // A new skin brings a new animator, so the entry of the former one must be gone from the
        // map.
        Assert.Equal([npc], Npc.AnimatorToNpc.Values);

        // The object goes on as somebody else.
        npc.Despawn(withDestroy: true);
        // An id that no skin has falls back to the first skin.
        var spouse = new FamilyMemberModel { scheme = FamilyMemberScheme.Spouse, skinId = "none that there is" };
        Newcomer.Spawn(npc, new Vector3(5, 0, 5), new NpcScheme("Spouse", NpcRank.Simple, 0, 1), spouse);
        Frames(2);
        Assert.Equal((skins.Skins[0].Id, FamilyManager.Required.spouseScale), (npc.EngineAnimator.Name, npc.Transform.LocalScale.X));
        // Counts inactive animators too, so a former body that was merely hidden would be noticed.
        Assert.Single(npc.GraphicGo.FindAllInChildren<Animator>(inactive: true));
    }

    /// <summary>
    /// The numbers are the percentage of health the player has left: at least 75 after the weakest,
    /// and 10 at most after the strongest, where 0 is a defeat.
    /// </summary>
    [Theory]
    [InlineData("Bannerfish", 75, 100)]
    [InlineData("Shark", 0, 10)]
    public void The_player_beats_the_weakest_at_first_and_hardly_survives_the_strongest(string kind, float least, float most)
    {
        Start(PlayerBody.AddSpawner);
        var player = PlayerSpawner.Player!;
        var npc = Newcomer.Add(kind, player.Transform.Position + new Vector3(0, 0, 2));
        // Whoever is not in a fight is taken by surprise at every blow.
        npc.SquadModel.IsInCombat = true;
        // Strength alone decides, and neither luck nor mercy with beginners.
        var (own, wild) = (PlayerManager.Required.combatConfig, NpcManager.Required.npcCombatConfig);
        own.healthRegen = new ModChar(0);
        own.critChance = own.stunChance = wild.critChance = wild.stunChance = new ModChar(0);
        wild.attackPauseSpread = 0;
        wild.forceAtFirst = wild.hasteAtFirst = 1;
        var (playerHealth, health) = (player.DamageTaker.DamageTakerModel, npc.NpcModel.combat.damageTaker);
        // Both sides ask for an attack in every frame until one of them dies, for a minute at
        // most, so their own pauses set the pace.
        for (int i = 0; i < 60 * 60 && playerHealth.IsAlive && health.IsAlive; i++)
        {
            player.DamageDealer.Attack(health, player.DamageDealer.DamageDealerModel, DamageType.Physical);
            npc.DamageDealer.Attack(playerHealth, npc.NpcModel.combat.damageDealer, DamageType.Physical);
            Frames(1);
        }
        Assert.InRange(playerHealth.CurHealthPerc, least, most);
        // Whoever cannot win has to be able to get away, so the player's medium speed must exceed
        // that of the creature.
        Assert.True(npc.SpeedMaximum < PlayerManager.Required.movementConfig.speedMedium);
    }

    [Theory]
    [InlineData("Bannerfish")]
    [InlineData("Barracuda")]
    [InlineData("Shark")]
    public void It_draws_back_before_it_strikes_and_misses_whoever_darts_off(string kind)
    {
        Start(PlayerBody.AddSpawner);
        var player = PlayerSpawner.Player!;
        var health = player.DamageTaker.DamageTakerModel;
        // The player is before its mouth.
        var npc = Newcomer.Add(kind, player.Transform.Position - new Vector3(0, 0, 2));
        npc.NavAgent.CurGroundOffset = player.Transform.Position.Y;
        npc.DamageDealer.Reach = 5;
        float size = npc.MeshRenderer.WorldBounds.Size.Z;
        // It takes a moment to see the danger, and another to get away from it.
        float patience = 0.6f + (0.05f * size);

        Strike();
        Frames((int)(patience * 60));
        // Nothing may land before this time is over, even on a player who stays where they are.
        Assert.Equal(health.MaxHealth, health.CurHealth);
        // Some attacks wait for the one who comes back too early.
        Frames(90);
        // Standing still for another second and a half costs health, but one attack must not kill.
        Assert.InRange(health.CurHealth, 1, health.MaxHealth - 1);

        health.CurHealth = health.MaxHealth;
        // The pause lets the first attack run out, so that Strike, which asks just once, can begin
        // a new one.
        Frames(150);
        Strike();
        Frames((int)(patience * 60));
        // The player leaves at the last moment of the warning, and the blow must find nobody.
        player.Movement.Teleport(new Vector3(0, 0, 6), Quaternion.Identity);
        Frames(120);
        Assert.Equal(health.MaxHealth, health.CurHealth);

        void Strike() => npc.DamageDealer.Attack(health, npc.NpcModel.combat.damageDealer, DamageType.Physical);
    }

    [Fact]
    public void All_grow_with_the_player_and_stay_as_healthy_as_they_were()
    {
        Start();
        var turtle = Newcomer.Add("Turtle", Vector3.Zero);
        var health = turtle.NpcModel.combat.damageTaker;
        var (before, blow) = (health.MaxHealth, turtle.DamageDealer.AttackPower);
        // Half health makes it visible that the proportion is kept, not the number of points.
        health.CurHealth = before / 2;
        Newcomer.Container.Resolve<PlayerLevelController>().AddXpPercent(500, XpOrigin.Other, allowBonusXp: false);
        Assert.InRange(health.MaxHealth, before * 1.8f, before * 2.6f);
        Assert.Equal(health.MaxHealth / 2, health.CurHealth, 0.01f);
        Assert.InRange(turtle.DamageDealer.AttackPower, blow * 1.3f, blow * 2);
        // A creature that grew along must have the same values as one spawned at the new level, or
        // the two ways of computing them have drifted apart.
        var newborn = Newcomer.Add("Turtle", Vector3.One).NpcModel.combat;
        Assert.Equal(
            (newborn.damageTaker.MaxHealth, newborn.damageDealer.attackPower),
            (health.MaxHealth, turtle.NpcModel.combat.damageDealer.attackPower));
    }

    [Fact]
    public void Whom_the_player_outgrows_bites_no_harder_than_before()
    {
        Start();
        var turtle = Newcomer.Add("Turtle", Vector3.Zero);
        // The coefficient is halved together with the attack power, so that the creature's scheme
        // and its strength agree before the player gains levels.
        turtle.NpcModel.scheme = turtle.NpcModel.scheme with { reinforceCoeff = 0.5f };
        turtle.NpcModel.combat.damageDealer.attackPower /= 2;
        // Taken after the halving, since these are the values that must survive the player's gain
        // unchanged.
        var (health, blow) = (turtle.NpcModel.combat.damageTaker.MaxHealth, turtle.DamageDealer.AttackPower);
        Newcomer.Container.Resolve<PlayerLevelController>().AddXpPercent(500, XpOrigin.Other, allowBonusXp: false);
        Assert.Equal((health, blow), (turtle.NpcModel.combat.damageTaker.MaxHealth, turtle.DamageDealer.AttackPower));
    }

    [Fact]
    public void It_crosses_a_gap_in_a_bow_and_nothing_hurts_it_there()
    {
        Start(static () =>
        {
            // The wall covers z from -1.5 to 1.5 over a width of 100 m, while the link reaches
            // from -3 to 3 and so leads across it.
            var wall = new SceneObject("Wall") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(0, 1, 0), LocalScale = new Vector3(100, 2, 3) } };
            wall.Add<BoxCollider>();
            new SceneObject("Link").Add(new NavLink { Start = new Vector3(0, 0, -3), End = new Vector3(0, 0, 3) });
        });
        var npc = Newcomer.Add("Turtle", new Vector3(4, 0, -12));
        Send(npc, new Vector3(0, 0, 12), speed: 3);
        var health = npc.NpcModel.combat.damageTaker;
        int crossing = 0;
        for (int i = 0; i < 900 && !npc.NavAgent.HasArrived; i++)
        {
            var before = npc.Transform.Position;
            Frames(1);
            // 0.12 m in a frame are 7.2 m/s: enough for the bow, but a jump at either end of the
            // link would be noticed.
            Assert.InRange(Vector3.Distance(before, npc.Transform.Position), 0, 0.12f);
            if (!npc.NavAgent.IsTraversingNavLink) { continue; }
            crossing++;
            // One blow of 10 is dealt in every frame of the crossing, and full health at the end
            // shows that all of them were ignored.
            var blow = new DamageInfo(10, DamageType.Physical, null, health);
            npc.DamageTaker.TakeDamage(ref blow);
        }
        // The crossing takes between half a second and a good three seconds. The lower bound also
        // proves that the link was used at all.
        Assert.InRange(crossing, 30, 200);
        Assert.Equal(health.MaxHealth, health.CurHealth);
        Assert.InRange(Vector3.Distance(npc.Transform.Position, new Vector3(0, 2, 12)), 0, 0.2f);
    }

    /// <summary>
    /// What the test adds comes first, because the navigation surface is built from the solid
    /// things present at that moment; a wall added later would not be in it.
    /// </summary>
    private static void Start(Action? fill = null) => Field.Start(100, () =>
    {
        fill?.Invoke();
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        FoodKinds.AddMeatSpawner();
    });

    /// <summary>Ridges across the way, three metres high and up to 30 degrees steep.</summary>
    private static void AddHills()
    {
        var field = new HeightField(101, 101, 1);
        for (int i = 0; i < field.Heights.Length; i++)
        {
            // Dividing the index by the columns gives the row, so the height changes along z
            // alone: 0.01 in row 0, 3.01 in row 8 and 0.01 again in row 16.
            field.Heights[i] = 0.01f + (1.5f * (1 - MathF.Cos(i / field.Columns * MathF.PI / 8)));
        }
        // The field starts at its corner, so moving it by -50 puts its middle at the origin.
        var hills = new SceneObject("Hills") { Layer = Layers.Ground, Transform = { Position = new Vector3(-50, 0, -50) } };
        hills.Add(new Terrain { Field = field });
    }

    private static void Send(Npc npc, Vector3 goal, float speed)
    {
        // Speed comes from the test, while acceleration and turning are the creature's own, so
        // each kind moves in its own manner.
        npc.NavAgent.Speed = speed;
        npc.NavAgent.Acceleration = npc.Acceleration;
        npc.NavAgent.AngularSpeed = npc.RotationSpeed;
        npc.NavAgent.SetDestination(goal, asyncPathCalculation: true, samplePosition: true);
    }
}
