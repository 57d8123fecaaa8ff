using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Plays the plainest life there is: hungry, it swims round the rocks and over the stones to the nearest food and eats, else
/// it rests. It stands up to whoever attacks it, and flees when that goes badly.
/// </summary>
internal sealed class SimplePlayer(RootModel model)
{
    /// <summary>How far above its ground a creature may be for a way to be found.</summary>
    private const float Reach = 15;

    private readonly PlayerModel player = model.player;
    private readonly NavPath path = new();
    private Vector3 lastProgress;
    private float waitingSince;
    private bool isHungry;

    /// <summary>The longest time in which it wanted to get on and did not, in seconds.</summary>
    public float LongestStop { get; private set; }

    /// <summary>To be called before each frame.</summary>
    public void Act()
    {
        Tovik.Input.MoveInput = Vector2.Zero;
        Tovik.Input.isAscending = Tovik.Input.isDescending = false;
        TakeTalents();
        if (player.combat.IsInCombat)
        {
            if (player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
            if (player.combat.damageTaker.CurHealthPerc < 60) { Flee(); }
            waitingSince = Time.Now;
            return;
        }
        isHungry = player.satiety.NormalizedSatiety < (isHungry ? 0.8f : 0.6f);
        if (player.satiety.isEating || !isHungry)
        {
            waitingSince = Time.Now;
            return;
        }
        if (player.IsMealNext)
        {
            Tovik.Input.OnEat();
            return;
        }
        // It leaves its family what they are eating. With nothing in sight it tries its luck in the middle of the sea.
        var nearest = model.foodSystem.SpawnedFood
            .Where(one => !model.foodSystem.IsBeingHeld(one))
            .MinBy(one => Vector3.DistanceSquared(one.Position, player.movement.Position));
        SwimTo(nearest?.Position ?? Vector3.Zero);
    }

    /// <summary>Time stands still until somebody who has a new level has chosen.</summary>
    public static void TakeTalents()
    {
        if (LevelWindow.Required.IsOpened) { LevelWindow.Required.GetTalent1(); }
    }

    /// <summary>Away from the nearest creature, to where there is room.</summary>
    private void Flee()
    {
        var place = player.movement.Position;
        var enemy = model.npcSystem.SpawnedNpcs.MinBy(npc => Vector3.DistanceSquared(npc.movement.Position, place))!.movement.Position;
        var refuge = place;
        for (int yaw = 0; yaw < 360; yaw += 45)
        {
            var goal = place + Vector3.UnitZ.Rotate(yaw, Vector3.UnitY) * 25;
            if (!Navigation.FindNearest(goal, 15, out var ground)) { continue; }
            if (Vector3.Distance(ground.Position, enemy) > Vector3.Distance(refuge, enemy)) { refuge = ground.Position; }
        }
        SwimTo(refuge);
    }

    /// <summary>Steers round the rocks, for one frame.</summary>
    public void SwimTo(Vector3 goal)
    {
        var place = player.movement.Position;
        if (Vector3.Distance(lastProgress, place) > 2.5f)
        {
            lastProgress = place;
            waitingSince = Time.Now;
        }
        LongestStop = MathF.Max(LongestStop, Time.Now - waitingSince);
        bool isOverGoal = place.Y > goal.Y + 2 && Vector2.Distance(new Vector2(goal.X, goal.Z), new Vector2(place.X, place.Z)) < 3;
        Tovik.Input.isDescending = isOverGoal;
        float stop = Time.Now - waitingSince;
        Tovik.Input.isAscending = !isOverGoal && stop > 0.5f;

        var way = NextCorner(place, goal) - place;
        var forward = player.movement.cameraForward;
        float turn = MathF.Atan2(way.X, way.Z) - MathF.Atan2(forward.X, forward.Z);
        // Whoever is caught between stones tries other ways out, now over them and now below.
        if (stop > 4)
        {
            turn += (int)(stop / 2) * 2.2f;
            Tovik.Input.isAscending = (int)(stop / 8) % 2 == 0;
        }
        Tovik.Input.MoveInput = new Vector2(MathF.Sin(turn), MathF.Cos(turn));
    }

    private Vector3 NextCorner(Vector3 place, Vector3 goal)
    {
        if (!Navigation.FindNearest(place, Reach, out var start) || !Navigation.FindNearest(goal, Reach, out var end)
            || !Navigation.FindPath(start.Position, end.Position, NavAreas.All, path)) { return goal; }
        foreach (var corner in path.Corners[..^1])
        {
            if (Vector2.Distance(new Vector2(corner.X, corner.Z), new Vector2(place.X, place.Z)) > 0.5f) { return corner; }
        }
        return goal;
    }
}
