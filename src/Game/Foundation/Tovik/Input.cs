/*
 * Passes player input on through static members, in two ways. Lasting state sits in plain fields
 * that keep their value until they are written again, while momentary actions are events, raised
 * through the static methods at the end. Movement is worked out anew on each read: MoveInputSource
 * picks keys or joystick, MoveInput bends and slows that by the curves of DualStickControlManager,
 * and HorAxis and VertAxis take its two parts.
 */
using Shoalkin.Engine.Interface;

namespace Tovik;

public delegate void TouchRotateHandler(Vector2 touchDelta);

public delegate void PressJoystickTypeChangeToggleHandler(JoystickType joystickType);

public delegate void PressFpsLockChangeToggleHandler(bool fpsLockEnabled);

/// <param name="volumePart">Within 0..1.</param>
public delegate void VolumeChangeHandler(float volumePart);

/// <summary>
/// Where the controls on the screen leave what the player does, and where the game picks it up: neither side knows
/// the other. A control writes the state fields and raises the events.
/// </summary>
public static class Input
{
    /// <summary>The joystick as it is pushed.</summary>
    public static Vector2 _moveInput;

    /// <summary>
    /// Stands apart from _moveInput: writing the vector, directly or through MoveInput, leaves this
    /// flag as it was, and the movement properties don't consult it.
    /// </summary>
    public static bool hasMoveInput;

    /// <summary>A finger is on the joystick.</summary>
    public static bool isJoystickActive;

    /// <summary>The camera is being dragged.</summary>
    public static bool isTouchActive;

    /// <summary>The part of the camera drag that falls on this frame.</summary>
    public static Vector2 smoothTouchDragDelta;

    /// <summary>
    /// Independent of isDescending; nothing here stops both from being true at once, so a reader
    /// has to settle that case.
    /// </summary>
    public static bool isAscending;

    public static bool isDescending;

    /// <summary>
    /// Like the other events here it is static, so a subscriber is kept alive and called until it
    /// unsubscribes. Handlers run one after another inside the raising call, and an exception from
    /// one keeps the later ones from running.
    /// </summary>
    public static event TouchRotateHandler? touchRotateEvent;

    public static event EventHandler? TouchBegan;

    public static event EventHandler? TouchEnded;

    /// <summary>
    /// Carries no numbers, so a handler that wants the drag reads smoothTouchDragDelta, which
    /// therefore has to be written before this is raised.
    /// </summary>
    public static event EventHandler? SmoothTouchDragging;

    public static event EventHandler? SmoothTouchEnded;

    public static event Action? jumpPressedEvent;

    public static event Action? attackPressedEvent;

    public static event Action? eatPressedEvent;

    public static event Action? drinkPressedEvent;

    public static event Action? pickPressedEvent;

    public static event Action? dropPressedEvent;

    public static event Action? giveGiftPressedEvent;

    public static event Action? digPressedEvent;

    public static event Action? feedFlockPressedEvent;

    public static event Action<bool>? pressAntiAliasingToggleEvent;

    public static event PressJoystickTypeChangeToggleHandler? pressJoystickTypeChangeToggleEvent;

    public static event PressFpsLockChangeToggleHandler? pressVSyncChangeToggleEvent;

    public static event VolumeChangeHandler? musicVolumeChangedEvent;

    public static event VolumeChangeHandler? effectsVolumeChangedEvent;

    public static event Action? makeChildPressedEvent;

    public static event Action? startGamePressedEvent;

    public static event Action? toMainMenuPressedEvent;

    public static event Action? questHintPressedEvent;

    public static event Action? skipQuestPressedEvent;

    public static event Action? sleepPressedEvent;

    public static event EventHandler? CheeredUp;

    public static event EventHandler? StartedSkinBrowsing;

    public static event EventHandler? EndedSkinBrowsing;

    public static event EventHandler? NextResolutionPressed;

    public static event EventHandler? PrevResolutionPressed;

    /// <summary>What the keys say while they say anything, else the joystick.</summary>
    public static Vector2 MoveInputSource
    {
        get
        {
            // Keys replace the joystick rather than add to it: with keys at (0, 1) and the
            // joystick at (1, 0), the result is (0, 1).
            var keys = Keys.Stick;
            return keys == Vector2.Zero ? _moveInput : keys;
        }
    }

