using System.Runtime.CompilerServices;

namespace Shoalkin.Content;

/// <summary>What is heard of the place itself: the wind all over it, and the brook from where it runs.</summary>
public static class ForestNoises
{
    /// <summary>Metres between two places from which the brook is heard.</summary>
    private const float Spacing = 22;

    private static readonly AudioClip brook = Sounds.Takes("brook", 1, 5, -27, BeastVoices.Brook)[0];

    /// <summary>Adds the forest's short sounds to the game's, which nobody in the sea has to wait for.</summary>
    public static void Announce()
    {
        foreach (var owner in (ReadOnlySpan<Type>)[typeof(ForestNoises), typeof(ForestVoices), typeof(WolfSounds), typeof(Breath)])
        {
            RuntimeHelpers.RunClassConstructor(owner.TypeHandle);
        }
    }

    internal static void Build(Transform place, HeightField ground)
    {
        if (Audio.Output is not null)
        {
            Announce();
            Sounds.Prepare();
        }
        var noises = new SceneObject("Sounds", place);
        noises.AddChild("Wind").Add(new AudioSource { Clip = Recordings.Forest, Loop = true, PlayOnEnable = true, Group = AudioGroup.Effects });
        noises.Add<ForestVoices>();
        foreach (var part in Brook.Parts)
        {
            float way = Spacing / 2;
            for (int i = 1; i < part.Points.Length; i++)
            {
                way += Vector2.Distance(part.Points[i - 1], part.Points[i]);
                if (way < Spacing || ForestMap.DistanceFromMiddle(part.Points[i]) > ForestMap.Reach) { continue; }
                way = 0;
                var water = new SceneObject("Brook", noises.Transform) { Transform = { Position = ForestMap.OnGround(ground, part.Points[i]) } };
                // No two places murmur in step.
                water.Add(new AudioSource { Clip = brook, Loop = true, PlayOnEnable = true, SpatialBlend = 1, MaxDistance = 26, Pitch = 0.9f + (i * 0.37f % 0.2f) });
            }
        }
    }
}
