using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>What the player sees of a body.</summary>
internal static class Sight
{
    private static Camera Eye => Camera.Main!;

    /// <summary>Rock stands before a place of a body that the eye looks at, and is not cut away.</summary>
    public static bool IsHidden(Vector3 place)
    {
        var way = place - Eye.Transform.Position;
        float share = Eye.CutAway / Vector3.Dot(way, Eye.Transform.Forward);
        return share < 1
            && Physics.CastRay(Eye.Transform.Position + (way * share), way, way.Length() * (1 - share), Layers.Solid, out var solid)
            && solid.Collider.SceneObject.Tag != Tags.GivesWay;
    }

    /// <summary>How many fifths of its length are in the picture, with no rock before them, and not faded away.</summary>
    public static int FifthsSeen(SkinnedMeshRenderer body)
    {
        if (body.Opacity < 0.4f) { return 0; }
        int seen = 0;
        for (int part = -2; part <= 2; part++)
        {
            var place = body.WorldBounds.Center + (body.Transform.Forward * (body.LocalBounds.Size.Z * part / 5));
            var (x, y, distance) = (Eye.WorldToScreen(place).X, Eye.WorldToScreen(place).Y, Eye.WorldToScreen(place).Z);
            if (distance > 0 && x > 0 && x < Screen.Width && y > 0 && y < Screen.Height && !IsHidden(place)) { seen++; }
        }
        return seen;
    }

    /// <summary>Most of its length is behind somebody else.</summary>
    public static bool IsBehind(SkinnedMeshRenderer body, SkinnedMeshRenderer other)
    {
        int hidden = 0;
        for (int part = -2; part <= 2; part++)
        {
            var place = body.WorldBounds.Center + (body.Transform.Forward * (body.LocalBounds.Size.Z * part / 5));
            for (float share = 0; share < 0.97f; share += 0.03f)
            {
                float distance = BodyStick.WayFrom(other, Vector3.Lerp(Eye.Transform.Position, place, share), out float girth).Length();
                if (distance > girth * 0.85f) { continue; }
                hidden++;
                break;
            }
        }
        return hidden >= 3;
    }

    /// <summary>The part of its side view that is in the picture, and neither below a bar nor a button.</summary>
    public static float ClearShareOf(SkinnedMeshRenderer body)
    {
        int seen = 0;
        for (int part = -2; part <= 2; part++)
        {
            foreach (float height in (ReadOnlySpan<float>)[-0.8f, 0.8f])
            {
                var place = body.LocalBounds.Center + (body.LocalBounds.Extents * new Vector3(0, height, part * 0.45f));
                var pixel = Eye.WorldToScreen(Vector3.Transform(place, body.Matrix));
                bool isIn = pixel.Z > 0 && pixel.X > 0 && pixel.X < Screen.Width && pixel.Y > 0 && pixel.Y < Screen.Height;
                if (isIn && !SignFreeArea.Covers(new Vector2(pixel.X, pixel.Y))) { seen++; }
            }
        }
        return seen / 10f;
    }

    /// <summary>The share of the picture that it covers at most: an ellipse as long and as high as it looks.</summary>
    public static float ShareOf(SkinnedMeshRenderer body)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int corner = 0; corner < 8; corner++)
        {
            var sign = new Vector3((corner & 1) - 0.5f, ((corner >> 1) & 1) - 0.5f, (corner >> 2) - 0.5f);
            var seen = Eye.WorldToScreen(Vector3.Transform(body.LocalBounds.Center + (body.LocalBounds.Size * sign), body.Matrix));
            if (seen.Z < Eye.Near) { return 1; }
            var place = Vector2.Clamp(new Vector2(seen.X, seen.Y), Vector2.Zero, new Vector2(Screen.Width, Screen.Height));
            (least, most) = (Vector2.Min(least, place), Vector2.Max(most, place));
        }
        var size = most - least;
        return size.X * size.Y * MathF.PI / 4 / (Screen.Width * Screen.Height);
    }
}
