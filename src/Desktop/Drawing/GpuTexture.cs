/*
 * Owns one texture number, where zero means none, so disposing twice is harmless.
 */
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

internal sealed class GpuTexture : RenderCopy
{
    public uint Id { get; set; }

    public override void Dispose()
    {
        if (Id != 0) { Rlgl.UnloadTexture(Id); }
        Id = 0;
    }
}
