/*
 * Checks how the player keeps its height above the ground: rising, staying, sinking back, and
 * passing cliffs, roofs and ridges. PlaceOn takes the height of the ground as a function of x and
 * z, and Swim then runs for the given seconds with the given push. Tests that change Config do so
 * before PlaceOn.
 */
namespace Shoalkin.Game.Tests;

public class DepthTests : SwimTest
{
    private float Height => Model.CurGroundOffset;

    [Fact]
    public void It_rises_to_its_greatest_height_stays_a_while_and_sinks_back()
    {
        PlaceOn((_, _) => 5);
        // The last argument is a number of decimal places, not a tolerance.
        Assert.Equal(1, Height, 2);

        float highest = 0;
        for (int i = 0; i < 90; i++)
        {
            Swim(1 / 60f, up: 1);
            highest = MathF.Max(highest, Position.Y);
        }
        // Ground at 5 and a greatest offset of 3 make 8; the highest value is checked too, so that
        // overshooting and falling back would show.
        Assert.Equal(8, highest, 2);
        Assert.Equal(8, Position.Y, 2);

        Swim(2.9f);
        Assert.Equal(8, Position.Y, 2);
        Swim(1.5f);
        Assert.Equal(6, Position.Y, 2);
    }

    [Fact]
    public void Let_go_half_way_it_stops_soon_and_stays_there()
    {
        PlaceOn((_, _) => 5);
        Swim(0.4f, up: 1);
        Swim(0.5f);
        float height = Height;
        Assert.InRange(height, 1.5f, 2.9f);
        Swim(2);
        Assert.Equal(height, Height, 3);
        Swim(1, up: -1);
        Assert.Equal(1, Height, 2);
    }

    [Fact]
    public void Beyond_a_cliff_it_swims_on_for_a_while_before_it_goes_down()
    {
        PlaceOn((_, z) => z > 6 ? 5 : 20);
        Swim(0.5f, up: 1);
        Swim(1.7f, ahead: 1);
        float height = Position.Y;
        Assert.True(Position.Z > 8);

        Swim(1);
        Assert.Equal(height, Position.Y, 3);
        Swim(5);
        Assert.Equal(6, Position.Y, 2);
    }

    [Fact]
    public void Only_whole_metres_per_second_count()
    {
        Config.maxAscendSpeed = new ModChar(4.9f);
        Config.groundOffsetRange = new FloatRange(1, 30);
        PlaceOn((_, _) => 5);
        Swim(1, up: 1);
        // 4.9 counts as 4 and is not rounded up to 5. The range up to 30 keeps the player from
        // reaching its top within this second.
        Assert.Equal(4, Movement.CurVerticalSpeed, 2);
    }

    [Fact]
    public void A_thin_roof_is_no_ground_to_rise_above()
    {
        Config.foresight = 0.35f;
        PlaceOn((_, _) => 5);
        // The underside is 1.1 above the player, so there is just room to pass below.
        AddWall(Position + new Vector3(0, 1.3f, 6), new Vector3(30, 0.4f, 8));
        while (Position.Z < 12)
        {
            Swim(1 / 60f, ahead: 1);
            Assert.Equal(6, Position.Y, 2);
        }
    }

    /// <summary>Up a slope, over a ridge, down a slope, and over a rock.</summary>
    [Fact]
    public void Over_uneven_ground_it_glides()
    {
        (Config.foresight, Config.stopDeceleration) = (0.35f, 30);
        // The ridge runs from 4 to 24: at its top at 14 the ground is 12, and halfway up at 9 it
        // is 8.5.
        PlaceOn((_, z) => z is < 4 or > 24 ? 5 : 5 + (7 * (1 - (MathF.Abs(z - 14) / 10))));
        // The rock reaches up to 6, the height at which the player swims over flat ground at 5.
        AddWall(new Vector3(0, 5.3f, 34), new Vector3(6, 1.4f, 3));

        float prevSpeed = 0;
        while (Position.Z < 45)
        {
            float before = Position.Y;
            Swim(1 / 60f, ahead: 1);
            float speed = (Position.Y - before) * 60;
            Assert.InRange(MathF.Abs(speed - prevSpeed), 0, 0.7f);
            Assert.True(Height > 0.45f && !Movement.HasCollisions, $"scraped the ground at {Position}");
            Assert.True(Movement.CurForwardMoveSpeed > 0 && Time.Now < 20, $"stuck at {Position}");
            prevSpeed = speed;
        }
    }
}
