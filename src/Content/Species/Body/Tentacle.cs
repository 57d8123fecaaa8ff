namespace Shoalkin.Content;

/// <summary>
/// The surface of one arm of an octopus at rest, in metres. A place on it is told by its way from the root to the tip, and by how
/// far around it is: 0 and 1 on the outside, 0.5 between the suckers.
/// </summary>
internal sealed class Tentacle
{
    private const int Steps = 40;

    /// <summary>Degrees between the way that the mouth looks and that of the arm: it opens, hangs down, and curls at its end.</summary>
    private static readonly Curve opening = new((0, 78), (0.2f, 64), (0.42f, 50), (0.6f, 60), (0.76f, 100), (0.88f, 158), (1, 240));

    private static readonly Curve thickness = new((0, 1), (0.12f, 0.86f), (0.4f, 0.56f), (0.7f, 0.3f), (0.92f, 0.13f), (1, 0.04f));

    private readonly Cut[] cuts = new Cut[Steps + 1];
    private readonly float radius;

    /// <summary>A place along it: the way on towards its tip, and the outside.</summary>
    private readonly record struct Cut(Vector3 Middle, Vector3 Onwards, Vector3 Outside);

    /// <param name="index">From the uppermost on the right all around to that on the left.</param>
    public Tentacle(Species species, Hull hull, int index)
    {
        var arms = species.Arms!;
        float unit = species.Length / 100;
        radius = arms.Thickness * unit;
        var root = hull.RingAt(hull.Along(arms.At));
        var (up, ahead) = MathF.SinCos(root.Rise);
        var mouth = new Vector3(0, up, ahead);
        var (aside, above) = MathF.SinCos((index + 0.5f) / Arms.Count * MathF.Tau);
        var outwards = (Vector3.UnitX * aside) + (new Vector3(0, ahead, -up) * above);
        var along = Vector3.Cross(mouth, outwards);
        // No two hang alike.
        float chance = MathF.Sin((index * 2.4f) + 1);
        var place = root.Middle + (outwards * (root.Width * 0.62f));
        for (int i = 0; i <= Steps; i++)
        {
            float way = i / (float)Steps;
            float angle = (opening.At(way) + (chance * ((40 * way * way) - 8))) * Angles.ToRadians;
            var (open, closed) = MathF.SinCos(angle);
            float bend = 0.7f * MathF.Sin((index * 1.7f) + (way * 3)) * way;
            var onwards = Vector3.Normalize((mouth * closed) + (outwards * open) + (along * bend));
            var outside = (outwards * closed) - (mouth * open);
            outside = Vector3.Normalize(outside - (onwards * Vector3.Dot(outside, onwards)));
            cuts[i] = new Cut(place, onwards, outside);
            place += onwards * (arms.Length * unit / Steps);
        }
    }

    /// <summary>Its middle line.</summary>
    public Vector3 MiddleAt(float way) => At(way).Middle;

    /// <summary>How a bone lies in it: z goes on to the tip, y to the outside.</summary>
    public Quaternion RotationAt(float way)
    {
        var (_, onwards, outside) = At(way);
        var right = Vector3.Cross(outside, onwards);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(right.X, right.Y, right.Z, 0, outside.X, outside.Y, outside.Z, 0, onwards.X, onwards.Y, onwards.Z, 0, 0, 0, 0, 1));
    }

    public (Vector3 Place, Vector3 Normal) Place(float way, float around)
    {
        var (middle, onwards, outside) = At(way);
        var (aside, away) = MathF.SinCos(around * MathF.Tau);
        var normal = (Vector3.Cross(outside, onwards) * aside) + (outside * away);
        // Flat where the suckers are.
        float round = away < 0 ? 1 - (0.3f * away * away) : 1;
        return (middle + (normal * (radius * thickness.At(way) * round)), normal);
    }

    private Cut At(float way)
    {
        int step = Math.Min((int)(way * Steps), Steps - 1);
        float part = (way * Steps) - step;
        var (a, b) = (cuts[step], cuts[step + 1]);
        return new Cut(Vector3.Lerp(a.Middle, b.Middle, part), Vector3.Normalize(Vector3.Lerp(a.Onwards, b.Onwards, part)), Vector3.Normalize(Vector3.Lerp(a.Outside, b.Outside, part)));
    }
}
