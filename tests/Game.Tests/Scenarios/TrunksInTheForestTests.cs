/*
 * Runs the wolf straight at 200 randomly chosen tree trunks and measures how long it stands still
 * at each. A candidate counts only if its start is free and HasWay finds a short path past the
 * trunk; otherwise another is drawn. Run then does the two seconds of running and returns the time
 * without headway, from which the test makes its average and its list of stuck runs. With a chest,
 * the wolf begins close to the trunk and hemmed in at its right.
 */
using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody holds the key to run on, though something small is in the way.</summary>
public class TrunksInTheForestTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 30f;

    /// <summary>
    /// Used again for each candidate; HasWay fills it and reads the result at once.
    /// </summary>
    private readonly NavPath path = new();

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <param name="hasChest">It stands at the trunk already, with a chest at its side that it has dug out there.</param>
    [Theory]
    [Seeds(1, false)]
    [Seeds(1, true)]
    public void The_wolf_gets_round_trees_and_chests(bool hasChest, int seed)
    {
        Wilds.EnterForest(seed);
        Clearing.SkipIntroduction();
        PlayerManager_Legacy.Required.deadpool = true;
        Wilds.Run(1);
        var random = new Random(seed);
        var stuck = new List<string>();
        var trunks = Scenes.FindAll<CapsuleCollider>().FindAll(static one => one.Transform.Parent?.Name == "Trunks");
        // Trunks in the outermost 10 m are left out.
        trunks.RemoveAll(static one => ForestMap.DistanceFromMiddle(new Vector2(one.Transform.Position.X, one.Transform.Position.Z)) > ForestMap.Reach - 10);
        int runs = 0;
        float stood = 0;
        while (runs < 200)
        {
            var trunk = trunks[random.Next(trunks.Count)];
            // Up to 0.2 m to either side of the trunk's middle, in steps of 0.1, so that not every
            // run meets it head on.
            float yaw = random.Next(360), aside = random.Next(-2, 3) * 0.1f;
            var way = Vector3.UnitZ.Rotate(yaw, Vector3.UnitY);
            var right = Vector3.Cross(Vector3.UnitY, way);
            var goal = OnGround(trunk.Transform.Position + (right * aside));
            var start = OnGround(goal - (way * (hasChest ? trunk.Radius + 0.5f : 2.5f)));
            // The sphere is smaller with a chest because the start is then only half a metre from
            // the bark. A rejected start does not raise runs, so the loop goes on until 200 have
            // really been played.
            if (Physics.AnyInSphere(start + new Vector3(0, 0.7f, 0), hasChest ? 0.1f : 0.45f, Layers.Solid) || !HasWay(start, OnGround(goal + (way * 3)))) { continue; }
            var chest = hasChest ? ChestLooks.Chest.Create(null, OnGround(start + (right * ((ChestMeshes.Width / 2) + 0.4f))), Angles.Look(way)) : null;
            float still = Run(start, way);
            chest?.Destroy();
            runs++;
            stood += still;
            if (still > 1.2f) { stuck.Add($"trunk of {trunk.Radius:0.00} m at {trunk.Transform.Position:0.0}, {yaw}°, {aside} m aside: stands {still:0.0} s, ends at {Wolf.Transform.Position:0.0}"); }
        }
        output.WriteLine($"Stands for {stood / runs:0.00} s on average.");
        stuck.ForEach(output.WriteLine);
        // Between steep banks there may be no other way.
        Assert.InRange(stuck.Count, 0, 2);
    }

    private static Vector3 OnGround(Vector3 place) => place with { Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) };

    /// <summary>
    /// From 2.5 m before the trunk to 3 m behind it is 5.5 m on level ground, so a limit of 8
    /// allows for a modest detour only. The end is compared as well, since it may differ from the
    /// place asked for.
    /// </summary>
    private bool HasWay(Vector3 from, Vector3 to) =>
        Navigation.FindPath(from, to, 1 << NavAreas.Walkable, path) && path.Status == PathStatus.Complete && path.Length < 8 && Vector3.Distance(path.End, to) < 1;

    /// <returns>For how long it makes no headway, seconds.</returns>
    private static float Run(Vector3 start, Vector3 way)
    {
        Wolf.Movement.TeleportAndGround(start + Vector3.UnitY, Angles.Look(way));
        Wolf.Graphic.UpdateTransformInstantly();
        Wolf.PersonCamera.Teleport();
        // Nobody falls asleep on the way.
        PlayerManager_Legacy.Required.sleepTimer = 500;
        Wilds.Run(0.1f);
        float still = 0;
        var before = start;
        Wilds.Run(2, () =>
        {
            var place = Wolf.Transform.Position;
            // FrameTime serves as a length here: less than 1/30 m in 1/30 s is slower than 1 m/s.
            // Height is left out, so sliding up or down on the spot is no headway.
            still += ((place - before) with { Y = 0 }).IsShorter(FrameTime) ? FrameTime : 0;
            before = place;
            WolfPilot.RunAhead();
        });
        WolfPilot.Stop();
        return still;
    }
}
