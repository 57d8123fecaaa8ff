namespace Shoalkin.Content;

/// <summary>Lets somebody be heard now and then, from a place of their own: birds in the crowns, frogs in the reeds, wolves beyond the hills.</summary>
internal sealed class ForestVoices : Component
{
    private static readonly Singer[] singers =
    [
        new(Sounds.Takes("chaffinch", 3, 1.9f, -26, BirdSongs.Chaffinch), (5, 16), (10, 34), 8, static wood => wood.Oak + wood.Birch + (wood.Meadow * 0.5f)),
        new(Sounds.Takes("tit", 3, 2.3f, -28, BirdSongs.Tit), (7, 20), (8, 30), 7, static wood => wood.Pine + wood.Spruce + wood.Birch),
        new(Sounds.Takes("blackbird", 4, 2.6f, -26, BirdSongs.Blackbird), (8, 24), (12, 40), 9, static wood => 1 - wood.Swamp),
        new(Sounds.Takes("cuckoo", 2, 4.2f, -26, BirdSongs.Cuckoo), (50, 140), (35, 60), 12, static _ => 1),
        new(Sounds.Takes("woodpecker", 2, 1.1f, -25, BirdSongs.Woodpecker), (25, 80), (18, 50), 9, static wood => wood.Oak + wood.Pine + wood.Spruce),
        new(Sounds.Takes("frog", 3, 1.2f, -28, BeastVoices.Frog), (2, 8), (6, 22), 0, static wood => wood.Swamp),
        new(BeastVoices.Howls, (60, 180), (22, 64), 1, static _ => 1) { Answer = 0.6f },
    ];

    // Not the world's dice: whoever sings, the same game stays the same.
    private readonly Random random = new(5);
    private readonly AudioSource[] throats = new AudioSource[singers.Length];
    private readonly float[] waits = new float[singers.Length];

    /// <param name="Pause">Seconds from one song to the next.</param>
    /// <param name="Distance">Metres from who listens.</param>
    /// <param name="Height">Above them.</param>
    /// <param name="Likes">How probably it lives in a wood, 0..1.</param>
    private sealed record Singer(IReadOnlyList<AudioClip> Songs, (float Least, float Most) Pause, (float Least, float Most) Distance, float Height, Func<Woodland, float> Likes)
    {
        /// <summary>How probably another one answers soon, from somewhere else.</summary>
        public float Answer { get; init; }
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < singers.Length; i++)
        {
            throats[i] = SceneObject.AddChild("Voice").Add(new AudioSource { SpatialBlend = 1, MaxDistance = 95 });
            waits[i] = Between((0, singers[i].Pause.Most));
        }
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < singers.Length; i++)
        {
            waits[i] -= Time.Delta;
            if (waits[i] <= 0) { Sing(i); }
        }
    }

    private void Sing(int index)
    {
        var singer = singers[index];
        waits[index] = Between(singer.Pause);
        if (AudioListener.Current is not { } listener) { return; }
        var (sin, cos) = MathF.SinCos(Between((0, MathF.Tau)));
        var place = listener.Transform.Position + (new Vector3(sin, 0, cos) * Between(singer.Distance)) + new Vector3(0, singer.Height, 0);
        if (random.NextSingle() > singer.Likes(ForestMap.WoodlandAt(new Vector2(place.X, place.Z)))) { return; }
        throats[index].Transform.Position = place;
        throats[index].PlayOneShot(singer.Songs[random.Next(singer.Songs.Count)]);
        if (random.NextSingle() < singer.Answer) { waits[index] = Between((6.5f, 10)); }
    }

    private float Between((float Least, float Most) range) => range.Least + ((range.Most - range.Least) * random.NextSingle());
}
