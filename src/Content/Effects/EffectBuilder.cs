using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What effects are made of. In water a blow is a ripple and a few bubbles; few large shapes read better than many small
/// ones and cost less.
/// </summary>
internal static class EffectBuilder
{
    /// <summary>Keeps its colour before bright sand, where added light is only white.</summary>
    public static readonly Material Spark = new(FoodLooks.Flash) { Name = "Spark", Blend = Blend.Fade };

    private static readonly Material ring = new()
    {
        Name = "Ripple",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Texture = Texture.Paint(128, 128, RippleAt),
    };

    /// <summary>Fades downwards: the ground would cut it off along a straight line.</summary>
    private static readonly Material arch = new(ring) { Name = "Arch", Texture = Texture.Paint(128, 128, static (x, y) => RippleAt(x, y) * new Color(1, 1, 1, Smooth.Step(0.3f, 0.6f, y))) };

    private static readonly Material star = new()
    {
        Name = "Star",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Texture = Texture.Paint(64, 64, static (x, y) => StarAt((x * 2) - 1, 1 - (y * 2))),
    };

    /// <summary>A bright rim and nothing within, which would take the colours of all behind it. Seen from all sides alike. It fades downwards: the ground would cut it off along a straight line.</summary>
    public static readonly Material Bubble = new()
    {
        Name = "Bubble",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Texture = Texture.Paint(128, 128, static (x, y) =>
        {
            float far = Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2;
            return Color.White.WithAlpha(far > 1 ? 0 : MathF.Pow(far, 24) * Math.Clamp((1 - far) * 24, 0, 1) * Smooth.Step(0.3f, 0.6f, y));
        }),
    };

