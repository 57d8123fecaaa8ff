namespace Shoalkin.Content;

/// <summary>
/// The walls of the canyon: layers of rock, hard and soft by turns, which the sea has eaten away by different lengths. So
/// there are ledges to grow on, roofs to hide under, and no straight edge.
/// </summary>
internal sealed class Strata
{
    /// <summary>No layer is eaten away further than this. Behind it stands the ground itself.</summary>
    public const float Depth = 9;

    /// <summary>They break through the surface: a wall that ended below it would look cut.</summary>
    public const float Top = ReefMap.SurfaceHeight + 1.5f;

    /// <summary>Metres from one layer to the next.</summary>
    private const float Thickness = 4.6f;

    /// <summary>The lowest and the highest layer that anybody sees.</summary>
    private const int First = 7, Last = 16;

    /// <summary>From this share of a layer's height on it goes over into the next.</summary>
    private const float Edge = 0.85f;

    /// <summary>Layers of the upper wall stand back by this, behind a ledge that is nowhere level for long.</summary>
    private const float Step = 3.6f;

    /// <summary>Farther before a wall than this, the weather has left nothing of it.</summary>
    private const float Reach = 2.5f;

    /// <summary>0 for soft and dark layers, 1 for hard and pale ones, which stand out as ledges over the soft.</summary>
    private static readonly float[] hardness = [0.4f, 0.7f, 0.25f, 0.85f, 0.1f, 0.6f, 1, 0.2f, 0.75f, 0.45f];

    private readonly HeightField inwards;

    /// <summary>How far each layer is eaten away, worked out once for each place: the rock asks again and again.</summary>
    private readonly HeightField[] layers = new HeightField[Last - First + 1];

    /// <param name="ground">Tells the size of the map.</param>
    public Strata(HeightField ground)
    {
        inwards = new HeightField(ground.Columns, ground.Rows, ground.CellSize);
        for (int i = 0; i < layers.Length; i++) { layers[i] = new HeightField(ground.Columns, ground.Rows, ground.CellSize); }
        ParallelWork.For(0, ground.Rows, row =>
        {
            for (int column = 0; column < ground.Columns; column++)
            {
                var place = (new Vector2(column, row) * ground.CellSize) - new Vector2(ReefMap.Side / 2);
                float depth = inwards[column, row] = InwardsAt(place);
                // A little more all around, since places between are mixed.
                if (depth < -Reach - 2 || depth > Depth + Reach + 2) { continue; }
                for (int i = 0; i < layers.Length; i++) { layers[i][column, row] = EatenFrom(i + First, place); }
            }
        });
    }

    /// <summary>How far within the walls a place is, in metres; less than 0 outside.</summary>
    public static float InwardsAt(Vector2 place)
    {
        float share = ReefMap.SharesAt(place).Canyon;
        if (share < 0.2f) { return -Depth; }
        // From where the region ends, and from its ways.
        float fromEdge = share > 0.98f ? Depth * 2 : 3.5f * MathF.Log(share / (1 - share));
        float fromWay = ReefMap.DistanceToCanyonWay(place) - 6.5f;
        float nearest = MathF.Min(fromEdge, fromWay);
        return nearest < -Reach ? nearest : MathF.Min(fromEdge, fromWay - (Noise.Rough(new Vector3(place * 0.07f, 4)) * 8));
    }

    /// <summary>The hardness of the layer at a place, 0..1, and how far up in it that is.</summary>
    public static (float Hardness, float Part) LookAt(Vector3 place)
    {
        var (layer, part) = LayerAt(place);
        float here = HardnessOf(layer);
        return (part > Edge ? here + ((HardnessOf(layer + 1) - here) * Smooth.Step(Edge, 1, part)) : here, part);
    }

    public float InwardsAt(Vector3 place) => Read(inwards, place);

    /// <summary>How far a place is before the face of the wall, less than 0 within it.</summary>
    /// <param name="depth">See <see cref="InwardsAt(Vector3)"/>.</param>
    public float DistanceTo(Vector3 place, float depth)
    {
        if (depth < -Reach) { return float.MaxValue; }
        float distance = place.Y - Top;
        if (depth > Depth + Reach) { return MathF.Max(distance, -Reach); }
        var (layer, part) = LayerAt(place);
        float eaten = Read(LayerOf(layer), place);
        if (part > Edge) { eaten += (Read(LayerOf(layer + 1), place) - eaten) * Smooth.Step(Edge, 1, part); }
        return MathF.Max(distance, eaten - depth);
    }

    /// <summary>The number of the layer, and how far up in it a place is.</summary>
    private static (int Layer, float Part) LayerAt(Vector3 place)
    {
        // Since they were laid down, they have been bent.
        float height = (place.Y + (2.2f * MathF.Sin((place.X * 0.037f) + 1)) + (1.8f * MathF.Sin((place.Z * 0.045f) + (place.X * 0.013f)))) / Thickness;
        // Some are thick and some thin.
        height += 0.3f * MathF.Sin(height * 2.3f);
        float layer = MathF.Floor(height);
        return ((int)layer, height - layer);
    }

    private static float HardnessOf(int layer) => hardness[Math.Clamp(layer - First, 0, hardness.Length - 1)];

    private static float EatenFrom(int layer, Vector2 place)
    {
        float soft = Noise.At(new Vector3(place.X * 0.085f, layer, place.Y * 0.085f));
        float nooks = Noise.At(new Vector3(place.X * 0.24f, layer + 40, place.Y * 0.24f));
        float crest = 61 + (5 * MathF.Sin((place.X * 0.17f) + (place.Y * 0.09f))) + (4 * MathF.Sin((place.Y * 0.23f) - (place.X * 0.11f) + 2));
        float height = layer * Thickness;
        // Where the crest sinks, a layer must not step back faster than the wall grows deeper: that leaves holes with straight edges.
        float step = Smooth.Step(-3, 3, height - crest) * Step;
        return ((1 - HardnessOf(layer)) * 2.8f) + (Smooth.Step(0.25f, 0.75f, soft) * 1.2f) + (nooks * 0.8f) + step + (Math.Clamp(height - 44, 0, 24) * 0.02f);
    }

    private static float Read(HeightField field, Vector3 place) => field.HeightAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    private HeightField LayerOf(int number) => layers[Math.Clamp(number - First, 0, layers.Length - 1)];
}
