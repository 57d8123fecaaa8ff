using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Steers the player's wolf through the forest as a player does.</summary>
internal sealed class WolfWalker
{
    /// <summary>Degrees per second.</summary>
    private const float TurnSpeed = 240;

    private readonly NavPath path = new();
    private Vector3 chosenGoal;
    private Vector3 lastPlace;
    private Vector3 lastProgress;
    private float lastProgressTime;
    private float nextChoice;
    private int corner;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>Runs ahead and drags the view to where it wants to go, for one frame.</summary>
    public static void Head(Vector3 way)
    {
        var forward = Wolf.PersonCamera.Transform.Forward;
        float turn = Angles.Delta(Angles.HeadingOf(forward), Angles.HeadingOf(way));
        Tovik.Input.smoothTouchDragDelta.X = Math.Clamp(turn * 5, -TurnSpeed, TurnSpeed) * Time.Delta;
        Tovik.Input.InvokeSmoothTouchDragging(Wolf);
        Tovik.Input.smoothTouchDragDelta.X = 0;
        Keys.Press(KeyCode.W);
    }

    public static void Stop() => Keys.Release(KeyCode.W);

    /// <summary>Steers round trees and rocks, for one frame.</summary>
    /// <returns>Whether it is there.</returns>
    public bool GoTo(Vector3 goal)
    {
        var place = Wolf.Transform.Position;
        if (((goal - place) with { Y = 0 }).IsShorter(1.5f)) { return true; }
        if ((place - lastProgress).IsLonger(0.5f)) { (lastProgress, lastProgressTime) = (place, Time.Now); }
        float stop = Time.Now - lastProgressTime;
        var way = NextCorner(place, goal) - place;
        // Whoever is held up by a trunk steps aside, and farther each time.
        Head(stop > 1 ? way.Rotate((int)stop * 75, Vector3.UnitY) : way);
        // Whoever runs on while it turns goes round a corner beside it for ever.
        if (stop <= 1 && way.IsShorter(2.5f) && Vector3.Dot(Wolf.PersonCamera.Transform.Forward, way.Normalized()) < 0.5f) { Stop(); }
        return false;
    }

    /// <summary>Keeps to the way that it has chosen, which leads round fallen trees: whoever chooses anew at each step goes to and fro between two.</summary>
    private Vector3 NextCorner(Vector3 place, Vector3 goal)
    {
        if ((goal - chosenGoal).IsLonger(1) || Time.Now > nextChoice || (place - lastPlace).IsLonger(3)) { Choose(place, goal); }
        lastPlace = place;
        while (corner < path.Corners.Length - 1 && ((path.Corners[corner] - place) with { Y = 0 }).IsShorter(0.8f)) { corner++; }
        return corner < path.Corners.Length - 1 ? path.Corners[corner] : goal;
    }

    private void Choose(Vector3 place, Vector3 goal)
    {
        (chosenGoal, nextChoice) = (goal, Time.Now + 5);
        bool hasWay = Navigation.FindNearest(place, 5, out var start) && Navigation.FindNearest(goal, 5, out var end)
            && Navigation.FindPath(start.Position, end.Position, ~(1 << NavAreas.Jump), path);
        corner = hasWay ? 0 : int.MaxValue;
    }
}
