/*
 * Runs a wolf and its pack through fights, walks and the deaths of their enemies, and measures how
 * much their bodies run into each other. Each test hands Watch.Look to the simulation as a
 * callback, or calls it from one, and asserts on the sums afterwards. Watch keeps its state from
 * look to look: how long each pair has been in each other, and where each body was. It takes a
 * look for a thirtieth of a second, so it has to be called once a frame.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf, its pack and its enemies in long fights: who looks on sees whole animals, and no head in a belly.</summary>
public class BodiesInTheForestTests(ITestOutputHelper output) : WorldTest
{
    private const int Seconds = 20;

    /// <summary>Now and then one of the pack gets wedged between others: a few fights say little.</summary>
    private const int FightsEach = 10;

    private static readonly (string Kind, int Count)[] enemies = [("Boar", 1), ("Bear", 1), ("Stag", 1), ("Goat", 2), ("Lynx", 2), ("Fox", 3)];

    /// <param name="cubs">Grown ones, who fight beside the wolf and its mate.</param>
    [Theory]
    [InlineData(0, WolfFighter.Manner.Hold)]
    [InlineData(0, WolfFighter.Manner.Well)]
    [InlineData(3, WolfFighter.Manner.Hold)]
    [InlineData(3, WolfFighter.Manner.Well)]
    public void Nobody_stands_in_another(int cubs, WolfFighter.Manner manner)
    {
        var duel = new WolfDuel(level: 10, cubs: cubs);
        foreach (var (kind, count) in enemies)
        {
            // A new watch for each kind, so that one that does well cannot make up for one that
            // does badly.
            var watch = new Watch();
            for (int seed = 1; seed <= FightsEach; seed++) { duel.Spar(manner, seed, kind, count, Seconds, watch.Look); }
            output.WriteLine($"{count} {kind}: {watch}");
            // Longest allows 23 looks in a row, as 24 / 30 is already 0.8. Jitter is a sum over
            // the ten fights, so its limit of 40 m is 4 m for each.
            Assert.True(watch.Share < 0.1f && watch.Longest < 0.8f && watch.Jitter < 4 * FightsEach, $"{kind}: {watch}");
        }
    }

    /// <summary>At each turn they change sides.</summary>
    [Fact]
    public void On_its_ways_the_pack_runs_side_by_side()
    {
        _ = new WolfDuel(level: 10, cubs: 4);
        var random = new Random(1);
        var watch = new Watch(inPeace: true);
        for (int way = 0; way < 100; way++)
        {
            var goal = new Vector3(random.Next(-40, 41), 0, random.Next(-40, 41));
            Wilds.Run(1 + (random.NextSingle() * 3), () =>
            {
                // The heading is worked out anew in each call, as the way to the goal changes
                // while the wolf runs.
                WolfWalker.Head(goal - Wilds.Wolf.Transform.Position);
                watch.Look();
            });
        }
        WolfWalker.Stop();
        output.WriteLine($"{watch}");
        Assert.True(watch.Share < 0.015f && watch.Longest < 0.6f, $"{watch}");
    }

    /// <summary>A beaten bear fell onto whoever stood at its side.</summary>
    [Fact]
    public void Whoever_is_beaten_falls_beside_the_others()
    {
        var duel = new WolfDuel(level: 10, cubs: 3);
        var watch = new Watch(inPeace: true);
        foreach (var (kind, count) in enemies.Where(static one => one.Kind != "Stag"))
        {
            for (int seed = 1; seed <= FightsEach; seed++)
            {
                // Set anew before each fight. Until then the callback does nothing; after it,
                // whoever is still alive is felled, and only then does the watch look.
                float end = Time.Now + 10;
                duel.Spar(WolfFighter.Manner.Hold, seed, kind, count, 10, () =>
                {
                    if (Time.Now < end) { return; }
                    foreach (var enemy in EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static one => one is { IsEnemy: true, DamageTaker.IsAlive: true })) { enemy.DamageTaker.Die(withAnimation: true); }
                    watch.Look();
                });
            }
        }
        output.WriteLine($"{watch}");
        Assert.True(watch.Share < 0.07f, $"{watch}");
    }

    private sealed class Watch(bool inPeace = false)
    {
        private readonly Dictionary<(SkinnedMeshRenderer, SkinnedMeshRenderer), int> since = [];
        private readonly Dictionary<SkinnedMeshRenderer, (Vector3 Place, Vector3 Step)> last = [];
        private int frames;
        private int crowded;

        /// <summary>Of the time in which anybody stands in anybody.</summary>
        public float Share => crowded / (float)Math.Max(frames, 1);

        /// <summary>Seconds for which two of them do so.</summary>
        public float Longest { get; private set; }

        /// <summary>Metres that somebody goes only to be back in the next frame.</summary>
        public float Jitter { get; private set; }

        public override string ToString() => $"{Share:P1} of {frames} pictures show somebody in another, the longest for {Longest:0.0} s, and {Jitter:0.0} metres of jitter.";

        public void Look()
        {
            // Looks count only in combat, or with inPeace only out of it. The others do not add to
            // frames either, so Share is a part of the looks that matter.
            if (PlayerSpawner_Legacy.Player is not { } wolf || wolf.DamageDealer.IsInCombat == inPeace) { return; }
            frames++;
            // Injured members of the family are left out. Dead enemies are in only with inPeace,
            // which is what the test of the beaten ones needs.
            SkinnedMeshRenderer[] bodies =
            [
                wolf.MeshRenderer!,
                .. FamilySpawner_Legacy.Required.SpawnedFamily.Where(static one => !one.DamageTaker.IsInjured).Select(static one => one.MeshRenderer),
                .. EnemySpawner_Legacy.Required.SpawnedNPCs.Where(one => inPeace || one.DamageTaker.IsAlive).Select(static one => one.MeshRenderer),
            ];
            bool isCrowded = false;
            for (int i = 0; i < bodies.Length; i++)
            {
                WatchSteps(bodies[i]);
                for (int j = 0; j < i; j++)
                {
                    var pair = (bodies[i], bodies[j]);
                    // One may have its head in the other without the reverse, so both ways are
                    // tried. 12 looks in a row make 0.4 s, and one look apart sets the pair back
                    // to 0.
                    since[pair] = SticksIn(bodies[i], bodies[j]) || SticksIn(bodies[j], bodies[i]) ? since.GetValueOrDefault(pair) + 1 : 0;
                    isCrowded |= since[pair] > 0;
                    Longest = MathF.Max(Longest, since[pair] / 30f);
                }
            }
            if (isCrowded) { crowded++; }
        }

        private void WatchSteps(SkinnedMeshRenderer body)
        {
            var place = body.Transform.Position;
            // A body seen for the first time gets its own place as the one before, so its step is
            // zero and adds no jitter.
            var before = last.GetValueOrDefault(body, (place, default));
            var step = place - before.Place;
            // Only a step against the last one counts, and of the two the shorter: 0.05 m ahead
            // and then 0.03 m back add 0.03 m.
            if (Vector3.Dot(step, before.Step) < 0) { Jitter += MathF.Min(step.Length(), before.Step.Length()); }
            last[body] = (place, step);
        }

        /// <summary>Any part of its spine is within the other's trunk.</summary>
        private static bool SticksIn(SkinnedMeshRenderer one, SkinnedMeshRenderer other)
        {
            if ((one.WorldBounds.Center - other.WorldBounds.Center).IsLonger(5)) { return false; }
            var hips = PlaceOf(other, "Hips");
            var trunk = PlaceOf(other, "Neck") - hips;
            float girth = other.LocalBounds.Extents.X * other.Transform.Scale.X * 0.9f;
            // The trunk is a capsule from hips to neck, and the clamp keeps the nearest point
            // between the two. With a trunk of 1 m and a girth of 0.27 m, a head 0.6 m along and
            // 0.2 m aside is inside; at 1.5 m along it is measured from the neck, 0.54 m away, and
            // is outside.
            return Array.Exists(["Head", "Neck", "Chest", "Body", "Hips"], bone =>
            {
                var way = PlaceOf(one, bone) - hips;
                return (way - (trunk * Math.Clamp(Vector3.Dot(way, trunk) / trunk.LengthSquared(), 0, 1))).IsShorter(girth);
            });
        }

        private static Vector3 PlaceOf(SkinnedMeshRenderer body, string name)
        {
            var bones = body.Skeleton!.Bones;
            int bone = body.Skeleton.IndexOf(name);
            var atRest = Vector3.Zero;
            // Adds up the offsets from the bone to its root, whose parent is below zero. Turns at
            // rest are not taken into account, so the sum is right only for bones that have none.
            // The bone's matrix then moves that place from rest to the present pose.
            for (int i = bone; i >= 0; i = bones[i].Parent) { atRest += bones[i].Rest.Position; }
            return body.Transform.ToWorld(Vector3.Transform(atRest, body.BoneMatrices[bone]));
        }
    }
}
