namespace Shoalkin.Content;

/// <summary>A beaten wolf creeps away beside one of the <see cref="Hideouts"/>, where no other animal is near.</summary>
internal sealed class SpruceRefuge : Refuge
{
    /// <summary>Metres to where one fought.</summary>
    private const float Nearest = 32;

    /// <summary>Metres to the next animal that are enough to wake in peace.</summary>
    private const float Peace = 32;

    private List<Cave> hideouts = [];

    public override float Farthest => 75;

    /// <summary>It comes home for a birth, too, and never hurt.</summary>
    private static bool IsBeaten => PlayerSpawner_Legacy.Player is { DamageTaker.IsBeaten: true };

    protected override void OnCreate() => hideouts = Cave.SimpleCaves.FindAll(static cave => cave.Name == Hideouts.Name);

    public override Cave? FindNear(Vector3 fight)
    {
        if (!IsBeaten) { return null; }
        Cave? best = null;
        float most = float.MinValue;
        foreach (var hideout in hideouts)
        {
            var place = hideout.PlayerSpawnPoint.Transform.Position;
            float distance = Vector3.Distance(place, fight);
            if (distance < Nearest || distance > Farthest) { continue; }
            // Of the peaceful ones the nearest.
            float worth = MathF.Min(RoomAround(place), Peace) - (distance / Farthest);
            if (worth > most) { (best, most) = (hideout, worth); }
        }
        return best;
    }

    private static float RoomAround(Vector3 place)
    {
        float room = float.MaxValue;
        foreach (var squad in EnemySpawner_Legacy.Required.SpawnDatas)
        {
            if (!squad.isAlly) { room = MathF.Min(room, Vector3.Distance(squad.GetWorldPosition(), place)); }
        }
        return room;
    }
}
