using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>A corner of something on a canvas, laid out for the graphics card.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct CanvasVertex
{
    /// <summary>Pixels from the lower left of the screen.</summary>
    public Vector2 Position;

    public Vector2 TextureCoordinate;

    /// <summary>Red in the lowest byte, then green, blue and opacity.</summary>
    public uint Color;

    /// <summary>The value of the distance field where the form ends, 0..1.</summary>
    public float Edge;

    /// <summary>How fast the form becomes opaque inwards, for each unit of the field's value.</summary>
    public float Sharpness;

    internal static CanvasVertex Between(in CanvasVertex a, in CanvasVertex b, float t) => a with
    {
        Position = Vector2.Lerp(a.Position, b.Position, t),
        TextureCoordinate = Vector2.Lerp(a.TextureCoordinate, b.TextureCoordinate, t),
        Color = a.Color == b.Color ? a.Color : MixBytes(a.Color, b.Color, t),
    };

    private static uint MixBytes(uint a, uint b, float t)
    {
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            float from = (a >> shift) & 255;
            mixed |= (uint)(from + ((((b >> shift) & 255) - from) * t) + 0.5f) << shift;
        }
        return mixed;
    }
}

/// <summary>Quads of four vertices that can be drawn in one go: parts of one picture or, without one, distance fields.</summary>
public readonly record struct CanvasBatch(Texture? Picture, int FirstQuad, int QuadCount);
