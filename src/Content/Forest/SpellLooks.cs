/*
 * Builds what the wolf's spells show and play, mostly as templates whose delegates put particles,
 * lines, lights and sounds under a root object. Short effects go through Flash, which adds the
 * effect component and its duration before the parts. The shield and the wings are different:
 * AddShield and AddWings build them straight onto a body. Colours, materials and the feather mesh
 * are static and shared by what is built, and the clips come from SpellSounds.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>How the wolf's five spells are seen and heard.</summary>
internal static class SpellLooks
{
    /// <summary>
    /// Static fields are set from top to bottom, so the colours have to stand above the material
    /// light, which reads Dawn.
    /// </summary>
    public static readonly Color Fire = Color.Hex(0xFF8A2B);
    public static readonly Color Spark = Color.Hex(0xBFE4FF);
    public static readonly Color Leaf = Color.Hex(0x9BF27A);
    public static readonly Color Ice = Color.Hex(0x8FD8FF);
    public static readonly Color Dawn = Color.Hex(0xFFE9A8);

    /// <summary>
    /// A feather is a single sheet of triangles, so without both sides drawn it would vanish when
    /// seen from behind.
    /// </summary>
    private static readonly Material light = new() { Name = "Light of wings", Shading = Shading.Unlit, Blend = Blend.Fade, Color = Dawn.WithAlpha(0.78f), IsTwoSided = true };

    /// <summary>Brightest along its middle: with hard edges it looked like a band of paper.</summary>
    private static readonly Material beam = new()
    {
        Name = "Lightning",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Texture = Texture.Paint(32, 4, static (x, _) => Color.White.WithAlpha(Smooth.Step(1, 0.1f, MathF.Abs((x * 2) - 1))), "Lightning"),
    };

    private static readonly Mesh feathers = MakeFeathers();

    /// <summary>What flies and hits; the fire itself is an effect that it wears.</summary>
    public static Template Ball { get; } = new("Fireball", static root =>
    {
        root.Add<VFXTarget>();
        var trigger = root.AddChild("Trigger");
        trigger.Layer = Layers.Player;
        trigger.Add(new SphereCollider { Radius = 0.7f, IsTrigger = true });
        trigger.Add<TriggerEvents>();
    });

    public static Template BallFire { get; } = new("Fire", static root =>
    {
        root.Add(new VFXEffect { useFullHeirarchy = true, loop = true });
        var flame = root.AddChild("Flame");
        var ball = flame.AddChild("Ball");
        // The heart moves with the ball, while the flames below are left in the world and trail
        // behind it. Both end on a colour with alpha 0, so no particle vanishes at a blow.
        AddFlames(ball, "Heart", isInWorld: false, rate: 12, new Spread(0.36f, 0.44f), [Color.Hex(0xFFE08A), Color.Hex(0xFFF6D0), Color.Hex(0xFFC24A, 0)]);
        AddFlames(ball, "Flames", isInWorld: true, rate: 34, new Spread(0.24f, 0.42f), [Color.Hex(0xFFC040), Color.Hex(0xFF7A20, 0.85f), Color.Hex(0xC0301A, 0.5f), Color.Hex(0x401810, 0)]);
        // Add returns the component, and SceneObject leads back to its object, so the line and the
        // trail that goes with it sit on the same child.
        flame.AddChild("Trail").Add(new LineRenderer { StartWidth = 0.34f, EndWidth = 0.04f, StartColor = Fire.WithAlpha(0.4f), EndColor = Fire.WithAlpha(0), Material = FoodLooks.Haze })
            .SceneObject.Add(new TrailRendererLocal { time = 0.25f, minVertexDistance = 0.05f });
        flame.AddChild("Light").Add(new Light { Kind = LightKind.Point, Color = Fire, Range = 3.5f, Intensity = 1.2f });
        flame.Add(new FireballVFXA { BallGO = ball });
    });

    public static Template Explosion { get; } = Flash("Fireball hits", static root =>
    {
        root.AddRipple(Fire.WithAlpha(0.55f), 0.9f, 0.25f);
        root.AddSparks(Fire, 3, new Spread(2, 5), new Spread(0.12f, 0.28f));
        root.AddSound(SpellSounds.Fires, 0.8f);
    });

    /// <summary>From the sky to whoever is struck.</summary>
    public static Template Strike { get; } = Flash("Lightning", static root =>
    {
        root.Add<LightningVFXA>();
        // AddBolt computes its points from the index alone, so both lines have the same shape and
        // the narrow white one runs inside the wide glow.
        AddBolt(root, "Bolt", 0.2f, Color.White);
        AddBolt(root, "Glow", 1.1f, Spark.WithAlpha(0.5f));
        root.AddRipple(Spark, 1.2f, 0.35f);
        root.AddSparks(Spark, 6, new Spread(2, 6), new Spread(0.12f, 0.3f));
        root.AddChild("Light").Add(new Light { Kind = LightKind.Point, Color = Spark, Range = 9, Intensity = 2 });
        root.AddSound(SpellSounds.Thunder);
    }, seconds: 0.45f);

    /// <summary>Around whoever is with the player.</summary>
    public static Template Spirits { get; } = new("Nature spirits", static root =>
    {
        root.Add(OnBody());
        var spirits = root.AddChild("Spirits");
        var sound = spirits.AddChild("Hum").Add(new AudioSource { Clip = SpellSounds.Spirits, Loop = true, SpatialBlend = 1, MaxDistance = 25 });
        spirits.Add(new NatureSpiritsVFXA
        {
            MainParticles = AddMotes(spirits, "Lights", new Spread(0.2f, 0.36f)),
            ChildParticles = AddMotes(spirits, "Glints", new Spread(0.1f, 0.2f)),
            Sound = sound,
        });
    });

    public static Template Prayer { get; } = Flash("Prayer", static root =>
    {
        root.AddRipple(Leaf, 4, 0.9f, isOnGround: true);
        // The second ring is smaller and starts 0.15 seconds later, so it follows inside the
        // first.
        root.AddRipple(Dawn, 2.6f, 0.7f, delay: 0.15f, isOnGround: true);
        root.AddSparks(Leaf, 11, new Spread(1, 4), new Spread(0.15f, 0.4f));
        root.AddSound([Sounds.LevelUp], 0.8f, isNear: true);
    });

    /// <summary>What the spell asks for. The wolf has them from the beginning, and they know its back.</summary>
    public static Template Wings { get; } = new("Wings of light_VFX", static _ => { });

    // The sound of each spell that has come; lightning is heard by itself.

    public static Template FireAppears { get; } = Appears(SpellSounds.FireAppears);

    public static Template ShieldAppears { get; } = Appears(SpellSounds.ShieldAppears);

    public static Template SpiritsAppear { get; } = Appears(SpellSounds.SpiritsAppear);

    public static Template WingsAppear { get; } = Appears(SpellSounds.WingsAppear);

    /// <summary>Part of a body from the beginning; the spell switches it on, or a talent by <see cref="Effects.IceShield"/>. By its name it knows whose part it is.</summary>
    public static VFXEffect AddShield(SceneObject body, float height)
    {
        // The height is measured from the body's own origin. The returned effect sits on this
        // root, above all the parts, and is what the caller can switch.
        var root = body.AddChild("Ice shield_VFX", new Vector3(0, height, 0));
        root.Add(new VFXTag(Effects.IceShield));
        var effect = root.Add(new VFXEffect { useFullHeirarchy = true, loop = true });
        var bubble = root.AddChild("Bubble");
        var ring = bubble.AddChild("Ring of ice");
        ring.Add(new AudioSource { SpatialBlend = 1, MaxDistance = 25 });
        ring.Add(new RandomSoundPlayerVFXA { sounds = [.. SpellSounds.Ice] });
        // With no speed and no extent the rim's particles stay in the centre as one shell. Two a
        // second, each living 1.2 seconds, make about 2.4 at a time, just under the limit of 3, so
        // one fades in while another fades out.
        bubble.Add(new ShieldVFXA
        {
            HighlightParticles = bubble.AddChild("Rim").Add(new ParticleSystem
            {
                Material = new Material(EffectBuilder.Bubble) { Color = Ice.WithAlpha(0.45f) },
                PlaysOnEnable = true,
                Rate = 2,
                Limit = 3,
                Lifetime = 1.2f,
                Speed = 0,
                ShapeSize = Vector3.Zero,
                Size = 2.5f,
                ColorOverLife = [Color.White.WithAlpha(0), Color.White, Color.White.WithAlpha(0)],
                HasShadow = false,
            }),
        });
        return effect;
    }

    /// <param name="wolf">Whose back they grow from.</param>
    public static void AddWings(SceneObject wolf)
    {
        // Takes its name from the empty template, so the one the spell asks for and the one on the
        // back cannot drift apart.
        var root = wolf.AddChild(Wings.Name, new Vector3(0, 0.85f, 0.1f));
        root.Add(new VFXEffect { useFullHeirarchy = true, loop = true });
        var wings = root.AddChild("Wings");
        wings.Add(new MeshRenderer { Mesh = feathers, Material = light, HasShadow = false });
        // The side mirrors the tip across the back, at 1.25 to the left and to the right.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            wings.AddChild("Tip", new Vector3(side * 1.25f, 0.75f, -0.35f)).Add(
                new TrailRenderer { Time = 0.35f, StartWidth = 0.14f, EndWidth = 0, StartColor = Dawn.WithAlpha(0.7f), EndColor = Dawn.WithAlpha(0), Material = EffectBuilder.Spark });
        }
        wings.Add<WingsOfLightVFXA>();
    }

    /// <summary>It ends where it strikes, and wavers the more the higher.</summary>
    private static void AddBolt(SceneObject root, string name, float width, Color color)
    {
        var bolt = root.AddChild(name).Add(new LineRenderer { IsLocal = true, StartWidth = width, EndWidth = width / 2, StartColor = color, EndColor = color.WithAlpha(color.A / 2), Material = beam });
        // The count comes first, since the loop runs up to it and sets a point for each index.
        bolt.PositionCount = 30;
        for (int i = 0; i < bolt.PositionCount; i++)
        {
            // Holds the foot of the bolt still: 0 at the first point, 0.5 at the sixth after it,
            // and 1 from the twelfth on. The last point, 29, is 9.57 above the foot.
            float reach = MathF.Min(i, 12) / 12f;
            // Jolt is the quick, small zigzag from point to point; sway bends the whole bolt
            // slowly. Fixed sines make the same bolt each time.
            var jolt = new Vector3(MathF.Sin(i * 2.4f), 0, MathF.Cos(i * 1.7f)) * 0.11f;
            var sway = new Vector3(MathF.Sin(i * 0.55f), 0, MathF.Cos(i * 0.4f)) * 0.3f;
            bolt.SetPosition(i, ((jolt + sway) * reach) + new Vector3(0, i * 0.33f, 0));
        }
    }

    /// <summary>
    /// The template is named after its clip, so a new name in SpellSounds also renames the effect.
    /// </summary>
    private static Template Appears(AudioClip sound) => Flash(sound.Name, root => root.AddSound([sound], 0.9f, isNear: true));

    /// <summary>
    /// Only flames left in the world are pushed upwards; the heart has no force and stays around
    /// the ball. At a rate of 34 and at most 0.42 seconds of life about 14 are alive, well below
    /// the limit.
    /// </summary>
    private static void AddFlames(SceneObject ball, string name, bool isInWorld, float rate, Spread size, Color[] colors) => ball.AddChild(name).Add(new ParticleSystem
    {
        Material = FoodLooks.Haze,
        PlaysOnEnable = true,
        IsInWorld = isInWorld,
        Rate = rate,
        Limit = 26,
        ShapeSize = new Vector3(0.06f),
        Lifetime = new Spread(0.22f, 0.42f),
        Speed = new Spread(0.05f, 0.4f),
        Force = isInWorld ? new Vector3(0, 2.2f, 0) : Vector3.Zero,
        Size = size,
        SizeOverLife = [0.8f, 1, 0.65f, 0.2f],
        ColorOverLife = colors,
        HasShadow = false,
    });

    /// <summary>
    /// Seconds left at 0 mean that hasDuration is false, as for the explosion and the prayer;
    /// lightning gives 0.45. The effect is on the root before addParts runs.
    /// </summary>
    private static Template Flash(string name, Action<SceneObject> addParts, float seconds = 0) => new(name, root =>
    {
        root.Add(OnBody()).hasDuration = seconds > 0;
        root.Get<VFXEffect>().duration = seconds;
        addParts(root);
    });

    private static VFXEffect OnBody()
    {
        var effect = Effects.OnBody();
        effect.useFullHeirarchy = true;
        return effect;
    }

    /// <summary>
    /// Motes grow from nothing and shrink to nothing, so they neither pop up nor break off. The
    /// system is returned because the spirits' component keeps hold of it.
    /// </summary>
    private static ParticleSystem AddMotes(SceneObject parent, string name, Spread size) => parent.AddChild(name).Add(new ParticleSystem
    {
        Material = EffectBuilder.Spark,
        PlaysOnEnable = true,
        IsInWorld = true,
        Limit = 60,
        ShapeSize = new Vector3(0.7f, 0.3f, 0.7f),
        Lifetime = new Spread(0.9f, 1.5f),
        Speed = new Spread(0.1f, 0.4f),
        Force = new Vector3(0, 0.9f, 0),
        Drift = 0.8f,
        Size = size,
        SizeOverLife = [0, 1, 0.8f, 0],
        Color = Leaf,
        HasShadow = false,
    });

    /// <summary>Eight feathers at each side, the longest on top.</summary>
    private static Mesh MakeFeathers()
    {
        // Must be at least 2, because part divides by one less.
        const int Count = 8;
        var vertices = new List<Vector3>();
        var triangles = new List<int>();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < Count; i++)
            {
                // Runs from 0 for the lowest feather to 1 for the highest. With it the root moves
                // outwards and up, and the feather grows from about 0.52 to 1.26 in length.
                float part = i / (Count - 1f);
                var root = new Vector3(side * (0.08f + (0.34f * part)), 0.12f + (0.16f * part), -0.05f * part);
                var (sin, cos) = MathF.SinCos(float.Lerp(0.95f, 0.35f, part));
                var way = new Vector3(side * cos, sin * part, -0.45f - (0.3f * (1 - part))) * float.Lerp(0.55f, 1.15f, part);
                // Lies level and square to the feather. The way always points partly backwards, so
                // it is never parallel to the vertical and the product can be normalized.
                var width = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY)) * 0.07f;
                // Read before the vertices are added, so that the triangles count from this
                // feather's own first corner.
                int first = vertices.Count;
                // Two corners at the root, the right shoulder at 70 percent of the length, the
                // tip, then the left shoulder. The shoulders are a fifth wider than the root, and
                // the triangles below rely on this order: two for the blade, one for the point.
                vertices.AddRange([root - width, root + width, root + (way * 0.7f) + (width * 1.2f), root + way, root + (way * 0.7f) - (width * 1.2f)]);
                triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 4, first + 4, first + 2, first + 3]);
            }
        }
        var mesh = new Mesh { Name = "Feathers of light", Vertices = [.. vertices], Triangles = [.. triangles] };
        return mesh;
    }
}
