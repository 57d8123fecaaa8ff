/*
 * Checks the bodies of all species and the movements they make. Most tests create a CreatureBody,
 * drive its Animator by triggers, switches or a direct Play, let frames pass, and then bake the
 * renderer's mesh to see where the vertices have gone. Baked vertices keep the order of the mesh
 * at rest, so one index means the same spot of skin in both. Heads point towards positive Z. The
 * last tests compare the tables of species and blows with the texts and clips they need.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Game.Tests;

public class SpeciesTests : WorldTest
{
    /// <summary>
    /// Writes its name into the shared list whenever its state is entered, so the list tells the
    /// order of events.
    /// </summary>
    private sealed class Witness(List<string> seen, string name) : StateBehaviour
    {
        public override void OnEnter(Animator animator, StateInfo state) => seen.Add(name);
    }

    public static TheoryData<string> Everybody => [.. Cast.All.Select(species => species.Id)];

    public static TheoryData<string> Kinds => [.. Cast.Heroes.Concat(Cast.Wild).Select(species => species.Id)];

    [Theory]
    [MemberData(nameof(Everybody))]
    public void A_body_can_be_drawn(string id)
    {
        var looks = Looks.Of(Named(id));
        Assert.InRange(looks.Mesh.Triangles.Length / 3, 800, 2500);
        Assert.InRange(looks.DistantMesh.Triangles.Length / 3, 100, 800);
        foreach (var mesh in new[] { looks.Mesh, looks.DistantMesh })
        {
            // A centimetre of room on each side keeps rounding from failing the vertices that
            // define the bounds.
            var room = Bounds.Between(mesh.Bounds.Min - new Vector3(0.01f), mesh.Bounds.Max + new Vector3(0.01f));
            Assert.All(mesh.Vertices, vertex => Assert.True(room.Contains(vertex), $"{vertex}"));
            Assert.All(mesh.Normals, normal => Assert.InRange(normal.Length(), 0.99f, 1.01f));
            Assert.All(mesh.TextureCoordinates, place => Assert.True(place is { X: >= 0 and <= 1, Y: >= 0 and <= 1 }, $"{place}"));
            Assert.All(mesh.BoneWeights, weights =>
            {
                // The dot product with ones is the sum of the weights; a sum other than 1 would
                // shrink or stretch the skin.
                Assert.InRange(Vector4.Dot(weights.Weights, Vector4.One), 0.99f, 1.01f);
                Assert.True(Math.Max(Math.Max(weights.Bone0, weights.Bone1), weights.Bone2) < looks.Skeleton.Bones.Count);
            });
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void An_attack_reaches_farthest_when_the_hit_counts(string id)
    {
        var body = Create(Named(id));
        // Has to be measured before the first Play, while the body is still at rest.
        float atRest = Reach(body);
        foreach (string attack in CreatureController.Attacks)
        {
            float AtTime(float time)
            {
                body.Animator.Play(attack, time);
                return Reach(body);
            }
            // The moment at which the hit counts depends on whether the species is quick.
            float atHit = AtTime(body.Species.IsQuick ? 0.3f : Movements.WildHit);
            // For a body 2 long, the hit must reach at least 0.2 beyond rest, and no other moment
            // of the attack may reach 0.12 beyond the hit.
            Assert.True(atHit > atRest + (0.1f * body.Species.Length), $"{attack}: {atHit} after {atRest}");
            for (float time = 0.05f; time < 1; time += 0.05f) { Assert.True(AtTime(time) < atHit + (0.06f * body.Species.Length), $"{attack} at {time}: {AtTime(time)}, not {atHit}"); }
        }
    }

    [Theory]
    [InlineData("Bite", "Attack")]
    [InlineData("Ram", "Attack")]
    [InlineData("TailSlap", "Attack")]
    [InlineData("TakeDamage", "TakeDamage")]
    [InlineData("Eat", "Eat")]
    [InlineData("DangerGrowl", "")]
    public void A_trigger_leads_into_a_movement_and_back(string trigger, string tag)
    {
        var animator = Create(Cast.Heroes[0]).Animator;
        // Set for every trigger and cleared again before the way back is checked, so that the same
        // steps serve eating as well as attacks.
        animator.SetBool("IsEating", true);
        animator.SetTrigger(trigger);
        Frames(20);
        // States bear the name of the trigger that leads to them.
        Assert.Equal(trigger, animator.CurrentState.State!.Name);
        Assert.Equal(tag, animator.CurrentState.State.Tag);
        animator.SetBool("IsEating", false);
        Frames(100);
        Assert.Equal("Idle", animator.CurrentState.State!.Name);
    }

    [Fact]
    public void The_game_hears_of_attacks_deaths_and_idling()
    {
        var seen = new List<string>();
        var controller = CreatureController.Make(
            WildKinds.Bannerfish,
            attack: [() => new Witness(seen, "attack")],
            death: [() => new Witness(seen, "death")],
            extraIdle: [() => new Witness(seen, "extra idle")]);
        var animator = Create(WildKinds.Bannerfish, controller).Animator;
        animator.SetTrigger("Ram");
        Frames(100);
        // Nothing is triggered during this long wait; it is there for the extra idling to set in
        // by itself.
        Frames(1200);
        animator.SetTrigger("Die");
        Frames(200);
        // A dead body must answer neither to an attack nor to being stunned.
        animator.SetTrigger("Bite");
        animator.SetBool("IsStunned", true);
        Frames(100);
        // Distinct keeps the first of each name in order, so repeated idling does no harm. It
        // would also hide a second attack, which is why the state is checked as well.
        Assert.Equal(["attack", "extra idle", "death"], seen.Distinct());
        Assert.Equal("Die", animator.CurrentState.State!.Name);

        animator.SetBool("IsStunned", false);
        // The bite asked for during death may still be pending and could start an attack as soon
        // as the body lives again.
        animator.ResetTrigger("Bite");
        animator.SetTrigger("Respawn");
        Frames(2);
        Assert.Equal("Idle", animator.CurrentState.State!.Name);
    }

    /// <summary>Of a pale belly nobody could tell who it was.</summary>
    [Fact]
    public void The_dead_hang_head_down_and_show_their_backs()
    {
        var body = Create(WildKinds.Shark);
        // Remembers the top of the back by its index, to find the same spot again in the dead
        // body.
        int back = HighestVertex(body.Renderer.Mesh!);
        body.Animator.SetTrigger("Die");
        body.Animator.Advance(5);
        var dead = body.Renderer.Bake().Vertices;
        float middle = dead.Average(static vertex => vertex.Y);
        Assert.True(dead[back].Y > middle);
        // The foremost vertex belongs to the head, which has to hang below the average height.
        Assert.True(dead.MaxBy(static vertex => vertex.Z).Y < middle);
    }

    [Fact]
    public void A_body_bends_into_its_turn()
    {
        var body = Create(WildKinds.Shark);
        for (int i = 0; i < 60; i++)
        {
            // Turns by 2 degrees in each frame, up to 118, towards positive X, which is the right.
            body.Transform.Rotation = Angles.FromEuler(0, i * 2);
            Frames(1);
        }
        var bent = body.Renderer.Bake().Vertices;
        var straight = body.Renderer.Mesh!.Vertices;
        // Parts are chosen by their place in the straight body, since the bent one has moved them;
        // the result is their average sideways position.
        float Shift(Func<float, bool> isPart) => bent.Where((_, i) => isPart(straight[i].Z)).Average(vertex => vertex.X);
        float length = body.Species.Length;
        // Both ends must lie farther right than the middle, so the body forms an arc. A body that
        // is merely shifted or tilted would fail one of the two checks.
        Assert.True(Shift(z => z > length * 0.42f) > Shift(z => MathF.Abs(z) < length * 0.1f), "the head leads to the right");
        Assert.True(Shift(z => z < -length * 0.42f) > Shift(z => MathF.Abs(z) < length * 0.1f), "the tail follows on the right");
    }

    [Fact]
    public void A_child_has_a_larger_head()
    {
        var body = Create(Cast.Heroes[0]);
        var rest = body.Renderer.Mesh!.Vertices;
        // Half the width of the head divided by the length of the body. Scaling everything evenly
        // leaves this ratio as it is, so a rise can't come from the smaller scale alone.
        float HeadShare()
        {
            // The body needs a frame to take notice of a changed scale.
            Frames(1);
            var vertices = body.Renderer.Bake().Vertices;
            float head = vertices.Where((_, i) => rest[i].Z > body.Species.Length * 0.35f).Select(vertex => vertex.X).Max();
            return head / Bounds.Around(vertices).Size.Z;
        }
        float grownUp = HeadShare();
        body.Transform.LocalScale = new Vector3(0.4f);
        Assert.True(HeadShare() > grownUp * 1.3f);
    }

    [Fact]
    public void A_creature_becomes_its_champion_without_losing_its_movement()
    {
        foreach (var champion in Cast.Champions)
        {
            // Starts as the ordinary creature, so each champion must have a Kin.
            var body = Create(champion.Kin!);
            var usual = body.Renderer.Mesh;
            body.IsChampion = true;
            Assert.NotSame(usual, body.Renderer.Mesh);
            Assert.Same(Looks.Of(champion).Skeleton, body.Renderer.Skeleton);
        }
    }

    [Fact]
    public void The_light_around_a_lamp_goes_where_the_head_goes()
    {
        var body = Create(Named("Anglerfish"));
        // The bite takes the head out of its place at rest, so a light that stayed behind would be
        // noticed.
        body.Animator.Play("Bite", 0.3f);
        Frames(1);
        var light = body.Renderer.Transform.FindChild("Halo")!.LocalPosition;
        var nearest = body.Renderer.Bake().Vertices.MinBy(vertex => Vector3.Distance(vertex, light));
        Assert.True(Vector3.Distance(nearest, light) < 0.07f, $"{nearest}, not {light}");
    }

    /// <summary>
    /// Sends an upright line through the mesh at each point of a grid and collects the surfaces it
    /// meets. The topmost must face up and the lowest down; otherwise one would look through a hole
    /// at the inside of the far skin.
    /// </summary>
    [Fact]
    public void Nobody_looks_into_a_ray_from_above_or_below()
    {
        var mesh = Looks.Of(Named("Stingray")).Mesh;
        for (float x = 0.03f; x < 0.8f; x += 0.05f)
        {
            for (float z = 0.1f; z < 1.3f; z += 0.05f)
            {
                var met = new List<(float Height, bool LooksUp)>();
                for (int i = 0; i < mesh.Triangles.Length; i += 3)
                {
                    var (a, b, c) = (mesh.Vertices[mesh.Triangles[i]], mesh.Vertices[mesh.Triangles[i + 1]], mesh.Vertices[mesh.Triangles[i + 2]]);
                    var (ofC, ofA, ofB) = (Side(a, b), Side(b, c), Side(c, a));
                    // Mixed signs mean that the point lies outside the triangle. Either sign alone
                    // is inside, because triangles facing up and down run round in opposite
                    // directions.
                    if (MathF.Min(ofA, MathF.Min(ofB, ofC)) < 0 && MathF.Max(ofA, MathF.Max(ofB, ofC)) > 0) { continue; }
                    // Each corner's height counts by the area opposite to it, which gives the
                    // height of the triangle at this point.
                    met.Add((((a.Y * ofA) + (b.Y * ofB) + (c.Y * ofC)) / (ofA + ofB + ofC), Vector3.Cross(b - a, c - a).Y > 0));
                }
                // Beyond the outline of the ray there is nothing to check.
                if (met.Count == 0) { continue; }
                // Tuples compare by height first. At equal heights true comes after false, so Max
                // prefers the surface that looks up and Min the one that looks down.
                Assert.True(met.Max().LooksUp && !met.Min().LooksUp, $"a hole at {x}, {z}");

                // Twice the signed area between an edge and the point, seen from above; its sign
                // tells on which side the point lies.
                float Side(Vector3 from, Vector3 to) => ((to.X - from.X) * (z - from.Z)) - ((to.Z - from.Z) * (x - from.X));
            }
        }
    }

    [Fact]
    public void Everybody_has_a_name_and_every_hero_a_story() => Wording.AssertComplete(
    [
        .. Cast.Wild.Select(species => $"Enemies/{species.Id}"),
        .. WildLife.Kinds.Where(kind => kind.LivesFrom > 1).Select(kind => $"Hints/{kind.Species.Id}"),
        .. ForestSquads.Kinds.Select(kind => $"Enemies/{kind.Id}"),
        .. Cast.Heroes.SelectMany(species => new[] { $"Skins/{species.Id}_1Name", $"Skins/{species.Id}_2Description", $"Skins/{species.Id}_3Effect" }),
    ]);

    [Fact]
    public void Every_blow_has_its_movement_and_a_hint_how_to_escape_it()
    {
        foreach (var kind in WildLife.Kinds)
        {
            string[] movements = [.. Looks.Of(kind.Species).Movements.Attacks.Select(static clip => clip.Name)];
            // A blow can lead to a next one, and each in the chain needs a clip named like its
            // trigger.
            for (var blow = kind.Blow; blow is not null; blow = blow.Next)
            {
                Assert.True(movements.Contains(blow.Trigger), $"The {kind.Species.Id} strikes by \"{blow.Trigger}\", for which Movements.cs has no clip: there are {string.Join(", ", movements)}.");
            }
        }
        Wording.AssertComplete(WildLife.Kinds.Where(static kind => kind.Blow is not null).Select(static kind => $"Hints/{kind.Blow!.Trigger}"));
    }

    /// <summary>
    /// Single throws if an id is unknown or given twice.
    /// </summary>
    private static Species Named(string id) => Cast.All.Single(species => species.Id == id);

    /// <summary>
    /// Uses the usual controller of the species unless a test brings its own, and lets one frame
    /// pass before handing the body over.
    /// </summary>
    private static CreatureBody Create(Species species, AnimationController? controller = null)
    {
        var body = CreatureBody.AddTo(new SceneObject(species.Id), species, controller ?? CreatureController.Make(species));
        Frames(1);
        return body;
    }

    /// <summary>
    /// The farthest that any vertex gets forwards in the present pose.
    /// </summary>
    private static float Reach(CreatureBody body) => body.Renderer.Bake().Vertices.MaxBy(vertex => vertex.Z).Z;

    private static int HighestVertex(Mesh mesh) => Enumerable.Range(0, mesh.Vertices.Length).MaxBy(i => mesh.Vertices[i].Y);
}
