/// <summary>Leaves the world through a cave, or at once when nobody sees it.</summary>
public sealed class SquadDisappearState : SquadState_Legacy
{
    /// <summary>
    /// Release gives this value back to members, whatever OnEnter had set.
    /// </summary>
    private const int usualPriority = 50;

    /// <summary>Those who slide into the cave.</summary>
    private readonly Dictionary<NPC_Legacy, Tween> slides = [];

    /// <summary>Whom an enemy squad chases away from a skirmish.</summary>
    private Squad_Legacy? fleeingSquad;

    /// <summary>
    /// Ground near the mouth of the cave, found once on entering. GoToCave compares destinations
    /// with it.
    /// </summary>
    private Vector3 entrance;

    /// <summary>None where there is no cave at all.</summary>
    public Cave? ChosenCave { get; private set; }

    /// <summary>
    /// To be read once ChosenCave is known not to be null; Update and OnEnter return before this
    /// otherwise.
    /// </summary>
    private SceneObject CaveMouth => ChosenCave!.NPCEscapeStartPoint ?? ChosenCave.SceneObject;

    public override void Update(float deltaTime, float time)
    {
        // Checked every frame, so a squad that drops out of sight halfway to the cave is gone at
        // once, slides included.
        if (!Squad.IsVisible || ChosenCave is null)
        {
            Squad.Unspawn();
            return;
        }
        // A slide may end at once and take its member out of the squad.
        for (int i = Squad.AliveMembers.Count - 1; i >= 0 && i < Squad.AliveMembers.Count; i--)
        {
            var member = Squad.AliveMembers[i];
            // The tween moves this one now. A second slide would replace its entry, and OnExit
            // could no longer stop the first.
            if (slides.ContainsKey(member)) { continue; }
            if (IsAtCave(member)) { Slide(member); }
            else if (fleeingSquad is { AliveMembers: [var prey, ..] })
            {
                // The prey keeps moving, so its place is set again, but not before the last path
                // is worked out. Once the fleeing squad has nobody alive, the pursuers turn to the
                // cave.
                if (!member.NavMeshAgent_Legacy.IsPathPending) { member.NavMeshAgent_Legacy.SetDestination(prey.Position); }
            }
            else { GoToCave(member); }
        }
    }

    public override Id GetId() => Id.Disappear;

    /// <summary>
    /// The arguments must be StateEnterArgs, or the cast throws; a squad that leaves alone passes
    /// SoloLeave.
    /// </summary>
    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        var args = (StateEnterArgs)enterArgs;
        Squad.SquadSpawnData.needDestroy = true;
        ChosenCave = ChooseCave();
        // The agents need no setup here, because Update unspawns a squad without a cave.
        if (ChosenCave is null) { return; }
        var mouth = CaveMouth.Transform.Position;
        entrance = NavMeshUtils.SamplePositionIterative(mouth, out var ground, 1, 20, 4, Squad.MoveNavAreaMask) ? ground.Position : mouth;

