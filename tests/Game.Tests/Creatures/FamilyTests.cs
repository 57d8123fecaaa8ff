/*
 * Tests how the family lives beside the player: following, eating, fighting, being wounded, dying
 * and coming back. Start has to run first; it builds the field with the spawners of the player and
 * the family and lets a second pass, after which the spouse is there, and AddChild adds to it.
 * Tests then steer through the input or the models, let frames pass, and compare the models with
 * the bodies that BodyOf finds for them. StartFight and Hurt bring about fights and wounds
 * directly, without waiting for an enemy to act.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The player and its family on a flat seabed.</summary>
public class FamilyTests : WorldTest
{
    /// <summary>
    /// Resolved on every read, as are the properties below that build on it, so nothing is kept
    /// from an earlier container.
    /// </summary>
    private static RootModel Root => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Root.player;

    private static FamilyModel Family => Player.family;

    private static FamilyMemberModel Spouse => Family.Spouse!;

    private static Npc SpouseBody => BodyOf(Spouse);

    private static DamageTakerModel SpouseHealth => SpouseBody.NpcModel.combat.damageTaker;

    [Fact]
    public void It_keeps_to_the_player_and_never_falls_behind_for_good()
    {
        Start();
        AddChild(FamilyMemberScheme.GrowingChild);
        AddChild(FamilyMemberScheme.AdultChild);
        Assert.Equal(["Spouse", "Child", "Child"], Family.spawnedMembers.Select(static member => BodyOf(member).Squad.Name));

        Tovik.Input.MoveInput = Vector2.UnitY;
        // Five seconds to get under way before the distance counts.
        Frames(300);
        for (int second = 0; second < 5; second++)
        {
            Frames(60);
            AssertIsTogether(5);
            // At the player's height, however small they are.
            Assert.All(Family.members, static member => Assert.InRange(BodyOf(member).Transform.Position.Y - Player.movement.Position.Y, -0.3f, 0.3f));
        }
        Tovik.Input.MoveInput = Vector2.Zero;
        Frames(180);
        // After three seconds to settle, nobody may drift more than 5 cm in the next one.
        var places = Family.members.ConvertAll(static member => BodyOf(member).Transform.Position);
        Frames(60);
        Assert.All(Family.members.Zip(places), static pair => Assert.InRange(Vector3.Distance(BodyOf(pair.First).Transform.Position, pair.Second), 0, 0.05f));

        // A leap of about 127 m if the player is still near the origin. Three seconds later the
        // family may be as far off as 12 m, more than the 5 m allowed while swimming.
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(-90, 0, -90), Quaternion.Identity);
        Frames(180);
        AssertIsTogether(12);
    }

    [Fact]
    public void Nobody_sees_it_vanish_or_appear()
    {
        Start();
        // Far ahead in the picture it has to swim; far behind it may be wherever it is needed.
        foreach (var (start, expected) in new[] { (new Vector3(0, 0, 32), 0), (new Vector3(0, 0, -40), 1) })
        {
            SpouseBody.NavAgent.Teleport(start);
            // Read after the test's own teleport, so that this one is not counted as a leap.
            var place = SpouseBody.Transform.Position;
            int leaps = 0;
            for (int frame = 0; frame < 480; frame++)
            {
                Frames(1);
                // More than 1 m in a frame would be over 60 m a second, which is no swimming.
                if (Vector3.Distance(place, SpouseBody.Transform.Position) > 1) { leaps++; }
                place = SpouseBody.Transform.Position;
            }
            Assert.Equal(expected, leaps);
            AssertIsTogether(5);
        }
    }

    [Fact]
    public void Hungry_it_eats_what_is_near_the_player_but_for_one_piece()
    {
        // From the origin these are 4.2, 4.5, 8 and 40 m away. The first is the piece nearest the
        // player and is left alone, the next two feed the spouse and the child, and the last is
        // out of reach.
        Start(new Vector3(3, 0, 3), new Vector3(-4, 0, 2), new Vector3(0, 0, 8), new Vector3(0, 0, 40));
        AddChild(FamilyMemberScheme.AdultChild);
        Frames(60);
        Assert.Empty(Root.foodSystem.FoodToHolderModel);
        var nearest = Root.foodSystem.Food.MinBy(static food => Vector3.Distance(food.Position, Player.movement.Position))!;

        Family.CurSatiety = 0.1f * Family.MaxSatiety;
        var enemy = StartFight();
        Frames(30);
        // Hunger has to wait for the end of the fight, even though the enemy is far away.
        Assert.DoesNotContain(Family.members, static member => member.satiety.HasFood);
        enemy.IsInCombat = false;
        Frames(2);
        Assert.All(Family.members, static member => Assert.Equal(SquadState.Id.Eating, BodyOf(member).Squad.CurStateId));
        Frames(2);
        // Two frames after the state has changed, the way must already lead to the food, not to
        // the place beside the player.
        Assert.All(Family.members, static member => Assert.InRange(
            Vector3.Distance(BodyOf(member).NavAgent.Destination, member.satiety.consumedFood!.Position), 0, 1.5f));
        Frames(600);

        // Two are eaten, one is the player's, and one is too far away.
        Assert.Equal(2, Root.foodSystem.Food.Count);
        Assert.Contains(nearest, Root.foodSystem.Food);
        Assert.InRange(Family.NormalizedCurSatiety, 0.5f, 0.95f);
        // Whoever has eaten must no longer hold a piece, or others would find it taken.
        Assert.Empty(Root.foodSystem.FoodToHolderModel);
        Assert.All(Family.members, static member => Assert.Equal(SquadState.Id.EscortingPlayer, BodyOf(member).Squad.CurStateId));
    }

    [Fact]
    public void Food_that_cannot_be_reached_is_tried_once()
    {
        // The first piece is the nearest to the player and so is not touched, which leaves the
        // second as the one to try.
        Start(new Vector3(90, 0, 3), new Vector3(97, 0, 0));
        PlayerSpawner.Player!.Movement.Teleport(new Vector3(90, 0, 0), Quaternion.Identity);
        Frames(60);
        // There is nothing but water below it.
        var remote = Root.foodSystem.Food.MaxBy(static food => food.Position.X)!;
        Newcomer.Container.Resolve<FoodRegistry>().FoodModelToController[remote].Transform.Position = new Vector3(104, 2, 0);
        Frames(1);
        int attempts = 0;
        // Counts 1 for the remote piece and 100 for any other, so a single sum shows both
        // mistakes: 2 would be a second try, 100 or more a wrong choice.
        Spouse.satiety.EatingStarted += (_, args) => attempts += args.food == remote ? 1 : 100;
        Family.CurSatiety = 0;
        Frames(300);
        // Giving up must also release the piece, so it is neither eaten nor held.
        Assert.Equal((1, false, false), (attempts, remote.IsEaten, Root.foodSystem.IsBeingHeld(remote)));
        Assert.Equal(SquadState.Id.EscortingPlayer, SpouseBody.Squad.CurStateId);
    }

    [Fact]
    public void In_a_fight_the_grown_ups_strike_and_the_child_watches()
    {
        Start();
        AddChild(FamilyMemberScheme.GrowingChild);
        Frames(120);
        var place = new Vector3(9, 0, 0);
        StartFight("Turtle", place);
        var enemy = Root.npcSystem.Npcs.Single(static npc => npc.ArchetypeId == "Turtle").combat.damageTaker;
        Frames(480);
        // The player has no input here and the child keeps its distance, so the loss of at least
        // 15 is the spouse's work.
        Assert.InRange(enemy.CurHealth, 0, enemy.MaxHealth - 15);
        var child = BodyOf(Family.GrowingChild!);
        // Height is taken out on both sides, so the distance and the direction below are those on
        // the seabed.
        float distance = Vector3.Distance(child.Transform.Position with { Y = 0 }, place);
        Assert.InRange(distance, FamilyManager.Required.childTeachTargetDistance * 0.8f, FamilyManager.Required.childTeachTargetDistance);
        // 0.95 is the cosine of about 18 degrees, so the child has to face the fight. The limit
        // above 1 leaves room for rounding.
        Assert.InRange(Vector3.Dot(child.Transform.Forward, Vector3.Normalize(place - (child.Transform.Position with { Y = 0 }))), 0.95f, 1.01f);
    }

    /// <summary>Tinted or hazy, red fish were taken for grey strangers.</summary>
    [Fact]
    public void It_wears_the_colours_of_its_look_in_a_fight_too_only_a_little_darker_than_the_player()
    {
        Start();
        StartFight();
        Frames(120);
        Assert.True(PlayerSpawner.Player!.HasOpponent);
        var (own, worn) = (PlayerSpawner.Player.MeshRenderer!.Material, SpouseBody.MeshRenderer.Material);
        Assert.Equal((own.Texture, default), (worn.Texture, worn.Rim));
        // Each channel is compared by its share of the player's, so a shift in hue fails as well
        // as a wrong brightness.
        Assert.All([worn.Color.R / own.Color.R, worn.Color.G / own.Color.G, worn.Color.B / own.Color.B], static share => Assert.InRange(share, 0.8f, 0.95f));
    }

    /// <summary>Whoever was noticed may want to swim off, and come again when it is forgotten.</summary>
    /// <param name="isAsked">A quest asks for bites that nobody expects.</param>
    /// <param name="health">Of the player, its share. It died with its family looking on.</param>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(true, 0.4f)]
    public void It_leaves_an_enemy_to_whoever_is_to_bite_unnoticed_until_that_bites_or_is_badly_hurt(bool isAsked, float health)
    {
        Start();
        var quests = Quests.AddSpawner();
        Newcomer.Container.Inject(quests);
        quests.Initialize();
        var enemy = StartFight("Turtle", new Vector3(9, 0, 0)).members[0].combat;
        // Takes back the blow that StartFight has just noted for the player, which would count as
        // the bite the family is waiting for.
        Player.combat.lastBlowTime = float.NegativeInfinity;
        var quest = QuestManager.Required.NameToQuest["Stalk"];
        // Lowered so that the player's level does not keep the quest from starting.
        quest.minLevel = 1;
        if (isAsked) { quests.StartNewQuest(quest); }
        Assert.Equal(isAsked, quest.IsInProgress);
        Player.combat.damageTaker.CurHealth *= health;
        Strike(enemy.damageDealer, Player.combat.damageTaker);
        // Without the quest the enemy's blow is enough to bring the spouse in. With it the spouse
        // holds back at full health, but not at 0.4, which is below half.
        Assert.Equal(!isAsked || health < 0.5f, SpouseBody.Squad.CurStateId == SquadState.Id.Combat);
        Strike(Player.combat.damageDealer, enemy.damageTaker);
        // Once the player has struck, the spouse fights in all three cases.
        Assert.Equal(SquadState.Id.Combat, SpouseBody.Squad.CurStateId);

        static void Strike(DamageDealerModel attacker, DamageTakerModel target)
        {
            // Announces the attack on the dealer's model without a body that swings; the frames
            // after it let the family respond.
            attacker.NotifyAttackStarted(new(new DamageInfo(1, DamageType.Physical, attacker, target)));
            Frames(5);
        }
    }

    [Fact]
    public void A_wounded_member_limps_away_and_comes_back_when_it_is_better()
    {
        Start();
        var enemy = StartFight();
        Frames(60);
        // Far more than the spouse has, yet a first blow like this leaves it at 1 and
        // incapacitated instead of dead.
        Hurt(1000);
        Frames(2);
        Assert.Equal((1, SquadState.Id.Incapacitated), (SpouseHealth.CurHealth, SpouseBody.Squad.CurStateId));
        Assert.Equal(1, Family.IncapacitatedCount);
        float distance = DistanceTo(Spouse);
        Frames(30);
        // It moves away, but by no more than 1 m in half a second.
        Assert.InRange(DistanceTo(Spouse), distance + 0.05f, distance + 1);
        Frames(600);
        // Ten seconds bring no recovery while the enemy is still in combat; the end of the fight
        // does.
        Assert.Equal((1, SquadState.Id.Incapacitated), (SpouseHealth.CurHealth, SpouseBody.Squad.CurStateId));

        enemy.IsInCombat = false;
        Frames(60);
        Assert.Equal((0, SquadState.Id.EscortingPlayer), (Family.IncapacitatedCount, SpouseBody.Squad.CurStateId));
    }

    [Fact]
    public void The_dead_return_with_the_player()
    {
        Start();
        AddChild(FamilyMemberScheme.AdultChild);
        // The first blow leaves the spouse at 1 and the second kills it.
        Hurt(1000);
        Hurt(1000);
        Assert.Equal(EntityLifeState.Collapsing, SpouseHealth.CurLifeState);
        Frames(600);
        Assert.Equal([Family.members[1]], Family.spawnedMembers);
        // All four lookups have to drop the dead member together, as does the escort's list of
        // places. The member itself stays in Family.members, which is how it can return.
        Assert.Equal((1, 1, 1, 1), (Family.familyMemberToNpcModel.Count, Family.npcToFamilyMemberModel.Count, Family.familyMemberToSquadModel.Count, Family.squadToFamilyMemberModel.Count));
        Assert.Single(Root.npcSystem.PlayerEscortToEscortPos);

        // One is dead and the other about to be.
        BodyOf(Family.members[1]).DamageTaker.Die();
        PlayerSpawner.Player!.DamageTaker.Die();
        PlayerSpawner.Required.Respawn();
        Frames(120);
        // The order counts too: the spouse comes first again, although the child outlived it.
        Assert.Equal(Family.members, Family.spawnedMembers);
        Assert.Equal(1, Family.NormalizedCurHealth);
        AssertIsTogether(5);
        // One squad for each member, with none left over from before the respawn.
        Assert.Equal(2, Root.npcSystem.Squads.Count);
    }

    [Fact]
    public void It_leaves_with_its_spawner()
    {
        Start();
        AddChild(FamilyMemberScheme.AdultChild);
        Scenes.FindFirst<FamilySpawner>()!.SceneObject.DestroyNow();
        Frames(2);
        Assert.Empty(Family.spawnedMembers);
        Assert.Empty(Root.npcSystem.Npcs);
        Assert.Empty(Root.npcSystem.PlayerEscortToEscortPos);
        // With the spawner gone a new member still joins the family's model, but gets no body.
        AddChild(FamilyMemberScheme.AdultChild);
        Assert.Empty(Family.spawnedMembers);
    }

    /// <summary>
    /// Puts a piece of food at each of the given places; without any, no food spawner is added.
    /// </summary>
    private void Start(params Vector3[] meals)
    {
        // Seeded before anything is built, so that each run draws the same numbers.
        Dice.Seed(1);
        Field.Start(200, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            PlayerBody.AddSpawner();
            FamilyLife.AddSpawner();
            if (meals.Length > 0) { FoodKinds.AddSpawner(); }
            foreach (var meal in meals)
            {
                new SceneObject("Point") { Transform = { Position = meal, LocalScale = Vector3.Zero } }.Add<FoodSpawnPoint>();
            }
        });
        Frames(60);
    }

    private static void AddChild(FamilyMemberScheme scheme) => ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Player, scheme);

    /// <summary>
    /// Goes from the member to its NPC model and on to the body in the registry. A dead member has
    /// no entry in the first lookup, so ask for those that are spawned.
    /// </summary>
    private static Npc BodyOf(FamilyMemberModel member) =>
        ProjectContext.Container!.Resolve<NpcRegistry>().NpcModelToController[Family.familyMemberToNpcModel[member]];

    private static float DistanceTo(FamilyMemberModel member) => Vector3.Distance(BodyOf(member).Transform.Position, Player.movement.Position);

    /// <summary>
    /// Covers all members, so they must all have bodies. The lower limit of 0.3 m keeps them from
    /// sitting inside the player.
    /// </summary>
    private static void AssertIsTogether(float distance) => Assert.All(Family.members, member => Assert.InRange(DistanceTo(member), 0.3f, distance));

    /// <summary>With somebody who is too far away to strike.</summary>
    private static SquadModel StartFight() => StartFight("Shark", new Vector3(90, 0, 90));

    private static SquadModel StartFight(string kind, Vector3 place)
    {
        var enemy = Newcomer.Add(kind, place).SquadModel;
        // Listed by hand as a squad with a body and set to fighting, so a fight is on at once. The
        // squad is returned because a test ends the fight by clearing IsInCombat on it.
        Root.npcSystem.SpawnedSquads.Add(enemy);
        enemy.IsInCombat = true;
        // The family does not begin it.
        Player.combat.lastBlowTime = Time.Now;
        return enemy;
    }

    /// <summary>
    /// Strikes the spouse through its body, with the player named as the dealer, so no enemy is
    /// needed.
    /// </summary>
    private static void Hurt(float damage)
    {
        var hit = new DamageInfo(damage, DamageType.Physical, Player.combat.damageDealer, SpouseHealth);
        SpouseBody.DamageTaker.TakeDamage(ref hit);
    }
}
