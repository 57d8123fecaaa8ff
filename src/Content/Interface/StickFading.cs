using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Who swims with the keys needs no stick: it goes out of sight until a pointer takes it.</summary>
public sealed class StickFading : Component
{
    private const float RestingAlpha = 0.5f;

    /// <summary>Seconds for which the stick may still be held after the last key was let go.</summary>
    private const float KeysLinger = 0.1f;

    private float keysUsedAt = float.NegativeInfinity;
    private bool isUnneeded;

    public required CanvasGroup Group { get; init; }

    protected override void OnUpdate()
    {
        if (Keys.Horizontal != 0 || Keys.Vertical != 0)
        {
            keysUsedAt = Time.UnscaledNow;
            isUnneeded = true;
        }
        bool isTaken = Input.isJoystickActive && Time.UnscaledNow > keysUsedAt + KeysLinger;
        if (isTaken) { isUnneeded = false; }
        float alpha = isTaken ? 1 : isUnneeded ? 0 : RestingAlpha;
        Group.Alpha = MathUtils.LerpByExpDecay(Group.Alpha, alpha, 6, Time.UnscaledDelta);
    }
}
