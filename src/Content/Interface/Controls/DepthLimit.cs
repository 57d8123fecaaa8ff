using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Greys out a button to rise or sink where that leads no farther. It can still be held, for what lies ahead: then it is seen
/// better than any other, and says why nothing happens.
/// </summary>
public sealed class DepthLimit : Component
{
    /// <summary>Metres from the end of its range at which the creature as good as stands still.</summary>
    public const float Nearness = 0.3f;

    /// <summary>How much larger it is while it is held in vain.</summary>
    private const float Growth = 0.2f;

    /// <summary>Metres per second upwards that are as good as none.</summary>
    private const float Standstill = 0.3f;

    /// <summary>Seconds for which it is said after the creature has last been held up: over uneven ground it gets a little higher now and then, and nobody could read it.</summary>
    private const float Memory = 0.5f;

    private PlayerMovementModel movement = null!;

    private float lastInVain = float.NegativeInfinity;

    /// <summary>How much it shows that it is held in vain, 0..1.</summary>
    private float stress;

    public required CanvasGroup Group { get; init; }

    public required Image Arrow { get; init; }

    public required CanvasGroup Reason { get; init; }

    public required bool IsForRise { get; init; }

    /// <summary>The button is held, and leads no farther.</summary>
    public bool IsHeldInVain { get; private set; }

    public void Construct(PlayerModel playerModel) => movement = playerModel.movement;

    /// <summary>Metres that are left to the end of its range.</summary>
    public static float FindWayLeft(PlayerMovementModel movement, bool isForRise)
    {
        var range = PlayerManager.Required.movementConfig.groundOffsetRange;
        return isForRise ? range.max - movement.CurGroundOffset : movement.CurGroundOffset - range.min;
    }

    protected override void OnUpdate()
    {
        float left = FindWayLeft(movement, IsForRise);
        float speed = IsForRise ? movement.CurVerticalSpeed : -movement.CurVerticalSpeed;
        // Over a ridge it rises past the end, and below an overhang it does not get there.
        bool isBelowRock = IsForRise && speed > 1 && MathF.Abs(movement.moveDelta.Y) < Standstill * Time.Delta;
        bool isReached = isBelowRock || (speed <= 1 && left < Nearness);
        bool isHeld = IsForRise ? Input.isAscending : Input.isDescending;
        if (isHeld && isReached) { lastInVain = Time.Now; }
        // Whoever sinks beside a rock is soon off that.
        IsHeldInVain = isHeld && (isReached || (IsForRise && Time.Now - lastInVain < Memory));
        float alpha = isReached && !IsHeldInVain ? SwimControls.UnavailableAlpha : 1;
        Group.Alpha = MathUtils.LerpByExpDecay(Group.Alpha, alpha, 8, Time.UnscaledDelta);
        if (IsHeldInVain || stress > 0) { ShowStress(); }
    }

    private void ShowStress()
    {
        stress = MathUtils.LerpByExpDecay(stress, IsHeldInVain ? 1 : 0, 8, Time.UnscaledDelta);
        if (!IsHeldInVain && stress < 0.01f) { stress = 0; }
        Reason.Alpha = stress;
        Arrow.Color = Color.Lerp(Color.White, Theme.Coral, stress);
        Transform.LocalScale = new Vector3(1 + (Growth * stress));
    }
}
