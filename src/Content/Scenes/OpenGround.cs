namespace Shoalkin.Content;

/// <summary>Finds places that creatures can get to, once there is a navigation mesh.</summary>
/// <param name="reach">Metres from the middle of the map to its sides.</param>
/// <param name="height">No ground is higher.</param>
internal sealed class OpenGround(float reach, float height, int areaMask = NavAreas.All)
{
    public bool IsOpen(Vector3 place, out Vector3 ground)
    {
        bool isFound = Navigation.FindNearest(place with { Y = 0 }, height, out var hit, areaMask);
        ground = hit.Position;
        return isFound && Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(ground.X, ground.Z)) < 0.1f;
    }

    /// <summary>Whether there is open ground all around a place as far as told.</summary>
    public bool HasRoom(Vector3 place, float room)
    {
        for (float angle = 0; angle < MathF.Tau && room > 0; angle += MathF.Tau / 8)
        {
            if (!IsOpen(place + (new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * room), out _)) { return false; }
        }
        return true;
    }

    /// <summary>One point in each square of the map that has any, with open ground all around it as far as told.</summary>
    public IEnumerable<Vector3> Spread(float spacing, float room, int seed)
    {
        var random = new Random(seed);
        int count = (int)(reach * 2 / spacing);
        for (int square = 0; square < count * count; square++)
        {
            var corner = new Vector2(square % count, square / count) * spacing - new Vector2(count * spacing / 2);
            for (int attempt = 0; attempt < 24; attempt++)
            {
                var place = corner + (new Vector2(0.15f + (random.NextSingle() * 0.7f), 0.15f + (random.NextSingle() * 0.7f)) * spacing);
                if (!IsOpen(new Vector3(place.X, 0, place.Y), out var ground) || !HasRoom(ground, room)) { continue; }
                yield return ground;
                break;
            }
        }
    }
}
