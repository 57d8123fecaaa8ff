/// <summary>
/// Places that move and turn with the older generation's player. There are two for each anchor, the second at the player's
/// other side, and whoever is nearest takes a place first.
/// </summary>
internal sealed class PlacesAroundPlayer
{
    private readonly List<(Vector3 Offset, Transform? Owner)> places = [];

    /// <param name="anchors">Below the player.</param>
    public PlacesAroundPlayer(IEnumerable<Transform> anchors)
    {
        foreach (var anchor in anchors)
        {
            var offset = anchor.LocalPosition * Player.Transform.LocalScale;
            places.Add((offset, null));
            places.Add((offset with { X = -offset.X }, null));
        }
    }

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    /// <param name="guests">Who wants a place.</param>
    /// <param name="usable">How many places are given away, beginning with the first anchor.</param>
    public void Distribute(List<Transform> guests, int usable)
    {
        for (int i = 0; i < places.Count; i++) { places[i] = places[i] with { Owner = null }; }
        while (true)
        {
            Transform? next = null;
            int free = -1;
            float least = float.PositiveInfinity;
            for (int i = 0; i < Math.Min(usable, places.Count); i++)
            {
                if (places[i].Owner is not null) { continue; }
                var place = PositionOf(i);
                foreach (var guest in guests)
                {
                    float distance = Vector3.DistanceSquared(guest.Position, place);
                    if (distance < least && FindPlace(guest) < 0) { (next, free, least) = (guest, i, distance); }
                }
            }
            if (next is null) { return; }
            places[free] = places[free] with { Owner = next };
        }
    }

    /// <summary>With the player itself for those who have none.</summary>
    public Vector3 GetPosition(Transform guest) => FindPlace(guest) is >= 0 and var place ? PositionOf(place) : Player.Transform.Position;

    private int FindPlace(Transform guest)
    {
        for (int i = 0; i < places.Count; i++)
        {
            if (places[i].Owner == guest) { return i; }
        }
        return -1;
    }

    private Vector3 PositionOf(int place) => Player.Transform.Position + Vector3.Transform(places[place].Offset, Player.Movement.Rotation);
}