    /// <summary>
    /// The movement that the player means: what the joystick says, turned towards straight ahead and slowed by the two
    /// curves of the controls.
    /// </summary>
    public static Vector2 MoveInput
    {
        get
        {
            var source = MoveInputSource;
            float length = source.Length();
            // Treats a tiny push as none, so callers get an exact zero to compare with.
            if (length <= 0.00001f) { return Vector2.Zero; }
            // Without the control manager there are no curves, so the input passes through unbent
            // and unslowed.
            if (DualStickControlManager.Instance is not { } controls) { return source; }

            // Degrees away from straight ahead, 0 to 180, with left and right folded together by
            // the absolute value, so one curve serves both sides; the side comes back in the
            // rotation below.
            float angle = MathF.Atan2(MathF.Abs(source.X), source.Y) * Angles.ToDegrees;
            // The factor is held within 0..1, so the angle can only shrink towards straight ahead:
            // 90 with a factor of 0.5 becomes 45.
            angle *= Math.Clamp(controls.JoystickTurnCurve.At(angle), 0, 1);
            // Sampled at the angle already reduced above, not at the one pushed, so swapping these
            // two lines would change the speed.
            float speed = Math.Clamp(controls.JoystickSpeedCurve.At(angle), 0, 1);
            // Rotations go counterclockwise, so those to the right are negative.
            return Vector2.UnitY.Rotate(source.X > 0 ? -angle : angle) * length * speed;
        }
        // Stores the raw joystick only. Reading back gives the bent and slowed value, or that of
        // the keys, so a compound assignment such as += would feed the curves their own result.
        set => _moveInput = value;
    }

    /// <summary>
    /// Runs the whole calculation of MoveInput on each read; code that needs both axes can read
    /// MoveInput once instead.
    /// </summary>
    public static float HorAxis => MoveInput.X;

    public static float VertAxis => MoveInput.Y;

    public static void OnRotateByTouch(Vector2 touchDelta) => touchRotateEvent?.Invoke(touchDelta);

    public static void InvokeTouchBegan(object sender) => TouchBegan?.Invoke(sender, EventArgs.Empty);

    public static void InvokeTouchEnded(object sender) => TouchEnded?.Invoke(sender, EventArgs.Empty);

    public static void InvokeSmoothTouchDragging(object sender) => SmoothTouchDragging?.Invoke(sender, EventArgs.Empty);

    public static void InvokeSmoothTouchEnded(object sender) => SmoothTouchEnded?.Invoke(sender, EventArgs.Empty);

    /// <summary>
    /// Does nothing while no one has subscribed, and the press is not kept for later subscribers.
    /// </summary>
    public static void OnJump() => jumpPressedEvent?.Invoke();

    public static void OnAttack() => attackPressedEvent?.Invoke();

    public static void OnEat() => eatPressedEvent?.Invoke();

    public static void OnDrink() => drinkPressedEvent?.Invoke();

    public static void OnPick() => pickPressedEvent?.Invoke();

    public static void OnDrop() => dropPressedEvent?.Invoke();

    public static void OnGiveGift() => giveGiftPressedEvent?.Invoke();

    public static void OnDig() => digPressedEvent?.Invoke();

    public static void OnFeedFlock() => feedFlockPressedEvent?.Invoke();

    public static void OnPressAntiAliasingToggle(bool state) => pressAntiAliasingToggleEvent?.Invoke(state);

    public static void OnPressJoystickTypeChangeToggle(JoystickType joystickType) =>
        pressJoystickTypeChangeToggleEvent?.Invoke(joystickType);

    public static void OnPressVSyncTypeChangeToggle(bool fpsLockEnabled) => pressVSyncChangeToggleEvent?.Invoke(fpsLockEnabled);

    /// <summary>
    /// The value is handed on unclamped, so keeping it within 0..1 is up to the caller.
    /// </summary>
    public static void OnMusicVolumeChanged(float volumePart) => musicVolumeChangedEvent?.Invoke(volumePart);

    public static void OnEffectsVolumeChanged(float volumePart) => effectsVolumeChangedEvent?.Invoke(volumePart);

    public static void OnMakeChildPressed() => makeChildPressedEvent?.Invoke();

    public static void OnStartGamePressed() => startGamePressedEvent?.Invoke();

    public static void OnToMainMenuPressed() => toMainMenuPressedEvent?.Invoke();

    public static void OnQuestHintPressed() => questHintPressedEvent?.Invoke();

    public static void OnSkipQuestPressed() => skipQuestPressedEvent?.Invoke();

    public static void OnSleepPressed() => sleepPressedEvent?.Invoke();

    public static void InvokeCheeredUp(object sender) => CheeredUp?.Invoke(sender, EventArgs.Empty);

    public static void InvokeStartedSkinBrowsing(object sender) => StartedSkinBrowsing?.Invoke(sender, EventArgs.Empty);

    public static void InvokeEndedSkinBrowsing(object sender) => EndedSkinBrowsing?.Invoke(sender, EventArgs.Empty);

    public static void InvokeNextResolutionPressed(object sender) => NextResolutionPressed?.Invoke(sender, EventArgs.Empty);

    public static void InvokePrevResolutionPressed(object sender) => PrevResolutionPressed?.Invoke(sender, EventArgs.Empty);
}
