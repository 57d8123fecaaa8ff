using System.Runtime.CompilerServices;

namespace Shoalkin.Content;

/// <summary>What is heard of the place itself: the wind all over it, and water from where it is.</summary>
public static class ForestNoises
{
    private static readonly AudioClip falls = Sounds.Takes("falling water", 1, 5, -25, BeastVoices.Falls)[0];
    private static readonly AudioClip ripples = Sounds.Takes("lapping water", 1, 7, -32, BeastVoices.Ripples)[0];

    /// <summary>Adds the forest's short sounds to the game's, which nobody in the sea has to wait for.</summary>
    public static void Announce()
    {
        foreach (var owner in (ReadOnlySpan<Type>)[typeof(ForestNoises), typeof(ForestVoices), typeof(WolfSounds), typeof(Breath)])
        {
            RuntimeHelpers.RunClassConstructor(owner.TypeHandle);
        }
        foreach (var kind in ForestKinds.All) { _ = kind.Build.Cries; }
    }

    internal static void Build(Transform place, HeightField ground)
    {
        Announce();
        var noises = new SceneObject("Sounds", place);
        noises.AddChild("Wind").Add(new AudioSource { Clip = Recordings.Forest, Loop = true, PlayOnEnable = true, Group = AudioGroup.Effects });
        noises.Add<ForestVoices>();
        var shores = noises.AddChild("Shores");
        shores.Add(new WaterSound { AudioSource = shores.Add(new AudioSource { Clip = ripples, Loop = true, PlayOnEnable = true }), PitchRange = new FloatRange(0.8f, 1.2f), SearchRadius = 18 });
        foreach (var part in Brook.Parts)
        {
            foreach (var (at, _) in part.Falls())
            {
                if (ForestMap.DistanceFromMiddle(at) > ForestMap.Reach + 10) { continue; }
                var water = new SceneObject("Fall", noises.Transform) { Transform = { Position = ForestMap.OnGround(ground, at) } };
                // No two of them murmur in step.
                water.Add(new AudioSource { Clip = falls, Loop = true, PlayOnEnable = true, SpatialBlend = 1, MaxDistance = 28, Pitch = 0.88f + (MathF.Abs(at.Y) * 0.37f % 0.24f) });
            }
        }
    }
}
