namespace Shoalkin.Content;

/// <summary>
/// Keeps the wolf's head out of walls and trunks: its body gets through wherever it is broad enough, but the head reaches far
/// before it, and a wolf that turned beside the den's wall stood there without one.
/// </summary>
internal sealed class HeadRoom : Component
{
    /// <summary>Half as broad as the head, metres.</summary>
    private const float Breadth = 0.16f;

    private Player_Legacy wolf = null!;

    protected override void OnCreate() => wolf = SceneObject.Get<Player_Legacy>();

    protected override void OnUpdate()
    {
        if (Time.Delta == 0 || !wolf.CanMove) { return; }
        var start = wolf.Movement.CharControllerCenter;
        var jaws = wolf.PickSlot.Position;
        // At the height of the jaws: what lies lower is stepped over.
        start.Y = MathF.Max(start.Y, jaws.Y);
        var way = (jaws - start) with { Y = 0 };
        float reach = way.Length();
        if (reach < Breadth) { return; }
        way /= reach;
        if (!Physics.CastSphere(start, Breadth, way, reach, LayerMask.Of(Layers.Obstacle), out var wall)) { return; }
        // In a fight it runs close round a trunk to whom it bites: held off, it would take longer.
        if (wolf.HasOpponent && wall.Collider.SceneObject.Tag != Tags.Stone) { return; }
        // Straight away from the wall, so that it slides along it: pushed back along its own way it would run on the spot.
        var outwards = (wall.Normal with { Y = 0 }).Normalized();
        // It is pushed: a step that it makes itself would count as headway, and it would never go round what is in its way.
        wolf.CharacterController.Move(outwards * ((wall.Distance - reach) * MathF.Min(Vector3.Dot(way, outwards), 0)));
    }
}
