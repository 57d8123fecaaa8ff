using System.Linq;

/// <summary>To help allies in their skirmishes.</summary>
public sealed class DefendQuest_Legacy : Quest_Legacy
{
    // Whoever has been so near to an ally, and is so far from it again, did not mean to help it. Metres.
    private const float near = 20;
    private const float far = 45;

    private readonly HashSet<SquadSpawnData> met = [];
    private readonly HashSet<SquadSpawnData> passed = [];

    /// <summary>Nobody looks in vain for somebody to help.</summary>
    public override bool CanBeStarted => base.CanBeStarted && IsAnybodyInNeed;

    protected override int MaxTargetValueAvailable => Allies?.Count ?? 0;

    private static bool IsAnybodyInNeed => Allies?.Any(IsInReach) ?? false;

    private static HashSet<SquadSpawnData>? Allies => AllySpawner.Instance?.SkirmishAllySpawnDatas;

    public override Vector3? FindNearest(Vector3 place) => FindNearest(passed.Count == 0 ? Allies : Allies?.Except(passed), place);

    /// <summary>After a restart others live in the forest.</summary>
    public override bool CanResume(string subject) => IsAnybodyInNeed;

    protected override void BeforeStart()
    {
        Squad_Legacy.SkirmishResolved += OnSkirmishResolved;
        met.Clear();
        passed.Clear();
    }

    protected override void OnEnd() => Squad_Legacy.SkirmishResolved -= OnSkirmishResolved;

    protected override void OnUpdate()
    {
        if (!IsInProgress || Allies is not { } allies || PlayerSpawner_Legacy.Player.OrNull() is not { } player) { return; }
        // What is over may stand for somebody else next time.
        met.IntersectWith(allies);
        passed.IntersectWith(allies);
        foreach (var ally in allies)
        {
            var way = ally.GetWorldPosition() - player.Transform.Position;
            if (way.IsShorter(near)) { met.Add(ally); }
            else if (way.IsLonger(far) && met.Contains(ally)) { passed.Add(ally); }
        }
    }

    private void OnSkirmishResolved(object? sender, EventArgs args) => CurProgress++;
}
