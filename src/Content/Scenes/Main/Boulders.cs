using System.Linq;

namespace Shoalkin.Content;

/// <summary>Stones that stand alone: what the corals grow on, and what one swims around.</summary>
internal static class Boulders
{
    /// <param name="Likes">How many there are in each region.</param>
    /// <param name="Spacing">Metres between neighbours.</param>
    private sealed record Kind(Shares Likes, float Spacing, float Least, float Most);

    private static readonly Kind[] kinds =
    [
        new(new Shares(0.9f, 0.3f, 0.05f, 0, 0.35f), 19, 3.4f, 6.5f),
        new(new Shares(0.6f, 0.7f, 0.12f, 0.5f, 0.6f), 12, 1.5f, 2.7f),
        new(new Shares(0, 0, 0, 0.3f, 0), 19, 3, 5),
    ];

    /// <summary>With more of the weather's relief they would be slabs on thin posts.</summary>
    private const float Wear = 0.6f;

    /// <param name="Stretch">0..1, how high it is.</param>
    /// <param name="Roll">0..1, how far it leans.</param>
    internal readonly record struct Plan(Vector2 Place, float Size, float Yaw, float Stretch, float Roll);

    public static readonly Plan[] Plans = [.. MakePlans().Where(static plan => Vector2.Distance(plan.Place, ReefMap.SunkenGate) > plan.Size + 10 && !Vents.IsWithin(plan.Size + 1.5f, plan.Place))];

    public static IEnumerable<Stone> Stones(HeightField ground) => Plans.SelectMany(plan => Bommie(ReefMap.OnGround(ground, plan.Place), plan));

    private static IEnumerable<Plan> MakePlans()
    {
        var random = new Random(5);
        foreach (var kind in kinds)
        {
            int count = (int)(ReefMap.Reach * 2 / kind.Spacing);
            for (int square = 0; square < count * count; square++)
            {
                var place = (new Vector2(square % count, square / count) + new Vector2(random.NextSingle() * 0.6f, random.NextSingle() * 0.6f)) * kind.Spacing - new Vector2(ReefMap.Reach);
                float size = kind.Least + ((kind.Most - kind.Least) * random.NextSingle() * random.NextSingle());
                float chance = random.NextSingle();
                if (chance > kind.Likes.Of(ReefMap.SharesAt(place))) { continue; }
                if (ReefMap.IsFree(place, size)) { yield return new Plan(place, size, random.NextSingle() * 180, random.NextSingle(), random.NextSingle()); }
            }
        }
    }

    /// <summary>A reef in itself, wider above than at its foot; in some there is a way through.</summary>
    private static IEnumerable<Stone> Bommie(Vector3 foot, Plan plan)
    {
        var (_, size, yaw, stretch, roll) = plan;
        float height = size * (0.8f + (stretch * 0.5f));
        var along = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, yaw));
        // The weather would leave no more than scraps of small ones. In the largest there is a way through, and whole legs have to bear its roof.
        bool isBroken = size > 1.8f, hasWay = size >= 5;
        // Small ones on their tips are gone with the weather: if they stood, they would be in the way.
        float basis = size > 3 ? foot.Y + 0.4f : float.MinValue;
        yield return new Boulder(foot + new Vector3(0, height * 0.55f, 0), new Vector3(size, height * 0.6f, size * 0.75f), yaw, (roll - 0.5f) * 24) { IsBroken = isBroken, Base = basis, Wear = Wear };
        yield return new Boulder(foot + (along * size * 0.35f), new Vector3(size * 0.7f, height * 0.7f, size * 0.65f), yaw) { IsBroken = isBroken && !hasWay, Wear = Wear };
        if (size > 3) { yield return new Boulder(foot - (along * size * 0.7f) + new Vector3(0, height * 0.25f, 0), new Vector3(size * 0.55f, height * 0.75f, size * 0.5f), yaw + 40) { IsBroken = !hasWay, Wear = Wear }; }
        if (!hasWay) { yield break; }
        // The way through would break up the roofs of low ones. A lintel as high as this is in nobody's way.
        if (stretch < 0.45f) { yield return new Boulder(foot + new Vector3(0, 6.2f, 0), new Vector3(size * 0.85f, 1.4f, size * 0.4f), yaw) { Wear = Wear }; }
        var across = new Vector3(along.Z, 0, -along.X) * size * 1.6f;
        yield return new Limb(new Vector4(foot - across + new Vector3(0, 1.6f, 0), 2.6f), new Vector4(foot + across + new Vector3(0, 1.8f, 0), 2.6f)) { IsHollow = true };
    }
}
