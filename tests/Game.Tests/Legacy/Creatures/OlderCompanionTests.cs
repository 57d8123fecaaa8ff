/*
 * Examines one companion state at a time on an empty field, and then how AllySpawner keeps account
 * of those who have joined. Start builds the field, the spawners, the player and a deer that is
 * already a companion. Enter puts its squad into a chosen state, and Run drives that state by
 * hand, because the squads made by OlderCreature are disabled and do not update themselves. Events
 * are written to the diary as text, so that their number and order can be compared in one go.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Allies of the older generation that have joined the player.</summary>
public class OlderCompanionTests : WorldTest
{
    private readonly List<string> diary = [];
    /// <summary>
    /// Empty until Start has run, so every test calls it first. The scheme is set while the field
    /// is filled, the creature and the player afterwards.
    /// </summary>
    private AllyScheme deer = null!;
    private NPC_Legacy companion = null!;
    private Transform player = null!;

    private static AllySpawner Allies => AllySpawner.Required;

    private Squad_Legacy Squad => companion.Squad!;

    /// <summary>
    /// What fill adds comes after the deer kind but before the companion joins, so further kinds
    /// can be looked up and buffs on the scheme are in place when AddCompanion is reached.
    /// </summary>
    private void Start(Action? fill = null)
    {
        Field.Start(100, () =>
        {
            deer = OlderCreature.AddAllyKind("Deer");
            fill?.Invoke();
            // Built last, so that the ground to walk on takes in what fill has added.
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        });
        OlderCreature.AddSpawner();
        new SceneObject("Allies").Add<AllySpawner>();
        new SceneObject("Places").Add<FollowPositionDistributor_Legacy>();
        player = OlderCreature.AddPlayer(Vector3.Zero).Transform;
        // The frame lets the new objects wake before AddAlly and AddCompanion use the spawner.
        Frames(1);
        companion = OlderCreature.AddAlly(deer, new Vector3(0, 0, -8));
        Allies.AddCompanion(Squad);
    }

    /// <summary>In place of the squad, which would choose it.</summary>
    private T Enter<T>(T state, SquadState_Legacy.DefaultStateEnterArgs? args = null) where T : SquadState_Legacy
    {
        // Left out arguments become the empty ones. The state is returned so that a test can ask
        // whether it is over or finish it early.
        Squad.ChangeState(state, args ?? SquadState_Legacy.DefaultStateEnterArgs.Empty);
        return state;
    }

    /// <summary>
    /// Takes 60 steps a second, so 4 seconds are 240. In each step the action comes first, then the
    /// frame, then the state, which therefore sees where the player has just been put. CurrentState
    /// is read anew each time, as a step may change it.
    /// </summary>
    private void Run(float seconds, Action? each = null)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            each?.Invoke();
            Frames(1);
            Squad.CurrentState!.Update(1 / 60f, Time.Now);
        }
    }

    private float DistanceToPlayer => Vector3.Distance(companion.Position, player.Position);

    [Fact]
    public void It_keeps_up_with_the_player_and_appears_behind_it_when_it_is_left_behind()
    {
        Start();
        Enter(new CompanionFollowState_Legacy());
        PlayerManager_Legacy.Required.speedForwardCurrent = 5;
        Run(4);
        // A speed of 5 spread over 60 steps a second moves the player 25 in 5 seconds, so a
        // companion that stood still would be far beyond 7.
        Run(5, () => player.Position += new Vector3(0, 0, 5 / 60f));
        Assert.InRange(DistanceToPlayer, 0, 7);
        PlayerManager_Legacy.Required.speedForwardCurrent = 0;
        Run(3);
        Assert.InRange(DistanceToPlayer, 0, 5);
        // It must have stopped altogether, not just be close.
        Assert.Equal(Vector3.Zero, companion.NavMeshAgent_Legacy.Velocity);

        NPCManager_Legacy.Required.teleportDistance = 30;
        // From z = 25 to this spot is a jump of about 47, and the companion was within 5, so it is
        // left more than 30 behind. In a tenth of a second it can only get near by being moved
        // there.
        player.Position = new Vector3(40, 0, 0);
        Run(0.1f);
        Assert.InRange(DistanceToPlayer, 0, 10);
    }

    [Fact]
    public void It_greets_the_player_for_a_while_and_looks_at_it()
    {
        Start();
        AllyManager.Required.CompanionApproachTime = 20;
        var state = Enter(new CompanionApproachOnJoinState());
        Run(19.5f);
        // It came from behind.
        Assert.True(companion.Position.Z > player.Position.Z);
        Assert.InRange(DistanceToPlayer, 1.2f, 2.6f);
        // A product of 1 between the two directions means that it faces the player exactly.
        Assert.Equal(1, Vector3.Dot(companion.Forward, Vector3.Normalize(player.Position - companion.Position)), 0.001f);
        Assert.False(state.IsOver);
        // That makes 20.1 seconds in all, just past the 20 it was given; at 19.5 it was not yet
        // over.
        Run(0.6f);
        Assert.True(state.IsOver);
    }

    [Fact]
    public void It_strolls_about_near_a_player_that_stays()
    {
        Start();
        (NPCManager_Legacy.Required.IdleTimeMin, NPCManager_Legacy.Required.IdleTimeMax) = (1, 2);
        Enter(new CompanionWalkState());
        float way = 0;
        int rests = 0;
        Run(120, () =>
        {
            var before = companion.Position;
            // Speed over 60 is the way of a single step, so the sum is the length of the whole
            // walk in two minutes.
            way += companion.NavMeshAgent_Legacy.Velocity.Length() / 60;
            rests += companion.NavMeshAgent_Legacy.IsStopped ? 1 : 0;
            Assert.InRange(Vector3.Distance(before, player.Position), 0, FamilyManager_Legacy.Required.walkSpaceMaximum + 1);
        });
        Assert.InRange(way, 25, 120);
        // Rests are counted in steps, of which there are 7200: between 10 and about 83 seconds of
        // standing still.
        Assert.InRange(rests, 600, 5000);
    }

    /// <summary>
    /// All four ways must end with nothing held and the stopping distance back at 0. Being called
    /// away is the only one in which the state never finishes itself, so its end has to come from
    /// the change to following.
    /// </summary>
    [Theory]
    [InlineData("all of it")]
    [InlineData("at once")]
    [InlineData("taken by another")]
    [InlineData("called away")]
    public void It_eats_what_it_is_given(string how)
    {
        Start();
        var food = new Berries { Position = new Vector3(0, 0, -3) };
        var state = Enter(new CompanionEatState(), new CompanionEatState.StateEnterArgs(food, (isEaten, _) => diary.Add(isEaten ? "eaten" : "left")));
        Run(2);
        // No free slot is how the food looks when somebody else has it.
        if (how == "taken by another") { food.HoldSlotsAvailable = 0; }
        if (how == "at once") { state.CompleteEatingInstantly(); }
        if (how != "called away") { Run(8); }
        Assert.Equal(how != "called away", state.IsOver);
        Enter(new CompanionFollowState_Legacy());
        bool isEaten = how is "all of it" or "at once";
        // The entries are joined, so a callback that came twice would give two words and fail,
        // just like food that was counted twice.
        Assert.Equal((isEaten ? 1 : 0, isEaten ? "eaten" : "left"), (food.Eaten, string.Join(", ", diary)));
        Assert.Empty(companion.Holder.HeldLocally);
        Assert.Equal(0, companion.NavMeshAgent_Legacy.StoppingDistance);
    }

    [Fact]
    public void One_of_each_kind_joins_as_long_as_there_is_room_and_leaves_when_its_time_is_up()
    {
        AllyScheme fox = null!, owl = null!;
        Start(() => (fox, owl) = (OlderCreature.AddAllyKind("Fox"), OlderCreature.AddAllyKind("Owl")));
        AllySpawner.CompanionTimerExpired += (_, args) => diary.Add($"{args.squad.AllyScheme!.Id} wants to go");
        AllySpawner.CompanionLeft += (_, args) => diary.Add($"{args.squad.AllyScheme!.Id} has left");
        AllyManager.Required.companionsMaximum.StartValue = 2;
        // The second deer is refused although there is room for two, because its kind is already
        // there. The owl is refused for the other reason: deer and fox fill both places.
        Assert.False(Allies.CanAddCompanion(OlderCreature.AddAlly(deer, Vector3.Zero).Squad!));
        Allies.AddCompanion(OlderCreature.AddAlly(fox, Vector3.Zero).Squad!);
        Assert.False(Allies.CanAddCompanion(OlderCreature.AddAlly(owl, Vector3.Zero).Squad!));
        Assert.Equal((1, 1), (AllyManager.Required.allyIdToJoinCount["Deer"], AllyManager.Required.allyIdToJoinCount["Fox"]));

        // What was saved stays until those companions are back.
        AllyManager.Required.SavedCompanions.Add(("Owl", 30));
        SaveManager.Required.SaveToLocal();
        Assert.Equal([("Owl", 30)], AllyManager.Required.SavedCompanions);

        Allies.ReleaseCompanion(Squad);
        // Releasing twice must announce the wish to go only once.
        Allies.ReleaseCompanion(Squad);
        Assert.Equal(["Deer wants to go"], diary);
        // Having left is reported only when the squad starts to disappear, and from then on it is
        // no companion. The fox keeps its timer, which is the 1 below.
        Squad.ChangeState(new SquadDisappearState(), SquadDisappearState.StateEnterArgs.SoloLeave);
        Assert.Equal(["Deer wants to go", "Deer has left"], diary);
        Assert.Equal((false, 1), (Squad.IsCompanion, Allies.CompanionSquadTimers.Count));
    }

    [Fact]
    public void It_does_the_player_good_as_long_as_it_is_there()
    {
        Start(() =>
        {
            // The modifier adds 60 to a companion time of 120, which gives the 180 below. The
            // unknown names stand beside the real ones to show that they are passed over without
            // harm.
            List<PlayerBuff.Modifier> modifiers = [new("companionTime", 60), new("no such thing", 1)];
            deer.SceneObject.Add(new DistractCompanionBuff { modifiers = modifiers, distractCount = 3 });
            deer.SceneObject.Add(new ExtraGemsPerKillCompanionBuff { archetypesExtraGems = [new("Deer archetype", 2), new("nobody", 5)] });
        });
        Assert.Equal((180, 3, 20, 2), Numbers());
        Assert.Equal(20, companion.DamageTaker.SurrenderHealthPerc);
        Squad.ChangeState(new SquadDisappearState(), SquadDisappearState.StateEnterArgs.SoloLeave);
        // Leaving must take back each effect, the time as well as the counts.
        Assert.Equal((120, 0, 0, 0), Numbers());

        (float, float, float, float) Numbers() => (
            AllyManager.Required.companionTime,
            AllyManager.Required.allySchemeToDistractCount[deer],
            AllyManager.Required.companionSurrenderHealthOverrides.GetValueOrDefault(deer),
            EnemyManager_Legacy.Required.archetypesExtraGems.Find(static gems => gems.archetypeId == "Deer archetype")!.extraGems);
    }

    /// <summary>
    /// Food without a template or a body. It has one slot, which Hold takes and Unhold gives back,
    /// and it counts how often it was eaten, so that a second time would show as 2.
    /// </summary>
    private sealed class Berries : IFood
    {
        public int Eaten { get; private set; }

        public int HoldSlotsAvailable { get; set; } = 1;

        public ItemTypeId Id => ItemTypeId.Berries;

        public string TemplateName => "Berries";

        public Vector3 Position { get; init; }

        public Vector3 Center => Position;

        public float Satiety => 0;

        public float Health => 10;

        public float Experience => 0;

        public void Hold(Holder itemHolder) => HoldSlotsAvailable--;

        public void Unhold(Holder itemHolder) => HoldSlotsAvailable++;

        public void CountAsEaten() => Eaten++;
    }
}