        // The enemy side alone gives chase. With SoloLeave both squads are null, so this is false.
        if (Squad == args.EnemySquad && args.AllySquad is { CurrentState: not null })
        {
            fleeingSquad = args.AllySquad;
            fleeingSquad.changeStateEvent += OnFleeingSquadChangeState;
        }
        foreach (var member in Squad.AliveMembers)
        {
            var agent = member.NavMeshAgent_Legacy;
            agent.Speed = member.SpeedMaximum;
            agent.AreaMask = Squad.MoveNavAreaMask;
            agent.StoppingDistance = 0;
            agent.IsStopped = false;
            // Whoever flees goes first.
            agent.AvoidancePriority = Squad == args.AllySquad ? usualPriority - 1 : usualPriority;
        }
    }

    protected override void OnExit()
    {
        StopChasing();
        // Their creatures may stand for others soon.
        foreach (var slide in slides.Values)
        {
            slide.Kill();
        }
        slides.Clear();
        foreach (var member in Squad.AliveMembers)
        {
            Release(member);
        }
    }

    /// <summary>Both sides of a skirmish take the same one.</summary>
    private Cave? ChooseCave()
    {
        // Whichever side enters second finds the cave that the first has chosen. The first finds
        // none there and searches for itself.
        if (Squad.SquadSpawnData.skirmishTarget?.spawnedObject?.CurrentState is SquadDisappearState { ChosenCave: { } cave }) { return cave; }
        // Needs at least one living member, or the index throws.
        var place = Squad.AliveMembers[0].Position;
        var caves = Squad.IsBoss || Squad.IsConvoy ? Cave.BossCaves : Cave.SimpleCaves;
        // Squares keep the order of distances: 3 and 4 become 9 and 16, and the nearer cave still
        // wins.
        return caves.Min(cave => Vector3.DistanceSquared(cave.Transform.Position, place));
    }

    private bool IsAtCave(NPC_Legacy member)
    {
        var size = CaveMouth.Transform.Scale;
        // Half the longer horizontal side serves as radius: a mouth scaled 4 by 6 is reached
        // within 3.
        return (member.Position - CaveMouth.Transform.Position).IsShorter(Math.Max(size.X, size.Z) / 2);
    }

    private void GoToCave(NPC_Legacy member)
    {
        var agent = member.NavMeshAgent_Legacy;
        // Already on its way, so no new path is asked for each frame. After a chase the
        // destination is still the prey's place, and the member is sent on.
        if ((agent.Destination - entrance).IsShorter(1e-5f)) { return; }
        agent.AutoBraking = false;
        agent.IsStopped = false;
        agent.SetDestination(entrance);
    }

    /// <summary>In a bow through the mouth of the cave to its end, where nobody sees it go.</summary>
    private void Slide(NPC_Legacy member)
    {
        var start = member.Position;
        var middle = CaveMouth.Transform.Position;
        var end = (ChosenCave!.NPCEscapeEndPoint ?? CaveMouth).Transform.Position;
        // Length over speed gives the duration: a curve of 12 at speed 4 takes 3 seconds.
        float seconds = MathUtils.GetBezierCurveLength(start, middle, end) / member.SpeedMaximum;
        // Switched off first, or the agent and the tween would both move the member.
        member.NavMeshAgent_Legacy.Enabled = false;
        slides[member] = Tween.Run(seconds, part =>
        {
            var place = MathUtils.LerpByBezier(start, middle, end, part);
            // Turns before it moves: once the member stands at this place, there is no direction
            // left to look in.
            member.StateController.LookAt(place, Time.Delta);
            member.Transform.Position = place;
        }).Eased(Ease.Linear).Then(() =>
        {
            slides.Remove(member);
            Release(member);
            member.StateController.Unspawn();
        });
    }

    private static void Release(NPC_Legacy member)
    {
        member.NavMeshAgent_Legacy.AutoBraking = true;
        member.NavMeshAgent_Legacy.AvoidancePriority = usualPriority;
    }

    private void StopChasing()
    {
        // May be called again from OnExit after the fleeing squad has unspawned; then there is
        // nothing left to unsubscribe.
        if (fleeingSquad is null) { return; }
        fleeingSquad.changeStateEvent -= OnFleeingSquadChangeState;
        fleeingSquad = null;
    }

    private void OnFleeingSquadChangeState(Squad_Legacy squad, Id prevState, Id newState)
    {
        // Other changes of state do not end the chase. After this one, Update sends the pursuers
        // to the cave.
        if (newState == Id.Unspawned) { StopChasing(); }
    }

    public sealed class StateEnterArgs(Squad_Legacy? enemySquad, Squad_Legacy? allySquad) : DefaultStateEnterArgs
    {
        /// <summary>It leaves for itself, not out of a skirmish.</summary>
        public static readonly StateEnterArgs SoloLeave = new(null, null);

        public Squad_Legacy? EnemySquad { get; } = enemySquad;

        public Squad_Legacy? AllySquad { get; } = allySquad;
    }
}
