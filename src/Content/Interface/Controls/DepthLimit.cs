using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Greys out a button to rise or sink where that leads no farther. It can still be held, for what lies ahead.</summary>
public sealed class DepthLimit : Component
{
    /// <summary>Metres from the end of its range at which the creature as good as stands still.</summary>
    private const float Nearness = 0.3f;

    private PlayerMovementModel movement = null!;
    private PlayerManager playerManager = null!;

    public required CanvasGroup Group { get; init; }

    public required bool IsForRise { get; init; }

    /// <summary>The button is held, and leads no farther.</summary>
    public bool IsHeldInVain { get; private set; }

    public void Construct(PlayerModel playerModel, PlayerManager playerManager)
    {
        movement = playerModel.movement;
        this.playerManager = playerManager;
    }

    protected override void OnUpdate()
    {
        var range = playerManager.movementConfig.groundOffsetRange;
        float left = IsForRise ? range.max - movement.CurGroundOffset : movement.CurGroundOffset - range.min;
        // Over a ridge it rises past the end.
        bool isOnTheWay = IsForRise ? movement.CurVerticalSpeed > 1 : movement.CurVerticalSpeed < -1;
        bool isReached = left < Nearness && !isOnTheWay;
        IsHeldInVain = isReached && (IsForRise ? Input.isAscending : Input.isDescending);
        float alpha = isReached ? SwimControls.UnavailableAlpha : 1;
        Group.Alpha = MathUtils.LerpByExpDecay(Group.Alpha, alpha, 8, Time.UnscaledDelta);
    }
}