    public static readonly Material Shade = new()
    {
        Name = "Shade",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Color = Color.Hex(0x06222E),
        IsTwoSided = true,
        Texture = Texture.Paint(64, 64, static (x, y) =>
        {
            float near = Math.Clamp(1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2), 0, 1);
            return Color.White.WithAlpha(near * near * (3 - (2 * near)));
        }),
    };

    /// <summary>The same in the woods, where no water colours it.</summary>
    public static readonly Material ForestShade = new(Shade) { Color = Color.Hex(0x14120A), Queue = 2900 };

    /// <summary>A wave that runs outwards.</summary>
    /// <param name="effect">What it is a part of.</param>
    /// <param name="color">Its light.</param>
    /// <param name="size">Width at its end, in metres.</param>
    /// <param name="seconds">How long it runs.</param>
    /// <param name="delay">Seconds until it starts.</param>
    /// <param name="isOnGround">It would reach into the ground.</param>
    public static void AddRipple(this SceneObject effect, Color color, float size, float seconds, float delay = 0, bool isOnGround = false) => effect.AddChild("Ripple").Add(new ParticleSystem
    {
        Material = isOnGround ? arch : ring,
        Rate = 0,
        Bursts = [new Burst(delay, 1)],
        Limit = 1,
        Loops = false,
        Duration = delay + 0.1f,
        Lifetime = seconds,
        Speed = 0,
        ShapeSize = Vector3.Zero,
        Size = size,
        SizeOverLife = [0.15f, 0.6f, 0.82f, 0.94f, 1],
        Color = color,
        ColorOverLife = [Color.White, Color.White.WithAlpha(0.7f), Color.White.WithAlpha(0.3f), Color.White.WithAlpha(0)],
        HasShadow = false,
    });

    /// <summary>Splinters of light that fly apart.</summary>
    public static ParticleSystem AddSparks(this SceneObject effect, Color color, int count, Spread speed, Spread size) => effect.AddChild("Sparks").Add(new ParticleSystem
    {
        Material = Spark,
        IsInWorld = true,
        Rate = 0,
        Bursts = [new Burst(0, count)],
        Limit = count,
        Loops = false,
        Duration = 0.1f,
        Lifetime = new Spread(0.35f, 0.7f),
        Speed = speed,
        Drag = 4,
        Size = size,
        SizeOverLife = [1, 0.8f, 0],
        Color = color,
        HasShadow = false,
    });

    /// <summary>Air that escapes and rises.</summary>
    public static ParticleSystem AddBubbles(this SceneObject effect, float reach, params Burst[] bursts) => effect.AddChild("Bubbles").Add(new ParticleSystem
    {
        Material = BubbleColumn.Bubble,
        IsInWorld = true,
        Rate = 0,
        Bursts = bursts,
        Limit = bursts.Sum(static burst => burst.Count),
        Loops = false,
        Duration = bursts[^1].Time + 0.1f,
        ShapeSize = new Vector3(reach),
        Lifetime = new Spread(0.7f, 1.5f),
        Speed = new Spread(0.5f, 1.6f),
        Drag = 1.6f,
        Force = new Vector3(0, 2.4f, 0),
        Drift = 0.4f,
        Size = new Spread(0.06f, 0.18f),
        SizeOverLife = [0.6f, 1, 1, 0],
        HasShadow = false,
    });

    /// <summary>A star that twinkles where it is.</summary>
    public static void AddStar(this SceneObject parent, Vector3 place, float size, float delay) => parent.AddChild("Star", place).Add(new ParticleSystem
    {
        Material = star,
        Rate = 0,
        Bursts = [new Burst(delay, 1)],
        Duration = 1.2f,
        Limit = 2,
        Lifetime = 1.35f,
        Speed = 0,
        ShapeSize = Vector3.Zero,
        Size = size,
        SizeOverLife = [0, 1, 0.85f, 1, 0],
        Spin = 40,
        HasShadow = false,
    });

    /// <summary>One of the sounds, from where the effect is.</summary>
    public static void AddSound(this SceneObject effect, IEnumerable<AudioClip> clips, float volume = 1, float pitch = 1, bool isNear = false)
    {
        var sound = effect.AddChild("Sound");
        sound.Add(new AudioSource { SpatialBlend = isNear ? 0 : 1, MaxDistance = 45 });
        sound.Add(new SoundVFXA
        {
            volume = volume,
            pitchRandomize = !isNear,
            pitchMultRange = new FloatRange(0.92f, 1.08f),
            sounds = [.. clips.Select(clip => new SoundVFXA.Sound(clip) { pitch = pitch })],
        });
    }

    /// <summary>Heard also while a window is open, and to its end.</summary>
    public static void AddInterfaceSound(this SceneObject effect, AudioClip clip) =>
        effect.AddChild("Sound").Add(new SoundVFXA { audioSourceByTag = true, sounds = [new(clip)] });

    /// <summary>Sharp outside, soft inside, as the edge of a wave.</summary>
    private static Color RippleAt(float x, float y)
    {
        float far = Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2;
        float edge = far > 0.9f ? (1 - far) / 0.1f : (far - 0.45f) / 0.45f;
        return Color.White.WithAlpha(MathF.Pow(Math.Clamp(edge, 0, 1), 2));
    }

    /// <summary>Gold with a dark rim, so that it stands out from bright water as well as from the deep.</summary>
    private static Color StarAt(float x, float y)
    {
        float angle = MathF.Atan2(x, y);
        float far = MathF.Sqrt((x * x) + (y * y));
        // From tip to notch and back, five times round.
        float point = MathF.Abs(((angle / MathF.Tau * 5) + 5.5f) % 1 - 0.5f) * 2;
        float edge = float.Lerp(0.92f, 0.5f, point) - far;
        var color = Color.Lerp(Color.Hex(0xA85A00), Color.Lerp(Color.Hex(0xFFC21E), Color.Hex(0xFFF3A0), Math.Clamp(1 - (far * 1.6f), 0, 1)), Math.Clamp((edge - 0.08f) * 12, 0, 1));
        return color.WithAlpha(Math.Clamp(edge * 16, 0, 1));
    }
}
