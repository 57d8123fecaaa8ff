/*
 * Pairs each scatter renderer with a grid that Build fills, and reduces the renderer's state to
 * one version number.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

internal sealed class ScatterGrids : RenderCache<ScatterRenderer, ScatterGrid>
{
    /// <summary>
    /// A change in either version alters the sum: 2 and 3 give 131075.
    /// </summary>
    public static int Version(ScatterRenderer source) => (source.Version << 16) + source.Transform.Version;

    protected override int VersionOf(ScatterRenderer source) => Version(source);

    protected override bool IsReleased(ScatterRenderer source) => source.IsDestroyed;

    protected override void Upload(ScatterRenderer source, ScatterGrid copy) => copy.Build(source);
}
