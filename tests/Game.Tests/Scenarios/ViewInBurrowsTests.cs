/*
 * Measures, burrow by burrow, for how long the camera's eye is in the earth while the wolf is
 * driven about by keys. Each of 25 rounds puts it back in the middle with another heading, then
 * runs five legs. Look is handed to Wilds.Run and adds to the two sums, which begin anew with each
 * plan, so a good burrow cannot make up for a bad one.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody runs to and fro in a burrow, and towards the camera as well.</summary>
public class ViewInBurrowsTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 30f;

    private static readonly KeyCode[][] ways = [[KeyCode.S], [KeyCode.W], [KeyCode.S, KeyCode.A], [KeyCode.A], [KeyCode.S, KeyCode.D], [KeyCode.D], []];

    /// <summary>A third of the time one looked out of the wall, and saw it cut open.</summary>
    [Fact]
    public void The_eye_seldom_gets_into_the_earth()
    {
        Wilds.EnterForest(3);
        Clearing.SkipIntroduction();
        Wilds.Run(2);
        var random = new Random(5);
        var wolf = Wilds.Wolf;
        foreach (var plan in Burrows.Plans)
        {
            float all = 0, inEarth = 0;
            for (int round = 0; round < 25; round++)
            {
                foreach (var squad in Wilds.Enemies.SpawnDatas.ToArray()) { Wilds.Enemies.Destroy(squad); }
                var middle = new Vector3(plan.Place.X, 0, plan.Place.Y);
                middle.Y = Terrain.Active.Current!.HeightAt(middle) + 0.5f;
                // Headings go 0, 25, 50 and so on; past 360 they wrap without repeating one, as
                // round 15 gives 375, which is 15.
                wolf.Movement.Teleport(middle, Angles.FromEuler(0, round * 25));
                wolf.Graphic.UpdateTransformInstantly();
                wolf.PersonCamera.Teleport();
                for (int leg = 0; leg < 5; leg++)
                {
                    // The first leg is S alone. Later ones draw any entry, the empty one too,
                    // which stands still.
                    var keys = ways[leg == 0 ? 0 : random.Next(ways.Length)];
                    Array.ForEach(keys, Keys.Press);
                    Wilds.Run(0.7f + (2 * random.NextSingle()), Look, FrameTime);
                    Array.ForEach(keys, Keys.Release);
                }

                void Look()
                {
                    // Time spent well outside the burrow counts in neither sum.
                    if ((wolf.Transform.Position - middle).IsLonger(plan.Size * 1.3f)) { return; }
                    all += FrameTime;
                    inEarth += Camera.Main!.InRock * FrameTime;
                }
            }
            string found = $"{plan.Name}: of {all:0} s the eye is in the earth for {inEarth:0.0}.";
            output.WriteLine(found);
            // A total of 60 s allows less than 16.8 s in the earth; a shorter one proves too
            // little and fails.
            Assert.True(all > 60 && inEarth < all * 0.28f, found);
        }
    }
}
