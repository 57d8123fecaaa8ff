using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The visible body of a four-legged animal. Its legs go as fast as the ground passes below them, whoever moves it.
/// </summary>
public sealed class Beast : AnimalBody
{
    private static readonly int pace = Animator.Hash(BeastController.Pace);
    private static readonly int stride = Animator.Hash(BeastController.Stride);
    private static readonly int drawSpeed = Animator.Hash(BeastController.DrawSpeed);
    private static readonly int glance = Animator.Hash(BeastController.Glance);
    private static readonly int gaze = Animator.Hash(BeastController.Gaze);
    private static readonly int carriage = Animator.Hash(BeastController.Carriage);
    private static readonly int stance = Animator.Hash(BeastController.Stance);
    private static readonly int sip = Animator.Hash(BeastController.Sip);
    private static readonly int foreStep = Animator.Hash(BeastController.ForeStep);
    private static readonly int hindStep = Animator.Hash(BeastController.HindStep);
    private static readonly int shake = Animator.Hash(BeastController.Shake);

    /// <summary>Seconds from the end of drawing back to the moment at which the blow lands.</summary>
    private const float StrikeTime = 0.18f;

    /// <summary>How far past its viewer it looks, as a part of the farthest glance.</summary>
    private const float FarthestAside = 0.7f;

    private Vector3 place;
    private float speed;
    private float foreHeight;
    private float hindHeight;
    private float ahead;
    private float depth;
    private float untilRing;
    private int nextFoot;
    private bool wasMouth;
    private BeastMovements? movements;
    private Vector3 bearing;
    private Vector3 nextBearing;
    private float sight;
    private float untilGlance;
    private bool isLookingAtViewer;

    /// <summary>How much of a shake is over, 0 while there is none.</summary>
    private float shaken;

    public required BeastKind Kind { get; init; }

    /// <summary>Where it carries things, drinks and bites.</summary>
    public required Transform Mouth { get; init; }

    /// <summary>Between the shoulders.</summary>
    public required Transform Back { get; init; }

    public required Transform Middle { get; init; }

    /// <summary>How many times as quickly as usual it draws back for its blow.</summary>
    public float Haste { get; set; } = 1;

    /// <summary>Whose eye it meets first, and again and again.</summary>
    public Transform? Viewer { get; set; }

