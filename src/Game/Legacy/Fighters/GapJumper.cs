/// <summary>
/// Takes somebody who walks over the gaps between two pieces of the navigation mesh: it turns to the far side, then jumps in
/// a bow whose height is its own and not the gap's.
/// </summary>
public sealed class GapJumper(NavAgent agent)
{
    /// <summary>Nobody jumps quite flat.</summary>
    private const float lowestJump = 0.0001f;

    private Vector3 start;
    private Vector3 end;
    private float gravity;
    private float startSpeed;
    private float duration;
    private float time;

    /// <summary>From the first turn to the landing.</summary>
    public bool IsTraversing { get; private set; }

    public bool IsJumping { get; private set; }

    public float VerticalSpeed { get; private set; }

    /// <summary>To be called every frame.</summary>
    /// <param name="deltaTime">Seconds.</param>
    /// <param name="areaMask">Where it may land.</param>
    /// <param name="extraHeight">By how much it jumps higher than the higher side.</param>
    public void Update(float deltaTime, int areaMask, float extraHeight)
    {
        if (deltaTime == 0) { return; }
        if (!agent.IsActiveAndEnabled || !agent.IsOnLink) { Stop(); }
        else if (!IsTraversing) { Begin(areaMask); }
        else if (!IsJumping)
        {
            if (NavMeshAgentUtils.TurnTo(agent.Transform, end - start, agent.AngularSpeed * deltaTime)) { Jump(extraHeight); }
        }
        else { Fly(deltaTime); }
    }

    /// <summary>For whoever has died, instead of <see cref="Update"/>: its agent is off, and it would hang in the air.</summary>
    /// <param name="deltaTime">Seconds.</param>
    public void Fall(float deltaTime)
    {
        if (IsJumping) { Fly(deltaTime); }
        else { Stop(); }
    }

    /// <summary>The creature stays where it is.</summary>
    public void Stop()
    {
        if (!IsTraversing) { return; }
        IsTraversing = IsJumping = false;
        agent.TurnsObject = true;
    }

    private void Begin(int areaMask)
    {
        IsTraversing = true;
        start = agent.Transform.Position;
        end = agent.LinkData.End + new Vector3(0, agent.BaseOffset, 0);
        if (NavMeshUtils.SamplePositionIterative(end, out var landing, 1, 4, 3, areaMask)) { end = landing.Position; }
        agent.TurnsObject = false;
        agent.Velocity = Vector3.Zero;
    }

    private void Jump(float extraHeight)
    {
        gravity = MathF.Abs(PlayerManager_Legacy.Required.gravity);
        float peak = Math.Max(start.Y, end.Y) + Math.Max(extraHeight, lowestJump);
        float rise = MathF.Sqrt(2 * (peak - start.Y) / gravity);
        duration = rise + MathF.Sqrt(2 * (peak - end.Y) / gravity);
        VerticalSpeed = startSpeed = gravity * rise;
        time = 0;
        IsJumping = true;
    }

    private void Fly(float deltaTime)
    {
        time = Math.Min(time + deltaTime, duration);
        VerticalSpeed = startSpeed - (gravity * time);
        if (time >= duration)
        {
            Land();
            return;
        }
        float height = start.Y + ((startSpeed + VerticalSpeed) / 2 * time);
        agent.Transform.Position = Vector3.Lerp(start, end, time / duration) with { Y = height };
    }

    private void Land()
    {
        Stop();
        agent.Warp(end);
        agent.Transform.Position = end;
        agent.CompleteLink();
    }
}
