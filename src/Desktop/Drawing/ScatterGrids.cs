using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

internal sealed class ScatterGrids : CardCopies<ScatterRenderer, ScatterGrid>
{
    protected override int VersionOf(ScatterRenderer source) => (source.Version << 16) + source.Transform.Version;

    protected override bool IsReleased(ScatterRenderer source) => source.IsDestroyed;

    protected override void Upload(ScatterRenderer source, ScatterGrid copy) => copy.Build(source);
}
