/*
 * Lets the bounded world-to-screen conversion of CameraUtils be called on the camera itself.
 */
using Shoalkin.Engine.Graphics;

public static class CameraExt
{
    /// <inheritdoc cref="CameraUtils.WorldToScreenBounded"/>
    public static Vector3 WorldToScreenBounded(this Camera camera, Vector3 worldPosition) =>
        CameraUtils.WorldToScreenBounded(camera, worldPosition);
}
