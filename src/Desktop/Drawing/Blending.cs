using System.Threading;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>How new colours mix with those that are there.</summary>
internal static class Blending
{
    private static readonly Lock turn = new();

    /// <summary>Takes the shader off, if one is in use.</summary>
    public static void Begin(int newShare, int oldShare, int equation = Rlgl.FUNC_ADD)
    {
        Rlgl.EnableColorBlend();
        // The library knows of one thread that draws, and leaves out what it has said already.
        lock (turn)
        {
            Rlgl.SetBlendMode(BlendMode.Alpha);
            Rlgl.SetBlendFactors(newShare, oldShare, equation);
            Rlgl.SetBlendMode(BlendMode.Custom);
        }
    }
}
