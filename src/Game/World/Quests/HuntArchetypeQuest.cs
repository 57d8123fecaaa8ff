using Shoalkin.Engine.Interface;

/// <summary>To hunt one wild kind, drawn at the start from those that live in the sea at the moment.</summary>
public sealed class HuntArchetypeQuest : HuntQuest
{
    /// <summary>Sends the player to nobody whom it cannot stand up to, as long as there are others.</summary>
    public bool isFair;

    private readonly Dictionary<string, int> archetypeIdToCount = [];
    private NpcManager npcManager = null!;
    private MightManager mightManager = null!;
    private int archetypeCount;

    /// <summary>The prey of the current run.</summary>
    public string ArchetypeId { get; private set; } = "";

    public Sprite? ArchetypeSprite => npcManager.ArchetypeIdToConfig.GetValueOrDefault(ArchetypeId)?.icon;

    public override bool CanBeStarted => base.CanBeStarted && CountPrey().Count > 0;

    public override string Subject => ArchetypeId;

    protected override int MaxTargetValueAvailable => archetypeCount;

    public void Construct(NpcManager npcManager, MightManager mightManager)
    {
        this.npcManager = npcManager;
        this.mightManager = mightManager;
    }

    protected override bool IsPrey(NpcModel npc) => npc.ArchetypeId == ArchetypeId;

    protected override void BeforeStart()
    {
        var prey = CountPrey();
        ArchetypeId = prey.Keys.Random() ?? "";
        archetypeCount = prey.GetValueOrDefault(ArchetypeId);
        base.BeforeStart();
    }

    protected override bool CanResume(string subject) => CountPrey().ContainsKey(subject);

    protected override void Resume(string subject) => ArchetypeId = subject;

    private Dictionary<string, int> CountPrey()
    {
        if (isFair && CountPrey(fairOnly: true).Count > 0) { return archetypeIdToCount; }
        return CountPrey(fairOnly: false);
    }

    private Dictionary<string, int> CountPrey(bool fairOnly)
    {
        archetypeIdToCount.Clear();
        foreach (var npc in NpcSystemModel.Npcs)
        {
            bool isWild = npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype);
            if (isWild && (!fairOnly || mightManager.IsFair(archetype!))) { archetypeIdToCount[npc.ArchetypeId] = archetypeIdToCount.GetValueOrDefault(npc.ArchetypeId) + 1; }
        }
        return archetypeIdToCount;
    }
}
