/*
 * Builds a test fish wholly in code: clips from curves, a skeleton of 14 joints, a state
 * controller and a skin. Create puts the controller on an Animator and hangs a child with Mesh's
 * triangles below it, bound to the shared Skeleton. In the controller Bite, Slap and Hurt fall
 * back to Swim at their end, Stunned and Eat last until their flag is cleared, and Die holds until
 * Respawn. Whoever fires Eat must therefore set IsEating too, or the state is left again. The
 * clips and the skeleton are static and shared by the fishes, while a controller is made anew by
 * each call of Controller.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;
using static Shoalkin.Engine.Animation.Condition;

namespace Shoalkin.Engine.Tests;

/// <summary>A small fish that swims, bites, is hurt, eats, is stunned and dies: a body for tests of what animators drive.</summary>
public static class TestFish
{
    /// <summary>
    /// Runs from head to tail, since Swimming takes delay and swing from the index. Static fields
    /// are set in the order of the text, so this must stay above the clips that Swimming builds.
    /// The names must match joints of Skeleton.
    /// </summary>
    private static readonly string[] spine = ["Head", "Chest", "Belly", "Hip", "Stem", "Tail"];

    /// <summary>
    /// The swing is in degrees and is approached towards the tail but not reached: Tail gets 5/6 of
    /// it, 2.5 here and 10 in Swim.
    /// </summary>
    private static readonly AnimationClip idle = Swimming("Idle", seconds: 2, swing: 3);
    private static readonly AnimationClip swim = Swimming("Swim", seconds: 1, swing: 12);

    /// <summary>
    /// Curve keys run from 0 to 1 over the clip, whatever its length. The jaw snaps shut at 0.3,
    /// which is 0.45 s into the bite, just as the lunge is at its furthest; the event is set to the
    /// same moment.
    /// </summary>
    private static readonly AnimationClip bite = new AnimationClip("Bite", 1.5f)
        .Turn("Jaw", pitch: new Curve((0, 0), (0.25f, 40), (0.3f, 0)))
        .Move("Body", z: new Curve((0, 0), (0.3f, 0.4f), (1, 0)))
        .Event(0.3f, "Snap");

    private static readonly AnimationClip slap = new AnimationClip("Slap", 0.5f)
        .Turn("Body", yaw: new Curve((0, 0), (0.3f, 120), (1, 0)));

    private static readonly AnimationClip flinch = new AnimationClip("Flinch", 0.4f)
        .Turn("Chest", yaw: new Curve((0, 0), (0.2f, 25), (1, 0)));

    /// <summary>
    /// The curve ends at the angle it began with, so the loop has no jerk.
    /// </summary>
    private static readonly AnimationClip chew = new AnimationClip("Chew", 0.5f, loop: true)
        .Turn("Jaw", pitch: new Curve((0, 0), (0.5f, 20), (1, 0)));

    /// <summary>
    /// One full sine over the clip: the roll peaks at 15 degrees a quarter of the way in and is
    /// back at 0 where the loop closes.
    /// </summary>
    private static readonly AnimationClip drift = new AnimationClip("Drift", 3, loop: true)
        .Turn("Body", time => new Vector3(0, 0, 15 * MathF.Sin(time * MathF.Tau)));

    /// <summary>
    /// Ends upside down instead of returning to 0; the Die state holds that last pose.
    /// </summary>
    private static readonly AnimationClip rollOver = new AnimationClip("RollOver", 2)
        .Turn("Body", roll: new Curve((0, 0), (1, 180)));

    // In a turn to the right the tail follows on the right.
    private static readonly AnimationClip bend = new AnimationClip("Bend", 1)
        .Turn("Belly", yaw: new Curve((0, 30), (1, -30)))
        .Turn("Stem", yaw: new Curve((0, 30), (1, -30)));

    /// <summary>
    /// The number after each name is the parent's index in this list, with -1 for the root, so a
    /// joint put in the middle shifts the indices after it. Positions are relative to the parent:
    /// the five steps of -0.2 from Belly on put TailTip at z = -1.
    /// </summary>
    public static readonly Skeleton Skeleton = new(
    [
        Joint("Body", -1, 0, 0, 0),
        Joint("Chest", 0, 0, 0, 0.2f),
        Joint("Head", 1, 0, 0, 0.3f),
        Joint("Jaw", 2, 0, -0.1f, 0.1f),
        Joint("LeftEye", 2, -0.1f, 0.1f, 0.1f),
        Joint("RightEye", 2, 0.1f, 0.1f, 0.1f),
        Joint("LeftFin", 1, -0.15f, -0.1f, 0),
        Joint("RightFin", 1, 0.15f, -0.1f, 0),
        Joint("BackFin", 1, 0, 0.2f, 0),
        Joint("Belly", 0, 0, 0, -0.2f),
        Joint("Hip", 9, 0, 0, -0.2f),
        Joint("Stem", 10, 0, 0, -0.2f),
        Joint("Tail", 11, 0, 0, -0.2f),
        Joint("TailTip", 12, 0, 0, -0.2f),
    ]);

    /// <param name="attack">The behaviours of each attack state.</param>
    /// <param name="death">The behaviours of the death state.</param>
    public static AnimationController Controller(Func<StateBehaviour>[]? attack = null, Func<StateBehaviour>[]? death = null) => new(
        "Fish",
        parameters:
        [
            "MovementSpeed", "AbsoluteMovementSpeed", "WalkMultiplier", "AbsoluteWalkMultiplier",
            "SmoothNormalizedMovementSpeed", "SmoothNormalizedRotationSpeed", ("RotationMaxMultiplier", 1),
            "IsStunned", "IsEating", ("AttackSpeed", 1),
        ],
        triggers: ["Bite", "Slap", "TakeDamage", "Eat", "Die", "Respawn"],
        states:
        [
            new("Swim", ClipBlend.Over("MovementSpeed", (0, idle), (3, swim))),
            new("Bite", bite, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("Slap", slap, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("Hurt", flinch, tag: "TakeDamage"),
            new("Eat", chew, tag: "Eat"),
            new("Stunned", drift),
            new("Die", rollOver, holds: true, behaviours: death),
        ],
        transitions:
        [
            new("AnyState", "Bite", 0.1f, When("Bite")),
            new("AnyState", "Slap", 0.1f, When("Slap")),
            new("AnyState", "Hurt", 0.1f, When("TakeDamage")),
            new("AnyState", "Stunned", 0.3f, When("IsStunned")),
            new("AnyState", "Die", 0.2f, When("Die")),
            new("Swim", "Eat", 0.2f, When("Eat")),
            new("Bite", "Swim", 0.1f, AtEnd),
            new("Slap", "Swim", 0.1f, AtEnd),
            new("Hurt", "Swim", 0.2f, AtEnd),
            new("Eat", "Swim", 0.2f, Unless("IsEating")),
            new("Stunned", "Swim", 0.3f, Unless("IsStunned")),
            new("Die", "Swim", 0, When("Respawn")),
            // A revival of one that is alive must not cut its next death short.
            new("Swim", "Swim", 0, When("Respawn")),
        ],
        overlays: [new("SmoothNormalizedRotationSpeed", -1, 1, bend)]);

    /// <summary>A fish in the world, with an animator and a skin: a triangle on each bone.</summary>
    public static Animator Create(AnimationController? controller = null, Transform? parent = null)
    {
        // The template is made for this one call, so two fishes share no controller unless the
        // caller passes the same one.
        var template = new Template("Fish", fish =>
        {
            fish.Add(new Animator { Controller = controller ?? Controller() });
            fish.AddChild("Skin").Add(new SkinnedMeshRenderer { Mesh = Mesh(), Skeleton = Skeleton });
        });
        return template.Create(parent).Get<Animator>();
    }

    /// <summary>One triangle on each bone, 0.1 long and facing up.</summary>
    private static Mesh Mesh()
    {
        var vertices = new List<Vector3>();
        var weights = new List<BoneWeights>();
        // The index is a byte because BoneWeights is given it as one; 14 bones make 42 vertices.
        for (byte bone = 0; bone < Skeleton.Bones.Count; bone++)
        {
            // FromMesh leads from the mesh to the bone, so its inverse holds the bone's resting
            // place in the mesh as its translation. That is enough here, as no joint is turned at
            // rest.
            Matrix4x4.Invert(Skeleton.FromMesh[bone], out var toMesh);
            // The order of the corners matters: z cross x is +y, so the triangle faces up, in line
            // with the normals set below.
            foreach (var corner in new[] { Vector3.Zero, new Vector3(0, 0, 0.1f), new Vector3(0.1f, 0, 0) })
            {
                vertices.Add(toMesh.Translation + corner);
                // The whole weight lies on the first index; the three zeros carry no weight and do
                // not bind to bone 0.
                weights.Add(new BoneWeights(bone, 0, 0, 0, Vector4.UnitX));
            }
        }
        var mesh = new Mesh { Vertices = [.. vertices], BoneWeights = [.. weights], Triangles = new int[vertices.Count], Normals = new Vector3[vertices.Count] };
        Array.Fill(mesh.Normals, Vector3.UnitY);
        // No corner is shared between triangles, so each vertex is used once, in order.
        for (int i = 0; i < mesh.Triangles.Length; i++) { mesh.Triangles[i] = i; }
        return mesh;
    }

    private static Bone Joint(string name, int parent, float x, float y, float z) =>
        new(name, parent, BonePose.Identity with { Position = new Vector3(x, y, z) });

    /// <summary>A wave that runs from head to tail and grows on its way.</summary>
    private static AnimationClip Swimming(string name, float seconds, float swing)
    {
        // The wave repeats after one length of the clip, so it can loop without a seam.
        var clip = new AnimationClip(name, seconds, loop: true);
        for (int i = 0; i < spine.Length; i++)
        {
            // From 0 at the head to 5/6 at the tail, it both scales and delays the wave. In Swim
            // the Head stays still, Belly (1/3) swings 4 degrees and peaks at 1/3 + 1/4 = 7/12 of
            // the clip. Being declared inside the loop, it is captured separately by each lambda;
            // the loop variable itself would read 6 in all of them.
            float place = i / (float)spine.Length;
            clip.Turn(spine[i], time => new Vector3(0, swing * place * MathF.Sin((time - place) * MathF.Tau), 0));
        }
        return clip;
    }
}