    /// <summary>Puts a body with all that moves it on an object that stands on the ground.</summary>
    public static Beast AddTo(SceneObject owner, BeastKind kind)
    {
        var looks = BeastLooks.Of(kind);
        var animator = owner.Add(new Animator { Controller = looks.Controller });
        var renderer = owner.AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = looks.Skeleton, Mesh = looks.Mesh, Material = looks.Material, Feet = looks.Feet });
        Transform Anchor(string name, Vector3 at) => owner.AddChild(name, at).Transform;
        return owner.Add(new Beast
        {
            Kind = kind,
            Animator = animator,
            Renderer = renderer,
            Mouth = Anchor("Mouth", looks.Mouth),
            Back = Anchor("Back", new Vector3(0, 1, 0.3f) * kind.Height),
            Middle = Anchor("Middle", new Vector3(0, 0.7f, 0) * kind.Height),
        });
    }

    /// <summary>It shakes itself from head to tail, whatever else it does.</summary>
    public void Shake() => shaken = 1e-3f;

    /// <summary>Seconds for which one sees a blow coming.</summary>
    public static float WarningTime(float height, float haste) => (DrawTime(height) / haste) + StrikeTime;

    protected override void OnEnable()
    {
        base.OnEnable();
        place = Transform.Position;
        (speed, foreHeight, hindHeight, ahead, depth, shaken) = (0, 0, 0, 0, 0, 0);
        (bearing, nextBearing, untilGlance, isLookingAtViewer) = (default, default, 0, false);
        movements = BeastLooks.Of(Kind).Movements;
    }

    protected override void Live(float seconds)
    {
        base.Live(seconds);
        var now = Transform.Position;
        var way = (now - place) with { Y = 0 } / seconds;
        place = now;
        float measured = way.Length() * (Vector3.Dot(way, Transform.Forward) < 0 ? -1 : 1);
        speed += (measured - speed) * (1 - MathF.Exp(-12 * seconds));
        float scale = MathF.Max(Transform.Scale.Y, 0.01f);
        Animator.SetFloat(pace, MathF.Abs(speed) / scale);
        Animator.SetFloat(stride, speed / scale);
        Animator.SetFloat(drawSpeed, Haste / DrawTime(Kind.Height * scale));
        LookAbout(seconds);
        StepOnRemains(seconds);
        ReachForWater(seconds);
        StirWater(seconds);
        if (shaken == 0) { return; }
        shaken += seconds / movements!.Shake.Length;
        if (shaken >= 1) { shaken = 0; }
        Animator.SetFloat(shake, shaken);
    }

    /// <summary>No two that stand about do it alike: one scents, one looks back, one lets its head hang.</summary>
    private void LookAbout(float seconds)
    {
        untilGlance -= seconds;
        if (untilGlance < 0) { Glance(); }
        var clip = Animator.CurrentState.State?.Clips[0];
        bool stands = clip == movements!.Stand;
        // Who sits holds its head high already.
        var goal = stands ? nextBearing : movements.IsWatchful(clip) ? new Vector3(nextBearing.X, 0.3f * nextBearing.Y, 0) : default;
        if (bearing == goal) { return; }
        bearing += (goal - bearing) * (1 - MathF.Exp(-(stands ? 3.5f : 7) * seconds));
        if (Vector3.DistanceSquared(goal, bearing) < 1e-6f) { bearing = goal; }
        Animator.SetFloat(glance, bearing.X);
        // Eyes are there before the head is, which leaves the rest of the way to them.
        Animator.SetFloat(gaze, goal == default ? 0 : Math.Clamp((sight - bearing.X) * (BeastMovements.FarthestGlance / BeastMovements.FarthestGaze), -1, 1));
        Animator.SetFloat(carriage, bearing.Y);
        Animator.SetFloat(stance, bearing.Z);
    }

    private void Glance()
    {
        untilGlance = Dice.Float(1.6f, 6);
        // Its feet stay where they are.
        nextBearing = new Vector3(Dice.Float(-1, 1), Dice.Float(-1, 1), nextBearing.Z == 0 ? Stagger(Dice.Float(-0.5f, 0.5f)) : nextBearing.Z);
        // Some are more awake than others.
        Lids = 0.08f * nextBearing.Z;
        isLookingAtViewer = !isLookingAtViewer && Viewer is not null;
        if (Viewer is not null) { TurnFaceTo(Viewer.Position); }
        // Whoever looks straight into one's eyes stares.
        sight = nextBearing.X - (0.05f * nextBearing.Z);
        nextBearing.X -= 0.08f * nextBearing.Z;
    }

    /// <summary>One paw stands well before the other: side by side they are posts.</summary>
    private static float Stagger(float chance) => (chance < 0 ? 0.5f : -0.5f) - chance;

    /// <summary>Whoever looks past the viewer still shows its face, and not the back of its head.</summary>
    private void TurnFaceTo(Vector3 viewer)
    {
        // The neck, which turns the head, is half as far ahead as the mouth.
        var way = Transform.ToLocal(viewer) - (Mouth.LocalPosition / 2);
        float straight = Math.Clamp(MathF.Atan2(way.X, way.Z) * Angles.ToDegrees / BeastMovements.FarthestGlance, -1, 1);
        float aside = isLookingAtViewer ? 0 : FarthestAside;
        nextBearing.X = Math.Clamp(nextBearing.X, MathF.Max(straight - aside, -1), MathF.Min(straight + aside, 1));
        if (!isLookingAtViewer) { return; }
        untilGlance += 4;
        nextBearing.Y = 0;
    }

    private bool IsIn(string tag) => Animator.CurrentState.State?.Tag == tag;

    /// <summary>The heavier an animal is, the longer it draws back for a blow.</summary>
    private static float DrawTime(float height) => 0.45f + (0.35f * height);

    /// <summary>Banks are steep: whoever put its mouth to the ground there would have its head under water.</summary>
    private void ReachForWater(float seconds)
    {
        float goal = IsIn("Drink") ? DepthAtMouth() : 0;
        if (depth == goal) { return; }
        depth += (goal - depth) * (1 - MathF.Exp(-9 * seconds));
        if (MathF.Abs(goal - depth) < 0.001f) { depth = goal; }
        Animator.SetFloat(sip, depth);
    }

    /// <summary>Of the water where it would have its mouth, 1 for as deep as it can do with.</summary>
    private float DepthAtMouth()
    {
        var mouth = Transform.ToWorld(new Vector3(0, 0, movements!.MouthAhead));
        float height = Kind.Height * Transform.Scale.Y;
        // Its lips are in it.
        return Math.Clamp((Brook.LevelAt(new Vector2(mouth.X, mouth.Z)) - mouth.Y - (0.06f * height)) / (height * BeastMovements.HighestSip), 0, 1);
    }

    /// <summary>Each leg in its turn, the sooner the faster it goes.</summary>
    private void StirWater(float seconds)
    {
        untilRing -= seconds * (1 + MathF.Min(MathF.Abs(speed), 4));
        if (untilRing > 0) { return; }
        untilRing = 0.28f;
        var feet = Renderer.Feet;
        // Whoever drinks stands still: the rings come from its lips.
        bool isMouth = IsIn("Drink") && !wasMouth;
        wasMouth = isMouth;
        if (!isMouth) { nextFoot = (nextFoot + 1) % feet.Length; }
        var place = isMouth ? Vector3.Transform(Mouth.LocalPosition, Renderer.BoneMatrices[Renderer.Skeleton!.IndexOf("Head")] * Renderer.Matrix) : Transform.ToWorld(feet[nextFoot].Place with { Y = 0 });
        float height = Kind.Height * Transform.Scale.Y;
        var at = new Vector2(place.X, place.Z);
        float level = Brook.LevelAt(at);
        // In water a body stays level: where the bank rises, its feet would be in the ground.
        float under = level - (ForestPlan.Made is { } plan ? MathF.Max(place.Y, ForestMap.HeightAt(plan.Field, at)) : place.Y);
        // Lips need not be under water. Where that is shallower, one sees none.
        if (under > (isMouth ? -0.15f * height : 0.13f) && under < height) { WaterRings.Add(place with { Y = level }, height * (isMouth ? 1.7f : 1.3f)); }
    }

    /// <summary>Lifts the feet that would be within somebody's remains, and the body with them.</summary>
    private void StepOnRemains(float seconds)
    {
        var (fore, hind) = (Renderer.Feet[0].Place.Z, Renderer.Feet[^1].Place.Z);
        float part = 1 - MathF.Exp(-9 * seconds);
        Approach(ref foreHeight, HeightBelow(fore));
        Approach(ref hindHeight, HeightBelow(hind));
        Approach(ref ahead, IsIn("Eat") ? WayToMeat() : 0);
        Animator.SetFloat(foreStep, foreHeight / (BeastMovements.HighestStep * Kind.Height));
        Animator.SetFloat(hindStep, hindHeight / (BeastMovements.HighestStep * Kind.Height));
        if (Renderer.Transform.LocalPosition.Z != ahead) { Renderer.Transform.LocalPosition = new Vector3(0, 0, ahead); }

        void Approach(ref float value, float goal)
        {
            value += (goal - value) * part;
            if (MathF.Abs(goal - value) < 0.001f) { value = goal; }
        }
    }

    /// <summary>How far a body of full size has to come forward, or back, to have its teeth in the flank of what lies before it.</summary>
    private float WayToMeat()
    {
        const float Step = 0.06f;
        float mouth = BeastLooks.Of(Kind).Movements.MouthAhead;
        for (float way = -0.9f * mouth; way < 0.6f * mouth; way += Step)
        {
            if (Underfoot.HeightAbove(Transform.ToWorld(new Vector3(0, 0, mouth + way))) > 0.12f) { return way + Step; }
        }
        return 0;
    }

    /// <summary>Of whatever lies under a pair of feet, for a body of full size.</summary>
    private float HeightBelow(float ahead)
    {
        // A dead animal falls down beside it, so that it does not hang in the air when the other has gone.
        // Who eats stands before it.
        if (IsIn("Die") || IsIn("Eat")) { return 0; }
        // On a bear's feet sink in a little, or it would climb like a goat.
        float height = Underfoot.HeightAbove(Transform.ToWorld(new Vector3(0, 0, ahead)));
        return MathF.Min(height / MathF.Max(Transform.Scale.Y, 0.01f), Kind.Height * BeastMovements.HighestStep);
    }
}
