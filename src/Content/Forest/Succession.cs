using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Animals that the wolf has outgrown move on while nobody sees them, but for its share of easy prey, and others come in their
/// place. Otherwise it would meet those of its first level for an hour.
/// </summary>
internal sealed class Succession : Component
{
    /// <summary>Of the least might that a new squad has.</summary>
    private const float Outgrown = 0.85f;

    /// <summary>Seconds from one to the next.</summary>
    private readonly Timer pause = new(3);

    protected override void OnUpdate()
    {
        pause.Tick(Time.Delta);
        if (!pause.Expired) { return; }
        pause.Restart();
        var spawner = SceneObject.Get<EnemySpawner_Legacy>();
        float least = spawner.CurSimpleMightRange.Low * Outgrown;
        bool keepsOutgrown = spawner.OutgrownSurplus <= 0;
        foreach (var record in spawner.SpawnDatas)
        {
            if (record is not { IsObjectSpawned: false, IsSimple: true, habitat: { } home } || record.Might >= least || (keepsOutgrown && record.IsOutgrown)) { continue; }
            // For a wolf without grown cubs there is often nobody mightier: each would leave after a moment, and whoever hunts it be sent to and fro.
            if (record.leastMight >= least) { continue; }
            using var chance = Dice.Of(this);
            spawner.Destroy(record);
            spawner.SpawnSquad(spawner.CombineNewcomers(), home, forSkirmish: false);
            return;
        }
    }
}
