/*
 * Follows the wolf's family through its life: appearing, walking along, birth and growth, meals,
 * sleep and fights. Most tests call Start, which builds a clearing with the family's spawner and
 * navigation, then let frames pass and read Mate and Child from the spawner. Tests with fights
 * pass AddFights to Start, because Add and BeginFight and the choice of targets rely on what it
 * creates. Snack serves as food whose single slot shows whether a reservation has been given back.
 * The last test throws random orders at everybody and checks that all come to rest.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf's family, with the numbers and bodies of the forest.</summary>
public class PackTests : WorldTest
{
    private Player_Legacy wolf = null!;

    private static FamilySpawner_Legacy Family => FamilySpawner_Legacy.Required;

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    private static FamilyMember Mate => Family.SpawnedSpouse!;

    /// <summary>
    /// Throws unless there is exactly one child. Tests therefore let four seconds pass or wait
    /// until the list is no longer empty.
    /// </summary>
    private static FamilyMember Child => Family.SpawnedChildren.Single();

    private void Start(Action? fill = null, Func<float, float, float>? height = null)
    {
        // The order matters: fill may rely on what the family's spawner brings along, as the test
        // with the saved cub does, and the navigation comes last so that it finds everything in
        // place.
        wolf = Clearing.Start(height, () =>
        {
            ForestFamily.AddSpawner();
            fill?.Invoke();
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        });
    }

    private float DistanceOf(FamilyMember member) => Vector3.Distance(member.Position, wolf.Transform.Position);

    [Fact]
    public void The_mate_appears_beside_the_wolf_and_goes_with_it()
    {
        Start();
        Frames(30);
        Assert.InRange(DistanceOf(Mate), 0.5f, 5);
        Assert.True(Mate.AdultRenderer.Enabled);

        Keys.Press(KeyCode.W);
        // Four seconds of walking, looked at six times a second.
        for (int i = 0; i < 24; i++)
        {
            Frames(10);
            // It never stands in the way, and never falls behind.
            Assert.InRange(DistanceOf(Mate), 0.7f, 5);
        }
        // Asked while the key is still down; after the release the mate soon turns to other
        // things.
        Assert.Equal(FamilyMemberState.Id.Follow, Mate.StateController.CurStateId);
        Keys.Release(KeyCode.W);
        Frames(60 * 6);
        // Who waits finds something to do.
        Assert.Equal(FamilyMemberState.Id.Walk, Mate.StateController.CurStateId);
    }

    /// <summary>In fights blue wolves were brown, and red ones grey. A white pack was grey wherever it went.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pack_keeps_its_colours_in_fights_and_is_tinted_only_in_the_players_coat(bool isAlike)
    {
        Start(AddFights);
        SkinManager_Legacy.Required.CheatGetAllSkins();
        // Puts the pack into the same coat as the player, the one case in which it is tinted.
        if (isAlike) { SkinManager_Legacy.Required.SetSkinForAll(SkinManager_Legacy.Required.IdToSkin["SnowWolf"]); }
        Frames(120);
        var inPeace = Mate.MeshRenderer.Material.Color;
        OlderCreature.AddFighter("Bison", wolf.Transform.Position + new Vector3(0, 0, 3));
        Frames(120);
        Assert.True(wolf.HasOpponent);
        var inFight = Mate.MeshRenderer.Material.Color;
        // One still sees who the player is.
        if (isAlike) { Assert.InRange(inPeace.B, inFight.B + 0.05f, 0.95f); }
        else { Assert.Equal((Color.White, Color.White), (inPeace, inFight)); }
    }

    [Fact]
    public void Nobody_stands_in_the_wolf_or_in_the_dead_and_the_pack_does_not_shove_the_wolf()
    {
        Start(AddFights);
        Frames(30);
        var place = wolf.Transform.Position;
        // Only 0.22 away from the wolf, so the two bodies begin inside each other.
        Mate.NavMeshAgent.Warp(place + new Vector3(0.1f, 0, 0.2f));
        Frames(30);
        Assert.True(FindGap(Mate.MeshRenderer, wolf.MeshRenderer!) > 0);
        // An exact comparison: the mate alone has to make way.
        Assert.Equal(place, wolf.Transform.Position);

        // Halfway between the two, so that the dead body lies in the way of both.
        var boar = Add("Boar", (place + Mate.Position) / 2);
        var dead = OlderCreature.LeaveBody(boar, static _ => { });
        boar.SceneObject.SetActive(false);
        Frames(90);
        Assert.True(FindGap(Mate.MeshRenderer, dead.MeshRenderer) > 0);
        Assert.True(FindGap(wolf.MeshRenderer!, dead.MeshRenderer) > 0);

        static float FindGap(MeshRenderer one, MeshRenderer other)
        {
            // The way itself is not needed. A gap above zero means that the bodies are clear of
            // each other.
            BodyStick.WayBetween(one, other, out float gap);
            return gap;
        }
    }

    [Theory]
    [InlineData("Boar", true)]
    [InlineData("Goat", false)]
    public void A_tusker_is_a_boar_to_a_cub(string wish, bool isGranted)
    {
        // The whole life of the forest is needed here, not only the family, so this does not go
        // through Start.
        wolf = Clearing.Start(fill: ForestLife.AddSpawners);
        Wilds.Run(5);
        Child.DemandsController.CurrentDemand = wish;
        int granted = 0;
        FamilyMemberDemandsController.DemandSatisfied += (_, _) => granted++;
        var tusker = EnemyManager_Legacy.Required.Schemes.Single(static scheme => scheme.Id == "Tusker");
        // This gives only a record. The animals themselves exist once SpawnObjectIfVisible has
        // succeeded, and spawnedObject can be used from then on.
        var record = Wilds.Enemies.SpawnSquad([(tusker, 0)], wolf.Transform.Position + new Vector3(0, 0, 8), habitat: null, forSkirmish: false);
        Assert.True(Wilds.Enemies.SpawnObjectIfVisible(record));
        // Far more than the tusker can bear. Its death is what may grant the wish: once for
        // "Boar", not at all for "Goat".
        Wilds.Hit(record.spawnedObject!.AliveMembers[0], 10_000);
        Assert.Equal(isGranted ? 1 : 0, granted);
    }

    [Fact]
    public void A_child_is_born_asks_gets_and_grows_up()
    {
        Start();
        Frames(60 * 4);
        Assert.Equal(2, Family.SpawnedFamily.Count);
        var first = Child;
        // Each member carries both models, and exactly one of them is switched on.
        Assert.Equal((false, true), (first.WolfAdultGO.IsActive, first.WolfCubGO.IsActive));
        Assert.Equal("Mushroom", first.DemandsController.CurrentDemand);
        float height = first.Transform.LocalScale.Y;

        float paid = 0;
        FamilyMemberExperienceController.GotExperienceFromDemand += (_, args) => paid += args.experience;
        // Raising the event with these arguments leaves out the wolf, the way and the chewing. It
        // names the mate as the eater, and still the child's wish is met.
        PlayerFlockFeeder_Legacy.FeedingStartedArgs Serve(ItemTypeId food) => new(Mate, new Snack(food, first.Position));
        OlderEvents.Raise<PlayerFlockFeeder_Legacy>("FeedingStarted", null, Serve(ItemTypeId.Berries));
        // The wrong food pays nothing and leaves the wish open, so the mushroom afterwards can
        // still meet it.
        Assert.Equal(0, paid);
        OlderEvents.Raise<PlayerFlockFeeder_Legacy>("FeedingStarted", null, Serve(ItemTypeId.Mushroom));
        Assert.Equal((100f, false), (paid, first.DemandsController.HasDemand));
        Frames(1);
        // The member's own scale changes within a frame. What is seen of it follows slowly, which
        // the next test watches.
        Assert.InRange(first.Transform.LocalScale.Y, height * 1.1f, height * 1.4f);

        // Enough to make a cub an adult at one stroke.
        Manager.AddExperience(10_000, first.SaveData);
        Frames(2);
        Assert.Equal((true, false), (first.WolfAdultGO.IsActive, first.WolfCubGO.IsActive));
        Assert.Equal((true, false), (first.Scheme.canAttack, first.DemandsController.HasDemand));
    }

    [Fact]
    public void A_newborn_comes_to_its_parents_and_nobody_changes_its_size_at_once()
    {
        Start();
        Assert.True(Wilds.Until(static () => Family.SpawnedChildren.Count > 0));
        // Measured in the first moment the child exists, so this is where it appears: some way
        // off, not at the wolf's side.
        Assert.InRange(DistanceOf(Child), 5, 9);
        float begin = Height();
        Watch(seconds: 8);
        Assert.InRange(DistanceOf(Child), 0, 3.5f);
        Assert.True(Height() > begin * 1.5f);

        // It shows itself before it grows up.
        float young = Height();
        Manager.AddExperience(10_000, Child.SaveData);
        Frames(1);
        // The model has changed from cub to adult by now, but the height that one sees has not.
        Assert.Equal(young, Height(), 0.01f);
        float shown = 0;
        // Notes the height at the moment of the greeting, which must come before the growing.
        Child.StateController.Greeted += (_, _) => shown = Height();
        Watch(seconds: 50);
        Assert.InRange(shown, young * 0.99f, young * 1.05f);
        Assert.Equal(Child.Transform.Scale.Y * ForestKinds.Mate.Height, Height(), 0.01f);

        // Scale alone says nothing across the change of model, because the two models differ in
        // height. Multiplied by the height of the model in use, it gives a size that can be
        // compared before and after.
        static float Height() => Child.GraphicGO.Transform.Scale.Y * (Child.SaveData.IsAdult ? ForestKinds.Mate : ForestKinds.Cub).Height;

        void Watch(int seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                // Checks each single frame: at most 1 percent smaller or 2 percent larger than the
                // one before. A jump at the change of model would be caught here, even if the size
                // were right again later.
                float before = Height();
                Frames(1);
                Assert.InRange(Height(), before * 0.99f, before * 1.02f);
            }
        }
    }

    /// <summary>It grew up while one ran, and there was nothing to be seen of it.</summary>
    [Fact]
    public void Whoever_grows_up_while_the_player_runs_shows_it_when_there_is_time()
    {
        Start();
        Assert.True(Wilds.Until(static () => Family.SpawnedChildren.Count > 0));
        Frames(60 * 8);
        int shown = 0;
        Child.StateController.Greeted += (_, _) => shown++;
        Manager.AddExperience(10_000, Child.SaveData);
        // Six runs of 2 seconds with a third of a second between them: 14 seconds in which such
        // short stops must not be taken for rest.
        for (int i = 0; i < 6; i++)
        {
            // To and fro, with a stop for a breath.
            var key = i % 2 == 0 ? KeyCode.W : KeyCode.S;
            Keys.Press(key);
            Frames(60 * 2);
            Keys.Release(key);
            Frames(20);
        }
        Assert.Equal(0, shown);
        Assert.True(Wilds.Until(() => shown > 0, 6));
        var way = Child.Position - wolf.Transform.Position;
        Assert.InRange(way.Length(), 1, 4);
        // The product is the cosine of the angle to the player's view, so 0.5 means at most 60
        // degrees off: the greeting happens where it can be seen.
        Assert.InRange(Vector3.Dot(way.Normalized(), FollowedPlayer.View), 0.5f, 1);
        Frames(60 * 20);
        // Twenty seconds more, and the greeting has not been repeated.
        Assert.Equal(1, shown);
    }

    /// <summary>The old pack is there until the frame is over, and hears how the new cub learns.</summary>
    [Fact]
    public void Another_pack_comes_from_the_cloud_while_a_cub_learns()
    {
        Start();
        Frames(60 * 4);
        PlayerManager_Legacy.Required.AddExperience(1, allowBonusExperience: false, PlayerManager_Legacy.ExperienceOrigin.Other);
        // Child reads the spawner anew each time, so the old one must be remembered here to be
        // compared.
        var old = Child;
        OlderEvents.Raise<SaveManager_Legacy>("LoadEnded", null, new SaveManager_Legacy.LoadEndedArgs(SaveManager_Legacy.StorageType.Cloud, success: true));
        Frames(1);
        Assert.NotEqual(old, Child);
    }

    [Fact]
    public void An_effect_is_seen_on_cubs_too_and_stays_while_they_grow_up()
    {
        Start();
        Frames(60 * 4);
        var effect = Child.SceneObject.Get<VFXTarget>().Apply(Effects.Stun)!;
        Assert.True(effect.SceneObject.IsActive);
        Assert.InRange(Vector3.Distance(effect.Transform.Position, Child.Position), 0, 1.5f);
        Manager.AddExperience(10_000, Child.SaveData);
        // By now the cub's model has been switched off, and the effect must not have gone with it.
        Frames(2);
        Assert.True(effect.SceneObject.IsActive);
    }

    [Fact]
    public void What_a_cub_asked_for_yesterday_is_pointed_at_today()
    {
        // Put among the saved data before the family appears, so the cub comes with this wish
        // instead of choosing one.
        Start(static () => Manager.familySaveData.Add(new() { _currentDemand = "Berries" }));
        Frames(30);
        Assert.Equal("Berries", Child.DemandsController.CurrentDemand);
        Assert.Equal((true, false), (GuideSystem.Required.IsActive(GuideElementId.Food, ["Berries"]), GuideSystem.Required.IsActive(GuideElementId.Food, ["Flower"])));
    }

    [Fact]
    public void Given_food_is_fetched_eaten_and_strengthens_all()
    {
        Start();
        Frames(60);
        var snack = new Snack(ItemTypeId.Mushroom, wolf.Transform.Position + new Vector3(6, 0, 0));
        bool? isEaten = null;
        Mate.Eat(snack, (eaten, _) => isEaten = eaten);
        // Reserved as soon as the order is given, before the mate has taken a step, so nobody else
        // can take the food meanwhile.
        Assert.Equal(0, snack.HoldSlotsAvailable);
        // Twelve seconds at most; if no answer comes, isEaten stays null and the comparison below
        // fails.
        for (int i = 0; i < 60 * 12 && isEaten is null; i++) { Frames(1); }
        // The slot is free again although the snack is gone: CountAsEaten does not touch the
        // holders, so the mate itself has let go.
        Assert.Equal((true, true, 1), (isEaten, snack.IsGone, snack.HoldSlotsAvailable));
        Assert.InRange(Vector3.Distance(Mate.Position, snack.Position), 0, 1.5f);
        Frames(2);
        Assert.True(Mate.StateController.IsNotBusy);

        // A fight leaves no time, but the food is not lost.
        var (first, second) = (new Snack(ItemTypeId.Berries, snack.Position), new Snack(ItemTypeId.Berries, snack.Position));
        var heard = new List<bool>();
        Mate.Eat(first, (eaten, _) => heard.Add(eaten));
        Mate.Eat(second, (eaten, _) => heard.Add(eaten));
        Assert.Equal([first, second], Mate.GetEatQueue());
        wolf.DamageDealer.isInCombat = true;
        Frames(5);
        // Both count as eaten within five frames, the one in the queue too, though there was no
        // time to chew either.
        Assert.Equal([true, true], heard);
    }

    [Fact]
    public void Nobody_of_the_pack_is_killed()
    {
        Start();
        Frames(30);
        var health = Mate.DamageTaker;
        health.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10_000, null);
        Assert.Equal(DamageTaker_Legacy.LifeState.Alive, health.CurLifeState);
        // The blow is far greater than the mate's health, yet it stops at the injured level, from
        // which health rises again within five seconds.
        Assert.Equal(health.InjureHealth, health.CurHealth, 0.01f);
        Frames(60 * 5);
        Assert.True(health.CurHealth > health.InjureHealth);
    }

    [Fact]
    public void Whoever_is_called_away_from_its_sleep_does_not_walk_in_it()
    {
        Start();
        Frames(60 * 2);
        Mate.StateController.Sleep(Mate.Position);
        Frames(60 * 5);
        Assert.True(Mate.AnimatorController.IsInSleepCycle);
        // The wolf begins anew, and its pack with it.
        Mate.StateController.TeleportToPlayer();
        Frames(60 * 4);
        Assert.True(Mate.AnimatorController.IsOutOfSleep);
        Assert.True(Mate.StateController.IsNotBusy);
    }

    [Fact]
    public void The_mate_leaves_it_to_the_wolf_where_to_fight()
    {
        Start(AddFights);
        var boar = Add("Boar", new Vector3(0, 0, 12));
        Frames(60);
        BeginFight(boar);
        Frames(60 * 3);
        Assert.InRange(DistanceOf(Mate), 0, 5);
        // Full health shows that the mate has not run off to the boar 12 metres away, although the
        // fight has begun.
        Assert.Equal(boar.DamageTaker.MaxHealth, boar.DamageTaker.CurHealth);

        // Whoever comes up to the wolf has to do with both.
        boar.Transform.Position = wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 5);
        Frames(60 * 4);
        Assert.True(boar.DamageTaker.CurHealth < boar.DamageTaker.MaxHealth);

        wolf.Movement.Teleport(new Vector3(0, 0, -15), Quaternion.Identity);
        Frames(60 * 5);
        // The fight was not ended, but staying near the wolf goes before it.
        Assert.InRange(DistanceOf(Mate), 0, 5);
    }

    /// <param name="comesLate">The mate is busy with the hare already.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_mate_leaves_a_hare_alone_while_a_goat_fights_the_wolf(bool comesLate)
    {
        Start(AddFights);
        Frames(60);
        var hare = Add("Hare", Mate.Position + new Vector3(1, 0, 0));
        BeginFight(hare);
        // One second is enough for the mate to have taken up the hare, so that it has to change
        // its target and not merely choose one.
        if (comesLate) { Frames(60); }
        var goat = Add("Goat", wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 3));
        BeginFight(goat);
        Frames(60 * 3);
        Assert.True(goat.DamageTaker.CurHealth < goat.DamageTaker.MaxHealth);
        Assert.Equal(goat.DamageTaker, FindTarget());
        goat.DamageTaker.Die(false);
        Frames(2);
        // With the goat dead, the hare's turn comes within two frames.
        Assert.Equal(hare.DamageTaker, FindTarget());

        static DamageTaker_Legacy? FindTarget() => TargetDistributor_Legacy.Required.GetTarget(Mate.SceneObject.Get<FamilyMemberDamageDealer>());
    }

    /// <param name="hasBitten">The wolf has bitten the same goat.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_mate_bites_hardest_whom_the_wolf_bites(bool hasBitten)
    {
        Start(AddFights);
        Frames(60);
        var goat = Add("Goat", wolf.Transform.Position with { Y = 0 } + new Vector3(0, 0, 3));
        if (hasBitten) { wolf.DamageDealer.Attack(goat.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical); }
        var dealer = Mate.SceneObject.Get<FamilyMemberDamageDealer>();
        float damage = 0;
        // A critical hit leaves the value as it was, for its extra damage would blur the
        // comparison. The loop below thus ends with the first ordinary hit or after 15 seconds.
        dealer.HitOccured += (_, hit) => damage = hit.isCritical ? damage : hit.damage;
        BeginFight(goat);
        for (int i = 0; i < 900 && damage == 0; i++) { Frames(1); }
        Assert.Equal(hasBitten, damage > dealer.AttackPower * 1.5f);
        // The bonus never lifts the mate above the wolf. The lower bound also fails the test if no
        // ordinary hit came, as the damage is then still 0.
        Assert.InRange(damage, dealer.AttackPower * 0.9f, wolf.DamageDealer.AttackPower);
    }

    /// <summary>Whatever happens in whatever order, everybody comes back to the wolf, and nothing stays reserved.</summary>
    [Fact]
    public void Half_an_hour_of_everything_at_once_leaves_nobody_hanging()
    {
        Start();
        Frames(60 * 5);
        var chance = new Random(7);
        var snacks = new List<Snack>();
        for (int minute = 0; minute < 30; minute++)
        {
            // A copy, because frames pass inside the loop and the family may grow meanwhile; a
            // list that changes during its own foreach throws.
            foreach (var member in Family.SpawnedFamily.ToArray())
            {
                // The upper bound is exclusive, so this gives whole metres from -8 to 8 on both
                // axes.
                var near = wolf.Transform.Position + new Vector3(chance.Next(-8, 9), 0, chance.Next(-8, 9));
                switch (chance.Next(7))
                {
                    case 0:
                        snacks.Add(new Snack(ItemTypeId.Berries, near));
                        member.Eat(snacks[^1], null);
                        break;
                    case 1: member.StateController.Drink(near, null); break;
                    case 2: member.StateController.Sleep(near); break;
                    case 3: member.StateController.TeleportToPlayer(); break;
                    case 4: member.StateController.ExitSleep(); break;
                    case 5: member.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 500, null); break;
                    default: wolf.Movement.Teleport(near, Quaternion.Identity); break;
                }
                // Anything from one frame to almost five seconds, so that orders often fall into
                // the middle of earlier ones.
                Frames(chance.Next(1, 300));
            }
            Frames(60 * 30);
        }
        // Whoever was sent to sleep is woken, so that the 45 seconds that follow are enough for
        // everybody to finish and come back.
        foreach (var member in Family.SpawnedFamily) { member.StateController.ExitSleep(); }
        Frames(60 * 45);
        Assert.All(Family.SpawnedFamily, member => Assert.True(member.StateController.IsNotBusy, $"{member} is in {member.StateController.CurStateId}"));
        Assert.All(Family.SpawnedFamily, member => Assert.InRange(DistanceOf(member), 0, 15));
        // Eaten or not, each snack must have its one slot back.
        Assert.All(snacks, static snack => Assert.Equal(1, snack.HoldSlotsAvailable));
        Assert.Empty(Holder.HeldTotal);
    }

    /// <summary>
    /// Must run inside Start: the spawner keeps the list of squads that Add writes to, and the
    /// distributor decides whom the mate attacks.
    /// </summary>
    private static void AddFights()
    {
        new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        new SceneObject("Targets").Add<TargetDistributor_Legacy>();
    }

    private static NPC_Legacy Add(string kind, Vector3 place)
    {
        var animal = OlderCreature.Add(EnemyManager_Legacy.Required.IdToScheme[kind], place);
        // Does by hand what goes with an ordinary spawning: the event is raised and the squad
        // entered in the spawner's list, so that the animal is known as an enemy. The kind must be
        // among the registered schemes.
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", animal);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(animal.Squad!);
        return animal;
    }

    private static void BeginFight(NPC_Legacy animal) => animal.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);

    private sealed class Snack(ItemTypeId id, Vector3 position) : IFood
    {
        /// <summary>
        /// A set, so holding twice with the same holder takes one slot, and letting go without
        /// having held changes nothing.
        /// </summary>
        private readonly HashSet<Holder> holders = [];

        public ItemTypeId Id => id;

        public string TemplateName => "Snack";

        public Vector3 Position => position;

        public Vector3 Center => position;

        public float Satiety => 20;

        public float Health => 20;

        public float Experience => 0;

        public int HoldSlotsAvailable => 1 - holders.Count;

        public bool IsGone { get; private set; }

        /// <summary>
        /// Only marks the snack. Its reservation stays until the holder calls Unhold, which lets
        /// the tests see whether that happens.
        /// </summary>
        public void CountAsEaten() => IsGone = true;

        public void Hold(Holder itemHolder) => holders.Add(itemHolder);

        public void Unhold(Holder itemHolder) => holders.Remove(itemHolder);
    }
}
