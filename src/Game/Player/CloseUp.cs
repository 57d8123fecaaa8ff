using Shoalkin.Engine.Graphics;

/// <summary>Lets a body fade before the eye gets into it, and before it fills the picture.</summary>
public static class CloseUp
{
    /// <param name="body">Whose length runs along its own z axis.</param>
    /// <param name="nearest">Nothing is left of it when the eye is so near, in metres from its skin.</param>
    /// <param name="fading">Metres over which it comes and goes.</param>
    public static void Fade(SkinnedMeshRenderer body, float nearest, float fading)
    {
        if (Camera.Main is not { } camera) { return; }
        var eye = camera.Transform.Position;
        body.Opacity = IsFar(body, eye, nearest + fading) ? 1 : Math.Clamp((DistanceTo(body, eye) - nearest) / fading, 0, 1);
    }

    /// <summary>Most bodies are, and this is found out quickly.</summary>
    private static bool IsFar(SkinnedMeshRenderer body, Vector3 eye, float margin)
    {
        var bounds = body.LocalBounds;
        float reach = ((Vector3.Abs(bounds.Center) + bounds.Extents) * body.Transform.Scale).Length() + margin;
        return Vector3.DistanceSquared(eye, body.Transform.Position) > reach * reach;
    }

    private static float DistanceTo(SkinnedMeshRenderer body, Vector3 eye) => BodyStick.WayFrom(body, eye, out float girth).Length() - girth;
}
