using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Who swims with the keys needs no stick: it goes out of sight until a pointer takes it.</summary>
public sealed class StickFading : Component
{
    private const float restingAlpha = 0.5f;

    private bool isUnneeded;

    public required CanvasGroup Group { get; init; }

    protected override void OnUpdate()
    {
        bool isKeyHeld = Keys.Horizontal != 0 || Keys.Vertical != 0;
        bool isHeld = Input.isJoystickActive && !isKeyHeld;
        isUnneeded = isKeyHeld || (isUnneeded && !isHeld);
        float alpha = isHeld ? 1 : isUnneeded ? 0 : restingAlpha;
        Group.Alpha = MathUtils.LerpByExpDecay(Group.Alpha, alpha, 6, Time.UnscaledDelta);
    }
}
