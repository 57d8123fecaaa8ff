using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Stones that stand on one spot and are melted into one.</summary>
/// <param name="Foot">On the ground in its middle.</param>
/// <param name="Reach">It is nowhere farther from there, east or north.</param>
internal sealed record Crag(Vector3 Foot, float Reach, float Height, Stone[] Stones)
{
    private static readonly Vector3[] skies =
    [
        Vector3.Normalize(new Vector3(0.2f, 1, 0.1f)), Vector3.Normalize(new Vector3(1, 0.9f, 0.2f)), Vector3.Normalize(new Vector3(-0.9f, 0.9f, 0.5f)), Vector3.Normalize(new Vector3(0.1f, 0.8f, -1)),
    ];

    /// <summary>Metres from the floor of its hollow to the roof.</summary>
    public required float Roof { get; init; }

    /// <summary>The colour of the earth within, in the light that falls on it: by the place, and where it faces.</summary>
    public required Func<Vector3, Vector3, Color> EarthAt { get; init; }

    /// <summary>The rock as a mesh around its foot, with moss on all that looks up.</summary>
    public Mesh Carve(HeightField ground, float cellSize)
    {
        const float Below = 2.5f;
        int side = (int)(Reach * 2 / cellSize) + 2, high = (int)((Height + Below) / cellSize) + 3;
        var corner = Foot - new Vector3(Reach + cellSize, Below, Reach + cellSize);
        using var net = new SurfaceNet(side + 1, high, side + 1);
        ParallelWork.For(0, net.SizeZ, z =>
        {
            for (int y = 0; y < net.SizeY; y++)
            {
                for (int x = 0; x < net.SizeX; x++) { net[x, y, z] = DistanceTo(corner + (new Vector3(x, y, z) * cellSize)); }
            }
        });
        net.Stretch();
        return Finish(net, corner, cellSize, ground);
    }

    /// <summary>Where a ray first meets the rock, if it does.</summary>
    public Vector3? Meet(Vector3 from, Vector3 way)
    {
        for (float far = 0; far < Reach * 3;)
        {
            var place = from + (way * far);
            float distance = DistanceTo(place);
            if (distance < 0.03f) { return place; }
            far += MathF.Max(distance * 0.6f, 0.03f);
        }
        return null;
    }

    /// <summary>Metres from the rock's skin, less than 0 within it.</summary>
    public float DistanceTo(Vector3 place)
    {
        float distance = float.MaxValue, hollow = float.MaxValue;
        foreach (var stone in Stones)
        {
            float own = stone.DistanceTo(place);
            if (stone.IsHollow) { hollow = MathF.Min(hollow, own); }
            else { distance = distance == float.MaxValue ? own : Smooth.Min(distance, own, 1.2f); }
        }
        if (distance > 2 || (distance < -2 && MathF.Abs(hollow) > 1)) { return MathF.Max(distance, -hollow); }
        float lumps = Noise.Rough(place * 0.42f) - 0.5f;
        return MathF.Max(distance - (lumps * 1.7f) - ((Noise.At(place * new Vector3(0.2f, 1.3f, 0.2f)) - 0.5f) * 0.35f), (lumps * 0.9f) - hollow);
    }

    private Mesh Finish(SurfaceNet net, Vector3 corner, float cellSize, HeightField ground)
    {
        var vertices = new Vector3[net.Vertices.Count];
        var colors = new FourBytes[vertices.Length];
        bool[] isHidden = new bool[vertices.Length];
        ParallelWork.For(0, vertices.Length, i =>
        {
            var place = corner + (net.Vertices[i] * cellSize);
            vertices[i] = place - Foot;
            isHidden[i] = place.Y < ForestMap.HeightAt(ground, new Vector2(place.X, place.Z)) - 0.6f;
            if (!isHidden[i]) { colors[i] = ColorAt(place, net.Normals[i]); }
        });
        var triangles = new List<int>();
        foreach (var (a, b, c, d) in net.Quads)
        {
            if (!isHidden[a] || !isHidden[b] || !isHidden[c] || !isHidden[d]) { triangles.AddRange([a, b, c, a, c, d]); }
        }
        return new Mesh { Name = "Crag", Vertices = vertices, Normals = [.. net.Normals], Colors = colors, Triangles = [.. triangles] };
    }

    private Color ColorAt(Vector3 place, Vector3 normal)
    {
        float patches = Noise.Rough(place * 0.5f) - 0.5f;
        float inside = Smooth.Step(0.9f, 0.2f, ToHollow(place));
        float moss = Smooth.Step(0.15f, 0.6f, normal.Y + (patches * 1.5f)) * (1 - inside);
        var stone = Color.Lerp(Color.Hex(0x8E8A80), Color.Hex(0xB0A48E), Noise.At(place * new Vector3(0.3f, 1.1f, 0.3f)));
        // Earth clings to the foot, so that rock and ground have no hard edge between them.
        stone = Color.Lerp(stone, Color.Hex(0x988A70), Smooth.Step(1.1f, 0.1f, place.Y - Foot.Y + patches));
        // Little light gets into hollows.
        float open = 0.62f + (0.42f * Smooth.Step(0.45f, 1, DistanceTo(place + (normal * 0.9f)) / 0.9f));
        var color = Color.Lerp(stone, Color.Hex(0x74903C), moss) * LightAt(place + (normal * 0.4f));
        // Inside it is earth.
        return (inside > 0 ? Color.Lerp(color, EarthAt(place, normal), inside) : color) * open;
    }

    /// <summary>Whether a place on its skin is a wall or the roof of its hollow.</summary>
    public bool IsWithin(Vector3 place) => place.Y < Foot.Y + Roof && ToHollow(place) < 0.55f;

    /// <summary>Metres to the wall of the nearest hollow.</summary>
    private float ToHollow(Vector3 place)
    {
        float nearest = float.MaxValue;
        foreach (var stone in Stones) { if (stone.IsHollow) { nearest = MathF.Min(nearest, stone.DistanceTo(place)); } }
        return MathF.Max(nearest, 0);
    }

    /// <summary>The share of the sky that is seen from a place among the stones.</summary>
    private float LightAt(Vector3 place)
    {
        float light = 0;
        foreach (var way in skies)
        {
            bool isOpen = true;
            for (float far = 0.5f; far < Reach && isOpen; far += 0.9f + (far * 0.1f)) { isOpen = !IsSolid(place + (way * far)); }
            if (isOpen) { light += 1f / skies.Length; }
        }
        return 0.5f + (0.5f * light);
    }

    private bool IsSolid(Vector3 place)
    {
        bool isSolid = false;
        foreach (var stone in Stones)
        {
            if (stone.DistanceTo(place) >= 0) { continue; }
            if (stone.IsHollow) { return false; }
            isSolid = true;
        }
        return isSolid;
    }
}
