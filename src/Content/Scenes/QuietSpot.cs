namespace Shoalkin.Content;

/// <summary>Where the beaten wake if no cave that they know is near: a short way back from their fight, and far from everybody wild.</summary>
internal sealed class QuietSpot : Refuge
{
    private const float Nearest = 60;
    private const int Attempts = 100;

    /// <summary>Degrees from one attempt to the next: they never fall on the same side twice.</summary>
    private const float Turn = 137.5f;

    /// <summary>Metres of the longest way back, around rocks.</summary>
    private const float Detour = 140;

    private const float SkyHeight = 30;

    private readonly NavPath path = new();
    private NpcSystemModel creatures = null!;
    private FamilyModel family = null!;

    public override float Farthest => 100;

    public required Cave Cave { private get; init; }

    public static QuietSpot Add()
    {
        var spot = new SceneObject("Quiet spot");
        var start = spot.AddChild("Player spawn point", new Vector3(0, 2, 0)).Add<PlayerSpawnPoint>();
        return spot.Add(new QuietSpot { Cave = spot.Add(new Cave { MinPlayerLevel = int.MaxValue, PlayerSpawnPoint = start }) });
    }

    public void Construct(NpcSystemModel npcSystemModel, PlayerModel playerModel) => (creatures, family) = (npcSystemModel, playerModel.family);

    public override Cave? FindNear(Vector3 fight)
    {
        float quiet = 0;
        for (int i = 0; i < Attempts; i++)
        {
            var way = Vector3.UnitZ.Rotate(i * Turn, Vector3.UnitY) * (Nearest + ((Farthest - Nearest) * i / Attempts));
            if (!Navigation.FindNearest(fight + way, Nearest / 2, out var ground)) { continue; }
            float distance = Vector3.Distance(ground.Position, fight);
            if (distance < Nearest || distance > Farthest || !IsOpen(ground.Position, Vector3.Normalize(way))) { continue; }
            float room = RoomAround(ground.Position);
            if (room <= quiet || !Navigation.FindPath(ground.Position, fight, NavAreas.All, path) || path.Length > Detour) { continue; }
            quiet = room;
            // It looks to where it was.
            Transform.SetPose(ground.Position, Angles.Look(-way));
        }
        return quiet > 0 ? Cave : null;
    }

    /// <summary>Nobody wakes with the eyes in a rock: there is light from above, and room behind.</summary>
    private static bool IsOpen(Vector3 place, Vector3 backwards) =>
        !Physics.CastRay(place + Vector3.UnitY, Vector3.UnitY, SkyHeight, Layers.Solid, out _)
        && !Physics.AnyInSphere(place + (Vector3.UnitY * 5.5f) + (backwards * 5), 4, Layers.Solid);

    private float RoomAround(Vector3 place)
    {
        float room = float.MaxValue;
        foreach (var npc in creatures.Npcs)
        {
            if (!family.npcToFamilyMemberModel.ContainsKey(npc)) { room = MathF.Min(room, Vector3.Distance(npc.movement.Position, place)); }
        }
        return room;
    }
}
