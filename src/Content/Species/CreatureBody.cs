using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The visible body of a creature of the sea, which has a champion's looks if it is one.</summary>
public sealed class CreatureBody : AnimalBody, ISpawnable
{
    private static readonly Material halo = new(FoodLooks.Haze)
    {
        Name = "Halo",
        Blend = Blend.Add,
        Texture = Texture.Paint(64, 64, static (x, y) =>
        {
            float near = MathF.Max(1 - (2 * new Vector2(x - 0.5f, y - 0.5f).Length()), 0);
            // The ball itself is so bright that its outline drowns in light.
            float ball = Smooth.Step(0.8f, 0.97f, near);
            return Color.Lerp(Color.Hex(0x58F0DC), Color.Hex(0xD0FFF4), ball).WithAlpha(MathF.Max(0.5f * near * near * (0.35f + (0.65f * near)), ball));
        }),
    };

    private bool isChampion;

    public required Species Species { get; init; }

    /// <summary>Looks like the champion of its kind.</summary>
    public bool IsChampion
    {
        get => isChampion;
        set
        {
            if (isChampion == value) { return; }
            isChampion = value;
            Dress();
        }
    }

    /// <summary>Puts a body with all that moves it on an object.</summary>
    public static CreatureBody AddTo(SceneObject owner, Species species, AnimationController controller)
    {
        var animator = owner.Add(new Animator { Controller = controller });
        // The game lifts the skin by the object between, so that its middle is where the creature is.
        var renderer = owner.AddChild("Middle").AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = Looks.Of(species).Skeleton });
        var body = new CreatureBody { Animator = animator, Renderer = renderer, Species = species };
        body.Dress();
        if (Looks.Of(species).Lamp is { } lamp) { AddHalo(renderer, lamp); }
        return owner.Add(body);
    }

    private static void AddHalo(SkinnedMeshRenderer body, Vector3 lamp)
    {
        var light = body.SceneObject.AddChild("Halo", lamp);
        light.Add(new BoneAnchor { Body = body, Bone = "Head" });
        light.Add(new ParticleSystem
        {
            Material = halo,
            PlaysOnEnable = true,
            HasShadow = false,
            ShapeSize = Vector3.Zero,
            Bursts = [new Burst(0, 2)],
            Rate = 1.5f,
            Limit = 4,
            Lifetime = 2,
            Speed = 0,
            Size = 1.2f,
            Color = Color.White.WithAlpha(0.65f),
            ColorOverLife = [Color.Clear, Color.White, Color.White, Color.Clear],
        });
    }

    /// <summary>Each time that a creature comes into the world it may be another one.</summary>
    public void Spawn() => IsChampion = FindInParents<Npc>()!.NpcModel.scheme.rank == NpcRank.MiniBoss;

    public void Despawn() { }

    private void Dress()
    {
        var looks = Looks.Of(isChampion ? Champions.Of(Species) : Species);
        (Renderer.Mesh, Renderer.Material) = (looks.Mesh, looks.Material);
    }
}
