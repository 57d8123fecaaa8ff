/*
 * Fills one GpuTerrain from each terrain, and counts destroyed terrains as released.
 */
namespace Shoalkin.Desktop.Drawing;

internal sealed class GpuTerrains : RenderCache<Terrain, GpuTerrain>
{
    protected override bool IsReleased(Terrain source) => source.IsDestroyed;

    protected override void Upload(Terrain source, GpuTerrain copy) => copy.Take(source);
}
