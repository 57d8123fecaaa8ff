using System.Linq;

namespace Shoalkin.Content;

/// <summary>
/// Lets the player wake where it has been: after a defeat in the nearest such cave, in a new session in the last one. Until it
/// has been in any, the caves' own levels count.
/// </summary>
internal sealed class KnownCaves : Component
{
    /// <summary>Metres from the middle of a cave within which one is in it.</summary>
    private const float Reach = 7;

    /// <summary>Metres from a cave within which whoever was beaten would wake among the victors.</summary>
    private const float Siege = 15;

    /// <summary>Coins that whoever finds a cave of the sea finds in it, once.</summary>
    private const int Hoard = 40;

    private readonly Dictionary<Cave, SquadModel> guards = [];
    private int levelOfGuards;

    /// <summary>Some are only for those who flee.</summary>
    private List<Cave> caves = [];

    /// <summary>Where the player wakes next time.</summary>
    private Cave? open;

    private static List<string> Names => PlayerManager.Required.knownCaves;

    private static Transform? Player => PlayerSpawner_Legacy.Player.OrNull()?.Transform ?? PlayerSpawner.Player.OrNull()?.Transform;

    /// <summary>Finds where the beaten wake who know no cave nearby.</summary>
    public required Refuge Refuge { get; init; }

    /// <summary>Where there are guards.</summary>
    public EnemySpawner? Enemies { get; init; }

    protected override void OnCreate()
    {
        caves = Cave.SimpleCaves.FindAll(static cave => cave.MinPlayerLevel < int.MaxValue);
        Choose(caves.FindAll(IsKnown).MaxBy(static cave => Names.IndexOf(cave.Name)));
        PlayerSpawner.PlayerRespawning += ChooseNearest;
        PlayerSpawner_Legacy.PlayerRespawning += ChooseNearest;
        EnemySpawner_Legacy.FullRespawnOccurred += OnForestFilled;
    }

    protected override void OnDestroy()
    {
        PlayerSpawner.PlayerRespawning -= ChooseNearest;
        PlayerSpawner_Legacy.PlayerRespawning -= ChooseNearest;
        EnemySpawner_Legacy.FullRespawnOccurred -= OnForestFilled;
    }

    protected override void OnUpdate()
    {
        if (Player is not { } player) { return; }
        foreach (var cave in caves)
        {
            // Until then nobody finds its hoard, nor wakes there.
            if (guards.TryGetValue(cave, out var guard) && guard.IsAlive) { continue; }
            if ((Names.Count > 0 && Names[^1] == cave.Name) || !(cave.Transform.Position - player.Position).IsShorter(Reach)) { continue; }
            bool isNew = !Names.Remove(cave.Name);
            // The game begins in one.
            if (isNew && Names.Count > 0) { ShowHoard(cave.Transform.Position); }
            Names.Add(cave.Name);
        }
        // Last, so that none comes where somebody wakes whose known caves were lost.
        if (Enemies is { InitialSpawnCompleted: true } && Enemies.Level != levelOfGuards) { BringGuards(Enemies); }
    }

    /// <summary>One into each cave that the player has yet to find. Those that it has not met make way for its next match.</summary>
    private void BringGuards(EnemySpawner enemies)
    {
        levelOfGuards = enemies.Level;
        foreach (var plan in Caves.Plans)
        {
            if (plan.Guard is not { } kind || caves.Find(cave => cave.Name == plan.Name) is not { } cave || IsKnown(cave)) { continue; }
            if (guards.TryGetValue(cave, out var guard) && !enemies.TryDismiss(guard)) { continue; }
            guards[cave] = enemies.SpawnGuard(kind.Id, cave.Transform.Position, Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, plan.Yaw)));
        }
    }

    private static void ShowHoard(Vector3 place) =>
        ResourceSpawner.Instance?.ShowTreasure(place, Hoard, ResourceOrigin.Quest, nearest: 1, farthest: 4, height: 2);

    /// <summary>That happens while a beaten wolf comes back to life: others live where it was quiet.</summary>
    private void OnForestFilled(object? sender, EventArgs args)
    {
        if (Player is not null) { ChooseNearest(); }
    }

    /// <summary>
    /// Not in the one to which a quest leads, if there is another: whoever was beaten has not found it. Nor where the victors
    /// still are.
    /// </summary>
    private void ChooseNearest()
    {
        var place = Player!.Position;
        var home = caves.Where(IsKnown).OrderBy(IsSought).ThenBy(IsBesieged).ThenBy(DistanceTo).FirstOrDefault();
        bool isUnfit = home is null || IsBesieged(home) || DistanceTo(home) > Refuge.Farthest;
        Choose((isUnfit ? Refuge.FindNear(place) : null) ?? home);

        bool IsBesieged(Cave cave) => DistanceTo(cave) < Siege;
        float DistanceTo(Cave cave) => Vector3.Distance(cave.Transform.Position, place);
    }

    private void Choose(Cave? home)
    {
        if (home is null) { return; }
        foreach (var cave in caves) { cave.MinPlayerLevel = int.MaxValue; }
        open?.MinPlayerLevel = int.MaxValue;
        home.MinPlayerLevel = 1;
        open = home;
    }

    private static bool IsKnown(Cave cave) => Names.Contains(cave.Name);

    private static bool IsSought(Cave cave)
    {
        var place = cave.Transform.Position;
        return QuestSpawner.Instance?.ActiveQuest is FindCoinsQuest { Sight: { } sight } && Vector2.Distance(sight, new Vector2(place.X, place.Z)) < Reach;
    }
}
