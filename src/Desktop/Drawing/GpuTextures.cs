/*
 * Loads a picture onto the card and derives its filters and edges from the source's settings.
 */
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

internal sealed class GpuTextures : RenderCache<Texture, GpuTexture>
{
    protected override bool IsReleased(Texture source) => source.IsReleased;

    protected override void Upload(Texture source, GpuTexture copy)
    {
        // Frees the texture of an earlier upload, whose number would be lost once Id is
        // overwritten.
        copy.Dispose();
        int near = source.IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        // Without mipmaps both filters are the same. An unsmoothed picture keeps its hard pixels
        // even if FadesMipMaps is set.
        int far = !source.HasMipMaps ? near
            : !source.IsSmooth ? Rlgl.TEXTURE_FILTER_MIP_NEAREST
            : source.FadesMipMaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST;
        copy.Id = TextureUpload.Load(source);
        int edge = source.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(copy.Id, Rlgl.TEXTURE_MAG_FILTER, near);
        Rlgl.TextureParameters(copy.Id, Rlgl.TEXTURE_MIN_FILTER, far);
        Rlgl.TextureParameters(copy.Id, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(copy.Id, Rlgl.TEXTURE_WRAP_T, edge);
    }
}
