/// <summary>Lets a thing fly into somebody who may be moving, faster and faster and ever smaller. The owner advances it every frame.</summary>
public sealed class PickingBehaviour
{
    private SetupArgs setupArgs = null!;
    private Func<Vector3>? getTargetPosCallback;
    private PickHandler? completeCallback;
    private float curMoveSpeed;
    private float startScale = 1;
    private float startDistance;

    public delegate void PickHandler(bool success);

    public bool IsStarted { get; private set; }

    private Transform Transform => setupArgs.Item.Transform;

    public void Setup(SetupArgs args) => setupArgs = args;

    /// <param name="getTargetPosition">Asked again at every step.</param>
    /// <param name="endCallback">Called once, when the thing has arrived or the flight was ended.</param>
    public void Start(Func<Vector3> getTargetPosition, PickHandler endCallback)
    {
        getTargetPosCallback = getTargetPosition;
        completeCallback = endCallback;
        curMoveSpeed = setupArgs.StartMoveSpeed;
        if (setupArgs.Scaling)
        {
            startScale = Transform.LocalScale.X;
            startDistance = Vector3.Distance(Transform.Position, getTargetPosition());
        }
        IsStarted = true;
    }

    public void Update(float deltaTime)
    {
        if (!IsStarted || deltaTime == 0) { return; }
        MovementUtils.CalculateSpeed(ref curMoveSpeed, out float frameSpeed, deltaTime, setupArgs.Acceleration, 0, float.MaxValue);
        float step = frameSpeed * deltaTime;
        var way = getTargetPosCallback!() - Transform.Position;
        float distance = way.Length();
        if (distance < step + setupArgs.CompleteDistance)
        {
            Complete(true);
            return;
        }
        Transform.Position += way * (step / distance);
        if (setupArgs.Scaling) { Shrink(distance); }
    }

    /// <summary>Ends the flight with the thing at its target, or does nothing when there is none.</summary>
    public void Complete(bool success)
    {
        if (!IsStarted) { return; }
        if (setupArgs.Scaling) { Transform.LocalScale = new Vector3(startScale); }
        Transform.Position = getTargetPosCallback!();
        IsStarted = false;
        var callback = completeCallback;
        completeCallback = null;
        callback?.Invoke(success);
    }

    private void Shrink(float distance)
    {
        float flight = setupArgs.CompleteDistance - startDistance;
        float done = flight == 0 ? 0 : Math.Clamp((distance - startDistance) / flight, 0, 1);
        float scale = float.Lerp(startScale, setupArgs.EndScale, done);
        // Somebody who swims ahead must not make it grow again.
        if (scale < Transform.LocalScale.X) { Transform.LocalScale = new Vector3(scale); }
    }

    /// <summary>What flies, and how.</summary>
    public sealed record SetupArgs
    {
        public required SceneObject Item { get; init; }

        /// <summary>The thing shrinks on its way.</summary>
        public bool Scaling { get; init; } = true;

        /// <summary>The scale with which it arrives.</summary>
        public float EndScale { get; init; }

        public float StartMoveSpeed { get; init; }

        public float Acceleration { get; init; }

        /// <summary>So near it has arrived.</summary>
        public float CompleteDistance { get; init; }
    }
}
