/*
 * Holds down the key to swim on before walls and columns in an empty sea, and measures how the
 * fish copes. One test adds up over 80 walls how often it nods and how long its nose is in the
 * rock, as CountNods finds frame by frame; the other checks that it gets past columns in time.
 * FindWall and FindColumn draw places until one fits, and PutAt brings body, graphic and camera
 * there before the key goes down.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody holds the key to swim on, though a wall or a column is in the way.</summary>
public class HeldUpTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 60f;
    private const int Places = 80;

    /// <summary>Metres per second ahead below which something holds it up.</summary>
    private const float Headway = 3;

    private static Player Player => PlayerSpawner.Player!;

    /// <summary>
    /// CountNods compares these angles by size, so a jump from 0 to 360 would look like a nod.
    /// </summary>
    private static float Pitch => EulerUtils.ToLowestAngle(Player.GraphicGo.Transform.EulerAngles.X);

    [Theory]
    [Seeds(1)]
    public void The_fish_does_not_nod_nor_bury_its_nose(int seed)
    {
        Dice.Seed(seed);
        EmptySea.Enter();

        var random = new Random(seed);
        int nods = 0;
        float heldUp = 0, buried = 0;
        for (int i = 0; i < Places; i++)
        {
            PutAt(FindWall(random));
            Keys.Press(KeyCode.W);
            var (own, time, within) = CountNods(seconds: 8);
            Keys.Release(KeyCode.W);
            nods += own;
            heldUp += time;
            buried += within;
        }
        string found = $"Held up for {heldUp:0} s, it nods {nods} times, and its nose is in the rock for {buried:0} s.";
        output.WriteLine(found);
        // Unless it was held up for over a minute, few nods would prove little. For 200 s the
        // limits are fewer than 10 nods and less than 10 s in the rock.
        Assert.True(heldUp > 60 && nods < heldUp / 20 && buried < heldUp / 20, found);
    }

    /// <summary>In a flute of its stone the fish hung for as long as the key was held.</summary>
    [Theory]
    [Seeds(1)]
    public void Whoever_swims_against_a_column_gets_past_it(int seed)
    {
        Dice.Seed(seed);
        EmptySea.Enter();

        var random = new Random(seed);
        var columns = Scenes.FindAll<MeshCollider>().FindAll(static one => one.Name == "Column");
        var caught = new List<Vector3>();
        for (int i = 0; i < Places; i++)
        {
            var (place, yaw) = FindColumn(random, columns);
            // Nobody meets the very middle.
            PutAt((place, yaw + 5));
            var (start, ahead) = (Player.Transform.Position, Player.Movement.Forward);
            Keys.Press(KeyCode.W);
            float time = 0;
            // Only progress along the first heading counts, not slipping sideways. From about 5 m
            // before the middle of a column, 7 m lead past it.
            for (; time < 6 && Vector3.Dot(Player.Transform.Position - start, ahead) < 7; time += FrameTime)
            {
                SimplePlayer.TakeTalents();
                Frames(1, FrameTime);
            }
            Keys.Release(KeyCode.W);
            if (time >= 6) { caught.Add(Player.Transform.Position); }
        }
        Assert.True(caught.Count <= 1, string.Join(", ", caught));
    }

    private static void PutAt((Vector3 Place, float Yaw) start)
    {
        Player.Movement.Teleport(start.Place, Angles.FromEuler(0, start.Yaw));
        Player.Graphic.UpdateTransformInstantly();
        Player.PersonCamera.Teleport();
    }

    /// <returns>How often its nose turns back after ten degrees while something holds it up, how long that does, and for how long the nose is in it.</returns>
    private static (int Nods, float HeldUp, float Buried) CountNods(float seconds)
    {
        // end is the furthest pitch of the present swing, and way its direction: 1 for growing, -1
        // for falling, 0 for not yet known.
        var (nods, heldUp, buried, end, way) = (0, 0f, 0f, Pitch, 0);
        for (float time = 0; time < seconds; time += FrameTime)
        {
            // Headway * FrameTime is 3 / 60 = 0.05 m a frame; more than that ahead counts as
            // swimming freely and drops the swing begun.
            var before = Player.Transform.Position;
            Player.PlayerModel.satiety.CurSatiety = Player.PlayerModel.satiety.maxSatiety;
            SimplePlayer.TakeTalents();
            Frames(1, FrameTime);
            // It begins in the open.
            if (time < 2 || Vector3.Dot(Player.Transform.Position - before, Player.Movement.Forward) > Headway * FrameTime)
            {
                (end, way) = (Pitch, 0);
                continue;
            }
            heldUp += FrameTime;
            if (IsNoseInRock()) { buried += FrameTime; }
            // A further angle takes end along, and a return of more than 10 is a nod. From 15 back
            // to 4 is one and turns way to -1; on to 2 and up to 13 is the next.
            if (way >= 0 ? Pitch > end : Pitch < end) { end = Pitch; }
            else if (MathF.Abs(Pitch - end) > 10)
            {
                nods++;
                (end, way) = (Pitch, way >= 0 ? -1 : 1);
            }
        }
        return (nods, heldUp, buried);
    }

    private static bool IsNoseInRock()
    {
        var body = Player.MeshRenderer!;
        // Half the length of the body at its scale in the world. The ray covers nine tenths of it,
        // so the tip alone may touch: of 1 m it tests 0.9 m.
        float reach = body.LocalBounds.Extents.Z * body.Transform.Scale.Z;
        return Physics.CastRay(body.Transform.ToWorld(body.LocalBounds.Center), body.Transform.Forward, reach * 0.9f, LayerMask.Of(Layers.Obstacle), out _);
    }

    /// <summary>Before a steep wall, too high to be swum over.</summary>
    private static (Vector3 Place, float Yaw) FindWall(Random random)
    {
        while (true)
        {
            if (!Navigation.FindNearest(new Vector3(random.Next(-190, 190), 45, random.Next(-190, 190)), 40, out var ground)) { continue; }
            var place = ground.Position + new Vector3(0, 2, 0);
            float yaw = random.Next(360);
            var way = Vector3.UnitZ.Rotate(yaw, Vector3.UnitY);
            // The limit of 0.85 lets the wall stand up to about 32 degrees askew to the way.
            if (Physics.CastRay(place, way, 12, Layers.Solid, out var wall) && MathF.Abs(wall.Normal.Y) < 0.4f && Vector3.Dot(wall.Normal, -way) > 0.85f && IsHigh(place, way)) { return (place, yaw); }
        }
    }

    private static (Vector3 Place, float Yaw) FindColumn(Random random, List<MeshCollider> columns)
    {
        while (true)
        {
            var column = columns[random.Next(columns.Count)].Transform.Position;
            if (!Navigation.FindNearest(column + (Vector3.UnitZ.Rotate(random.Next(360), Vector3.UnitY) * 5), 4, out var ground)) { continue; }
            var place = ground.Position + new Vector3(0, 2, 0);
            // Without the difference in height the heading is level, which suits PutAt, as that
            // sets only a yaw.
            var way = ((column - place) with { Y = 0 }).Normalized();
            if (IsHigh(place, way)) { return (place, Angles.ToEuler(Angles.Look(way)).Y); }
        }
    }

    /// <summary>
    /// A second ray 4 m higher has to hit too, at most 2 m further than the first: for a wall at 5
    /// m it reaches 7 m. Low rocks and those that lean far back fail.
    /// </summary>
    private static bool IsHigh(Vector3 place, Vector3 way) =>
        Physics.CastRay(place, way, 12, Layers.Solid, out var wall) && Physics.CastRay(place + new Vector3(0, 4, 0), way, wall.Distance + 2, Layers.Solid, out _);
}
