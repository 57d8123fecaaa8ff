/*
 * Checks the shape of rocks by asking for signed distances, which are negative inside the stone
 * and positive outside. One test climbs the free-standing chimneys and probes their core and their
 * surroundings; the other measures how far the sides of broken boulders bulge between two heights.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class RockMassTests
{
    /// <summary>The weather made slabs, blades and floating stones of them.</summary>
    [Fact]
    public void Chimneys_stand_upright_and_round()
    {
        var ground = GroundShape.Make();
        var rock = new RockMass(ground, [.. Vents.Stones(ground)]);
        int seen = 0;
        foreach (var chimney in Vents.Stones(ground))
        {
            // The foot lies on the ground below the middle of the chimney's bounds, and all
            // heights below are counted from it.
            var foot = chimney.Bounds.Center with { Y = rock.GroundAt(chimney.Bounds.Center) };
            // The others are part of walls.
            if (rock.ColumnAt(foot) is { Inwards: > -5 } or { Steepness: > 0 }) { continue; }
            seen++;
            // The climb ends 0.6 m below the top of the bounds, so the rounded or broken tip is
            // not asked to be solid.
            for (float height = 0.5f; foot.Y + height < chimney.Bounds.Max.Y - 0.6f; height += 0.3f)
            {
                var core = foot + new Vector3(0, height, 0);
                Assert.True(rock.DistanceTo(core) < 0, $"There is a hole {height} m above {foot}.");
                for (int turn = 0; turn < 8; turn++)
                {
                    var (sin, cos) = MathF.SinCos(turn * MathF.Tau / 8);
                    var beside = core + (new Vector3(sin, 0, cos) * 3);
                    // Where the ground rises beside the chimney, a place near or below it says
                    // nothing about how wide the chimney is.
                    if (beside.Y < rock.GroundAt(beside) + 1) { continue; }
                    Assert.True(rock.DistanceTo(beside) > 0, $"It reaches from {foot} to {beside}.");
                }
            }
        }
        // Without a lower limit the test would pass if every chimney were skipped above.
        Assert.InRange(seen, 5, 13);
    }

    /// <summary>With flat sides they looked sawn off.</summary>
    [Fact]
    public void Broken_boulders_bulge_on_all_sides()
    {
        for (int place = 0; place < 50; place++)
        {
            var middle = new Vector3(place * 7, 0, place * 3);
            var boulder = new Boulder(middle, new Vector3(4, 3, 3)) { IsBroken = true };
            for (int yaw = 0; yaw < 360; yaw += 15)
            {
                // Between two places of its skin, one above the other.
                var (low, high) = (SkinAt(-0.8f), SkinAt(0.8f));
                // On a flat side the point halfway between two places of the skin lies on the skin
                // too, at distance 0. Only a bulging side has it inside, here by more than 3 cm.
                float depth = boulder.DistanceTo((low + high) / 2);
                Assert.True(depth < -0.03f, $"It is flat at {yaw} degrees from {middle}.");

                Vector3 SkinAt(float height)
                {
                    var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, yaw));
                    float far = 0;
                    // Walks outwards from the upright axis in steps of 1 cm to the first place
                    // that is no longer inside, so the skin is found to within a centimetre.
                    while (boulder.DistanceTo(middle + new Vector3(0, height, 0) + (way * far)) < 0) { far += 0.01f; }
                    return middle + new Vector3(0, height, 0) + (way * far);
                }
            }
        }
    }
}
