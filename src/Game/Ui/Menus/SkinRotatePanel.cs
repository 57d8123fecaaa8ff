/*
 * Turns the browsed menu creature sideways as the pointer is dragged over the panel, easing it
 * after the hand. OnDrag only adds to dragToApply; OnUpdate takes a share of that store each frame
 * and turns the creature by it. A change of the browsed character or a disabled panel empties the
 * store and puts back the rotation that OnStart read.
 */
using Shoalkin.Engine.Interface;

/// <summary>Turns the creature in the menu by dragging across it. It turns on for a moment, also while the game is paused.</summary>
public sealed class SkinRotatePanel : PointerArea
{
    private MenuSkinSpawner? spawner;
    private Quaternion startRotation;
    private Vector2 dragToApply;

    protected override bool TakesDrags => true;

    private static float DragSensitivity => SkinWindow.Required.DragSensitivity;

    private static float TouchLerpSpeed => SkinWindow.Required.TouchLerpSpeed;

    /// <summary>
    /// The spawner's root comes first; the family spawner's browsed creature is used only when that
    /// gives null. OnStart must therefore set spawner before it reads this.
    /// </summary>
    private Transform? BrowsedSkinCharacter => spawner.OrNull()?.SkinsRoot ?? MenuFamilySpawner.Instance?.BrowsedSkinCharacter.Transform;

    protected override void OnStart()
    {
        spawner = Scenes.FindFirst<MenuSkinSpawner>(inactive: true);
        if (BrowsedSkinCharacter is { } character) { startRotation = character.LocalRotation; }
        SkinManager.BrowsedCharacterChanged += OnBrowsedCharacterChanged;
        SkinManager_Legacy.BrowsedCharacterChanged += OnBrowsedCharacterChanged;
    }

    protected override void OnDestroy()
    {
        // The events are static, so a handler left on them would keep the destroyed panel
        // reachable and still be called.
        SkinManager.BrowsedCharacterChanged -= OnBrowsedCharacterChanged;
        SkinManager_Legacy.BrowsedCharacterChanged -= OnBrowsedCharacterChanged;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ResetRotation();
    }

    protected override void OnDrag(PointerEvent pointer)
    {
        dragToApply += SettingsManager.Required.WayOfHand(pointer.Delta) * DragSensitivity;
        base.OnDrag(pointer);
    }

    protected override void OnUpdate()
    {
        if (dragToApply.LengthSquared() < 1e-10f || BrowsedSkinCharacter is not { } character) { return; }
        // The exponential makes the easing independent of the frame rate: at speed 9 and a frame
        // of 1/60 s the share is 1 - e^-0.15, about 14% of what is left. Unscaled time keeps it
        // moving while the game is paused.
        var step = dragToApply * Math.Clamp(1 - MathF.Exp(-TouchLerpSpeed * Time.UnscaledDelta), 0, 1);
        dragToApply -= step;
        character.LocalRotation *= Angles.FromEuler(0, -step.X);
    }

    private void OnBrowsedCharacterChanged(object? sender, EventArgs args) => ResetRotation();

    private void ResetRotation()
    {
        dragToApply = Vector2.Zero;
        if (BrowsedSkinCharacter is { } character) { character.LocalRotation = startRotation; }
    }
}
