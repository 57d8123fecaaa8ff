using System.Linq;
using Shoalkin.Engine.Interface;

/// <summary>To hunt one wild kind, drawn at the start from those that live near the player at the moment. Each has its turn.</summary>
public sealed class HuntArchetypeQuest : HuntQuest
{
    /// <summary>Metres from one prey to the next: nobody is sent across the sea for the second.</summary>
    private const float neighbourhood = 60;

    /// <summary>Metres within which a kind is preferred to those farther off: nobody swims through empty water for the first.</summary>
    private const float vicinity = 80;

    /// <summary>Metres to the nearest of the wanted kinds beyond which other quests have their turn.</summary>
    private const float farthest = 100;

    /// <summary>Metres that one goes further to somebody who fights back.</summary>
    private const float detourToMatch = 45;

    /// <summary>So many of the latest kinds are left alone, if there is another not too far off.</summary>
    private const int memory = 3;

    private readonly Dictionary<string, float> archetypeIdToDistance = [];
    private readonly HashSet<string> easyKinds = [];
    private readonly List<string> sought = [];
    private NpcManager npcManager = null!;
    private int archetypeCount;

    /// <summary>The player has beaten one of the wanted kind that it has outgrown.</summary>
    public static event Action? BeatenInVain;

    /// <summary>The prey of the current run.</summary>
    public string ArchetypeId { get; private set; } = "";

    public Sprite? ArchetypeSprite => npcManager.ArchetypeIdToConfig.GetValueOrDefault(ArchetypeId)?.icon;

    /// <summary>The only ones that it may be for, if there are any.</summary>
    public List<string> ArchetypeIds { get; init; } = [];

    /// <summary>It promises a fight: whom the player has outgrown does not count.</summary>
    public bool IsForMatches { get; init; }

    /// <summary>It leads out of a remote corner of the sea, where no other quest can be done.</summary>
    public bool IsLastResort { get; init; }

    public override bool CanBeStarted => base.CanBeStarted
        && (FindPrey().Values.Any(distance => ArchetypeIds.Count == 0 || distance < farthest)
            || (IsLastResort && FindPrey().Count > 0 && !QuestManager.Required.Quests.Exists(static quest => quest is not HuntArchetypeQuest { IsLastResort: true } && quest.CanBeStarted)));

    public override bool IsNews => FindPrey().Any(static kind => kind.Value < farthest && !WasLatest(kind.Key));

    public override string Subject => ArchetypeId;

    protected override int MaxTargetValueAvailable => archetypeCount;

    protected override List<string>? Replenished => IsForMatches ? sought : null;

    public void Construct(NpcManager npcManager) => this.npcManager = npcManager;

    protected override bool IsPrey(NpcModel npc) => npc.ArchetypeId == ArchetypeId && Counts(npc);

    protected override bool IsGoodPrey(NpcModel npc) => IsFair(npc);

    protected override float FindDetour(NpcModel npc) => base.FindDetour(npc) + (npc.scheme.IsOutgrown ? detourToMatch : 0);

    protected override void OnOtherDied(NpcModel npc)
    {
        if (npc.ArchetypeId == ArchetypeId && (npc.movement.Position - PlayerPlace).IsShorter(Arena)) { BeatenInVain?.Invoke(); }
    }

    protected override void BeforeStart()
    {
        Resume(ChoosePrey() ?? "");
        archetypeCount = CountNeighbours(neighbourhood);
        base.BeforeStart();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Remember(ArchetypeId);
    }

    public override bool CanResume(string subject) => FindPrey(goodOnly: false).ContainsKey(subject);

    protected override void Resume(string subject)
    {
        ArchetypeId = subject;
        sought.Clear();
        sought.Add(subject);
    }

    private static bool WasLatest(string kind) => Hunted.TakeLast(memory).Contains(kind);

    private bool Counts(NpcModel npc) => !IsForMatches || !npc.scheme.IsOutgrown;

    private string? ChoosePrey()
    {
        var prey = FindPrey();
        var near = prey.Where(static kind => kind.Value < vicinity).Select(static kind => kind.Key).ToList();
        if (near.Count == 0) { return prey.MinBy(static kind => kind.Value).Key; }
        return near.FindAll(static kind => !Hunted.Contains(kind)).Random()
            ?? prey.Keys.Where(kind => prey[kind] < farthest && !WasLatest(kind)).MinBy(kind => prey[kind])
            ?? near.MinBy(Hunted.IndexOf);
    }

    /// <summary>The kinds that live here, and how far away the nearest of each is. If there are such near by, it is a match for the player.</summary>
    private Dictionary<string, float> FindPrey() => FindPrey(goodOnly: true) is { Count: > 0 } prey ? prey : FindPrey(goodOnly: false);

    private Dictionary<string, float> FindPrey(bool goodOnly)
    {
        archetypeIdToDistance.Clear();
        easyKinds.Clear();
        foreach (var npc in NpcSystemModel.Npcs)
        {
            // The beaten are still there for a while.
            bool isWild = npc.combat.damageTaker.IsAlive
                && npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype)
                && npcManager.IsCnpcArchetype(archetype)
                && (ArchetypeIds.Count == 0 || ArchetypeIds.Contains(npc.ArchetypeId))
                && Counts(npc);
            if (!isWild || (goodOnly && !IsGoodPrey(npc))) { continue; }
            float distance = Vector3.Distance(npc.movement.Position, PlayerPlace);
            if (distance >= archetypeIdToDistance.GetValueOrDefault(npc.ArchetypeId, float.MaxValue)) { continue; }
            archetypeIdToDistance[npc.ArchetypeId] = distance;
            if (npc.scheme.IsOutgrown) { easyKinds.Add(npc.ArchetypeId); }
            else { easyKinds.Remove(npc.ArchetypeId); }
        }
        if (goodOnly && archetypeIdToDistance.Any(kind => kind.Value < vicinity && !easyKinds.Contains(kind.Key)))
        {
            foreach (string kind in easyKinds) { archetypeIdToDistance.Remove(kind); }
        }
        return archetypeIdToDistance;
    }
}
