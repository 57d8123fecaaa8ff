using System.Linq;

/// <summary>To see certain creatures dead, whoever kills them.</summary>
public abstract class HuntQuest : Quest
{
    /// <summary>Metres from the player within which a death is its victory.</summary>
    public const float Arena = 15;

    /// <summary>Metres that one goes further to come to good prey.</summary>
    private const float detour = 500;

    /// <summary>Metres to the nearest good prey beyond which one more comes: whoever has beaten one swims on to the next.</summary>
    private const float farthest = 110;

    /// <summary>How many times as strong as at first a good goal may become: creatures grow with the player, and nobody is to lose its goal by a victory.</summary>
    private const float growth = 1.25f;

    /// <summary>The kinds that were hunted, the latest at the end. All hunts have them in common.</summary>
    protected static readonly List<string> Hunted = [];

    private readonly QuestGoal<NpcModel> goal = new() { Patience = 10 };
    private readonly Timer looking = new(2);
    private readonly List<NpcModel> neighbours = [];
    private PlayerMovementModel playerMovement = null!;
    private MightManager mightManager = null!;

    /// <summary>The goal, if it was good prey when the way first led to it.</summary>
    private NpcModel? goodGoal;

    /// <summary>Who came for this quest.</summary>
    private SquadModel? newcomer;

    /// <summary>To whom <see cref="FindNearest"/> led last.</summary>
    public NpcModel? Goal => goal.Chosen;

    /// <summary>Champion or not, it ends in a fight.</summary>
    public override Type Kind => typeof(HuntQuest);

    protected NpcSystemModel NpcSystemModel { get; private set; } = null!;

    protected Vector3 PlayerPlace => playerMovement.Position;

    /// <summary>Of these kinds, or of all if the list is empty, somebody is always near by as long as it runs.</summary>
    protected virtual List<string>? Replenished => null;

    public void Construct(NpcSystemModel npcSystemModel, PlayerMovementModel playerMovement, MightManager mightManager)
    {
        this.mightManager = mightManager;
        NpcSystemModel = npcSystemModel;
        this.playerMovement = playerMovement;
    }

    public override Vector3? FindNearest(Vector3 place)
    {
        // Whoever comes for the quest comes before the way leads to one far away, and would turn round after a moment.
        if (Goal is { } last && !IsLivingPrey(last)) { Replenish(); }
        goal.Follow(place, Turn ?? Goal?.movement.Position);
        foreach (var npc in NpcSystemModel.Npcs)
        {
            if (!IsLivingPrey(npc) || !CanBeGoal(npc)) { continue; }
            // Whoever has set out for one does not turn back for another that would be a little better.
            bool isKept = npc == goal.Chosen && IsGoodPrey(npc);
            var way = npc.movement.Position - place;
            // Nor is it led from a good fight to another by the way.
            bool isAtHand = (goodGoal is null || IsGoodPrey(npc)) && IsAtHand(npc, way);
            float detour = isKept || isAtHand ? 0 : FindDetour(npc) + FindTurnDetour(way, playerMovement.cameraForward);
            goal.Offer(npc, way.Length(), detour, IsUseless(npc), isAtHand);
        }
        goodGoal = goal.Choose() is { } chosen && IsGoodPrey(chosen) ? chosen : null;
        return Goal?.movement.Position;
    }

    /// <summary>Its death would count.</summary>
    public bool IsLivingPrey(NpcModel npc) => npc.combat.damageTaker.IsAlive && IsPrey(npc);

    protected abstract bool IsPrey(NpcModel npc);

    /// <summary>The way may lead to it.</summary>
    protected virtual bool CanBeGoal(NpcModel npc) => true;

    /// <summary>Nothing can be done with it now.</summary>
    protected virtual bool IsUseless(NpcModel npc) => false;

    /// <summary>Metres that one would rather go to another.</summary>
    protected virtual float FindDetour(NpcModel npc) => IsGoodPrey(npc) ? 0 : detour;

    /// <summary>Others count as well, but the way leads to none of them as long as there are such.</summary>
    protected virtual bool IsGoodPrey(NpcModel npc) => true;

    /// <summary>The player can stand up to it, and it is no champion.</summary>
    protected bool IsFair(NpcModel npc) =>
        npc.scheme.rank != NpcRank.MiniBoss && (!NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) || mightManager.IsFair(squad, leniency: npc == goodGoal ? growth : 1));

    /// <summary>There is good prey so near, metres.</summary>
    protected bool IsOneWithin(float reach)
    {
        foreach (var npc in NpcSystemModel.Npcs)
        {
            if (IsLivingPrey(npc) && CanBeGoal(npc) && IsGoodPrey(npc) && !(npc.movement.Position - PlayerPlace).IsLonger(reach)) { return true; }
        }
        return false;
    }

    protected override void OnUpdate()
    {
        looking.Tick(Time.Delta);
        if (!looking.Expired) { return; }
        looking.Restart();
        Replenish();
    }

    protected override void BeforeStart()
    {
        NpcModel.Died += OnNpcDied;
        // Whoever comes for the quest is there before somebody reads where to go.
        looking.SetToZero();
    }

    protected override void OnEnd()
    {
        NpcModel.Died -= OnNpcDied;
        goal.Forget();
        goodGoal = null;
        newcomer = null;
    }

    /// <summary>How many can be hunted one after the other.</summary>
    /// <param name="reach">Metres of the longest way between two.</param>
    protected int CountNeighbours(float reach)
    {
        neighbours.Clear();
        foreach (var npc in NpcSystemModel.Npcs)
        {
            if (IsLivingPrey(npc)) { neighbours.Add(npc); }
        }
        if (neighbours.Exists(IsGoodPrey)) { neighbours.RemoveAll(npc => !IsGoodPrey(npc)); }
        int count = 0;
        var place = PlayerPlace;
        while (neighbours.MinBy(npc => Vector3.Distance(npc.movement.Position, place)) is { } next)
        {
            if (count > 0 && (next.movement.Position - place).IsLonger(reach)) { break; }
            place = next.movement.Position;
            neighbours.Remove(next);
            count++;
        }
        return count;
    }

    /// <summary>It does not count.</summary>
    protected virtual void OnOtherDied(NpcModel npc) { }

    private void Replenish()
    {
        if (!IsInProgress || Replenished is not { } kinds) { return; }
        if (newcomer is not { IsAlive: true } && !IsOneWithin(farthest)) { newcomer = Scenes.FindFirst<EnemySpawner>()?.Settle(kinds); }
    }

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (!IsPrey(args.npc))
        {
            OnOtherDied(args.npc);
            return;
        }
        Remember(args.npc.ArchetypeId);
        CurProgress++;
    }

    /// <summary>Whoever has one before its eyes does not understand that the way leads to another.</summary>
    private bool IsAtHand(NpcModel npc, Vector3 way) =>
        // Once it is named, a glance elsewhere changes nothing.
        npc == goal.Chosen ? way.IsShorter(AtHand * 1.2f) : IsAtHand(way, playerMovement.cameraForward);

    protected static void Remember(string kind)
    {
        Hunted.Remove(kind);
        Hunted.Add(kind);
    }
}
