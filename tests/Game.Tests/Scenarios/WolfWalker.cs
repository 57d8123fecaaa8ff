using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Steers the player's wolf through the forest as a player does.</summary>
internal sealed class WolfWalker
{
    /// <summary>Degrees per second.</summary>
    private const float TurnSpeed = 240;

    private readonly NavPath path = new();

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>Runs ahead and drags the view to where it wants to go, for one frame.</summary>
    public static void Head(Vector3 way)
    {
        var forward = Wolf.PersonCamera.Transform.Forward;
        float turn = Angles.Delta(Yaw(forward), Yaw(way));
        Tovik.Input.smoothTouchDragDelta.X = Math.Clamp(turn * 5, -TurnSpeed, TurnSpeed) * Time.Delta;
        Tovik.Input.InvokeSmoothTouchDragging(Wolf);
        Tovik.Input.smoothTouchDragDelta.X = 0;
        Keys.Press(KeyCode.W);

        static float Yaw(Vector3 way) => MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
    }

    public static void Stop() => Keys.Release(KeyCode.W);

    /// <summary>Steers round trees and rocks, for one frame.</summary>
    /// <returns>Whether it is there.</returns>
    public bool GoTo(Vector3 goal)
    {
        var place = Wolf.Transform.Position;
        if (((goal - place) with { Y = 0 }).IsShorter(1.5f)) { return true; }
        Head(NextCorner(place, goal) - place);
        return false;
    }

    private Vector3 NextCorner(Vector3 place, Vector3 goal)
    {
        if (!Navigation.FindNearest(place, 5, out var start) || !Navigation.FindNearest(goal, 5, out var end)
            || !Navigation.FindPath(start.Position, end.Position, NavAreas.All, path)) { return goal; }
        foreach (var corner in path.Corners[..^1])
        {
            if (((corner - place) with { Y = 0 }).IsLonger(0.5f)) { return corner; }
        }
        return goal;
    }
}
