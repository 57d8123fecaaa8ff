using System.Linq;
using Shoalkin.Engine.Interface;

/// <summary>To hunt one wild kind, drawn at the start from those that live in the sea at the moment.</summary>
public sealed class HuntArchetypeQuest : HuntQuest
{
    /// <summary>Nobody is sent across the sea for the second one, metres.</summary>
    private const float neighbourhood = 60;

    private readonly Dictionary<string, int> archetypeIdToCount = [];
    private readonly List<NpcModel> neighbours = [];
    private NpcManager npcManager = null!;
    private MightManager mightManager = null!;
    private PlayerMovementModel playerMovement = null!;
    private int archetypeCount;

    /// <summary>The prey of the current run.</summary>
    public string ArchetypeId { get; private set; } = "";

    public Sprite? ArchetypeSprite => npcManager.ArchetypeIdToConfig.GetValueOrDefault(ArchetypeId)?.icon;

    public override bool CanBeStarted => base.CanBeStarted && CountPrey().Count > 0;

    public override string Subject => ArchetypeId;

    protected override int MaxTargetValueAvailable => archetypeCount;

    public void Construct(NpcManager npcManager, MightManager mightManager, PlayerMovementModel playerMovement)
    {
        this.playerMovement = playerMovement;
        this.npcManager = npcManager;
        this.mightManager = mightManager;
    }

    protected override bool IsPrey(NpcModel npc) => npc.ArchetypeId == ArchetypeId;

    /// <summary>The player is sent to nobody whom it cannot stand up to.</summary>
    protected override bool IsGoodPrey(NpcModel npc) => !NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) || mightManager.IsFair(squad);

    protected override void BeforeStart()
    {
        ArchetypeId = CountPrey().Keys.Random() ?? "";
        archetypeCount = CountNeighbours();
        base.BeforeStart();
    }

    protected override bool CanResume(string subject) => CountPrey(goodOnly: false).ContainsKey(subject);

    protected override void Resume(string subject) => ArchetypeId = subject;

    private Dictionary<string, int> CountPrey() => CountPrey(goodOnly: true) is { Count: > 0 } prey ? prey : CountPrey(goodOnly: false);

    private Dictionary<string, int> CountPrey(bool goodOnly)
    {
        archetypeIdToCount.Clear();
        foreach (var npc in NpcSystemModel.Npcs)
        {
            bool isWild = npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype);
            if (isWild && (!goodOnly || IsGoodPrey(npc))) { archetypeIdToCount[npc.ArchetypeId] = archetypeIdToCount.GetValueOrDefault(npc.ArchetypeId) + 1; }
        }
        return archetypeIdToCount;
    }

    /// <summary>How many can be hunted one after the other without a long way between two.</summary>
    private int CountNeighbours()
    {
        neighbours.Clear();
        foreach (var npc in NpcSystemModel.Npcs)
        {
            if (IsPrey(npc)) { neighbours.Add(npc); }
        }
        if (neighbours.Exists(IsGoodPrey)) { neighbours.RemoveAll(npc => !IsGoodPrey(npc)); }
        int count = 0;
        var place = playerMovement.Position;
        while (neighbours.MinBy(npc => Vector3.Distance(npc.movement.Position, place)) is { } next)
        {
            if (count > 0 && (next.movement.Position - place).IsLonger(neighbourhood)) { break; }
            place = next.movement.Position;
            neighbours.Remove(next);
            count++;
        }
        return count;
    }
}
